/*
 * Tests the history of finished games against a store in memory, including writes that fail
 * halfway and damaged text. Each record lies under its own key and an index lists the ids, latest
 * first, so many tests look at the raw entries as well as at what can be read. A listener collects
 * the scores it is told of, which shows which saves counted as new. The last test covers
 * `keepOnce`, which remembers results even after the history has been cleared.
 */
import type { GameResult } from '@/contracts/results';
import { MemoryStore } from '@/platform/memory-store';

import {
  clearGameHistory,
  readGameHistory,
  repairGameHistory,
  saveGameResult,
  updateGameResult,
  whenResultKept,
} from './game-history';
import { keepOnce } from './keep-once';

const self = 'a0000000-0000-4000-8000-000000000000';

/**
 * The score equals `n` unless given, so a list of scores tells which results are there. The id is
 * `n` in hexadecimal with twelve digits: 10 becomes 00000000000A.
 */
const result = (n: number, score = n): GameResult => ({
  id: n.toString(16).toUpperCase().padStart(12, '0'),
  game: 'ludo',
  finishedAt: '2026-03-01T19:30:00.000Z',
  selfId: self,
  players: [{ id: self, name: 'Dana', avatarId: 3, score }],
});

const keys = (store: MemoryStore) => JSON.parse(store.entries.get('index.v1') ?? '[]') as string[];
const scores = async (store: MemoryStore) =>
  (await readGameHistory(store)).map(({ players }) => players[0].score);
/**
 * The listener is called from a timer that is set at the end of a save. A timer set later with the
 * same delay runs after it, so awaiting this lets the listener hear first.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

let heard: number[] = [];
beforeEach(() => {
  heard = [];
  // The listener is shared by the whole module, so it is set again for each test and removed
  // afterwards.
  whenResultKept(({ players }) => void heard.push(players[0].score));
});
afterEach(() => whenResultKept(null));

/** Lets the first write for which `fails` returns true fail. */
function failAt(store: MemoryStore, fails: (key: string, text: string) => boolean) {
  // The original method is bound before it is replaced, as the new one still calls it.
  const set = store.set.bind(store);
  let failed = false;
  store.set = async (key, text) => {
    if (!failed && fails(key, text)) {
      failed = true;
      throw new Error('The disk is full');
    }
    await set(key, text);
  };
}

test('the history keeps the latest 30 games, and the listener hears of each game once', async () => {
  const store = new MemoryStore();
  const games = Array.from({ length: 31 }, (_, n) => n + 1);
  // All saves start at once, and 31 comes twice. They still run one after another, so the second
  // 31 finds its id in the index and changes nothing.
  await Promise.all([...games, 31].map((n) => saveGameResult(store, result(n))));
  await settled();
  // Of 31 games the first falls out, which leaves 31 down to 2.
  expect(await scores(store)).toEqual(games.slice(1).reverse());
  expect(store.entries.get(`result.${result(1).id}`)).toBe('null');
  expect(heard).toEqual(games);

  await clearGameHistory(store);
  expect(await scores(store)).toEqual([]);
  // Looks at the raw entries, because a record that is merely missing from the index would still
  // hold the name.
  expect([...store.entries.values()].filter((text) => text.includes('Dana'))).toEqual([]);
});

test('the new result of a game that goes on takes the place of the one before', async () => {
  const store = new MemoryStore();
  for (let n = 1; n <= 30; n += 1) await saveGameResult(store, result(n));
  await updateGameResult(store, result(7, 70));
  await settled();
  // These are the 29 other games. With the renewed one there are 30 again, so none is pushed out.
  const others = Array.from({ length: 30 }, (_, n) => 30 - n).filter((n) => n !== 7);
  expect(await scores(store)).toEqual([70, ...others]);
  expect(heard.at(-1)).toBe(70);
});

test('a save that failed halfway is completed by the next attempt, with the first record', async () => {
  const store = new MemoryStore();
  // The record is written before the index, so the first attempt leaves a record with score 7 that
  // no index lists. The second attempt finds it and keeps it instead of the 8.
  failAt(store, (key) => key === 'index.v1');
  await expect(saveGameResult(store, result(1, 7))).rejects.toThrow('full');
  await saveGameResult(store, result(1, 8));
  await settled();
  expect(await scores(store)).toEqual([7]);
  expect(heard).toEqual([7]);

  // A record cut off in the middle cannot be parsed, so the new result is written over it.
  store.entries.set(`result.${result(2).id}`, '{"id":');
  await saveGameResult(store, result(2));
  expect(await scores(store)).toEqual([2, 7]);
});

