/*
 * Exercises the matching of reply names through tables of saved and typed pairs, in Latin and
 * Arabic script. The first two tables mirror each other: pairs that must count as one person, and
 * near misses that must not. The later ones cover the looser rule for profile names, the counting
 * of people in one text, and names without letters or digits. A change to the matching that
 * loosens one table tends to break its counterpart.
 */
import {
  adultsNamed,
  countNamed,
  isNamedInBoth,
  isOtherPerson,
  isProfileCorrected,
} from './other-person';

test.each([
  ['the name in capitals', 'huda', 'HUDA '],
  ['company', 'Huda', 'Huda and Karim'],
  ['company before it', 'Huda', 'Karim & Huda'],
  ['Arabic company', 'هدى', 'هدى وكريم'],
  ['her husband before her', 'أم محمد', 'أبو محمد وأم محمد'],
  ['company that has left', 'Huda & Karim', 'Huda'],
  ['a family name', 'Huda', 'Huda Khatib'],
  ['a whole family name', 'Huda K.', 'Huda Khatib'],
  ['a corrected family name', 'Huda Khatip', 'Huda Khatib'],
  ['another spelling', 'Mohamed', 'Mohammed Ali'],
  ['another script', 'Huda', 'هدى'],
  ['a nickname', 'Huda', 'Huda (Dudu) 🌸'],
  ['a blank', 'عبدالله', 'عبد الله'],
  ['a family name after that of his father', 'محمد وليد', 'محمد وليد الخطيب'],
  ['a family name after “father of”', 'أبو وليد', 'أبو وليد الخطيب'],
  ['another sign', '🌸', '🌸 '],
])('%s leaves a reply with its person: %s → %s', (_what, saved, typed) => {
  expect(isOtherPerson(saved, typed)).toBe(false);
});

// Order matters in these pairs: the first person saved owns the reply. “Huda & Karim” may
// therefore become “Huda”, as above, but not “Karim”.
test.each([
  ['Huda', 'Karim'],
  ['محمد', 'أحمد'],
  ['Rana', 'Rama'],
  ['هادي', 'هنادي'],
  ['زين', 'زينب'],
  ['أمل', 'آمال'],
  ['Lnia', 'Lina'],
  ['Samer', 'Samir'],
  ['Toto', 'Tito'],
  ['Ali', 'Alia'],
  ['Lina', 'Lana'],
  ['سامر', 'سامرة'],
  ['محمد علي', 'محمد حسن'],
  ['محمد وليد', 'محمد وسيم'],
  ['محمد واصف', 'محمد وصفي'],
  ['محمد ١', 'محمد ٢'],
  ['محمد', 'محمد 2'],
  ['Karim', 'Abu Karim'],
  ['Abu Karim', 'Karim'],
  ['أبو وليد', 'أبو وسيم'],
  ['بو وليد', 'بو وسيم'],
  ['عبد الحليم', 'عبد الحفيظ'],
  ['Abd al-Halim', 'Abd al-Hakim'],
  ['هدى', 'أم هدى'],
  ['Huda', 'Huda’s mom'],
  ['Huda', 'Hudas Mutter'],
  ['Huda & Karim', 'Karim'],
  ['Huda', '🌸'],
])('the reply of %s is not that of %s', (saved, typed) => {
  expect(isOtherPerson(saved, typed)).toBe(true);
});

// “Lnia” against “Lina” is another person in the table above, but a corrected profile here, since
// two letters have changed places. Samer and Samir stay apart because both are known names. “Lina
// + 1” counts as two, so the numbers of people differ.
test.each([
  ['Lnia', 'Lina', true],
  ['Lnia Khatib', 'Lina Khatib', true],
  ['Lina', 'Lina K.', true],
  ['Samer', 'Samir', false],
  ['Lina', 'Salma', false],
  ['Lina', 'Lina & Karim', false],
  ['Lina', 'Lina + 1', false],
])('a profile with the name %s takes over %s: %s', (profile, reply, follows) => {
  expect(isProfileCorrected(profile, reply)).toBe(follows);
});

test.each([
  ['كريم وهدى', 2],
  ['كريم و هدى', 2],
  ['أبو وليد وأم وليد', 2],
  ['محمد وليد', 1],
  ['Abu Karim, Huda und Sara', 3],
])('%s are %i', (names, count) => expect(countNamed(names)).toBe(count));

// The last two are short vowels and a voice mark, written as letters of their own.
test.each(['ـ', '-', '🌸', '\uFE70', '\uFF9E'])('%j is a name without a person’s words', (sign) => {
  // A sign yields no words, so there is no owner to compare and the answer falls to “another
  // person”.
  expect(isOtherPerson(sign, 'Lina')).toBe(true);
  expect(isOtherPerson('Lina', sign)).toBe(true);
  // The shared sign must not link Lina's text with Omar's.
  expect(isNamedInBoth(`Lina, ${sign}`, `Omar, ${sign}`)).toBe(false);
  expect(adultsNamed(`Lina, ${sign}`)).toEqual(['Lina']);
});
