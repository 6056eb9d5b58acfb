/*
 * Checks a saved session from the deal through moves, failed writes, discarding and restarting,
 * with a memory store that can be told to fail. Helpers begin a session and build commands for the
 * player whose turn it is, and one whole game is played while the module loads, for the test that
 * needs a finished one. Later tests damage the stored text and expect a certain error code.
 */
import { actorPlayer } from '@/cards/kernel';
import {
  createSheddingGame,
  createSheddingSnapshot,
  executeSheddingCommand,
  handZone,
  SHEDDING_RULESET_V2_NAME,
  type SheddingEvent,
  type SheddingState,
} from '@/cards/shedding';
import { MemoryStore } from '@/platform/memory-store';

import { DurableSheddingSession, type DurableSheddingSetup } from './durable-session';
import { nextStarter } from './next-starter';
import { encodeRecord, LocalSheddingEmpty, newRecord } from './record';

const KEY = 'saved';
/**
 * Two hex digits repeated 32 times give 64 characters; the seeds for restarting have the same
 * length but other digits.
 */
const seedHex = '0f'.repeat(32);
/**
 * Only the first player has a face, so entries with and without one are both stored.
 */
const roster = [
  { id: 'p1', name: 'Rima', seat: 0, face: 4 },
  { id: 'p2', name: 'Sami', seat: 1 },
];
const setup: DurableSheddingSetup = {
  game: {
    gameId: 'evening',
    seedHex,
    players: [{ playerId: 'p1' }, { playerId: 'p2' }],
    ruleset: SHEDDING_RULESET_V2_NAME,
  },
  roster,
};
/**
 * The time is fixed so that the finishing time can be compared exactly.
 */
const stamp = (revision: number) => ({
  eventId: `e${revision}`,
  occurredAt: '2026-03-01T20:00:00.000Z',
});

/**
 * The default is evaluated at each call, so tests share no store by accident. Passing a store
 * begins a game where another one was kept.
 */
async function begin(store = new MemoryStore()) {
  return { store, session: await DurableSheddingSession.create(store, KEY, setup) };
}

/** Returns a function that draws a card for the current player. */
function drawing(session: DurableSheddingSession, changes = {}) {
  // The command is built now, not when the returned function runs. Calling that function twice
  // therefore sends the same id and revision again, even if the game has moved on since.
  const { revision, currentSeat, gameId, ruleset } = session.getView();
  const actorId = roster[currentSeat!]!.id;
  const command = {
    commandId: `c${revision}`,
    gameId,
    ruleset,
    expectedRevision: revision,
    actorId,
    type: 'draw-card',
    payload: {},
    ...changes,
  };
  // The principal stays the current player even if `changes` names another actor; this is how a
  // command in someone else's name is made.
  return () => session.dispatch(command, actorPlayer(actorId), stamp(revision));
}

/** Plays the longest game: players keep their last three cards until the limit of moves is reached. */
function longGame(): { state: SheddingState; text: string } {
  const dealt = createSheddingGame(setup.game);
  const events: SheddingEvent[] = [];
  let state = dealt;
  while (state.currentSeat !== null) {
    const { gameId, ruleset, revision, currentSeat } = state;
    const actorId = state.players[currentSeat]!.playerId;
    const hand = handZone(state, actorId).cards;
    // Tried in order: with more than three cards, each card is offered before drawing; with three
    // or fewer, drawing is the only wish.
    const wishes = [
      ...(hand.length > 3 ? hand : []).map((cardId) => ({
        type: 'play-card',
        payload: { cardId },
      })),
      { type: 'draw-card', payload: {} },
    ];
    for (const wish of wishes) {
      const commandId = `local-command-${revision + 1}`;
      const base = { commandId, gameId, ruleset, expectedRevision: revision, actorId };
      const done = executeSheddingCommand(
        state,
        { ...base, ...wish },
        actorPlayer(actorId),
        stamp(revision),
      );
      // A refused wish leaves `state` as it was, so the next one is tried at the same revision.
      if (!done.ok) continue;
      events.push(done.event);
      state = done.state;
      break;
    }
  }
  // The new record holds the deal. The last snapshot and the full log are put in together, which
  // spares a save after each move.
  const record = newRecord(dealt, roster);
  const log = { ...record.log, toSequence: events.length, events };
  return { state, text: encodeRecord({ ...record, current: createSheddingSnapshot(state), log }) };
}

