import { AVATAR_NAMES, indexAvatarNames, normalizeAvatarName } from './avatar-names';
import {
  avatarIdFromIndex,
  avatarIndexFromId,
  FEMININE_FACES,
  MASCULINE_FACES,
  suggestAvatar,
} from './avatars';

test('faces are counted from 1 in records and from 0 on the device', () => {
  expect([0, 41, 42, -1, 1.5, '3'].map(avatarIdFromIndex)).toEqual([1, 42, 1, 1, 1, 1]);
  expect([1, 42, 0, 43, 2.5, '3'].map(avatarIndexFromId)).toEqual([0, 41, 0, 0, 0, 0]);
});

test.each([
  ['  ÉLAN-d’Or  ', 'elan d or'],
  ['   ', ''],
  ['\u0622\u0640\u0640\u0640\u0628', '\u0627\u0628'],
  ['\u0671\u0644\u0649', '\u0627\u0644\u064a'],
  ['\u2067مُحَمَّد\u2069\u00a0\u200fعلي', 'محمد علي'],
])('the name %j is compared as %j', (name, folded) =>
  expect(normalizeAvatarName(name)).toBe(folded),
);

test('all spellings of a name get the same face, from those that fit the name', () => {
  for (const [presentation, faces] of [
    ['masculine', MASCULINE_FACES],
    ['feminine', FEMININE_FACES],
  ] as const) {
    for (const entry of AVATAR_NAMES[presentation]) {
      const spellings = entry.split('|').flatMap((name) => [name, `\u202b${name} Haddad`]);
      const [face, ...others] = new Set(spellings.map((name) => suggestAvatar(name)));
      expect(faces).toContain(face);
      expect(others).toEqual([]);
    }
  }
});

test.each<[string, Parameters<typeof suggestAvatar>[1], number]>([
  ['abc', undefined, 6],
  ['  ', {}, 38],
  ['ahmad', { chosenAvatarId: 7 }, 7],
  ['abc', { chosenAvatarId: 43, fallbackAvatarId: 0 }, 6],
  ['abc', { fallbackAvatarId: 9 }, 9],
  ['Nour', { fallbackAvatarId: 9 }, 9],
  ['Nour Eddine', { fallbackAvatarId: 9 }, suggestAvatar('noureddine')],
  ['Lina', { chosenAvatarId: 0, fallbackAvatarId: 2 }, suggestAvatar('لينا')],
  ['Uncle Ahmad', { fallbackAvatarId: 9 }, 9],
])('the name %j with the options %j gets face %i', (name, wishes, face) => {
  expect(suggestAvatar(name, wishes)).toBe(face);
});

test('the table of names is complete, and no spelling stands in it twice', () => {
  const sizes = Object.values(AVATAR_NAMES).map((entries) => [
    entries.length,
    entries.flatMap((entry) => entry.split('|')).length,
  ]);
  expect(sizes).toEqual([
    [40, 128],
    [29, 96],
    [14, 42],
  ]);
  const twice = { masculine: ['omar|عمر'], feminine: ['lina|لينا'], unrestricted: ['nour|عُمر'] };
  expect(() => indexAvatarNames(twice)).toThrow('Duplicate avatar name alias: عمر');
});
