const HOUR_MS = 3_600_000;
const [SUNDAY, THURSDAY, FRIDAY, SATURDAY] = [0, 4, 5, 6];

/**
 * The clocks of a country change on the last such weekday up to a date, which is written in UTC and
 * without its year.
 */
type ClockChange = readonly [weekday: number, latest: string];

function changeIn(year: number, [weekday, latest]: ClockChange): number {
  const date = new Date(`${year}-${latest}`);
  return date.setUTCDate(date.getUTCDate() - ((date.getUTCDay() - weekday + 7) % 7));
}

/** Returns the zone that shows the time of a country with summer time between two changes. */
const summerTime =
  (begins: ClockChange, ends: ClockChange, summer = 'Etc/GMT-3', winter = 'Etc/GMT-2') =>
  (when: number) => {
    const year = new Date(when).getUTCFullYear();
    return when >= changeIn(year, begins) && when < changeIn(year, ends) ? summer : winter;
  };

// From the midnight before the last Friday in April until the midnight after the last Thursday in
// October, which comes at 21:00 UTC, because clocks still show summer time.
const egypt = summerTime([THURSDAY, '04-29T22:00Z'], [THURSDAY, '10-31T21:00Z']);
// From and until 2:00 on the last Saturday up to the 30th of March and October.
const palestine = summerTime([SATURDAY, '03-30T00:00Z'], [FRIDAY, '10-29T23:00Z']);
// From and until the same hour as in Europe.
const greenland = summerTime(
  [SUNDAY, '03-31T01:00Z'],
  [SUNDAY, '10-31T01:00Z'],
  'Etc/GMT+1',
  'Etc/GMT+2',
);

/**
 * New laws that phones, browsers and services without updates do not know: when clocks first showed
 * another time than under the old law, and which zone has shown the same time since then. Users may
 * read the name of that zone. The sign in names such as Etc/GMT-3 is reversed: clocks there are
 * three hours ahead of UTC, all year.
 */
const laws: readonly [since: string, sameTime: string | typeof egypt, ...zones: string[]][] = [
  ['2016-10-30T01:00Z', 'Etc/GMT-3', 'Europe/Istanbul', 'Asia/Istanbul', 'Turkey'],
  ['2017-10-31T21:00Z', 'Africa/Maputo', 'Africa/Khartoum'],
  ['2019-11-03T03:00Z', 'Etc/GMT+3', 'America/Sao_Paulo', 'Brazil/East'],
  ['2021-01-31T21:00Z', 'Africa/Maputo', 'Africa/Juba'],
  ['2022-10-27T22:00Z', 'Etc/GMT-3', 'Asia/Amman', 'Asia/Damascus'],
  ['2022-10-28T22:00Z', palestine, 'Asia/Hebron', 'Asia/Gaza'],
  ['2023-04-02T08:00Z', 'Etc/GMT+6', 'America/Mexico_City', 'America/Monterrey', 'America/Merida'],
  ['2023-04-27T22:00Z', egypt, 'Africa/Cairo', 'Egypt'],
  ['2023-10-29T01:00Z', greenland, 'America/Godthab'],
  ['2024-02-29T18:00Z', 'Etc/GMT-5', 'Asia/Almaty', 'Asia/Qostanay'],
  ['2025-03-23T03:00Z', 'Etc/GMT+3', 'America/Asuncion'],
  ['2026-09-20T01:00Z', 'Africa/Abidjan', 'Africa/Casablanca', 'Africa/El_Aaiun'],
  ['2026-11-01T07:00Z', 'Etc/GMT+5', 'America/Winnipeg', 'Canada/Central'],
  ['2026-11-01T08:00Z', 'Etc/GMT+6', 'America/Edmonton', 'America/Yellowknife', 'Canada/Mountain'],
  ['2026-11-01T09:00Z', 'Etc/GMT+7', 'America/Vancouver', 'Canada/Pacific'],
];

/** New names that older devices do not know. All know the former ones. */
const formerNames: Record<string, string> = {
  'America/Nuuk': 'America/Godthab',
  'Europe/Kyiv': 'Europe/Kiev',
};

/** Whether this device knows the new law of a zone, for those that it was asked about. */
const known = new Map<string, boolean>();

/**
 * Returns the zone to ask this device about an instant: the given one or, if the device does not
 * know the zone's new law, one that shows the same time.
 */
export function zoneToAsk(name: string, when: number): string {
  const zone = formerNames[name] ?? name;
  const law = laws.find(([, , ...zones]) => zones.includes(zone));
  if (!law) return zone;
  const [start, sameTime] = law;
  const since = Date.parse(start);
  const sameTimeAt = (at: number) => (typeof sameTime === 'string' ? sameTime : sameTime(at));
  // The law's first hour tells, because then clocks differed. A day in the future would prove
  // nothing: laws change again, and newer phones learn of it first.
  const isKnown = known.get(zone) ?? hourIn(zone, since) === hourIn(sameTimeAt(since), since);
  known.set(zone, isKnown);
  return isKnown || when < since ? zone : sameTimeAt(when);
}

/**
 * Returns the instant for which to ask this device about a zone. Iran has had no summer time since
 * 2022, and no other zone shows its time. A device that still expects summer time there is asked for
 * an hour earlier; it then takes Tehran to be as far ahead as Kabul.
 */
export function instantToAsk(zone: string | undefined, when: number): number {
  const isIran = zone === 'Asia/Tehran' || zone === 'Iran';
  if (!isIran || when < Date.parse('2022-09-22')) return when;
  return hourIn(zone, when) === hourIn('Asia/Kabul', when) ? when - HOUR_MS : when;
}

const clocks = new Map<string, Intl.DateTimeFormat>();

function hourIn(timeZone: string, when: number): string {
  const clock =
    clocks.get(timeZone) ?? new Intl.DateTimeFormat('en', { hour: 'numeric', timeZone });
  clocks.set(timeZone, clock);
  return clock.format(when);
}
