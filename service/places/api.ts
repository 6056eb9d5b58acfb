/*
 * Offers the address search at POST /api/places/search and counts the attempts of each address.
 */
import { placeSearchInput, placeSearchResult } from '@/contracts/place-search';
import type { Api } from '@/service/http';
import { RateLimit } from '@/service/limits';

import { AddressSearch, type PlaceSources } from './address-search';

export function placesApi(api: Api, sources: PlaceSources, now: () => number): void {
  // Created once for the route, so the counts last from one request to the next.
  const perAddress = new RateLimit(60, 60_000, now);
  const places = new AddressSearch(sources, now);

  api.on('POST', '/api/places/search', {
    body: placeSearchInput,
    reply: placeSearchResult,
    handle: ({ address, body }) => {
      // Comes before the search, so searches that fail count too.
      perAddress.countAttempt(address);
      return places.search(body);
    },
  });
}
