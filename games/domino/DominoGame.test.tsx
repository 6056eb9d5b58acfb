/*
 * Drives the domino game through its test IDs, on fake timers and in-memory stores, and checks
 * both the screen and the session written to the store. Most tests plant a saved session with
 * `keep` or `keepNewMatch`, then mount the game with `open`, resume it and tap through a turn.
 * That order matters, because the session has to be in the store before the game loads it. The
 * main subject is privacy: when the tiles are covered, and that neither leaving the app nor a
 * failed write uncovers them. The last test plays a whole match through the session itself, and
 * then closes it on the screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState, type GestureResponderEvent } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import type { MemoryStore } from '@/platform/memory-store';
import { secureStore } from '@/platform/secure-store';
import { textStore } from '@/platform/text-store';
import { touchPause } from '@/platform/touch-pause';

import { DominoGame } from './DominoGame';
import { DominoHand } from './DominoHand';
import { dominoFormat, type DominoSnapshot, LOCAL_DOMINO_SESSION_KEY } from './record';
import { dominoMoves, dominoStep, newDomino } from './rules/hand';
import { newDominoMatch } from './rules/match';
import type { DominoState } from './rules/state';
import { dominoSet } from './rules/tiles';
import { createLocalDominoSession } from './session';

// Jest's Babel plugin lifts this call above the imports, so the game already gets the stub when
// its modules load.
jest.mock('@/games/share/export-image', () => ({ exportShareImage: jest.fn() }));

/**
 * The casts open up `entries` and `failure`, with which the tests plant records and make the
 * stores fail.
 */
const store = textStore as unknown as MemoryStore;
const history = secureStore as unknown as MemoryStore;
/**
 * With initial metrics, the safe area provider renders its children at once instead of waiting for
 * a native measurement that does not come in a test.
 */
const phone = {
  frame: { x: 0, y: 0, width: 340, height: 700 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const onExit = jest.fn();
const onStep = jest.fn();
/**
 * Pairs of an event name and its handler, filled by the mocked AppState and called by `emit`.
 */
let appListeners: [string, (state: string) => void][] = [];

// Empties and repairs only the session store. A test that sets `history.failure` has to reset it
// itself.
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // Code that asks Math.random gets 0.4 each time, so a run can be repeated exactly.
  jest.spyOn(Math, 'random').mockReturnValue(0.4);
  appListeners = [];
  // Records the handlers instead of subscribing to the platform. `remove` is a bare mock, so a
  // handler stays in the list until the next test begins.
  jest.spyOn(AppState, 'addEventListener').mockImplementation((event, listener) => {
    appListeners.push([event, listener as (state: string) => void]);
    return { remove: jest.fn() } as never;
  });
  store.entries.clear();
  store.failure = null;
});

/**
 * Advancing by zero milliseconds with the async call also lets pending promises go on, and `act`
 * applies the state updates that follow from them.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(0));

async function open() {
  render(
    <SafeAreaProvider initialMetrics={phone}>
      <DominoGame lang="en" onExit={onExit} onRemote={jest.fn()} onStep={onStep} />
    </SafeAreaProvider>,
  );
  await settle();
}

/**
 * Waits after the tap until the step and its write are through. A test that needs the moment in
 * between has to use `fireEvent.press` directly.
 */
async function press(testID: string) {
  fireEvent.press(screen.getByTestId(testID));
  await settle();
}

/**
 * The `blur` and `focus` events carry no state, hence the empty default.
 */
function emit(event: string, state = '') {
  act(() => appListeners.forEach(([name, listener]) => name === event && listener(state)));
}

/**
 * Reads the written record, not the screen, so it proves that a step was really saved. It throws
 * when nothing is stored yet.
 */
const stored = () => JSON.parse(store.entries.get(LOCAL_DOMINO_SESSION_KEY)!).session;
/**
 * Makes predictable IDs in the shape of a UUID: `id(7)` gives
 * 00000007-0000-4000-8000-000000000000.
 */
const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;

/**
 * Writes a session in the format in which the game reads it. The session takes `id(1)`, so the
 * players start at `id(2)`: two players get 2 and 3. `more` is spread last and can replace any
 * default, such as the null match.
 */
