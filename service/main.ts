import { mkdirSync } from 'node:fs';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { dirname } from 'node:path';

import { createAdaptorServer } from '@hono/node-server';

import { googleVerifier } from './accounts/google';
import { createService } from './app';
import { Store } from './database';
import { Proxies } from './proxies';
import { LiveChannel } from './tables/live';

const { env } = process;
const port = Number(env.PORT ?? 8787);
const hostname = env.HOST ?? 'localhost';
const data = env.DATA ?? 'data/lumora.db';
const list = (text = '') => text.split(/[\s,]+/).filter(Boolean);

/** So long requests on their way may take after the service was told to stop. */
const FAREWELL_MS = 5000;

function openStore(): Store {
  try {
    mkdirSync(dirname(data), { recursive: true });
    return new Store(data);
  } catch (error) {
    console.error(`Lumora cannot start. ${(error as Error).message}`);
    process.exit(1);
  }
}

const store = openStore();
const live = new LiveChannel();
const service = createService({
  live,
  store,
  site: 'dist/web',
  verifyGoogle: googleVerifier(env.LUMORA_GOOGLE_CLIENT_ID ?? ''),
  allowOrigin: env.ALLOW_ORIGIN,
  roomsSecret: env.ROOMS_SECRET,
  proxies: new Proxies(list(env.PROXY)),
  places: { pdok: env.PDOK, photon: env.PHOTON },
  publisher: {
    name: env.LUMORA_PUBLISHER,
    contact: env.LUMORA_CONTACT,
    storePackage: env.LUMORA_PACKAGE,
    certificates: list(env.LUMORA_CERTIFICATE),
  },
});

const server = createAdaptorServer({ fetch: service.fetch, hostname }) as Server;
// Phones ask every few seconds: their connections outlast the pauses.
server.keepAliveTimeout = 65_000;
live.attach(server);
// When a service starts anew, all phones come back in the same second.
server.listen({ port, host: hostname, backlog: 4096 }, () => {
  console.log(`Lumora is at http://${hostname}:${(server.address() as AddressInfo).port}`);
});

function stop(): void {
  const end = () => {
    store.close();
    process.exit();
  };
  server.close(end);
  live.close();
  setTimeout(end, FAREWELL_MS);
}
process.once('SIGTERM', stop).once('SIGINT', stop);
