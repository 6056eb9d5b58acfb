/** A team, or a player who plays alone, as a list shows them. */
export type SheetSide = {
  label: string;
  /** The pictures of its players. */
  faces: number[];
  score: number;
  /** It won, or leads while the game goes on. */
  won: boolean;
};

/** Those who won first, and then by their points. */
export const sortSides = (sides: readonly SheetSide[]): SheetSide[] =>
  [...sides].sort((one, other) => Number(other.won) - Number(one.won) || other.score - one.score);
