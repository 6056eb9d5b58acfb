/*
 * Checks the way from a typed name to a face. The name is folded to a comparable form and looked
 * up in the table of names; the kind found there selects a list of faces, and a hash selects the
 * place in that list. suggestFace adds a neutral fallback and hands over to suggestAvatar, and
 * freeFace moves on from the result when that face is taken.
 */
import { AVATAR_NAMES, indexAvatarNames, normalizeAvatarName } from './avatar-names';
import {
  ALL_FACES,
  avatarIdFromIndex,
  avatarIndexFromId,
  FEMININE_FACES,
  freeFace,
  MASCULINE_FACES,
  NEUTRAL_FACES,
  suggestAvatar,
  suggestFace,
} from './avatars';

// Index 41 becomes id 42, the last one, while index 42 is out of range and gives id 1. Fractions
// and numeric strings count as out of range, too.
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
  const faces = {
    masculine: MASCULINE_FACES,
    feminine: FEMININE_FACES,
    // Without a headscarf, a keffiyeh or a fez.
    masculineAnywhere: [2, 4, 8, 12, 20, 22, 26, 28, 30, 32, 34, 36, 37, 42],
    feminineAnywhere: [7, 13, 19, 27, 31, 33, 38, 41],
  };
  // The lists without coverings are written out above, so a change to COVERED_FACES has to be
  // repeated there.
  for (const presentation of Object.keys(faces) as (keyof typeof faces)[]) {
    // Commas separate the names, and "|" separates the spellings of one name.
    for (const entry of AVATAR_NAMES[presentation].trim().split(/,\s*/)) {
      const spellings = entry.split('|').flatMap((name) => [name, `\u202b${name} Haddad`]);
      // The set keeps one copy of each face, so `others` is empty exactly when all spellings
      // agree.
      const [face, ...others] = new Set(spellings.map((name) => suggestAvatar(name)));
      expect(faces[presentation]).toContain(face);
      expect(others).toEqual([]);
    }
  }
});

test.each([
  ['man', 'أبو محمد, ابومحمد, Abu Mohammad, Abou Fatima, Abo Nour, Abu Lina, بو خالد, أبو شنب'],
  ['woman', 'أم خالد, Umm Khaled, Om Ahmad, Oum Ali, Um Tarek, Im Elias, أم نور, ام زكي'],
  ['man', 'عبد الكريم, عبدالعزيز, Abdelkader, Abdul Hamid, Abd al-Karim, عبدو, علاء الدين'],
  ['man', 'أسامه, حمزه, على, Hüseyin, Barış, Jürgen, Juergen, Tom, Jan, Hans-Peter, Jean-Luc'],
  ['woman', 'فاطمه, ساره, أمل, أميرة, Ayşe, Aslı, Ayşegül, Zoë, Anne-Marie, Noémie, Heike'],
  ['man', 'Omar🔥, 🎲 Sami, (Karim), rami_91'],
  ['woman', 'Lina🌹, 👑 Huda, "أم عمر", Sara.K'],
  ['man or woman', "Ali’s mom, Adam's wife, Lina's dad, Ali،سارة"],
  // Each of these is a man's name in one place, and a woman's in another.
  ['man or woman', 'Nour, نور, Alaa, علاء, Hanna, Jean, Kim, Robin, Maxime, Deniz, Isa, وسام'],
  ['man or woman', 'Uncle Ahmad, Grxx, Abu, Umm, Bo, 🌙, '],
])('a face that suits a %s is suggested for %s', (person, names) => {
  // The three lists share no face, so their order here does not matter. A face in none of them,
  // such as 3, gives false and fails the test.
  const whose = (face: number) =>
    (MASCULINE_FACES.includes(face) && 'man') ||
    (FEMININE_FACES.includes(face) && 'woman') ||
    (NEUTRAL_FACES.includes(face) && 'man or woman');
  // An Arabic comma does not split, so "Ali،سارة" stays one name, and the trailing separator of
  // the last row adds an empty one.
  for (const name of names.split(', ')) {
    expect([name, whose(suggestFace(name))]).toEqual([name, person]);
  }
});

test('fathers who are called after their sons can be told apart', () => {
  const sons = ['محمد', 'أحمد', 'خالد', 'عمر', 'علي', 'حسن', 'حسين', 'محمود', 'إبراهيم', 'يوسف'];
  const seen = new Set(sons.map((name) => suggestAvatar(`أبو ${name}`)));
  // Two sons may hash to the same face, so ten names need only eight different ones.
  expect(seen.size).toBeGreaterThan(7);
});

test('the face of an unknown name stays while it is being typed', () => {
  for (const name of ['Grxx', 'Abu Grxx', 'Umm Grxx']) {
    // For "Abu Grxx" this is 5, so the typed texts run from "Abu G" to the full name.
    const start = name.indexOf('G') + 1;
    const typed = Array.from({ length: 4 }, (_, more) => suggestFace(name.slice(0, start + more)));
    expect(new Set(typed).size).toBe(1);
  }
});

// Ids 43 and 0 are ignored like missing wishes, so "abc" gets 6 again. A valid fallback counts for
// "Nour", which fits both, but not for "Nour Eddine" or "Lina", whose kind is known.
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

test('namesakes get different faces of one kind, as long as there are any', () => {
  for (const [name, kind] of [
    ['محمد', MASCULINE_FACES],
    ['Huda', FEMININE_FACES],
  ] as const) {
    const taken: number[] = [];
    // There are just eight feminine faces without a covering, so a ninth namesake could get a
    // repeated one.
    for (let namesake = 0; namesake < 8; namesake += 1) {
      taken.push(freeFace(suggestFace(name), taken));
    }
    expect(new Set(taken).size).toBe(8);
    expect(kind).toEqual(expect.arrayContaining(taken));
  }
  // With every face taken, the suggested one is returned again.
  expect(freeFace(5, ALL_FACES)).toBe(5);
});

test('no spelling stands twice in the table of names', () => {
  const twice = { ...AVATAR_NAMES, unrestricted: 'nour|عُمر' };
  // The vowel mark is folded away first, so the error shows the bare form.
  expect(() => indexAvatarNames(twice)).toThrow('Duplicate avatar name alias: عمر');
});
