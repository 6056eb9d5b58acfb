import type { GatheringPlace } from '@/contracts/place';

import type { Pin } from './pin';

export const blankPlace = (address: string): GatheringPlace => ({
  label: '',
  address,
  latitude: null,
  longitude: null,
  instructions: '',
});

/** Returns null if nothing is filled in. */
export function placeOrNone(place: GatheringPlace): GatheringPlace | null {
  const { label, address, instructions, latitude } = place;
  return label || address || instructions || latitude !== null ? place : null;
}

export const withoutPin = (place: GatheringPlace): GatheringPlace => ({
  ...place,
  latitude: null,
  longitude: null,
});

/**
 * Also replaces the address, if need be by an empty one: the old address would send guests to
 * another spot.
 */
export const withPin = (
  place: GatheringPlace,
  { latitude, longitude, address = '' }: Pin,
): GatheringPlace => ({ ...place, latitude, longitude, address });
