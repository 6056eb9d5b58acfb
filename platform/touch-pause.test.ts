/*
 * Plays taps to `touchPause` on a fake clock and checks which of them count. The first two tables
 * go through `counted`, where no button is met, so that timing, place and the kind of mishap
 * decide. The last table also calls `meetButton`, and changes the button between two taps to test
 * how a moved, renamed or vanished button is noticed. The module keeps its state from case to
 * case, so each case first lets five seconds pass.
 */
import type { GestureResponderEvent, HostInstance } from 'react-native';

import { meetButton, type Mishap, pauseTouches, touchPause } from './touch-pause';

jest.useFakeTimers();

const HOUR = 3_600_000;

/**
 * `heard` is when the page is told, by default at once; `clock` is the error of the touch's time
 * stamp. All times are milliseconds from the start of the case.
 */
type Touch = { down: number; heard?: number; clock?: number; pageY?: number };
type Play = { taps: Touch[]; change: number; mishap?: Mishap };

/**
 * Returns for each tap whether it counts. `down` is when the finger touches the screen, `heard` when
 * the page is told, and `change` when the page changes.
 */
function counted({ taps, change, mishap }: Play): boolean[] {
  jest.advanceTimersByTime(5000);
  const start = performance.now();
  // Runs while the loop below advances the clock. With taps heard at 0 and 600 and a change at
  // 100, the pause begins between the two.
  setTimeout(() => pauseTouches(mishap), change);
  return taps.map(({ down, heard = down, clock = 0, pageY = 500 }) => {
    // Moves on to the moment `heard`, so taps must be listed in the order in which the page hears
    // of them.
    jest.advanceTimersByTime(start + heard - performance.now());
    // The stamp tells when the finger came down, not when the page heard of it. The object must be
    // new for each tap, because the handler lets through one that it has just seen.
    const nativeEvent = { pageX: 100, pageY, timestamp: start + down + clock };
    // The handler returns true to claim a touch and thereby ignore it, hence the negation.
    return !touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  });
}

test.each<[string, Play]>([
  [
    'if a busy page hears of it late',
    { taps: [{ down: 0 }, { down: 150, heard: 600 }], change: 100 },
  ],
  [
    'if it began before the page changed',
    { taps: [{ down: 0 }, { down: 80, heard: 1900 }], change: 100 },
  ],
  [
    'if the page was blocked for seconds',
    {
      taps: [
        { down: 0, heard: 5000 },
        { down: 150, heard: 5400 },
      ],
      change: 5010,
    },
  ],
  [
    'if the finger has to rest first',
    { taps: [{ down: 0 }, { down: 450, heard: 900 }], change: 100, mishap: 'harm' },
  ],
  [
    'on a button that then asks about the next player',
    { taps: [{ down: 0 }, { down: 450 }], change: 100, mishap: 'same-answer' },
  ],
  [
    'even if only the first half has a usable time stamp',
    {
      taps: [
        { down: 0, heard: 400 },
        { down: 800, clock: -HOUR },
      ],
      change: 410,
      mishap: 'unread',
    },
  ],
  [
    'even if only the second half has a usable time stamp',
    {
      taps: [
        { down: 0, heard: 10_100 },
        { down: 600, heard: 10_500 },
      ],
      change: 10_110,
    },
  ],
])('the second half of a double tap is ignored %s', (_, play) => {
  // The first tap must count as well, which shows that no pause is left from the case before.
  expect(counted(play)).toEqual([true, false]);
});

