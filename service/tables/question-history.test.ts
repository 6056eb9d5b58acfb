import { randomUUID } from 'node:crypto';

import { Store } from '@/service/database';
import { NOW } from '@/service/gatherings/test-evening';

import { games } from './games';
import type { Opening } from './lobby';
import { Tables } from './tables';

const HOUR = 60 * 60_000;

const clock = { now: NOW };
let store: Store;
let tables: Tables;

/** With the same random numbers at every table, only intended differences are left. */
const startTables = (records = store) =>
  new Tables(records, games, { now: () => clock.now, random: () => 0.3 });

beforeEach(() => {
  clock.now = NOW;
  store = new Store(':memory:');
  tables = startTables();
});

const newPhones = () => [randomUUID(), randomUUID(), randomUUID()];

/** Seats a player from each phone at a new table of "Who among us", which has 35 questions. */
function sitDown(phones: readonly string[], opening: Opening = {}) {
  const seats = phones.map((device, place) => ({
    device,
    playerId: randomUUID(),
    token: randomUUID() + randomUUID(),
    name: `Player ${place}`,
    avatarId: 1,
  }));
  const [host, ...guests] = seats;
  const input = { ...host!, requestId: randomUUID(), game: 'who', locale: 'en' } as const;
  const { code } = tables.create(input, { device: host!.device, ...opening });
  for (const guest of guests) tables.join(code, guest, { device: guest.device });
  const act = (place: number, type: 'start' | 'leave', where = tables) =>
    where.act(code, seats[place]!.token, { requestId: randomUUID(), type, round: 0 }, null);
  /** Starts the game and returns its questions. */
  const begin = (where = tables) => {
    act(0, 'start', where);
    return where.running.tableAt(code).asked;
  };
  return { code, act, begin };
}

test('friends who come back to a game hours later get new questions, also after a restart', () => {
  const phones = newPhones();
  const asked = [];
  for (let table = 0; table < 7; table += 1) {
    asked.push(...sitDown(phones).begin());
    clock.now += 2 * HOUR;
    tables.tidy();
    if (table === 3) tables = startTables();
  }
  expect(new Set(asked).size).toBe(35);
});

test('what others were asked does not count, nor what was asked after a player had left', () => {
  const lina = randomUUID();
  const table = sitDown([...newPhones(), lina]);
  table.act(3, 'leave');
  const asked = table.begin();
  expect(sitDown([lina, ...newPhones()]).begin()).toEqual(asked);
});

test('once an evening has used all questions, those that only others have heard come first', () => {
  const opening = { gathering: 'ABCDEFGH', hours: { begins: NOW, ends: NOW + 5 * HOUR } };
  const [own, others] = [newPhones(), newPhones()];
  const asked = sitDown(own, opening).begin();
  for (let table = 0; table < 6; table += 1) {
    clock.now += 1000;
    sitDown(others, opening).begin();
  }
  const again = sitDown(own, opening).begin();
  expect(again.filter((question) => asked.includes(question))).toEqual([]);
});

test('a game that another process begins avoids what was asked since that process got the table', () => {
  const phones = newPhones();
  const lent = sitDown(phones);
  const rooms = startTables(new Store(':memory:'));
  rooms.running.takeOver(lent.code, tables.running.transferOf(lent.code));
  const asked = sitDown(phones).begin();
  const { table: _, ...news } = tables.running.transferOf(lent.code);
  rooms.running.takeOver(lent.code, news);
  expect(lent.begin(rooms).filter((question) => asked.includes(question))).toEqual([]);
});
