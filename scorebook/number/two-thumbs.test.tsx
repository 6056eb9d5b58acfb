import { renderHook } from '@testing-library/react-native';

import { PAD_ROWS, type PadKey } from './keypad';
import { useTwoThumbs } from './two-thumbs';

const pad = { getBoundingClientRect: () => ({ x: 20, y: 300, width: 300, height: 240 }) };

const placeOf = (key: PadKey | '!') => {
  if (key === '!') return { pageX: 170, pageY: 575 };
  const row = PAD_ROWS.findIndex((keys) => keys.includes(key));
  return { pageX: 70 + PAD_ROWS[row].indexOf(key) * 100, pageY: 330 + row * 60 };
};

/** "a4" puts the thumb "a" on the key "4", and "a" lifts it. "!" is "Done". */
test.each([
  ['a4 a b7 b', '47'],
  ['a4 b7 a b', '47'],
  ['a4 b7 b a', '47'],
  ['a4 b7 a a2 b a', '472'],
  ['a4 b7 b a a2 a', '472'],
  ['a4 b4 a b', '4'],
  ['a4 b! b a', '4!'],
])('two thumbs type in turn, also while they overlap: %s', (steps, typed) => {
  const onKey = jest.fn();
  const keys = { current: pad } as never;
  const { press, touches } = renderHook(() => useTwoThumbs(keys, onKey, () => onKey('!'))).result
    .current;
  const down = new Map<string, PadKey>();
  let first: PadKey = '0';
  for (const [thumb, key] of steps.split(' ')) {
    const place = placeOf((key ?? down.get(thumb)) as PadKey);
    if (key) down.set(thumb, key as PadKey);
    else down.delete(thumb);
    const nativeEvent = { ...place, identifier: thumb, touches: [...down] };
    if (key && down.size === 1) first = key as PadKey;
    // React Native presses the key that was touched first, once all fingers are up.
    if (down.size === 0) press(first);
    touches[key ? 'onTouchStart' : 'onTouchEnd']({ nativeEvent } as never);
  }
  // A screen reader presses a key without a finger.
  press('8');
  expect(onKey.mock.calls.join('')).toBe(`${typed}8`);
});
