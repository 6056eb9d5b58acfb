/*
 * Checks how long each kind of `useTapGuard` swallows taps after its step has changed. Small
 * components pass a step to the hook, and `isIgnored` sends touches to the shared `touchPause`,
 * which the hook has told about the change. The clock is fake, so a gap between taps is exactly
 * what a test advances. Waits of five seconds keep the taps of one scenario from affecting the
 * next.
 */
import { render } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';

import { touchPause } from '@/platform/touch-pause';

import { DeleteDialog } from './DeleteDialog';
import { useTapGuard } from './use-tap-guard';

jest.useFakeTimers();

type PageProps = { phase: string; turn: number; typed?: string };

function Page({ phase, turn }: PageProps) {
  useTapGuard('repeat', `${phase} ${turn}`);
  return null;
}

/**
 * Asks with the same event object both times, as one touch that passes through two views, so the
 * second ask must not be taken for a second tap.
 */
const isIgnored = (pageX: number, pageY: number) => {
  const touch = { nativeEvent: { pageX, pageY } } as GestureResponderEvent;
  const ask = () => touchPause.onStartShouldSetResponderCapture(touch);
  // In a dialog, the page around it is asked about the touch first, then the dialog itself.
  return ask() || ask();
};

test('the second half of a double tap is ignored only if the page has changed', () => {
  const page = render(<Page phase="pass" turn={0} />);
  expect(isIgnored(100, 500)).toBe(false);
  // `typed` is no part of the step that `Page` builds, so this rerender starts no pause and a tap
  // at the same moment still counts.
  page.rerender(<Page phase="pass" turn={0} typed="tea" />);
  expect(isIgnored(100, 500)).toBe(false);

  for (const next of [
    { phase: 'vote', turn: 0 },
    { phase: 'vote', turn: 1 },
  ]) {
    page.rerender(<Page {...next} />);
    jest.advanceTimersByTime(280);
    expect(isIgnored(110, 520)).toBe(true);
    jest.advanceTimersByTime(20);
    expect(isIgnored(100, 500)).toBe(false);
  }
});

test('a quick tap on another button counts, unless the page has changed by itself', () => {
  const page = render(<Page phase="roll" turn={0} />);
  expect(isIgnored(100, 500)).toBe(false);
  page.rerender(<Page phase="move" turn={0} />);
  expect(isIgnored(100, 440)).toBe(false);

  jest.advanceTimersByTime(5000);
  // No tap came shortly before this change, so the user cannot have expected it, and a touch
  // anywhere on the page is ignored.
  page.rerender(<Page phase="result" turn={0} />);
  expect(isIgnored(300, 100)).toBe(true);
});

describe('after a page that may load slowly has changed, a tap', () => {
  function Table({ round, risky = false }: { round: number; risky?: boolean }) {
    // Only one of the two guards has a step. The other gets false at each render of a case, sees
    // no change and so starts no pause.
    useTapGuard('unread', !risky && `round ${round}`);
    useTapGuard('harm', risky && `round ${round}`);
    return null;
  }
  // Each gap passes before its tap, so the first one after a rerender is measured from the change
  // of the page.
  const taps = (gaps: number[]) =>
    gaps.map((gap) => {
      jest.advanceTimersByTime(gap);
      return isIgnored(100, 500);
    });

  // In each case all taps in `after` but the last are ignored. A single tap before the change
  // means a wait of half a second from the change: 490 ms is too early, 510 ms is enough. Where a
  // rest is needed, the gap since the previous tap decides: 690 ms is too short, 710 ms is enough.
  // The last case never rests, but its gaps add up to 1990 ms and then 2010 ms, just past the
  // limit of two seconds.
  test.each<[string, { before?: number[]; after: number[]; risky?: boolean }]>([
    ['half a second after a single tap', { after: [490, 20] }],
    ['half a second after a single tap, even if another tap came too early', { after: [400, 400] }],
    [
      'once the finger has rested, if it kept tapping before the change',
      { before: [0, 300], after: [450, 690, 710] },
    ],
    [
      'once the finger has rested, if it tapped too soon to have seen the change',
      { after: [200, 690, 710] },
    ],
    [
      'once the finger has rested, where one tap too many does harm',
      { risky: true, after: [450, 690, 710] },
    ],
    ['after two seconds, if the finger never rests', { after: [200, 450, 450, 450, 440, 20] }],
  ])('at the same spot counts %s', (_, { before = [0], after, risky }) => {
    const page = render(<Table risky={risky} round={0} />);
    jest.advanceTimersByTime(5000);
    // The step has not changed yet, so the taps before the change must all count, even two that
    // are 300 ms apart.
    expect(taps(before)).toEqual(before.map(() => false));
    page.rerender(<Table risky={risky} round={1} />);
    expect(taps(after)).toEqual(after.map((_gap, at) => at < after.length - 1));
  });

  test('on another button counts at once', () => {
    const page = render(<Table round={0} />);
    expect(taps([5000])).toEqual([false]);
    page.rerender(<Table round={1} />);
    // These two ignored taps show that the pause is still running when the other button, 60 points
    // higher, is tapped.
    expect(taps([200, 200])).toEqual([true, true]);
    expect(isIgnored(100, 440)).toBe(false);
    expect(isIgnored(100, 440)).toBe(false);
  });
});