function keep(game: DominoState, more: Partial<DominoSnapshot> = {}) {
  const roster = game.players.map((name, face) => ({ id: id(face + 2), name, face }));
  const saved = { id: id(1), roster, game, revision: 9, finishedAt: null, match: null, ...more };
  store.entries.set(LOCAL_DOMINO_SESSION_KEY, JSON.stringify(dominoFormat.record(saved)));
}

/**
 * The constant random source makes repeated calls deal the same hand.
 */
const newHand = (names = ['Rima', 'Sami']) => newDomino(names, () => 0.4, { rules: 'levantine' });

/**
 * Returns the planted hand, so that a test can work out which tiles the player on the screen
 * holds.
 */
function keepNewMatch() {
  const game = newHand();
  keep(game, { match: newDominoMatch(game, 51) });
  return game;
}

test('a match in pairs is set up page by page, and begins with hidden tiles', async () => {
  await open();
  await press('domino-mode-teams');
  await press('domino-next');
  // The names are still untouched here, so the players step has to refuse them and stay open.
  expect(await screen.findByRole('alert')).toHaveTextContent(/different names/);
  ['Rima', 'Sami', 'Lina', 'Omar'].forEach((name, seat) =>
    fireEvent.changeText(screen.getByLabelText(`Player ${seat + 1}`), name),
  );
  await press('domino-next');
  expect(screen.getByTestId('domino-start')).toBeDisabled();
  // Players 2 and 0 are tapped first and become partners. In the expected order they hold the
  // first and third places, with 1 and 3 between them.
  for (const player of [2, 0, 3, 1]) await press(`domino-member-${player}`);
  await press('domino-swap-pair');
  await press('domino-target-151');
  await press('domino-start');

  expect(stored().game).toMatchObject({ mode: 'teams', order: [2, 1, 0, 3] });
  expect(stored().match.target).toBe(151);
  expect(screen.getByTestId('domino-open')).toBeEnabled();
  // The hide button exists only while a hand is open, so here and in the tests below its absence
  // means that the tiles are covered.
  expect(screen.queryByTestId('domino-hide')).toBeNull();
});

test('players who tap on steadily lose one tap at a new turn, and then no more', async () => {
  const isIgnored = () => {
    const nativeEvent = { pageX: 100, pageY: 500 };
    // Asks the pause as React Native would when a touch begins. True means that it claims the
    // touch, so the button below does not get it.
    return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  };
  const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
  keepNewMatch();
  await open();
  await press('domino-resume');
  await wait(5000);
  expect(isIgnored()).toBe(false);
  await press('domino-open');
  const taps = [];
  // Taps at 600, 1200, 1800 and 2400 milliseconds after the turn was opened: only the first is
  // swallowed, although the tapping never stops.
  for (let tap = 0; tap < 4; tap += 1) {
    await wait(600);
    taps.push(isIgnored());
  }
  expect(taps).toEqual([true, false, false, false]);
});

test('playing a tile hides the hand from the next player', async () => {
  const game = keepNewMatch();
  await open();
  await press('domino-resume');
  await press('domino-open');
  // The moves are worked out on a copy in the play phase, which the screen itself reaches only
  // after `domino-open`.
  const [{ tile }] = dominoMoves({ ...game, phase: 'play' });
  const other = game.hands[game.turn].find((held) => held.id !== tile)!;
  await press(`domino-tile-${other.id}`);
  expect(screen.getByTestId('domino-left')).toBeDisabled();
  // On an empty board there is just one place to play, so no button for the right end is drawn.
  expect(screen.queryByTestId('domino-right')).toBeNull();
  await press(`domino-tile-${tile}`);
  await press('domino-left');
  expect(stored().game.board).toHaveLength(1);
  expect(screen.queryByTestId('domino-hide')).toBeNull();
  expect(screen.getByRole('heading', { name: game.players[1 - game.turn] })).toBeOnTheScreen();
});

test('a player who has chosen a tile that fits nowhere can still draw', () => {
  // The test relies on the first and last tiles of the set having no number in common, so the held
  // tile cannot join the board.
  const [blank, held] = [dominoSet[0], dominoSet[dominoSet.length - 1]];
  const game = { ...newHand(), phase: 'play' as const, board: [blank], hands: [[held], [held]] };
  const nothing = () => undefined;
  const calls = { onHide: nothing, onMove: nothing, onSelect: nothing };
  render(<DominoHand {...calls} disabled={false} game={game} lang="en" selected={held.id} />);
  expect(screen.getByTestId('domino-draw')).toBeEnabled();
});

