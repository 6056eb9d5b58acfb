import {
  checkQuestion,
  CUSTOM_BASE,
  customAt,
  customIndices,
  parseStored,
  type CustomQuestion,
} from './custom-questions';

type New = Omit<CustomQuestion, 'id'>;
const who = (text: string, locale: CustomQuestion['locale'] = 'en'): New => ({
  game: 'who',
  text,
  locale,
});
const two = (text: string, second: string): New => ({ game: 'two', text, second, locale: 'en' });
const kept = (question: New, place = 0): CustomQuestion => ({ id: `q${place}`, ...question });

test.each<[string | null, New, New[]?]>([
  [null, who('😀'.repeat(90))],
  ['long', who('😀'.repeat(91))],
  ['empty', who('  ')],
  ['empty', two('x'.repeat(91), ' ')],
  ['banned', who('Who is quick at PRAYER?')],
  [null, who('Who keeps on spraying perfume?')],
  ['banned', who('مين فينا راح عالـمسجد والمسجد سكّر؟', 'ar')],
  ['banned', who('مين فينا بيقول إِن شاءَ اللهِ كتير؟', 'ar')],
  [null, who('مين فينا ساكن بشارع تمسجد؟', 'ar')],
  // Only expressions of the question's own language are banned: "kerk" is Dutch for "church".
  [null, who('Who likes the name Kerk?')],
  ['duplicate', who(' أمين الصندوق؟ ', 'ar'), [who('امـين الصندوق؟', 'en')]],
  [null, who('Café?'), [who('Cafe?')]],
  [null, two('Tea', 'Coffee'), [two('Tea', 'Milk')]],
])('the fault of a new question is %s (null means none): %j', (reason, question, list = []) => {
  expect(checkQuestion(question, list.map(kept))).toEqual(
    reason ? { ok: false, reason } : { ok: true },
  );
});

test('each of the two games has room for sixty questions, and finds its own in the common list', () => {
  const list = [
    kept(who('First?')),
    kept(two('Tea', 'Coffee')),
    ...Array.from({ length: 59 }, (_, place) => kept(who(`Question ${place}?`), place)),
  ];
  expect(checkQuestion(who('One more?'), list)).toEqual({ ok: false, reason: 'full' });
  expect(checkQuestion(two('Sun', 'Rain'), list)).toEqual({ ok: true });
  expect(customIndices(list, 'two')).toEqual([CUSTOM_BASE + 1]);
  expect(customAt(list, CUSTOM_BASE + 1)).toMatchObject({ text: 'Tea' });
  expect([customAt(list, CUSTOM_BASE - 1), customAt(list, CUSTOM_BASE + 99)]).toEqual([null, null]);
});

test('an invalid question in the stored list does not affect the others', () => {
  const good = kept(two('Tea', 'Coffee'));
  const stored = [good, { ...good, second: ' ' }, { ...good, locale: 'es' }, null, 7, { id: 'x' }];
  expect(parseStored(JSON.stringify(stored))).toEqual([good]);
  for (const text of [null, '', '{}', '{', '5']) expect(parseStored(text)).toEqual([]);
});
