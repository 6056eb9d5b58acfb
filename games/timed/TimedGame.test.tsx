/*
 * Plays the three timed games through the rendered screen, pressing buttons by their labels and
 * moving a fake clock. The device events and the question pool are replaced by mocks, while the
 * rules, word lists and game history are the real ones. The helpers below carry most of the tests:
 * they open a mode, press through several screens and let seconds pass. Expected numbers follow
 * from a turn of 60 seconds and a team game of four rounds.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { LOCALES } from '@/contracts/locales';
import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import { onForeground } from '@/platform/app-state';
import { onBackKey } from '@/platform/back-key';
import { partyCopy } from '@/words/party';
import { timedCopy } from '@/words/timed';

import { charadesTitles } from './charades';
import { forbiddenWords } from './forbidden-words';
import type { TimedMode } from './rules';
import { TimedGame } from './TimedGame';
import { yesnoQuestions } from './yesno-questions';

// The mock keeps the handler that the screen registers, so a test can call it as the device would.
// It returns a function that does nothing, in place of the one that unsubscribes.
jest.mock('@/platform/app-state', () => ({
  onForeground: jest.fn(() => () => undefined),
  watchForeground: () => () => undefined,
}));
jest.mock('@/platform/back-key', () => ({ onBackKey: jest.fn(() => () => undefined) }));

/**
 * Jest lifts mock factories above the imports and lets them use outer variables only when their
 * names begin with "mock". One shared object also keeps the pool identical between renders, which
 * matters because an effect in TimedGame depends on it.
 */
const mockPool = { seen: () => [], remember: jest.fn() };
jest.mock('@/games/questions/use-question-pool', () => ({ useQuestionPool: () => mockPool }));

const onExit = jest.fn();
const onStep = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  // Clearing forgets the recorded calls but keeps the implementations given to the mocks above.
  jest.clearAllMocks();
});
// Puts back the real Math.random after the tests that fix it.
afterEach(() => jest.restoreAllMocks());

const open = (mode: TimedMode) =>
  render(<TimedGame lang="en" mode={mode} onExit={onExit} onStep={onStep} />);
/**
 * Each button is looked up only after the previous press has rendered, so one call can walk
 * through several screens.
 */
const press = (...names: string[]) =>
  names.forEach((name) => fireEvent.press(screen.getByRole('button', { name })));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
const wait = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));
/**
 * Calls the handler registered last, since an earlier one may belong to a previous render.
 */
const putAway = () => act(() => jest.mocked(onForeground).mock.lastCall?.[0](false));
const pressBackKey = () => act(() => jest.mocked(onBackKey).mock.lastCall?.[0]());
/**
 * Gives the first text of the list that is on the screen, or undefined when none is.
 */
const shownOf = (texts: readonly string[]) => texts.find((text) => screen.queryByText(text));

const titleField = () => screen.getByLabelText('Film or series title');

test('charades: a title is drawn or typed, and shown to all at the end of the turn', () => {
  open('charades');
  press("Let's play");
  expect(screen.getByText(/Team Fire.* writes a secret title for .*Team Mint/)).toBeVisible();
  expect(screen.getByText('Round 1 / 4')).toBeVisible();

  press('Save title');
  expect(screen.getByRole('alert')).toHaveTextContent(/Enter a title/);
  press('Draw a title');
  expect(screen.queryByRole('alert')).toBeNull();
  const drawn = charadesTitles.en.find(({ title }) => title === titleField().props.value);
  expect(screen.getByText(`Hint: ${drawn?.hint}`)).toBeVisible();
  type('Film or series title', 'Casablanca');
  expect(screen.queryByText(/^Hint/)).toBeNull();

  press('Save title');
  expect(screen.queryByText('Casablanca')).toBeNull();
  press('I have the phone');
  expect(screen.getByText('Casablanca')).toBeVisible();
  press('Correct — they got it!');
  expect(screen.getByText('+1')).toBeVisible();
  expect(screen.getByText('Casablanca')).toBeVisible();
  press('Next round');
  expect(titleField().props.value).toBe('');
});

