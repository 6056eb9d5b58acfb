/*
 * Derives each case from the small shared `game` by replacing a few top-level parts, so that a
 * rule of `assertCardStateIntegrity` can be tested by itself. The `sound` cases must come through
 * `createCardCoreState`. The `unsound` ones must be refused both there and by a direct call with
 * another error code. The replacement is shallow, so a case that changes a deck or zone spreads
 * the old one into a new object and leaves `game` untouched.
 */
import { assertCardStateIntegrity, type CardCoreState, createCardCoreState } from './state';
import { failure, game } from './test-game';

const [Layla, Omar] = game.players as [CardCoreState['players'][0], CardCoreState['players'][0]];
const [hand, table, stock] = game.zones as [
  CardCoreState['zones'][0],
  CardCoreState['zones'][0],
  CardCoreState['zones'][0],
];
const deck = game.decks[0]!;
const card = deck.cards[0]!;

/**
 * Revision and last sequence are both 100 because they have to be equal. That leaves room for 65
 * receipts and makes 101 an event of the future. Ids come from the index, so `receipts(3, 3)` has
 * two different commands and fails only for its repeated sequence.
 */
const receipts = (...sequences: number[]) => ({
  revision: 100,
  lastSequence: 100,
  commandReceipts: sequences.map((sequence, index) => ({
    commandId: `c${index}`,
    fingerprint: '0f'.repeat(32),
    appliedRevision: sequence,
    firstSequence: sequence,
    lastSequence: sequence,
    firstEventId: 'e',
    lastEventId: 'e',
    eventCount: 1,
  })),
});
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

const sound: [string, Partial<CardCoreState>][] = [
  ['the turn of a disconnected player', { currentSeat: 0 }],
  ['no turn', { currentSeat: null }],
  ['a card in no zone', { zones: [hand, table] }],
  ['64 receipts', receipts(...upTo(64))],
];

/**
 * Cases that cut the deck down to one card also empty the zones. Otherwise "moon" and "star" would
 * be unknown cards there, and the state would fail for that reason instead.
 */
const unsound: [string, Partial<CardCoreState>][] = [
  ['a sequence that is not the revision', { lastSequence: 1 }],
  ['one player', { players: [Omar] }],
  ['seats 1 and 2', { players: [Layla, { ...Omar, seat: 2 }] }],
  ['a shared seat', { players: [Layla, { ...Omar, seat: 1 }] }],
  ['a shared player id', { players: [Layla, { ...Omar, playerId: 'Layla' }] }],
  ['the turn at a seat without a player', { currentSeat: 2 }],
  ['the turn of a player who has left', { players: [{ ...Layla, status: 'left' }, Omar] }],
  ['two decks of one id', { decks: [deck, { ...deck, cards: [] }] }],
  ['deck version 0', { decks: [{ ...deck, version: 0 }] }],
  ['a card of another deck', { decks: [{ ...deck, id: 'other' }] }],
  ['a card listed twice', { decks: [{ ...deck, cards: [...deck.cards, card] }] }],
  ['a card without a rank', { decks: [{ ...deck, cards: [{ ...card, rank: '' }] }], zones: [] }],
  ['an empty tag', { decks: [{ ...deck, cards: [{ ...card, tags: [''] }] }], zones: [] }],
  ['a card in two zones', { zones: [hand, { ...table, cards: ['sun'] }] }],
  ['a card twice in a zone', { zones: [{ ...hand, cards: ['sun', 'sun'] }] }],
  ['an unknown card', { zones: [{ ...hand, cards: ['comet'] }] }],
  ['two zones of one id', { zones: [hand, { ...table, id: 'hand' }] }],
  ['a public zone with an owner', { zones: [{ ...table, ownerPlayerId: 'Layla' }] }],
  ['a hand without an owner', { zones: [{ ...hand, ownerPlayerId: null }] }],
  [
    'a stock that only its owner may see, but no owner',
    { zones: [hand, { ...stock, visibility: 'owner' }] },
  ],
  ['65 receipts', receipts(...upTo(65))],
  ['two receipts for the same event', receipts(3, 3)],
  ['a receipt for an event that has not happened', receipts(101)],
  ['a value that is no JSON', { publicState: { at: new Date(0) } as never }],
];

test.each(sound)('a state with %s is sound', (_, changes) => {
  const state = { ...game, ...changes };
  // `toBe` demands the same object back, not an equal copy.
  expect(createCardCoreState(state)).toBe(state);
});

test.each(unsound)('a state with %s is refused with the given code', (_, changes) => {
  const state = { ...game, ...changes };
  expect(() => createCardCoreState(state)).toThrow(failure('invalid_input'));
  // Repeats the check with a code other than the default, to show that the caller decides which
  // error is reported.
  expect(() => assertCardStateIntegrity(state, 'snapshot_corrupt')).toThrow(
    failure('snapshot_corrupt'),
  );
});
