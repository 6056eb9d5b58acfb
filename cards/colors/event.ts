import { type ColorAction } from './action';
import { type CardColor, type ColorCard } from './deck';
import { type ColorOutcome } from './round';

/** A move as everybody at the table may see it. */
export type ColorEvent = {
  revision: number;
  kind: ColorAction['type'];
  seat: number;
  card: ColorCard | null;
  /** In force after the move. */
  color: CardColor;
  /** Who took cards because of it, and how many there were to take. */
  draws: { seat: number; count: number }[];
  /** The seat has called its last card. */
  declared: boolean;
  challengeResult: 'guilty' | 'clear' | null;
  /** Laid out of turn. */
  jumpIn: boolean;
  swap: { seat: number; with: number } | null;
  rotated: boolean;
  outcome: ColorOutcome | null;
};
