/*
 * Checks the texts, trick cards, result lines and talk state that are worked out from a Tarneeb
 * room. Each case changes a few fields of the default room from roomOf, which is seen from seat 0,
 * and compares what comes out. The cases lean on those defaults, such as the hand and the player
 * on turn, so a change there can alter results here.
 */
import type { TarneebView } from '@/contracts/table/tarneeb';

import { tarneebStatus } from './status';
import { isLastHand, resultLinesOf, tarneebTableOf } from './table';
import { tarneebTalkState } from './talk-state';
import { card, logged, roomOf } from './test-room';
import { tarneebTrickCards } from './trick-cards';

/**
 * Takes the same arguments as roomOf. The `!` holds as long as no test takes the Tarneeb view out
 * of the room.
 */
const tableOf = (...room: Parameters<typeof roomOf>) => {
  const view = roomOf(...room);
  return tarneebTableOf(view, view.tarneeb!, 'en');
};

/** Removes the invisible marks around names. */
const plain = (text?: string) => text?.replace(/[\u2068\u2069]/g, '');

/**
 * The default hand has a legal heart and a spade that is not legal, so this lead makes the player
 * follow hearts.
 */
const led = [{ seat: 3, card: card('hearts', 5) }];
/**
 * Seats 0 to 3 hold the hearts from 5 to 8, which gives each card its own id and rank.
 */
const trick = [0, 1, 2, 3].map((seat) => ({ seat, card: card('hearts', 5 + seat) }));
/**
 * With no card forbidden, `follow` is null even though hearts were led.
 */
const allLegal = [{ ...card('hearts', 12), legal: true }];
/**
 * The player at seat 0 is the dealer, and seat 3 has the highest bid, 9. Whether the dealer may
 * match it then depends on `biddable`: [9, 10] contains 9, [10] does not.
 */
const dealing = { dealer: 0, bids: [null, 8, 'pass', 9] } satisfies Partial<TarneebView>;

// The columns are the case, the changes to the view, the main text and the text below it;
// undefined means that there is no second text. In the case with tricks [1, 2, 3, 0], seats 0 and
// 2 have 1 + 3 = 4, and seats 1 and 3 have 2.
test.each<[string, Partial<TarneebView>, string, string | undefined]>([
  ['a bid', {}, 'How many tricks will you take?', '1 means 7 tricks; 7 is kabout — all 13'],
  [
    'a bid that the dealer may match',
    { ...dealing, biddable: [9, 10] },
    'How many tricks will you take?',
    'You dealt: you may take the bid at the same number',
  ],
  [
    'a bid that the dealer has to raise',
    { ...dealing, biddable: [10] },
    'How many tricks will you take?',
    '1 means 7 tricks; 7 is kabout — all 13',
  ],
  ['another player’s bid', { turn: 1 }, 'Ziad is bidding', undefined],
  ['the trump', { phase: 'trump' }, 'Name the trump', undefined],
  ['a lead', { phase: 'playing' }, 'Your lead', 'Tricks: us 0 · them 0'],
  [
    'a card of the suit that was led',
    { phase: 'playing', played: led, taken: [1, 2, 3, 0] },
    'Your turn — follow hearts',
    'Tricks: us 4 · them 2',
  ],
  [
    'any card',
    { phase: 'playing', played: led, hand: allLegal },
    'Your turn',
    'Tricks: us 0 · them 0',
  ],
  [
    'another player’s lead',
    { phase: 'playing', turn: 2, lastTrick: { winner: 2, cards: trick } },
    "Lubna's turn",
    'Tricks: us 0 · them 0 · Lubna took the last trick',
  ],
])('the table asks for %s', (_, view, main, sub) => {
  const status = tarneebStatus(tableOf(view));
  expect([plain(status?.main), plain(status?.sub)]).toEqual([main, sub]);
});

