/*
 * Asks a Photon server for places and turns its answer into candidates. The function that photon
 * returns builds the URL, AddressSource fetches it, and read checks the answer and puts each
 * address together.
 */
import { z } from 'zod';

import type { Locale } from '@/contracts/locales';
import type { PlaceCandidate } from '@/contracts/place-search';

import { addressOf, AddressSource, MOST_HITS } from './source';

const text = z.string().optional();

const answer = z.object({
  features: z.array(
    z.object({
      geometry: z.object({ coordinates: z.tuple([z.number(), z.number()]) }),
      properties: z.object({
        osm_type: z.string(),
        osm_id: z.number(),
        name: text,
        street: text,
        housenumber: text,
        postcode: text,
        district: text,
        city: text,
        state: text,
        country: text,
        countrycode: text,
      }),
    }),
  ),
});

/**
 * Throws if the answer does not fit the schema, so the search treats it as a failed source.
 */
const read = (found: unknown): PlaceCandidate[] =>
  answer.parse(found).features.map(({ geometry, properties: place }) => {
    // GeoJSON puts the longitude first.
    const [longitude, latitude] = geometry.coordinates;
    const house = [place.street, place.housenumber].filter(Boolean).join(' ');
    const town = [place.postcode, place.city].filter(Boolean).join(' ');
    // The district or the state stands in only when postcode and city are both missing. Damrak, 1
    // and Amsterdam give "Damrak 1" and "Amsterdam", with gaps for the name and the country.
    const parts = [place.name, house, town || place.district || place.state, place.country];
    // In capitals, because interleave compares the code with "NL".
    const country = place.countrycode?.toUpperCase();
    // One Arabic letter in any part selects the Arabic comma. Without a country code, the field is
    // left out entirely.
    return {
      id: `${place.osm_type}${place.osm_id}`,
      address: addressOf(parts, /\p{Script=Arabic}/u.test(parts.join('')) ? '، ' : ', '),
      latitude,
      longitude,
      source: 'photon',
      ...(country && { country }),
    };
  });

/** The languages in which Photon can name places. For other languages, it gives the local names. */
const PHOTON_LANGUAGES: readonly Locale[] = ['en', 'de', 'fr'];

/** Returns a function that searches addresses of the whole world, from OpenStreetMap. */
export function photon(origin: string, now: () => number) {
  const source = new AddressSource(read, now);
  return (query: string, locale: Locale): Promise<PlaceCandidate[]> => {
    const url = new URL('/api', origin);
    // A Dutch user's "nl" is not in the list and becomes "default".
    const lang = PHOTON_LANGUAGES.includes(locale) ? locale : 'default';
    url.search = new URLSearchParams({ q: query, limit: `${MOST_HITS}`, lang }).toString();
    return source.ask(url);
  };
}
