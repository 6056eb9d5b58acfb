/*
 * Checks that removing a custom question through the screen also corrects the record of played
 * questions, which is kept by number. The store is in memory, and the hook and the component are
 * rendered side by side.
 */
import { fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react-native';

import { useQuestionPool } from '@/games/questions/use-question-pool';
import { MemoryStore } from '@/platform/memory-store';

import { customIndices } from './custom-questions';
import { CustomQuestions } from './CustomQuestions';
import { QuestionList } from './question-list';
import { VOTE_START } from './state';

test('a new question counts as new, also if one that was played has been removed', async () => {
  const store = new MemoryStore();
  const questions = new QuestionList(async () => store);
  const add = (text: string) => questions.add({ game: 'who', text, locale: 'en' });
  const numbers = () => customIndices(questions.snapshot().questions, 'who');
  await add('Who sings?');
  await add('Who cooks?');
  const { result: pool } = renderHook(useQuestionPool);
  // Marks an app question, 3, and both custom ones as played.
  await waitFor(() => pool.current.remember('who', [3, ...numbers()]));

  const custom = questions.snapshot().questions;
  const props = { lang: 'en', onChange: jest.fn(), vote: VOTE_START } as const;
  render(<CustomQuestions {...props} custom={custom} questions={questions} />);
  fireEvent.press(screen.getByRole('button', { name: /Who sings/ }));
  await waitFor(() => expect(numbers()).toHaveLength(1));
  await add('Who drives?');
  const [cooks] = numbers();
  // "Who cooks?" has moved to the removed question's number. Had its old number stayed on record,
  // "Who drives?" would take it over and count as played.
  await waitFor(() => expect(pool.current.seen('who')).toEqual([3, cooks]));
});
