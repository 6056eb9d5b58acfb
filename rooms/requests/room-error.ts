import { z } from 'zod';

import { failedWith, refusalCode, type RefusalCode } from '@/contracts/refusals';
import { roomTakeableChair, type TakeableChair } from '@/contracts/table/chairs';
import { ROOM_GAMES, type RoomGame } from '@/contracts/table/games';

/** Accepts any face: a chair must not be hidden because this version cannot draw its player. */
const chairs = z.array(roomTakeableChair.extend({ avatarId: z.int() })).max(4);

/**
 * Tells why the service refused a request about an online table. The message is the short code of
 * the refusal.
 */
export class RoomError extends Error {
  constructor(
    code: RefusalCode,
    readonly reason?: string,
    /** The chairs that a player who came after the start may ask for. */
    readonly chairs: TakeableChair[] = [],
    /** The game that is played at the table, for players who know only its code. */
    readonly game?: RoomGame,
  ) {
    super(code);
    this.name = 'RoomError';
  }
}

/** Returns all chairs or none: players would not notice that some are missing from the list. */
const takeableChairs = (value: unknown): TakeableChair[] => chairs.safeParse(value).data ?? [];

/** Turns the `body` of the answer to a refused request into an error. */
export function apiError(body: unknown): RoomError {
  const refusal = (body ?? {}) as Record<string, unknown>;
  const code = refusalCode(body) || 'unavailable';
  return new RoomError(
    code,
    typeof refusal.reason === 'string' ? refusal.reason : undefined,
    code === 'already_started' ? takeableChairs(refusal.chairs) : [],
    ROOM_GAMES.find((game) => game === refusal.game),
  );
}

/**
 * Whether the service has refused the request. After any other error, it may succeed the next time.
 */
export const isRefusal = (error: unknown): boolean =>
  error instanceof RoomError && !failedWith(error, 'unavailable');

/** Whether the request would be refused again if it were repeated a little later. */
export const isFinal = (error: unknown): boolean =>
  isRefusal(error) && !failedWith(error, 'rate_limited');

export const chairsOf = (error: unknown): TakeableChair[] =>
  error instanceof RoomError ? error.chairs : [];

/**
 * Returns how the player lost the seat, if that is why the service refused the request; otherwise
 * null.
 */
export function departureOf(error: unknown): 'left' | 'removed' | null {
  if (!(error instanceof RoomError) || !failedWith(error, 'unauthorized')) return null;
  return error.reason === 'left' || error.reason === 'removed' ? error.reason : null;
}

/**
 * Whether the service refused the request for lack of a seat, without saying that the player has
 * left or was removed.
 */
export const isSeatUnknown = (error: unknown): boolean =>
  failedWith(error, 'unauthorized') && !departureOf(error);

export const isTableGone = (error: unknown): boolean => failedWith(error, 'expired', 'not_found');

/** Whether the secret that this phone keeps no longer opens the seat. */
export const losesSeat = (error: unknown): boolean =>
  isTableGone(error) || failedWith(error, 'unauthorized', 'seat_recovered');

/** Whether the error ends the player's stay at the table. */
export const endsTable = (error: unknown): boolean =>
  losesSeat(error) || failedWith(error, 'unauthenticated');

/**
 * Refusals that leave open whether the table has changed since the player tapped. Others, such as
 * that of a full team, tell what has changed.
 */
const MISTIMED: RefusalCode[] = [
  'wrong_phase',
  'already_voted',
  'invalid_choice',
  'not_your_turn',
  'game_over',
  'referee_only',
  'too_early',
  'host_only',
];

const SETTLING: RefusalCode[] = [
  ...MISTIMED,
  'stale_revision',
  'stale_round',
  'invalid',
  'invalid_question',
  'balanced_teams_required',
  'team_full',
  'host_cannot_guess',
  'request_conflict',
  'room_full',
];

/** Whether the refused action may have been right when the player tapped. */
export const mayBeMistimed = (error: unknown): boolean => failedWith(error, ...MISTIMED);

/** Whether the service has refused the action itself, so that the phone stops repeating it. */
export const settlesPending = (error: unknown): boolean => failedWith(error, ...SETTLING);
