/*
 * Plays the memory game through its screen, as a player would: by pressing buttons found by their
 * accessible names. Timers are fake, so the tests move the clock themselves, and a fixed
 * `Math.random` makes the deal predictable. `pairs` repeats that deal with the rules to learn
 * where the matching cards lie, and `turn` taps them. The cases cover the setup form, the time
 * cards stay open, leaving, stray taps, the clock and the history.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { BackHandler, type GestureResponderEvent } from 'react-native';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import { touchPause } from '@/platform/touch-pause';

import { MemoryGame } from './MemoryGame';
import { createMemory } from './rules';

const onExit = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // Every game is dealt the same cards.
  jest.spyOn(Math, 'random').mockReturnValue(0.4);
});

const wait = (time = 0) => act(() => jest.advanceTimersByTimeAsync(time));
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * A card's name is its position, followed by a picture number once it is face up. The pattern has
 * to end after the position, or card 1 would also match 10 to 19.
 */
const card = (position: number) =>
  screen.getByRole('button', { name: new RegExp(`^${position + 1}($| · \\d+$)`) });
const faceUp = () => screen.queryAllByRole('button', { name: /^\d+ · \d+$/ }).length;

/** Returns the two positions of each pair. */
function pairs(): number[][] {
  // Uses the same constant as the mocked `Math.random`; with another value the positions would not
  // match the cards on the screen.
  const { cards } = createMemory(() => 0.4);
  return [...new Set(cards)].map((picture) =>
    [...cards.keys()].filter((position) => cards[position] === picture),
  );
}

function turn(...positions: number[]) {
  for (const position of positions) fireEvent.press(card(position));
}

test('the deck "Occasions" offers no ten pairs, and two players need different names', () => {
  render(<MemoryGame duel lang="en" onExit={onExit} />);
  press('10 · pairs');
  press('Occasions');
  expect(screen.getByRole('button', { selected: true, name: '8 · pairs' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: '10 · pairs' })).toBeNull();

  fireEvent.changeText(screen.getByLabelText('Player 1'), 'Rima');
  fireEvent.changeText(screen.getByLabelText('Player 2'), 'rima');
  press("Let's play");
  expect(screen.getByRole('alert')).toHaveTextContent(/different player names/);

  fireEvent.changeText(screen.getByLabelText('Player 2'), 'Sami');
  press("Let's play");
  expect(screen.queryByRole('alert')).toBeNull();
  // Eight pairs make 16 cards, all face down, so their names are bare numbers.
  expect(screen.getAllByRole('button', { name: /^\d+$/ })).toHaveLength(16);
});

test('two cards that do not match stay face up for 900 ms, unless a new game is dealt', async () => {
  render(<MemoryGame lang="en" onExit={onExit} />);
  press("Let's play");
  const [[first], [second], [third]] = pairs();
  // The third tap comes while two cards are open and must do nothing, so two stay face up.
  turn(first, second, third);
  expect(faceUp()).toBe(2);
  await wait(899);
  expect(faceUp()).toBe(2);
  await wait(1);
  expect(faceUp()).toBe(0);

  turn(first, second);
  await wait(500);
  press('Play again');
  turn(first);
  // The first deal's cards would have been turned back 400 ms after the new deal. Waiting 500 ms
  // passes that moment, and the card opened in the new game has to stay up.
  await wait(500);
  expect(faceUp()).toBe(1);
});

test('after the first move, the app asks before a player leaves, also with the back key', () => {
  let pressBackKey = () => false;
  const remove = jest.fn();
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_, listener) => {
    pressBackKey = listener as () => boolean;
    return { remove };
  });
  render(<MemoryGame lang="en" onExit={onExit} />);
  press("Let's play");
  // Nothing has been played yet, so the first press leaves without asking.
  press('Back to games');
  expect(onExit).toHaveBeenCalledTimes(1);

  const [[first], [second]] = pairs();
  turn(first, second);
  press('Back to games');
  expect(screen.getByText('Leave this game?')).toBeOnTheScreen();
  press('Keep playing');
  // Returning true tells React Native that the key was handled, so the system does not close the
  // screen itself.
  act(() => void expect(pressBackKey()).toBe(true));
  expect(screen.getByText('Leave this game?')).toBeOnTheScreen();
  expect(onExit).toHaveBeenCalledTimes(1);
  // With the question already open, this button confirms leaving.
  press('Back to games');
  expect(onExit).toHaveBeenCalledTimes(2);
});

test('a slow second tap on the last card does not begin a new game', async () => {
  const isIgnored = () => {
    const nativeEvent = { pageX: 100, pageY: 440 };
    return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  };
  render(<MemoryGame lang="en" onExit={onExit} />);
  press("Let's play");
  const cards = pairs().flat();
  turn(...cards.slice(0, -1));
  await wait(1000);
  // The pause from earlier taps is over by now, so the touch ignored below can only be due to the
  // last card.
  expect(isIgnored()).toBe(false);
  turn(cards.at(-1)!);
  await wait(600);
  expect(isIgnored()).toBe(true);
});

test('the clock stops at the last pair, and only a game for two enters the history', async () => {
  const { unmount } = render(<MemoryGame lang="en" onExit={onExit} />);
  press("Let's play");
  await wait(65_000);
  // The fake clock does not move while the pairs are turned, so the time stays at 65 seconds, or
  // 1:05. The 5 seconds after the last pair must not be added.
  for (const pair of pairs()) turn(...pair);
  await wait(5000);
  expect(screen.getByText('Every pair found!')).toBeOnTheScreen();
  expect(screen.getByText('Time: 1:05')).toBeOnTheScreen();
  press('Play again');
  expect(screen.getByText('Time: 0:00')).toBeOnTheScreen();
  unmount();

  render(<MemoryGame duel lang="en" onExit={onExit} />);
  fireEvent.changeText(screen.getByLabelText('Player 1'), 'Rima');
  fireEvent.changeText(screen.getByLabelText('Player 2'), 'Sami');
  press("Let's play");
  const [first, second, ...others] = pairs();
  // Rima opens two different cards and loses the turn. After the 900 ms Sami finds all six pairs
  // in a row, since a match lets the same player go on.
  turn(first[0], second[0]);
  await wait(900);
  for (const pair of [first, second, ...others]) turn(...pair);
  await wait();
  expect(screen.getByRole('heading', { name: /^Winner: .*Sami/ })).toBeOnTheScreen();
  const results = await readGameHistory(await openGameHistory());
  // The history holds one game although two were finished, as the one for a single player is not
  // entered.
  expect(results.map(({ players }) => players.map(({ name, score }) => [name, score]))).toEqual([
    [
      ['Rima', 0],
      ['Sami', 6],
    ],
  ]);
});
