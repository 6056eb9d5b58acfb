type LastTrick<Played> = { winner: number; cards: readonly Played[] };

/** Returns the cards to show: a finished trick stays on the felt until the next card is led. */
export function trickOnTable<Played>(
  played: readonly Played[],
  lastTrick: LastTrick<Played> | null,
): { cards: readonly Played[]; winner: number | null } {
  return played.length > 0 || !lastTrick ? { cards: played, winner: null } : lastTrick;
}
