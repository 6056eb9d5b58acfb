/*
 * Plays moves on small tables laid out by hand and checks the resulting state together with the
 * public event that reports it. The tables build on one another, from two to four players, with
 * Layla at seat 0 to move first. Besides the effects of cards, the tests cover how a game ends,
 * which commands are refused, and how a stored event is applied again to the state before it.
 * Public events of accepted moves also go through their decoder, so the rules and the record
 * checks have to agree.
 */
import { actorServer } from '@/cards/kernel';

import {
  card,
  commandFor,
  failure,
  names,
  occurredAt,
  play,
  played,
  type Table,
  table,
} from './test-table';

import {
  applySheddingEvent,
  decodeSheddingPublicEvent,
  executeSheddingCommand,
  handCounts,
} from './index';

/**
 * Neither card matches arc 9, so in the tables below the second player cannot answer that card
 * with a play.
 */
const rest = ['knot 1', 'knot 2'];
/**
 * There is no stock, and the pile has a single card, so nothing can be drawn until another card is
 * played on top of it.
 */
const two = { hands: [['arc skip', 'arc reverse', 'arc gather', 'ray 5'], rest], pile: ['arc 9'] };
const three = { ...two, hands: [...two.hands, ['drop reverse', 'drop 1']] };
const four = { ...three, hands: [...three.hands, ['drop 2', 'drop 3']], stock: ['ray 1', 'ray 2'] };

/**
 * What a case expects after its move. Left out, `drawCount` and `recycled` count as 0 and
 * `direction` as 1, and these are still checked; `hands`, in seat order, is checked only when
 * given.
 */
interface Outcome {
  seat: number | null;
  hands?: number[];
  drawCount?: number;
  direction?: 1 | -1;
  recycled?: number;
}

// A skip moves the turn two steps among those who stay: from seat 0 to 2 with four players, or by
// way of 2 to 3 when seat 1 has left. A gather gives one card to each other player who stays, but
// the next of them still has the turn. With four players it needs three cards and the stock has
// two, so arc 9, now under the gather, is recycled for the third. Without a stock, arc 9 is the
// only card, and just seat 1 draws.
test.each<[string, Table, string, Outcome]>([
  ['a number card passes the turn on', { ...three, pile: ['knot 5'] }, 'ray 5', { seat: 1 }],
  ['a skip with two players', two, 'arc skip', { seat: 0 }],
  ['a skip with four players', four, 'arc skip', { seat: 2 }],
  ['a skip does not count a player who has left', { ...four, left: [1] }, 'arc skip', { seat: 3 }],
  ['a reverse with two players', two, 'arc reverse', { seat: 1, direction: -1 }],
  ['a reverse with three players', three, 'arc reverse', { seat: 2, direction: -1 }],
  [
    'a gather leaves out a player who has left',
    { ...four, left: [1] },
    'arc gather',
    { seat: 2, hands: [3, 2, 3, 3], drawCount: 2 },
  ],
  [
    'a gather that needs the discard pile for its last card',
    four,
    'arc gather',
    { seat: 1, hands: [3, 3, 3, 3], drawCount: 3, recycled: 1 },
  ],
  [
    'a gather when only one card is left to draw',
    { ...four, stock: [] },
    'arc gather',
    { seat: 1, hands: [3, 3, 2, 2], drawCount: 1, recycled: 1 },
  ],
  ['a draw ends the turn', four, 'draw', { seat: 1, hands: [5, 2, 2, 2], drawCount: 1 }],
])('%s', (_, start, move, outcome) => {
  const state = table(start);
  const { state: next, publicEvent } = played(state, move);
  const { seat, hands, drawCount = 0, direction = 1, recycled = 0 } = outcome;
  // The recycle count is kept in both the public and the server part, and the state decoder
  // refuses a state in which they differ.
  expect(next).toMatchObject({
    revision: 1,
    currentSeat: seat,
    publicState: { direction, recycleCount: recycled, acceptedCommands: 1, outcome: null },
    serverOnly: { recycleCount: recycled },
  });
  if (hands) expect([...handCounts(next).values()]).toEqual(hands);
  expect(publicEvent.payload).toMatchObject({ drawCount, nextSeat: seat });
  expect(decodeSheddingPublicEvent(publicEvent)).toEqual(publicEvent);
});

