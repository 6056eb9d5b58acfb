import type { GestureResponderEvent } from 'react-native';

import { type GuardKind, pauseTouches, touchPause } from './touch-pause';

jest.useFakeTimers();

const HOUR = 3_600_000;

type Touch = { down: number; heard?: number; clock?: number; pageY?: number };
type Play = { taps: Touch[]; change: number; step?: GuardKind };

/** Which fingers count: they go down, the page hears of them and changes, at these times. */
function counted({ taps, change, step }: Play): boolean[] {
  jest.advanceTimersByTime(5000);
  const start = performance.now();
  setTimeout(() => pauseTouches(step), change);
  return taps.map(({ down, heard = down, clock = 0, pageY = 500 }) => {
    jest.advanceTimersByTime(start + heard - performance.now());
    const nativeEvent = { pageX: 100, pageY, timestamp: start + down + clock };
    return !touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  });
}

test.each<[string, Play]>([
  ['', { taps: [{ down: 0 }, { down: 150, heard: 600 }], change: 100 }],
  ['that began before the step', { taps: [{ down: 0 }, { down: 80, heard: 1900 }], change: 100 }],
  [
    'after the page has stood still for seconds',
    {
      taps: [
        { down: 0, heard: 5000 },
        { down: 150, heard: 5400 },
      ],
      change: 5010,
    },
  ],
  [
    'where the finger has to rest',
    { taps: [{ down: 0 }, { down: 450, heard: 900 }], change: 100, step: 'risky' },
  ],
  [
    'though only the first one could be dated',
    {
      taps: [
        { down: 0, heard: 400 },
        { down: 800, clock: -HOUR },
      ],
      change: 410,
      step: 'awaited',
    },
  ],
  [
    'though only the second one could be dated',
    {
      taps: [
        { down: 0, heard: 10_100 },
        { down: 600, heard: 10_500 },
      ],
      change: 10_110,
    },
  ],
])('a busy page hears late of a double tap, and ignores its second half %s', (_, play) => {
  expect(counted(play)).toEqual([true, false]);
});

test.each<[string, Play]>([
  [
    'that goes on to another button',
    {
      taps: [
        { down: 0, heard: 600 },
        { down: 800, heard: 810, pageY: 300 },
      ],
      change: 700,
    },
  ],
  [
    'there, though the step took long to come',
    { taps: [{ down: 0 }, { down: 800, heard: 1010, pageY: 300 }], change: 700 },
  ],
  [
    'that has rested, though the page heard late of the tap before',
    { taps: [{ down: 0, heard: 400 }, { down: 720 }], change: 410, step: 'awaited' },
  ],
  [
    'that has seen the step, though the page then stood still for seconds',
    {
      taps: [
        { down: 0, heard: 3000 },
        { down: 3400, heard: 8000 },
      ],
      change: 3010,
      step: 'awaited',
    },
  ],
  ...[-HOUR, HOUR].map((clock): [string, Play] => [
    `where the clock of the touches is ${clock / HOUR} h off`,
    {
      taps: [
        { down: 0, clock },
        { down: 510, clock },
      ],
      change: 100,
      step: 'awaited',
    },
  ]),
])('a quick finger is heard %s', (_, play) => {
  expect(counted(play)).toEqual([true, true]);
});
