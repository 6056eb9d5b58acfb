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
  const { hand } = colorView({}, [...sorted].reverse()).round;
  const before = [...hand];
  expect(sortColorHand(hand).map((entry) => entry.card)).toEqual(sorted.map((name) => card(name)));
  expect(hand).toEqual(before);

  const twins = [2, 1].map((copy) => ({ card: card('red 5', copy), legal: copy === 2 }));
  expect(sortColorHand(twins).map((entry) => entry.card.id)).toEqual([
    'colors:red:5:1',
    'colors:red:5:2',
  ]);
});

const swapping = { sevenZero: true };
test.each([
  ['a card that fits', 'red 3', colorView({}, ['red 3', 'red 7']), { kind: 'play' }],
  ['one that does not', 'red 3', colorView({}, ['red 3!']), null],
  ['one of somebody else', 'red 4', colorView({}, ['red 3']), null],
  ['between rounds', 'red 3', colorView({ phase: 'between-rounds' }, ['red 3']), null],
  ['a wild card', 'wild', colorView({ rules: swapping }, ['wild', 'red 3']), { kind: 'color' }],
  [
    'a seven that swaps hands',
    'red 7',
    colorView({ rules: swapping, round: { handCounts: [2, 0, 5, 6] } }, ['red 7', 'red 3']),
    { kind: 'swap', targets: [1, 2, 3] },
  ],
  ['a last seven', 'red 7', colorView({ rules: swapping }, ['red 7']), { kind: 'play' }],
  [
    'a seven without that rule',
    'red 7',
    colorView({ rules: { sevenZero: false } }, ['red 7', 'red 3']),
    { kind: 'play' },
  ],
])('a tap on %s', (_, name, view, intent) => {
  const cardId = card(name).id;
  expect(cardIntent(view, cardId)).toEqual(intent && { ...intent, cardId });
});

test('a play names the colour by its number, and seat 0 too', () => {
  expect(playPayload('a')).toEqual({ cardId: 'a' });
  expect(playPayload('a', { color: 'red' })).toEqual({ cardId: 'a', choice: 0 });
  expect(playPayload('a', { color: 'blue' })).toEqual({ cardId: 'a', choice: 2 });
  expect(playPayload('a', { swapWith: 0 })).toEqual({ cardId: 'a', seat: 0 });
});
