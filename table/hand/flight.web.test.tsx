import { Animated } from 'react-native';

import { fly } from './flight.web';

test('a card that is refused in a browser turns back from where it has flown to', () => {
  jest.useFakeTimers();
  const offset = new Animated.Value(10);
  const endFlight = fly([[offset, 110, 100]]);
  const now = () => JSON.parse(JSON.stringify(offset));
  expect(now()).toBe(110);
  jest.advanceTimersByTime(50);
  endFlight();
  // With half of the time, seven eighths of the way are done: the flight slows down.
  expect(now()).toBe(97.5);
  jest.useRealTimers();
});
