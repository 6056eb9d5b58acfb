/*
 * Tests how a game is set up, from the fixed deck through the seeded shuffle to the dealt zones,
 * and the small rule helpers that later moves rely on. The expected deal is worked out here from
 * the same shuffle, so the tests fix which position goes to which player. The helpers for turns,
 * winners, matching cards and command limits are called directly, without playing a command.
 */
import { SHUFFLE_ALGORITHM, shuffleDeterministically } from '@/cards/kernel';

import { failure, names, table } from './test-table';

import {
  advanceSeat,
  createSheddingDeck,
  createSheddingGame,
  decodeSheddingState,
  fewestCardWinners,
  isLegalPlay,
  isSheddingRuleset,
  type SheddingGameSetup,
  sheddingCommandLimit,
} from './index';

const seedHex = '0f'.repeat(32);
/**
 * `changes` is a plain object, so the cases can pass values that the setup type would forbid. It
 * is spread last and replaces the valid defaults.
 */
const setup = (changes: object = {}): SheddingGameSetup => ({
  gameId: 'evening',
  players: names.map((playerId) => ({ playerId })),
  seedHex,
  ...changes,
});

test('the deck has its 52 cards in a fixed order', () => {
  const deck = createSheddingDeck();
  expect(new Set(deck.map(({ id }) => id)).size).toBe(52);
  // The other 12 cards are action cards, a number that the deal relies on to be sure of finding a
  // number card to turn up.
  expect(deck.filter(({ tags }) => tags[0] === 'number')).toHaveLength(40);
  expect([deck[0], deck[12], deck[51]]).toEqual([
    {
      id: 'shedding-arc-number-1',
      deckId: 'lumora-shedding-deck-v1',
      rank: '1',
      suit: 'arc',
      tags: ['number'],
    },
    {
      id: 'shedding-arc-action-gather',
      deckId: 'lumora-shedding-deck-v1',
      rank: 'gather',
      suit: 'arc',
      tags: ['action', 'gather'],
    },
    expect.objectContaining({ id: 'shedding-drop-action-gather' }),
  ]);
});

test('cards are dealt in turn, and the next number card is turned up', () => {
  const action = ({ id }: { id: string }) => id.includes('action');
  // A seed under which the first card after the deal is an action card.
  const seeds = Array.from({ length: 99 }, (_, seed) => String(seed).padStart(64, '0'));
  // Repeats the shuffle that the game makes, with the same algorithm and nonce, so the card order
  // can be predicted from the seed.
  const dealt = (seed: string) =>
    shuffleDeterministically(createSheddingDeck(), {
      algorithm: SHUFFLE_ALGORITHM,
      seedHex: seed,
      nonce: 'deal-1',
    });
  // Four players take 4 × 6 = 24 cards, so position 24 is the first one after the deal. An action
  // card there forces the setup to look further for a number card.
  const seed = seeds.find((some) => action(dealt(some).shuffled[24]!))!;
  const { shuffled, audit } = dealt(seed);
  const order = shuffled.map(({ id }) => id);
  const turned = shuffled.slice(24).find((card) => !action(card))!.id;

  const game = createSheddingGame(setup({ seedHex: seed }));
  const cards = game.zones.map((zone) => zone.cards);
  // Seat 2 gets every fourth card, starting at position 2. Dealing six cards in a row to each
  // player would fail here.
  expect(cards[2]).toEqual([2, 6, 10, 14, 18, 22].map((position) => order[position]));
  // The action cards that were passed over stay in the stock in their shuffled order; only the
  // turned card is taken out.
  expect(cards[4]).toEqual(order.slice(24).filter((id) => id !== turned));
  expect(cards[5]).toEqual([turned]);
  expect(game.publicState.seedCommitment).toBe(audit.seedCommitment);
  expect(decodeSheddingState(game)).toEqual(game);

  const other = createSheddingGame(setup({ seedHex: seed, starterSeat: 3 }));
  // The starter seat changes whose turn it is and nothing about the deal.
  expect(other).toEqual({ ...game, currentSeat: 3 });
});

test('a player who has left is dealt cards but does not start', () => {
  const players = names.slice(0, 3).map((playerId, seat) => {
    return { playerId, status: seat === 0 ? ('left' as const) : undefined };
  });
  const game = createSheddingGame(setup({ players }));
  expect(game.currentSeat).toBe(1);
  // Three hands use 18 of the 52 cards, which leaves 33 in the stock and one face up.
  expect(game.zones.map(({ cards }) => cards.length)).toEqual([6, 6, 6, 33, 1]);
});

