/*
 * Checks the rules for questions that players write: which fault a new one has, how the two games
 * share one list, and what is left of a damaged stored list. The small helpers build questions
 * without an id, as they are before being added, and `kept` turns them into stored ones.
 */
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

// The columns are the expected fault, the new question and the list it would join. Length counts
// whole code points: 90 emoji pass, although they take 180 UTF-16 units. An empty field is
// reported before a long one, as the pair with 91 letters and a blank shows.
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
  // These use the words of a religious expression for something else.
  [null, who('مين فينا أول واحد بينطّ بالبركة؟', 'ar')],
  [null, who('مين فينا بينام جنب بركة السباحة؟', 'ar')],
  [null, who('مين فينا بيحكي أكتر من عبد الله كريم؟', 'ar')],
  [null, who('Who would keep a praying mantis?')],
  [null, who('Wer lässt die Kirche im Dorf?', 'de')],
  [null, who('Wie laat de kerk in het midden?', 'nl')],
  [null, who('Qui dit toujours « je t’en prie » ?', 'fr')],
  [null, who('Qui se fait prier pour chanter ? Je vous en prie, dites-le.', 'fr')],
  ['banned', who('مين فينا بيقول «بالبركة، والله العظيم»؟', 'ar')],
  ['banned', who('مين فينا بيته كله بركة؟', 'ar')],
  ['banned', who('Qui prie le soir ? Dis-le, je t’en prie.', 'fr')],
  ['banned', who('Wer geht in die Kirche im Dorf?', 'de')],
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
  // Of these 61 entries, 60 belong to "who" and one to "two", so only the first game is full.
  const list = [
    kept(who('First?')),
    kept(two('Tea', 'Coffee')),
    ...Array.from({ length: 59 }, (_, place) => kept(who(`Question ${place}?`), place)),
  ];
  expect(checkQuestion(who('One more?'), list)).toEqual({ ok: false, reason: 'full' });
  expect(checkQuestion(two('Sun', 'Rain'), list)).toEqual({ ok: true });
  // The number comes from the place in the common list, which is 1 here, and not from the place
  // among the questions of one game.
  expect(customIndices(list, 'two')).toEqual([CUSTOM_BASE + 1]);
  expect(customAt(list, CUSTOM_BASE + 1)).toMatchObject({ text: 'Tea' });
  // One number lies below the custom range and the other beyond the end of the list.
  expect([customAt(list, CUSTOM_BASE - 1), customAt(list, CUSTOM_BASE + 99)]).toEqual([null, null]);
});

test('an invalid question in the stored list does not affect the others', () => {
  const good = kept(two('Tea', 'Coffee'));
  // The faults are a blank second option, an unsupported language, two values that are no objects,
  // and missing fields.
  const stored = [good, { ...good, second: ' ' }, { ...good, locale: 'es' }, null, 7, { id: 'x' }];
  expect(parseStored(JSON.stringify(stored))).toEqual([good]);
  // Some of these texts cannot be parsed, while `{}` and `5` can but are no lists.
  for (const text of [null, '', '{}', '{', '5']) expect(parseStored(text)).toEqual([]);
});
