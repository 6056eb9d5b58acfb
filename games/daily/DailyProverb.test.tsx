/*
 * Plays the rendered daily puzzle through its labels and buttons, against the real puzzle of the
 * current day. The two tests share one store and depend on their order: the first uses up all four
 * guesses, and the second expects to find them there.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Share } from 'react-native';

import { secureStore } from '@/platform/secure-store';

import { DailyProverb } from './DailyProverb';
import { dailyPuzzle, dayKey, lettersOf } from './rules';

const { answer } = dailyPuzzle('en', dayKey());
const { length } = lettersOf(answer);
/**
 * The cast reaches a `failure` field that the store's own type does not offer. While it holds an
 * error, reading the guesses fails.
 */
const store = secureStore as unknown as { failure: Error | null };

const field = () => screen.findByLabelText(`Missing word · ${length}`);

/**
 * The press runs inside an awaited `act`, so that state changes made by promises during the press
 * are applied before the caller looks at the screen.
 */
async function guess(word: string) {
  fireEvent.changeText(await field(), word);
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Try' })));
}

// The refused guess "1" uses up no attempt, so four more guesses still fit after it.
test('after four wrong guesses the answer is shown, and the result can be shared as squares', async () => {
  render(<DailyProverb lang="en" onExit={jest.fn()} />);
  await guess('1');
  expect(await screen.findByRole('alert')).toHaveTextContent(/without numbers/);

  // The first guess is sent with the keyboard's return key.
  fireEvent.changeText(await field(), 'q'.repeat(length));
  fireEvent(await field(), 'submitEditing');
  expect(await screen.findAllByLabelText('q · Not present')).toHaveLength(length);
  // Starts at 1 because the return key has already sent one guess. After round 1 the grid holds
  // two marked rows, after round 3 all four.
  for (let round = 1; round < 4; round += 1) {
    await guess('q'.repeat(length));
    expect(screen.getAllByLabelText('q · Not present')).toHaveLength((round + 1) * length);
  }
  expect(await screen.findByText('No attempts left today')).toBeOnTheScreen();
  expect(screen.getByText(`Answer: ${answer} · 4/4 attempts`)).toBeOnTheScreen();

  const share = jest.spyOn(Share, 'share').mockRejectedValueOnce(new Error('no sheet'));
  fireEvent.press(screen.getByRole('button', { name: 'Share result' }));
  expect(await screen.findByRole('alert')).toHaveTextContent('Could not share. Try again.');
  expect(share.mock.calls[0][0]).toMatchObject({ message: expect.stringContaining(' · X/4\n⬛') });
});

// The first retry happens while the store still fails, which shows that a failed retry leaves the
// grid hidden too.
test('the player cannot guess until the stored guesses have been read', async () => {
  store.failure = new Error('locked');
  render(<DailyProverb lang="en" onExit={jest.fn()} />);
  fireEvent.press(await screen.findByRole('button', { name: 'Try again' }));
  await screen.findByRole('alert');
  expect(screen.queryByTestId('daily-row-0')).toBeNull();
  store.failure = null;
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(await screen.findByText('No attempts left today')).toBeOnTheScreen();
});
