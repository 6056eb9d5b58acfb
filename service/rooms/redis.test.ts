/*
 * Starts a rooms service as its own process against a small server that answers like Redis, and
 * takes that server away twice. The first time, a player is joining and has to wait until it is
 * back; the second time, the process is told to stop and must still end by itself.
 */
import type { ChildProcess } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { type AddressInfo, createServer, type Socket } from 'node:net';

import { seatAt } from '@/service/tables/test-table';

import { KEY, launchRooms, startBoth } from './test-rooms';

/**
 * Ready answers in the format of Redis: an empty text, two empty lists, a confirmation, and the
 * two results of a transaction.
 */
const answers: Record<string, string> = {
  info: '$0\r\n\r\n',
  hgetall: '*0\r\n',
  pubsub: '*0\r\n',
  multi: '+OK\r\n',
  exec: '*2\r\n:1\r\n:1\r\n',
};

/** A server that answers like Redis, but stores nothing. */
function forgetfulRedis() {
  const lines = new Set<Socket>();
  const server = createServer((line) => {
    lines.add(line);
    line.on('error', () => undefined).on('close', () => lines.delete(line));
    line.on('data', (text) => {
      // One piece of data can hold several commands, each starting with its number of parts. In
      // what follows, lengths and values alternate, so the name is at index 1 and the topic at
      // index 3.
      for (const command of String(text)
        .split(/^\*\d+\r\n/m)
        .slice(1)) {
        const [, name = '', , topic = ''] = command.split('\r\n');
        const joined = `*3\r\n$9\r\nsubscribe\r\n$${topic.length}\r\n${topic}\r\n:1\r\n`;
        line.write(name === 'subscribe' ? joined : (answers[name] ?? ':1\r\n'));
      }
    });
  });
  // Zero lets the system choose a port. Later starts use the same one, where the rooms service
  // tries to connect again.
  let port = 0;
  return {
    start: async () => {
      await once(server.listen(port), 'listening');
      ({ port } = server.address() as AddressInfo);
      return `redis://localhost:${port}`;
    },
    stop: () => {
      server.close();
      for (const line of lines) line.destroy();
    },
  };
}

let both: Awaited<ReturnType<typeof startBoth>>;
let rooms: ChildProcess;
const redis = forgetfulRedis();

beforeAll(async () => {
  both = await startBoth();
});
afterAll(async () => {
  rooms.kill('SIGKILL');
  redis.stop();
  await both.stop();
});

test('while Redis cannot be reached, new players wait for it, but the rooms service can still stop', async () => {
  rooms = launchRooms({ LUMORA_ORIGIN: both.endpoint, REDIS: await redis.start() });
  const address = await new Promise<string>((resolve) =>
    rooms.stdout!.on('data', (text) => resolve(/http:\S+/.exec(String(text))![0])),
  );
  const outage = async () => {
    redis.stop();
    expect(String(await once(rooms.stderr!, 'data'))).toMatch(
      /^Lumora’s rooms wait for REDIS: .+\n$/,
    );
  };

  await outage();
  const { playerId, token, name, avatarId } = seatAt(both.service, 'Lina');
  const body = { playerId, token, name, avatarId, requestId: randomUUID(), locale: 'en' };
  const answer = fetch(`${address}/matchmake/joinOrCreate/xo`, {
    method: 'POST',
    headers: { authorization: `Bearer ${KEY}`, 'content-type': 'application/json' },
    body: JSON.stringify(body),
  }).then(({ status }) => status, String);
  // With the usual settings, a command to Redis would have failed by then.
  await new Promise((resolve) => setTimeout(resolve, 13_000));
  await redis.start();
  expect(await answer).toBe(200);

  await outage();
  // An exit code of 0 without a signal shows that the process ended itself.
  rooms.kill();
  expect(await once(rooms, 'exit')).toEqual([0, null]);
});
