import type { Locale } from '@/contracts/locales';

import { buildNumber } from './build-number';
import type { LatestBuild } from './latest';

/**
 * What is new in the app: for each language up to three sentences of at most 160 characters. An app
 * shows only those that its own code does not have, so they can stay here until there is other news.
 */
export const news: Record<Locale, string[]> | undefined = undefined;

/**
 * From this number on, LUMORA_BUILD is the hour of the build, counted since 1970. Lower numbers are
 * counted by hand.
 */
const FIRST_HOUR = 10_000;

/**
 * Returns how the build that gets the setting LUMORA_BUILD is announced. It is named by its hour in
 * UTC, such as 2026.12.30.14, so that no release waits for a name.
 */
export function describeRelease(own = ''): LatestBuild {
  const build = buildNumber(own);
  const count = Number(own);
  if (count < FIRST_HOUR) return { version: `1.0.${count}`, build, notes: news };
  const hour = new Date(count * 3_600_000);
  const day = [hour.getUTCFullYear(), hour.getUTCMonth() + 1, hour.getUTCDate()];
  return { version: [...day, hour.getUTCHours()].join('.'), build, notes: news };
}
