/*
 * Plays whole tables against an in-memory database and compares the `asked` lists of their games,
 * to check which questions a phone can be asked again. `sitDown` seats the phones and hands back
 * functions that act at the table and start it. The clock, the store and the tables are shared by
 * the tests and renewed before each one, and a test moves the clock by hand. As the random numbers
 * are constant, two games differ only through what is remembered about their phones or their
 * evening.
 */
import { randomUUID } from 'node:crypto';

import type { RoomActionType } from '@/contracts/table/action';
import type { CreateRoomInput } from '@/contracts/table/create';
import { Store } from '@/service/database';
import { NOW } from '@/service/gatherings/test-evening';

import { games } from './games';
import type { Opening } from './lobby';
import { keepAskedQuestions } from './schema';
import { Tables } from './tables';

const HOUR = 60 * 60_000;
const WEEK = 7 * 24 * HOUR;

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

type Choice = Pick<CreateRoomInput, 'game' | 'locale'>;

/** Seats a player from each phone at a new table; "Who among us" has 35 questions. */
function sitDown(
  phones: readonly string[],
  opening: Opening = {},
  choice: Choice = { game: 'who', locale: 'en' },
) {
  // Player ids and tokens are new at each call, so the device is all that ties two tables to the
  // same person.
  const seats = phones.map((device, place) => ({
    device,
    playerId: randomUUID(),
    token: randomUUID() + randomUUID(),
    name: `Player ${place}`,
    avatarId: 1,
  }));
  const [host, ...guests] = seats;
  const input = { ...host!, ...choice, requestId: randomUUID() };
  const { code } = tables.create(input, { device: host!.device, ...opening });
  for (const guest of guests) tables.join(code, guest, { device: guest.device });
  // `where` sends the same action to another process's tables, and `more` comes last so that it
  // can add fields or replace the round.
  const act = (place: number, type: RoomActionType, where = tables, more = {}) =>
    where.act(
      code,
      seats[place]!.token,
      { requestId: randomUUID(), type, round: 0, ...more },
      null,
    );
  /** Starts the game and returns its questions. */
  const begin = (where = tables) => {
    act(0, 'start', where);
    return where.running.tableAt(code).asked;
  };
  return { code, act, begin };
}

test('friends who meet every week get new questions, and once these run out the oldest', () => {
  const phones = newPhones();
  const asked: number[][] = [];
  // Five questions a week use up all 35 in weeks 0 to 6, so weeks 7 and 8 must bring back those of
  // weeks 0 and 1.
  for (let week = 0; week < 9; week += 1) {
    // Copied first, because `sort` would reorder the table's own array. Sorting makes the
    // comparison ignore the order within a game.
    asked.push([...sitDown(phones).begin()].sort());
    clock.now += WEEK;
    tables.deleteExpired();
    // New tables on the same store show that the history survives without anything held in memory.
    if (week === 3) tables = startTables();
  }
  expect(new Set(asked.flat()).size).toBe(35);
  expect(asked.slice(7)).toEqual(asked.slice(0, 2));
});

test('a phone’s questions are forgotten half a year after its last game with them', () => {
  const phones = newPhones();
  const asked = sitDown(phones).begin();
  const isKnown = () => {
    const { code } = sitDown(phones);
    // Read before the game starts, when `asked` holds what it should avoid. Starting it would note
    // new questions and so renew the phone's record.
    return tables.running.transferOf(code).table.asked.includes(asked[0]!);
  };
  // 26 weeks are 182 days, one less than the 183 for which a record is kept; two more weeks make
  // 196.
  clock.now += 26 * WEEK;
  tables.deleteExpired();
  expect(isKnown()).toBe(true);
  clock.now += 2 * WEEK;
  tables.deleteExpired();
  expect(isKnown()).toBe(false);
});

