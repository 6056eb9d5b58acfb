/*
 * Plays ludo on one phone through the whole screen, from names or a saved game to the result in
 * the history. Stores in memory, a queue of die values and fake timers make each run predictable,
 * and a test can make either store fail. Tests that resume must call keep before open, since the
 * saved game is read when the screen opens. Several tests ask whether a tap would be swallowed at
 * a given time, because quick play and accidental double taps pull in opposite directions.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import type { MemoryStore } from '@/platform/memory-store';
import { secureStore } from '@/platform/secure-store';
import { textStore } from '@/platform/text-store';
import { touchPause } from '@/platform/touch-pause';

import { LudoGame } from './LudoGame';
import { ludoOccupancy } from './occupancy';
import { LOCAL_LUDO_SESSION_KEY, type SavedLudo } from './record';
import { HOME, newLudo, YARD } from './rules';

// The real function still does the work; the wrapper only counts how often the pawns are drawn.
jest.mock('./occupancy', () => {
  const occupancy = jest.requireActual('./occupancy');
  return { ...occupancy, ludoOccupancy: jest.fn(occupancy.ludoOccupancy) };
});

/**
 * The first store holds the running game and the second the results. Setting failure on one of
 * them makes its saves fail while the other keeps working.
 */
const store = textStore as unknown as MemoryStore;
const history = secureStore as unknown as MemoryStore;
const phone = {
  frame: { x: 0, y: 0, width: 360, height: 800 },
  insets: { top: 24, left: 0, right: 0, bottom: 0 },
};
const onExit = jest.fn();
const onStep = jest.fn();

/** What the die shows next. */
const die: number[] = [];

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // Each value lands in the middle of its sixth: a 6 gives 5.5 / 6, about 0.917. When the queue is
  // empty, the die shows 1.
  jest.spyOn(Math, 'random').mockImplementation(() => ((die.shift() ?? 1) - 0.5) / 6);
  store.entries.clear();
  store.failure = null;
});

/**
 * Advancing by no time lets pending promises and timers that are due run, without using up any
 * pause after a tap.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(0));

async function open() {
  render(
    <SafeAreaProvider initialMetrics={phone}>
      <LudoGame lang="en" onExit={onExit} onRemote={jest.fn()} onStep={onStep} />
    </SafeAreaProvider>,
  );
  await settle();
}

async function press(name: string | RegExp) {
  // A name can match several buttons, and the first is pressed; without a match the query throws.
  fireEvent.press(screen.getAllByRole('button', { name })[0]);
  await settle();
}

/**
 * Gives a fixed id in the shape of a UUID: id(1) starts with 00000001.
 */
const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;

/** A saved game of Rima in red and Sami in yellow, with Rima to roll. */
function keep(red: number[], yellow = [YARD, YARD, YARD, YARD]) {
  const names = ['Rima', 'Sami'];
  const session: SavedLudo = {
    id: id(1),
    roster: names.map((name, face) => ({ id: id(face + 2), name, face })),
    game: { ...newLudo(names), pieces: [red, yellow], phase: 'roll' },
    revision: 7,
    finishedAt: null,
    last: null,
  };
  store.entries.set(LOCAL_LUDO_SESSION_KEY, JSON.stringify({ v: 2, session }));
}

test('a new game asks for two names, and a six that brings a pawn out rolls again', async () => {
  await open();
  expect(screen.getByRole('button', { name: 'Everyone on their phone' })).toBeOnTheScreen();
  // The sample board on the setup screen has players named 1 to 4, and its pawns must stay hidden
  // from screen readers.
  expect(screen.queryByRole('img', { name: /^1 · / })).toBeNull();
  // Both names are still empty, so they count as the same name and the start is refused.
  await press("Let's play");
  expect(await screen.findByRole('alert')).toHaveTextContent(/different player names/);

  fireEvent.changeText(screen.getByLabelText('Player 1'), 'Rima');
  fireEvent.changeText(screen.getByLabelText('Player 2'), 'Sami');
  await press("Let's play");
  expect(screen.queryByRole('button', { name: 'Everyone on their phone' })).toBeNull();

  // All pawns in the yard are one choice; from then on the players have to choose.
  die.push(6, 6);
  await press('Roll the die');
  expect(screen.getByText(/a pawn came out/)).toBeOnTheScreen();
  expect(screen.queryByText(/rolled 6. Tap/)).toBeNull();
  // With one pawn on the board, a second six could move it or bring out another, so nothing moves
  // until the player chooses.
  await press('Roll the die');
  expect(screen.getByText(/^Rima · rolled 6. Tap a highlighted pawn/)).toBeOnTheScreen();
  await press('Rima · Pawn 1 · 56 squares to go');
  expect(screen.getByText(/pawn 1 moved/)).toBeOnTheScreen();
  expect(screen.getByText(/^Turn: .*Rima/)).toBeOnTheScreen();
  expect(screen.getByText('Extra roll')).toBeOnTheScreen();
  // The four steps are the start, two rolls and one move; the refused start is not among them.
  expect(onStep).toHaveBeenCalledTimes(4);
});

