import { LOCAL_LUDO_SESSION_KEY, type SavedLudo } from '@/games/ludo/record';
import { createLocalLudoSession } from '@/games/ludo/session';
import { deviceStoreOpener } from '@/platform/device-store';
import { MemoryStore } from '@/platform/memory-store';
import { seededRandom } from '@/tools/jest/seeds';

import { failureText } from './failures';
import { finishGame } from './finish';
import { LocalGame } from './local-game';

const players = [
  { name: 'Rami', face: 1 },
  { name: 'Dana', face: 2 },
];

function openGame() {
  const store = new MemoryStore();
  const open = deviceStoreOpener(store, 'game');
  const random = seededRandom(1);
  const id = () =>
    'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, () =>
      Math.floor(random() * 10).toString(),
    );
  const game = new LocalGame(open, (handle) =>
    createLocalLudoSession(handle, { id, die: () => 1 }),
  );
  return { store, open, game };
}

/** Waits until all pending promises have settled. */
const settled = () => new Promise((resolve) => setTimeout(resolve));

test('a reopened screen finds the saved game, even if the old screen was still saving a move', async () => {
  const { game } = openGame();
  const leave = game.enter();
  expect(game.snapshot()).toMatchObject({ loading: true, opened: false });
  await settled();
  expect(game.snapshot()).toMatchObject({ loading: false, saved: null, resuming: false });
  expect(await game.run((session) => session.start(players))).toBe(true);

  const rolling = game.run((session) => session.roll());
  leave();
  game.enter();
  expect(await rolling).toBe(false);
  expect(game.snapshot()).toMatchObject({ loading: true, saved: null });
  await settled();
  expect(game.snapshot()).toMatchObject({
    loading: false,
    loadFailure: null,
    resuming: true,
    saved: { revision: 1 },
  });
  await game.run((session) => session.roll());
  expect(game.snapshot()).toMatchObject({ resuming: false, saved: { revision: 2 } });
});

test('a second tap does nothing while a move is being saved', async () => {
  const { game } = openGame();
  game.enter();
  await settled();
  await game.run((session) => session.start(players));
  const taps = [1, 2, 3].map(() => game.run((session) => session.roll()));
  expect(game.snapshot().busy).toBe(true);
  expect(await Promise.all(taps)).toEqual([true, false, false]);
  expect(game.snapshot()).toMatchObject({ busy: false, saved: { revision: 1 } });
});

test('after a failed write, the last saved game is shown until a retry succeeds', async () => {
  const { store, game } = openGame();
  game.enter();
  await settled();
  await game.run((session) => session.start(players));
  store.failure = new Error('disk full');
  expect(await game.run((session) => session.roll())).toBe(false);
  expect(game.snapshot()).toMatchObject({
    saved: { revision: 0 },
    writeFailed: true,
    stepFailure: 'disk full',
  });
  store.failure = null;
  expect(await game.run((session) => session.retry())).toBe(true);
  expect(game.snapshot()).toMatchObject({
    saved: { revision: 1 },
    writeFailed: false,
    stepFailure: null,
  });
});

test('a game in use elsewhere can be opened later, and an unreadable one can be discarded', async () => {
  const { store, open, game } = openGame();
  const other = await open();
  store.entries.set(LOCAL_LUDO_SESSION_KEY, 'damaged');
  game.enter();
  await settled();
  expect(game.snapshot()).toMatchObject({ loadFailure: 'storage_in_use', opened: false });

  other.release();
  game.reload();
  await settled();
  expect(game.snapshot()).toMatchObject({ loadFailure: 'session_corrupt', opened: true });
  expect(await game.run((session) => session.discard())).toBe(true);
  expect(game.snapshot()).toMatchObject({ loadFailure: null, saved: null });
});

test('where nothing can be saved, players can agree to a game that lasts while the page is open', async () => {
  const { store, game } = openGame();
  Object.assign(store, { forgets: true });
  const leave = game.enter();
  await settled();
  expect(game.snapshot()).toMatchObject({ loadFailure: 'storage_unavailable', unsaved: false });

  game.playUnsaved();
  await settled();
  expect(game.snapshot()).toMatchObject({ loadFailure: null, unsaved: true });
  await game.run((session) => session.start(players));
  leave();
  game.enter();
  await settled();
  expect(game.snapshot()).toMatchObject({ resuming: true, unsaved: true });
});

test('a finished game is deleted only after its result was saved in the history', async () => {
  const { game } = openGame();
  game.enter();
  await settled();
  await game.run((session) => session.start(players));
  const full = () => Promise.reject(new Error('disk full'));
  expect(await game.run((session) => finishGame(session, full))).toBe(false);
  expect(game.snapshot()).toMatchObject({ stepFailure: 'history_save', saved: { revision: 0 } });

  const keep = jest.fn(async (_saved: SavedLudo) => undefined);
  expect(await game.run((session) => finishGame(session, keep))).toBe(true);
  expect(keep.mock.calls[0][0].roster).toMatchObject(players);
  expect(game.snapshot().saved).toBeNull();
});

test('every failure code has a text, even an unknown one', () => {
  expect(failureText('session_version', true)).toBe('corrupt');
  expect(failureText('disk full', true)).toBe('readFailed');
  expect(failureText('disk full', false)).toBe('writeFailed');
});
