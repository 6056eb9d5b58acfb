import { privateStore } from '@/platform/private-store';
import { settings } from '@/platform/settings';

import { WebAccountClient } from './client';

let client: WebAccountClient | undefined;

export function mobileWebAccount(): WebAccountClient {
  client ??= new WebAccountClient({
    apiBase: settings.webOrigin,
    store: () => privateStore('web-account'),
  });
  return client;
}
