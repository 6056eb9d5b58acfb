/*
 * Plays the writing game through its screen, with typed text and pressed buttons, and checks what
 * reaches the history. The helpers follow the course of a game: `open` renders it, `start` enters
 * the names, and `answerAll` and `guessAll` pass the phone through all three players. The order of
 * the tests matters, because the second one leaves a saved game in its guessing phase, which the
 * last two need.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import { secureStore } from '@/platform/secure-store';

import { writeCopy } from './copy';
import { WriteGame } from './WriteGame';

const names = ['Rima', 'Sami', 'Lina'];
/**
 * A test sets `failure` to make saving the result fail, and clears it to let the next attempt
 * succeed.
 */
const store = secureStore as unknown as { failure: Error | null };

function open(lang: 'en' | 'fr' = 'en') {
  const onExit = jest.fn();
  render(<WriteGame lang={lang} onExit={onExit} onStep={jest.fn()} />);
  return onExit;
}

/** Presses the last button with this name: a player can appear in the answers above, too. */
async function press(name: string) {
  // Waits for an enabled button, because the game disables its buttons while it is busy.
  const buttons = await screen.findAllByRole('button', { name, disabled: false });
  fireEvent.press(buttons.at(-1)!);
}
const pressId = async (id: string) => {
  await waitFor(() => expect(screen.getByTestId(id)).toBeEnabled());
  fireEvent.press(screen.getByTestId(id));
};

async function start() {
  for (const [seat, name] of names.entries()) {
    fireEvent.changeText(await screen.findByLabelText(`Player ${seat + 1}`), name);
  }
  await press("Let's play");
}

/** Waits until the phone is handed to this player, and takes it. */
async function take(name: string) {
  await waitFor(() => expect(screen.getByTestId('write-handoff-player')).toHaveTextContent(name));
  await press('I have the phone');
}

async function answerAll() {
  for (const name of names) {
    await take(name);
    // A player who takes the phone by mistake can see whose answer this will be.
    const answer = await screen.findByLabelText('Your secret answer');
    expect(screen.getByTestId('write-prompt')).toHaveTextContent(name, { exact: false });
    fireEvent.changeText(answer, `by ${name}`);
    await press('Lock my answer');
  }
}

/** All players guess correctly, except Lina, who mixes up the other two. */
async function guessAll() {
  for (const name of names) {
    await take(name);
    const others = names.filter((other) => other !== name);
    for (const other of others) {
      await press(`by ${other}`);
      // For Lina, `others` holds Rima and Sami, so the answer by Rima goes to Sami and the other
      // way round: two wrong authors and no points.
      await press(name === 'Lina' ? others.find((one) => one !== other)! : other);
    }
    await press('Lock my answer');
  }
}

test('a game has three rounds, and its result can be saved after a first attempt has failed', async () => {
  open();
  // The name fields are still blank here, so the start is refused.
  await press("Let's play");
  expect(await screen.findByRole('alert')).toHaveTextContent(writeCopy.en.namesError);
  await start();
  for (const next of ['Next round', 'Next round', 'See results']) {
    await answerAll();
    // The failure is in place before the last guesses, yet the round must still be scored and lead
    // to the final scores.
    if (next === 'See results') store.failure = new Error('locked');
    await guessAll();
    await waitFor(() => expect(screen.getByTestId('write-award-0')).toHaveTextContent('+2'));
    expect(screen.getByTestId('write-award-2')).toHaveTextContent('+0');
    await press(next);
  }
  // Rima and Sami earn 2 points in each of three rounds, which makes 6 for both and therefore a
  // tie.
  expect(await screen.findByText('A tie!')).toBeOnTheScreen();
  expect(screen.getByTestId('write-score-1')).toHaveTextContent('6 points');

  await pressId('write-finish');
  expect(await screen.findByText('Your result is ready to save')).toBeOnTheScreen();
  expect(await screen.findByRole('alert')).toHaveTextContent(/Could not save the result/);
  store.failure = null;
  await pressId('write-finish');
  expect(await screen.findByText(writeCopy.en.rules)).toBeOnTheScreen();

  // The failed attempt must not leave an entry of its own: one game gives one result.
  const [result, ...others] = await readGameHistory(await openGameHistory());
  expect(others).toEqual([]);
  expect(result.players.map(({ name, score }) => [name, score])).toEqual([
    ['Rima', 6],
    ['Sami', 6],
    ['Lina', 0],
  ]);
});

test('an empty answer and a guess that names a player twice are refused', async () => {
  open();
  await start();
  await take('Rima');
  fireEvent.changeText(await screen.findByLabelText('Your secret answer'), '   ');
  await press('Lock my answer');
  expect(await screen.findByRole('alert')).toHaveTextContent(writeCopy.en.invalid);
  await press('Back to games');
  await press('Save and return to games');
  // The game was left while Rima was writing. The next `open` therefore finds the phase `write`,
  // but asks for the phone again, which is why `answerAll` can begin with Rima.
  screen.unmount();

  open();
  await pressId('write-resume');
  await answerAll();
  await take('Rima');
  await press('by Sami');
  expect(screen.queryByText('by Rima')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Rima' })).toBeNull();
  await press('Lina');
  await press('by Lina');
  // Both answers now have seat 2 as their author, but two answers need two different seats.
  await press('Lina');
  await press('Lock my answer');
  expect(await screen.findByRole('alert')).toHaveTextContent(writeCopy.en.pickError);
});

test('a reopened game waits for the player whose turn it is, and stays in its language', async () => {
  const onExit = open('fr');
  await pressId('write-resume');
  await waitFor(() => expect(screen.getByTestId('write-handoff-player')).toHaveTextContent('Rima'));
  // The app is in French, but the game was started in English, so its own texts stay English while
  // the buttons around them are French.
  expect(screen.getByText('Who wrote each answer?')).toBeOnTheScreen();
  expect(screen.queryByText('by Sami')).toBeNull();
  await press('J’ai le téléphone');
  expect(await screen.findByText('by Sami')).toBeOnTheScreen();

  await press('Retour aux jeux');
  // The first press only opens the question about leaving, which also takes away the back button.
  // The game is left with `write-keep`.
  expect(onExit).not.toHaveBeenCalled();
  expect(screen.queryByText('Retour aux jeux')).toBeNull();
  await pressId('write-keep');
  expect(onExit).toHaveBeenCalledTimes(1);
});

test('the player can go back while the app offers to resume a saved game', async () => {
  const onExit = open();
  await screen.findByTestId('write-resume');
  // No game is in play until the offer is accepted, so this press leaves at once, without a
  // question.
  await press('Back to games');
  expect(onExit).toHaveBeenCalledTimes(1);
});
