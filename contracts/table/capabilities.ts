import type { RoomGame } from './games';

/**
 * Tells the service which of the newer games this client can draw, so that an older app is not
 * seated at one of them.
 */
export const ROOM_GAMES_HEADER = 'x-lumora-games';

export const COLOR_CARDS_CAPABILITY = 'color-cards@1';

/**
 * The capability that a client must name to be shown tables of a game; null for the games that
 * every version of the app knows. An older app would reject a whole list of tables because of one
 * game that it does not know.
 */
const needs: Record<RoomGame, string | null> = {
  who: null,
  two: null,
  xo: null,
  memory: null,
  proverb: null,
  number: null,
  write: null,
  ludo: null,
  domino: null,
  chain: null,
  yesno: null,
  speed: null,
  banned: null,
  charades: null,
  shedding: null,
  tarneeb: null,
  trix: null,
  'color-cards': COLOR_CARDS_CAPABILITY,
};

export const ROOM_GAME_CAPABILITIES: ReadonlyMap<string, string> = new Map(
  Object.entries(needs).flatMap(([game, capability]) => (capability ? [[game, capability]] : [])),
);

/** The capabilities of this client, which can draw every game. */
export const ROOM_CLIENT_GAMES: readonly string[] = [...ROOM_GAME_CAPABILITIES.values()];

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
