/*
 * Drives the domino rules and sessions through random play, and checks that positions reached this
 * way can be saved and read, while records altered into impossible ones are refused. The helpers
 * build on each other: `anyMove` picks an allowed action, `step` applies it and fails on a
 * refusal, and `playedOut` repeats this to the end of a hand. Seeded random numbers make the runs
 * repeatable. Session tests use a memory store, so a new session on the same store acts as a
 * restart of the app.
 */
import { readRecord } from '@/games/session/record';
import { MemoryStore } from '@/platform/memory-store';
import { forSeeds, seededRandom } from '@/tools/jest/seeds';

import { dominoFormat, type DominoSnapshot, LOCAL_DOMINO_SESSION_KEY } from './record';
import { type DominoAction, dominoMoves, dominoStep, newDomino } from './rules/hand';
import {
  type DominoMatch,
  dominoMatchOver,
  dominoMatchWinners,
  newDominoMatch,
  nextDominoHand,
  scoreDominoHand,
} from './rules/match';
import type { ClassicState, DominoState, LevantineState } from './rules/state';
import { handTotal } from './rules/tiles';
import { createLocalDominoSession, openLocalDominoDeviceStore } from './session';
import { LOCAL_DOMINO_UNREADABLE_KEY } from './unreadable';

const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;
const NOW = '2026-03-01T19:30:00.000Z';
const names = ['Rami', 'Dana', 'Sami', 'Lina'];
const players = names.map((name, face) => ({ name, face }));

function openSession(store: MemoryStore, random: () => number = () => 0.4) {
  // The count starts again with each session, so the ids are the same on every run.
  let ids = 0;
  return createLocalDominoSession(store, { id: () => id(++ids), now: () => NOW, random });
}

function savedGame(game: DominoState, more: Partial<DominoSnapshot> = {}): DominoSnapshot {
  // Seat 0 gets id 2, since id 1 belongs to the game itself.
  const roster = game.players.map((name, seat) => ({ id: id(seat + 2), name, face: seat }));
  return { id: id(1), roster, game, revision: 9, finishedAt: null, match: null, ...more };
}

const recordText = (saved: DominoSnapshot) => JSON.stringify(dominoFormat.record(saved));
const read = (saved: DominoSnapshot) => readRecord(dominoFormat, recordText(saved));

/** Returns a random move that the player to move may make. */
function anyMove(game: DominoState, random: () => number): DominoAction {
  // A turn must be opened first, and drawing or passing is refused while a tile fits. Under the
  // `levantine` rules, a pass is still needed when the last tile drawn does not fit.
  if (game.phase === 'handoff') return { type: 'open' };
  const moves = dominoMoves(game);
  if (moves.length > 0) return { type: 'play', ...moves[Math.floor(random() * moves.length)] };
  return { type: game.boneyard.length > 0 ? 'draw' : 'pass' };
}

function step(game: DominoState, random: () => number): DominoState {
  const next = dominoStep(game, anyMove(game, random));
  // `dominoStep` returns the same object for a refused action, so comparing identity is enough.
  // Without this check, `playedOut` could loop forever.
  if (next === game) throw new Error(`Refused: ${JSON.stringify(game)}`);
  return next;
}

/** Plays the hand to its end. Reads only some of its positions, since there are very many. */
function playedOut(game: DominoState, random: () => number, match: DominoMatch | null = null) {
  let now = game;
  while (now.phase !== 'finished') {
    // About one position in fifty is read, and `read` throws if the record is refused. The choice
    // uses the same generator as the moves, so the seed fixes both.
    if (random() < 0.02) read(savedGame(now, { match }));
    now = step(now, random);
  }
  return now;
}

test('in whole random matches, saved positions can be read, every hand ends and the scores add up', () => {
  forSeeds(2000, (random, seed) => {
    const seats = 2 + (seed % 3);
    const mode = seats === 4 && random() < 0.5 ? 'teams' : 'solo';
    // This order pairs seats 2 and 3 against seats 0 and 1, so partners cannot be told from odd
    // and even seat numbers.
    const order = seats === 4 ? [2, 0, 3, 1] : undefined;
    let game = newDomino(names.slice(0, seats), random, { rules: 'levantine', mode, order });
    let match = newDominoMatch(game, seed % 10 === 0 ? 201 : 51);
    while (true) {
      game = playedOut(game, random, match);
      match = scoreDominoHand(match, game);
      const over = dominoMatchOver(match);
      // Between two hands of a match, the finished hand is saved without an end time.
      read(savedGame(game, { match, finishedAt: over ? NOW : null }));
      if (over) break;
      game = nextDominoHand(game, match, random);
    }
    // Each number from 0 to 6 appears eight times in the set, so all tiles together hold 8 × 21 =
    // 168 pips, wherever they lie.
    const pips = [...game.hands, game.boneyard, game.board].map(handTotal);
    expect(pips.reduce((sum, part) => sum + part)).toBe(168);
    const won = match.hands.reduce((sum, { points }) => sum + points, 0);
    expect(match.totals.reduce((sum, total) => sum + total)).toBe(won);
    expect(dominoMatchWinners(match).length).toBeGreaterThan(0);
  });
});

