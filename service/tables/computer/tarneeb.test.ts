/*
 * Checks the computer's bids and cards at tarneeb in small, hand-made positions. `chosen` turns
 * short card lists into a trick with the computer on seat 0 and returns the id of the card it
 * picks. The bidding test calls `chooseBid` directly with whole hands.
 */
import { cardId, startHand, tarneeb } from '@/cards/trick';
import { cards } from '@/cards/trick/test-cards';

import { chooseBid, chooseCard } from './tarneeb';

type Case = {
  hand: string;
  /** What the others still hold. */
  out: string;
  /** What lies on the table; the player opposite is the partner. */
  table?: string;
  /** A trick that the computer led. */
  before?: string;
};

function chosen({ hand, out, table, before }: Case): string {
  const laid = (text?: string) => (text ? cards(text) : []);
  // Seats are counted back from the computer, which plays next: two cards on the table come from
  // seats 2 and 3, so the first is the partner's.
  const played = laid(table).map((card, place, { length }) => ({ seat: 4 - length + place, card }));
  const led = laid(before).map((card, seat) => ({ seat, card }));
  const trick = {
    ...startHand(['h2', 'h3', 'h4', 'h5'].map(cards), 'hearts'),
    hands: [cards(hand), cards(out), [], []],
    played,
    history: before ? [{ winner: 0, cards: led }] : [],
  };
  // Seat 0 is also the declarer, so the computer's side has named the trumps and may lead them.
  return cardId(chooseCard(trick, 0, 0));
}

const out = 'h6 h5 s12 s7 c12 c7 d12 d7';

test.each<[string, Case, string]>([
  ['leads the ace before the king', { hand: 's13 s14 c2', out: 's12 s7 c14 c7 d7' }, 's14'],
  [
    'leads trumps while an opponent may have some',
    { hand: 'h14 h13 s14 c2', out, before: 'h12 h2 h4 d3' },
    'h14',
  ],
  [
    'leads no trumps if only its partner can have any',
    { hand: 'h14 h13 s14 c2', out, before: 'h12 c3 h4 d3' },
    's14',
  ],
  ["trumps an opponent's king", { hand: 'h2 h3 d4', out: `${out} s14`, table: 's3 s13' }, 'h2'],
  [
    "does not trump its partner's king",
    { hand: 'h2 h3 d4', out: `${out} s14`, table: 's13 s3' },
    'd4',
  ],
])('at tarneeb the computer %s', (_, position, card) => {
  expect(chosen(position)).toBe(card);
});

test('the computer bids seven with a good hand, and does not outbid its partner', () => {
  const start = tarneeb.startTarneeb({ auction: 'laps' }, 3);
  const hand = cards('s14 s12 h14 h7 h6 h3 d10 d9 d8 c14 c10 c9 c8');
  const weak = cards('s12 s6 s5 h13 h7 h6 h3 d10 d9 d8 c11 c9 c8');
  // The good hand counts three aces and 0.8 for a fourth trump, 3.8 in all. With 3.7 for the
  // partner that makes 7.5, enough for seven. The weak one reaches only 1.9 + 3.7 = 5.6.
  const bid = (own: typeof hand, bids: tarneeb.TarneebState['bids'] = start.bids) =>
    chooseBid({ ...start, bids, hands: [own, own, own, own] }, 0);
  expect([bid(hand), bid(weak), bid(hand, [null, null, 7, null])]).toEqual([7, 'pass', 'pass']);
});
