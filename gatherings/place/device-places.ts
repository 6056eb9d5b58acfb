import { webOriginStore } from '@/account/web-origin';
import { randomUuid } from '@/platform/random-uuid';

import { SavedPlaces } from './saved-places';

let places: Promise<SavedPlaces> | null = null;

/**
 * Returns the places saved on this device, one instance for the whole app. If the store cannot be
 * opened, the next call tries again.
 */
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
