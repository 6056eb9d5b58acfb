/** The player whom the viewer takes for the author of each card, by the card's id. */
export type AuthorPicks = Readonly<Record<string, string>>;

/** Nobody wrote two of the answers: a player picked again leaves the card they were on. */
export function pickAuthor(picks: AuthorPicks, card: string, player: string): AuthorPicks {
  const others = Object.entries(picks).filter(([, picked]) => picked !== player);
  return { ...Object.fromEntries(others), [card]: player };
}
