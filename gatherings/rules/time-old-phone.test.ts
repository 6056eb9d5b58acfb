/*
 * Runs the time functions on a phone whose time zone data is out of date and expects right results
 * all the same. `deviceWith` first puts a subclass in place of `Intl.DateTimeFormat` that formats
 * in another zone than the one asked for, and only then loads the modules, which are imported here
 * as types alone. The real class comes back after each test.
 */
import type * as clocks from '@/contracts/clocks';
import type * as zones from '@/contracts/zones';

import type * as time from './time';

const { DateTimeFormat } = Intl;
afterEach(() => {
  Intl.DateTimeFormat = DateTimeFormat;
});

/**
 * For zones whose law a device knows differently: another zone that has the time it shows there.
 * `own` is where the device is.
 */
type Believed = Record<string, string>;

function deviceWith(believed: Believed): typeof clocks & typeof zones & typeof time {
  Intl.DateTimeFormat = class extends DateTimeFormat {
    constructor(lang?: string, { timeZone, ...style }: Intl.DateTimeFormatOptions = {}) {
      // A call without a zone is looked up as `own`; an unlisted zone stays as it is. `not known`
      // makes the constructor throw, as it does for a name it has never heard of. The map is read
      // at each call, so a test can move the phone later.
      super(lang, { ...style, timeZone: believed[timeZone ?? 'own'] ?? timeZone });
    }
  } as typeof DateTimeFormat;
  let modules = {};
  // The app asks a device only once whether it knows a law.
  jest.isolateModules(() => {
    // A fresh `time` also has no `formZone` yet; the one that an earlier test had set would
    // otherwise stay in force.
    modules = {
      ...require('@/contracts/clocks'),
      ...require('@/contracts/zones'),
      ...require('./time'),
    };
  });
  return modules as ReturnType<typeof deviceWith>;
}

/**
 * `Etc/GMT` zones have reversed signs: `Etc/GMT+4` is four hours behind UTC. The table below
 * expects three for Asunción, where 20:00 is 23:00 UTC.
 */
const since2018: Believed = {
  'Africa/Cairo': 'Africa/Tripoli',
  'Africa/Casablanca': 'Etc/GMT-1',
  'America/Asuncion': 'Etc/GMT+4',
  'America/Edmonton': 'America/Denver',
  'America/Godthab': 'Etc/GMT+3',
  'America/Nuuk': 'not known',
  'America/Vancouver': 'America/Los_Angeles',
  'America/Winnipeg': 'America/Chicago',
  'Asia/Almaty': 'Etc/GMT-6',
  // Such a phone has summer time there, too, but no zone has kept its days of change.
  'Asia/Amman': 'Etc/GMT-2',
  'Asia/Damascus': 'Etc/GMT-2',
  'Asia/Hebron': 'Etc/GMT-2',
  // As in the summers of the old law.
  'Asia/Tehran': 'Asia/Kabul',
  'Europe/Kyiv': 'not known',
};
const since2016: Believed = {
  ...since2018,
  // In winter, this phone is right by chance.
  'Africa/Casablanca': 'Europe/London',
  'Africa/Khartoum': 'Africa/Nairobi',
  'Europe/Istanbul': 'Europe/Athens',
};

