/*
 * Checks the clock's arithmetic and the text that describes a seat to screen readers.
 */
import { clockLeft } from './clock';
import { seatLabel } from './seat-model';

test('the time left in a turn is right even if this device’s clock is wrong', () => {
  const clock = { deadline: 110_000, serverNow: 100_000, total: 30_000 };
  // 10 s were left and 2.5 s have passed: 7.5 of 30 s, rounded up to 8.
  expect(clockLeft(clock, 5000, 7500)).toEqual({ fraction: 0.25, seconds: 8 });
  // A device clock that runs backwards counts as no time passed.
  expect(clockLeft(clock, 5000, 4000)).toEqual({ fraction: 1 / 3, seconds: 10 });
  expect(clockLeft({ ...clock, deadline: 100_000 }, 0, 0)).toEqual({ fraction: 0, seconds: 0 });
  expect(clockLeft({ ...clock, deadline: 140_000 }, 0, 0)).toEqual({ fraction: 1, seconds: 30 });
});

test('screen readers say everything about a seat in one text', () => {
  // The empty `away` is dropped, but a count of 0 survives as the string `0`.
  expect(
    seatLabel({
      name: 'Salma',
      tone: 'us',
      level: { value: 3, label: 'Level 3' },
      partner: 'Partner',
      crown: 'Kingdom',
      badge: { text: 'H', tone: 'mint', label: 'Host' },
      dealer: 'Deals',
      bid: '8',
      count: 0,
      away: '',
    }),
  ).toBe('Salma · Level 3 · Partner · Kingdom · Deals · 8 · Host · 0');
});
