/*
 * Checks that the house rules, their validation and the options offered in setup agree with each
 * other. The first test goes through every game, mode and visible option; the second tries single
 * changes to the default rules and then a mix that belongs to no option.
 */
import { SHEET_GAMES, type SheetGame } from '@/contracts/results';

import { GAME_SHAPES, type SheetMode } from './games';
import { defaultRules, validRules } from './house-rules';
import { ruleChoice, visibleRules, withOption } from './rule-choices';

test('the default rules are the popular options, and every option is valid', () => {
  for (const game of SHEET_GAMES) {
    const rules = defaultRules(game);
    for (const mode of GAME_SHAPES[game].modes) {
      expect(validRules(game, mode, rules)).toBe(true);
      for (const rule of visibleRules(game, mode)) {
        expect(ruleChoice(rules, rule)).toMatchObject({ popular: true });
        for (const option of rule.options) {
          expect(validRules(game, mode, withOption(rules, option))).toBe(true);
        }
      }
    }
  }
  // How teams score is no choice when everybody plays alone.
  expect(visibleRules('trix', 'solo').map(({ key }) => key)).toEqual(['values', 'doubling']);
});

test('invalid rules are refused, and valid ones need not match an option', () => {
  // Each case lists only what differs from the defaults. A king that costs ten more is valid
  // together with a last ladder place that pays ten more, while a changed diamond alone is
  // refused.
  const cases: [SheetGame, SheetMode, object, boolean][] = [
    ['trix', 'solo', { teamScoring: 'worstLoses' }, false],
    ['trix', 'teams', { teamScoring: 'worstLoses' }, true],
    ['trix', 'solo', { diamond: -15 }, false],
    ['trix', 'solo', { king: -85, ladder: [200, 150, 100, 60] }, true],
    ['trix', 'solo', { ladder: [200, 150, 150] }, false],
    ['tarneeb', 'teams', { target: 32 }, false],
    ['fortyone', 'solo', { minimumTotalValue: 12 }, false],
    ['baloot', 'teams', { target: 0 }, false],
    ['uno', 'solo', { target: 10_000 }, false],
    ['other', 'solo', { target: 99_999 }, true],
    ['other', 'solo', { target: 100_000 }, false],
    ['other', 'solo', { extra: 1 }, false],
    ['other', 'solo', { game: 'uno' }, false],
  ];
  for (const [game, mode, change, valid] of cases) {
    const rules = { ...defaultRules(game), ...change };
    // The game and the change are compared as well, so that a failure shows which case it was.
    expect([game, change, validRules(game, mode, rules)]).toEqual([game, change, valid]);
  }
  const [values] = visibleRules('trix', 'solo');
  const halfway = withOption(defaultRules('trix'), {
    ...values.options[0],
    patch: { diamond: -15 },
  });
  expect(ruleChoice(halfway, values)).toBeNull();
  // Choosing an option must also replace the odd diamond value, or the rules would still match
  // nothing.
  expect(ruleChoice(withOption(halfway, values.options[1]), values)?.copy).toBe(
    'rule.trix.values.swapped',
  );
});
