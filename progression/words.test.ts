/*
 * Checks the words that depend on a number, a language or an id, above all the Arabic plurals and
 * what happens with values out of range.
 */
import { BADGE_IDS } from '@/contracts/badge-ids';
import { LOCALES } from '@/contracts/locales';

import { isolate } from './isolate';
import {
  badgeName,
  badgeRule,
  countLabel,
  familyName,
  levelTitle,
  progressionWords,
  resetWhen,
  streakWeeks,
  tierName,
} from './words';

/**
 * Removes the direction marks, so that the Arabic texts can be compared as they read.
 */
const plain = (text: string) => text.replace(/[\u2066\u2069]/g, '');

// Fractions are cut off, so 2.9 counts as 2, and negative numbers and NaN count as 0. Arabic goes
// by the last two digits: 103 takes the plural like 3, but 100 and 11 do not.
test.each([
  [0, '0 أسابيع', '0 weeks', '0 semaine'],
  [1, '1 أسبوع', '1 week', '1 semaine'],
  [2.9, 'أسبوعين', '2 weeks', '2 semaines'],
  [10, '10 أسابيع', '10 weeks', '10 semaines'],
  [11, '11 أسبوع', '11 weeks', '11 semaines'],
  [100, '100 أسبوع', '100 weeks', '100 semaines'],
  [103, '103 أسابيع', '103 weeks', '103 semaines'],
  [-4, '0 أسابيع', '0 weeks', '0 semaine'],
  [Number.NaN, '0 أسابيع', '0 weeks', '0 semaine'],
])('a streak of %p weeks', (weeks, ar, en, fr) => {
  expect(plain(streakWeeks(weeks, 'ar'))).toBe(ar);
  expect([streakWeeks(weeks, 'en'), streakWeeks(weeks, 'fr')]).toEqual([en, fr]);
});

// Never less than one day: -3 reads as 1.
test.each([
  [-3, 'بعد يوم', 'in 1 day', 'in 1 Tag', 'over 1 dag'],
  [2.9, 'بعد يومين', 'in 2 days', 'in 2 Tagen', 'over 2 dagen'],
  [10, 'بعد 10 أيام', 'in 10 days', 'in 10 Tagen', 'over 10 dagen'],
  [11, 'بعد 11 يوم', 'in 11 days', 'in 11 Tagen', 'over 11 dagen'],
])('a board that starts again in %p days', (days, ar, ...others) => {
  expect(plain(resetWhen(days, 'ar'))).toBe(ar);
  expect(['en', 'de', 'nl'].map((lang) => resetWhen(days, lang))).toEqual(others);
});

// Here 2 takes the plural and not the dual, as the number stands above the word.
test('in Arabic, the word below a number of gatherings or games agrees with it', () => {
  const label = (count: number) => countLabel('ar', 'games', count);
  expect([0, 1, 2, 10, 11, 103].map(label)).toEqual([
    'لعبة',
    'لعبة',
    'ألعاب',
    'ألعاب',
    'لعبة',
    'ألعاب',
  ]);
  expect(countLabel('en', 'games', 1)).toBe('Games');
});

// Every plain object inherits `constructor`, so a lookup that did not check for own keys would
// find a function instead of nothing. The Spanish cases expect the English words.
test('an unknown badge shows its id, and unknown families and tiers show nothing', () => {
  expect([badgeName('constructor', 'en'), badgeRule('constructor', 'en')]).toEqual([
    'constructor',
    '',
  ]);
  expect([familyName('social', 'en'), tierName('platinum', 'fr')]).toEqual(['', '']);
  expect([familyName('host', 'es'), badgeRule('loyal-guest', 'es')]).toEqual([
    'Hosting',
    'Attend 10 gatherings.',
  ]);
});

// Tests both sides of a boundary: 4 and 5, 39 and 40.
test('a title holds until the next', () => {
  const titles = [0, 4, 5, 39, 40, 400].map((level) => levelTitle(level, 'en'));
  const { guest, owl, pillar, legend } = progressionWords('en');
  expect(titles).toEqual([guest, guest, owl, pillar, legend, legend]);
});

test('numbers are marked only within Arabic text', () => {
  expect([isolate(3, true), isolate(3, false)]).toEqual(['\u20663\u2069', '3']);
});

test('the rule of a badge has the same numbers in every language', () => {
  // Sorted, because a language may name the numbers in another order.
  const numbers = (text: string) => text.match(/\d+/g)?.sort() ?? [];
  for (const id of BADGE_IDS) {
    const rules = LOCALES.map((lang) => numbers(badgeRule(id, lang)));
    expect(rules).toEqual(LOCALES.map(() => numbers(badgeRule(id, 'en'))));
  }
});
