/*
 * Tests the write game from its pure rules up to the stored session. Two kinds of state are used:
 * games played step by step with actions from `someAction`, and states built by hand as variants
 * of one another. `savedGame` wraps either kind in a full record and `read` passes it through the
 * stored text form, so the record format is checked against what the rules produce. The session
 * tests share a `MemoryStore` between sessions to imitate closing and reopening the app.
 */
import { readRecord } from '@/games/session/record';
import { MemoryStore } from '@/platform/memory-store';
import type { RandomSource } from '@/random/random-source';
import { forSeeds, seededRandom } from '@/tools/jest/seeds';

import { LOCAL_WRITE_SESSION_KEY, writeFormat, type WriteSnapshot } from './record';
import {
  authorsShownTo,
  shuffleAuthors,
  startWrite,
  type WriteAction,
  type WriteState,
  writeStep,
} from './rules';
import { createLocalWriteSession, openLocalWriteDeviceStore, type WriteSetup } from './session';

/**
 * Gives ids with the shape of a UUID that can be predicted: `id(2)` is
 * '00000002-0000-4000-8000-000000000000'.
 */
const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;
const NOW = '2026-03-01T19:30:00.000Z';
const names = ['Rami', 'Dana', 'Sami', 'Lina', 'Omar', 'Nour', 'Sama', 'Ziad'];
/**
 * Faces and prompts reach the upper edge of what is accepted: 41 and 29 pass, while 42 and 30 are
 * refused below. Prompt 4 occurs twice, so repeated prompts have to be accepted as well.
 */
const setup: WriteSetup = {
  names: names.slice(0, 3),
  faces: [0, 7, 41],
  locale: 'en',
  prompts: [4, 29, 4],
};

/**
 * The counter begins again with each session. The first id goes to the game and the next ones to
 * the seats, which is why the tests expect `id(1)` for the game and `id(2)` onwards in the roster.
 */
function openSession(store = new MemoryStore(), now = NOW) {
  let ids = 0;
  return createLocalWriteSession(store, { id: () => id(++ids), now: () => now });
}

/**
 * Derives the roster from the game's own players, so the names agree unless a test breaks that on
 * purpose. `more` is spread last and therefore replaces any default.
 */
function savedGame(game: WriteState, more: Partial<WriteSnapshot> = {}): WriteSnapshot {
  const roster = game.players.map((name, seat) => ({ id: id(seat + 2), name, face: seat }));
  return {
    id: id(1),
    locale: 'ar',
    prompts: [0, 1, 2],
    roster,
    game,
    status: 'active',
    finishedAt: null,
    ...more,
  };
}

/**
 * Goes through JSON text, as a stored record does, and lets a test choose the version `v`
 * separately from the content.
 */
const read = (session: object, v: unknown = 1) =>
  readRecord(writeFormat, JSON.stringify({ v, session }));

/** Returns a random action that is allowed now. */
function someAction(game: WriteState, random: RandomSource): WriteAction {
  // For 'write', the length is 1 plus a whole number below 120, so answers of 1 to 120 characters
  // occur.
  const { phase, players, order, turn } = game;
  switch (phase) {
    case 'write':
      return {
        type: 'write',
        answer: 'x'.repeat(1 + Math.floor(random() * 120)),
        order: shuffleAuthors(players.length, random),
      };
    case 'guess': {
      // The shuffle yields positions, not seats, so each one is looked up in `others`. With others
      // [0, 2] and the shuffle [1, 0], the guess is [2, 0].
      const others = authorsShownTo(order, turn);
      return {
        type: 'guess',
        authors: shuffleAuthors(others.length, random).map((n) => others[n]),
      };
    }
    case 'result':
      return { type: 'next' };
    default:
      return { type: 'open' };
  }
}

test('a game can be saved and read at any point, and the scores add up', () => {
  forSeeds(2000, (random, seed) => {
    // The remainder runs from 0 to 5, so games with 3 to 8 players are covered; 8 is also the
    // length of `names`.
    let game = startWrite(names.slice(0, 3 + (seed % 6)));
    const count = game.players.length;
    const earned = game.players.map(() => 0);
    for (let steps = 0; game.phase !== 'finished'; steps += 1) {
      // Turns a game that is stuck into a failed test instead of an endless loop.
      if (steps > 200) throw new Error('The game does not end.');
      // A game has about a hundred states; to read a tenth of them is enough.
      if (random() < 0.1) read(savedGame(game));
      game = writeStep(game, someAction(game, random));
      // Awards are added when a step arrives at 'result'. From there `someAction` only sends
      // 'next', so a round is counted once.
      if (game.phase === 'result') game.awards.forEach((award, seat) => (earned[seat] += award));
    }
    read(savedGame(game, { status: 'finished', finishedAt: NOW }));
    expect(game.scores).toEqual(earned);
    // There are three rounds, and in each a player can earn at most one point for every other
    // player's answer: 6 points with three players, 21 with eight.
    expect(Math.max(...game.scores)).toBeLessThanOrEqual(3 * (count - 1));
  });
});