test.each([
  ['another app', ['change', 'background'], ['change', 'active']],
  ['the notification shade', ['blur', ''], ['focus', '']],
])('opening %s hides the tiles, and coming back does not show them', async (_, leave, comeBack) => {
  keepNewMatch();
  await open();
  await press('domino-resume');
  await press('domino-open');
  // Covering and uncovering within a turn is not a step of the game, so the revision must stay the
  // same.
  const before = stored().revision;
  expect(screen.getByTestId('domino-hide')).toBeOnTheScreen();
  emit(leave[0], leave[1]);
  emit(comeBack[0], comeBack[1]);
  expect(screen.queryByTestId('domino-hide')).toBeNull();

  await press('domino-open');
  expect(screen.getByTestId('domino-hide')).toBeOnTheScreen();
  expect(stored().revision).toBe(before);
});

test('the tiles stay hidden when the player leaves the app before they are shown', async () => {
  keepNewMatch();
  await open();
  await press('domino-resume');
  // Does not settle on purpose: the app goes to the background while the opening step is still
  // being saved. The step must then succeed without showing the tiles.
  fireEvent.press(screen.getByTestId('domino-open'));
  emit('change', 'background');
  emit('change', 'active');
  await settle();
  expect(stored().game.phase).toBe('play');
  expect(screen.queryByTestId('domino-hide')).toBeNull();
});

test('the tiles are also hidden after a move that is saved only at the second try', async () => {
  const game = keepNewMatch();
  await open();
  await press('domino-resume');
  await press('domino-open');
  await press(`domino-tile-${dominoMoves({ ...game, phase: 'play' })[0].tile}`);
  // The failed write leaves the turn unfinished, so the hand stays open. Only the retry completes
  // the move and has to cover the tiles.
  store.failure = new Error('full');
  await press('domino-left');
  expect(screen.getByTestId('domino-hide')).toBeOnTheScreen();
  store.failure = null;
  await press('domino-retry');
  expect(screen.queryByTestId('domino-hide')).toBeNull();
  await press('domino-open');
  expect(stored().game.phase).toBe('play');
});

test('a finished match is in the history once, also when saving it failed at first', async () => {
  const session = createLocalDominoSession(store, { id: jest.fn(idSource()) });
  await session.load();
  const players = ['Rima', 'Sami'].map((name, face) => ({ name, face }));
  let saved = await session.start(players, { mode: 'solo', target: 51 });
  // Plays until the match itself ends, hand by hand. Each pass makes one step: deal the next hand,
  // open the turn, play the first legal move, draw, or pass when nothing else is possible.
  while (saved.finishedAt === null) {
    const { game, revision } = saved;
    const [move] = dominoMoves(game);
    // Relies on `dominoStep` returning the same object for a step that it refuses, so a new object
    // means that drawing is allowed.
    const draws = dominoStep(game, { type: 'draw' }) !== game;
    saved =
      game.phase === 'finished'
        ? await session.nextHand(revision)
        : await session.dispatch(
            game.phase === 'handoff'
              ? { type: 'open' }
              : move
                ? { type: 'play', ...move }
                : { type: draws ? 'draw' : 'pass' },
            revision,
          );
  }

  // The history starts to fail only now, after the match was played and saved in the other store.
  history.failure = new Error('locked');
  await open();
  await press('domino-resume');
  expect(screen.getByTestId('domino-hands')).toBeOnTheScreen();
  expect(screen.getByTestId('domino-share')).toBeEnabled();
  await press('domino-finish');
  expect(await screen.findByRole('alert')).toHaveTextContent(/Your session is safe/);
  history.failure = null;
  await press('domino-finish');
  // One call in total also proves that the failed first attempt did not leave the game.
  expect(onExit).toHaveBeenCalledTimes(1);
  const results = await readGameHistory(await openGameHistory());
  // The expected list has a single entry, so a result stored twice would fail here as well.
  expect(results.map(({ players: all }) => all.map(({ score }) => score))).toEqual([
    saved.match?.totals,
  ]);
});

/**
 * Each source counts from 1 on its own, so the IDs of a session do not depend on other tests.
 */
function idSource() {
  let ids = 0;
  return () => id((ids += 1));
}