test('a finished trick stays on the table with its winner until the next card', () => {
  const view = { phase: 'playing', lastTrick: { winner: 3, cards: trick } } as const;
  const cards = tarneebTrickCards(tableOf(view));
  // Seen from seat 0, the seats 0 to 3 lie at the bottom, right, top and left.
  expect(cards.map(({ place, won }) => [place, won])).toEqual([
    ['bottom', false],
    ['right', false],
    ['top', false],
    ['left', true],
  ]);
  // The second card is that of seat 1, with rank 5 + 1 = 6.
  expect(cards[1].label).toBe('6 of Hearts · Ziad');
  // One new card takes the place of all four old ones.
  expect(tarneebTrickCards(tableOf({ ...view, played: led }))).toHaveLength(1);
  // The last trick is still in the view here, but nothing is drawn while players bid.
  expect(tarneebTrickCards(tableOf({ ...view, phase: 'bidding' }))).toEqual([]);
});

/**
 * Has to agree with what logged() returns by default in bidder, bid, trump, tricks and points,
 * because isLastHand compares all of these.
 */
const lastHand = {
  seat: 1,
  tricks: 8,
  trump: 'hearts',
  taken: [4, 9],
  made: true,
  delta: [0, 9],
} satisfies TarneebView['lastHand'];

test('the tricks of each seat are told only if they belong to the last hand in the log', () => {
  // The tricks of the seats add up to those of the pairs in `lastHand`: 4 + 0 = 4 and 5 + 4 = 9.
  const over = { phase: 'hand-over', lastHand, taken: [4, 5, 0, 4] } satisfies Partial<TarneebView>;
  const story = (delta: number[]) =>
    resultLinesOf(tableOf(over, { tarneebLog: [logged({ delta })] }))[0].fact;
  // The points match, so the entry is about this hand and the player's own 4 tricks are told.
  expect(story([0, 9])).toBe('Tricks: \u200E4');
  // Points of 1 instead of 0 make it another hand. The tricks are left out, and the story begins
  // with the points.
  expect(story([1, 9])).toBe('Pair points: \u200E+1');
  // An entry without tricks does not match, and the comparison does not throw.
  expect(isLastHand(logged({ taken: null }), lastHand)).toBe(false);
});

describe('the computer players can talk about', () => {
  const talk = (...room: Parameters<typeof roomOf>) => tarneebTalkState(roomOf(...room));
  const passed = logged({ hand: 2, kind: 'allPass', bidder: null, bid: null, taken: null });

  test('the bidder while the hand is played', () => {
    // There is no contract yet, so the player on turn, who chooses the trump, counts as the
    // bidder.
    expect(talk({ phase: 'trump', turn: 2 })).toMatchObject({ bidder: 2, bidTricks: null });
    const contract = { seat: 1, tricks: 9, trump: 'hearts' } as const;
    expect(talk({ phase: 'playing', contract })).toMatchObject({
      bidder: 1,
      bidTricks: 9,
      trump: 'hearts',
      lastBidMade: null,
    });
    expect(tarneebTalkState({ ...roomOf({}), tarneeb: undefined })).toBeNull();
  });

  // Each row gives the source, the log and the fields to expect. A log of undefined is read as an
  // empty one, so `settled` is 0. The bid of 7 differs from the 8 in `lastHand`, which makes the
  // view the source.
  test.each([
    ['the log', [logged({ kind: 'sweep' })], { handKind: 'sweep', lastBidMade: true }],
    // The view still holds the previous hand.
    [
      'the log, if all players passed',
      [logged(), passed],
      { handKind: 'allPass', bidder: null, lastBidMade: null },
    ],
    ['the view, if the log tells of another hand', [logged({ bid: 7 })], { handKind: null }],
    ['the view alone', undefined, { handKind: null, bidder: 1, lastBidMade: true, settled: 0 }],
  ])('the end of a hand, known from %s', (_, tarneebLog, heard) => {
    expect(talk({ phase: 'hand-over', lastHand }, { tarneebLog })).toMatchObject(heard);
  });

  test('the last six hands that were played', () => {
    // The first number of each entry is its position, from 0 to 7. The passed deal at the end is
    // dropped first, and the last six of the rest are 2 to 7.
    const log = Array.from({ length: 8 }, (__, at) => logged({ delta: [at, 0] }));
    expect(talk({}, { tarneebLog: [...log, passed] })?.recent?.map(([us]) => us)).toEqual([
      2, 3, 4, 5, 6, 7,
    ]);
  });
});
