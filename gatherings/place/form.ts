import type { GatheringPlace } from '@/contracts/place';

import type { Pin } from './pin';

export const blankPlace = (address: string): GatheringPlace => ({
  label: '',
  address,
  latitude: null,
  longitude: null,
  instructions: '',
});

/** A form in which nothing is left stands for no place. */
export function placeOrNone(place: GatheringPlace): GatheringPlace | null {
  const { label, address, instructions, latitude } = place;
  return label || address || instructions || latitude !== null ? place : null;
}

export const withoutPin = (place: GatheringPlace): GatheringPlace => ({
  ...place,
  latitude: null,
  longitude: null,
});

/** The address goes with the pin: one of another spot would send guests there. */
export const withPin = (
  place: GatheringPlace,
  { latitude, longitude, address = '' }: Pin,
): GatheringPlace => ({ ...place, latitude, longitude, address });
