/*
 * Tests the whole game screen through its test ids, with a store in memory, fake timers and a
 * recorded list of app listeners. Most tests call `open`, then `press` their way through the pages
 * and check what is visible or what was stored. Some first prepare a saved game through the
 * controller, without the screen, and then resume it. The store, the `onExit` mock and the
 * listeners are shared, so `beforeEach` resets them.
 */
import { readFileSync } from 'node:fs';

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState, type GestureResponderEvent, Image } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import { avatars } from '@/packages/ui/pictures';
import type { MemoryStore } from '@/platform/memory-store';
import { secureStore } from '@/platform/secure-store';
import { textStore } from '@/platform/text-store';
import { touchPause } from '@/platform/touch-pause';

import { SHEDDING_SAVE_KEY, SheddingDurableController } from './controller';
import { sheddingCopy } from './copy';
import { LocalSheddingEmpty } from './record';
import { sheddingDurableCopy } from './saved-copy';
import { SheddingGame } from './SheddingGame';

jest.mock('@/audio/use-scenes', () => ({ useTableMusic: jest.fn() }));

/**
 * Typed as the memory store to reach `entries`, the saved texts, and `failure`, the error that a
 * test sets to make the store fail.
 */
const store = textStore as unknown as MemoryStore;
const words = sheddingDurableCopy.en;
const copy = sheddingCopy.en;
/**
 * With these first metrics the provider draws its children at once; otherwise it would wait for a
 * native measurement that does not come in a test.
 */
const phone = {
  frame: { x: 0, y: 0, width: 360, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const onExit = jest.fn();
let appListeners: [string, (state: string) => void][] = [];

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  appListeners = [];
  // Keeps the listeners instead of registering them, so that `tellApp` can play the events of the
  // app. `remove` does nothing, so a listener stays in the list until the next test.
  jest.spyOn(AppState, 'addEventListener').mockImplementation((event, listener) => {
    appListeners.push([event, listener as (state: string) => void]);
    return { remove: jest.fn() } as never;
  });
  store.entries.clear();
  store.failure = null;
  (secureStore as unknown as MemoryStore).entries.clear();
});

/**
 * Moves the clock by 0 ms, which runs the timers that are due and lets pending promises finish.
 * Loading and saving are asynchronous, so a check without this would see the page before the
 * change.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(0));

/**
 * The language is the key, so another language mounts a new screen instead of updating the old
 * one.
 */
const game = (lang: 'en' | 'ar' = 'en', backRequest = 0) => (
  <SafeAreaProvider initialMetrics={phone}>
    <SheddingGame
      key={lang}
      backRequest={backRequest}
      lang={lang}
      onExit={onExit}
      onStep={jest.fn()}
    />
  </SafeAreaProvider>
);

async function open() {
  render(game());
  await settle();
}

async function press(testID: string) {
  fireEvent.press(screen.getByTestId(testID));
  await settle();
}

/**
 * `times` is the new value of the counter, not a number of presses to make: `back(1)` followed by
 * `back(2)` means two presses.
 */
async function back(times: number) {
  screen.rerender(game('en', times));
  await settle();
}

const tellApp = (event: string, state = '') =>
  act(() => appListeners.forEach(([name, tell]) => name === event && tell(state)));
/**
 * Uses `queryByTestId`, which returns null for a missing element where `getByTestId` would throw.
 */
const seen = (testID: string) => screen.queryByTestId(testID) !== null;
const nextPlayer = () => screen.getByTestId('shedding-next-player');

test('a hand is hidden after each move, and when the app loses the focus', async () => {
  await open();
  await press('shedding-start');
  expect(nextPlayer()).toHaveTextContent('Rima');
  expect(seen('shedding-hand')).toBe(false);

  await press('shedding-reveal');
  expect(seen('shedding-hand')).toBe(true);
  tellApp('change', 'background');
  expect(seen('shedding-hand')).toBe(false);

  await press('shedding-reveal');
  await press('shedding-draw');
  expect(nextPlayer()).toHaveTextContent('Sami');
  expect(screen.getByText(/One card was drawn.*Cards drawn: 1\./)).toBeVisible();
  await press('shedding-reveal');
  // A lost focus alone, without a change to the background, has to hide the hand too.
  tellApp('blur');
  expect(seen('shedding-hand')).toBe(false);
});

test('opening the rules does not hide the hand, although it takes the focus', async () => {
  await open();
  await press('shedding-start');
  await press('shedding-reveal');
  await press('shedding-rules');
  tellApp('blur');
  expect(seen('shedding-rules-close')).toBe(true);
  await press('shedding-rules-close');
  // The exception has to end with the dialog: after the focus returns, the next blur hides the
  // hand again.
  tellApp('focus');
  expect(seen('shedding-hand')).toBe(true);
  tellApp('blur');
  expect(seen('shedding-hand')).toBe(false);
});

