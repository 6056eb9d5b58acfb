import { AVATAR_NAMES, indexAvatarNames, normalizeAvatarName } from './avatar-names';
import {
  avatarIdFromIndex,
  avatarIndexFromId,
  FEMININE_FACES,
  MASCULINE_FACES,
  NEUTRAL_FACES,
  suggestAvatar,
  suggestFace,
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

const faces = {
  masculine: MASCULINE_FACES,
  feminine: FEMININE_FACES,
  neutral: NEUTRAL_FACES,
};

test('all spellings of a name get the same face, from those that fit the name', () => {
  for (const presentation of ['masculine', 'feminine'] as const) {
    for (const entry of AVATAR_NAMES[presentation].trim().split(/,\s*/)) {
      const spellings = entry.split('|').flatMap((name) => [name, `\u202b${name} Haddad`]);
      const [face, ...others] = new Set(spellings.map((name) => suggestAvatar(name)));
      expect(faces[presentation]).toContain(face);
      expect(others).toEqual([]);
    }
  }
});

test.each<[keyof typeof faces, string]>([
  [
    'masculine',
    'أبو محمد, ابومحمد, Abu Mohammad, Abou Fatima, Abo Nour, Abu Lina, بو خالد, أبو شنب',
  ],
  ['feminine', 'أم خالد, Umm Khaled, Om Ahmad, Oum Ali, Um Tarek, Im Elias, أم نور, ام زكي'],
  ['masculine', 'عبد الكريم, عبدالعزيز, Abdelkader, Abdul Hamid, Abd al-Karim, عبدو, علاء الدين'],
  [
    'masculine',
    'أسامه, حمزه, على, Hüseyin, Barış, Jürgen, Juergen, Tom, Jan, Hans-Peter, Jean-Luc',
  ],
  [
    'feminine',
    'فاطمه, ساره, أمل, أميرة, Ayşe, Aslı, Ayşegül, Zoë, Anne-Marie, Andrea, Noémie, Heike',
  ],
  // Each of these is a man's name in one place, and a woman's in another.
  ['neutral', 'Nour, نور, Alaa, علاء, Hanna, Jean, Kim, Robin, Maxime, Deniz, Isa, Sultan, وسام'],
  ['neutral', 'Uncle Ahmad, Grxx, Abu, Umm, Bo, 🌙, '],
])('%s faces are suggested for %s', (kind, names) => {
  for (const name of names.split(', '))
    expect([name, faces[kind]]).toEqual([name, expect.arrayContaining([suggestFace(name)])]);
});

test('fathers who are called after their sons can be told apart', () => {
  const sons = ['محمد', 'أحمد', 'خالد', 'عمر', 'علي', 'حسن', 'حسين', 'محمود', 'إبراهيم', 'يوسف'];
  const seen = new Set(sons.map((name) => suggestAvatar(`أبو ${name}`)));
  expect(seen.size).toBeGreaterThan(7);
});

test('the face of an unknown name stays while it is being typed', () => {
  for (const name of ['Grxx', 'Abu Grxx', 'Umm Grxx']) {
    const start = name.indexOf('G') + 1;
    const typed = Array.from({ length: 4 }, (_, more) => suggestFace(name.slice(0, start + more)));
    expect(new Set(typed).size).toBe(1);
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

test('no spelling stands twice in the table of names', () => {
  const twice = { masculine: 'omar|عمر, ali', feminine: 'lina|لينا', unrestricted: 'nour|عُمر' };
  expect(() => indexAvatarNames(twice)).toThrow('Duplicate avatar name alias: عمر');
});
