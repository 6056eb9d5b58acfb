/*
 * Plays through the whole score book on screen, from choosing a game to finding the result in the
 * history. tap presses buttons by test id for the flow itself. Whether a hasty second touch is
 * swallowed is asked of touchPause directly, through the function that openWithFinger returns, on
 * a clock that moves only when a test says so.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import { touchPause } from '@/platform/touch-pause';

import { ScoreBoard } from './ScoreBoard';

// The real module loads native code, which tests do not have.
jest.mock('@/games/share/export-image', () => ({}));

/**
 * Waits for each button to appear, and after the press lets pending promises finish, so that the
 * view which follows a save is there before the next id is looked for.
 */
const tap = async (...ids: string[]) => {
  for (const id of ids) {
    fireEvent.press(await screen.findByTestId(id));
    await act(async () => {});
  }
};

test('the phone’s owner plays first, even if the app knows them only after the game was chosen', async () => {
  const props = { backRequest: 0, context: null, onExit: jest.fn(), onScrollTop: jest.fn() };
  const { rerender } = render(<ScoreBoard {...props} lang="en" me={null} />);
  await tap('game-other', 'mode-solo');
  rerender(<ScoreBoard {...props} lang="en" me={{ name: 'Rana', face: 7 }} />);
  expect(screen.getByDisplayValue('Rana')).toBeTruthy();
  await tap('player-me-p0');
  // The object is new but its contents are the same. A tick that the player has taken away must
  // not come back because of that.
  rerender(<ScoreBoard {...props} lang="en" me={{ name: 'Rana', face: 7 }} />);
  expect(screen.getByTestId('player-me-p0')).not.toBeChecked();
});

test('a game can be set up, recorded, ended and kept in the history', async () => {
  const onExit = jest.fn();
  const onScrollTop = jest.fn();
  // Only the count of back presses differs between renders; a higher count stands for one more
  // press.
  const board = (backRequest: number) => (
    <ScoreBoard
      backRequest={backRequest}
      context={null}
      lang="en"
      me={{ name: 'Rana', face: 7 }}
      onExit={onExit}
      onScrollTop={onScrollTop}
    />
  );
  // Starts at 5 to show that the count at opening is not itself taken for a press.
  const { rerender } = render(board(5));
  await tap('game-other', 'mode-solo');
  expect(screen.getByDisplayValue('Rana')).toBeTruthy();
  // Rana already fills the first field, so exactly one empty field is left for this query, which
  // fails if it finds several.
  fireEvent.changeText(screen.getByDisplayValue(''), 'Samer');
  await tap('setup-play');

  // Forgets the scrolling during setup, so that the count below covers only the opening of the
  // round.
  onScrollTop.mockClear();
  await tap('board-record');
  expect(onScrollTop).toHaveBeenCalledTimes(1);
  await tap('points-1', 'number-pad-7', 'number-pad-delete', 'number-pad-7');
  // The first digit completes the round, but the page must not scroll while the player still types.
  expect(onScrollTop).toHaveBeenCalledTimes(1);
  await tap('number-pad-done', 'entry-save');
  await tap('board-menu');
  // With the menu open, a back press closes the menu and nothing more.
  rerender(board(6));
  expect(screen.queryByTestId('menu-end-open')).toBeNull();

  // The next press leaves the board but not the score book, and the game can be taken up again
  // with “Continue”.
  rerender(board(7));
  await act(async () => {});
  expect(onExit).not.toHaveBeenCalled();
  fireEvent.press(await screen.findByText('Continue'));
  await tap('board-menu', 'menu-end-open', 'end-yes');
  onScrollTop.mockClear();
  await tap('finish-keep');
  expect(await screen.findByTestId('finish-kept')).toBeTruthy();
  expect(onScrollTop).not.toHaveBeenCalled();
  const [result] = await readGameHistory(await openGameHistory());
  expect(result.players).toMatchObject([
    { name: 'Rana', score: 0 },
    { name: 'Samer', score: 7 },
  ]);

  // With the result kept, a back press leaves the score book at last.
  rerender(board(8));
  await act(async () => {});
  expect(onExit).toHaveBeenCalledTimes(1);
});

/** The clock of the touches. It goes on from test to test, as a real one never goes back. */
let now = performance.now();

/**
 * Opens the score book and returns a function that taps on one spot after some time, and says
 * whether the app ignores that.
 */