test('the back key asks before it leaves a game, which can be resumed later', async () => {
  await open();
  await press('shedding-start');
  await press('shedding-reveal');
  await back(1);
  expect(screen.getByText(words.leaveTitle)).toBeVisible();
  // A second press while the question is open must neither leave nor close it, as the confirm
  // button is still needed below.
  await back(2);
  expect(onExit).not.toHaveBeenCalled();
  await press('shedding-exit-confirm');
  expect(onExit).toHaveBeenCalledTimes(1);

  // Changing the language opens a new screen while the old one still releases the store.
  screen.rerender(game('ar', 2));
  await settle();
  expect(screen.getByText(sheddingDurableCopy.ar.savedTitle, { exact: false })).toBeVisible();
  await press('shedding-resume-button');
  // No move was made before leaving, so it is still Rima's turn, and the hand that was open is
  // covered again.
  expect(nextPlayer()).toHaveTextContent('Rima');
  expect(seen('shedding-hand')).toBe(false);
});

test('a saved game comes back with the faces of its players', async () => {
  // Faces 9 and 4 differ from the seat numbers 0 and 1, so a screen that fell back to the seats
  // would show `avatars[0]` and fail.
  await SheddingDurableController.create(store, {
    names: ['Rima', 'Sami'],
    faces: [9, 4],
    seedHex: '0f'.repeat(32),
    sessionId: 'c0ffee00-0000-4000-8000-000000000001',
  });
  await open();
  await press('shedding-resume-button');
  // Collects every picture on the page, including the texture of the felt, which is why the check
  // allows further entries.
  const shown = screen.UNSAFE_getAllByType(Image).map(({ props }) => props.source);
  expect(shown).toEqual(expect.arrayContaining([avatars[9], avatars[4]]));
  expect(shown).not.toContain(avatars[0]);
});

test('a game saved by an earlier version of the app can be continued, and keeps its format', async () => {
  const text = readFileSync(`${__dirname}/saved-game.txt`, 'utf8');
  store.entries.set(SHEDDING_SAVE_KEY, text);
  await open();
  await press('shedding-resume-button');
  expect(nextPlayer()).toHaveTextContent('Rima');
  await press('shedding-reveal');
  await press('shedding-draw');
  expect(nextPlayer()).toHaveTextContent('Omar');

  const [before, after] = [text, store.entries.get(SHEDDING_SAVE_KEY)!].map((json) =>
    JSON.parse(json),
  );
  const { current, log } = after;
  // One move may change just `current` and `log`. All other fields have to stay as they were, with
  // none added or lost.
  expect(after).toEqual({ ...before, current, log });
  // The log has grown by exactly one event, and the earlier ones are untouched.
  expect(log.events.slice(0, -1)).toEqual(before.log.events);
});

test('a game with the same name twice does not begin', async () => {
  await open();
  // Differs from the first player's name, Rima, only in its capital, so the comparison has to
  // ignore case.
  fireEvent.changeText(screen.getByLabelText('Player 2'), 'rima');
  await press('shedding-start');
  expect(screen.getByText(copy.setupError)).toBeVisible();
  expect(screen.getByLabelText('Player 2').props.value).toBe('rima');
  expect(store.entries.size).toBe(0);
  // No game has begun, so the back key leaves at once, without a question.
  await back(1);
  expect(onExit).toHaveBeenCalledTimes(1);
});

test('a game that cannot be saved does not begin, and the typed names stay', async () => {
  await open();
  fireEvent.changeText(screen.getByLabelText('Player 2'), 'Nour');
  // Set after `open`, so that loading works and it is the first write that fails.
  store.failure = new Error('full');
  await press('shedding-start');
  expect(screen.getByText(words.loadError)).toBeVisible();
  store.failure = null;
  await press('shedding-load-retry');
  expect(screen.getByLabelText('Player 2').props.value).toBe('Nour');
});

test('after a failed write, the game waits until the move or the discard is saved', async () => {
  await open();
  await press('shedding-start');
  await press('shedding-reveal');
  store.failure = new Error('full');
  await press('shedding-draw');
  expect(screen.getByText(words.saveError)).toBeVisible();
  // A back press must not get past the unsaved move; the retry button is still there afterwards.
  await back(1);
  await press('shedding-save-retry');
  // The store still fails, so this retry changes nothing. The next one saves the move that was
  // already made, and the turn goes to Sami without a second draw.
  expect(seen('shedding-save-state')).toBe(true);
  store.failure = null;
  await press('shedding-save-retry');
  expect(nextPlayer()).toHaveTextContent('Sami');

  // Unmounting and opening again stands for a restart of the app, which finds the saved game in
  // the store.
  screen.unmount();
  await open();
  await press('shedding-discard');
  store.failure = new Error('full');
  await press('shedding-discard-confirm');
  store.failure = null;
  await press('shedding-save-retry');
  // Discarding writes a marker for "no game" under the same key instead of removing the entry.
  expect(store.entries.get(SHEDDING_SAVE_KEY)).toBe(LocalSheddingEmpty);
  expect(seen('shedding-start')).toBe(true);
});

