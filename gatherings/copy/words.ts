import { wallClock } from '@/contracts/clocks';
import { formatDate, type Instant } from '@/contracts/date-format';
import type { Gathering } from '@/contracts/gathering';
import type { Locale } from '@/contracts/locales';
import { zoneLabel } from '@/contracts/zones';
import { beginsInEvening, countdown, deviceZone, type PartOfDay } from '@/gatherings/rules/time';
import { shownName } from '@/packages/ui/names';
import { copy } from '@/words/app/copy';
import { countForm } from '@/words/plurals';

import { journeyCopy } from './journey';
import { onlineRoomCopy } from './online-room';
import { nuvraPageCopy } from './page';

const named = <Part extends PartOfDay>(part: Part) =>
  (part[0]!.toUpperCase() + part.slice(1)) as Capitalize<Part>;

type Clock = Pick<Gathering, 'timezone' | 'placeKind'>;

/**
 * Returns the time zone for a gathering's times: its own or, if it is online, that of the device.
 */
export const clockZone = ({ timezone, placeKind }: Clock) =>
  placeKind === 'online' ? deviceZone() : timezone;

type Times = Clock & Pick<Gathering, 'startsAt' | 'endsAt' | 'startedAt'>;

/**
 * Says how far off a gathering is; an empty text if its times cannot be read. An evening that has
 * `begun` is "Tonight", even before its time.
 */
export function timing(
  lang: Locale,
  event: Times,
  now: number,
  begun = Boolean(event.startedAt),
): string {
  const { startsAt, endsAt } = event;
  const words = journeyCopy[lang];
  const zone = clockZone(event);
  const left = countdown(startsAt, endsAt, now, zone);
  if (!left) return '';
  if (begun && left.kind !== 'past' && beginsInEvening(startsAt, zone)) {
    return nuvraPageCopy[lang].chipNight;
  }
  switch (left.kind) {
    case 'past':
      return words.expired;
    case 'running':
      return words.runningNow;
    case 'hours':
    case 'days':
      return words[`${left.kind}${countForm(left.value)}`].replace('{n}', String(left.value));
    case 'soon': {
      // Written as `timeAndPlace` does it, because a card shows both.
      const start =
        event.placeKind === 'online'
          ? wallClock(startsAt, lang, zone, false)
          : when(lang, startsAt, zone, false);
      return joinParts(words[`today${named(left.part)}`], start);
    }
    default:
      return words[`${left.kind}${named(left.part)}`];
  }
}

// Short enough for one line with the city, on a small phone too.
const DAY = { weekday: 'short', day: 'numeric', month: 'short', year: 'numeric' } as const;

/**
 * Writes a date and time as clocks in `zone` show them, or the phone's own clock if the phone does
 * not know that zone.
 */
export function when(lang: Locale, instant: Instant, zone: string, withDate = true): string {
  // "8:05 AM", but "08:05" on a clock of 24 hours.
  const hour = lang === 'ar' || lang === 'en' ? 'numeric' : '2-digit';
  const parts = { ...(withDate && DAY), hour, minute: '2-digit' } as const;
  for (const timeZone of [zone, undefined]) {
    try {
      return formatDate(instant, lang, { ...parts, timeZone });
    } catch {
      // The phone does not know the zone; its own comes next.
    }
  }
  return String(instant).slice(0, 16).replace('T', ' ');
}

/**
 * Says when and where a gathering is. An online gathering is shown in the reader's own time, and
 * with the year only if `past` is set.
 */
export function timeAndPlace(
  lang: Locale,
  event: Clock & Pick<Gathering, 'startsAt'>,
  spot: string,
  past = false,
): string {
  const { startsAt, placeKind } = event;
  const zone = clockZone(event);
  const online = placeKind === 'online';
  return joinParts(
    online && !past ? wallClock(startsAt, lang, zone) : when(lang, startsAt, zone),
    online ? onlineRoomCopy[lang].onlinePlace : shownName(spot, lang),
  );
}

type Start = Pick<Gathering, 'startsAt' | 'timezone'>;

/** Says when a gathering starts by the host's clock, for guests in other time zones. */
export function hostTime(lang: Locale, { startsAt, timezone }: Start): string {
  const text = fillOne(onlineRoomCopy[lang].hostTime, 'when', wallClock(startsAt, lang, timezone));
  return fillOne(text, 'zone', zoneLabel(timezone, lang, startsAt));
}

const WORDS = ['nuvra', 'bbq', 'birthday', 'eid', 'cards', 'match'] as const;

/**
 * Returns the host's own name for the occasion, or else the app's; an empty text if it has none.
 */
export function occasionOf(
  lang: Locale,
  { occasionLabel, template }: Pick<Gathering, 'occasionLabel' | 'template'>,
): string {
  const word = WORDS.find((known) => known === template);
  return shownName(occasionLabel?.trim() ?? '', lang) || (word ? copy[lang][word] : '');
}

/**
 * Puts a value in the place of `{key}`. A function gives it, because `$` in a name would have a
 * meaning in a replacement text.
 */
export const fillOne = (text: string, key: string, value: string | number) =>
  text.replace(`{${key}}`, () => String(value));

/** Joins the parts that are not empty into one line. */
export const joinParts = (...parts: (string | null | undefined)[]) =>
  parts.filter(Boolean).join(' · ');
