/*
 * Tests the order of a hand, what a tap on a card leads to, and the data sent for a play. The
 * tests name cards in words such as `red 7`, and `!` after a name marks a card that may not be
 * played now.
 */
import { cardIntent, playPayload, sortColorHand } from './hand';
import { card, colorView } from './test-view';

test('the hand is sorted by colour, kind and number, and wild cards stand last', () => {
  const sorted = [
    'red 0',
    'red 9',
    'red skip',
    'red draw-two',
    'yellow reverse',
    'blue 3',
    'green draw-two',
    'wild',
    'wild-draw-four',
  ];
  // The hand starts in reverse, so an unsorted result cannot pass.
  const { hand } = colorView({}, [...sorted].reverse()).round;
  // The copy proves that sorting leaves the view's own array alone.
  const before = [...hand];
  expect(sortColorHand(hand).map((entry) => entry.card)).toEqual(sorted.map((name) => card(name)));
  expect(hand).toEqual(before);

  // Equal cards are ordered by their id, and not by whether they may be played, so they keep their
  // places when that changes.
  const twins = [2, 1].map((copy) => ({ card: card('red 5', copy), legal: copy === 2 }));
  expect(sortColorHand(twins).map((entry) => entry.card.id)).toEqual([
    'colors:red:5:1',
    'colors:red:5:2',
  ]);
});

const swapping = { sevenZero: true };
// In the case of the 7, seat 1 holds no cards and is still a target, while the player's own seat 0
// is not. An intent of null means that the tap does nothing.
test.each([
  ['a card that fits', 'red 3', colorView({}, ['red 3', 'red 7']), { kind: 'play' }],
  ['a card that does not fit', 'red 3', colorView({}, ['red 3!']), null],
  ['a card of another player', 'red 4', colorView({}, ['red 3']), null],
  ['a card between rounds', 'red 3', colorView({ phase: 'between-rounds' }, ['red 3']), null],
  ['a wild card', 'wild', colorView({ rules: swapping }, ['wild', 'red 3']), { kind: 'color' }],
  [
    'a 7 that swaps hands',
    'red 7',
    colorView({ rules: swapping, round: { handCounts: [2, 0, 5, 6] } }, ['red 7', 'red 3']),
    { kind: 'swap', targets: [1, 2, 3] },
  ],
  [
    'a 7 that is the last card',
    'red 7',
    colorView({ rules: swapping }, ['red 7']),
    { kind: 'play' },
  ],
  [
    'a 7 where the rules do not swap hands',
    'red 7',
    colorView({ rules: { sevenZero: false } }, ['red 7', 'red 3']),
    { kind: 'play' },
  ],
])('the right thing follows a tap on %s', (_, name, view, intent) => {
  const cardId = card(name).id;
  expect(cardIntent(view, cardId)).toEqual(intent && { ...intent, cardId });
});

// Red has position 0 and the first seat is 0, so a check for truthy numbers would drop both.
test('a play is sent with the number of the chosen colour or seat, even if it is 0', () => {
  expect(playPayload('a')).toEqual({ cardId: 'a' });
  expect(playPayload('a', { color: 'red' })).toEqual({ cardId: 'a', choice: 0 });
  expect(playPayload('a', { color: 'blue' })).toEqual({ cardId: 'a', choice: 2 });
  expect(playPayload('a', { swapWith: 0 })).toEqual({ cardId: 'a', seat: 0 });
});
