/*
 * Renders the whole online table with rooms built by roomOf and checks what a player can read and
 * press, and which actions are sent. App state, audio and the intro are mocked, so a test can send
 * the app to the background or hold the intro at a chosen point. The mocks and onAction are shared
 * by the tests: beforeEach puts the intro back, and show clears the recorded actions before it
 * renders. Full-screen tests pass chrome, and show then also fires the layout events that this
 * layout waits for.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import type { TarneebView } from '@/contracts/table/tarneeb';
import { playerId } from '@/contracts/table/test-views';
import { Text } from '@/packages/ui/text-views';
import type { TableIntro } from '@/rooms/intro/use-table-intro';

import { RemoteTarneeb } from './RemoteTarneeb';
import { logged, roomOf } from './test-room';

jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => null }));

/**
 * Jest lifts its mock calls above the other statements and lets their factories use outer
 * variables only if the names start with "mock".
 */
const mockListeners = new Set<(active: boolean) => void>();
const mockWatch = (listener: (active: boolean) => void) => {
  // Returns an unsubscribe function, so listeners of an unmounted table don't stay in the set for
  // later tests.
  mockListeners.add(listener);
  return () => mockListeners.delete(listener);
};
jest.mock('@/platform/app-state', () => ({
  // The arrow reads mockWatch only when it is called. The factory itself can run during the
  // imports, before mockWatch has a value.
  onForeground: (listener: () => void) => mockWatch(listener),
  watchForeground: (listener: () => void) => mockWatch(listener),
}));

/**
 * The hook reads the intro through this object on each call, so a test changes it by assigning now
 * before it renders.
 */
const mockIntro: { now: TableIntro } = {
  now: { playing: false, reached: () => true, crowned: true, hand: (element) => element },
};
const still = mockIntro.now;
jest.mock('@/rooms/intro/use-table-intro', () => ({ useTableIntro: () => mockIntro.now }));

beforeEach(() => {
  jest.useFakeTimers();
  // Without this, an intro set by one test, such as one that is still playing, would leak into the
  // next.
  mockIntro.now = still;
});
// void drops the value that useRealTimers returns, because a hook should return nothing or a
// promise.
afterEach(() => void jest.useRealTimers());

const nothing = () => undefined;
const chrome = { height: 700, theme: {}, back: { label: 'Back', onPress: nothing } };
const onAction = jest.fn();
type Props = ComponentProps<typeof RemoteTarneeb>;

/** Nothing shows on a full screen before it has been measured. */
function show(room: Props['room'], props: Partial<Props> = {}) {
  // A test may call show twice, and the second part must not count presses from the first.
  onAction.mockClear();
  render(<RemoteTarneeb busy={false} lang="en" onAction={onAction} room={room} {...props} />);
  // The inline table needs no measuring, so the layout events are fired only if there is chrome.
  if (!props.chrome) return;
  const layout = { x: 0, y: 0, width: 344, height: 400 };
  // Finds each node that has an onLayout prop and gives it the same size, 344 by 400.
  for (const view of screen.UNSAFE_root.findAll(
    (node: { props: object }) => 'onLayout' in node.props,
  )) {
    fireEvent(view, 'layout', { nativeEvent: { layout } });
  }
}
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * Removes the invisible direction marks that are put around names and numbers, so that expected
 * strings can be written as plain text.
 */
const plain = (text: string) => text.replace(/[\u200E\u2066-\u2069]/g, '');

test('a bid is sent as a number of tricks, and one that is not allowed is not sent', () => {
  show(roomOf({ biddable: [9, 10, 11, 12, 13] }));
  // The button says 2 for 8 tricks and 3 for 9: the spoken number is the tricks less 6. The name
  // also contains the invisible marks around the number.
  press('2 — \u20688\u2069 tricks');
  press('3 — \u20689\u2069 tricks');
  press('Kabout');
  press('Pass');
  // 8 is not in biddable, so its press leaves no call. Kabout is sent as 13 and a pass as 0.
  expect(onAction.mock.calls).toEqual([9, 13, 0].map((choice) => ['tarneeb-bid', { choice }]));
});

