import { renderHook } from '@testing-library/react-native';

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
  jest.runAllTimers();
  expect(settled).not.toHaveBeenCalled();
  endAt(272);
  jest.runAllTimers();
  expect(settled.mock.calls).toEqual([[272]]);
});
