/*
 * Tests the saved side of a ludo game: playing through a session, loading it again from its store,
 * and refusing records that break the rules. A `MemoryStore` stands in for the device, and ids,
 * time and die are passed in, so that each run gives the same records. Some cases play with `roll`
 * and `dispatch`, while others write a record's text straight into the store or give it to
 * `readRecord`. The last case opens the device store itself and checks that it has one holder at a
 * time.
 */
import { readRecord } from '@/games/session/record';
import { MemoryStore } from '@/platform/memory-store';
import { forSeeds, seededRandom } from '@/tools/jest/seeds';

import { LOCAL_LUDO_SESSION_KEY, ludoFormat, type SavedLudo } from './record';
import { HOME, ludoMoves, type LudoState, ludoStep, newLudo, YARD } from './rules';
import { createLocalLudoSession, openLocalLudoDeviceStore } from './session';

/**
 * Pads the number to eight digits to form a text in the shape of a UUID; 1 becomes
 * 00000001-0000-4000-8000-000000000000.
 */
const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;
const NOW = '2026-03-01T19:30:00.000Z';
const names = ['Rami', 'Dana', 'Sami', 'Lina'];
const players = names.map((name, face) => ({ name, face }));
const yard = [YARD, YARD, YARD, YARD];

function openSession(store: MemoryStore, die: () => number = () => 1) {
  let ids = 0;
  return createLocalLudoSession(store, { id: () => id(++ids), now: () => NOW, die });
}

function savedGame(game: LudoState, more: Partial<SavedLudo> = {}): SavedLudo {
  // The players' ids begin at 2 because 1 is the id of the session itself.
  const roster = game.players.map((name, seat) => ({ id: id(seat + 2), name, face: seat }));
  const finishedAt = game.phase === 'finished' ? NOW : null;
  return { id: id(1), roster, game, revision: 9, finishedAt, last: null, ...more };
}

const recordText = (session: object, v = 2) => JSON.stringify({ v, session });
/**
 * An omitted `v` is passed on as undefined, which makes `recordText` use its default of 2.
 */
const read = (session: object, v?: number) => readRecord(ludoFormat, recordText(session, v));

/** A session in the middle of a game of two, red and yellow, with red to roll. */
async function resumed(red: number[], yellow: number[], ...rolls: number[]) {
  const store = new MemoryStore();
  const game = { ...newLudo(names.slice(0, 2)), pieces: [red, yellow], phase: 'roll' as const };
  store.entries.set(LOCAL_LUDO_SESSION_KEY, recordText(savedGame(game)));
  // The listed rolls are used up in order, one for each request for a die, so a test has to list
  // at least as many as it will need.
  const session = openSession(store, () => rolls.shift()!);
  await session.load();
  return { store, session };
}

test('in whole random games, saved positions can be read and every game ends', () => {
  forSeeds(2000, (random, seed) => {
    const die = () => 1 + Math.floor(random() * 6);
    // The seed also sets the number of players: seed % 3 is 0, 1 or 2, which gives two, three or
    // four names.
    let game = newLudo(names.slice(0, 2 + (seed % 3)));
    for (let steps = 0; game.phase !== 'finished'; steps += 1) {
      // The limit turns a game that never ends into a failed test instead of a hanging one.
      if (steps > 20_000) throw new Error('The game does not end.');
      if (game.phase === 'handoff') game = ludoStep(game, { type: 'open' });
      else if (game.phase === 'roll') game = ludoStep(game, { type: 'roll', value: die() });
      else if (game.phase === 'move') {
        const pawns = ludoMoves(game);
        const pawn = pawns[Math.floor(random() * pawns.length)];
        game = ludoStep(game, { type: 'move', pawn });
      } else game = ludoStep(game, { type: 'next' });
      // A game has a thousand positions: some of each are plenty.
      if (random() < 0.02 || game.phase === 'finished') read(savedGame(game));
    }
    const winners = game.pieces.filter((pawns) => pawns.every((progress) => progress === HOME));
    // Exactly one player may have all pawns home, and it has to be the one named as winner. The
    // game stops at once, so the others cannot finish too.
    expect(winners).toEqual([game.pieces[game.winner!]]);
  });
});

