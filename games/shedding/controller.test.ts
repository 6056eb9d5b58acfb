/*
 * Runs the durable controller against a store in memory, with a fixed seed and clock so that each
 * run deals the same cards. The tests follow a game from refused setups through covering, refusals
 * and failed writes to a finished round and a restart. `begin` supplies a new game, and `turn`
 * narrows a model to an open hand. The last test plays the same moves in an unsaved session and
 * compares the two after each one.
 */
import { MemoryStore } from '@/platform/memory-store';

import { SHEDDING_SAVE_KEY, SheddingDurableController } from './controller';
import { LocalSheddingSession } from './memory-session';
import type { SheddingMove } from './moves';
import type { SheddingRenderModel } from './screen-models';

/**
 * The seed is 64 lower-case hex digits, and the faces are in the order of the names. Only 3 is a
 * face that exists; 42 and 1.5 are there to be left out.
 */
const setup = {
  names: ['Rima', 'Sami', 'Nour'],
  faces: [3, 42, 1.5],
  seedHex: '0f'.repeat(32),
  sessionId: 'c0ffee00-0000-4000-8000-000000000001',
};
const now = () => '2026-03-01T20:00:00.000Z';

async function begin(store = new MemoryStore()) {
  return { store, game: await SheddingDurableController.create(store, setup, { now }) };
}

/**
 * Throws the name of the actual screen, so a hand that is unexpectedly covered fails with a
 * telling message.
 */
function turn(model: SheddingRenderModel) {
  if (model.screen !== 'turn') throw new Error(model.screen);
  return model;
}

const draw = (expectedRevision = 0): SheddingMove => ({ type: 'draw-card', expectedRevision });

test.each([
  ['the same name twice', { names: ['Rima', 'rima'] }],
  ['a short seed', { seedHex: '0'.repeat(63) }],
  ['a seed in capitals', { seedHex: '0F'.repeat(32) }],
])('a game does not begin with %s', async (_, wrong) => {
  const store = new MemoryStore();
  const beginning = SheddingDurableController.create(store, { ...setup, ...wrong });
  await expect(beginning).rejects.toThrow('invalid_setup');
  // A refused setup must leave nothing behind that a later restore could find.
  expect(store.entries.size).toBe(0);
});

test('only faces that exist are saved', async () => {
  const { store } = await begin();
  const { roster } = JSON.parse(store.entries.get(SHEDDING_SAVE_KEY)!);
  // The unknown faces are dropped without refusing the game, so only Rima's entry has the key.
  expect(roster.map((entry: object) => 'face' in entry)).toEqual([true, false, false]);
});

test('a hand is shown only when its player asks for it, and is hidden after the move', async () => {
  const { game } = await begin();
  expect(game.getRenderModel()).toMatchObject({ screen: 'cover', nextPlayer: { name: 'Rima' } });
  expect(await game.dispatch(draw())).toMatchObject({ ok: false, code: 'covered' });

  game.revealCurrentPlayer();
  expect(game.updatePrivacy({ type: 'app-state', state: 'active' }).screen).toBe('turn');
  expect(game.updatePrivacy({ type: 'app-state', state: 'background' }).screen).toBe('cover');
  game.revealCurrentPlayer();
  expect(game.updatePrivacy({ type: 'focus', focused: false }).screen).toBe('cover');

  const { hand } = turn(game.revealCurrentPlayer());
  // An illegal card is refused but leaves the hand open, so its player can choose another.
  const illegal = hand.find(({ legal }) => !legal)!;
  const against = { type: 'play-card', cardId: illegal.cardId, expectedRevision: 0 } as const;
  const refused = await game.dispatch(against);
  expect(refused).toMatchObject({ ok: false, code: 'rejected', model: { screen: 'turn' } });

  // Not awaited on purpose: `dispatch` takes the lock before it first waits, so the next two calls
  // meet a move still in progress.
  const moving = game.dispatch(draw());
  expect(await game.dispatch(draw())).toMatchObject({ code: 'busy', model: { screen: 'cover' } });
  await expect(game.discard()).rejects.toThrow('busy');
  expect(await moving).toMatchObject({
    ok: true,
    model: {
      screen: 'cover',
      nextPlayer: { name: 'Sami' },
      table: { feedback: { type: 'card-drawn', effect: null, drawCount: 1 } },
    },
  });
  // Sami's hand is now open at revision 1, so a draw that expects revision 0 is stale and covers
  // the hand.
  game.revealCurrentPlayer();
  const stale = await game.dispatch(draw(0));
  expect(stale).toMatchObject({ ok: false, code: 'stale', model: { screen: 'cover' } });
});