// Seed errors have a code of their own, while the other mistakes share "invalid_input". The
// default setup has four players, so seat 4 is just past the last one. Cutting one character
// leaves a seed of 63 digits.
test.each([
  ['a blank before the game id', { gameId: ' evening' }, 'invalid_input'],
  ['another game’s ruleset', { ruleset: 'lumora-colors@1' }, 'invalid_input'],
  ['one player', { players: [{ playerId: 'Layla' }] }, 'invalid_input'],
  ['five players', { players: [...'abcde'].map((playerId) => ({ playerId })) }, 'invalid_input'],
  ['a repeated player', { players: [{ playerId: 'a' }, { playerId: 'a' }] }, 'invalid_input'],
  [
    'an unknown status',
    { players: [{ playerId: 'a' }, { playerId: 'b', status: 'away' }] },
    'invalid_input',
  ],
  [
    'one player who stays',
    { players: [{ playerId: 'a' }, { playerId: 'b', status: 'left' }] },
    'invalid_input',
  ],
  ['a starter beyond the players', { starterSeat: 4 }, 'invalid_input'],
  ['a fractional starter seat', { starterSeat: 1.5 }, 'invalid_input'],
  ['a short seed', { seedHex: seedHex.slice(1) }, 'invalid_seed'],
  ['a seed in capitals', { seedHex: seedHex.toUpperCase() }, 'invalid_seed'],
])('a setup with %s is refused', (_, changes, code) => {
  expect(() => createSheddingGame(setup(changes))).toThrow(failure(code));
});

const four = { hands: [['arc 1'], ['arc 2'], ['arc 3'], ['arc 4']], pile: ['ray 9'] };

// From seat 0 with direction -1 the turn wraps round to seat 3, or to seat 2 if the player at 3
// has left. Zero steps return the starting seat.
test.each([
  ['to lower seats', [], 0, 1, -1, 3],
  ['past a player who has left', [3], 0, 1, -1, 2],
  ['two steps', [], 1, 2, 1, 3],
  ['no step', [], 1, 0, 1, 1],
] as const)('the turn goes %s', (_, left, from, steps, direction, to) => {
  expect(advanceSeat(table({ ...four, left: [...left] }), from, steps, direction)).toBe(to);
});

test('the turn fails to go on when everybody has left', () => {
  const state = table({ ...four, left: [0, 1, 2, 3] });
  // Only players who stay use up a step, so without this error the search for the next seat would
  // never end.
  expect(() => advanceSeat(state, 0)).toThrow(failure('snapshot_corrupt'));
});

test('the fewest cards win, and those who left do not count', () => {
  const hands = [['arc 1', 'arc 2'], ['ray 1'], ['ray 2'], ['arc 3', 'arc 4', 'arc 5']];
  expect(fewestCardWinners(table({ ...four, hands }))).toEqual(['Omar', 'Nour']);
  // Omar's single card no longer counts, so Nour wins alone instead of sharing.
  expect(fewestCardWinners(table({ ...four, hands, left: [1] }))).toEqual(['Nour']);
});

test('a card matches by category, or by number', () => {
  const seven = { category: 'arc', kind: 'number', rank: 7 } as const;
  const skip = { category: 'arc', kind: 'action', action: 'skip' } as const;
  expect(isLegalPlay(seven, { ...seven, category: 'ray' })).toBe(true);
  expect(isLegalPlay(skip, seven)).toBe(true);
  // Two action cards of the same kind do not match across categories; only number cards have a
  // second way to match.
  expect(isLegalPlay(skip, { ...skip, category: 'knot' })).toBe(false);
  expect(isLegalPlay(seven, { ...seven, category: 'ray', rank: 8 })).toBe(false);
});

test('a ruleset of another game has no command limit', () => {
  expect(['lumora-shedding@1', 'lumora-shedding@2'].map(sheddingCommandLimit)).toEqual([200, 800]);
  // Every plain object inherits `toString`, so looking the name up in the table of limits would
  // find something. The check against the list of rulesets refuses it.
  for (const other of ['lumora-colors@1', 'toString']) {
    expect(isSheddingRuleset(other)).toBe(false);
    expect(() => sheddingCommandLimit(other)).toThrow(failure('ruleset_mismatch'));
  }
});
