import { z } from 'zod';

import { areFieldsValid, trimmedText } from './fields';
import { splitAddress } from './map-link';
import { normalizeTrimmed } from './typed-digits';
import { urlOf } from './url';

export const latitude = z.number().min(-90).max(90);
export const longitude = z.number().min(-180).max(180);

/** Where a gathering meets: an address, a pin on the map, or both. */
export const gatheringPlace = z
  .object({
    label: trimmedText(0, 60),
    address: trimmedText(0, 120),
    latitude: latitude.nullable(),
    longitude: longitude.nullable(),
    instructions: trimmedText(0, 200),
  })
  .superRefine(
    (place, { addIssue }) => {
      if ((place.latitude === null) !== (place.longitude === null)) {
        addIssue('coordinates must be paired');
      }
      if (place.address === '' && place.latitude === null) addIssue('address or pin required');
    },
    { when: areFieldsValid },
  );
export type GatheringPlace = z.infer<typeof gatheringPlace>;

export type Coordinates = { latitude: number; longitude: number };

/**
 * Returns a link that opens a map app with directions to the place. Without coordinates, this is the
 * link of a map app that the host has pasted into the address, if there is one.
 */
export function directionsUrl(
  { latitude, longitude, address }: GatheringPlace,
  provider: 'google' | 'apple' = 'google',
): string {
  const pinned = latitude !== null && longitude !== null;
  const { mapLink } = splitAddress(address);
  if (!pinned && mapLink) return mapLink;
  const destination = encodeURIComponent(pinned ? `${latitude},${longitude}` : address);
  return provider === 'apple'
    ? `https://maps.apple.com/?daddr=${destination}`
    : `https://www.google.com/maps/dir/?api=1&destination=${destination}`;
}

const MAP_HOSTS = ['maps.apple.com', 'maps.google.com', 'www.google.com', 'google.com'];
const NUMBER = String.raw`-?\d+(?:\.\d+)?`;
const PAIR = new RegExp(String.raw`^\s*(${NUMBER})\s*,\s*(${NUMBER})\s*$`);
const PAIR_IN_PATH = new RegExp(`@(${NUMBER},${NUMBER})(?:[,/]|$)`);

/** Reads coordinates such as "52.1, 4.3", or those in a link copied from a map. */
export function coordinatesFromText(text: string): Coordinates | null {
  const typedText = normalizeTrimmed(text);
  const isLink = /^https:\/\//i.test(typedText);
  // Arabic keyboards have a decimal point and a comma of their own.
  const pair = isLink ? pairOfLink(typedText) : typedText.replace('،', ',').replace(/٫/g, '.');
  const [, latitude, longitude] = (PAIR.exec(pair) ?? []).map(Number);
  if (latitude === undefined || longitude === undefined) return null;
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180 ? { latitude, longitude } : null;
}

function pairOfLink(link: string): string {
  const url = urlOf(link);
  if (!url || !MAP_HOSTS.includes(url.hostname)) return '';
  const { searchParams, pathname } = url;
  const named = ['q', 'll', 'query', 'destination'].map((key) => searchParams.get(key));
  return named.find(Boolean) ?? PAIR_IN_PATH.exec(pathname)?.[1] ?? '';
}
