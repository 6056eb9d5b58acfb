import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { TableSide } from '@/table/geometry';

/** For each number of players, where they sit, starting with the player's own seat. */
const PLACES: Record<ColorCardsView['playerCount'], readonly TableSide[]> = {
  2: ['bottom', 'top'],
  3: ['bottom', 'right', 'left'],
  4: ['bottom', 'right', 'top', 'left'],
};

const wrapSeat = (seat: number, playerCount: number) =>
  ((seat % playerCount) + playerCount) % playerCount;

export const colorPlaceOf = (
  seat: number,
  selfSeat: number,
  playerCount: ColorCardsView['playerCount'],
): TableSide => PLACES[playerCount][wrapSeat(seat - selfSeat, playerCount)];

type Circle = Pick<ColorCardsView, 'playerCount'> & {
  round: Pick<ColorCardsView['round'], 'direction'>;
};

export const nextSeat = ({ playerCount, round }: Circle, seat: number): number =>
  wrapSeat(seat + round.direction, playerCount);

export const seatBefore = ({ playerCount, round }: Circle, seat: number): number =>
  wrapSeat(seat - round.direction, playerCount);

/** Returns the side that a seat scores for: its pair, or the seat itself. */
export const sideOf = ({ mode }: Pick<ColorCardsView, 'mode'>, seat: number): number =>
  mode === 'pairs' ? seat % 2 : seat;
