import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';

import { serve } from '@hono/node-server';

import { googleVerifier } from './accounts/google';
import { createService } from './app';
import { Store } from './database';

const port = Number(process.env.PORT ?? 8787);
const hostname = process.env.HOST ?? 'localhost';
const data = process.env.DATA ?? 'data/lumora.db';

mkdirSync(dirname(data), { recursive: true });
const service = createService({
  store: new Store(data),
  site: 'dist/web',
  verifyGoogle: googleVerifier(process.env.LUMORA_GOOGLE_CLIENT_ID ?? ''),
  allowOrigin: process.env.ALLOW_ORIGIN,
  publisher: {
    name: process.env.LUMORA_PUBLISHER,
    contact: process.env.LUMORA_CONTACT,
    storePackage: process.env.LUMORA_PACKAGE,
  },
});

serve({ fetch: service.fetch, port, hostname }, (address) => {
  console.log(`Lumora is at http://${hostname}:${address.port}`);
});