test('in whole games by the classic rules, saved positions can be read and every game ends', () => {
  forSeeds(2000, (random, seed) => {
    const game = playedOut(newDomino(names.slice(0, 2 + (seed % 3)), random), random);
    // Without a match, the game ends with its hand, so the end time is set at once. After a tie
    // all the lightest seats win, so there is still a winner.
    read(savedGame(game, { finishedAt: NOW }));
    expect(game.winners.length).toBeGreaterThan(0);
  });
});

test('a match can be resumed when the app is closed after any move', async () => {
  const random = seededRandom(3);
  const store = new MemoryStore();
  let session = openSession(store, random);
  await session.load();
  const order = [0, 2, 1, 3];
  let saved = await session.start(players, { mode: 'teams', target: 51, order });
  expect(saved).toMatchObject({
    revision: 0,
    game: { order },
    match: { target: 51, totals: [0, 0] },
  });
  while (!saved.finishedAt) {
    const { game, revision } = saved;
    saved =
      game.phase === 'finished'
        ? await session.nextHand(revision)
        : await session.dispatch(anyMove(game, random), revision);
    expect(saved.revision).toBe(revision + 1);
    // The new session knows only what was stored, so the comparison fails if anything was held in
    // memory alone.
    session = openSession(store, random);
    expect(await session.load()).toEqual(saved);
  }
  // Makes sure that this seed went through `nextHand` at least once.
  expect(saved.match!.hands.length).toBeGreaterThan(1);
  await expect(session.nextHand(saved.revision)).rejects.toThrow('session_finished');
});

test('a move is refused if the game has changed since the player saw it, or if it is not allowed', async () => {
  const session = openSession(new MemoryStore());
  await session.load();
  await session.start(players.slice(0, 2));
  await session.dispatch({ type: 'open' }, 0);
  await expect(session.dispatch({ type: 'open' }, 0)).rejects.toThrow('stale_revision');
  await expect(session.dispatch({ type: 'open' }, 1)).rejects.toThrow('invalid_action');
  await expect(session.nextHand(1)).rejects.toThrow('invalid_action');
  expect(session.current()).toMatchObject({ revision: 1 });
});

test('a match does not start with a setup that does not fit its players, or with invalid random numbers', async () => {
  const store = new MemoryStore();
  // Random numbers must stay below 1. The setups are checked before any tile is dealt, so this
  // value matters only for the valid start at the end.
  const session = openSession(store, () => 1);
  await session.load();
  // Pairs need four players and an order, and an order must name each seat once: 0, 1, 2, 2
  // repeats a seat and lacks seat 3.
  for (const [count, setup] of [
    [3, { mode: 'teams', target: 101, order: [0, 1, 2] }],
    [4, { mode: 'teams', target: 101 }],
    [4, { mode: 'solo', target: 101, order: [0, 1, 2, 2] }],
  ] as const) {
    const copy = { ...setup, order: 'order' in setup ? [...setup.order] : undefined };
    await expect(session.start(players.slice(0, count), copy)).rejects.toThrow('invalid_setup');
  }
  await expect(session.start(players)).rejects.toThrow('invalid_random');
  expect(store.entries.size).toBe(0);
});

test('a copy of an unreadable game is kept when the game is discarded', async () => {
  const store = new MemoryStore();
  const kept = () =>
    JSON.parse(store.entries.get(LOCAL_DOMINO_UNREADABLE_KEY)!).entries.map(
      ({ raw }: { raw: string }) => raw,
    );
  const session = openSession(store);
  for (const raw of ['one', 'two', 'two', '{"v":3}', 'four']) {
    store.entries.set(LOCAL_DOMINO_SESSION_KEY, raw);
    await expect(session.load()).rejects.toThrow('session_');
    await session.discard();
  }
  // The newest copy comes first, a repeated text is kept once, and a fourth text pushes out the
  // oldest, here `one`.
  expect(kept()).toEqual(['four', '{"v":3}', 'two']);

  // While the kept copies cannot be read, discarding fails, since it would overwrite them.
  store.entries.set(LOCAL_DOMINO_SESSION_KEY, 'five');
  await expect(session.load()).rejects.toThrow('session_corrupt');
  const get = store.get;
  store.get = () => Promise.reject(new Error('disk busy'));
  await expect(session.discard()).rejects.toThrow('disk busy');
  // The game stays in place when its copy cannot be kept, so discarding can be tried again.
  expect(store.entries.get(LOCAL_DOMINO_SESSION_KEY)).toBe('five');
  store.get = get;
  await session.discard();
  expect(kept()).toEqual(['five', 'four', '{"v":3}']);
});

