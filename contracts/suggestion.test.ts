/*
 * Checks that a suggestion is trimmed, that a missing credit becomes an empty string, and that
 * values outside the limits are refused.
 */
import { createSuggestionInput } from './suggestion';
import { expectRefusals } from './test-records';

const suggestion = {
  requestId: '11111111-1111-4111-8111-111111111111',
  title: '  سيجة ',
  rules: 'كل واحد يحرّك حجر، واللي يصفّ ثلاثة بيربح.',
  audiences: ['kids', 'family'],
  locale: 'ar',
};

test('a suggestion loses extra blanks, and is refused with a wrong value', () => {
  const { title, credit } = createSuggestionInput.parse(suggestion);
  expect({ title, credit }).toEqual({ title: 'سيجة', credit: '' });

  // Lengths count after trimming, so twenty blanks do not help short rules. The default credit
  // replaces only undefined, so null is refused.
  expectRefusals(createSuggestionInput, suggestion, [
    ['title', ' س '],
    ['rules', `${' '.repeat(20)}بلا قواعد`],
    ['audiences', []],
    ['audiences', ['kids', 'kids']],
    ['audiences', Array(5).fill('kids')],
    ['credit', 'س'.repeat(33)],
    ['credit', null],
  ]);
});
