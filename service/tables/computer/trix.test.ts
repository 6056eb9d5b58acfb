/*
 * Checks how the computer chooses contracts, doubles and cards at trix, in the penalty contracts
 * as well as in the ladder. The first tests build small positions with the computer on seat 0 and
 * compare its choice with an expected card or contract. The last two play whole games and deal the
 * hidden cards anew before each choice. The choice must stay the same, which shows that the
 * computer does not use knowledge it should not have.
 */
import { cardId, type PlayingCard, shuffled, trix, trixKingdom, trixLadder } from '@/cards/trick';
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
  /**
   * Whether seats 0 and 2 play together. Without it, each player is on their own.
   */
  partners?: boolean;
  doubles?: trix.CardDouble[];
};

function chosen({ contract, hand, out, table, partners = false, doubles = [] }: Case): string {
  const played = table ? cards(table) : [];
  // The four single cards are mere placeholders to get a valid state for the contract. The hands
  // of the position replace them below.
  const state = trix.startTrixHand(contract, ['h2', 'h3', 'h4', 'h5'].map(cards));
  // The cards on the table belong to the seats just before the computer: three cards come from
  // seats 1, 2 and 3, a single one from seat 3.
  const trick = {
    ...state.trick,
    hands: [cards(hand), cards(out), [], []],
    played: played.map((one, index) => ({ seat: 4 - played.length + index, card: one })),
  };
  return cardId(chooseTrixCard({ ...state, trick }, 0, partners, doubles));
}

/**
 * Here the king of hearts is among the cards of the others, so the computer has to reckon with it.
 * In `holdsKing` the computer has it in its own hand.
 */
const king = { contract: 'king', out: 'h13 h10 h9 s10 s9 s8 c10 c9 d8 d7' } as const;
const queens = { contract: 'queens', out: 's12 s10 s9 h10 h9 h8 c9 c8 d9 d8' } as const;
const holdsKing = { contract: 'king', out: 'h14 h10 h9 h8 s10 s9 s8 s7 c10 c9' } as const;
/**
 * With nine clubs still out, the other players can be expected to follow when clubs are led.
 */
const clubs = 'c13 c12 c11 c10 c9 c8 c7 c6 c5';
const partner = { card: card('h13'), holder: 2 };
/**
 * Differs from `partner` only in the holder. With two cards on the table, seats 2 and 3 have
 * played and seat 1 has not, so the doubled king can still fall only if `next` applies.
 */
const next = { card: card('h13'), holder: 1 };

// Each row has the end of the test's name, the position and the expected card. Several rows form
// pairs that differ in one detail, such as who takes the trick or who holds the doubled king, to
// show that this detail decides.
test.each<[string, Case, string]>([
  ['wins with the ace if it plays last', { ...queens, hand: 's14 s4', table: 's5 s8 s3' }, 's14'],
  [
    'plays a low card while a queen may still come',
    { ...queens, hand: 's14 s4', table: 's5' },
    's4',
  ],
  [
    'wins with the ace while all players have the suit',
    { contract: 'king', out: `h13 h10 h9 ${clubs}`, hand: 'c14 c4', table: 'c3' },
    'c14',
  ],
  [
    'throws its king on an opponent’s trick',
    { ...holdsKing, hand: 'h13 s14', table: 'c5 c9 c8' },
    'h13',
  ],
  [
    'does not throw its king on its partner’s trick',
    { ...holdsKing, hand: 'h13 s4', table: 'c5 c9 c8', partners: true },
    's4',
  ],
  ['keeps the low cards that protect its king', { ...holdsKing, hand: 'h13 h4 s5 s4 s3' }, 's5'],
  ['leads a low card to draw out the king', { ...king, hand: 'h6 h4 s7 s3 c4' }, 'h6'],
  [
    'does not draw out a king that its partner has doubled',
    { ...king, hand: 'h6 h4 s7 s3 c4', partners: true, doubles: [partner] },
    'c4',
  ],
  [
    'does not lead the suit in which its partner has doubled a card',
    { ...king, hand: 'h6 c4 c3', partners: true, doubles: [partner] },
    'c4',
  ],
  [
    'does not play its ace while the doubled king may still come',
    { ...king, hand: 'h14 h4', table: 'h2 h3', doubles: [next] },
    'h4',
  ],
  [
    'lays its ace once the holder of the doubled king has played',
    { ...king, hand: 'h14 h4', table: 'h2 h3', doubles: [partner] },
    'h14',
  ],
  [
    'gets rid of its ace on a trick that its partner takes anyway',
    { contract: 'tricks', out: clubs, hand: 's14 s4', table: 's5 s13 s8', partners: true },
    's14',
  ],
  [
    'does not draw out the king if only its ace would be left in the suit',
    { ...king, hand: 'h14 h4 c4 c3' },
    'c4',
  ],
  ['leads a short suit', { ...king, out: `${clubs} s10 s9 s8 h13`, hand: 's5 c4 c3 c2' }, 's5'],
])('the computer %s', (_, position, card) => {
  expect(chosen(position)).toBe(card);
});

