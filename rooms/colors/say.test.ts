/*
 * Pins the sentences that the table shows about cards, moves, turns and house rules. The English
 * ones are compared without their direction marks; the Arabic test keeps the marks, because their
 * position is what it checks.
 */
import { colorCardsCopy } from './copy';
import { colorCardName, eventText, fillSigned, rulesOffText, rulesText, turnText } from './say';
import { card, colorEvent, colorView } from './test-view';

const { en, ar } = colorCardsCopy;
/**
 * Strips the isolating marks U+2066 to U+2069. A null text comes out as undefined, which is why
 * the test of the turn line adds `?? null`.
 */
const plain = (text: string | null) => text?.replace(/[\u2066-\u2069]/g, '');
const nameOf = (seat: number) => ['Salma', 'Ziad', 'Lubna', 'Samir'][seat];

test('the plus of a draw card stays before its number in Arabic', () => {
  // `fill` isolates the 4 first, then `fillSigned` wraps the plus and that isolated number
  // together, hence the two closing marks. The +2 is written out in the text itself, so it gets
  // the outer pair only.
  expect(fillSigned(ar.stack, { n: 4 })).toContain(
    '\u2066+\u20684\u2069\u2069 — رد بـ\u2066+2\u2069',
  );
  expect(colorCardName(ar, card('red draw-two'))).toBe('\u2066+2\u2069 أحمر');
});

// Fields that a case leaves out come from `colorEvent`: a play by seat 1, who is Ziad. A wild card
// has no colour of its own, so the chosen one is appended. The last case gives three lines, joined
// by ' · '.
test.each<[string, Parameters<typeof colorEvent>[0], string]>([
  ['a number card', { card: card('red 7') }, 'Ziad played red 7'],
  ['a wild card', { card: card('wild'), color: 'blue' }, 'Ziad played colour change · blue'],
  ['a card played out of turn', { card: card('red 7'), jumpIn: true }, 'Ziad jumped in with red 7'],
  ['one drawn card', { kind: 'draw', draws: [{ seat: 1, count: 1 }] }, 'Ziad drew a card'],
  ['two drawn cards', { kind: 'draw', draws: [{ seat: 1, count: 2 }] }, 'Ziad drew 2'],
  ['a catch', { kind: 'catch', draws: [{ seat: 2, count: 2 }] }, 'Ziad caught Lubna — 2 cards'],
  [
    'a +4 that was a bluff',
    { kind: 'challenge', challengeResult: 'guilty', draws: [{ seat: 0, count: 4 }] },
    'Salma had the colour — 4 cards',
  ],
  [
    'a 7 that swaps hands',
    { card: card('red 7'), declared: true, swap: { seat: 1, with: 3 } },
    'Ziad played red 7 · Ziad: one left! · Ziad and Samir swapped hands',
  ],
])('the table tells the right things about %s', (_, event, text) => {
  expect(plain(eventText(en, colorEvent(event), nameOf))).toBe(text);
});

// Each view is given as the arguments of `colorView`: the changes, then the hand. The "!" makes
// the blue 1 unplayable, and a hand without a legal card turns the line into a request to draw.
test.each<[string, Parameters<typeof colorView>, string | null]>([
  ['a hand with a card that fits', [{}, ['red 1']], 'Your turn — match colour or number'],
  ['a hand without a card that fits', [{}, ['blue 1!']], 'Draw · Your turn'],
  [
    'stacked draws',
    [{ round: { pendingDraw: 4, pendingDrawKind: 'draw-two' } }],
    '+4 on you — answer +2/+4 or draw 4',
  ],
  ["another player's turn", [{ round: { turn: 2 } }], "Lubna's turn"],
  ['the end of the match', [{ phase: 'finished' }], null],
])('the line about the turn is right for %s', (_, view, text) => {
  expect(plain(turnText(en, colorView(...view), nameOf)) ?? null).toBe(text);
});

test('the rules page explains the rules in force and only names the others', () => {
  const flags = { stacking: true, challenge: false, drawUntilPlayable: true, jumpIn: true };
  const { rules } = colorView({ rules: { ...flags, sevenZero: true, lastCardCall: true } });
  expect(plain(rulesText('en', rules).at(-1)!)).toBe('• Length: to 200');
  // Five of the six flags are on, and the scoring and the length add a line each: 5 + 2 = 7. The
  // flag left out is the one that `rulesOffText` names.
  expect(rulesText('en', rules)).toHaveLength(7);
  expect(plain(rulesOffText('en', rules))).toBe('Off: Challenge a +4');
});
