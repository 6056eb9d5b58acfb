/*
 * Tests how cards in the fanned hand are played: by a tap, by dragging them up, and by a screen
 * reader. The tests call the card's responder handlers with handmade touch events, so distance and
 * speed are exact. Fake timers let the pause after a play pass at once.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { sheddingCopy } from './copy';
import type { SheddingHandCardModel } from './screen-models';
import { ShedFanHand } from './ShedFanHand';

/**
 * `accessibilityState` is derived from `legal`, so a test card cannot contradict itself.
 */
const card = (cardId: string, rank: number, legal: boolean): SheddingHandCardModel => ({
  category: 'ray',
  kind: 'number',
  rank,
  cardId,
  legal,
  accessibilityRole: 'button',
  accessibilityState: { disabled: !legal },
});
const hand = [card('good', 7, true), card('bad', 2, false)];

// `void` drops the returned `jest` object, as Jest expects a hook to return nothing or a promise.
beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const fanned = (onPlay: (cardId: string) => void) => (
  <ShedFanHand copy={sheddingCopy.en} hand={hand} onPlay={onPlay} rtl width={320} />
);

const held = (cardId: string) => screen.getByTestId(`shedding-card-${cardId}`);

type Finger = [x: number, y: number];

/** The touch event of a finger that has moved from one point to the next within `ms`. */
function touch([previousPageX, previousPageY]: Finger, [x, y]: Finger, now: number, ms: number) {
  // Speed follows from the previous and current points and the `ms` between their times, so both
  // pairs have to be filled in.
  const track = {
    touchActive: true,
    startPageX: 0,
    startPageY: 0,
    startTimeStamp: 0,
    previousPageX,
    previousPageY,
    previousTimeStamp: now - ms,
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
function drag(cardId: string, points: Finger[] = [], ms = 100) {
  // The handlers are read anew for each drag, so they belong to the latest render.
  const { props } = held(cardId);
  const start = touch([0, 0], [0, 0], ms, ms);
  // A card that refuses the touch gets no further events, as on a phone.
  if (!props.onStartShouldSetResponder(start)) return;
  act(() => {
    props.onResponderGrant(start);
    // The origin is put in front, so that each move starts where the last one ended. With `ms` at
    // 100, the start is at 100 and the moves follow at 200 and 300.
    const way: Finger[] = [[0, 0], ...points];
    points.forEach((point, at) => props.onResponderMove(touch(way[at]!, point, (at + 2) * ms, ms)));
    props.onResponderRelease(start);
  });
}

test('a tap plays a legal card once, and calls the latest `onPlay`', () => {
  // `before` belongs to the first render only; a call to it would show that a card kept an
  // outdated callback.
  const [before, onPlay] = [jest.fn(), jest.fn()];
  render(fanned(before));
  screen.rerender(fanned(onPlay));
  drag('bad');
  drag('good');
  drag('good');
  expect(onPlay.mock.calls).toEqual([['good']]);
  expect(before).not.toHaveBeenCalled();
  // The table did not take the move, so after a while the card can be played again.
  act(() => jest.advanceTimersByTime(1200));
  drag('good');
  expect(onPlay).toHaveBeenCalledTimes(2);
});

// The last two columns are the milliseconds per move and the expected number of plays. Two cases
// end at the same height of 50: the slow one covers its last 30 points in 100 ms and is not
// played, the fast one covers 40 in 20 ms and is. The last case rises to 100 but is let go at 20,
// so the end of the way counts and not its highest point.
test.each<[string, string, Finger[], number, number]>([
  [
    'up to the table is played',
    'good',
    [
      [5, -20],
      [20, -70],
    ],
    100,
    1,
  ],
  [
    'up, against the rules, is not played',
    'bad',
    [
      [5, -20],
      [20, -70],
    ],
    100,
    0,
  ],
  [
    'not far enough is not played',
    'good',
    [
      [0, -20],
      [0, -50],
    ],
    100,
    0,
  ],
  [
    'only a little, but fast, is played',
    'good',
    [
      [0, -10],
      [0, -50],
    ],
    20,
    1,
  ],
  ['sideways is not played', 'good', [[80, -40]], 100, 0],
  [
    'up and back again is not played',
    'good',
    [
      [0, -100],
      [40, -20],
    ],
    100,
    0,
  ],
])('a card dragged %s', (_, cardId, points, ms, plays) => {
  const onPlay = jest.fn();
  render(fanned(onPlay));
  drag(cardId, points, ms);
  expect(onPlay).toHaveBeenCalledTimes(plays);
});

test('a screen reader says which cards are playable, and can play only those', () => {
  const onPlay = jest.fn();
  render(fanned(onPlay));
  const activate = { nativeEvent: { actionName: 'activate' } };
  // The illegal card comes first, so a play of it would show up as an extra call before 'good'.
  fireEvent(screen.getByLabelText('Play: 2 Ray. Not playable'), 'accessibilityAction', activate);
  fireEvent(screen.getByLabelText('Play: 7 Ray. Playable'), 'accessibilityAction', activate);
  expect(onPlay.mock.calls).toEqual([['good']]);
  expect(held('bad')).toBeDisabled();
});
