/*
 * Renders a view whose run ends and checks, through the native animation module, what the phone is
 * told as the view comes to rest.
 */
import { act, render } from '@testing-library/react-native';
import { NativeModules } from 'react-native';

import { type MotionFrame, STILL } from './frames';
import { Moving, useRun } from './Moving';

const phone: Record<string, jest.Mock> = NativeModules.NativeAnimatedModule;
const appearing: MotionFrame[] = [{ at: 0, opacity: 0 }, { at: 1 }];

function Seat({ appears }: { appears: boolean }) {
  const run = useRun(appears ? { duration: 300 } : null);
  return <Moving by={run} frames={appears ? appearing : STILL} />;
}

test('a phone goes on to animate a view that has come to rest, or it would leave it half transparent', async () => {
  const { rerender } = render(<Seat appears />);
  // Forgets the calls of the first render, so that the last check sees only the change to rest.
  phone.setAnimatedNodeValue.mockClear();
  rerender(<Seat appears={false} />);
  await act(async () => undefined);

  const views = (change: jest.Mock) => change.mock.calls.length;
  // One connection more than disconnections means that one style node still drives the view.
  expect(views(phone.connectAnimatedNodeToView)).toBe(
    views(phone.disconnectAnimatedNodeFromView) + 1,
  );
  const styles = phone.createAnimatedNode.mock.calls.filter(([, { type }]) => type === 'style');
  // `STILL` names neither value, yet the newest style node must hold both.
  expect(Object.keys(styles.at(-1)![1].style)).toEqual(['opacity', 'transform']);
  // The phone may still draw the old frames, whose beginning is invisible.
  expect(phone.setAnimatedNodeValue).not.toHaveBeenCalled();
});