test.each([
  ['lays the card that its other cards wait for', 's9 s8 h10 c10', 's9'],
  ['gets rid of an ace before it opens a row for others', 'c14 h10 s9', 'c14'],
])('in the ladder the computer %s', (_, hand, card) => {
  const start = trixLadder.startLadder([hand, 's2', 's3', 's4'].map(cards));
  // `low` and `high` are the ends of what already lies in a row, so this row has just its jack and
  // takes a ten or a queen next.
  const row = { low: 11, high: 11 };
  const board = {
    spades: { low: 10, high: 11 },
    hearts: row,
    diamonds: row,
    clubs: { low: 11, high: 13 },
  };
  // In the first hand, s9 makes room for s8, whereas the tens help no other card of the hand. In
  // the second, c14 fits on the clubs, which already reach the king, and opens nothing for the
  // others.
  expect(cardId(chooseLadderCard({ ...start, board }, false))).toBe(card);
});

test.each([
  ['nothing high', 's2 s3 s5 s7 h2 h4 h6 d3 d5 d8 c2 c4 c9', 'tricks'],
  ['no diamond', 's14 s13 s12 s2 h14 h13 h9 h3 c14 c13 c12 c4 c3', 'diamonds'],
  ['no very low cards', 's14 s12 s11 s10 h13 h12 h11 d13 d11 d10 c14 c9 c8', 'ladder'],
])('with %s the computer calls the contract that suits its hand', (_, hand, contract) => {
  // All contracts are on offer, so the hand alone decides.
  expect(chooseContract(cards(hand), trixKingdom.TRIX_CONTRACTS)).toBe(contract);
});

test('the computer doubles a card only if it has three lower ones of the same suit', () => {
  expect(isSafeToDouble(cards('h13 h9 h4 h2'), card('h13'))).toBe(true);
  // Four hearts are not enough here: the ace is higher than the king, which leaves only two lower
  // cards.
  expect(isSafeToDouble(cards('h14 h13 h9 h4'), card('h13'))).toBe(false);
});

test('in the ladder the computer opens the row of its partner’s two, not that of an opponent’s', () => {
  const row = { low: 9, high: 14 };
  const board = { spades: row, hearts: row, diamonds: row, clubs: row };
  // Both eights fit, as the rows reach down to nine, and each brings its row closer to the two.
  // Only the holder of that two differs between the calls below.
  const laid = (hands: string[], partners: boolean) => {
    const start = trixLadder.startLadder(hands.map(cards));
    return cardId(chooseLadderCard({ ...start, board, turns: 4 }, partners));
  };
  const hand = 's8 h8';
  // The partner sits on seat 2 and holds the two of hearts here, and the two of spades in the next
  // line.
  expect(laid([hand, 's2', 'h2', 'd2'], true)).toBe('h8');
  expect(laid([hand, 'h2', 's2', 'd2'], true)).toBe('s8');
});

/** Deals the hidden cards of the other players anew. The player on turn keeps their hand. */
function dealtAnew(
  hands: PlayingCard[][],
  turn: number,
  shown: PlayingCard[],
  random: () => number,
): PlayingCard[][] {
  // `includes` compares objects, not suit and rank, so `shown` must contain the very cards that
  // lie in `hands`.
  const isHidden = (card: PlayingCard, seat: number) => seat !== turn && !shown.includes(card);
  const hidden = shuffled(
    hands.flatMap((held, seat) => held.filter((card) => isHidden(card, seat))),
    random,
  );
  // Each seat keeps its number of cards, and shown cards stay where they are. There are as many
  // hidden cards as places for them, so `pop` does not run out.
  return hands.map((held, seat) =>
    held.map((card) => (isHidden(card, seat) ? hidden.pop()! : card)),
  );
}

test('the computer does not know who holds which card', () => {
  forSeeds(40, (random, seed) => {
    // The remainder is between 0 and 3, so different seeds cover the four penalty contracts.
    const contract = trix.PENALTY_CONTRACTS[seed % 4]!;
    const dealt = trix.dealTrix(random);
    // Doubles whatever can be doubled. Who holds a doubled card is known to all, so these cards
    // must keep their places in the new deal.
    const doubles = dealt.flatMap((held, holder) =>
      trix.doublableCards(contract, held).map((card) => ({ card, holder })),
    );
    const shown = doubles.map(({ card }) => card);
    let hand = trix.startTrixHand(contract, dealt);
    while (!trix.trixHandFinished(hand)) {
      const { hands, turn } = hand.trick;
      const choice = chooseTrixCard(hand, turn, true, doubles);
      const trick = { ...hand.trick, hands: dealtAnew(hands, turn, shown, random) };
      expect(chooseTrixCard({ ...hand, trick }, turn, true, doubles)).toEqual(choice);
      // The game goes on with the real hands. The new deal serves only for the comparison.
      hand = trix.playTrix(hand, choice);
    }
  });
});

test('in the ladder the computer only knows who holds the twos', () => {
  forSeeds(20, (random) => {
    let ladder = trixLadder.startLadder(trix.dealTrix(random));
    while (!ladder.finished) {
      // A player without a possible move has no card to choose, so the turn is passed on before
      // the comparison.
      if (trixLadder.ladderMoves(ladder).length === 0) {
        ladder = trixLadder.passLadder(ladder);
        continue;
      }
      // The twos stay with their holders, because the choice may depend on whether the partner or
      // an opponent has one. If they moved, a different choice would prove nothing.
      const twos = trixLadder.ladderTwos(ladder).map(({ card }) => card);
      const choice = chooseLadderCard(ladder, true);
      const hands = dealtAnew(ladder.hands, ladder.turn, twos, random);
      expect(chooseLadderCard({ ...ladder, hands }, true)).toEqual(choice);
      ladder = trixLadder.layCard(ladder, choice);
    }
  });
});
