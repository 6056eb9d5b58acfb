/*
 * Runs the whole table against made-up room views and checks what the player sees, which actions
 * are sent and which sounds are emitted. A test renders with `show`, then plays the server by
 * rendering again with a changed view. Time moves only when a test advances the fake clock. The
 * buttons are found by their spoken names, so the tests also fix the labels for screen readers.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { RoomView } from '@/contracts/table/view';
import { layOut } from '@/rooms/intro/test-layout';

import { RemoteColorCards } from './RemoteColorCards';
import { card, colorEvent, colorView, room } from './test-view';

/**
 * Jest moves `jest.mock` above the imports and lets its factory refer to outside variables only if
 * their names begin with `mock`, so the prefix must stay.
 */
const mockAudio = { foreground: true, scene: jest.fn(), emit: jest.fn() };
jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => mockAudio }));

const onAction = jest.fn();
const leave = { label: 'Leave', ask: 'Sure?', confirm: 'Yes', cancel: 'No', onConfirm: jest.fn() };
const back = { label: 'Back to games', onPress: jest.fn() };
const chrome = { theme: {}, back, leave, height: 760 };

beforeEach(() => {
  jest.useFakeTimers();
  // Clears the recorded calls but keeps the mocks' behaviour. One test below reads the `AppState`
  // listeners from these calls and must not find those of earlier tests.
  jest.clearAllMocks();
  // Set anew so that each test starts with the app in front.
  AppState.currentState = 'active';
});
afterEach(() => void jest.useRealTimers());

/**
 * Fields of the room may be given next to the view; they replace those of the shared `room`.
 */
type Table = Partial<RoomView> & { view: ColorCardsView; busy?: boolean };

const table = ({ view, busy = false, ...rest }: Table) => (
  <RemoteColorCards
    busy={busy}
    chrome={chrome}
    finish={{ back }}
    lang="en"
    onAction={onAction}
    room={{ ...room, ...rest, colorCards: view }}
  />
);

/** Renders the table and tells it and the hand their width, without which they draw no cards. */
function show(props: Table) {
  render(table(props));
  layOut(760);
  // Finds the hand by its style: a view with `onLayout` that is stretched across. If the hand's
  // outer view loses that style, no width arrives, no cards are drawn and the tests that play from
  // the hand fail.
  const hands = screen.root.findAll(
    ({ props: inner }: typeof screen.root) =>
      inner.onLayout !== undefined && inner.style?.alignSelf === 'stretch',
  );
  const layout = { x: 0, y: 0, width: 360, height: 120 };
  act(() => hands[0]?.props.onLayout({ nativeEvent: { layout } }));
}

/** Matches a text regardless of the invisible direction marks in it. */
function reading(text: string, { whole = true } = {}) {
  const marks = '[\\u2066-\\u2069\\u200E]*';
  // Puts the optional marks between all letters, since they can stand anywhere in a mixed text.
  // Only `+`, `?` and brackets are escaped, so another special character, such as a dot, keeps its
  // meaning in the pattern.
  const letters = Array.from(text, (letter) => letter.replace(/[+?()]/, '\\$&')).join(marks);
  return new RegExp(whole ? `^${marks}${letters}${marks}$` : letters);
}
const button = (name: string) => screen.getByRole('button', { name: reading(name) });
const press = (name: string) => fireEvent.press(button(name));
/**
 * Plays a card the way a screen reader does, which avoids imitating the touches and drags of the
 * hand.
 */
const playFromHand = (name: string) =>
  fireEvent(button(name), 'accessibilityAction', { nativeEvent: { actionName: 'activate' } });
const heard = () => mockAudio.emit.mock.calls.map(([event, key]) => `${event} ${key}`);

test('a card is played at once, or after the player has chosen a colour or a hand to swap with', () => {
  // The card written with `!` is the one that may not be played: `blue 1` is tried first and must
  // send nothing.
  show({ view: colorView({}, ['red 3', 'red 7', 'wild', 'blue 1!']) });
  playFromHand('blue 1');
  playFromHand('red 3');
  expect(onAction.mock.calls).toEqual([['color-play', { cardId: card('red 3').id }]]);

  playFromHand('colour change');
  // Closing the question sends nothing, so the count of calls stays at one and the wild card can
  // be played again below.
  press('Back');
  expect(onAction).toHaveBeenCalledTimes(1);
  act(() => jest.advanceTimersByTime(2000));
  playFromHand('colour change');
  press('red');
  expect(onAction).toHaveBeenLastCalledWith('color-play', { cardId: card('wild').id, choice: 0 });

  playFromHand('red 7');
  press('لبنى · 5');
  expect(onAction).toHaveBeenLastCalledWith('color-play', { cardId: card('red 7').id, seat: 2 });
});

