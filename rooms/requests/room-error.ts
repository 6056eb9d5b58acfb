import { z } from 'zod';

import { failedWith, refusalCode, type RefusalCode } from '@/contracts/refusals';
import { roomTakeableChair, type TakeableChair } from '@/contracts/table/chairs';
import { ROOM_GAMES, type RoomGame } from '@/contracts/table/games';

/** A face that this version cannot draw is no reason to hide a chair. */
const chairs = z.array(roomTakeableChair.extend({ avatarId: z.int() })).max(4);

/** Why the service refused a request of the online tables. The message is its short code. */
export class RoomError extends Error {
  constructor(
    code: RefusalCode,
    readonly reason?: string,
    /** Those that somebody who came too late may ask for. */
    readonly chairs: TakeableChair[] = [],
    /** What is played there, for those who came with nothing but a code. */
    readonly game?: RoomGame,
  ) {
    super(code);
    this.name = 'RoomError';
  }
}

/** All or nothing: half a list would hide chairs without a word. */
const takeableChairs = (value: unknown): TakeableChair[] => chairs.safeParse(value).data ?? [];

/** `body` is the answer of a refused request. */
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

/** Whether the service has answered; anything else may go better the next time. */
export const isRefusal = (error: unknown): boolean =>
  error instanceof RoomError && !failedWith(error, 'unavailable');

export const chairsOf = (error: unknown): TakeableChair[] =>
  error instanceof RoomError ? error.chairs : [];

/** How the player came to lose the seat, where that is why the service refused. */
export function departureOf(error: unknown): 'left' | 'removed' | null {
  if (!(error instanceof RoomError) || !failedWith(error, 'unauthorized')) return null;
  return error.reason === 'left' || error.reason === 'removed' ? error.reason : null;
}

/** The service has never seated this phone. */
export const isUnknown = (error: unknown): boolean =>
  failedWith(error, 'unauthorized') && !departureOf(error);

export const isTableGone = (error: unknown): boolean => failedWith(error, 'expired', 'not_found');

/** The seat is no longer to be had with the secret that this phone holds. */
export const losesSeat = (error: unknown): boolean =>
  isTableGone(error) || failedWith(error, 'unauthorized', 'seat_recovered');

/** Whether the error ends the player's stay at the table. */
export const endsTable = (error: unknown): boolean =>
  losesSeat(error) || failedWith(error, 'unauthenticated');

/** Whether there is nothing on this phone to go back to: it never sat there, or another one does. */
export const hasNoSeat = (error: unknown): boolean =>
  error instanceof RoomError &&
  failedWith(error, 'name_taken', 'room_full', 'already_started', 'seat_recovered');

const SETTLING: RefusalCode[] = [
  'stale_revision',
  'stale_round',
  'wrong_phase',
  'already_voted',
  'invalid_choice',
  'invalid',
  'not_your_turn',
  'game_over',
  'invalid_question',
  'referee_only',
  'too_early',
  'balanced_teams_required',
  'team_full',
  'host_cannot_guess',
  'host_only',
  'request_conflict',
  'room_full',
];

/** Whether the service has judged the action, so that sending it again would change nothing. */
export const settlesPending = (error: unknown): boolean => failedWith(error, ...SETTLING);
