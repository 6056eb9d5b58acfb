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
  /**
   * The seats that draw because of this move, and how many cards each of them gets: 0 if none are
   * left.
   */
  draws: { seat: number; count: number }[];
  /**
   * Whether the seat calls its last card with this move, or called it earlier and now lays its
   * second-to-last card.
   */
  declared: boolean;
  challengeResult: 'guilty' | 'clear' | null;
  /** Whether the card was laid out of turn. */
  jumpIn: boolean;
  swap: { seat: number; with: number } | null;
  rotated: boolean;
  outcome: ColorOutcome | null;
};
