import { webOriginStore } from '@/account/web-origin';
import { randomUuid } from '@/platform/random-uuid';

import { SavedPlaces } from './saved-places';

let places: Promise<SavedPlaces> | null = null;

/** The one keeper of this device's places; a start that failed is tried again by the next caller. */
export function devicePlaces(): Promise<SavedPlaces> {
  places ??= webOriginStore().then(
    (store) => new SavedPlaces(store, randomUuid),
    (error) => {
      places = null;
      throw error;
    },
  );
  return places;
}
