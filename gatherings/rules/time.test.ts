/*
 * Checks how times move between forms and zones, how a countdown words them, and what the edit
 * form sends and objects to. `wall` makes a time as forms hold it, which `inZone` and the edit
 * functions read as local time where the gathering is. The tests do not fix the time zone they run
 * in, so instants carry an offset, or both sides of a comparison go through the phone's own clock.
 */
import { evening, HOUR, NOON } from '@/gatherings/test-gatherings';

import { editDraft, editPatch, editProblems } from './edit';
import {
  type Countdown,
  countdown,
  deviceZone,
  fromPicker,
  fromZone,
  inZone,
  isEveningToday,
} from './time';

const wall = (text: string) => fromPicker(new Date(text).toISOString());

// In Amsterdam, 03:30 lies just after the gap in spring, at UTC+2, so it is 01:30 UTC. In autumn
// the hour from 02:00 comes twice, and 03:30 lies after it at UTC+1: 02:30 UTC.
test.each([
  ['2026-12-18T19:30', 'Europe/Amsterdam', '2026-12-18T18:30:00.000Z'],
  ['2027-07-01T00:15', 'America/New_York', '2027-07-01T04:15:00.000Z'],
  // The night in which the clocks of Amsterdam go forward, and the one in which they go back.
  ['2027-03-28T03:30', 'Europe/Amsterdam', '2027-03-28T01:30:00.000Z'],
  ['2027-10-31T03:30', 'Europe/Amsterdam', '2027-10-31T02:30:00.000Z'],
])('%s in %s is %s', (local, zone, instant) => {
  expect(inZone(wall(local), zone)).toBe(instant);
  expect(fromZone(instant, zone)).toBe(wall(local));
});

test('a time that cannot be read or is in an unknown zone is not converted', () => {
  expect(['', 'soon'].map((text) => inZone(text, 'Asia/Amman'))).toEqual(['', 'soon']);
  expect(inZone(wall('2027-01-01T10:00'), 'Asia/Atlantis')).toBe(wall('2027-01-01T10:00'));
  expect(fromZone('2027-01-01T10:00:00.000Z', 'Asia/Atlantis')).toBe('2027-01-01T10:00:00.000Z');
});

// Several rows stand at a limit. 11:30 is 1.5 hours ahead and rounds to 2; 15:59 is just under six
// hours and gives 6, while 16:00 is exactly six and gives the day. A start before five counts for
// the evening before, and so does `now` in that case: at 00:10, 01:10 the next night is tomorrow
// (12 - 11), but 20:00 the same day is today, as the dates are then compared.
test.each<[now: string, start: string, left: Countdown]>([
  ['10:00', '12T18:00', { kind: 'today', part: 'evening' }],
  ['10:00', '12T12:00', { kind: 'hours', value: 2 }],
  ['10:00', '12T10:03', { kind: 'soon', part: 'morning' }],
  ['19:01', '12T20:00', { kind: 'soon', part: 'evening' }],
  ['23:50', '13T00:10', { kind: 'soon', part: 'evening' }],
  ['10:00', '12T11:00', { kind: 'hours', value: 1 }],
  ['10:00', '12T11:30', { kind: 'hours', value: 2 }],
  ['10:00', '12T15:59', { kind: 'hours', value: 6 }],
  ['10:00', '12T16:00', { kind: 'today', part: 'afternoon' }],
  ['20:00', '13T09:00', { kind: 'tomorrow', part: 'morning' }],
  ['20:00', '13T01:00', { kind: 'hours', value: 5 }],
  // Before dawn it is still the night of the day before.
  ['10:00', '13T00:30', { kind: 'today', part: 'evening' }],
  ['10:00', '13T05:00', { kind: 'tomorrow', part: 'morning' }],
  ['10:00', '14T04:59', { kind: 'tomorrow', part: 'evening' }],
  ['00:10', '13T01:10', { kind: 'tomorrow', part: 'evening' }],
  ['00:10', '12T20:00', { kind: 'today', part: 'evening' }],
  ['20:00', '15T09:00', { kind: 'days', value: 3 }],
  ['10:00', '12T10:00', { kind: 'running' }],
])('at %s, a start on March %s is shown as %j', (now, start, left) => {
  // In Amman, three hours ahead of UTC.
  const at = (text: string) => new Date(`2027-03-${text}:00+03:00`);
  const begins = at(start);
  // The end lies six hours after the start, so a start at this very moment is running and not
  // past.
  const ends = new Date(begins.getTime() + 6 * HOUR).toISOString();
  expect(countdown(begins.toISOString(), ends, at(`12T${now}`).getTime(), 'Asia/Amman')).toEqual(
    left,
  );
});

test('the countdown is null for a time that cannot be read, and "past" after the end', () => {
  const { startsAt, endsAt } = evening();
  expect(countdown(startsAt, 'late', NOON)).toBeNull();
  // The end is tested before the start and counts as past at its exact instant, although this
  // evening has not begun.
  expect(countdown(startsAt, new Date(NOON).toISOString(), NOON)).toEqual({ kind: 'past' });
  // A phone that does not know the zone uses its own.
  const own = countdown(startsAt, endsAt, NOON, deviceZone());
  expect(countdown(startsAt, endsAt, NOON, 'Asia/Atlantis')).toEqual(own);
});