test('nothing can be pressed while a move is being sent', () => {
  show(roomOf({ phase: 'trump' }), { busy: true });
  press('Hearts');
  expect(onAction).not.toHaveBeenCalled();
  screen.unmount();
  show(roomOf({ phase: 'trump' }));
  press('Hearts');
  // The choice is the position of the suit in the order of the buttons, counted from 0, so hearts
  // is 1.
  expect(onAction).toHaveBeenCalledWith('tarneeb-trump', { choice: 1 });
});

test('the other players see who is bidding', () => {
  show(roomOf({ turn: 1 }));
  expect(screen.queryByRole('button', { name: 'Pass' })).toBeNull();
  expect(screen.getAllByText(/Ziad.* is bidding/).length).toBeGreaterThan(0);
});

test('a player who is on turn or has already bid gets no note about the deal', () => {
  const note = () => <Text>New deal</Text>;
  mockIntro.now = { ...still, note };
  // The first entry belongs to seat 0, the player in these tests, who has passed while the others
  // have yet to bid.
  const passed = ['pass', null, null, null] satisfies TarneebView['bids'];
  show(roomOf({ turn: 1 }));
  expect(screen.getByText('New deal')).toBeTruthy();
  // The three cases are: the player's own turn, another's turn after the player has passed, and a
  // phase after the bidding. Each one alone must hide the note.
  for (const now of [{}, { turn: 1, bids: passed }, { phase: 'trump' }] as const) {
    screen.unmount();
    show(roomOf(now));
    expect(screen.queryByText('New deal')).toBeNull();
  }
});

test('after the player has left the app, the table is covered until they reveal it', () => {
  show(roomOf({}), { chrome });
  // act lets React finish the state changes that the listeners cause before the test looks at the
  // screen.
  const tell = (active: boolean) =>
    act(() => mockListeners.forEach((listener) => listener(active)));
  // Going away and coming back are both needed to act out a visit to another app. Coming back
  // alone does not lift the cover.
  tell(false);
  tell(true);
  expect(screen.queryByRole('button', { name: 'Menu' })).toBeNull();
  press('Show my cards');
  expect(screen.getByRole('button', { name: 'Menu' })).toBeTruthy();
});

describe('the end of a hand', () => {
  const over = { phase: 'hand-over', hand: [] } satisfies Partial<TarneebView>;
  // Reads the text of one element and turns non-breaking spaces into plain ones. It also drops
  // U+FE0E, the sign that asks for a suit to be drawn as text and not as an emoji.
  const text = (id: string) => {
    const { children } = screen.getByTestId(id).props;
    return plain(String(children)).replaceAll('\u00A0', ' ').replaceAll('\uFE0E', '');
  };

  test('is described from the log', () => {
    show(roomOf(over, { tarneebLog: [logged()] }));
    expect(screen.getByRole('heading', { name: /They made the bid/ })).toBeTruthy();
    expect(text('tarneeb-result-bid')).toBe('Bid: Ziad · 2 (8 tricks) · ♥ Hearts');
    // The tricks of both sides add up to 13, and the side that made the bid scores the 9 it took.
    expect(text('tarneeb-result-tricks')).toBe('Tricks: us 4 · them 9');
    expect(text('tarneeb-result-them-points')).toBe('+9');
    expect(screen.getByTestId('tarneeb-result-reaction-slot')).toBeTruthy();
    press('Deal the next hand');
    expect(onAction).toHaveBeenCalledWith('tarneeb-next');
  });

  test('is described from the view if there is no log', () => {
    // Without a log the same panel must be filled from this summary. Seat 0 is on the player's
    // side, so the title says "We", and both taken and delta list that side first.
    const lastHand = {
      seat: 0,
      tricks: 13,
      trump: 'hearts',
      taken: [11, 2],
      made: false,
      delta: [-16, 2],
    } satisfies TarneebView['lastHand'];
    show(roomOf({ ...over, lastHand }, { bots: [] }));
    expect(screen.getByRole('heading', { name: /We missed the bid/ })).toBeTruthy();
    expect(text('tarneeb-result-bid')).toBe('Bid: Salma · Kabout (13 tricks) · ♥ Hearts');
    // U+2212 is the real minus sign, not a hyphen.
    expect(text('tarneeb-result-us-points')).toBe('\u221216');
    // The room has no bots here, so no space is kept for a reaction.
    expect(screen.queryByTestId('tarneeb-result-reaction-slot')).toBeNull();
  });

  test('has no points if all players passed', () => {
    // The delta of [0, 0] is present, yet the points stay hidden, because a null bidder is what
    // removes them.
    const passed = { kind: 'allPass', bidder: null, bid: null, trump: null, taken: null };
    show(roomOf(over, { tarneebLog: [logged({ ...passed, delta: [0, 0] })] }));
    expect(screen.getByRole('heading', { name: /Everyone passed/ })).toBeTruthy();
    expect(screen.queryByTestId('tarneeb-result-bid')).toBeNull();
    expect(screen.queryByTestId('tarneeb-result-points')).toBeNull();
  });
});