test('after any action, the app can be closed and the game continued', async () => {
  const random = seededRandom(3);
  const store = new MemoryStore();
  let session = openSession(store);
  await session.load();
  let saved = await session.start(setup);
  expect(saved).toMatchObject({
    id: id(1),
    locale: 'en',
    prompts: [4, 29, 4],
    roster: [
      { id: id(2), name: 'Rami', face: 0 },
      { id: id(3), name: 'Dana', face: 7 },
      { id: id(4), name: 'Sami', face: 41 },
    ],
    status: 'active',
  });
  while (saved.game.phase !== 'finished') {
    // Ending early must fail without changing the game, since the next action is still chosen from
    // `saved`.
    await expect(session.finish()).rejects.toThrow('round_incomplete');
    saved = await session.apply(someAction(saved.game, random));
    // The new session knows nothing but the store, so equality after `load` shows that the last
    // action was stored completely.
    session = openSession(store);
    expect(await session.load()).toEqual(saved);
  }
  // The game is over here but the session is still active, so the move is refused by the rules and
  // not yet as 'session_finished'.
  await expect(session.apply({ type: 'next' })).rejects.toThrow('invalid_move');

  const finished = await session.finish();
  expect(finished).toEqual({ ...saved, status: 'finished', finishedAt: NOW });
  // From here on a write would fail. A second `finish` must still return the same record, with its
  // first end time.
  store.failure = new Error('nothing is written any more');
  expect(await session.finish()).toEqual(finished);
  await expect(session.apply({ type: 'open' })).rejects.toThrow('session_finished');
});

// Each case spoils one part of a valid setup. The ligature in the third case becomes three letters
// when normalized for compatibility, so nine of them make 27 letters.
test.each<[string, Partial<WriteSetup>, string]>([
  [
    'two names that differ only in their spaces',
    { names: ['Dana  K', 'Dana K', 'Sami'] },
    'invalid_roster',
  ],
  [
    'the same name in small letters and capitals, also on a Turkish phone',
    { names: ['Ida', 'ida', 'Sami'] },
    'invalid_roster',
  ],
  [
    'a name that is too long in the form in which it is saved',
    { names: ['ﬃ'.repeat(9), 'Dana', 'Sami'] },
    'invalid_roster',
  ],
  ['two players', { names: ['Rami', 'Dana'] }, 'invalid_roster'],
  ['too few pictures', { faces: [0, 1] }, 'invalid_start'],
  ['a picture that does not exist', { faces: [0, 1, 42] }, 'invalid_start'],
  ['a language that the app does not have', { locale: 'tr' as 'ar' }, 'invalid_start'],
  ['a prompt that does not exist', { prompts: [0, 1, 30] }, 'invalid_start'],
  ['two prompts', { prompts: [0, 1] }, 'invalid_start'],
])('no game starts with %s', async (_case, change, code) => {
  const session = openSession();
  await session.load();
  await expect(session.start({ ...setup, ...change })).rejects.toThrow(code);
});

test('the longest possible game fits into the stored record', async () => {
  const session = openSession();
  await session.load();
  // 23 quotation marks and the seat digit make 24 characters. JSON escapes each quotation mark, so
  // the name takes up 47 characters in the stored text. The digit keeps the names distinct.
  const long = (seat: number) => `${'"'.repeat(23)}${seat}`;
  await session.start({
    ...setup,
    names: names.map((_, n) => long(n)),
    faces: [1, 2, 3, 4, 5, 6, 7, 8],
  });
  // A control character takes up six characters in the stored text.
  for (const seat of names.keys()) {
    // Each player has to open their turn before writing.
    await session.apply({ type: 'open' });
    // The answer has 1 + 118 + 1 = 120 characters but takes up 1 + 118 × 6 + 1 = 710 in the stored
    // text.
    await session.apply({ type: 'write', answer: `x${'\u0001'.repeat(118)}${seat}` });
  }
  const random = seededRandom(1);
  let saved = session.current()!;
  // Plays on through the guesses, so that the record also holds those and the awards of the round.
  while (saved.game.phase !== 'result') saved = await session.apply(someAction(saved.game, random));
  expect(saved.game.answers[7]).toHaveLength(120);
});

