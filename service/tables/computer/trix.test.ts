import { cardId, shuffled, trix, trixKingdom, trixLadder } from '@/cards/trick';
import { card, cards } from '@/cards/trick/test-cards';
import { forSeeds } from '@/tools/jest/seeds';

import { chooseContract, chooseLadderCard, chooseTrixCard, isSafeToDouble } from './trix';

type Case = {
  contract: trix.PenaltyContract;
  hand: string;
  /** What the others still hold. */
  out: string;
  /** What lies on the table; the player opposite is the partner. */
  table?: string;
  partners?: boolean;
  doubles?: trix.CardDouble[];
};

function chosen({ contract, hand, out, table, partners = false, doubles = [] }: Case): string {
  const played = table ? cards(table) : [];
  const state = trix.startTrixHand(contract, ['h2', 'h3', 'h4', 'h5'].map(cards));
  const trick = {
    ...state.trick,
    hands: [cards(hand), cards(out), [], []],
    played: played.map((one, index) => ({ seat: 4 - played.length + index, card: one })),
  };
  return cardId(chooseTrixCard({ ...state, trick }, 0, partners, doubles));
}

const king = { contract: 'king', out: 'h13 h10 h9 s10 s9 s8 c10 c9 d8 d7' } as const;
const queens = { contract: 'queens', out: 's12 s10 s9 h10 h9 h8 c9 c8 d9 d8' } as const;
const holdsKing = { contract: 'king', out: 'h14 h10 h9 h8 s10 s9 s8 s7 c10 c9' } as const;
const clubs = 'c13 c12 c11 c10 c9 c8 c7 c6 c5';
const partner = { card: card('h13'), holder: 2 };

test.each<[string, Case, string]>([
  ['wins with the ace as the last', { ...queens, hand: 's14 s4', table: 's5 s8 s3' }, 's14'],
  ['ducks while the queen can fall', { ...queens, hand: 's14 s4', table: 's5' }, 's4'],
  [
    'wins with the ace while everybody has the suit',
    { contract: 'king', out: `h13 h10 h9 ${clubs}`, hand: 'c14 c4', table: 'c3' },
    'c14',
  ],
  ['throws the king on others', { ...holdsKing, hand: 'h13 s14', table: 'c5 c9 c8' }, 'h13'],
  [
    'throws no king on the partner',
    { ...holdsKing, hand: 'h13 s4', table: 'c5 c9 c8', partners: true },
    's4',
  ],
  ['keeps the guards of its king', { ...holdsKing, hand: 'h13 h4 s5 s4 s3' }, 's5'],
  ['hunts the king from below', { ...king, hand: 'h6 h4 s7 s3 c4' }, 'h6'],
  [
    'spares a king that the partner has doubled',
    { ...king, hand: 'h6 h4 s7 s3 c4', partners: true, doubles: [partner] },
    'c4',
  ],
  ['does not bare its ace to hunt', { ...king, hand: 'h14 h4 c4 c3' }, 'c4'],
  ['leads a short suit', { ...king, out: `${clubs} s10 s9 s8 h13`, hand: 's5 c4 c3 c2' }, 's5'],
])('the computer %s', (_, position, card) => {
  expect(chosen(position)).toBe(card);
});

test.each([
  ['lays what waits for its own cards', 's9 s8 h10 c10', 's9'],
  ['gets rid of an ace before it opens a row to others', 'c14 h10 s9', 'c14'],
])('in the ladder the computer %s', (_, hand, card) => {
  const start = trixLadder.startLadder([hand, 's2', 's3', 's4'].map(cards));
  const row = { low: 11, high: 11 };
  const board = {
    spades: { low: 10, high: 11 },
    hearts: row,
    diamonds: row,
    clubs: { low: 11, high: 13 },
  };
  expect(cardId(chooseLadderCard({ ...start, board }, false))).toBe(card);
});

test.each([
  ['nothing high', 's2 s3 s5 s7 h2 h4 h6 d3 d5 d8 c2 c4 c9', 'tricks'],
  ['no diamond', 's14 s13 s12 s2 h14 h13 h9 h3 c14 c13 c12 c4 c3', 'diamonds'],
  ['no low end', 's14 s12 s11 s10 h13 h12 h11 d13 d11 d10 c14 c9 c8', 'ladder'],
])('with %s the computer calls what suits it', (_, hand, contract) => {
  expect(chooseContract(cards(hand), trixKingdom.TRIX_CONTRACTS)).toBe(contract);
});

test('the computer doubles only behind three lower cards', () => {
  expect(isSafeToDouble(cards('h13 h9 h4 h2'), card('h13'))).toBe(true);
  expect(isSafeToDouble(cards('h14 h13 h9 h4'), card('h13'))).toBe(false);
});

test('in the ladder the computer opens the row of a two that its partner holds, not of the others', () => {
  const row = { low: 9, high: 14 };
  const board = { spades: row, hearts: row, diamonds: row, clubs: row };
  const laid = (hands: string[], partners: boolean) => {
    const start = trixLadder.startLadder(hands.map(cards));
    return cardId(chooseLadderCard({ ...start, board, turns: 4 }, partners));
  };
  const hand = 's8 h8';
  expect(laid([hand, 's2', 'h2', 'd2'], true)).toBe('h8');
  expect(laid([hand, 'h2', 's2', 'd2'], true)).toBe('s8');
});

test('the computer does not know who holds which card', () => {
  forSeeds(40, (random, seed) => {
    let hand = trix.startTrixHand(trix.PENALTY_CONTRACTS[seed % 4]!, trix.dealTrix(random));
    while (!trix.trixHandFinished(hand)) {
      const { hands, turn } = hand.trick;
      const hidden = shuffled(hands.filter((_, seat) => seat !== turn).flat(), random);
      const other = hands.map((held, seat) =>
        seat === turn ? held : hidden.splice(0, held.length),
      );
      const choice = chooseTrixCard(hand, turn, true, []);
      const blind = { ...hand, trick: { ...hand.trick, hands: other } };
      expect(chooseTrixCard(blind, turn, true, [])).toEqual(choice);
      hand = trix.playTrix(hand, choice);
    }
  });
});
