import { onInvitationIdentityChange } from '@/account/session-headers';
import { webOriginStore } from '@/account/web-origin';
import { settings } from '@/platform/settings';
import { keepTableResult } from '@/rooms/online-table/keep-table-result';
import { roomRequestHeaders } from '@/rooms/requests/request-headers';

import { createTableStore } from './table-store';

/** The one list of the app. */
export const activeTables = createTableStore({
  endpoint: settings.webOrigin,
  storage: webOriginStore,
  sessionHeaders: roomRequestHeaders,
  onIdentityChange: onInvitationIdentityChange,
  keepResult: keepTableResult,
});
