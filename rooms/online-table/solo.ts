import type { RoomView } from '@/contracts/table/view';
import type { RoomSession } from '@/rooms/seat/room-session';

import { gameIsOver } from './endings';

type SoloSeat = Pick<RoomSession, 'solo' | 'pending'>;

const SETUP_STEPS = ['bot-fill', 'bot-add', 'start'] as const;

export type SoloStep = {
  type: (typeof SETUP_STEPS)[number];
  /** The action was sent before, and its answer is still missing. */
  replay: boolean;
  /** One step is sent for each. */
  key: string;
};

/** Whether everybody else is the computer, in a game that has begun. */
export const playsAlone = ({ phase, players, bots = [] }: RoomView): boolean =>
  phase !== 'lobby' && bots.length > 0 && bots.length === players.length - 1;

/** Whether a saved seat may be taken up; on a screen for solo tables that is a living solo one. */
export const soloKeeps = (
  solo: boolean,
  seat: Pick<RoomSession, 'solo'> | null,
  phase?: RoomView['phase'],
): boolean => !solo || !seat || (seat.solo === true && !gameIsOver(phase));

/** What the host's phone does by itself to fill and start a table against the computer. */
export function soloSetupStep(
  { phase, revision, hostId, selfId, players, lobby }: RoomView,
  { solo, pending }: SoloSeat,
  claimPending = false,
): SoloStep | null {
  if (!solo || phase !== 'lobby' || hostId !== selfId || !lobby?.bots) return null;
  const key = `${revision}:${pending?.requestId ?? ''}`;
  if (pending) {
    const type = SETUP_STEPS.find((step) => step === pending.type);
    return type ? { type, replay: true, key } : null;
  }
  const addition = lobby.fill ? 'bot-fill' : 'bot-add';
  const type = players.length < 4 ? addition : 'start';
  // Once the game runs, the seat could no longer be bound to the account.
  return claimPending && type !== 'bot-add' ? null : { type, replay: false, key };
}

export const soloRetryDelay = (failures: number): number =>
  Math.min(8_000, 1_000 * 2 ** Math.max(0, failures - 1));
