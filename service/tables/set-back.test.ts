import crypto, { randomUUID } from 'node:crypto';

import { ROOM_GAMES, type RoomGame, roomPlayerLimits, traitsOf } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { seededRandom } from '@/random/seeded-random';
import { Store } from '@/service/database';
import { BorrowedTable } from '@/service/rooms/borrowed-table';
import { WebService } from '@/service/rooms/web-service';
import { startService } from '@/service/test-service';

import { tapOf } from './test-player';
import { type Seat, seatAt } from './test-table';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const JUMPS = [MINUTE, HOUR, 72 * HOUR];

beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] }));
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** Makes chance the same in each game. Cards are dealt by the table's code, too. */
function seedChance(): () => number {
  const random = seededRandom(4);
  jest.spyOn(crypto, 'randomBytes').mockImplementation((size: number) => Buffer.alloc(size));
  jest.spyOn(crypto, 'randomInt').mockImplementation((most: number) => Math.floor(random() * most));
  return random;
}

/** Returns what a player sees, without ids. Times count from now. */
const pictureOf = ({ revision, expiresAt, ...view }: RoomView): string =>
  JSON.stringify(view, (_, value) => (value > 1e12 ? value - Date.now() : value)).replace(
    /[0-9a-f]{8}-[0-9a-f-]{27}/g,
    '',
  );

type Services = {
  /** Starts the web service anew. */
  restart: () => Promise<void>;
  /** How far the clock of the rooms service is ahead of that of the web service. */
  roomsAhead: number;
};

/**
 * Plays a game for two minutes or to its end, and returns what the host sees in each second. Two
 * people play. Where the game goes on without them, there are also an absent player and a computer
 * player. Calls `disturb` in each second.
 */
async function play(
  game: RoomGame,
  isLent: boolean,
  disturb: (second: number, services: Services) => unknown = () => {},
): Promise<string[]> {
  const random = seedChance();
  const store = new Store(':memory:');
  const start = () => startService({ store, roomsSecret: 'two together' });
  let service = await start();
  const services: Services = {
    restart: async () => void (service = await start()),
    roomsAhead: 0,
  };
  const ask: typeof service.ask = (...request) => service.ask(...request);
  const { min, max } = roomPlayerLimits(game);
  const seats = ['Lina', 'Omar', 'Salma', 'Karim']
    .slice(0, Math.min(max, Math.max(min, 3)))
    .map((name) => seatAt({ ask }, name));
  const [host] = seats as [Seat];
  const { code } = await host.open(game);
  for (const seat of seats.slice(1)) await seat.join(code);
  if (traitsOf(game).computer) await host.act(code, 'bot-fill');
  await host.act(code, 'start');

  jest.spyOn(global, 'fetch').mockImplementation(service.transport as never);
  const webService = new WebService(service.origin, 'two together');
  const rooms = new BorrowedTable(code, webService, () => Date.now() + services.roomsAhead);
  const look = ({ token, ...seat }: Seat): Promise<RoomView> =>
    isLent ? rooms.runSynced(() => rooms.tables.read(code, token, null)) : seat.look(code);
  const playOn = async (seat: Seat) => {
    const view = await look(seat);
    const tap = random() < 0.2 && tapOf(view, random);
    if (!tap) return;
    const action = { requestId: randomUUID(), round: view.round, ...tap };
    if (isLent) await rooms.act(seat.token, action, null).catch(() => null);
    else await seat.act(code, tap.type, action);
  };

  const seen: string[] = [];
  while (seen.length < 120 && !seen.at(-1)?.includes('"phase":"finished"')) {
    await jest.advanceTimersByTimeAsync(SECOND);
    await disturb(seen.length, services);
    // The web service would take back a table of which it hears nothing.
    if (isLent && seen.length % 10 === 0) await rooms.open(game);
    for (const seat of seats.length > 2 ? seats.slice(0, -1) : seats) await playOn(seat);
    seen.push(pictureOf(await look(host)));
  }
  rooms.close();
  return seen;
}

/** Returns for how many seconds players saw nothing new, at most. Clocks that run don't count. */
function longestPause(seen: readonly string[]): number {
  const untimed = seen.map((picture) => picture.replace(/-?\d{3,}/g, ''));
  let since = 0;
  return Math.max(
    ...untimed.map((picture, second) => {
      if (picture !== untimed[second - 1]) since = second;
      return second - since;
    }),
  );
}

/** Plays the game twice, and expects that players see the same although the clock is set back. */
async function expectSame(game: RoomGame, isLent: boolean): Promise<void> {
  const before = await play(game, isLent);
  const after = await play(game, isLent, (second) => {
    if (second % 2 === 0) jest.setSystemTime(Date.now() - JUMPS[second % JUMPS.length]!);
  });
  const differs = after.findIndex((picture, second) => picture !== before[second]);
  expect([differs, after[differs], after.length]).toEqual([-1, before[differs], before.length]);
}

describe('after the clock was set back, a game goes on', () => {
  test.each(ROOM_GAMES)('as before: %s', (game) => expectSame(game, false));

  test('as before at a rooms service', () => expectSame('speed', true));

  test('if the service is started anew', async () => {
    const seen = await play('speed', false, async (second, { restart }) => {
      if (second !== 30) return;
      const now = Date.now() - HOUR;
      // The timers of the old service end with it.
      jest.clearAllTimers();
      jest.setSystemTime(now);
      await restart();
    });
    expect(longestPause(seen)).toBeLessThan(60);
  });

  test('if its table seemed to have expired while the clock was two days ahead', async () => {
    const service = await startService();
    const lina = seatAt(service, 'Lina');
    const { code } = await lina.open('xo');
    await seatAt(service, 'Omar').join(code);
    await lina.act(code, 'start');
    jest.setSystemTime(Date.now() + 48 * HOUR);
    expect(await lina.look(code)).toMatchObject({ error: 'expired' });
    jest.setSystemTime(Date.now() - 48 * HOUR);
    expect(await lina.look(code)).toMatchObject({ phase: 'voting' });
  });

  test('if only the clock of the rooms service was wrong', async () => {
    const seen = await play('ludo', true, (second, services) => {
      services.roomsAhead = second < 30 ? HOUR : 0;
    });
    // The game waits for two minutes until a player is absent.
    expect(longestPause(seen)).toBeLessThan(140);
  });
});
