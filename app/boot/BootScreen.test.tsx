/*
 * Runs the boot overlay on fake timers and follows it from first render to removal, feeding
 * readiness in as props the way the app does. The tests cover a quick start, a slow account and an
 * account that answers out of order, mostly through the progress bar's accessibility values.
 */
import { act, render, screen } from '@testing-library/react-native';

import { BootScreen } from './BootScreen';

// Without the native driver, the animations follow the tests' clock.
jest.mock('@/platform/motion', () => ({ nativeDriver: false, useReducedMotion: () => false }));

type Boot = Parameters<typeof BootScreen>[0];

const starting: Boot = {
  fonts: false,
  session: false,
  account: false,
  lang: null,
  onFirstLayout: () => undefined,
  onReady: () => undefined,
};

// Fake timers also move `Date.now`, which the overlay compares with its waits.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const bar = () => screen.getByRole('progressbar', { includeHiddenElements: true });
const overlay = () => screen.queryByTestId('boot', { includeHiddenElements: true });

test('after a quick start, the boot screen fades out without a pause', () => {
  render(<BootScreen {...starting} />);
  wait(100);
  screen.rerender(<BootScreen {...starting} fonts session account lang="en" />);
  // Nothing was shown by 100 ms, so the fade has no delay and takes 120 ms.
  wait(140);
  expect(overlay()).toBeNull();
});

test('the app waits for a slow account only until two and a half seconds after the device is ready', () => {
  render(<BootScreen {...starting} />);
  expect(bar()).toHaveAccessibleName('عم نجهّزلك النوفرة…');

  // The account never answers.
  wait(400);
  screen.rerender(<BootScreen {...starting} fonts session lang="en" />);
  expect(bar()).toHaveAccessibleName('Getting the evening ready…');
  expect(bar()).toHaveAccessibilityValue({
    min: 0,
    max: 3,
    now: 2,
    text: 'Loading: \u2068Your account\u2069',
  });

  wait(2500);
  // The account's timer fires 10 ms after the 2500 ms limit, so the count is still 2 here.
  expect(bar()).toHaveAccessibilityValue({ now: 2 });
  wait(10);
  expect(bar()).toHaveAccessibilityValue({ now: 3 });
  wait(400);
  // Once the text has been shown, the fade takes 200 + 260 = 460 ms: still there after 400, gone
  // after 500.
  expect(overlay()).not.toBeNull();
  wait(100);
  expect(overlay()).toBeNull();
});

test('an account that answers early is not counted before the settings are read', () => {
  render(<BootScreen {...starting} fonts account />);
  expect(bar()).toHaveAccessibilityValue({ now: 1 });
});
