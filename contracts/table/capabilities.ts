/** Tells the service which games this client can draw: an older one is not seated at a newer game. */
export const ROOM_GAMES_HEADER = 'x-lumora-games';

export const COLOR_CARDS_CAPABILITY = 'color-cards@1';

export const ROOM_CLIENT_GAMES: readonly string[] = [COLOR_CARDS_CAPABILITY];

/** Every client can draw the games that are not listed. */
export const ROOM_GAME_CAPABILITIES: ReadonlyMap<string, string> = new Map([
  ['color-cards', COLOR_CARDS_CAPABILITY],
]);

export function roomClientGames(header: string | null | undefined): string[] {
  if (!header || header.length > 200) return [];
  return header
    .split(',')
    .map((entry) => entry.trim())
    .filter((entry) => /^[a-z0-9-]+@\d+$/.test(entry))
    .slice(0, 16);
}

export function roomGameAdmitted(game: string, clientGames: readonly string[]): boolean {
  const needed = ROOM_GAME_CAPABILITIES.get(game);
  return needed === undefined || clientGames.includes(needed);
}
