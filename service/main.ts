import { mkdirSync } from 'node:fs';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { dirname, resolve } from 'node:path';

import { createAdaptorServer } from '@hono/node-server';

import { latestBuild } from '@/updates/latest';
import { describeRelease } from '@/updates/release';

import { googleVerifier } from './accounts/google';
import { createService } from './app';
import { isBlank } from './blank-file';
import { steadyClock } from './clock';
import { backUpDaily } from './daily-backup';
import { Store } from './database';
import {
  addressFrom,
  env,
  exitWithError,
  ignoreClosedOutput,
  listFrom,
  onStopSignal,
  portFrom,
  REQUEST_MS,
  STOP_GRACE_MS,
} from './process';
import { Proxies } from './proxies';
import { LiveChannel } from './tables/live';

ignoreClosedOutput();

const hostname = env.HOST ?? 'localhost';
const data = env.DATA ?? 'data/lumora.db';
const isOnDisk = data !== ':memory:';

const fail = (error: unknown) => exitWithError('Lumora', error);

function endOnBrokenDisk({ code }: NodeJS.ErrnoException) {
  console.error(
    `Lumora ends: the disk does not keep what is written to ${resolve(data)} (${code}).`,
  );
  process.exit(1);
}

function begin() {
  try {
    const port = portFrom(env.PORT, 8787);
    const proxies = new Proxies(listFrom(env.PROXY));
    const places = { pdok: addressFrom('PDOK'), photon: addressFrom('PHOTON') };
    // The app that `npm run release` has built may be older than this code.
    const latest = env.LUMORA_LATEST
      ? latestBuild.parse(JSON.parse(env.LUMORA_LATEST))
      : describeRelease(env.LUMORA_BUILD);
    mkdirSync(dirname(data), { recursive: true });
    const store = new Store(data, endOnBrokenDisk);
    return { port, proxies, places, latest, store };
  } catch (error) {
    return fail(error);
  }
}

const { port, proxies, places, latest, store } = begin();
const now = steadyClock();
const live = new LiveChannel(now);
const service = createService({
  live,
  store,
  site: 'dist/web',
  androidFolder: 'dist/apk',
  verifyGoogle: googleVerifier(env.LUMORA_GOOGLE_CLIENT_ID ?? ''),
  allowOrigin: env.ALLOW_ORIGIN,
  roomsSecret: env.ROOMS_SECRET?.trim(),
  proxies,
  places,
  now,
  publisher: {
    name: env.LUMORA_PUBLISHER,
    contact: env.LUMORA_CONTACT,
    androidPackage: env.LUMORA_PACKAGE,
    androidFile: env.LUMORA_APK,
    latest,
    certificates: listFrom(env.LUMORA_CERTIFICATE),
  },
});

const server = createAdaptorServer({ fetch: service.fetch, hostname }) as Server;
// Keeps connections open between the requests of a phone, which come every few seconds.
server.keepAliveTimeout = 65_000;
server.requestTimeout = REQUEST_MS;
live.attach(server);
const onListenError = (error: unknown) => {
  store.close();
  fail(error);
};
// The long `backlog` is for restarts, after which many phones may connect again in the same second.
server.on('error', onListenError).listen({ port, host: hostname, backlog: 4096 }, () => {
  server.off('error', onListenError);
  console.log(`Lumora is at http://${hostname}:${(server.address() as AddressInfo).port}`);
  // Otherwise, with a mistyped DATA or a disk that is not mounted, all data would seem to be lost.
  if (isOnDisk && isBlank(store)) {
    console.log(
      `${resolve(data)} holds no account yet; if it should, its disk may not be mounted, or DATA may name another file.`,
    );
  }
});

onStopSignal(() => {
  const end = () => {
    store.close();
    process.exit();
  };
  server.close(end);
  // Closes the other connections after their present request. Node.js would keep them for a second
  // longer, and phones ask again within that.
  server.prependListener('request', (_, response) => (response.shouldKeepAlive = false));
  setInterval(() => server.closeIdleConnections(), 50);
  live.close();
  setTimeout(end, STOP_GRACE_MS);
});
if (isOnDisk) backUpDaily(store, data);
