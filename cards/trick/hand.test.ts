/*
 * Tests the deck, the deal and the play of tricks, first with small fixed hands and then with
 * random full ones. Short names such as "h10" stand for cards, with the suit's first letter before
 * the rank. A refused card has to return the very same hand object, which `toBe` checks.
 */
import {
  cardId,
  deal,
  fullDeck,
  handFinished,
  legalMoves,
  playable,
  playCard,
  shuffled,
  sideTotals,
  startHand,
  SUITS,
  trickWinner,
} from '@/cards/trick';
import { forSeeds } from '@/tools/jest/seeds';

import { card, cards, pick } from './test-cards';

test('the deck has 52 different cards, from the two of spades to the ace of clubs', () => {
  const ids = fullDeck().map(cardId);
  expect(new Set(ids).size).toBe(52);
  expect([ids[0], ids[13], ids[51]]).toEqual(['s2', 'h2', 'c14']);
});

// Three players with two cards each use up the first six cards, and the others stay in `rest`.
test('cards are dealt round the table, one at a time', () => {
  const deck = fullDeck();
  const { hands, rest } = deal(deck, 4, 13);
  expect(hands[0]).toEqual(deck.filter((_, place) => place % 4 === 0));
  expect(rest).toEqual([]);
  expect(deal(deck, 3, 2).rest).toEqual(deck.slice(6));
});

// Four hands of 14 would need 56 cards. A leader of 2 is out of range with two hands, whose seats
// are 0 and 1.
test.each([
  ['players', () => deal(fullDeck(), 1, 13)],
  ['players', () => deal(fullDeck(), 2.5, 13)],
  ['deal', () => deal(fullDeck(), 4, 14)],
  ['deal', () => deal(fullDeck(), 4, 0)],
  ['empty trick', () => trickWinner([], null)],
  ['players', () => startHand([cards('s2')], null)],
  ['hands', () => startHand([[], []], null)],
  ['hands', () => startHand([cards('s2 s3'), cards('s4')], null)],
  ['leader', () => startHand([cards('s2'), cards('s4')], null, 2)],
])('a wrong argument fails with "%s"', (message, act) => {
  expect(act).toThrow(new RangeError(message));
});

test('a player who holds the led suit must follow it', () => {
  const hand = cards('h3 s4 h9 c2');
  expect(legalMoves(hand, 'hearts')).toEqual(cards('h3 h9'));
  expect(legalMoves(hand, 'diamonds')).toEqual(hand);
  expect(legalMoves(hand, null)).toEqual(hand);
});

// In the third case nobody played a club, so the led hearts decide: the ace of spades counts for
// nothing and the queen at index 2 wins.
test.each([
  ['h10 s2', 'spades', 1],
  ['h10 s2', null, 0],
  ['h10 s14 h12 h11', 'clubs', 2],
  ['h10 s2 h14 s3', 'spades', 3],
  ['h10 s14', 'none', 0],
] as const)('the trick %s with trump %s goes to card %i', (trick, trump, winner) => {
  expect(trickWinner(cards(trick), trump)).toBe(winner);
});

// Seat 1 holds the nine of hearts and so may not play its spade. Seat 2 has no heart and may throw
// a club.
test('a card not held, or not following suit, leaves the hand as it is', () => {
  const start = startHand([cards('h3 c4'), cards('h9 s2'), cards('c9 d2')], 'spades', 0);
  expect(playCard(start, card('h9'))).toBe(start);
  const led = playCard(start, card('h3'));
  expect(playCard(led, card('s2'))).toBe(led);

  const done = playCard(playCard(led, card('h9')), card('c9'));
  expect(done).toMatchObject({ played: [], turn: 1, taken: [0, 1, 0] });
  expect(done.history).toEqual([
    {
      winner: 1,
      cards: [
        { seat: 0, card: card('h3') },
        { seat: 1, card: card('h9') },
        { seat: 2, card: card('c9') },
      ],
    },
  ]);
  // Seat 7 does not exist and counts as no tricks.
  expect(sideTotals(done, [[0, 2], [1], [7]])).toEqual([0, 1, 0]);
});

test('every hand uses up all its cards', () => {
  forSeeds(2000, (random) => {
    const players = pick([2, 3, 4], random);
    // Three players get 17 cards each, which leaves one card undealt.
    const { hands } = deal(shuffled(fullDeck(), random), players, Math.floor(52 / players));
    let hand = startHand(hands, pick([null, ...SUITS], random), players - 1);
    const played = new Set<string>();
    while (!handFinished(hand)) {
      const chosen = pick(playable(hand), random);
      // The copy shows that a card is found by its value, not by its identity.
      const next = playCard(hand, { ...chosen });
      // A call of `expect` for each card would take ten times as long as the game.
      if (next === hand) throw new Error(`${cardId(chosen)} was refused`);
      played.add(cardId(chosen));
      hand = next;
    }
    const tricks = Math.floor(52 / players);
    expect(played.size).toBe(tricks * players);
    expect(hand.taken.reduce((total, taken) => total + taken)).toBe(tricks);
    expect(hand.history).toHaveLength(tricks);
  });
});