test('a result is saved even if the oldest one cannot be overwritten', async () => {
  const store = new MemoryStore();
  for (let n = 1; n <= 30; n += 1) await saveGameResult(store, result(n));
  // Blanking the oldest record happens after the new index is written, so its failure must not
  // make the save fail.
  failAt(store, (_, text) => text === 'null');
  await saveGameResult(store, result(31));
  await settled();
  expect(heard.at(-1)).toBe(31);
});

test('clearing the history fails if a result cannot be deleted, and can be repeated', async () => {
  const store = new MemoryStore();
  for (const n of [1, 2, 3]) await saveGameResult(store, result(n));
  // Results 1 and 3 are blanked, and 2 goes back into the index so that a second attempt can find
  // it.
  failAt(store, (key) => key === `result.${result(2).id}`);
  await expect(clearGameHistory(store)).rejects.toThrow('history_clear');
  expect(await scores(store)).toEqual([2]);
  await clearGameHistory(store);
  expect(store.entries.get(`result.${result(2).id}`)).toBe('null');
});

test('a repair replaces only an unreadable index, and keeps its text', async () => {
  const store = new MemoryStore();
  await saveGameResult(store, result(1));
  // The index is readable, so this must leave it alone.
  await repairGameHistory(store);
  expect(keys(store)).toHaveLength(1);

  store.entries.set('index.v1', '["1');
  await expect(saveGameResult(store, result(2))).rejects.toThrow('history_index');
  await expect(readGameHistory(store)).rejects.toThrow('history_index');
  await repairGameHistory(store);
  expect(store.entries.get('index.v1.unreadable')).toBe('["1');
  await saveGameResult(store, result(2));
  // Result 1 is no longer listed: the repair starts from an empty index and does not search for
  // old records.
  expect(await scores(store)).toEqual([2]);
});

test('a result that an unreadable index has kept out is saved at the second attempt', async () => {
  const store = new MemoryStore();
  store.entries.set('index.v1', '["1');
  // The failed attempt remembers the id, and this lets the next one for the same result repair the
  // index first.
  await expect(saveGameResult(store, result(1))).rejects.toThrow('history_index');
  await saveGameResult(store, result(1));
  expect(store.entries.get('index.v1.unreadable')).toBe('["1');
  expect(await scores(store)).toEqual([1]);
});

test('unreadable records are left out, invalid results refused and errors of the listener ignored', async () => {
  const store = new MemoryStore();
  whenResultKept(() => Promise.reject(new Error('Offline')));
  for (const n of [1, 2]) await saveGameResult(store, result(n));
  // The id stays in the index while its record is blank, so reading skips it although two keys
  // remain.
  store.entries.set(`result.${result(1).id}`, 'null');
  expect(await scores(store)).toEqual([2]);
  // The result is checked before anything is written, so the index does not grow.
  await expect(saveGameResult(store, { ...result(3), players: [] })).rejects.toThrow();
  expect(keys(store)).toHaveLength(2);
});

test('a cleared result does not return when its game is opened again', async () => {
  const store = new MemoryStore();
  // The list starts with an entry that is not a string. The 1 is dropped at the next write, while
  // "x" stays behind the new id.
  store.entries.set('kept', '[1,"x"]');
  expect(await keepOnce(store, 'kept', result(1), saveGameResult)).toBe(true);
  await clearGameHistory(store);
  expect(await keepOnce(store, 'kept', result(1), saveGameResult)).toBe(false);
  expect(store.entries.get('kept')).toBe(`["${result(1).id}","x"]`);
  // Older versions have remembered only the ids.
  expect(await keepOnce(store, 'kept', result(1), saveGameResult, 'its scores')).toBe(false);
  expect(await scores(store)).toEqual([]);

  // Both calls start before either has finished, yet only one may save the result.
  const twice = [1, 2].map(() => keepOnce(store, 'kept', result(3), saveGameResult));
  expect(await Promise.all(twice)).toEqual([true, false]);

  // A result counts as kept only once its save has succeeded, so the next call tries again and
  // returns true.
  const failing = () => Promise.reject(new Error('The disk is full'));
  await expect(keepOnce(store, 'kept', result(2), failing)).rejects.toThrow('full');
  expect(await keepOnce(store, 'kept', result(2), saveGameResult)).toBe(true);
});