describe.each([
  ['2016', since2016],
  ['2018', since2018],
])('a phone with time zones from %s', (_year, believed) => {
  // Cairo at 23:59 on 29 April shows why `moveClock` reads the offset twice. Taken as UTC, that
  // time is past the change at 22:00 UTC, so the first offset is three hours and the guess 20:59
  // UTC; there the offset is two hours, which gives 21:59. In autumn the hour from 23:00 comes
  // twice, and the later one is expected: 21:00 UTC, not 20:00.
  test.each([
    ['Africa/Casablanca', '2027-01-15T20:00', '2027-01-15T20:00'],
    ['Africa/Casablanca', '2027-07-15T20:00', '2027-07-15T20:00'],
    ['Africa/Khartoum', '2027-01-15T20:00', '2027-01-15T18:00'],
    ['America/Asuncion', '2027-07-15T20:00', '2027-07-15T23:00'],
    ['America/Edmonton', '2027-01-15T20:00', '2027-01-16T02:00'],
    ['America/Nuuk', '2027-01-15T20:00', '2027-01-15T22:00'],
    ['America/Nuuk', '2027-07-15T20:00', '2027-07-15T21:00'],
    ['America/Vancouver', '2027-01-15T20:00', '2027-01-16T03:00'],
    ['America/Vancouver', '2027-07-15T20:00', '2027-07-16T03:00'],
    ['America/Winnipeg', '2027-01-15T20:00', '2027-01-16T01:00'],
    ['Asia/Almaty', '2027-01-15T20:00', '2027-01-15T15:00'],
    ['Asia/Amman', '2027-01-15T20:00', '2027-01-15T17:00'],
    ['Asia/Amman', '2027-07-15T20:00', '2027-07-15T17:00'],
    ['Asia/Damascus', '2027-01-15T20:00', '2027-01-15T17:00'],
    ['Asia/Tehran', '2027-07-15T20:30', '2027-07-15T17:00'],
    ['Europe/Istanbul', '2027-01-15T20:00', '2027-01-15T17:00'],
    ['Europe/Kyiv', '2027-07-15T20:00', '2027-07-15T17:00'],
    // The hours before and after the clocks change. Cairo does so at midnight by the old time.
    ['Africa/Cairo', '2027-04-29T23:59', '2027-04-29T21:59'],
    ['Africa/Cairo', '2027-04-30T01:00', '2027-04-29T22:00'],
    ['Africa/Cairo', '2027-10-28T22:59', '2027-10-28T19:59'],
    ['Africa/Cairo', '2027-10-28T23:00', '2027-10-28T21:00'],
    ['Africa/Cairo', '2030-10-31T22:59', '2030-10-31T19:59'],
    ['Asia/Hebron', '2027-03-27T01:59', '2027-03-26T23:59'],
    ['Asia/Hebron', '2027-03-27T03:00', '2027-03-27T00:00'],
    ['Asia/Hebron', '2027-10-30T00:59', '2027-10-29T21:59'],
    ['Asia/Hebron', '2027-10-30T01:00', '2027-10-29T23:00'],
  ])('in %s, %s is %s in UTC', (zone, local, utc) => {
    const { inZone, fromZone, fromPicker, wallClock } = deviceWith(believed);
    const picked = fromPicker(new Date(local).toISOString());
    const startsAt = `${utc}:00.000Z`;
    expect(inZone(picked, zone)).toBe(startsAt);
    expect(fromZone(startsAt, zone)).toBe(picked);
    expect(wallClock(startsAt, 'ar', zone, false)).toBe(local.slice(-5));
  });

  test.each([
    ['Asia/Amman', 'Amman'],
    ['America/Vancouver', 'Vancouver'],
    ['Africa/Casablanca', 'Greenwich Mean Time'],
    ['Africa/Khartoum', 'Central Africa Time'],
  ])('the time of %s has a name that fits: %s', (zone, name) => {
    expect(deviceWith(believed).zoneLabel(zone, 'en', '2027-01-15T17:00Z')).toBe(name);
  });

  test('in Arabic, too, the time of a zone is not called by its distance from Greenwich', () => {
    const { zoneLabel } = deviceWith(believed);
    expect(zoneLabel('America/Vancouver', 'ar', '2027-01-15T17:00Z')).toBe('Vancouver');
  });

  test('counts a start after dawn as tomorrow', () => {
    // The start is 05:30 in Amman at UTC+3, but 04:30 by the UTC+2 this phone believes in. That
    // would be before dawn, and the countdown would count it as this evening.
    const now = Date.parse('2027-01-15T12:00Z');
    const { countdown } = deviceWith(believed);
    expect(countdown('2027-01-16T02:30Z', '2027-01-16T14:30Z', now, 'Asia/Amman')).toEqual({
      kind: 'tomorrow',
      part: 'morning',
    });
  });
});

test('the time of day in a form stays as it was picked, also if the phone travels', () => {
  const phone = { own: 'Asia/Dubai' };
  const { inZone, fromPicker, toPicker } = deviceWith(phone);
  // 20:00 in Dubai. This first call also fixes the form zone, so the held time still means 20:00
  // after the move: in Amman that is 17:00 UTC, and in Berlin, at UTC+1, the dialog has to get
  // 19:00 UTC.
  const eight = fromPicker('2027-01-15T16:00:00.000Z');
  expect(inZone(eight, 'Asia/Amman')).toBe('2027-01-15T17:00:00.000Z');
  phone.own = 'Europe/Berlin';
  expect(inZone(eight, 'Asia/Amman')).toBe('2027-01-15T17:00:00.000Z');
  expect(toPicker(eight)).toBe('2027-01-15T19:00:00.000Z');
  expect(fromPicker('2027-01-15T19:00:00.000Z')).toBe(eight);
});

test('after a flight, an evening is today by the calendar of the new place', () => {
  const { isEveningToday } = deviceWith({ own: 'Asia/Tokyo' });
  const today = (now: string) => isEveningToday('2027-03-12T20:00+09:00', Date.parse(now));
  expect([today('2027-03-11T23:59+09:00'), today('2027-03-12T00:01+09:00')]).toEqual([false, true]);
});

test('shows a past evening by the law of its day', () => {
  const { wallClock } = deviceWith(since2018);
  // 20:00 on 31 January 2026 is eight hours behind UTC; for January 2027, the table above expects
  // seven.
  expect(wallClock('2026-02-01T04:00Z', 'en', 'America/Vancouver', false)).toBe('20:00');
});

// The old law may be corrected only where the phone still has it. Vancouver at Denver's time is
// neither the old law nor what the table above expects: 12:00 UTC has to be shown as 06:00, six
// hours behind and not seven.
test.each([
  ['Africa/Casablanca', 'Atlantic/Azores', '2027-01-15T12:00Z', '11:00'],
  ['America/Edmonton', 'America/Chicago', '2027-07-15T12:00Z', '07:00'],
  ['America/Vancouver', 'America/Denver', '2027-07-15T12:00Z', '06:00'],
  ['America/Winnipeg', 'America/New_York', '2027-07-15T12:00Z', '08:00'],
])(
  'a phone that knows of a still newer law for %s goes by that',
  (zone, believed, instant, local) => {
    const { wallClock } = deviceWith({ [zone]: believed });
    expect(wallClock(instant, 'en', zone, false)).toBe(local);
  },
);
