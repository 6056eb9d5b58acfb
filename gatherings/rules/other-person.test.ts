import { isOtherPerson } from './other-person';

test.each([
  ['the name in capitals', 'huda', 'HUDA '],
  ['company', 'Huda', 'Huda and Karim'],
  ['company before it', 'Huda', 'Karim & Huda'],
  ['Arabic company', 'هدى', 'هدى وكريم'],
  ['her husband before her', 'أم محمد', 'أبو محمد وأم محمد'],
  ['company that has left', 'Huda & Karim', 'Huda'],
  ['a family name', 'Huda', 'Huda Khatib'],
  ['a whole family name', 'Huda K.', 'Huda Khatib'],
  ['a corrected first name', 'Lnia', 'Lina'],
  ['a corrected family name', 'Huda Khatip', 'Huda Khatib'],
  ['another spelling', 'Mohamed', 'Mohammed Ali'],
  ['another script', 'Huda', 'هدى'],
  ['a nickname', 'Huda', 'Huda (Dudu) 🌸'],
  ['a blank', 'عبدالله', 'عبد الله'],
  ['a family name after “father of”', 'أبو وليد', 'أبو وليد الخطيب'],
  ['another sign', '🌸', '🌸 '],
])('%s leaves a reply with its person: %s → %s', (_what, saved, typed) => {
  expect(isOtherPerson(saved, typed)).toBe(false);
});

test.each([
  ['Huda', 'Karim'],
  ['محمد', 'أحمد'],
  ['Samer', 'Samir'],
  ['Toto', 'Tito'],
  ['Ali', 'Alia'],
  ['Lina', 'Lana'],
  ['سامر', 'سامرة'],
  ['محمد علي', 'محمد حسن'],
  ['Karim', 'Abu Karim'],
  ['Abu Karim', 'Karim'],
  ['أبو وليد', 'أبو وسيم'],
  ['عبد الحليم', 'عبد الحفيظ'],
  ['هدى', 'أم هدى'],
  ['Huda', 'Huda’s mom'],
  ['Huda', 'Hudas Mutter'],
  ['Huda & Karim', 'Karim'],
  ['Huda', '🌸'],
])('the reply of %s is not that of %s', (saved, typed) => {
  expect(isOtherPerson(saved, typed)).toBe(true);
});
