/*
 * Plays real ludo sessions through `LocalGame` as a screen would: enter, wait for the load, run
 * actions, leave, and compare the snapshots in between. Each `openGame` has its own memory store
 * for the saved game, but the history and `diskSpace` are shared by all tests, so tests that count
 * results clear the history first. `run` does not wait for the history, which is why `settled`
 * comes before most checks of it. A new game has revision 0, and each saved roll adds one.
 */
import { clearGameHistory, openGameHistory, readGameHistory } from '@/games/history/game-history';
import { rosterResult } from '@/games/history/local-result';
import { LOCAL_LUDO_SESSION_KEY, ludoFormat, type SavedLudo } from '@/games/ludo/record';
import { HOME, newLudo, YARD } from '@/games/ludo/rules';
import { createLocalLudoSession } from '@/games/ludo/session';
import { deviceStoreOpener } from '@/platform/device-store';
import { diskSpace } from '@/platform/disk-space';
import { MemoryStore } from '@/platform/memory-store';
import { secureStore } from '@/platform/secure-store';
import { seededRandom } from '@/tools/jest/seeds';

import { failureText } from './failures';
import { LocalGame } from './local-game';

const players = [
  { name: 'Rami', face: 1 },
  { name: 'Dana', face: 2 },
];

/**
 * Scores are in seat order. Null means that there is no result yet, so nothing goes to the
 * history.
 */
const winner = ({ finishedAt }: SavedLudo) => (finishedAt ? [1, 0] : null);

/** `scoresOf` returns null while the game has no result. */
function openGame(scoresOf: (saved: SavedLudo) => number[] | null = winner) {
  const store = new MemoryStore();
  const open = deviceStoreOpener(store, 'game');
  const random = seededRandom(1);
  // The fixed 4 and 8 give the ids the shape that `savedId` accepts, and the seed makes them the
  // same in every run.
  const id = () =>
    'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, () =>
      Math.floor(random() * 10).toString(),
    );
  // The die always shows 1, which `openLastMove` relies on.
  const game = new LocalGame(
    open,
    (handle) => createLocalLudoSession(handle, { id, die: () => 1 }),
    (saved: SavedLudo) => {
      const scores = scoresOf(saved);
      return scores && rosterResult('ludo', saved, scores);
    },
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

  // Not awaited, so that the screen closes while the move is being written. The store is released
  // only after that write, and the second `enter` waits for it.
  const rolling = game.run((session) => session.roll());
  leave();
  game.enter();
  // False because the screen that asked is gone. The move itself was saved, as revision 1 below
  // shows.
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
  // The first call sets `busy` before it waits for anything, so the other two return false without
  // rolling: the revision goes from 0 to 1, not to 3.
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
  // The retry saves the move that failed, so the revision becomes 1. A second roll is not needed.
  expect(await game.run((session) => session.retry())).toBe(true);
  expect(game.snapshot()).toMatchObject({
    saved: { revision: 1 },
    writeFailed: false,
    stepFailure: null,
  });
});

test('a game in use elsewhere can be opened later, and an unreadable one can be discarded', async () => {
  const { store, open, game } = openGame();
  // While this handle is held, the game cannot open the store, so the damaged record is not even
  // read at first.
  const other = await open();
  store.entries.set(LOCAL_LUDO_SESSION_KEY, 'damaged');
  game.enter();
  await settled();
  expect(game.snapshot()).toMatchObject({ loadFailure: 'storage_in_use', opened: false });

  other.release();
  game.reload();
  await settled();
  // `opened` is true although the load failed, because the session exists before it reads. Without
  // that, the players could not discard the damaged game.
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
  // The choice to play unsaved belongs to the `LocalGame`, not to the visit, so the next screen
  // does not ask again.
  leave();
  game.enter();
  await settled();
  expect(game.snapshot()).toMatchObject({ resuming: true, unsaved: true });
});

test('a game is called unsaved for as long as the phone’s disk is full', async () => {
  const { game } = openGame();
  const leave = game.enter();
  await settled();
  await game.run((session) => session.start(players));
  const isUnsaved = (isFull: boolean) => {
    diskSpace.report(isFull);
    return game.snapshot().unsaved;
  };
  expect([isUnsaved(true), isUnsaved(false), isUnsaved(true)]).toEqual([true, false, true]);
  await game.run((session) => session.roll());
  expect(game.snapshot()).toMatchObject({ unsaved: true, saved: { revision: 1 } });
  leave();
  // This also resets the shared `diskSpace`. Left full, it would make the games of later tests
  // unsaved.
  expect(isUnsaved(false)).toBe(false);
});

