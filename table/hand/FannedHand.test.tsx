/*
 * Renders a hand of two cards, plays them as a finger or a screen reader would, and checks the
 * calls of `onPlay` and what the landing record holds. `showHand` mounts the hand, and `drag`
 * feeds made-up touch histories straight into a card's responder props. A card keeps its played
 * state between redraws, so the steps within a test build on each other. Timers are fake, so the
 * wait for a move can be stepped through.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { LandingContext, LandingRecord } from '@/table/landing-record';

import { FannedHand } from './FannedHand';

const cards = [
  { id: 'tarneeb-h12', suit: 'hearts', rank: 12, legal: true },
  { id: 'tarneeb-s2', suit: 'spades', rank: 2, legal: false },
] as const;

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/**
 * The record and the mock are made once and shared by all redraws, so a card played before
 * `update` is still known after it. Each update starts again from `props`, not from the update
 * before: `busy` falls back to false unless it is passed again.
 */
function showHand(props: Partial<Parameters<typeof FannedHand>[0]> = {}) {
  const record = new LandingRecord();
  record.place({ tableY: 100, handY: 600, slot: { left: 150, top: 275, w: 55, h: 78, rotate: 3 } });
  const onPlay = jest.fn();
  const hand = (changed: typeof props = {}) => (
    <LandingContext value={record}>
      <FannedHand
        busy={false}
        cards={cards}
        interactive
        lang="en"
        onPlay={onPlay}
        {...props}
        {...changed}
      />
    </LandingContext>
  );
  render(hand());
  const layout = { x: 0, y: 0, width: 360, height: 120 };
  // `FannedHand` draws cards only once its width is above 0, and the test renderer measures
  // nothing by itself.
  fireEvent(screen.root, 'layout', { nativeEvent: { layout } });
  return { record, onPlay, update: (changed: typeof props) => screen.rerender(hand(changed)) };
}

const card = (name: string) => screen.getByRole('button', { name });

type Finger = [x: number, y: number];

/** The touch event of a finger that has moved from one point to the next in 100 ms. */
function touch([previousPageX, previousPageY]: Finger, [x, y]: Finger, step: number) {
  // `PanResponder` skips a move that has the same time as the last one it counted, so each step
  // needs its own. The times also set the speed: from -20 to -90 in one step gives a `vy` of -0.7,
  // slower than a flick.
  const now = step * 100;
  const track = {
    touchActive: true,
    startPageX: 0,
    startPageY: 0,
    startTimeStamp: 0,
    previousPageX,
    previousPageY,
    previousTimeStamp: now - 100,
    currentPageX: x,
    currentPageY: y,
    currentTimeStamp: now,
  };
  return {
    nativeEvent: { touches: [{}] },
    touchHistory: {
      touchBank: [track],
      numberActiveTouches: 1,
      indexOfSingleActiveTouch: 0,
      mostRecentTimeStamp: now,
    },
  };
}

/** Touches a card, moves the finger to each of the points and lets go. */
function drag(name: string, ...points: Finger[]) {
  const { props } = card(name);
  const start = touch([0, 0], [0, 0], 1);
  // A card that turns the touch down, as a played one does, must get no further events.
  if (!props.onStartShouldSetResponder(start)) return;
  act(() => {
    props.onResponderGrant(start);
    // With the origin in front, `way[at]` is the point before `points[at]`. Without any points the
    // finger stays where it is, which makes the release a tap.
    const way: Finger[] = [[0, 0], ...points];
    points.forEach((point, at) => props.onResponderMove(touch(way[at], point, at + 2)));
    props.onResponderRelease(start);
  });
}

test('a tap plays a card once, and only one that may be played', () => {
  const { record, onPlay, update } = showHand();
  drag('2 of Spades');
  expect(onPlay).not.toHaveBeenCalled();
  drag('Queen of Hearts');
  drag('Queen of Hearts');
  expect(onPlay.mock.calls).toEqual([['tarneeb-h12']]);
  expect(record.hasLanded('tarneeb-h12')).toBe(true);
  update({ busy: true, cards: cards.slice(1) });
  expect(screen.queryByRole('button', { name: 'Queen of Hearts' })).toBeNull();
});