test('charades: each draw gives another title, and those not acted out yet come first', () => {
  // With 0 as the random number, a draw takes the first title that is still on offer.
  jest.spyOn(Math, 'random').mockReturnValue(0);
  open('charades');
  press("Let's play");
  const draw = () => {
    press(screen.queryByText(/^Hint/) ? 'Draw another' : 'Draw a title');
    return titleField().props.value as string;
  };
  const playTurn = () =>
    press('Save title', 'I have the phone', 'Correct — they got it!', 'Next round');

  // The first category has only two films in English.
  const first = draw();
  // The title on show is not offered again, so with two films the draws go back and forth: first,
  // second, first.
  const second = draw();
  expect(second).not.toBe(first);
  expect(draw()).toBe(first);
  playTurn();
  // The first film has now been acted out, so the second is the only one on offer. Once it is
  // drawn nothing else is left, and the button is disabled.
  expect(draw()).toBe(second);
  expect(screen.getByRole('button', { name: 'Draw another' })).toBeDisabled();
  playTurn();

  press('Hollywood');
  // The leading space and the small letter are deliberate: a typed title must still count as the
  // listed film.
  type('Film or series title', ' titanic');
  playTurn();
  const films = Array.from({ length: 20 }, draw);
  expect(films).not.toContain('Titanic');
  // Compares each film with the one before it. The first has no predecessor, so it is compared
  // with undefined.
  expect(films.filter((film, turn) => film === films[turn - 1])).toEqual([]);
});

test('a card that the player has hidden stays hidden when the clock runs again', () => {
  open('charades');
  press("Let's play");
  type('Film or series title', 'Casablanca');
  press('Save title', 'I have the phone');
  wait(12);
  press('Hide card');
  putAway();
  // Twelve seconds were played before the phone was put away, so 48 must remain however long the
  // pause lasts.
  wait(600);
  expect(screen.getByText('48')).toBeVisible();
  press('Resume timer');
  expect(screen.queryByText('Casablanca')).toBeNull();
  expect(screen.getByText('48')).toBeVisible();
  press('Show my card');
  expect(screen.getByText('Casablanca')).toBeVisible();
});

test('the forbidden word: every turn has another card, and the result enters the history once', async () => {
  open('banned');
  press("Let's play");
  const words = forbiddenWords.en.map(([word]) => word);
  const seen = [0, 1, 2, 3].map((round) => {
    press('I have the phone');
    const card = shownOf(words);
    // The teams take turns, so two correct rounds give each team one point and the two skips add
    // nothing. That is the score of 1 to 1 expected in the history.
    press(round < 2 ? 'Correct — they got it!' : 'Skip');
    if (round < 3) press('Next round');
    return card;
  });
  expect(new Set(seen).size).toBe(4);
  const places = seen.map((word) => words.indexOf(word!));
  // The pool is told once about all four cards, in the order in which they were played.
  expect(mockPool.remember.mock.calls).toEqual([['banned:en', places, words.length, 4]]);
  const kept = async () =>
    (await readGameHistory(await openGameHistory())).map(({ game, players }) => [
      game,
      players.map(({ score }) => score),
    ]);
  wait(1);
  jest.useRealTimers();
  // An empty asynchronous act lets pending promises settle before the history is read.
  await act(async () => undefined);
  expect(await kept()).toEqual([['banned', [1, 1]]]);
  press('Back to games');
  expect(onExit).toHaveBeenCalledTimes(1);

  press('See results');
  expect(screen.getByText('A tie!')).toBeVisible();
  await act(async () => undefined);
  // Opening the results must not add a second entry for the same game.
  expect(await kept()).toEqual([['banned', [1, 1]]]);
});

test('charades: the next game begins with films that the previous one has not used', () => {
  jest.spyOn(Math, 'random').mockReturnValue(0);
  open('charades');
  const playGame = () => {
    press("Let's play", 'Hollywood');
    return ['Next round', 'Next round', 'Next round', 'See results'].map((onwards) => {
      press('Draw a title');
      const film = titleField().props.value;
      press('Save title', 'I have the phone', 'Skip', onwards);
      return film;
    });
  };
  const films = playGame();
  press('Play again');
  // Two games of four turns give eight different films only if the titles used in the first are
  // remembered after the restart.
  expect(new Set([...films, ...playGame()]).size).toBe(8);
});