describe('players who answer one after the other with the same button', () => {
  /** Returns a function that taps after each gap, and tells which of these taps count. */
  function startGame(mishap: 'skip' | 'same-answer') {
    function Game({ turn }: { turn: number }) {
      useTapGuard(mishap, turn);
      return null;
    }
    let turn = 0;
    const page = render(<Game turn={turn} />);
    return (gaps: number[]) =>
      gaps.map((gap) => {
        jest.advanceTimersByTime(gap);
        const counts = !isIgnored(100, 500);
        // Only a tap that counts moves the game on, and so starts a new pause at that very moment.
        // An ignored tap leaves the turn as it is.
        if (counts) page.rerender(<Game turn={(turn += 1)} />);
        return counts;
      });
  }

  test('lose one tap at a steady pace where a slow second tap would skip a step', () => {
    const taps = startGame('skip');
    // The second tap, 600 ms after the first, is lost. The third comes 600 ms after the lost one
    // and counts, and from then on gaps of 550 and 650 ms are accepted as a steady pace.
    expect(taps([5000, 600, 600, 550, 650])).toEqual([true, false, true, true, true]);
    // After a rest, a second tap may be one too many again.
    expect(taps([1000, 600, 1000, 600])).toEqual([true, false, true, false]);
    // Nobody can have seen all that a hasty finger would press.
    expect(taps([5000, 250, 250, 250, 600])).toEqual([true, false, false, false, false]);
  });

  test('lose none at a steady pace where it would only give the same answer, and need no rest after a tap that came a little early', () => {
    const taps = startGame('same-answer');
    expect(taps([5000, 510, 510, 600])).toEqual([true, true, true, true]);
    // The tap at 400 ms is ignored but does not prolong the pause: 110 ms later, 510 ms after the
    // change, the next one counts.
    expect(taps([5000, 400, 110, 400, 110])).toEqual([true, false, true, false, true]);
    // After a double tap, the pause begins anew with its second half.
    expect(taps([5000, 200, 400, 110])).toEqual([true, false, false, true]);
  });
});

test('a finger that taps on after it has asked to delete something must rest before it can confirm', () => {
  const dialog = (visible: boolean) => (
    <DeleteDialog
      busy={false}
      cancel="Keep it"
      confirm="Delete it"
      lang="en"
      onClose={() => undefined}
      onConfirm={() => undefined}
      question="Delete it?"
      visible={visible}
    />
  );
  const page = render(dialog(false));
  jest.advanceTimersByTime(5000);
  expect(isIgnored(100, 500)).toBe(false);
  page.rerender(dialog(true));
  // A pause of half a second would be over by now. That the tap is still ignored shows that the
  // dialog asks for a rest, which the 710 ms below provide.
  jest.advanceTimersByTime(600);
  expect(isIgnored(100, 500)).toBe(true);
  jest.advanceTimersByTime(710);
  expect(isIgnored(100, 500)).toBe(false);
});