test('a saved game by the classic rules continues by these rules to its end', async () => {
  const random = seededRandom(5);
  const store = new MemoryStore();
  store.entries.set(LOCAL_DOMINO_SESSION_KEY, recordText(savedGame(newDomino(names, random))));
  const session = openSession(store);
  let saved = (await session.load())!;
  expect(saved.match).toBeNull();
  while (!saved.finishedAt)
    saved = await session.dispatch(anyMove(saved.game, random), saved.revision);
  // A classic game is still stored as version 1 after new moves.
  expect(JSON.parse(store.entries.get(LOCAL_DOMINO_SESSION_KEY)!).v).toBe(1);
  await expect(session.nextHand(saved.revision)).rejects.toThrow('invalid_action');
});

/** Returns a match in the middle of its second hand, as real moves have led to it. */
function middle(): DominoSnapshot & { game: LevantineState } {
  const random = seededRandom(11);
  let game = newDomino(names.slice(0, 3), random, { rules: 'levantine' });
  // One hand cannot decide a match to 201, since the whole set holds only 168 pips, so a second
  // hand can be dealt.
  let match = newDominoMatch(game, 201);
  while (game.phase !== 'finished') game = step(game, random);
  match = scoreDominoHand(match, game);
  game = nextDominoHand(game, match, random);
  // Should the hand end with fewer than six tiles on the board, `step` throws, because a finished
  // hand refuses every action.
  while (game.board.length < 6) game = step(game, random);
  return { ...savedGame(game, { match }), game: game as LevantineState };
}

const saved = middle();
const { game } = saved;
const match = saved.match!;
const withGame = (part: Partial<LevantineState>) => ({ ...saved, game: { ...game, ...part } });
// Each case spoils the same position. For example, 9 drawn tiles are impossible, since three hands
// of seven leave only 28 - 21 = 7 in the pile.
test.each<[string, DominoSnapshot]>([
  ['moves out of turn', withGame({ recent: game.recent.toReversed() })],
  [
    'a move from a seat that does not exist',
    withGame({ recent: game.recent.map((move, at) => (at === 0 ? { ...move, seat: 3 } : move)) }),
  ],
  ['a pass that nobody made', withGame({ passes: game.passes + 1 })],
  ['a tile twice', withGame({ boneyard: [...game.boneyard, game.board[0]] })],
  ['a missing tile', withGame({ board: game.board.slice(1) })],
  ['a chain whose tiles do not match', withGame({ board: game.board.toReversed() })],
  ['a winner before the end', withGame({ winners: [0] })],
  ['the wrong player to move', withGame({ turn: (game.turn + 1) % 3 })],
  ['more drawn tiles than are missing from the pile', withGame({ phase: 'play', drawn: 9 })],
  ['pairs with three players', withGame({ mode: 'teams' })],
  ['a wrong total', { ...saved, match: { ...match, totals: match.totals.map((sum) => sum + 1) } }],
  [
    'hands after the match was won',
    { ...saved, match: { ...match, target: 51, hands: Array(60).fill(match.hands[0]) } },
  ],
  ['an end time while the match goes on', { ...saved, finishedAt: NOW }],
  ['a tile on the board before the first move', { ...saved, revision: 0 }],
])('a saved match that real play cannot lead to is refused: %s', (_case, wrong) => {
  // The unchanged match must be readable; otherwise a refusal would say nothing about the change.
  expect(read(saved)).toEqual(saved);
  expect(() => read(wrong)).toThrow('session_corrupt');
});

const classic = playedOut(newDomino(names, seededRandom(2)), seededRandom(2)) as ClassicState;
const others = [0, 1, 2, 3].filter((seat) => !classic.winners.includes(seat));
// A finished classic hand of four players has 0 passes after a last tile and 4 after a block, so
// swapping the two gives a count that contradicts the hand.
test.each<[string, Partial<ClassicState>, string | null]>([
  ['the wrong winners', { winners: others }, NOW],
  ['passes that nobody made', { passes: classic.passes === 0 ? 4 : 0 }, NOW],
  ['a hand that goes on after its end', { phase: 'play', winners: [] }, null],
  ['a finished game without an end time', {}, null],
])(
  'a saved game by the classic rules that real play cannot lead to is refused: %s',
  (_case, part, finishedAt) => {
    expect(read(savedGame(classic, { finishedAt: NOW }))).not.toBeNull();
    expect(() => read(savedGame({ ...classic, ...part }, { finishedAt }))).toThrow(
      'session_corrupt',
    );
  },
);

test('a match that is open on one screen cannot be opened on a second one', async () => {
  const first = await openLocalDominoDeviceStore();
  await expect(openLocalDominoDeviceStore()).rejects.toThrow('storage_in_use');
  // The store opens again only after its release, and the last line releases it too, so that it
  // does not stay in use.
  first.release();
  (await openLocalDominoDeviceStore()).release();
});
