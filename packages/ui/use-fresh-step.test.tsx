import { render } from '@testing-library/react-native';

import { touchPause } from '@/platform/touch-pause';

import { useFreshStep } from './use-fresh-step';

jest.useFakeTimers();

type PageProps = { phase: string; turn: number; typed?: string };

function Page({ phase, turn }: PageProps) {
  useFreshStep(phase, turn);
  return null;
}

test('a new step takes no touch until a double tap is over; the same one takes every touch', () => {
  const isDeaf = () => touchPause.onStartShouldSetResponderCapture();
  const page = render(<Page phase="pass" turn={0} />);
  expect(isDeaf()).toBe(false);
  page.rerender(<Page phase="pass" turn={0} typed="tea" />);
  expect(isDeaf()).toBe(false);

  for (const next of [
    { phase: 'vote', turn: 0 },
    { phase: 'vote', turn: 1 },
  ]) {
    page.rerender(<Page {...next} />);
    jest.advanceTimersByTime(280);
    expect(isDeaf()).toBe(true);
    jest.advanceTimersByTime(20);
    expect(isDeaf()).toBe(false);
  }
});
