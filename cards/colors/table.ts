/*
 * Answers questions about the seats of a table: which mode fits which number of players, whose
 * turn comes next and which side a seat plays for. Seats are counted from 0, and nothing is stored
 * here.
 */
import { assertInput, CardCoreError } from '@/cards/kernel';

/** Every player alone, or seats 0 and 2 against seats 1 and 3. */
export type ColorMode = 'individual' | 'pairs';

export const PLAYER_COUNTS = [2, 3, 4] as const;
export type PlayerCount = (typeof PLAYER_COUNTS)[number];

/** 1 when turns go to higher seat numbers, -1 when they go to lower ones. */
export type TurnDirection = 1 | -1;

export function assertColorTable(mode: unknown, playerCount: unknown): asserts mode is ColorMode {
  const fits = PLAYER_COUNTS.includes(playerCount as PlayerCount);
  // An unknown mode fails even when the player count fits, because only the exact text "pairs"
  // gets past the second test.
  assertInput(mode === 'individual' ? fits : mode === 'pairs' && playerCount === 4);
}

export function colorNextSeat(
  seat: number,
  direction: TurnDirection,
  playerCount: number,
  steps = 1,
): number {
  // The remainder keeps the sign of its left side: from seat 0 of 4 with direction -1 this gives
  // -1, which the next line turns into (-1 + 4) % 4 = 3. That holds for any whole number of steps.
  const moved = (seat + direction * steps) % playerCount;
  return (moved + playerCount) % playerCount;
}

export const colorSideOf = (seat: number, mode: ColorMode): number =>
  mode === 'pairs' ? seat % 2 : seat;

export const colorSideCount = (mode: ColorMode, playerCount: number): number =>
  mode === 'pairs' ? 2 : playerCount;

export function assertSeat({ playerCount }: { playerCount: number }, seat: unknown): void {
  if (!Number.isInteger(seat) || Number(seat) < 0 || Number(seat) >= playerCount) {
    throw new CardCoreError('unauthorized');
  }
}
