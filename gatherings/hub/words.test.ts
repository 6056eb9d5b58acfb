/*
 * Checks that the texts about a gathering follow the right clock and that the timing words change
 * as the start comes near. The device zone is mocked, so the results are the same on every
 * machine.
 */
import { evening, HOUR, NOON } from '../test-gatherings';
import { hostTime, meeting, timing } from './words';

// The reader is in Toronto, the gathering in Amman.
jest.mock('../rules/time', () => ({
  ...jest.requireActual('../rules/time'),
  deviceZone: () => 'America/Toronto',
}));

const inPlace = evening();
const online = evening({ placeKind: 'online' });

test('who stays at home reads their own clock, who goes there that of the place', () => {
  expect(meeting('en', inPlace, 'Amman')).toBe('Mar 12, 2027, 8:00 PM · Amman');
  expect(meeting('en', online, 'Amman')).toBe('Friday, March 12 at 12:00 · Online — from home');
  expect(hostTime('en', online)).toBe("Friday, March 12 at 20:00 the host's time (Amman)");

  const start = Date.parse(inPlace.startsAt);
  // Eight hours ahead of the start, both readers get a part of their own day: the start is 20:00
  // in Amman but 12:00 in Toronto.
  expect(timing('en', inPlace, start - 8 * HOUR)).toBe('Tonight');
  expect(timing('en', online, start - 8 * HOUR)).toBe('This afternoon');
});

test('within the last hour the time itself is told, and an evening that was opened is tonight', () => {
  const start = Date.parse(inPlace.startsAt);
  expect(timing('en', inPlace, start - 3 * 60_000)).toBe('Tonight · 20:00');
  expect(timing('de', online, start - 59 * 60_000)).toBe('Heute Nachmittag · 12:00');
  const opened = { ...inPlace, startedAt: new Date(start - HOUR).toISOString() };
  expect(timing('en', opened, start - HOUR)).toBe('Tonight');
  expect(timing('en', opened, start + HOUR)).toBe('Tonight');
  // Even an opened evening is over by now, because timing lets the past win over startedAt.
  expect(timing('en', opened, NOON + 24 * HOUR)).toBe('This gathering has ended');
});