test.each(LOCALES)('charades: no title is drawn twice in %s while others are left', (lang) => {
  render(<TimedGame lang={lang} mode="charades" onExit={onExit} onStep={onStep} />);
  const words = timedCopy[lang];
  const { start, ready, next, finish, restart } = partyCopy[lang];
  const drawn: string[] = [];
  // At most 20 titles are drawn, or the whole list if it is shorter. Every fourth round ends a
  // game, so the loop starts a new one whenever the round divides by four.
  for (let round = 0; round < Math.min(20, charadesTitles[lang].length); round += 1) {
    if (round % 4 === 0) press(start);
    press(words.drawTitle);
    drawn.push(screen.getByLabelText(words.secret).props.value);
    press(words.save, ready, words.skip, ...(round % 4 === 3 ? [finish, restart] : [next]));
  }
  expect(new Set(drawn).size).toBe(drawn.length);
});

test('charades: a chosen category stays, also when all its titles were acted out', () => {
  open('charades');
  press("Let's play");
  press('Egyptian films');
  for (let turn = 0; turn < 3; turn += 1) {
    press('Draw a title', 'Save title', 'I have the phone', 'Skip', 'Next round');
  }
  expect(screen.getByRole('button', { name: 'Egyptian films' })).toBeSelected();
});

test('no yes or no: each player gets new questions, and a point for each second without a mistake', () => {
  open('yesno');
  press("Let's play");
  // Both name fields are empty at first, so the game must refuse to start.
  expect(screen.getByRole('alert')).toHaveTextContent(/different player names/);
  type('Player 1', 'Rima');
  type('Player 2', 'Sami');
  press("Let's play", 'I have the phone');

  const questions = yesnoQuestions.en;
  const asked = [shownOf(questions)];
  press('Another question');
  asked.push(shownOf(questions));
  wait(20);
  press('Forbidden word spoken!');
  // The 30 seconds of the dispute do not count: 20 were played, so 40 remain. Waiting 41 then runs
  // past the end, and the score stops at 60.
  wait(30);
  press('Did not say it — resume');
  expect(screen.getByText('40')).toBeVisible();
  wait(41);
  expect(screen.getByText('+60')).toBeVisible();
  const places = asked.map((question) => questions.indexOf(question!));
  expect(mockPool.remember.mock.calls).toEqual([['yesno:en', places, questions.length, 2]]);

  press('Next round', 'I have the phone');
  const fresh = shownOf(questions);
  expect(asked).not.toContain(fresh);
  // As many presses as there are questions show each of them once and end on the one where they
  // began, so the deck starts over after its last question.
  const all = questions.map(() => {
    press('Another question');
    return shownOf(questions);
  });
  expect(new Set(all).size).toBe(questions.length);
  expect(all.at(-1)).toBe(fresh);
  wait(7);
  press('Forbidden word spoken!', 'Said it — end turn');
  expect(screen.getByText('+7')).toBeVisible();
});

test('the back key stops the clock and asks; it stays stopped when the player does not leave', () => {
  open('banned');
  // No game has begun yet, so the question about leaving has no warning of a loss.
  pressBackKey();
  expect(screen.queryByText(/game will be lost/)).toBeNull();
  press('Keep playing', "Let's play", 'I have the phone');
  wait(5);
  pressBackKey();
  expect(screen.getByText('Leave this game?')).toBeVisible();
  expect(screen.getByText(/game will be lost/)).toBeVisible();
  // This is longer than a whole turn, yet 55 seconds must remain after the 5 that were played.
  wait(90);
  press('Keep playing');
  expect(screen.getByText('Timer paused')).toBeVisible();
  expect(screen.getByText('55')).toBeVisible();
  // While a game is under way the first press only asks, and the second one leaves.
  press('Back to games');
  expect(onExit).not.toHaveBeenCalled();
  press('Back to games');
  expect(onExit).toHaveBeenCalledTimes(1);
});
