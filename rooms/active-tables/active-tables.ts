import { onInvitationIdentityChange } from '@/account/web-account/session-headers';
import { webOriginStore } from '@/account/web-origin';
import { settings } from '@/platform/settings';
import { keepTableResult } from '@/rooms/ending/keep-table-result';
import { roomRequestHeaders } from '@/rooms/requests/request-headers';

import { createTableStore } from './table-store';

/** The list that the whole app shares. */
export const activeTables = createTableStore({
  endpoint: settings.webOrigin,
  storage: webOriginStore,
  sessionHeaders: roomRequestHeaders,
  onIdentityChange: onInvitationIdentityChange,
  keepResult: keepTableResult,
});
