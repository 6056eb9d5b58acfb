import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import {
  env,
  exitWithError,
  ignoreClosedOutput,
  listFrom,
  onStopSignal,
  portFrom,
  REQUEST_MS,
  STOP_GRACE_MS,
} from '@/service/process';
import { Proxies } from '@/service/proxies';

import { connectRedis } from './redis';
import { createRooms } from './rooms';
import { WebService } from './web-service';

ignoreClosedOutput();

const hostname = env.HOST ?? 'localhost';

const fail = (error: unknown) => exitWithError('Lumora’s rooms', error);

async function start(): Promise<void> {
  const port = portFrom(env.PORT, 8788);
  const proxies = new Proxies(listFrom(env.PROXY));
  const secret = env.ROOMS_SECRET?.trim();
  if (!secret) throw new Error('ROOMS_SECRET is missing, as the web service has it.');
  const service = new WebService(env.LUMORA_ORIGIN ?? 'http://localhost:8787', secret);
  await service.waitUntilReady();

  const rooms = createRooms({
    service,
    key: env.ROOMS_KEY,
    redis: env.REDIS ? await connectRedis(env.REDIS) : undefined,
    address: env.ROOMS_ADDRESS,
  });
  const server = rooms.transport.server as Server;
  server.requestTimeout = REQUEST_MS;
  // Comes before the listener of Colyseus, which would only log the error at length and go on.
  server.prependListener('error', fail);
  await rooms.listen(port, hostname);
  server.off('error', fail);
  // Replaces the address that a phone has named, because Colyseus would believe it.
  server.prependListener('request', ({ headers, socket }) => {
    const forwarded = String(headers['x-forwarded-for'] ?? '');
    headers['x-real-ip'] = proxies.sender(socket.remoteAddress, forwarded);
  });
  onStopSignal(() => {
    void rooms.gracefullyShutdown();
    // Ends the process in any case: the shutdown would wait for a Redis server that cannot be
    // reached.
    setTimeout(() => process.exit(), STOP_GRACE_MS);
  });
  console.log(`Lumora’s rooms are at http://${hostname}:${(server.address() as AddressInfo).port}`);
}

void start().catch(fail);