describe('the end of the game', () => {
  const finished = { phase: 'finished', hand: [] } satisfies Partial<TarneebView>;
  const headline = () => plain(screen.getByTestId('game-over-headline').props.children);

  test('names the pair that won', () => {
    // Seats 1 and 3 form the second pair. Each wins one bid, so they share that highlight with ×1,
    // and the bid of 10 tricks reads as Samir 4.
    const tarneebLog = [logged(), logged({ hand: 2, bidder: 3, bid: 10 })];
    show(roomOf({ ...finished, scores: [12, 33] }, { tarneebLog }), { chrome });
    expect(headline()).toBe('Ziad & Samir win!');
    expect(screen.getByText(/Their game this time/)).toBeTruthy();
    expect(screen.getByLabelText('Most bids won: Ziad & Samir ×1')).toBeTruthy();
    expect(screen.getByLabelText('Highest bid made: Samir 4')).toBeTruthy();
    expect(screen.getByTestId('record-sheet')).toBeTruthy();
  });

  test('can be a tie, and can lack a log', () => {
    // Equal scores make a tie whatever their height. This room has no log, so both the highlights
    // and the sheet must be missing.
    show(roomOf({ ...finished, scores: [31, 31] }));
    expect(headline()).toBe('A tie — both sides got there together');
    expect(screen.queryByTestId('game-over-highlights')).toBeNull();
    expect(screen.queryByTestId('record-sheet')).toBeNull();
  });
});

describe('on the full screen', () => {
  test('the bids are hidden during the intro', () => {
    // playing and reached are set together, so the table is in the middle of its intro with no
    // step reached.
    mockIntro.now = { ...still, playing: true, reached: () => false };
    show(roomOf({}), { chrome });
    expect(screen.getByText(/Tarneeb · to/)).toBeTruthy();
    expect(screen.queryByRole('button', { name: 'Pass' })).toBeNull();
    screen.unmount();
    mockIntro.now = still;
    show(roomOf({}), { chrome });
    expect(screen.getByRole('button', { name: 'Pass' })).toBeTruthy();
  });

  test('players read why the computer plays for them, but not on their own turn', () => {
    // The player's own seat is marked as away. The notice shows on seat 1's turn and gives way
    // when the player is on turn.
    const away = { away: [playerId(0)] };
    show(roomOf({ turn: 1 }, away), { chrome });
    expect(screen.getByText(/Auto-play/)).toBeTruthy();
    screen.unmount();
    show(roomOf({}, away), { chrome });
    expect(screen.queryByText(/Auto-play/)).toBeNull();
  });
});

test('the score sheet opens under the table, even if it is empty', () => {
  // An empty log still counts as a log, so the toggle appears. Only a room without one, as in the
  // rerender below, hides it.
  show(roomOf({}, { tarneebLog: [] }));
  fireEvent.press(screen.getByTestId('tarneeb-sheet-toggle'));
  expect(screen.getByText(/No hand played yet/)).toBeTruthy();
  screen.rerender(<RemoteTarneeb busy={false} lang="en" onAction={onAction} room={roomOf({})} />);
  expect(screen.queryByTestId('tarneeb-sheet-toggle')).toBeNull();
});
