import type { AddressInfo } from 'node:net';

import { createRooms } from './rooms';

const { env } = process;
const port = Number(env.PORT ?? 8788);
const hostname = env.HOST ?? 'localhost';

if (!env.ROOMS_SECRET) {
  console.error('Lumora’s rooms cannot start: ROOMS_SECRET is missing, as the web service has it.');
  process.exit(1);
}
const rooms = createRooms({
  origin: env.LUMORA_ORIGIN ?? 'http://localhost:8787',
  secret: env.ROOMS_SECRET,
  key: env.ROOMS_KEY,
  redis: env.REDIS,
  address: env.ROOMS_ADDRESS,
});
void rooms.listen(port, hostname).then(() => {
  const address = rooms.transport.server!.address() as AddressInfo;
  console.log(`Lumora’s rooms are at http://${hostname}:${address.port}`);
});

const stop = () => void rooms.gracefullyShutdown();
process.once('SIGTERM', stop).once('SIGINT', stop);
