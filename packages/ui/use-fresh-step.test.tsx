/*
 * Checks which touches are swallowed once a hook has seen its step change. Small components call
 * just the hook, and each test taps, rerenders with another step and taps again, while
 * `touchPause` tells whether it claims the touch. Its answers depend on earlier taps and on the
 * fake clock, so the order of taps, rerenders and timer steps matters.
 */
import { render } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';

import { touchPause } from '@/platform/touch-pause';

import { useAwaitedStep, useFreshStep } from './use-fresh-step';

jest.useFakeTimers();

type PageProps = { phase: string; turn: number; typed?: string };

function Page({ phase, turn }: PageProps) {
  useFreshStep(phase, turn);
  return null;
}

/**
 * True if `touchPause` claims the touch before a button can get it. A touch that is let through is
 * asked about twice, and the second answer has to be no as well.
 */
const isIgnored = (pageX: number, pageY: number) => {
  const touch = { nativeEvent: { pageX, pageY } } as GestureResponderEvent;
  const ask = () => touchPause.onStartShouldSetResponderCapture(touch);
  // In a dialog, the page around it is asked first.
  return ask() || ask();
};

test('a new step ignores the second half of a double tap; the same one takes every touch', () => {
  const page = render(<Page phase="pass" turn={0} />);
  expect(isIgnored(100, 500)).toBe(false);
  page.rerender(<Page phase="pass" turn={0} typed="tea" />);
  expect(isIgnored(100, 500)).toBe(false);

  for (const next of [
    { phase: 'vote', turn: 0 },
    { phase: 'vote', turn: 1 },
  ]) {
    page.rerender(<Page {...next} />);
    // Counted from the last accepted tap, just before the rerender: at 280 ms a tap some 22 points
    // away is still ignored, at 300 ms one counts.
    jest.advanceTimersByTime(280);
    expect(isIgnored(110, 520)).toBe(true);
    jest.advanceTimersByTime(20);
    expect(isIgnored(100, 500)).toBe(false);
  }
});

test('a finger that goes on to another button is heard, unless the page has changed by itself', () => {
  const page = render(<Page phase="roll" turn={0} />);
  expect(isIgnored(100, 500)).toBe(false);
  page.rerender(<Page phase="move" turn={0} />);
  expect(isIgnored(100, 440)).toBe(false);

  // With no recent tap to explain the change, even a touch far from the last one is ignored.
  jest.advanceTimersByTime(5000);
  page.rerender(<Page phase="result" turn={0} />);
  expect(isIgnored(300, 100)).toBe(true);
});

test('at an awaited step, a finger that taps on has to rest, and other buttons answer at once', () => {
  function Table({ round }: { round: number }) {
    useAwaitedStep(`round ${round}`);
    return null;
  }
  const page = render(<Table round={0} />);
  const taps = (count: number, gap: number) =>
    Array.from({ length: count }, () => {
      jest.advanceTimersByTime(gap);
      return isIgnored(100, 500);
    });
  const open = (round: number) => {
    jest.advanceTimersByTime(5000);
    expect(isIgnored(100, 500)).toBe(false);
    page.rerender(<Table round={round} />);
  };

  open(1);
  expect(taps(4, 200)).toEqual([true, true, true, true]);
  expect(taps(1, 700)).toEqual([false]);

  open(2);
  // The fourth tap comes 1800 ms after the change. The next comes at 2000 ms and counts, although
  // the finger has paused for only 200 ms.
  expect(taps(4, 450)).toEqual([true, true, true, true]);
  expect(taps(2, 200)).toEqual([false, false]);

  open(3);
  expect(taps(2, 200)).toEqual([true, true]);
  expect(isIgnored(100, 440)).toBe(false);
  expect(isIgnored(100, 440)).toBe(false);
});
