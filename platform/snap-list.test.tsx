/*
 * Feeds the phone's `useSnapList` with made-up scroll events under fake timers, and recomputes in
 * pixels what Android makes of its snap interval.
 */
import { renderHook } from '@testing-library/react-native';
import { PixelRatio } from 'react-native';

import { useSnapList } from './snap-list';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a row has not stopped where another movement interrupts it', () => {
  const settled = jest.fn();
  const { list } = renderHook(() => useSnapList(136, settled)).result.current;
  const endAt = (x: number) =>
    list.onMomentumScrollEnd({ nativeEvent: { contentOffset: { x } } } as never);
  endAt(100);
  list.onMomentumScrollBegin();
  // The new movement has cleared the timer that the end at 100 had started.
  jest.runAllTimers();
  expect(settled).not.toHaveBeenCalled();
  endAt(272);
  jest.runAllTimers();
  expect(settled.mock.calls).toEqual([[272]]);
});

test.each([2.6, 2.8125])(
  'the last of many cells stops in its place on a phone with %d pixels to the point',
  (density) => {
    jest.spyOn(PixelRatio, 'get').mockReturnValue(density);
    // At 2.6 pixels to the point, 136 points are 353.6 pixels; rounded to 354, the cell is about
    // 136.154 points wide.
    const cell = PixelRatio.roundToNearestPixel(136);
    const { list } = renderHook(() => useSnapList(cell, jest.fn())).result.current;
    // Android computes with less exact numbers, and cuts off all that is not a whole pixel.
    const pixels = Math.floor(Math.fround(Math.fround(list.snapToInterval) * Math.fround(density)));
    // With one pixel lost per cell, the row would be 40 pixels off here.
    expect((40 * pixels) / density).toBeCloseTo(40 * cell);
  },
);