test('the question about a card closes when another move is made', () => {
  const view = colorView({}, ['wild']);
  show({ view });
  playFromHand('colour change');
  expect(screen.getByText(/Choose the colour/)).toBeVisible();
  // Only the revision differs, which shows that any newer state closes the question, even if the
  // hand is the same.
  const moved = { ...view, round: { ...view.round, revision: view.round.revision + 1 } };
  screen.rerender(table({ view: moved }));
  expect(screen.queryByText(/Choose the colour/)).toBeNull();
});

const can = { canDeclare: false, canDraw: true };
// Each row gives the changes to the round and, for each button expected, its name and the action
// it sends. In the challenge the player gets two buttons, so both are pressed in turn.
test.each<[string, Partial<ColorCardsView['round']>, Record<string, unknown[]>]>([
  ['draw', can, { Draw: ['color-draw'] }],
  ['draw the cards of a stack', { ...can, pendingDraw: 4 }, { 'Draw 4': ['color-draw'] }],
  ['pass', { ...can, canPass: true }, { Pass: ['color-pass'] }],
  [
    'challenge a +4',
    { ...can, canPass: true, canChallenge: true, phase: 'challenge' },
    { Challenge: ['color-challenge'], 'Draw 4': ['color-draw'] },
  ],
  [
    'call the last card',
    { canDeclare: true, canDraw: false },
    { 'One left! · Two cards left? Tap “One left!” before you play': ['color-declare'] },
  ],
])('a player who can %s gets a button for it', (_, round, offers) => {
  const view = colorView({ round });
  show({ view });
  for (const [name, action] of Object.entries(offers)) {
    press(name);
    expect(onAction).toHaveBeenLastCalledWith(...action);
  }
  const { length } = onAction.mock.calls;
  expect(length).toBe(Object.keys(offers).length);
  screen.rerender(table({ view, busy: true }));
  // `press` throws if a button is missing, so this shows two things: the buttons stay visible
  // while a move is being sent, and pressing them sends nothing more.
  Object.keys(offers).forEach(press);
  expect(onAction).toHaveBeenCalledTimes(length);
});

test('a player who has not called "One left!" can be caught', () => {
  show({ view: colorView({ round: { catchableSeat: 1 } }) });
  press('Catch زياد! · زياد forgot to call');
  expect(onAction).toHaveBeenCalledWith('color-catch', { seat: 1 });
});

const playOf = (revision: number, name = 'red 1') =>
  colorEvent({ revision, seat: 3, card: card(name) });

test('only moves made while the table is on screen are heard; the others stay silent later, too', () => {
  // A move that is already in the first view happened before the table was opened, so it makes no
  // sound.
  show({ view: colorView({ events: [playOf(8)] }) });
  expect(heard()).toEqual([]);
  const events = [playOf(8), playOf(9)];
  screen.rerender(table({ view: colorView({ events }) }));
  // Only the new move is heard, although the list still holds the old one. The key contains the
  // revision, 9, and the seat, 3, which tells this sound from that of another move.
  expect(heard()).toEqual(['play 0A1B2C3D4E5F:color:1:2:9:play:3']);

  const listeners = jest.mocked(AppState.addEventListener).mock.calls;
  // Calls the listeners as the system would when the app leaves the screen. The cards are then
  // hidden until the player asks for them.
  act(() => listeners.forEach(([, listen]) => listen('background')));
  expect(screen.queryByText('Farvisa')).toBeNull();
  screen.rerender(table({ view: colorView({ events: [...events, playOf(10)] }) }));
  press('Show my cards');
  // Move 10 arrived while the table was hidden. It must not be made up for when the cards are
  // shown again, so the count stays at one.
  expect(heard()).toHaveLength(1);

  // A new round is heard even though its list of events is empty.
  screen.rerender(table({ view: colorView({ roundNumber: 3, events: [] }) }));
  expect(heard().at(-1)).toBe('deal color:0A1B2C3D4E5F:1:3:deal');
});

