/*
 * Checks how instants and time zones are shown to people: local time, labels, the zone of a typed
 * city, and whether two clocks agree. Instants are fixed and zones are passed in, so the results
 * do not depend on when or where the tests run, but they do depend on the runtime's own time zone
 * data.
 */
import { cleanTimeZone, sameClock, wallClock } from './clocks';
import { zoneForCity, zoneLabel } from './zones';
import { zoneToAsk } from './zones-changed';

const midnight = '2026-05-01T00:00:00Z';

test('a time zone that does not exist counts as missing', () => {
  // The name of 65 characters is one over the limit and is rejected by its length, before `Intl`
  // is asked.
  const zones = ['Asia/Amman', 'Asia/Atlantis', 'x'.repeat(65), '', null];
  expect(zones.map(cleanTimeZone)).toEqual(['Asia/Amman', null, null, null, null]);
});

test('an instant is written as local time, or in UTC if the zone is unknown', () => {
  expect(wallClock(midnight, 'en', 'Asia/Amman')).toMatch(/^Friday, May 1 .*03:00$/);
  expect(wallClock(midnight, 'nl', 'UTC')).toMatch(/^vrijdag 1 mei .*00:00$/);
  expect(wallClock(midnight, 'ar', 'UTC', false)).toBe('00:00');
  expect(wallClock(Date.parse(midnight), 'de', 'Asia/Atlantis', false)).toBe('00:00');
});

test('a room with guests in 300 time zones can be drawn again without making new date formats', () => {
  const draw = () => {
    for (const zone of Intl.supportedValuesOf('timeZone').slice(0, 300)) {
      wallClock(midnight, 'ar', zone, false);
      zoneLabel(zone, 'ar', midnight);
    }
  };
  // Fills the cache before the spy starts counting. `formatFor` empties its whole cache when a new
  // format would exceed 1000, so a room that needed more would fail here.
  draw();
  const formats = jest.spyOn(Intl, 'DateTimeFormat');
  draw();
  expect(formats).not.toHaveBeenCalled();
  formats.mockRestore();
});

test.each([
  'Africa/Cairo',
  'Africa/Juba',
  'Africa/Khartoum',
  'America/Asuncion',
  'America/Godthab',
  'America/Mexico_City',
  'America/Sao_Paulo',
  'Asia/Almaty',
  'Asia/Amman',
  'Asia/Damascus',
  'Asia/Hebron',
  'Europe/Istanbul',
])('a device that knows the present law for %s uses its own clock for this zone', (zone) => {
  expect(zoneToAsk(zone, Date.parse('2027-07-15'))).toBe(zone);
});

test('a device that knows the present law for Iran shows its time all year', () => {
  // 17:00 UTC is 20:30 at an offset of 3:30, in January as in July, so no summer time is added.
  const days = ['2027-01-15T17:00Z', '2027-07-15T17:00Z'];
  expect(days.map((when) => wallClock(when, 'en', 'Asia/Tehran', false))).toEqual([
    '20:30',
    '20:30',
  ]);
});

// At this instant it is 14:00 on 1 May in Kiritimati and 14:00 on 30 April in Honolulu: only the
// day tells them apart. For an unknown zone its name is compared instead of a time, so it matches
// itself but not UTC.
test.each([
  ['Europe/Amsterdam', 'Europe/Paris', true],
  ['Europe/Amsterdam', 'Asia/Amman', false],
  ['Pacific/Kiritimati', 'Pacific/Honolulu', false],
  ['UTC', 'Asia/Atlantis', false],
  ['Asia/Atlantis', 'Asia/Atlantis', true],
])('clocks in %s and %s show the same time: %s', (one, other, same) => {
  expect(sameClock(one, other, midnight)).toBe(same);
});

test.each([
  ['  AMMAN ', 'Asia/Amman'],
  ['عمان', 'Asia/Amman'],
  ['عَمّان', 'Asia/Amman'],
  ['Den  Haag', 'Europe/Amsterdam'],
  ['MÜNCHEN', 'Europe/Berlin'],
  ['jerusalem', 'Asia/Hebron'],
  ['Amman, Jordan', undefined],
  ['   ', undefined],
])('the city %j is in the time zone %s', (city, zone) => expect(zoneForCity(city)).toBe(zone));

// The label for Rome depends on the instant: it names summer time because `midnight` is in May.
test.each([
  ['Asia/Hebron', 'en', 'Jerusalem'],
  ['Asia/Hebron', 'ar', 'القدس'],
  ['Asia/Amman', 'ar', 'عمّان'],
  ['Europe/Vienna', 'en', 'Wien'],
  ['America/New_York', 'fr', 'New York'],
  ['Europe/Rome', 'en', 'Central European Summer Time'],
  ['Nowhere/Blue_Lagoon', 'en', 'Blue Lagoon'],
] as const)('the time zone %s, in the language "%s", is called %s', (zone, lang, label) => {
  expect(zoneLabel(zone, lang, midnight)).toBe(label);
});
