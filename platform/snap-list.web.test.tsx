/*
 * Checks that the browser's `useSnapList` waits for the last of several scroll events, and stays
 * silent once its component is gone.
 */
import { renderHook } from '@testing-library/react-native';

import { useSnapList } from './snap-list.web';

globalThis.matchMedia = () => ({ matches: true }) as MediaQueryList;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a row reports where it has stopped, and nothing after it was removed', () => {
  const settled = jest.fn();
  const { result, unmount } = renderHook(() => useSnapList(136, settled));
  const scrollTo = (x: number) =>
    result.current.onScroll({ nativeEvent: { contentOffset: { x } } } as never);
  scrollTo(100);
  // Restarts the timer before it has fired, so 100 is not reported.
  scrollTo(272);
  jest.runAllTimers();
  expect(settled.mock.calls).toEqual([[272]]);
  unmount();
  // Unmounting has set `shown` to false, so this event starts no timer.
  scrollTo(0);
  jest.runAllTimers();
  expect(settled).toHaveBeenCalledTimes(1);
});
