import { type ColorAction } from './action';
import { type CardColor, type ColorCard } from './deck';
import { type ColorOutcome } from './round';

/** A move as everybody at the table may see it. */
export type ColorEvent = {
  revision: number;
  kind: ColorAction['type'];
  seat: number;
  card: ColorCard | null;
  /** The colour to follow after the move. */
  color: CardColor;
  /** The seats that drew cards because of this move, and how many each of them drew. */
  draws: { seat: number; count: number }[];
  /**
   * Whether this move calls the last card, or leaves the seat with a last card that it had called
   * before.
   */
  declared: boolean;
  challengeResult: 'guilty' | 'clear' | null;
  /** Whether the card was laid out of turn. */
  jumpIn: boolean;
  swap: { seat: number; with: number } | null;
  rotated: boolean;
  outcome: ColorOutcome | null;
};