test('a game can be resumed when the app is closed after any move', async () => {
  const random = seededRandom(7);
  const die = () => 1 + Math.floor(random() * 6);
  const store = new MemoryStore();
  let session = openSession(store, die);
  await session.load();
  let saved = await session.start(players.slice(0, 3));
  expect(saved).toMatchObject({
    revision: 0,
    last: null,
    game: { phase: 'roll', pieces: [yard, yard, yard] },
  });
  // Each round plays one action and then drops the session. The new one shares just the store and
  // the die with it, so whatever it returns must have come from the saved text.
  while (saved.game.phase !== 'finished') {
    const before = saved;
    saved =
      saved.game.phase === 'move'
        ? await session.dispatch({ type: 'move', pawn: ludoMoves(saved.game)[0] })
        : await session.roll();
    // One call counts as one revision, even when a roll also plays the move and passes the turn
    // on.
    expect(saved.revision).toBe(before.revision + 1);
    session = openSession(store, die);
    expect(await session.load()).toEqual(saved);
  }
  expect(saved.finishedAt).toBe(NOW);
  await expect(session.roll()).rejects.toThrow('session_finished');
});

test('a roll that leaves no choice is played at once, and the turn passes on', async () => {
  // Red's 3 moves nothing out of the yard. Yellow's 4 could move the pawn at 20 or the one at 46,
  // so the session has to wait for a choice.
  const { session } = await resumed(yard, [20, 46, YARD, YARD], 3, 4, 6, 6);
  expect(await session.roll()).toMatchObject({
    game: { turn: 1, phase: 'roll' },
    last: { player: 0, die: 3, pawn: null, from: null, victim: null, sent: 0 },
  });
  // Yellow has a choice, so only the roll is saved, and `last` still describes red's turn.
  expect(await session.roll()).toMatchObject({
    game: { turn: 1, phase: 'move', die: 4 },
    last: { player: 0 },
  });
  // While a move is due, neither a new roll nor a pawn that the 4 cannot bring out of the yard is
  // accepted. Both leave the saved game as it is, so the valid move below still works.
  await expect(session.roll()).rejects.toThrow('invalid_action');
  await expect(session.dispatch({ type: 'move', pawn: 2 })).rejects.toThrow('invalid_action');
  expect(await session.dispatch({ type: 'move', pawn: 1 })).toMatchObject({
    game: { turn: 0, pieces: [yard, [20, 50, YARD, YARD]] },
    last: { player: 1, die: 4, pawn: 1, from: 46, victim: null, sent: 0 },
  });
  // With a 6 all four of red's pawns could come out, but they are equally far, so the first one is
  // moved without asking. The six also lets red roll again.
  expect(await session.roll()).toMatchObject({
    game: {
      turn: 0,
      phase: 'roll',
      pieces: [
        [0, YARD, YARD, YARD],
        [20, 50, YARD, YARD],
      ],
    },
    last: { player: 0, die: 6, pawn: 0, from: YARD },
  });
});

test('the last turn records whose pawns were sent back to the yard', async () => {
  // Red's pawn goes from 16 to square 20, where both yellow pawns at 46 stand, since (26 + 46) %
  // 52 = 20. The other red pawns need a 6, so the roll alone plays the move.
  const { session } = await resumed([16, YARD, YARD, YARD], [46, 46, YARD, 3], 4);
  expect((await session.roll()).last).toEqual({
    player: 0,
    die: 4,
    pawn: 0,
    from: 16,
    victim: 1,
    sent: 2,
  });
});

test('an invalid number on the die is refused, and the player can roll again', async () => {
  const { session } = await resumed(yard, yard, 0, 2.5, 7, 1);
  // Each refused number is used up, but the phase stays "roll". The fourth number, 1, is then
  // accepted, and as it moves nothing, the turn passes to seat 1.
  for (let tries = 0; tries < 3; tries += 1) {
    await expect(session.roll()).rejects.toThrow('invalid_die');
  }
  expect(await session.roll()).toMatchObject({ game: { turn: 1 } });
});

