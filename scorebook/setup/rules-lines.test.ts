/*
 * Checks the English lines for several games, each with its default rules and a few changes laid
 * over them.
 */
import type { SheetGame } from '@/contracts/results';
import type { SheetMode } from '@/scorebook/engine/games';
import { defaultRules, type SheetRules } from '@/scorebook/engine/house-rules';

import { rulesLines } from './rules-lines';

/**
 * Removes the invisible marks that isolate text direction, so that the expected lines can be typed
 * plainly.
 */
const plain = (line: string) => line.replace(/[\u2066-\u2069]/g, '');

test.each<[SheetGame, SheetMode, Partial<SheetRules>, string[]]>([
  [
    'trix',
    'solo',
    { diamond: -15, trick: -10 },
    ['King −75 · Queen −25 · Diamond −15 · Trick −10', 'Doubling allowed'],
  ],
  [
    'trix',
    'teams',
    {},
    [
      'King −75 · Queen −25 · Diamond −10 · Trick −15',
      'Doubling allowed',
      'Team score: both partners added',
    ],
  ],
  ['other', 'solo', {}, ['No target · finish when you like', 'Highest wins']],
  ['other', 'teams', { target: 120, lowerWins: true }, ['To 120', 'Lowest wins']],
  // No option stands for this target.
  ['baloot', 'teams', { target: 200 }, []],
])('the rules of %s %s with %j', (game, mode, rules, lines) => {
  // The cast is needed because spreading partial rules loses the link between a game and its own
  // fields.
  const all = { ...defaultRules(game), ...rules } as SheetRules;
  expect(rulesLines(game, mode, all, 'en').map(plain)).toEqual(lines);
});