test('a game that cannot be read stays until the players discard it', async () => {
  store.entries.set(SHEDDING_SAVE_KEY, 'damaged');
  await open();
  expect(screen.getByText(words.corrupt)).toBeVisible();
  await press('shedding-load-retry');
  // Trying again only reads, so the damaged text is still there, unchanged.
  expect(store.entries.get(SHEDDING_SAVE_KEY)).toBe('damaged');

  // Now the discard itself fails. The retry after it leads back to a page where the players can
  // discard again.
  store.failure = new Error('full');
  await press('shedding-discard');
  await press('shedding-discard-confirm');
  expect(screen.getByText(words.unavailable)).toBeVisible();
  store.failure = null;
  await press('shedding-load-retry');
  await press('shedding-discard');
  await press('shedding-discard-confirm');
  expect(seen('shedding-start')).toBe(true);
});

test('while the store cannot be read, the players can retry but not discard the game', async () => {
  store.failure = new Error('locked');
  await open();
  expect(screen.getByText(words.loadError)).toBeVisible();
  // Unlike a damaged text, a failed read does not show that the game is lost, and the same game
  // may load on the next try.
  expect(seen('shedding-discard')).toBe(false);
  store.failure = null;
  await press('shedding-load-retry');
  expect(seen('shedding-start')).toBe(true);
});

/** Plays a game without the screen until a player can play the last card of a hand. */
async function playToLastCard() {
  const sessionId = 'c0ffee00-0000-4000-8000-000000000001';
  const setup = { names: ['Rima', 'Sami'], seedHex: '0f'.repeat(32), sessionId };
  const played = await SheddingDurableController.create(store, setup);
  let model = played.revealCurrentPlayer();
  // Each pass plays the first legal card, or draws if there is none, and then opens the next hand.
  // The fixed seed and names give the same game in each run. An unexpected page throws, so a game
  // that ends early cannot keep the loop going.
  for (;;) {
    if (model.screen !== 'turn') throw new Error(model.screen);
    const { hand, table } = model;
    const card = hand.find(({ legal }) => legal);
    // Stops before the last card is played and returns the revision that this move has to name.
    if (card && hand.length === 1) return { played, card, expectedRevision: table.revision };
    const expectedRevision = table.revision;
    await played.dispatch(
      card
        ? { type: 'play-card', cardId: card.cardId, expectedRevision }
        : { type: 'draw-card', expectedRevision },
    );
    model = played.revealCurrentPlayer();
  }
}

/** Plays a game to its end without the screen. */
async function finishGame() {
  const { played, card, expectedRevision } = await playToLastCard();
  await played.dispatch({ type: 'play-card', cardId: card.cardId, expectedRevision });
  const model = played.revealCurrentPlayer();
  // Fails with the name of the page if the last card did not end the round, and tells TypeScript
  // that `winners` exists.
  if (model.screen !== 'results') throw new Error(model.screen);
  return model.winners[0]!.name;
}

test('a slow second tap on the last card does not begin a new round', async () => {
  const isIgnored = () => {
    // Asks the pause directly whether it would take a touch at this point away from the views
    // below it.
    const nativeEvent = { pageX: 195, pageY: 560 };
    return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  };
  const { card } = await playToLastCard();
  await open();
  await press('shedding-resume-button');
  await press('shedding-reveal');
  jest.advanceTimersByTime(1000);
  // Makes sure that touches pass before the last card is played, so the later `true` comes from
  // that move.
  expect(isIgnored()).toBe(false);
  // Plays the card through its accessibility action, which needs no simulated drag.
  fireEvent(screen.getByTestId(`shedding-card-${card.cardId}`), 'accessibilityAction');
  await act(() => jest.advanceTimersByTimeAsync(600));
  expect(seen('shedding-new-round')).toBe(true);
  // After 600 ms the button for a new round is already visible, yet a touch is still held back.
  expect(isIgnored()).toBe(true);
});

test('a finished game goes into the history once, and the next round can begin', async () => {
  const winner = await finishGame();
  // Opens the history anew on each call, so the checks see what was stored and not a list kept by
  // the screen.
  const kept = async () => readGameHistory(await openGameHistory());
  await open();
  // The entry exists before the game is resumed. `toMatchObject` also compares the lengths of
  // arrays, so this means one game with two players.
  expect(await kept()).toMatchObject([{ game: 'shedding', players: [{}, {}] }]);
  await press('shedding-resume-button');
  expect(screen.getByTestId('shedding-winner-name')).toHaveTextContent(winner);
  expect(screen.getByText(copy.shedResult)).toBeVisible();

  screen.unmount();
  await open();
  // Opening the same finished game a second time must not add it again.
  expect(await kept()).toHaveLength(1);
  await press('shedding-resume-button');
  await press('shedding-new-round');
  // Rima began the first round, and Sami begins the next.
  expect(nextPlayer()).toHaveTextContent('Sami');
});

test('the players leave a finished game without a question', async () => {
  await finishGame();
  await open();
  await press('shedding-resume-button');
  await press('shedding-leave');
  expect(onExit).toHaveBeenCalledTimes(1);
  // `onExit` is a mock, so the screen stays mounted after the first exit, and the back key can be
  // tried on the same page.
  await back(1);
  expect(onExit).toHaveBeenCalledTimes(2);
  expect(screen.queryByText(words.leaveTitle)).toBeNull();
});
