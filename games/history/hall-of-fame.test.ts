/*
 * Runs `HallOfFame` against an in-memory store and a stubbed account, and checks the list and
 * flags that its snapshot shows. `hall` builds a new set for each case, so no results carry over
 * from one to the next. Tests first save games to the store, then load, and some replace a stub's
 * method to make the account slow, refuse or change its user.
 */
import { flushPromises } from '@/account/test-service';
import type { GameResult } from '@/contracts/results';
import { MemoryStore } from '@/platform/memory-store';

import { saveGameResult } from './game-history';
import { HallOfFame } from './hall-of-fame';

const self = 'a0000000-0000-4000-8000-000000000000';

/**
 * The id is padded to 12 digits, which `Number(id)` turns back into `n`: `finished(1, 5)` has the
 * id 000000000001 and ends on 2026-03-05. `day` must be a single digit, since a 0 is put before
 * it.
 */
const finished = (n: number, day: number, name = 'Dana'): GameResult => ({
  id: String(n).padStart(12, '0'),
  game: 'ludo',
  finishedAt: `2026-03-0${day}T19:30:00.000Z`,
  selfId: self,
  players: [{ id: self, name, avatarId: 3, score: 1 }],
});

function hall(kept: unknown[] = []) {
  const store = new MemoryStore();
  const account = {
    identityRevision: 0,
    accessToken: async () => {},
    keptResults: async () => kept,
    clearKeptResults: jest.fn(async () => true),
  };
  const fame = new HallOfFame(async () => store, account);
  // The name tells which version of a game is listed when the device and the account both have it.
  const shown = () =>
    fame.snapshot().results.map(({ id, players }) => `${Number(id)} ${players[0].name}`);
  return { store, account, fame, shown };
}

test('games are listed as they were saved, or with those of an account by when they ended', async () => {
  const alone = hall();
  for (const game of [finished(1, 5), finished(2, 3)]) await saveGameResult(alone.store, game);
  await alone.fame.load();
  expect(alone.shown()).toEqual(['2 Dana', '1 Dana']);

  const kept = [finished(1, 5, 'Old'), finished(4, 3), finished(3, 3), { id: 'no result' }];
  const signedIn = hall(kept);
  for (const game of [finished(1, 5), finished(2, 9)]) await saveGameResult(signedIn.store, game);
  await signedIn.fame.load();
  // Game 2 ended on day 9 and game 1 on day 5, where the device's Dana replaces Old. Games 3 and 4
  // tie on day 3, so the lower id goes first. The entry that is no result is dropped.
  expect(signedIn.shown()).toEqual(['2 Dana', '1 Dana', '3 Dana', '4 Dana']);
});

test('a device without results waits for those of the account before it says that there are none', async () => {
  const { fame, account, shown } = hall();
  let answer = (_kept: unknown[]) => {};
  // `answer` becomes the real resolver only once `load` has asked the account, hence the flush
  // before it is called.
  account.keptResults = () => new Promise((resolve) => (answer = resolve));
  const loading = fame.load();
  await flushPromises();
  expect(fame.snapshot()).toMatchObject({ loaded: false, busy: true });
  answer([finished(1, 5)]);
  await loading;
  expect([fame.snapshot().loaded, shown()]).toEqual([true, ['1 Dana']]);
});

test('on a device that keeps nothing, the results count as unsaved unless an account has them', async () => {
  for (const [kept, unsaved] of [
    [[], true],
    [[finished(1, 5)], false],
  ] as const) {
    const { store, fame } = hall([...kept]);
    Object.assign(store, { forgets: true });
    await saveGameResult(store, finished(1, 5));
    await fame.load();
    expect(fame.snapshot()).toMatchObject({ results: [{ game: 'ludo' }], unsaved });
  }
});

test('games stay in the list until the device and the account have deleted them', async () => {
  const { store, account, fame, shown } = hall();
  await saveGameResult(store, finished(1, 5));
  await fame.load();
  // The refusal makes `clear` throw before it empties the list, although the device's history has
  // been cleared by then.
  account.clearKeptResults.mockResolvedValueOnce(false);
  expect(await fame.clear()).toBe(false);
  expect(shown()).toEqual(['1 Dana']);
  expect(await fame.clear()).toBe(true);
  expect(fame.snapshot()).toMatchObject({ results: [], loaded: true, failed: false });
});

test('a user who has signed in in another page of the browser keeps their history', async () => {
  const { store, account, fame, shown } = hall([finished(2, 6)]);
  await saveGameResult(store, finished(1, 5));
  await fame.load();
  // The revision moves away from the one that `HallOfFame` stored when it was created, so `clear`
  // stops before it deletes anything.
  account.accessToken = async () => void (account.identityRevision += 1);
  expect(await fame.clear()).toBe(false);
  expect(account.clearKeptResults).not.toHaveBeenCalled();
  await fame.load();
  expect(shown()).toEqual(['2 Dana', '1 Dana']);
});

test('a retry repairs an unreadable history, but changes nothing while the store fails', async () => {
  const { store, fame } = hall();
  store.entries.set('index.v1', '{');
  await fame.load();
  expect(fame.snapshot()).toMatchObject({ loaded: false, failed: true, busy: false });
  // The repair itself now fails, so `retry` returns false without loading and the broken index
  // stays as it was.
  store.failure = new Error('Locked');
  expect(await fame.retry()).toBe(false);
  expect(store.entries.get('index.v1')).toBe('{');
  store.failure = null;
  expect(await fame.retry()).toBe(true);
  expect(fame.snapshot()).toMatchObject({ loaded: true, failed: false });
});