test('a game that an older app saved between two turns goes on, and is saved in the new format', async () => {
  const store = new MemoryStore();
  // The phase "resolved" lies between two turns, where a session of today does not stop. Loading
  // has to carry the game on to the next roll, and the die of 6 decides that this is red's again.
  const resolved = { ...newLudo(names.slice(0, 2)), phase: 'resolved' as const, die: 6 };
  // The older format is imitated by taking `last` out of the record; the loaded session must have
  // it again, as null.
  const { last, ...older } = savedGame({ ...resolved, pieces: [[0, YARD, YARD, YARD], yard] });
  const text = recordText(older, 1);
  store.entries.set(LOCAL_LUDO_SESSION_KEY, text);
  const session = openSession(store);
  expect(await session.load()).toMatchObject({
    last,
    revision: 9,
    game: { turn: 0, phase: 'roll' },
  });
  // Loading alone leaves the stored text untouched. It is the next saved roll that replaces it
  // with version 2.
  expect(store.entries.get(LOCAL_LUDO_SESSION_KEY)).toBe(text);
  await session.roll();
  expect(JSON.parse(store.entries.get(LOCAL_LUDO_SESSION_KEY)!)).toMatchObject({ v: 2 });
});

const rolling: LudoState = { ...newLudo(names.slice(0, 2)), phase: 'roll' };
const won: LudoState = {
  ...rolling,
  pieces: [[HOME, HOME, HOME, HOME], yard],
  phase: 'finished',
  winner: 0,
  die: 1,
};
const turn = { player: 0, die: 4, pawn: 0, from: 16, victim: 1, sent: 2 };
test('valid saved games can be read', () => {
  // The last turn fits the players of this game: seat 0 moved, and the two pawns sent back belong
  // to seat 1.
  expect(read(savedGame(rolling, { last: turn }))).not.toBeNull();
  expect(read(savedGame(won))).not.toBeNull();
  // Pawns of both players share a star.
  expect(
    read(
      savedGame({
        ...rolling,
        pieces: [
          [21, 0, 0, 0],
          [47, 0, 0, 0],
        ],
      }),
    ),
  ).not.toBeNull();
});

// Each row changes a valid record in one respect. In the first, red's 20 and yellow's 46 are both
// square 20, which is no star, so whoever came second would have sent the other back. The valid
// record above differs by one step: 21 and 47 meet on square 21, a star.
test.each<[string, SavedLudo]>([
  [
    'red and yellow on one square',
    savedGame({
      ...rolling,
      pieces: [
        [20, 0, 0, 0],
        [46, 0, 0, 0],
      ],
    }),
  ],
  [
    'other names than in the roster',
    savedGame(rolling, { roster: savedGame(won).roster.toReversed() }),
  ],
  ['the wrong colours', savedGame({ ...rolling, colors: [0, 1] })],
  ['a die before the roll', savedGame({ ...rolling, die: 3 })],
  ['a player who has to move, but cannot', savedGame({ ...rolling, phase: 'move', die: 3 })],
  ['a winner who is not to move', savedGame({ ...won, winner: 1 })],
  ['two winners', savedGame({ ...won, pieces: [won.pieces[0], won.pieces[0]] })],
  ['a finished game without an end time', savedGame(won, { finishedAt: null })],
  [
    'a pawn outside the yard before the first roll',
    savedGame({ ...rolling, pieces: [[0, 0, 0, 0], yard] }, { revision: 0 }),
  ],
  ['a player who sent back their own pawns', savedGame(rolling, { last: { ...turn, victim: 0 } })],
  ['a victim who lost no pawn', savedGame(rolling, { last: { ...turn, sent: 0 } })],
])('a saved game that real play cannot lead to is refused: %s', (_case, saved) => {
  // A broken record must throw and not read as null, so that it cannot be taken for a missing one.
  expect(() => read(saved)).toThrow('session_corrupt');
});

test('a game that is open on one screen cannot be opened on a second one', async () => {
  const first = await openLocalLudoDeviceStore();
  await expect(openLocalLudoDeviceStore()).rejects.toThrow('storage_in_use');
  first.release();
  // The released store rejects further use, so a screen that has given it up cannot touch the data
  // of the next holder.
  await expect(first.store.get(LOCAL_LUDO_SESSION_KEY)).rejects.toThrow('storage_released');
  // Opening works again after the release, and releasing at once leaves the store free.
  (await openLocalLudoDeviceStore()).release();
});
