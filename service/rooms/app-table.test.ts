import { randomUUID } from 'node:crypto';

import type { RoomGame } from '@/contracts/table/games';
import { MemoryStore } from '@/platform/memory-store';
import type { DurableRoomConfig } from '@/rooms/durable/config';
import { OnlineTable } from '@/rooms/online-table/online-table';
import type { TableOpening } from '@/rooms/online-table/opening';
import { TableAttendant } from '@/rooms/online-table/table-attendant';

import { KEY, startBoth, until } from './test-rooms';
import { tapOf } from '../tables/test-player';

// The tests cannot load modules later.
jest.mock('@/rooms/durable/load', () => ({
  loadDurableRooms: async () => require('@/rooms/durable/connect'),
}));

let both: Awaited<ReturnType<typeof startBoth>>;
const leaving: (() => void)[] = [];
beforeAll(async () => {
  // The engine tells how it fares with a broken line.
  jest.spyOn(console, 'info').mockImplementation();
  both = await startBoth();
});
afterEach(() => leaving.splice(0).forEach((leave) => leave()));
afterAll(() => both.stop());

/** The online table on somebody's phone, in a build with a rooms service. */
function phone(name: string, rooms: DurableRoomConfig, initialGame: RoomGame) {
  const storage = new MemoryStore();
  const opening: TableOpening = {
    lang: 'en',
    profile: { name, avatar: 0, ring: '#3DE0B0' },
    initialGame,
    solo: false,
    joinNow: false,
    createNow: false,
    sitNow: false,
    onIdentity: () => undefined,
  };
  const table = new OnlineTable(opening, {
    rooms,
    endpoint: both.endpoint,
    transport: fetch as never,
    uuid: randomUUID,
    headers: async () => ({}),
    deviceId: async () => randomUUID(),
    storage: async () => storage,
    sit: async () => null,
    tables: () => [],
    forgetTable: () => undefined,
    keepResult: async () => undefined,
    now: Date.now,
  });
  const createSocket = () => {
    throw new Error('No other line is needed');
  };
  const ports = { told: true, createSocket, remember: () => undefined };
  const rest = new TableAttendant(table, opening, ports).attend();
  leaving.push(rest, () => table.close());
  return table;
}

const roomOf = (table: OnlineTable) => table.snapshot().room;

async function play(tables: OnlineTable[], moves: number) {
  for (let move = 0; move < moves && roomOf(tables[0]!)!.phase !== 'finished'; move += 1) {
    const next = tables.find((table) => tapOf(roomOf(table)!, Math.random))!;
    const { type, ...tap } = tapOf(roomOf(next)!, Math.random)!;
    expect(await next.act(type, tap)).toBe(true);
    const { revision } = roomOf(next)!;
    await until(() => tables.every((table) => roomOf(table)!.revision >= revision));
  }
}

test.each([
  ['that takes grants', { grants: true }],
  ['that takes a key', { authorization: KEY }],
])('a table at a rooms service %s outlives that service', async (_, access) => {
  const rooms = { httpUrl: both.httpUrl, ...access };
  // Who comes with a code does not know what is played there.
  const tables = [phone('Lina', rooms, 'xo'), phone('Omar', rooms, 'who')];
  const [lina, omar] = tables as [OnlineTable, OnlineTable];
  await Promise.all(tables.map((table) => table.restart()));
  expect(await lina.create()).toBe(true);
  omar.fill({ code: roomOf(lina)!.code });
  expect(await omar.join()).toBe(true);
  await until(() => roomOf(lina)!.players.length === 2);
  expect(await lina.act('start')).toBe(true);
  await until(() => roomOf(omar)!.phase !== 'lobby');
  await play(tables, 3);

  const { revision } = roomOf(lina)!;
  both.kill();
  await until(() => tables.every((table) => !roomOf(table)));
  expect(lina.snapshot().notice).toBe('offline');
  await both.restart();
  await until(() => tables.every((table) => roomOf(table) !== null));
  expect([lina.snapshot().notice, roomOf(lina)!.revision]).toEqual([null, revision]);
  await play(tables, Infinity);
  expect(roomOf(omar)!.phase).toBe('finished');
});
