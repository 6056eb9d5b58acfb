import { placeSearchInput, placeSearchResult } from '@/contracts/place-search';

import type { Api } from '../http';
import { Limit } from '../limits';
import { searchPlaces } from './search';

export function placesApi(api: Api): void {
  const perAddress = new Limit(60, 60_000);

  api.on('POST', '/api/places/search', {
    body: placeSearchInput,
    reply: placeSearchResult,
    handle: ({ address, body }) => {
      perAddress.take(address);
      return searchPlaces(body);
    },
  });
}
