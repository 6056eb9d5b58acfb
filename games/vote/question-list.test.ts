/*
 * Checks the players' question list against an in-memory store, in three situations: plain adding
 * and removing, two lists that share one store, and a store that fails for a while. Lists are
 * loaded before they are edited, and the results are read both from the snapshot and from the
 * stored JSON.
 */
import { MemoryStore } from '@/platform/memory-store';

import { QuestionList } from './question-list';

const question = (text: string) => ({ game: 'who' as const, text, locale: 'en' as const });
const stored = JSON.stringify([{ id: 'who-1-0', ...question('Who was first?') }]);

const texts = (list: QuestionList) => list.snapshot().questions.map(({ text }) => text);

test('added questions are stored, and removed ones are gone', async () => {
  const store = new MemoryStore();
  const list = new QuestionList(
    async () => store,
    () => 7,
  );
  await list.load();
  await list.add(question('Who sings?'));
  await list.add(question('Who hums?'));
  // The clock stands at 7, so the two ids are who-7-0 and who-7-1. Removing the first leaves the
  // second with its id unchanged.
  await list.remove(list.snapshot().questions[0]!);
  const next = new QuestionList(async () => store);
  await next.load();
  expect(next.snapshot().questions).toEqual([{ id: 'who-7-1', ...question('Who hums?') }]);
});

test('two browser tabs do not undo what the other has added or removed', async () => {
  const store = new MemoryStore(new Map([['questions.v1', stored]]));
  const [one, other] = [new QuestionList(async () => store), new QuestionList(async () => store)];
  await Promise.all([one.load(), other.load()]);
  await one.add(question('Who sings?'));
  await one.add(question('Who hums?'));
  await other.add(question('Who dances?'));
  await one.remove(one.snapshot().questions[0]!);
  // Each list had loaded only "Who was first?". The edit by `other` still keeps both additions by
  // `one`, and the removal by `one` brings in "Who dances?".
  expect(texts(one)).toEqual(['Who sings?', 'Who hums?', 'Who dances?']);
  expect(JSON.parse(store.entries.get('questions.v1')!)).toEqual(one.snapshot().questions);
});

test('stored questions survive a failure to read them', async () => {
  const store = new MemoryStore(new Map([['questions.v1', stored]]));
  const list = new QuestionList(async () => store);
  store.failure = new Error('busy');
  await list.load();
  await list.add(question('Who sings?'));
  expect(texts(list)).toEqual(['Who sings?']);
  // Writing here would replace the stored question with a list that lacks it, so the new question
  // stays in memory only.
  expect(store.entries.get('questions.v1')).toBe(stored);

  store.failure = null;
  await list.add(question('Who hums?'));
  // The question added during the failure is put after the stored one, so nothing from either side
  // is lost.
  expect(texts(list)).toEqual(['Who was first?', 'Who sings?', 'Who hums?']);
  expect(JSON.parse(store.entries.get('questions.v1')!)).toHaveLength(3);
});