test('a hand that is laid on the screen plays no card', () => {
  const { onPlay } = showHand();
  const { props } = card('Queen of Hearts');
  const finger = touch([0, 0], [0, 0], 1);
  // More than two fingers mark the touch as a drag. The release at distance 0 is then judged by
  // `dragDecision`, which sends the card back, and not by `isTap`, which would play it.
  finger.touchHistory.numberActiveTouches = 3;
  act(() => {
    for (const phase of ['Grant', 'Start', 'Release']) props[`onResponder${phase}`](finger);
  });
  expect(onPlay).not.toHaveBeenCalled();
});

test('the page can scroll under a card while that does not follow the finger', () => {
  const { update } = showHand();
  const keepsPage = () => card('Queen of Hearts').props.nativeID === 'draggable';
  expect(keepsPage()).toBe(true);
  update({ busy: true });
  expect(keepsPage()).toBe(false);
});

// The line is at least 56 points up, and no case is fast enough for a flick, so distance decides:
// 30 is too short. The sideways moves never rise 8 points, so the card does not follow, and 90 to
// the side is too far for a tap.
test.each<[string, string, [number, number][], number]>([
  [
    'up to the table is played',
    'Queen of Hearts',
    [
      [0, -20],
      [5, -90],
    ],
    1,
  ],
  [
    'up against the rules is not played',
    '2 of Spades',
    [
      [0, -20],
      [5, -90],
    ],
    0,
  ],
  [
    'not far enough is not played',
    'Queen of Hearts',
    [
      [0, -20],
      [0, -30],
    ],
    0,
  ],
  [
    'sideways, like a scroll, is not played',
    'Queen of Hearts',
    [
      [40, 0],
      [90, -5],
    ],
    0,
  ],
])('a card dragged %s', (_, name, points, plays) => {
  const { onPlay } = showHand();
  drag(name, ...points);
  expect(onPlay).toHaveBeenCalledTimes(plays);
});

test('a played card waits for a slow table, and returns to the hand when its move is not accepted', () => {
  const { record, onPlay, update } = showHand();
  drag('Queen of Hearts');
  act(() => jest.advanceTimersByTime(1900));
  expect(record.hasLanded('tarneeb-h12')).toBe(true);
  // The move gets on its way before the 2000 ms are over, so the check finds the table busy and
  // leaves the card there. From then on only the change of `busy` back to false returns it.
  update({ busy: true });
  act(() => jest.advanceTimersByTime(3000));
  expect(record.hasLanded('tarneeb-h12')).toBe(true);
  update({ busy: false });
  expect(record.hasLanded('tarneeb-h12')).toBe(false);
  // It can be played again while it is still moving back.
  drag('Queen of Hearts');
  expect(onPlay).toHaveBeenCalledTimes(2);
});

test('a played card returns to the hand if no move is on its way after two seconds', () => {
  const { record, onPlay } = showHand();
  drag('Queen of Hearts');
  act(() => jest.advanceTimersByTime(2000));
  expect(record.hasLanded('tarneeb-h12')).toBe(false);
  drag('Queen of Hearts');
  expect(onPlay).toHaveBeenCalledTimes(2);
});

test('a screen reader plays cards too, on the player’s turn', () => {
  const { onPlay, update } = showHand();
  const activate = (name: string) =>
    fireEvent(card(name), 'accessibilityAction', { nativeEvent: { actionName: 'activate' } });
  // The card is announced as disabled, yet the action still reaches it: `activate` itself has to
  // check the rules.
  expect(card('2 of Spades')).toBeDisabled();
  activate('2 of Spades');
  expect(onPlay).not.toHaveBeenCalled();
  activate('Queen of Hearts');
  expect(onPlay).toHaveBeenCalledTimes(1);

  update({ interactive: false });
  expect(card('Queen of Hearts')).toBeDisabled();
});
