/** The player picked as the author of each card, by the card's id. */
export type AuthorPicks = Readonly<Record<string, string>>;

/**
 * Picks a player as the author of a card. Each player wrote only one answer, so the player is
 * removed from any other card.
 */
export function pickAuthor(picks: AuthorPicks, card: string, player: string): AuthorPicks {
  const others = Object.entries(picks).filter(([, picked]) => picked !== player);
  return { ...Object.fromEntries(others), [card]: player };
}
