import type { Instant } from '@/contracts/clocks';
import { dateFormat } from '@/contracts/date-format';
import type { Gathering } from '@/contracts/gathering';
import type { Locale } from '@/contracts/locales';
import { copy } from '@/words/app/copy';

import { journeyCopy } from '../copy/journey';
import { countForm } from '../rules/counts';
import { countdown, type PartOfDay } from '../rules/time';

const named = <Part extends PartOfDay>(part: Part) =>
  (part[0]!.toUpperCase() + part.slice(1)) as Capitalize<Part>;

/** How far off a gathering is. */
export function timing(
  lang: Locale,
  { startsAt, endsAt, timezone }: Pick<Gathering, 'startsAt' | 'endsAt' | 'timezone'>,
  now: number,
): string {
  const words = journeyCopy[lang];
  const left = countdown(startsAt, endsAt, now, timezone);
  if (!left) return '';
  switch (left.kind) {
    case 'past':
      return words.expired;
    case 'running':
      return words.runningNow;
    case 'hours':
    case 'days':
      return words[`${left.kind}${countForm(left.value)}`].replace('{n}', String(left.value));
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

const WORDS = ['nuvra', 'bbq', 'birthday', 'eid', 'cards', 'match'] as const;

/** The host's own word for the occasion, or the app's where it has one. */
export function occasionOf(
  lang: Locale,
  { occasionLabel, template }: Pick<Gathering, 'occasionLabel' | 'template'>,
): string {
  const word = WORDS.find((known) => known === template);
  return occasionLabel?.trim() || (word ? copy[lang][word] : '');
}

/** Puts a value where the text names it; names may hold any character, also a replacement's own. */
export const insert = (text: string, key: string, value: string | number) =>
  text.replace(`{${key}}`, () => String(value));

/** The parts that there are, in one line. */
export const joined = (...parts: (string | null | undefined)[]) =>
  parts.filter(Boolean).join(' · ');