// The first limit is midnight of the day the evening belongs to, the second twelve hours after the
// start. 05:00 is no longer before dawn, so it belongs to its own day; 00:30 reaches back to the
// day before.
test.each([
  ['2027-03-12T20:00', '2027-03-12T00:00', '2027-03-13T08:00'],
  ['2027-03-12T05:00', '2027-03-12T00:00', '2027-03-12T17:00'],
  // A start after midnight still belongs to the evening before.
  ['2027-03-13T00:30', '2027-03-12T00:00', '2027-03-13T12:30'],
])('the day of an evening at %s lasts from %s until %s', (startsAt, from, until) => {
  const [come, over] = [Date.parse(from), Date.parse(until)];
  const times = [come - 1, come, over - 1, over];
  expect(times.map((now) => isEveningToday(startsAt, now))).toEqual([false, true, true, false]);
});

describe('changing a gathering', () => {
  const place = { label: '', address: '', latitude: 31.9, longitude: 35.9, instructions: '' };
  const event = evening({ address: 'Rainbow Street 1' });
  const draft = editDraft(event);

  // The form holds a time of day, not an instant. The evening is at 20:00 in Amman, so a move to
  // Amsterdam, at UTC+1, is enough to change its start to 19:00 UTC, which must be sent along with
  // the zone.
  test.each([
    ['nothing', {}, {}],
    ['blanks around the name', { name: ` ${event.name} ` }, {}],
    ['the city', { city: 'Irbid ' }, { city: 'Irbid' }],
    ['the host’s name', { hostName: 'Lina H. ' }, { hostName: 'Lina H.' }],
    ['the host’s name, to nothing', { hostName: ' ' }, {}],
    [
      'only the zone',
      { timezone: 'Europe/Amsterdam' },
      { timezone: 'Europe/Amsterdam', startsAt: '2027-03-12T19:00:00.000Z' },
    ],
    ['the time', { startsAt: wall('2027-03-12T21:00') }, { startsAt: '2027-03-12T18:00:00.000Z' }],
    ['the address', { address: ' Rainbow Street 2' }, { address: 'Rainbow Street 2' }],
    ['a pin', { place, address: '' }, { place }],
  ])('only changed fields are sent: %s', (_what, change, patch) => {
    expect(editPatch(event, { ...draft, ...change })).toEqual(patch);
  });

  test('a place that was only a pin can be taken away', () => {
    const pinned = evening({ place });
    expect(editPatch(pinned, { ...editDraft(pinned), place: null })).toEqual({ place: null });
  });

  test('an online gathering sends no place, and reports no problem with it', () => {
    const online = evening({ placeKind: 'online' });
    const lost = { ...editDraft(online), place: { ...place, latitude: null } };
    expect(editPatch(online, lost)).toEqual({});
    expect(editProblems(online, lost, NOON)).toEqual([]);
    expect(editProblems(event, lost, NOON)).toEqual(['place']);
  });

  test('a start that the phone’s own clock skips in spring is not moved', () => {
    // Tries every hour of the year: which one is skipped depends on the time zone of the tests.
    for (let hour = 0; hour < 366 * 24; hour += 1) {
      const startsAt = new Date(Date.UTC(2027, 0, 1, hour)).toISOString();
      // Dubai has no clock changes, so a start there can fall on an hour that the phone's own
      // clock skips. Converted to form time and back, it would come out shifted; an untouched
      // draft must still give an empty patch.
      const event = evening({ startsAt, timezone: 'Asia/Dubai' });
      expect(editPatch(event, editDraft(event))).toEqual({});
    }
  });

  test('every problem is named, in the order of the form', () => {
    const wrong = { ...draft, name: ' ', startsAt: wall('2027-03-12T11:00'), city: '' };
    expect(editProblems(event, wrong, NOON)).toEqual(['name', 'date', 'city']);
    expect(editProblems(event, { ...draft, startsAt: '' }, NOON)).toEqual(['date']);
  });

  test('once it has begun, it can still be corrected, but its start cannot move into the past', () => {
    // 20:30 in Amman, or 17:30 UTC. 19:00 is over by then and 21:00 is not; 20:00 in Dubai was
    // 16:00 UTC. The saved start is past, too, but is no problem while it stays unchanged.
    const begun = Date.parse(event.startsAt) + HOUR / 2;
    const wrong = (change: Partial<typeof draft>) =>
      editProblems(event, { ...draft, ...change }, begun);
    expect(wrong({ address: 'Rainbow Street 2', city: 'Irbid' })).toEqual([]);
    expect(wrong({ startsAt: wall('2027-03-12T19:00') })).toEqual(['date']);
    expect(wrong({ startsAt: wall('2027-03-12T21:00') })).toEqual([]);
    // In Dubai, the same time of day comes an hour sooner.
    expect(wrong({ city: 'Dubai', timezone: 'Asia/Dubai' })).toEqual(['date']);
  });
});
