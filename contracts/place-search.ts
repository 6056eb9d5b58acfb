/*
 * Defines what a search for a place may ask and what its answer may hold. The scope of the answer
 * decides which providers it can name, and both kinds of answer share one list type of at most
 * five candidates.
 */
import { z } from 'zod';

import { trimmedText } from './fields';
import { DEFAULT_LOCALE, LOCALES } from './locales';
import { latitude, longitude } from './place';

/**
 * A key that is not listed here makes the whole input fail instead of being dropped.
 */
export const placeSearchInput = z.strictObject({
  query: trimmedText(3, 120),
  locale: z.enum(LOCALES).default(DEFAULT_LOCALE),
  /** "nl" searches in the Netherlands only. */
  scope: z.enum(['nl', 'world']).default('nl'),
});
export type PlaceSearchInput = z.infer<typeof placeSearchInput>;

/** PDOK is the Dutch address register, Photon a geocoder for OpenStreetMap. */
export const placeSearchSources = ['pdok', 'photon'] as const;

export const placeCandidate = z.object({
  id: z.string().min(1).max(120),
  address: z.string().min(1).max(120),
  latitude,
  longitude,
  source: z.enum(placeSearchSources).optional(),
  country: z
    .string()
    .regex(/^[A-Z]{2}$/)
    .optional(),
});
export type PlaceCandidate = z.infer<typeof placeCandidate>;

const results = z.array(placeCandidate).max(5);

/**
 * "mixed" describes a whole answer only; a single candidate names one source or none.
 */
export const placeSearchResult = z.discriminatedUnion('scope', [
  z.object({ scope: z.literal('nl'), provider: z.literal('pdok'), results }),
  z.object({
    scope: z.literal('world'),
    provider: z.enum([...placeSearchSources, 'mixed']),
    results,
  }),
]);
export type PlaceSearchResult = z.infer<typeof placeSearchResult>;
