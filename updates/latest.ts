import { z } from 'zod';

import { type Locale, LOCALES } from '@/contracts/locales';

const MAX_NOTES = 3;

const note = z.string().trim().min(1).max(160);

const notes = z
  .record(z.string(), z.unknown())
  .transform((byLanguage) => {
    const kept: Partial<Record<Locale, string[]>> = {};
    for (const lang of LOCALES) {
      const list = byLanguage[lang];
      if (!Array.isArray(list)) continue;
      const fit = list.flatMap((text) => note.safeParse(text).data ?? []).slice(0, MAX_NOTES);
      if (fit.length > 0) kept[lang] = fit;
    }
    return Object.keys(kept).length > 0 ? kept : undefined;
  })
  .optional()
  .catch(undefined);

export const latestBuild = z.object({
  version: z.string().regex(/^\d{1,4}(\.\d{1,4}){0,3}$/),
  build: z.int().min(1).max(9_999_999),
  published: z
    .string()
    .regex(/^\d{4}-\d{2}-\d{2}$/)
    .optional()
    .catch(undefined),
  notes,
});

/** The newest build, as the service announces it. */
export type LatestBuild = z.infer<typeof latestBuild>;

export const parseLatest = (value: unknown): LatestBuild | null =>
  latestBuild.safeParse(value).data ?? null;

export function notesFor(latest: LatestBuild | null, lang: Locale): string[] {
  const { notes: all = {} } = latest ?? {};
  return all[lang] ?? all.en ?? all.ar ?? [];
}

/** Returns the notes that an app does not have in its own code, where `own` are its notes. */
export function newsFor(latest: LatestBuild, lang: Locale, own: LatestBuild['notes']): string[] {
  const known = Object.values(own ?? {}).flat();
  return notesFor(latest, lang).filter((note) => !known.includes(note));
}

export type UpdateCache = { checkedAt: number; latest: LatestBuild | null };

const updateCache = z.object({ checkedAt: z.number(), latest: z.unknown().optional() });

export function parseCache(text: string | null): UpdateCache | null {
  try {
    const { checkedAt, latest } = updateCache.parse(JSON.parse(text ?? ''));
    return { checkedAt, latest: parseLatest(latest) };
  } catch {
    return null;
  }
}

export const CHECK_EVERY_MS = 6 * 60 * 60 * 1000;

export function checkDue(cache: UpdateCache | null, now: number): boolean {
  // Also checks if the last check lies in the future: after the phone's clock was set back, the
  // next one could otherwise be a long time away.
  return !cache || now - cache.checkedAt >= CHECK_EVERY_MS || now < cache.checkedAt;
}
