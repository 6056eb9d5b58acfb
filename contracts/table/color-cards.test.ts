/*
 * Tests the house rules alone and then inside a whole table view, starting from one valid view and
 * changing single values. The same rules appear twice in that view, in the host's setup and in the
 * running match, so a forbidden combination has to be refused in both places.
 */
import { expectRefusals, withChange } from '@/contracts/test-records';

import { roomColorOutcome, roomColorRules } from './color-cards';
import { colorTable } from './test-views';
import { roomView } from './view';

const { rules } = colorTable.colorTable;

test('house rules need a valid target, and none may be missing or unknown', () => {
  expectRefusals(roomColorRules, rules, [
    ['target', 49],
    ['target', 2001],
    ['lastCardCall', undefined],
  ]);
  // Both ends of the range are allowed, and null stands for a match of a single round.
  const kept = [50, 2000, null].map((target) => roomColorRules.parse({ ...rules, target }).target);
  expect(kept).toEqual([50, 2000, null]);
  expect(roomColorRules.safeParse({ ...rules, blitz: true }).success).toBe(false);
});

test('rules that allow both stacking and challenging draw cards are refused everywhere', () => {
  const messages = (view: object) => roomView.safeParse(view).error?.issues.map((i) => i.message);
  const refused = ['stacking_and_challenge'];
  // The base rules already allow stacking, so switching on challenges is enough for the conflict.
  expect(messages(withChange(colorTable, ['colorTable.rules.challenge', true]))).toEqual(refused);
  expect(messages(withChange(colorTable, ['colorCards.rules.challenge', true]))).toEqual(refused);

  const challenged = { ...rules, stacking: false, challenge: true };
  expect(roomColorRules.safeParse(challenged).success).toBe(true);
  // Two things are wrong here, but only the target is reported: the check on the combination waits
  // until the fields are valid.
  const wrongTarget = { ...rules, challenge: true, target: 1 };
  expect(roomColorRules.safeParse(wrongTarget).error?.issues).toHaveLength(1);
});

test('a match with a wrong value is refused', () => {
  const { events, history } = colorTable.colorCards;
  // The lists are one entry over their limits of 16 and 100. A card's kind decides its colour: the
  // first card in the hand must have null, the second a real colour.
  expectRefusals(roomView, colorTable, [
    ['colorTable.bots', 'easy'],
    ['colorTable.partners', undefined],
    ['colorCards.events', Array(17).fill(events[0])],
    ['colorCards.history', Array(101).fill(history[0])],
    ['colorCards.round.hand.0.card.color', 'red'],
    ['colorCards.round.hand.1.card.color', null],
    ['colorCards.round.hand.1.card.kind', 'draw-three'],
    ['colorCards.round.top.rank', 10],
    ['colorCards.round.direction', 0],
  ]);
  // There must be two to four places, each from 1 to 4.
  expectRefusals(roomColorOutcome, { match: 1, winners: [2], places: [2, 1], rounds: 1 }, [
    ['places', [1]],
    ['places.0', 5],
  ]);
});