/**
 * The cast gives the tests `entries` and `failure`, and relies on this store being a `MemoryStore`
 * when tests run.
 */
const history = secureStore as unknown as MemoryStore;
const kept = async () => readGameHistory(await openGameHistory());

/** Opens a game in which the first player wins with the next roll. */
async function openLastMove() {
  const opened = openGame();
  const names = players.map(({ name }) => name);
  const yard = [YARD, YARD, YARD, YARD];
  const id = (n: number) => `0000000${n}-0000-4000-8000-000000000000`;
  const saved: SavedLudo = {
    id: id(0),
    roster: players.map((player, seat) => ({ id: id(seat + 1), ...player })),
    game: { ...newLudo(names), pieces: [[HOME, HOME, HOME, HOME - 1], yard], phase: 'roll' },
    revision: 90,
    finishedAt: null,
    last: null,
  };
  opened.store.entries.set(LOCAL_LUDO_SESSION_KEY, JSON.stringify(ludoFormat.record(saved)));
  const leave = opened.game.enter();
  await settled();
  return { ...opened, leave, roll: () => opened.game.run((session) => session.roll()) };
}

describe('a game counts once it is won', () => {
  beforeEach(() => history.entries.clear());

  type Opened = Awaited<ReturnType<typeof openLastMove>>;
  test.each<[string, (opened: Opened) => unknown]>([
    ['leave at once', ({ leave }) => leave()],
    ['save the result', ({ game }) => game.finish()],
    ['discard the game', ({ game }) => game.run((session) => session.discard())],
    [
      'come back later, and save it then',
      async ({ game, leave }) => {
        leave();
        game.enter();
        await settled();
        expect(game.snapshot()).toMatchObject({ kept: true });
        await game.finish();
      },
    ],
  ])('whether the players %s', async (_, go) => {
    const opened = await openLastMove();
    expect(await kept()).toEqual([]);
    await opened.roll();
    await go(opened);
    await settled();
    // The list must have exactly one entry, although some of these paths save the same result two
    // or three times.
    expect(await kept()).toMatchObject([{ game: 'ludo', players: [{ score: 1 }, { score: 0 }] }]);
  });

  test('even if the history could not be written then, and never again after it was cleared', async () => {
    const { game, leave, roll } = await openLastMove();
    history.failure = new Error('locked');
    await roll();
    await settled();
    // A failure to save in passing is not shown to the players. Only `finish` reports it, and then
    // keeps the game.
    expect(game.snapshot()).toMatchObject({ kept: false, stepFailure: null });
    expect(await game.finish()).toBe(false);
    expect(game.snapshot()).toMatchObject({ stepFailure: 'history_save', saved: { revision: 91 } });

    history.failure = null;
    leave();
    const leaveAgain = game.enter();
    await settled();
    expect(await kept()).toHaveLength(1);

    await clearGameHistory(await openGameHistory());
    leaveAgain();
    game.enter();
    await settled();
    // Succeeds without adding the result again: what the players cleared stays cleared.
    expect(await game.finish()).toBe(true);
    expect(game.snapshot().saved).toBeNull();
    expect(await kept()).toEqual([]);
  });
});

test('a series whose latest score is not in the history yet is not deleted without it', async () => {
  history.entries.clear();
  // Every revision has a result here, so the score changes with each roll, from 0 to 2.
  const { game } = openGame(({ revision }) => [revision, 0]);
  game.enter();
  await settled();
  await game.run((session) => session.start(players));
  await settled();

  let letGo = () => {};
  const late = new Promise<void>((resolve) => (letGo = resolve));
  // Holds back all history writes until `letGo` is called, then refuses those with score 2. The
  // history is left with an older score of the same game.
  const write = jest.spyOn(history, 'set').mockImplementation(async (key, text) => {
    await late;
    if (text.includes('"score":2')) throw new Error('locked');
    history.entries.set(key, text);
  });
  for (let round = 1; round <= 2; round += 1) await game.run((session) => session.roll());
  letGo();
  await settled();
  write.mockRestore();

  // `finish` has to write score 2 itself before it deletes the game. An earlier result of this
  // game is not enough.
  expect(await game.finish()).toBe(true);
  expect(await kept()).toMatchObject([{ players: [{ score: 2 }, { score: 0 }] }]);
});

test('every failure code has a text, even an unknown one', () => {
  // A known code decides by itself. For an unknown one, the second argument chooses between
  // reading and writing.
  expect(failureText('session_version', true)).toBe('corrupt');
  expect(failureText('disk full', true)).toBe('readFailed');
  expect(failureText('disk full', false)).toBe('writeFailed');
});