test.each(['who', 'two', 'write', 'banned'] as const)(
  '%s: a table in another language asks nothing that its players know',
  (game) => {
    const phones = [...newPhones(), randomUUID()];
    const asked = (['ar', 'en', 'nl', 'de', 'fr'] as const).flatMap((locale) => {
      const table = sitDown(phones, {}, { game, locale });
      // Teams must be chosen before the start: places 0 and 2 take one, 1 and 3 the other.
      if (game === 'banned')
        phones.forEach((_, place) =>
          table.act(place, 'team-select', tables, { choice: place % 2 }),
        );
      return table.begin();
    });
    // Without this, empty lists would pass the next check, as 0 equals 0.
    expect(asked.length).toBeGreaterThan(10);
    expect(new Set(asked).size).toBe(asked.length);
  },
);

test('questions that a closed table has not reached are new', () => {
  const phones = newPhones();
  const table = sitDown(phones);
  const [first, ...others] = table.begin();
  // Closing leaves the first question noted, as its round had begun, and takes the others back.
  table.act(0, 'close');
  clock.now += WEEK;
  const again = sitDown(phones).begin();
  expect(again).not.toContain(first);
  // One is enough, since the new game may also pick from questions that were never drawn.
  expect(others.some((question) => again.includes(question))).toBe(true);
});

test('the first start after an update takes over what the kept tables have asked', () => {
  const phones = newPhones();
  const asked = sitDown(phones).begin();
  // This table never starts, so it must add nothing to the history.
  sitDown(newPhones());
  // The record `{` is not valid JSON, and the step must pass over it instead of failing.
  store.run("INSERT INTO online_table VALUES ('damaged', 'damaged', NULL, 0, '{')");
  store.run('DROP TABLE asked_questions');
  // Runs the step as an older data file would.
  for (const statement of keepAskedQuestions.split(';').filter((text) => text.trim()))
    store.run(statement);
  // The three phones have a row each, which DISTINCT folds into one.
  expect(store.all('SELECT DISTINCT list, latest FROM asked_questions')).toEqual([
    { list: 'who', latest: NOW },
  ]);
  const again = sitDown(phones).begin();
  expect(again.filter((question) => asked.includes(question))).toEqual([]);
});

test('what others were asked does not count, nor what was asked after a player had left', () => {
  const lina = randomUUID();
  const table = sitDown([...newPhones(), lina]);
  table.act(3, 'leave');
  const asked = table.begin();
  // Equal lists show that Lina's history is empty: a single remembered question among these would
  // have changed the choice.
  expect(sitDown([lina, ...newPhones()]).begin()).toEqual(asked);
});

test('once an evening has used all questions, those that only others have heard come first', () => {
  const opening = { gathering: 'ABCDEFGH', hours: { begins: NOW, ends: NOW + 5 * HOUR } };
  const [own, others] = [newPhones(), newPhones()];
  const asked = sitDown(own, opening).begin();
  // Six tables of five and the first one use up all 35 questions. The clock moves on so that each
  // table has its own starting time.
  for (let table = 0; table < 6; table += 1) {
    clock.now += 1000;
    sitDown(others, opening).begin();
  }
  // The own questions are the oldest of the evening, yet they count as the newest for these
  // phones, so the others' questions are used up before them.
  const again = sitDown(own, opening).begin();
  expect(again.filter((question) => asked.includes(question))).toEqual([]);
});

test('a game that another process begins avoids what was asked since that process got the table', () => {
  const phones = newPhones();
  const lent = sitDown(phones);
  // A store of its own means that this process can learn of other games only through what is
  // handed to it.
  const rooms = startTables(new Store(':memory:'));
  rooms.running.takeOver(lent.code, tables.running.transferOf(lent.code));
  const asked = sitDown(phones).begin();
  // The table itself is left out, so the second handover brings only what has changed around it
  // since the first.
  const { table: _, ...news } = tables.running.transferOf(lent.code);
  rooms.running.takeOver(lent.code, news);
  expect(lent.begin(rooms).filter((question) => asked.includes(question))).toEqual([]);
});
