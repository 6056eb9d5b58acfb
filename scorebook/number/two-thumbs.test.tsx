import { renderHook } from '@testing-library/react-native';

import { PAD_ROWS } from './keypad';
import { useTwoThumbs } from './two-thumbs';

const pad = { getBoundingClientRect: () => ({ x: 20, y: 300, width: 300, height: 240 }) };

const placeOf = (key: string) => {
  const row = PAD_ROWS.findIndex((keys) => keys.some((one) => one === key));
  const column = PAD_ROWS[row].findIndex((one) => one === key);
  return { pageX: 70 + column * 100, pageY: 330 + row * 60 };
};

/** "4" puts a thumb on that key, and "-4" lifts it. */
test.each([
  [['4', '-4', '7', '-7'], '47'],
  [['4', '7', '-4', '-7'], '47'],
  [['4', '7', '-7', '-4'], '47'],
  [['4', '7', '-4', '2', '-7', '-2'], '472'],
  [['4', '7', '-7', '-4', '2', '-2'], '472'],
])('two thumbs type in turn, also while they overlap: %p', (steps, typed) => {
  const onKey = jest.fn();
  const { press, touches } = renderHook(() => useTwoThumbs({ current: pad } as never, onKey)).result
    .current;
  const down: { key: string; identifier: number }[] = [];
  let first = '';
  for (const step of steps) {
    const key = step.replace('-', '');
    if (step === key) {
      if (down.length === 0) first = key;
      const identifier = [0, 1].find((id) => down.every((one) => one.identifier !== id))!;
      down.push({ key, identifier });
      touches.onTouchStart({
        nativeEvent: { ...placeOf(key), identifier, touches: down },
      } as never);
    } else {
      const [{ identifier }] = down.splice(
        down.findIndex((one) => one.key === key),
        1,
      );
      // React Native presses the key that was touched first, once all fingers are up.
      if (down.length === 0) press(first as never);
      touches.onTouchEnd({ nativeEvent: { ...placeOf(key), identifier, touches: down } } as never);
    }
  }
  expect(onKey.mock.calls.join('')).toBe(typed);
});
