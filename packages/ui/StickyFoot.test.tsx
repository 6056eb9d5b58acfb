/*
 * Feeds `StickyFoot` a made-up overhang through a mocked `useOverhang` and checks how far the foot
 * is shifted.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, View } from 'react-native';

import { useOverhang } from './ScrollArea';
import { StickyFoot } from './StickyFoot';

jest.mock('./ScrollArea', () => ({ useOverhang: jest.fn() }));

test.each([
  ['in its place while that is in sight', true, -200, 0],
  ['at the lower edge as soon as its place reaches below that', true, 20, -26],
  ['below what must not be covered, however far its place is', true, 400, -62],
  ['in its place if it does not stick', false, 20, 0],
])('on a phone, the foot stands %s', (_, sticks, overhang, shift) => {
  render(
    <StickyFoot foot={<View testID="foot" />} sticks={sticks}>
      <View />
    </StickyFoot>,
  );
  const place = screen.getByTestId('foot').parent!.parent!;
  fireEvent(place, 'layout', { nativeEvent: { layout: { y: 62 } } });
  // Only the callback of the last render knows the space of 62; an earlier one would limit every
  // shift to 0.
  const [, tell] = jest.mocked(useOverhang).mock.lastCall!;
  act(() => tell(overhang));
  const { transform } = StyleSheet.flatten(place.props.style) ?? {};
  // A foot that does not stick has no transform. `toBeCloseTo` also accepts the -0 that negating 0
  // gives.
  expect(transform?.[0].translateY ?? 0).toBeCloseTo(shift);
});