// The counterpart of the table above. With `same-answer`, a tap 120 ms after the change counts
// here (600 against 480), while one 350 ms after it is ignored above (450 against 100): the time
// since the change cannot decide alone.
test.each<[string, Play]>([
  [
    'on another button',
    {
      taps: [
        { down: 0, heard: 600 },
        { down: 800, heard: 810, pageY: 300 },
      ],
      change: 700,
    },
  ],
  [
    'on another button, even if the page was slow to change',
    { taps: [{ down: 0 }, { down: 800, heard: 1010, pageY: 300 }], change: 700 },
  ],
  [
    'after a rest, even if the page heard late of the tap before',
    { taps: [{ down: 0, heard: 400 }, { down: 720 }], change: 410, mishap: 'unread' },
  ],
  [
    'on the same button for the next player, even if a slow phone has hardly shown the change',
    { taps: [{ down: 0 }, { down: 600 }], change: 480, mishap: 'same-answer' },
  ],
  [
    'after the player has seen the change, even if the page was then blocked for seconds',
    {
      taps: [
        { down: 0, heard: 3000 },
        { down: 3400, heard: 8000 },
      ],
      change: 3010,
      mishap: 'unread',
    },
  ],
  ...[-HOUR, HOUR].map((clock): [string, Play] => [
    `even if the clock of the touches is ${clock / HOUR} h off`,
    {
      taps: [
        { down: 0, clock },
        { down: 510, clock },
      ],
      change: 100,
      mishap: 'unread',
    },
  ]),
])('the next tap of a quick player counts %s', (_, play) => {
  expect(counted(play)).toEqual([true, true]);
});

/** What a button shows and tells, and where. After it has gone, it has no size. */
type Shown = { text: string; label?: string; x: number; y: number; width: number; height: number };

/**
 * Covers 20 to 220 across and 100 to 148 down, so a tap at 100, 120 is on it. Its middle is at
 * 120, 124; once the button has moved down to 150, that point is no longer on it.
 */
const add: Shown = { text: 'Add', x: 20, y: 100, width: 200, height: 48 };
const remove: Partial<Shown> = { text: '×', label: 'Remove Lina' };
const toggle: Partial<Shown> = { text: 'Large print ○', label: 'Large print' };
/**
 * Without any text, a new label must not make the second tap invalid, unlike that of `remove`.
 */
const place: Partial<Shown> = { text: '', label: 'Point 6, 2 checkers' };
const gone: Partial<Shown> = { x: 0, y: 0, width: 0, height: 0 };

/**
 * `first` alters the button before the first tap, `after` is the time between the taps, and `y`
 * the height of the second.
 */
type Second = { first?: Partial<Shown>; after?: number; y?: number; counts: boolean };

test.each<[string, Partial<Shown>, Second]>([
  ['a button that stays the same', {}, { counts: true }],
  ['a button that has gone', gone, { counts: false }],
  ['a button that has gone, after a while', gone, { after: 310, counts: true }],
  ['what was below a button that has moved away', { y: 150 }, { counts: false }],
  ['a button that has moved, and that the finger follows', { y: 150 }, { y: 160, counts: true }],
  ['a button with a new name', { text: 'Remove' }, { counts: false }],
  ['the same mark for another player', { label: 'Remove Omar' }, { first: remove, counts: false }],
  ['a switch with another mark', { text: 'Large print ✓' }, { first: toggle, counts: true }],
  ['a place on a board', { label: 'Point 6, 3 checkers' }, { first: place, counts: true }],
  ['the neighbour of a button with a new name', { text: 'Fox' }, { y: 155, counts: true }],
])('a quick second tap on %s: %p', (_, change, { first, after = 200, y = 120, counts }) => {
  jest.advanceTimersByTime(5000);
  const shown = { ...add, ...first };
  const button = {
    getBoundingClientRect: () => shown,
    // A getter, so that the text is read anew each time and follows the change between the taps.
    get textContent() {
      return shown.text;
    },
  };
  const tap = (pageY: number) => {
    const nativeEvent = { pageX: 100, pageY, timestamp: performance.now() };
    const event = { nativeEvent } as GestureResponderEvent;
    const isIgnored = touchPause.onStartShouldSetResponderCapture(event);
    // Comes after the handler, as in the app: the handler forgets the last button when it lets a
    // touch through, and would otherwise forget this one.
    meetButton(button as unknown as HostInstance, () => shown.label);
    touchPause.onTouchEnd();
    return !isIgnored;
  };
  expect(tap(120)).toBe(true);
  // Changes the object that the remembered button reads from, so its old name and middle are
  // compared with what it shows now.
  Object.assign(shown, change);
  jest.advanceTimersByTime(after);
  // For the button that has gone, 200 ms is too soon and 310 ms is late enough.
  expect(tap(y)).toBe(counts);
});