const finished = longGame();
const withText = (text: string) => new MemoryStore(new Map([[KEY, text]]));

test('a restored game goes on after its last move, with every hand hidden', async () => {
  const { store, session } = await begin();
  session.revealCurrentPlayer();
  expect(session.getTurn()).toMatchObject({ canDraw: true, canPass: false });
  const { appliedRevision, publicEvent, view } = await drawing(session)();
  expect([appliedRevision, publicEvent?.type]).toEqual([1, 'card-drawn']);
  // The move has closed the hand, so no options are given until it is opened again.
  expect(session.getTurn()).toBeNull();
  expect(view.audience).toBe('spectator');

  const restored = await DurableSheddingSession.restore(store, KEY);
  expect(restored!.getView()).toEqual(view);
  expect(restored!.getRoster()).toEqual(roster);
  await expect(DurableSheddingSession.create(store, KEY, setup)).rejects.toThrow('occupied');
});

test('a repeated command is applied only once', async () => {
  const { session } = await begin();
  const first = drawing(session);
  // Built at revision 0 like `first`, so both carry the id `c0` but differ in type. That makes it
  // a conflict and not a repetition.
  const changed = drawing(session, { type: 'pass-turn' });
  await first();
  await drawing(session)();
  // The game has reached revision 2 by now, yet the answer names 1, the revision this command led
  // to.
  expect(await first()).toMatchObject({ duplicate: true, appliedRevision: 1 });
  await expect(changed()).rejects.toMatchObject({ code: 'request_conflict' });
  const inOthersName = drawing(session, { actorId: 'p2' });
  await expect(inOthersName()).rejects.toMatchObject({ code: 'unauthorized' });
  expect(session.getView().revision).toBe(2);
});

test.each([
  ['by the same command', true],
  ['by a retry', false],
])('a move that could not be saved blocks other changes until it is saved %s', async (_, again) => {
  const { store, session } = await begin();
  const move = drawing(session);
  const other = drawing(session, { commandId: 'other' });
  store.failure = new Error('full');
  await expect(move()).rejects.toThrow('storage_write');
  // The state is replaced only after a successful write, so the failed move does not show.
  expect(session.getView().revision).toBe(0);
  expect(() => session.revealCurrentPlayer()).toThrow('pending_write');
  await expect(session.discard()).rejects.toThrow('pending_write');
  await expect(other()).rejects.toThrow('pending_write');

  store.failure = null;
  const saved = again ? await move() : await session.retryPending();
  // Not a duplicate, although the move was sent before: the first attempt never got into the
  // session's log.
  expect(saved).toMatchObject({ duplicate: false, appliedRevision: 1 });
  expect(session.hasPendingWrite).toBe(false);
});

test('while a move is being saved, no hand can be opened and the game cannot be discarded', async () => {
  const { session } = await begin();
  // Not awaited on purpose. The call counts itself as queued before it first gives up control, so
  // the next lines already meet a busy session.
  const moving = drawing(session)();
  expect(() => session.revealCurrentPlayer()).toThrow('busy');
  await expect(session.discard()).rejects.toThrow('busy');
  await moving;
  expect(session.revealCurrentPlayer().audience).toBe('player');
});

test('after a game was discarded, the next one can begin', async () => {
  const { store, session } = await begin();
  store.failure = new Error('full');
  await expect(session.discard()).rejects.toThrow('storage_write');
  expect(session.pendingOperation).toBe('discard');
  store.failure = null;
  expect(await session.retryPending()).toMatchObject({ discarded: true });
  // Discarding writes a marker over the game and does not remove the entry.
  expect(store.entries.get(KEY)).toBe(LocalSheddingEmpty);
  // Discarding again does nothing and must not throw, while reading the view of a discarded game
  // does.
  await session.discard();
  expect(() => session.getView()).toThrow('discarded');
  await expect(session.retryPending()).rejects.toThrow('no_pending_write');
  expect(await DurableSheddingSession.restore(store, KEY)).toBeNull();
  // The marker counts as a free place, so dealing on the same store is not refused as occupied.
  await begin(store);
});

