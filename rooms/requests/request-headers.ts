import type { RequestHeaders } from '@/account/request';
import { invitationSessionHeaders } from '@/account/web-account/session-headers';
import { ROOM_CLIENT_GAMES, ROOM_GAMES_HEADER } from '@/contracts/table/capabilities';

const roomGamesHeaders = { [ROOM_GAMES_HEADER]: ROOM_CLIENT_GAMES.join(',') };

/**
 * Sent when the app reads a table that the player is not looking at: in a running game, they must
 * not count as present because of this.
 */
export const GLANCE_HEADER = { 'x-lumora-glance': '1' };

/**
 * Returns the headers for requests about tables. Call it before every request, as the user's
 * session may have changed.
 */
export async function roomRequestHeaders(): Promise<RequestHeaders> {
  return { ...(await invitationSessionHeaders()), ...roomGamesHeaders };
}
