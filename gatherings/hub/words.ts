import { type Instant, wallClock } from '@/contracts/clocks';
import { dateFormat } from '@/contracts/date-format';
import type { Gathering } from '@/contracts/gathering';
import type { Locale } from '@/contracts/locales';
import { zoneLabel } from '@/contracts/zones';
import { journeyCopy } from '@/gatherings/copy/journey';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { countForm } from '@/gatherings/rules/counts';
import { countdown, deviceZone, type PartOfDay } from '@/gatherings/rules/time';
import { shownName } from '@/packages/ui/names';
import { copy } from '@/words/app/copy';

const named = <Part extends PartOfDay>(part: Part) =>
  (part[0]!.toUpperCase() + part.slice(1)) as Capitalize<Part>;

type Clock = Pick<Gathering, 'timezone' | 'placeKind'>;

/** Whose clock tells the time: that of the place, or the reader's own where everybody stays at home. */
export const clockZone = ({ timezone, placeKind }: Clock) =>
  placeKind === 'online' ? deviceZone() : timezone;

type Times = Clock & Pick<Gathering, 'startsAt' | 'endsAt' | 'startedAt'>;

/** How far off a gathering is. */
export function timing(lang: Locale, event: Times, now: number): string {
  const { startsAt, endsAt, startedAt } = event;
  const words = journeyCopy[lang];
  const zone = clockZone(event);
  const left = countdown(startsAt, endsAt, now, zone);
  if (!left) return '';
  if (left.kind !== 'past' && startedAt) return nuvraPageCopy[lang].chipNight;
  switch (left.kind) {
    case 'past':
      return words.expired;
    case 'running':
      return words.runningNow;
    case 'hours':
    case 'days':
      return words[`${left.kind}${countForm(left.value)}`].replace('{n}', String(left.value));
    case 'soon':
      return joinParts(words[`today${named(left.part)}`], wallClock(startsAt, lang, zone, false));
    default:
      return words[`${left.kind}${named(left.part)}`];
  }
}

/** Date and time where the gathering is, or on this phone when it does not know that zone. */
export function when(lang: Locale, instant: Instant, zone: string): string {
  for (const timeZone of [zone, undefined]) {
    try {
      return dateFormat(lang, {
        dateStyle: 'medium',
        timeStyle: 'short',
        timeZone,
      }).format(new Date(instant));
    } catch {
      // The next zone is known everywhere.
    }
  }
  return String(instant).slice(0, 16).replace('T', ' ');
}

/**
 * When to be where; online, everybody is at home and reads their own clock. What is `past` may have
 * been in any year.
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

/** For guests anywhere in the world. */
export function hostTime(lang: Locale, { startsAt, timezone }: Start): string {
  const text = fillOne(onlineRoomCopy[lang].hostTime, 'when', wallClock(startsAt, lang, timezone));
  return fillOne(text, 'zone', zoneLabel(timezone, lang));
}

const WORDS = ['nuvra', 'bbq', 'birthday', 'eid', 'cards', 'match'] as const;

/** The host's own word for the occasion, or the app's where it has one. */
export function occasionOf(
  lang: Locale,
  { occasionLabel, template }: Pick<Gathering, 'occasionLabel' | 'template'>,
): string {
  const word = WORDS.find((known) => known === template);
  return shownName(occasionLabel?.trim() ?? '', lang) || (word ? copy[lang][word] : '');
}

/** Puts a value where the text names it; names may hold any character, also a replacement's own. */
export const fillOne = (text: string, key: string, value: string | number) =>
  text.replace(`{${key}}`, () => String(value));

/** The parts that there are, in one line. */
export const joinParts = (...parts: (string | null | undefined)[]) =>
  parts.filter(Boolean).join(' · ');
