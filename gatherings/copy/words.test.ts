/*
 * Checks the texts for time, place and occasion against fixed dates and zones. The device's zone
 * is replaced and `now` is passed in, so the results depend neither on the machine's zone nor on
 * today. The shared evening starts at 17:00 UTC, which is 8 PM in Amman and noon in Toronto.
 */
import { evening, HOUR, NOON } from '@/gatherings/test-gatherings';

import { hostTime, occasionOf, timeAndPlace, timing, when } from './words';

// The reader is in Toronto, the gathering in Amman.
jest.mock('@/gatherings/rules/time', () => ({
  ...jest.requireActual('@/gatherings/rules/time'),
  // `clockZone` asks for this zone when a gathering is online. The other functions of the module
  // stay real, so `countdown` is tested along with the texts.
  deviceZone: () => 'America/Toronto',
}));

const inPlace = evening();
const online = evening({ placeKind: 'online' });

test('online gatherings are shown in the reader’s time zone, others in that of the place', () => {
  expect(timeAndPlace('en', inPlace, 'Amman')).toBe('Fri, Mar 12, 2027, 8:00 PM · Amman');
  expect(timeAndPlace('en', online, 'Amman')).toBe(
    'Friday, March 12 at 12:00 · Online — from home',
  );
  expect(timeAndPlace('en', online, 'Amman', true)).toMatch(
    /^Fri, Mar 12, 2027, 12:00 PM · Online/,
  );
  expect(hostTime('en', online)).toBe("Friday, March 12 at 20:00 the host's time (Amman)");

  // Eight hours before the start, both cities have the same date, but the part of the day follows
  // the zone: 20:00 in one, 12:00 in the other.
  const start = Date.parse(inPlace.startsAt);
  expect(timing('en', inPlace, start - 8 * HOUR)).toBe('Tonight');
  expect(timing('en', online, start - 8 * HOUR)).toBe('This afternoon');
});

test.each([
  ['ar', 'الخميس، 7 يناير 2027، 8:30 م', '9:05 ص'],
  ['en', 'Thu, Jan 7, 2027, 8:30 PM', '9:05 AM'],
  ['nl', 'do 7 jan 2027, 20:30', '09:05'],
  ['de', 'Do., 7. Jan. 2027, 20:30', '09:05'],
  ['fr', 'jeu. 7 janv. 2027, 20:30', '09:05'],
] as const)('a date names the day of the week and the month: %s', (lang, evening, morning) => {
  expect(when(lang, '2027-01-07T17:30Z', 'Asia/Amman')).toBe(evening);
  const early = ['2027-01-07T06:05Z', 'Asia/Amman'] as const;
  expect(when(lang, ...early, false)).toBe(morning);
  // The space before the hour matters: " 9:05 AM" is not found in a text with "09:05 AM".
  expect(when(lang, ...early)).toContain(` ${morning}`);
});

test('the host’s time zone is named as on the day of the gathering, not as today', () => {
  // Both starts are 20:00 in Zurich, which is one hour ahead of UTC in January and two in July. A
  // name taken from today's date would fail one of them.
  const abroad = (startsAt: string) => hostTime('en', { startsAt, timezone: 'Europe/Zurich' });
  expect(abroad('2027-01-15T19:00Z')).toMatch(/20:00 .* \(Central European Standard Time\)$/);
  expect(abroad('2027-07-02T18:00Z')).toMatch(/20:00 .* \(Central European Summer Time\)$/);
});

test('the last hour shows the time of the start as the line below it does, and an evening that the host has begun is "Tonight"', () => {
  const start = Date.parse(inPlace.startsAt);
  expect(timing('en', inPlace, start - 3 * 60_000)).toBe('Tonight · 8:00 PM');
  expect(timing('ar', inPlace, start - 3 * 60_000)).toMatch(/ · 8:00 م$/);
  expect(timing('de', online, start - 59 * 60_000)).toBe('Heute Nachmittag · 12:00');
  const opened = { ...inPlace, startedAt: new Date(start - HOUR).toISOString() };
  // `timing` looks at `startedAt` before it chooses a text by the time left, so "Tonight" stands
  // without a clock time.
  expect(timing('en', opened, start - HOUR)).toBe('Tonight');
  expect(timing('en', opened, start + HOUR)).toBe('Tonight');
  // The end outweighs the early start: a countdown of kind `past` skips the branch for evenings.
  expect(timing('en', opened, NOON + 24 * HOUR)).toBe('This gathering has ended');
});

test('a lunch is never "Tonight": once the host has begun it, it still says when it starts', () => {
  const start = '2027-03-12T12:00:00.000Z';
  // Begun 40 minutes early. The start is 15:00 in Amman, no evening, so the texts by time left
  // still apply.
  const lunch = evening({ startsAt: start, startedAt: '2027-03-12T11:20:00.000Z' });
  const said = (minutes: number) => timing('en', lunch, Date.parse(start) + minutes * 60_000);
  expect(said(-30)).toBe('This afternoon · 3:00 PM');
  expect(said(30)).toBe('Happening now');
});

test('in Arabic, the days until a gathering are counted as people speak', () => {
  const start = Date.parse(inPlace.startsAt);
  const said = (days: number) => timing('ar', inPlace, start - days * 24 * HOUR);
  // The last two digits decide: 103 and 110 take the form of 3 to 10, while 102 and 111 take that
  // of 11.
  expect([2, 10, 11, 102, 103, 110, 111].map(said)).toEqual([
    'بعد يومين',
    'بعد 10 أيام',
    'بعد 11 يوم',
    'بعد 102 يوم',
    'بعد 103 أيام',
    'بعد 110 أيام',
    'بعد 111 يوم',
  ]);
});

test('names in another script keep their own text direction', () => {
  // U+2068 and U+2069 isolate the name, so that its brackets stay in place; the mark before them
  // has the direction of the line, not of the name.
  expect(timeAndPlace('ar', inPlace, 'Köln (Ost)')).toMatch(/ · \u200f\u2068Köln \(Ost\)\u2069$/);
  expect(timeAndPlace('de', inPlace, 'حلب (2)')).toMatch(/ · \u200e\u2068حلب \(2\)\u2069$/);
  const own = { template: 'nuvra', occasionLabel: ' لمّة! ' } as const;
  expect(occasionOf('de', own)).toBe('\u200e\u2068لمّة!\u2069');
  // A label of spaces counts as none, so the app's word for the template is used.
  expect(occasionOf('de', { ...own, occasionLabel: ' ' })).toBe('Treffen');
});