test('after a failed write, no hand opens and no move is made until the write is repeated', async () => {
  const { store, game } = await begin();
  game.revealCurrentPlayer();
  // From here the store refuses to write. The draw stays pending, which blocks opening a hand and
  // moving until `retryPending` gets it stored.
  store.failure = new Error('full');
  expect(await game.dispatch(draw())).toMatchObject({
    code: 'storage',
    model: { screen: 'cover' },
  });
  expect(game.revealCurrentPlayer().screen).toBe('cover');
  expect(await game.dispatch(draw())).toMatchObject({ code: 'storage' });
  store.failure = null;
  await game.retryPending();
  // The draw counts after the retry without being made again.
  expect(game.getRenderModel().table.feedback?.type).toBe('card-drawn');
  expect(game.finishedTable()).toBeNull();
});

type Raw = ReturnType<typeof JSON.parse>;

test.each([
  ['of another version', (raw: Raw) => (raw.current.schemaVersion = 2), 'storage_version'],
  ['that is damaged', (raw: Raw) => (raw.current.checksum = '0'), 'storage_corrupt'],
])(
  'a saved game %s fails to load with its own error, and can be discarded',
  async (_, change, code) => {
    const { store } = await begin();
    // The stored text is changed directly, so the fault is met on loading, as it would be with a
    // real save.
    const raw = JSON.parse(store.entries.get(SHEDDING_SAVE_KEY)!);
    change(raw);
    store.entries.set(SHEDDING_SAVE_KEY, JSON.stringify(raw));
    await expect(SheddingDurableController.restore(store)).rejects.toThrow(code);
    // Discarding needs no controller, because `restore` cannot supply one for this save.
    await SheddingDurableController.discardStored(store);
    expect(await SheddingDurableController.restore(store)).toBeNull();
  },
);

/** Returns a move with the first legal card; without one, draws or else passes. */
function bestMove({ hand, controls, table }: ReturnType<typeof turn>): SheddingMove {
  // Taken from the model on show, so the move is not stale when it is dispatched.
  const expectedRevision = table.revision;
  const card = hand.find(({ legal }) => legal);
  if (card) return { type: 'play-card', cardId: card.cardId, expectedRevision };
  return { type: controls.draw.enabled ? 'draw-card' : 'pass-turn', expectedRevision };
}

test('a whole game takes the same course, whether it is saved or not', async () => {
  const { game } = await begin();
  const unsaved = new LocalSheddingSession(setup);
  let model = game.getRenderModel('ltr');
  while (model.screen !== 'results') {
    const move = bestMove(turn(game.revealCurrentPlayer('ltr')));
    // The unsaved session covers its hands too, so it has to be opened before the same move.
    unsaved.revealCurrentPlayer('ltr');
    model = (await game.dispatch(move, 'ltr')).model;
    expect(unsaved.dispatch(move, 'ltr')).toEqual({ ok: true, model: withoutFaces(model) });
  }
  expect(game.finishedTable()).toMatchObject({
    gameId: `local-shedding-${setup.sessionId}`,
    finishedAt: now(),
    winners: model.winners.map(({ id }) => id),
  });
  // The ID is passed with its prefix here, whereas `create` adds the prefix to the session ID.
  await game.restart('1f'.repeat(32), 'local-shedding-next');
  const next = game.getRenderModel();
  // Seat 1 opens the second round, and the last move of the first round is no longer shown.
  expect(next).toMatchObject({
    screen: 'cover',
    nextPlayer: { seat: 1 },
    table: { feedback: null },
  });
  expect(unsaved.restart('1f'.repeat(32))).toEqual(withoutFaces(next));
});

/**
 * The unsaved session has no faces, so they are removed at every depth before comparing: a
 * replacer that returns undefined makes `JSON.stringify` omit the key.
 */
const withoutFaces = (model: SheddingRenderModel) =>
  JSON.parse(JSON.stringify(model, (key, value) => (key === 'face' ? undefined : value)));
