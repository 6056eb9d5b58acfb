/*
 * Renders the browser's `Moving` over a fake element and counts how often its effect receives
 * keyframes.
 */
import { render } from '@testing-library/react-native';

import { Moving } from './Moving.web';

/**
 * Jest lets the factory below use an outer variable only if its name begins with `mock`.
 */
const mockEffect = { setKeyframes: jest.fn() };
jest.mock('react-native/Libraries/Components/View/View', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  const animate = () => ({ effect: mockEffect, cancel: () => undefined });
  function View({ ref }: { ref: unknown }) {
    useImperativeHandle(ref, () => ({ animate }));
    return null;
  }
  return { default: View };
});

test('a browser is told the frames of a motion only when they change, not each time a table is drawn', () => {
  const moving = (x: number) => (
    <Moving by={{ duration: 100 }} frames={[{ at: 0 }, { at: 1, x }]} />
  );
  const { rerender } = render(moving(10));
  rerender(moving(10));
  // The second render passed a new array with equal content, so its JSON is unchanged.
  expect(mockEffect.setKeyframes).toHaveBeenCalledTimes(1);
  rerender(moving(20));
  expect(mockEffect.setKeyframes).toHaveBeenCalledTimes(2);
});
