/** A team, or a player who plays alone, as a list shows them. */
export type SheetSide = {
  label: string;
  /** The indexes of its players' pictures. */
  faces: number[];
  score: number;
  /**
   * Whether the side is in first place, alone or with others. Before the first round, no side is.
   */
  won: boolean;
};

/** Sorts the winners first, then by points. */
export const sortSides = (sides: readonly SheetSide[]): SheetSide[] =>
  [...sides].sort((one, other) => Number(other.won) - Number(one.won) || other.score - one.score);
