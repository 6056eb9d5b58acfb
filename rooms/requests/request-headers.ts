import type { RequestHeaders } from '@/account/request';
import { invitationSessionHeaders } from '@/account/session-headers';
import { ROOM_CLIENT_GAMES, ROOM_GAMES_HEADER } from '@/contracts/table/capabilities';

const roomGamesHeaders = { [ROOM_GAMES_HEADER]: ROOM_CLIENT_GAMES.join(',') };

/** Somebody who is elsewhere looks at a table: their game must not go on because of this. */
export const GLANCE_HEADER = { 'x-lumora-glance': '1' };

/** Asked for anew before every request: the session may have changed. */
export async function roomRequestHeaders(): Promise<RequestHeaders> {
  return { ...(await invitationSessionHeaders()), ...roomGamesHeaders };
}