test('after the last card of a round, no player is shown as being on turn or next', () => {
  const view = colorView({ round: { turn: 1 } });
  show({ view });
  const turns = () => [/'s turn/, /Next: /].map((text) => screen.queryAllByText(text).length);
  expect(turns()).toEqual([1, 1]);
  // The view still names seat 1 as being on turn; what ends the display is the missing clock and
  // bot turn. They are given as `undefined` on purpose, since leaving them out would keep whatever
  // `room` holds.
  screen.rerender(table({ view, turnClock: undefined, botTurn: undefined }));
  expect(turns()).toEqual([0, 0]);
});

test('the last card stays on the pile while the next one flies there', () => {
  // The hand is empty, so the figures counted below come from the pile and not from the player's
  // cards.
  const pile = (top: string, discardCount: number) => ({
    view: colorView({ round: { top: card(top), discardCount } }, []),
  });
  const eights = () => screen.queryAllByText('8', { includeHiddenElements: true }).length;
  show(pile('red 8', 5));
  const drawn = eights();
  screen.rerender(table(pile('red 9', 6)));
  // The 9 is on top now, but the 8 is still drawn under it. With the 6 the pile holds only 9 and
  // 6, and the count falls.
  expect(eights()).toBe(drawn);
  screen.rerender(table(pile('red 6', 7)));
  expect(eights()).toBeLessThan(drawn);
});

test("the last seconds of the player's own turn tick", () => {
  // The clock has 13,000 - 10,000 = 3,000 ms left, so ticks are due for 3, 2 and 1. Advancing by
  // 4000 goes past the deadline and shows that no tick follows it.
  const turnClock = { playerId: room.selfId, deadline: 13_000, serverNow: 10_000, total: 15_000 };
  show({ view: colorView(), turnClock });
  act(() => jest.advanceTimersByTime(4000));
  const ticks = [3, 2, 1].map((left) => `tick 0A1B2C3D4E5F:clock:13000:${left}`);
  // The set drops repeated keys: the test fixes which ticks are heard and in which order, not how
  // often each is emitted.
  expect([...new Set(heard())]).toEqual(ticks);
});

const history: ColorCardsView['history'] = [
  { roundId: 'r1', dealer: 0, reason: 'shed', finisher: 1, points: [12, 0, 40, 8] },
];

test('any player can start the next round, but only the host another match', () => {
  const between = colorView({ phase: 'between-rounds', history });
  // Another player is made host, so the button has to work for someone who is not.
  show({ view: between, hostId: room.players[1].id });
  expect(screen.getByText(/played their last card/)).toBeVisible();
  press('Next round');
  expect(onAction).toHaveBeenCalledWith('color-next');

  const over = colorView({ phase: 'finished', history, winnerSides: [1] });
  screen.rerender(table({ view: over, hostId: room.players[1].id }));
  expect(screen.queryByText('Another round')).toBeNull();
  // Side 1 has won, so the player hears the losing sound. It is the whole list, which also shows
  // that the view between the rounds made no sound.
  expect(heard()).toEqual(['lose color:0A1B2C3D4E5F:1:result']);
  press('Back to games');
  expect(back.onPress).toHaveBeenCalled();
  press('Leave');
  expect(screen.getByText(/Sure\?/)).toBeVisible();

  // Without `hostId` the host of the shared `room` applies again, and the button for another match
  // appears.
  screen.rerender(table({ view: over }));
  press('Another round');
  // One call for the next round and one for the new match; going back and asking to leave send no
  // action.
  expect(onAction).toHaveBeenCalledTimes(2);
});

test('the intro of a new table tells who sits there and who begins, and plays only once', () => {
  const code = 'FFFFFFFFFFFF';
  // A code that no other test uses, with no history and no events, makes this a table whose intro
  // has not been played yet.
  const fresh = { view: colorView({ history: [], events: [], round: { turn: 2 } }), code };
  show(fresh);
  const sees = (text: string) =>
    expect(screen.getByLabelText(reading(text, { whole: false }))).toBeVisible();
  sees('4 players');
  act(() => jest.advanceTimersByTime(4400));
  sees('لبنى starts، Then زياد');
  // The live pile must be absent during the intro, which draws a pile of its own. After 4400 +
  // 2200 = 6600 ms the intro is over and the live one is there.
  expect(screen.queryByTestId('color-pile')).toBeNull();
  act(() => jest.advanceTimersByTime(2200));
  expect(screen.getByTestId('color-pile')).toBeVisible();
  screen.unmount();
  show(fresh);
  // No time passes after the second rendering, so the pile can be there only because the intro is
  // skipped: that it was played is remembered beyond the unmounting.
  expect(screen.getByTestId('color-pile')).toBeVisible();
});