test('a second reverse turns the direction back', () => {
  const { state } = played(
    table({
      ...three,
      pile: ['drop reverse', 'arc 9'],
      hands: [['arc reverse', 'ray 5'], rest, ['arc 1', 'arc 2']],
    }),
    'arc reverse',
    'arc 1',
  );
  expect(state).toMatchObject({ currentSeat: 1, publicState: { direction: -1 } });
});

test('the discard pile becomes the new stock, all but its top card', () => {
  const start = { ...two, pile: ['arc 1', 'arc 2', 'arc 3', 'arc 4', 'arc 9'] };
  const { state } = played(table(start), 'draw');
  // The hands come first in the zones, then the stock and the discard pile; the second player's
  // hand is skipped.
  const [hand, , stock, pile] = state.zones.map(({ cards }) => cards);
  expect(pile).toEqual([card('arc 9')]);
  // The four cards under arc 9 become the stock, and one of them goes straight to the hand.
  // Sorting leaves the new order of the stock open.
  expect([hand!.at(-1), ...stock!].sort()).toEqual(['arc 1', 'arc 2', 'arc 3', 'arc 4'].map(card));
  // Running the same draw on a fresh table has to give the same state, so recycling may not depend
  // on outside randomness.
  expect(played(table(start), 'draw').state).toEqual(state);
});

describe('the end', () => {
  // The stock holds exactly the two cards that Omar and Nour draw when Layla plays her last card.
  const last = {
    hands: [['arc gather'], rest, ['drop 1']],
    stock: ['ray 1', 'ray 2'],
    pile: ['arc 9'],
  };
  // Nobody can play on arc 9 or draw, and Layla holds one card more than the others, so she does
  // not share a win on fewest cards.
  const stuck = { hands: [['ray 1', 'ray 2'], ['ray 3'], ['ray 4']], pile: ['arc 9'] };
  const at = (acceptedCommands: number, consecutivePasses = 0) => ({
    counts: { acceptedCommands, consecutivePasses },
  });
  const v2 = { ruleset: 'lumora-shedding@2' as const };

  // When several endings fall on one command, an empty hand comes before the command limit, and
  // the limit before the passes. The counts are those before the move, so 199 makes it the 200th
  // command. In the draw cases Layla ends with two cards, Omar has two and Nour one, so Nour wins
  // alone.
  test.each<[string, Table, string, string, string[]]>([
    ['an empty hand wins, after the others drew', last, 'arc gather', 'shed', ['Layla']],
    [
      'an empty hand also wins with the last command that the game allows',
      { ...last, ...at(199) },
      'arc gather',
      'shed',
      ['Layla'],
    ],
    ['the 200th command ends the game', { ...last, ...at(199) }, 'draw', 'bounded', ['Nour']],
    [
      'the 800th command ends a game under the second ruleset',
      { ...last, ...at(799), ...v2 },
      'draw',
      'bounded',
      ['Nour'],
    ],
    [
      'the game ends when all players have passed in a row',
      { ...stuck, ...at(9, 2) },
      'pass',
      'exhausted',
      ['Omar', 'Nour'],
    ],
    [
      'the command limit is the reason even if all players have passed as well',
      { ...stuck, ...at(199, 2) },
      'pass',
      'bounded',
      ['Omar', 'Nour'],
    ],
  ])('%s', (_, start, move, reason, winnerPlayerIds) => {
    const { state, publicEvent } = played(table(start), move);
    const outcome = { reason, winnerPlayerIds };
    expect(state).toMatchObject({ phase: 'finished', currentSeat: null, publicState: { outcome } });
    expect(publicEvent.payload).toMatchObject({ nextSeat: null, outcome });
    expect(decodeSheddingPublicEvent(publicEvent)).toEqual(publicEvent);
    // With the receipts cleared, no earlier command can be found in them, so the refusal has to
    // come from the finished phase.
    expect(play({ ...state, commandReceipts: [] }, 'draw')).toEqual({
      ok: false,
      error: failure('invalid_phase'),
    });
  });

  test('a game under the second ruleset goes on after 200 commands', () => {
    expect(played(table({ ...last, ...at(199), ...v2 }), 'draw').state.phase).toBe('playing');
  });

  test('three passes in a row end the game, a play between them does not', () => {
    // Omar can play arc 1 on arc 9 and keeps ray 3, so his play resets the passes without ending
    // the game.
    const passes = { ...stuck, hands: [['ray 1', 'ray 2'], ['ray 3', 'arc 1'], ['ray 4']] };
    const { state } = played(table(passes), 'pass', 'arc 1');
    expect(state.publicState).toMatchObject({ consecutivePasses: 0, outcome: null });
    expect(played(table(stuck), 'pass', 'pass', 'pass').state.publicState.outcome?.reason).toBe(
      'exhausted',
    );
  });
});

