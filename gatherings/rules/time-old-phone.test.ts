import { sameClock, wallClock } from '@/contracts/clocks';
import { zoneLabel } from '@/contracts/zones';

import { countdown, fromZone, inZone } from './time';

const { DateTimeFormat } = Intl;

// An old phone does not know the new rules of these zones. The zones on the right still have the
// old ones: summer time in Amman and Damascus, none in Cairo.
const believed: Record<string, string> = {
  'Asia/Amman': 'Asia/Beirut',
  'Asia/Damascus': 'Asia/Beirut',
  'Africa/Cairo': 'Africa/Tripoli',
};

class OldFormat extends DateTimeFormat {
  constructor(lang?: string, { timeZone, ...style }: Intl.DateTimeFormatOptions = {}) {
    super(lang, { ...style, timeZone: timeZone && (believed[timeZone] ?? timeZone) });
  }
}

beforeAll(() => {
  Intl.DateTimeFormat = OldFormat as typeof DateTimeFormat;
});
afterAll(() => {
  Intl.DateTimeFormat = DateTimeFormat;
});

describe('a phone with outdated time zones', () => {
  test.each([
    ['Asia/Amman', '2027-01-15', 'عمّان'],
    ['Asia/Amman', '2027-07-15', 'عمّان'],
    ['Asia/Damascus', '2027-01-15', 'دمشق'],
    ['Africa/Cairo', '2027-07-15', 'القاهرة'],
  ])('shows the right time in %s on %s', (zone, day, city) => {
    const startsAt = `${day}T17:00:00.000Z`;
    const picked = new Date(`${day}T20:00`).toISOString();
    expect(wallClock(startsAt, 'ar', zone, false)).toBe('20:00');
    expect(inZone(picked, zone)).toBe(startsAt);
    expect(fromZone(startsAt, zone)).toBe(picked);
    expect(sameClock(zone, 'Asia/Riyadh', startsAt)).toBe(true);
    expect(zoneLabel(zone, 'ar', startsAt)).toBe(city);
  });

  test('counts a start after midnight as tomorrow', () => {
    const now = Date.parse('2027-01-15T12:00Z');
    expect(countdown('2027-01-15T21:30Z', '2027-01-16T09:30Z', now, 'Asia/Amman')).toEqual({
      kind: 'tomorrow',
      part: 'morning',
    });
  });

  test('shows the right time in Cairo in winter, too', () => {
    expect(wallClock('2027-01-15T18:00Z', 'en', 'Africa/Cairo', false)).toBe('20:00');
  });
});
