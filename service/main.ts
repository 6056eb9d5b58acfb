import { mkdirSync } from 'node:fs';
import type { Server } from 'node:http';
import { dirname } from 'node:path';

import { serve } from '@hono/node-server';

import { googleVerifier } from './accounts/google';
import { createService } from './app';
import { Store } from './database';
import { LiveChannel } from './tables/live';

const port = Number(process.env.PORT ?? 8787);
const hostname = process.env.HOST ?? 'localhost';
const data = process.env.DATA ?? 'data/lumora.db';

mkdirSync(dirname(data), { recursive: true });
const live = new LiveChannel();
const service = createService({
  live,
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

const server = serve({ fetch: service.fetch, port, hostname }, (address) => {
  console.log(`Lumora is at http://${hostname}:${address.port}`);
});
live.attach(server as Server);
