import type { RoomView } from '@/contracts/table/view';
import { gameIsOver } from '@/rooms/ending/is-over';
import { isHost } from '@/rooms/room-view/is-host';
import type { RoomSession } from '@/rooms/seat/room-session';

type SoloSeat = Pick<RoomSession, 'solo' | 'pending'>;

const SETUP_STEPS = ['bot-fill', 'bot-add', 'start'] as const;

export type SoloStep = {
  type: (typeof SETUP_STEPS)[number];
  /** Whether the action was sent before and has no answer yet. */
  replay: boolean;
  /**
   * Identifies the state of the table: once an action has succeeded, no other is sent for the same
   * state.
   */
  key: string;
};

/** Whether all others are computer players, in a game that has begun. */
export const playsAlone = ({ phase, players, bots = [] }: RoomView): boolean =>
  phase !== 'lobby' && bots.length > 0 && bots.length === players.length - 1;

/**
 * Whether the screen may continue with a saved seat. A screen for solo tables only continues with
 * that of a solo table whose game is not over.
 */
export const soloKeeps = (
  solo: boolean,
  seat: Pick<RoomSession, 'solo'> | null,
  phase?: RoomView['phase'],
): boolean => !solo || !seat || (seat.solo === true && !gameIsOver(phase));

/**
 * Returns the next action with which the host's phone fills and starts a table against the
 * computer; null if none is due.
 */
export function soloSetupStep(
  room: RoomView,
  { solo, pending }: SoloSeat,
  claimPending = false,
): SoloStep | null {
  const { phase, revision, players, lobby } = room;
  if (!solo || phase !== 'lobby' || !isHost(room) || !lobby?.bots) return null;
  const key = `${revision}:${pending?.requestId ?? ''}`;
  if (pending) {
    const type = SETUP_STEPS.find((step) => step === pending.type);
    return type ? { type, replay: true, key } : null;
  }
  const addition = lobby.fill ? 'bot-fill' : 'bot-add';
  const type = players.length < 4 ? addition : 'start';
  // `start` and `bot-fill` begin the game, so they wait while the seat is being bound to the
  // account.
  return claimPending && type !== 'bot-add' ? null : { type, replay: false, key };
}

export const soloRetryDelay = (failures: number): number =>
  Math.min(8_000, 1_000 * 2 ** Math.max(0, failures - 1));
