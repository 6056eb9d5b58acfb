import type { RequestHeaders } from '@/account/request';
import { invitationSessionHeaders } from '@/account/session-headers';
import { ROOM_CLIENT_GAMES, ROOM_GAMES_HEADER } from '@/contracts/table/capabilities';

const roomGamesHeaders = { [ROOM_GAMES_HEADER]: ROOM_CLIENT_GAMES.join(',') };

/** Asked for anew before every request: the session may have changed. */
export async function roomRequestHeaders(): Promise<RequestHeaders> {
  return { ...(await invitationSessionHeaders()), ...roomGamesHeaders };
}