const writing = writeStep(startWrite(setup.names), { type: 'open' });
/**
 * One player has guessed, so `guesses` has one entry and `turn` is 1. The refused records below
 * break this link.
 */
const guessing: WriteState = {
  ...writing,
  phase: 'guess',
  turn: 1,
  answers: ['a', 'b', 'c'],
  order: [2, 0, 1],
  guesses: [[2, 1]],
};
/**
 * Without the guesser's own seat, the order [2, 0, 1] becomes [2, 1], [2, 0] and [0, 1] for seats
 * 0, 1 and 2. Compared with the guesses, that gives the awards 2, 0 and 2.
 */
const over: WriteState = {
  ...guessing,
  phase: 'finished',
  round: 2,
  turn: 2,
  guesses: [
    [2, 1],
    [0, 2],
    [0, 1],
  ],
  awards: [2, 0, 2],
};
const end = { status: 'finished', finishedAt: NOW } as const;

test('valid records can be read, also with a name of 24 emoji', () => {
  for (const game of [writing, guessing, over]) expect(read(savedGame(game))).not.toBeNull();
  // A game that is over is valid both before and after `finish` has marked the session, because
  // the two are stored in separate steps.
  expect(read(savedGame(over, end))).not.toBeNull();
  // Each emoji takes two characters in a string, but counts as one.
  const players = ['😀'.repeat(24), 'Dana', 'Sami'];
  expect(read(savedGame({ ...writing, players }))).not.toBeNull();
});

// Each case departs from a valid record. The name with a blank also lands in the roster, through
// `savedGame`, so it is refused for the blank and not because the names differ.
test.each<[string, object]>([
  [
    'names that differ from the roster',
    savedGame(writing, { roster: savedGame(over).roster.toReversed() }),
  ],
  ['a name with a blank after it', savedGame({ ...writing, players: ['Rami ', 'Dana', 'Sami'] })],
  ['an order before all have written', savedGame({ ...writing, order: [0, 1, 2] })],
  ['a writer whose turn it is not', savedGame({ ...writing, turn: 1 })],
  ['a guesser whose turn it is not', savedGame({ ...guessing, turn: 2 })],
  ['an order with a seat twice', savedGame({ ...guessing, order: [0, 1, 1] })],
  ['a guess with a seat twice', savedGame({ ...guessing, guesses: [[1, 1]] })],
  ['awards before all have guessed', savedGame({ ...guessing, awards: [0, 0, 0] })],
  ['an award for more answers than there are', savedGame({ ...over, awards: [3, 0, 0] })],
  ['an end before the last round', savedGame({ ...over, round: 1 })],
  ['a finished game without the time of its end', savedGame(over, { status: 'finished' })],
  ['a game stored as finished before its end', savedGame({ ...over, phase: 'result' }, end)],
  ['a time without milliseconds', savedGame(over, { ...end, finishedAt: '2026-03-01T19:30:00Z' })],
  ['a prompt that does not exist', savedGame(writing, { prompts: [0, 1, 30] })],
  ['an unknown field', { ...savedGame(writing), revision: 0 }],
])('a stored record that no game can produce is refused: %s', (_case, saved) => {
  expect(() => read(saved)).toThrow('session_corrupt');
});

test('a record of an unknown version and an invalid time are refused', async () => {
  // Another number is reported as an unknown version, but a version that is not a number makes the
  // record corrupt.
  expect(() => read(savedGame(writing), 2)).toThrow('session_version');
  expect(() => read(savedGame(writing), '1')).toThrow('session_corrupt');

  const store = new MemoryStore();
  // Puts the record straight into the store, so the session under test meets a game that is
  // already over.
  store.entries.set(LOCAL_WRITE_SESSION_KEY, JSON.stringify({ v: 1, session: savedGame(over) }));
  // This clock leaves out the milliseconds. Loading still works, as the time is first needed in
  // `finish`.
  const session = openSession(store, '2026-03-01T19:30:00Z');
  await session.load();
  await expect(session.finish()).rejects.toThrow('invalid_time');
  (await openLocalWriteDeviceStore()).release();
});
