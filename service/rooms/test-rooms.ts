import { type ChildProcess, spawn } from 'node:child_process';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import { serve } from '@hono/node-server';

import { startService } from '@/service/test-service';

export const SECRET = 'سرّ بين اثنين';
export const KEY = 'for an app without accounts';

/** A rooms service with these settings, in a process of its own. */
export const launchRooms = (settings: object) =>
  spawn(process.execPath, ['--import', 'tsx', 'service/rooms/main.ts'], {
    env: { ...process.env, PORT: '0', ROOMS_SECRET: `${SECRET} `, ROOMS_KEY: KEY, ...settings },
    stdio: ['ignore', 'pipe', 'pipe'],
  });

/** Starts a web service in this process and, as in production, its rooms service in another. */
export async function startBoth() {
  const service = await startService({ roomsSecret: SECRET });
  const web = serve({ fetch: service.fetch, port: 0 }) as Server;
  const endpoint = `http://localhost:${(web.address() as AddressInfo).port}`;
  let rooms: ChildProcess;
  let httpUrl = 'http://localhost:0';

  const start = async () => {
    const { port } = new URL(httpUrl);
    rooms = launchRooms({ LUMORA_ORIGIN: endpoint, PORT: port });
    rooms.stderr!.pipe(process.stderr);
    httpUrl = await new Promise((resolve) => {
      // Keeps reading after the address has come: writing to a closed pipe would fail.
      rooms.stdout!.on('data', (text) => {
        const address = /are at (http:\S+)/.exec(String(text))?.[1];
        if (address) resolve(address);
      });
    });
  };
  await start();
  return {
    service,
    endpoint,
    httpUrl,
    kill: () => rooms.kill('SIGKILL'),
    /** Starts the rooms service again, at the same address. */
    restart: start,
    /** Makes the web service unreachable, and returns the function that ends this. */
    cutOff: () => {
      web.close();
      web.closeAllConnections();
      return () => web.listen(new URL(endpoint).port);
    },
    stop: async () => {
      rooms.kill();
      await new Promise((resolve) => rooms.on('exit', resolve));
      web.closeAllConnections();
      web.close();
    },
  };
}