/**
 * Asks the tap guard, as a touch on the screen would, whether it takes the touch for itself; true
 * means that no button gets it.
 */
const isIgnored = () => {
  const nativeEvent = { pageX: 100, pageY: 500 };
  return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
};

test('quick players who roll one after another lose no tap', async () => {
  keep([YARD, YARD, YARD, YARD]);
  await open();
  await press('Resume game');
  // The die keeps showing 1, so no pawn leaves its yard and the turn passes with each roll.
  for (const name of ['Rima', 'Sami', 'Rima', 'Sami']) {
    jest.advanceTimersByTime(500);
    expect(screen.getByText(new RegExp(`^Turn: .*${name}`))).toBeOnTheScreen();
    expect(isIgnored()).toBe(false);
    await press('Roll the die');
  }
});

test('who taps a pawn’s button two or three times does not leave the game', async () => {
  keep([3, 20, YARD, YARD]);
  await open();
  await press('Resume game');
  die.push(6);
  await press('Roll the die');
  // Five seconds let the pause after the roll run out, so that what is ignored later is due to the
  // chosen pawn.
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(isIgnored()).toBe(false);
  await press(/^Pawn 3/);
  // The second and third taps come 400 and 800 ms after the first, and both must be swallowed.
  for (let tap = 2; tap <= 3; tap += 1) {
    await act(() => jest.advanceTimersByTimeAsync(400));
    expect(isIgnored()).toBe(true);
  }
});

test('a roll draws the pawns anew only once, not also while it is being saved', async () => {
  keep([3, 20, YARD, YARD]);
  await open();
  await press('Resume game');
  // Opening the game has drawn the pawns already; only calls from the roll on may count.
  jest.mocked(ludoOccupancy).mockClear();
  die.push(2);
  await press('Roll the die');
  expect(ludoOccupancy).toHaveBeenCalledTimes(1);
});

test('after a failed save, no pawn can be moved until the players have saved again', async () => {
  keep([3, 20, YARD, YARD]);
  await open();
  await press('Resume game');
  die.push(2);
  await press('Roll the die');
  // The store fails only after the roll has been saved, so it is the move that gets lost.
  store.failure = new Error('full');
  await press('Pawn 1 · 53 squares to go');

  expect(screen.getAllByText(/Could not confirm the move was saved/)).not.toHaveLength(0);
  // The buttons on the board disappear, while those in the list stay visible but disabled.
  expect(screen.queryByRole('button', { name: /Rima · Pawn/ })).toBeNull();
  expect(screen.getByRole('button', { name: /Pawn 2/ })).toBeDisabled();

  store.failure = null;
  await press('Try again');
  // Saving again completes the same move, and since a 2 earns no extra roll, it is Sami's turn.
  expect(screen.getByText(/^Turn: .*Sami/)).toBeOnTheScreen();
});

test('the result is in the history once, also when saving it failed at first', async () => {
  // The last pawn needs exactly 2 to get from 54 to 56. It is the only one that can move, so the
  // roll alone ends the game.
  keep([HOME, HOME, HOME, 54]);
  await open();
  await press('Resume game');
  die.push(2);
  history.failure = new Error('locked');
  await press('Roll the die');
  expect(screen.getByRole('heading', { name: /Winner: .Rima/ })).toBeOnTheScreen();

  await press('Finish and save result');
  expect(await screen.findByRole('alert')).toHaveTextContent(/Your session is safe/);
  expect(onExit).not.toHaveBeenCalled();

  history.failure = null;
  await press('Finish and save result');
  expect(onExit).toHaveBeenCalledTimes(1);
  const results = await readGameHistory(await openGameHistory());
  // One entry, although the button was pressed twice; the winner scores 1 and the other player 0.
  expect(results.map(({ game, players }) => [game, players.map(({ score }) => score)])).toEqual([
    ['ludo', [1, 0]],
  ]);
});
