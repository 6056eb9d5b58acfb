import { DeviceId } from '@/account/device-id';
import { webOriginStore } from '@/account/web-origin';
import { privateStore } from '@/platform/private-store';
import { randomUuid } from '@/platform/random-uuid';
import { settings } from '@/platform/settings';

import { WebAccountClient } from './client';

let client: WebAccountClient | undefined;

export function mobileWebAccount(): WebAccountClient {
  client ??= new WebAccountClient({
    apiBase: settings.webOrigin,
    store: () => privateStore('web-account'),
    // The gatherings client knows the id as well, but it needs this client.
    deviceId: async () => new DeviceId(await webOriginStore(), randomUuid).read(),
  });
  return client;
}