function openWithFinger() {
  // touchPause is shared by all tests in this file, so a minute goes by first to let a pause from
  // the previous test run out.
  now += 60_000;
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  render(
    <ScoreBoard
      backRequest={0}
      context={null}
      lang="en"
      me={null}
      onExit={jest.fn()}
      onScrollTop={jest.fn()}
    />,
  );
  return (afterMs: number) => {
    // The waits add up: asking at 450 and then at 710 puts the second touch 1160 ms after the
    // press.
    now += afterMs;
    const nativeEvent = { pageX: 100, pageY: 500 };
    return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  };
}

afterEach(() => jest.restoreAllMocks());

const typeNames = (...names: string[]) => {
  // A field that has been filled no longer matches the empty value, so the first match moves on to
  // the next field.
  for (const name of names) fireEvent.changeText(screen.getAllByDisplayValue('')[0], name);
};

test('a second press counts only after a rest on “Done”, where the next player would get no points, and on “Undo” and “Put it back”, which make way for each other', async () => {
  const isIgnored = openWithFinger();
  await tap('game-other', 'mode-solo');
  typeNames('Rana', 'Samer');
  await tap('setup-play');
  // Goes through two rounds, so the pause has to work again when the same views return.
  for (let round = 0; round < 2; round += 1) {
    await tap('board-record', 'number-pad-7');
    expect(isIgnored(5000)).toBe(false);
    await tap('number-pad-done');
    expect([isIgnored(450), isIgnored(710)]).toEqual([true, false]);
    await tap('number-pad-done', 'entry-save');
  }
  expect(isIgnored(5000)).toBe(false);
  for (const button of ['board-undo', 'undo-redo']) {
    await tap(button);
    expect([isIgnored(600), isIgnored(710)]).toEqual([true, false]);
  }
});

test('the players see which undone round the one that they enter takes the place of', async () => {
  openWithFinger();
  await tap('game-other', 'mode-solo');
  typeNames('Rana', 'Samer');
  await tap('setup-play', 'board-record', 'number-pad-7', 'number-pad-done', 'entry-save');
  await tap('board-record');
  expect(screen.queryByTestId('entry-replaced')).toBeNull();
  // Leaves the new round, undoes the recorded one and opens a round again, which now takes the
  // place of round 1.
  await tap('entry-back', 'board-undo', 'board-record');
  expect(screen.getByTestId('entry-replaced')).toHaveTextContent(/removed1 · /);
});

/**
 * The taps in before lead up to the button, which is the one that gets the hasty second touch.
 */
type Press = { game: string; before: string[]; button: string };

/** Taps the button twice, and says whether the second tap is ignored. */
async function ignoresSecondTap(
  afterMs: number,
  { game, before, button }: Press,
): Promise<boolean> {
  const isIgnored = openWithFinger();
  await tap(`game-${game}`, 'mode-solo');
  // The other games here take four names and a choice of seat, and a round is opened at once. A
  // case that needs the board therefore begins with “entry-back”.
  if (game !== 'other') {
    typeNames('Rana', 'Samer', 'Lina', 'Omar');
    await tap('setup-next', 'seat-0', 'setup-play', 'board-record');
  }
  await tap(...before);
  // Shows that no pause is left over from the taps before, so a touch ignored later is due to this
  // button.
  expect(isIgnored(5000)).toBe(false);
  await tap(button);
  return isIgnored(afterMs);
}

test.each<[number, string, Press]>([
  [
    600,
    'the button that opens a round',
    { game: 'fortyone', before: ['entry-back'], button: 'board-record' },
  ],
  [450, 'a face', { game: 'other', before: ['player-face-p0'], button: 'face-4' }],
  [450, 'a bid', { game: 'fortyone', before: [], button: 'choice-3' }],
  [
    450,
    'the last bid',
    { game: 'fortyone', before: ['choice-3', 'choice-3', 'choice-3'], button: 'choice-3' },
  ],
  [600, 'who took the king', { game: 'trix', before: ['contract-king'], button: 'seat-1' }],
  [
    450,
    '“The rest to …”',
    { game: 'trix', before: ['contract-diamonds', 'count-plus-0'], button: 'count-rest-1' },
  ],
])('%p ms later, a second tap on %s does not press what comes next', async (afterMs, _, press) => {
  expect(await ignoresSecondTap(afterMs, press)).toBe(true);
});

test('quick taps on “+” all count, also when the last count follows from them', async () => {
  const before = ['contract-diamonds', 'count-plus-0', 'count-plus-1'];
  // Expects false, unlike the cases above: here the repeated touch is meant, and 120 ms must be
  // enough between two counts.
  expect(await ignoresSecondTap(120, { game: 'trix', before, button: 'count-plus-2' })).toBe(false);
});
