import type { Locale } from '@/contracts/locales';
import { SEATS } from '@/contracts/table/seat';
import { cellNumber } from '@/packages/ui/numbers';
import { colon } from '@/packages/ui/text';

import type { StoryWords } from './stories/en';
import { resultLinesCopy } from './stories-copy';

export type StoryKind = Exclude<keyof StoryWords['lines'], 'generic'>;

/** The fact behind a player's story, and the kind of phrase that fits it. */
export type Fact = { kind: StoryKind; fact: string };

/** One seat's story: a phrase and the fact behind it. */
export type ResultLine = Fact & { seat: number; text: string };

export const countFact = (lang: Locale, kind: StoryKind, label: string, count: number): Fact => ({
  kind,
  fact: `${label}${colon(lang)}\u200E${count}`,
});

export function countKind(counts: readonly number[], seat: number): 'none' | 'most' | 'some' {
  const own = counts[seat];
  if (own === 0) return 'none';
  return counts.every((count, other) => other === seat || count < own) ? 'most' : 'some';
}

/** Returns the fact for a number of points, whose sign decides on the kind of phrase. */
export const pointsFact = (lang: Locale, label: string, points: number): Fact => ({
  kind: points > 0 ? 'positive' : points < 0 ? 'negative' : 'zero',
  fact: `${label}${colon(lang)}${cellNumber(points)}`,
});

/** Whether `counts` has a possible number for each seat, and they add up to `total`. */
export const addsUp = (
  counts: readonly number[] | undefined,
  total: number,
): counts is readonly number[] =>
  counts?.length === SEATS.length &&
  counts.every((count) => Number.isInteger(count) && count >= 0 && count <= total) &&
  counts.reduce((sum, count) => sum + count, 0) === total;

export const phraseAt = (pool: readonly string[], index: number): string =>
  pool[index % pool.length];

/**
 * Picks a phrase for each seat that it has not been told before and that no other seat gets now.
 * Adds the phrases to `heard`.
 */
export function pickPhrases(
  facts: readonly Fact[],
  heard: readonly Set<string>[],
  start: number,
  lang: Locale,
): ResultLine[] {
  const { lines } = resultLinesCopy[lang];
  const told = new Set<string>();
  return facts.map((fact, seat) => {
    const fresh = (pool: readonly string[]) =>
      pool
        .map((_, step) => phraseAt(pool, start + seat + step))
        .find((phrase) => !told.has(phrase) && !heard[seat].has(phrase));
    const text = fresh(lines[fact.kind]) ?? fresh(lines.generic)!;
    told.add(text);
    heard[seat].add(text);
    return { seat, ...fact, text };
  });
}