test('the longest game can be saved, and the next seat starts the next game', async () => {
  expect(finished.state.revision).toBe(800);
  const store = withText(finished.text);
  const session = (await DurableSheddingSession.restore(store, KEY))!;
  expect(session.getFinishedAt()).toBe('2026-03-01T20:00:00.000Z');
  // First the old game id is tried with a new seed, then the old seed with a new id. Both are
  // refused and leave the finished game in place for the restart that follows.
  await expect(session.restart('1f'.repeat(32), 'evening')).rejects.toThrow('game_id_reused');
  await expect(session.restart(seedHex, 'next')).rejects.toThrow('invalid_setup');
  await session.restart('1f'.repeat(32), 'next');
  // Seat 0 began the first game, so seat 1 begins this one.
  expect(session.getView()).toMatchObject({ gameId: 'next', revision: 0, currentSeat: 1 });
  await expect(session.restart('2f'.repeat(32), 'third')).rejects.toThrow('unfinished');
  expect((await DurableSheddingSession.restore(store, KEY))!.getGameId()).toBe('next');
});

test('the next game is started by the next player who has not left', () => {
  const players = (...left: number[]) =>
    [0, 1, 2].map((seat) => ({
      playerId: `p${seat}`,
      seat,
      status: left.includes(seat) ? ('left' as const) : ('active' as const),
    }));
  // After the last seat the search wraps round, from 2 to 0.
  expect(nextStarter(players(), 2)).toBe(0);
  // Seat 1 has left, so the turn to begin passes from 0 to 2.
  expect(nextStarter(players(1), 0)).toBe(2);
  // Nobody else is left, so the same seat begins again.
  expect(nextStarter(players(0, 1), 2)).toBe(2);
});

/**
 * `JSON.parse` returns `any`, which lets the changes below write values that the record's type
 * would forbid.
 */
type Raw = ReturnType<typeof JSON.parse>;

test.each<[string, (raw: Raw) => unknown, string]>([
  ['another version', (raw) => (raw.schemaVersion = 2), 'storage_version'],
  ['an unknown field', (raw) => (raw.more = raw.schemaVersion = 2), 'storage_corrupt'],
  ['the kind of another game', (raw) => (raw.kind = 'domino'), 'storage_corrupt'],
  ['unknown rules', (raw) => (raw.ruleset = 'lumora-shedding@9'), 'ruleset_mismatch'],
  ['a space after a name', (raw) => (raw.roster[0].name = 'Rima '), 'storage_corrupt'],
  ['one name twice', (raw) => (raw.roster[0].name = 'SAMI'), 'storage_corrupt'],
  ['an unknown face', (raw) => (raw.roster[0].face = 42), 'storage_corrupt'],
  ['a missing card', (raw) => raw.current.state.zones[0].cards.pop(), 'snapshot_corrupt'],
  [
    'a missing move',
    ({ log }) => {
      // The count is lowered with the list, so that the two still agree. What remains wrong is
      // that a log without the move cannot lead to the stored current state.
      log.events.pop();
      log.toSequence -= 1;
    },
    'replay_mismatch',
  ],
  ['a later state in place of the deal', (raw) => (raw.initial = raw.current), 'storage_corrupt'],
])('a stored game with %s is refused but not deleted', async (_, change, code) => {
  const { store, session } = await begin();
  await drawing(session)();
  const raw = JSON.parse(store.entries.get(KEY)!);
  change(raw);
  const text = JSON.stringify(raw);
  const damaged = withText(text);
  const refusal = await DurableSheddingSession.restore(damaged, KEY).catch((error) => error);
  // Errors of the card rules carry a `code`; the others have it as their message.
  expect(refusal.code ?? refusal.message).toBe(code);
  await expect(DurableSheddingSession.create(damaged, KEY, setup)).rejects.toThrow('occupied');
  // Neither the failed restore nor the refused deal may touch the text.
  expect(damaged.entries.get(KEY)).toBe(text);
});

// The marker with a space after it must not pass for the marker itself, which is compared exactly.
test.each(['no json', `${LocalSheddingEmpty} `, ' '.repeat(512_001)])(
  'text number %# is not read as a game',
  async (text) => {
    const restoring = DurableSheddingSession.restore(withText(text), KEY);
    await expect(restoring).rejects.toThrow('storage_corrupt');
  },
);