describe('refusals', () => {
  // Omar's knot 1 would not match arc 9 either, so the code "out_of_turn" shows that the turn is
  // checked before the card. A pass is accepted only when there is neither a card to play nor one
  // to draw.
  test.each<[string, Table, string, object, string]>([
    ['a card that does not match', two, 'ray 5', {}, 'invalid_input'],
    ['a card of another hand', two, 'knot 1', {}, 'invalid_input'],
    ['an unknown card', two, 'arc 99', {}, 'invalid_input'],
    ['a draw when nothing is left', two, 'draw', {}, 'invalid_input'],
    ['a pass with a card to play', two, 'pass', {}, 'invalid_input'],
    [
      'a pass with a card to draw',
      { ...two, hands: [['ray 1'], rest], stock: ['ray 2'] },
      'pass',
      {},
      'invalid_input',
    ],
    ['a move out of turn', two, 'knot 1', { actorId: 'Omar' }, 'out_of_turn'],
    ['an old revision', two, 'arc skip', { expectedRevision: 3 }, 'stale_revision'],
  ])('%s', (_, start, move, changes, code) => {
    const state = table(start);
    const before = JSON.stringify(state);
    expect(play(state, move, changes)).toEqual({ ok: false, error: failure(code) });
    // A refused command must leave the state that was passed in exactly as it was.
    expect(JSON.stringify(state)).toBe(before);
  });

  test('a server may not play', () => {
    const state = table(two);
    const command = { ...commandFor(state, 'arc skip'), actorId: 'server' };
    const done = executeSheddingCommand(state, command, actorServer('host'), {
      eventId: 'e',
      occurredAt,
    });
    expect(done).toEqual({ ok: false, error: failure('unauthorized') });
  });
});

describe('a stored event', () => {
  const state = table(four);
  const { state: next, event } = played(state, 'arc skip');

  test('leads to the state that the move led to', () => {
    // The JSON copy stands for an event that was stored and loaded again; applying it has to
    // rebuild the whole state.
    expect(applySheddingEvent(state, JSON.parse(JSON.stringify(event)))).toEqual(next);
  });

  // Revision 2 would follow `next`, but Layla has already played that card and the turn is at seat
  // 2. Arc reverse is a card that Layla could play, so that event is refused only because its
  // payload no longer fits its other fields.
  test.each<[string, object, typeof state]>([
    ['cannot be applied twice', {}, next],
    [
      'cannot be applied with another revision',
      { sequence: 2, revision: 2, commandId: 'c9' },
      next,
    ],
    ['cannot be applied with another card', { payload: { cardId: card('arc reverse') } }, state],
    ['cannot be applied with another player', { actorId: names[1] }, state],
    [
      'cannot be applied when another player holds the card',
      {},
      table({ ...four, hands: [rest, ['arc skip'], [], []] }),
    ],
    [
      'cannot be applied to a finished game',
      {},
      { ...state, phase: 'finished', currentSeat: null },
    ],
  ])('%s', (_, changes, before) => {
    expect(() => applySheddingEvent(before, { ...event, ...changes })).toThrow(
      failure('event_corrupt'),
    );
  });
});
