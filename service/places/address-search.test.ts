/*
 * Runs the address search against local HTTP servers that take the place of the Dutch register and
 * of Photon, so each test decides what they answer, how late, or whether at all. The function
 * source starts such a server and returns its origin, which goes to startService, with a growing
 * list of the requests it got. The helpers dutch and world build answers in the shapes that
 * pdok.ts and photon.ts parse, and search posts a query to the service. The last test goes without
 * servers and drives an AddressSource directly on a fake clock.
 */
import { createServer, type IncomingMessage, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import { placeSearchResult } from '@/contracts/place-search';
import { startService } from '@/service/test-service';

import { AddressSource } from './source';

type Answer = object | number | null;

const servers: Server[] = [];
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
  // Taking the servers out with splice leaves the list empty for the next test. The connections
  // must be cut as well, because a request answered with null stays open and would keep its server
  // from closing.
  for (const server of servers.splice(0)) server.close().closeAllConnections();
});

/** Starts a source that answers with a record or a status or, for null, not at all. */
async function source(answer: (query: URLSearchParams) => Answer | Promise<Answer>) {
  const asked: IncomingMessage[] = [];
  const server = createServer(async (request, response) => {
    // Noted before the answer is made, so requests that never get one count too.
    asked.push(request);
    const found = await answer(new URL(request.url!, 'http://localhost').searchParams);
    if (typeof found === 'number') response.writeHead(found).end();
    else if (found) response.end(JSON.stringify(found));
  });
  servers.push(server);
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return { asked, origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}` };
}

/**
 * The point has the longitude first, as pdok.ts expects: 4.89797 is the longitude and 52.37563 the
 * latitude.
 */
const dutch = (...names: string[]) => ({
  response: {
    numFound: names.length,
    docs: names.map((weergavenaam, number) => ({
      id: `adr-${number}`,
      type: 'adres',
      weergavenaam,
      centroide_ll: 'POINT(4.89797 52.37563)',
    })),
  },
});

/**
 * The place's index becomes its osm_id, so the first hit has the id "W0". The given properties
 * come last and can override the defaults.
 */
const world = (...places: object[]) => ({
  type: 'FeatureCollection',
  features: places.map((properties, number) => ({
    type: 'Feature',
    geometry: { type: 'Point', coordinates: [35.9239, 31.9502] },
    properties: { osm_type: 'W', osm_id: number, osm_key: 'highway', ...properties },
  })),
});

const rainbow = {
  name: 'Rainbow Street',
  city: 'Amman',
  country: 'Jordan',
  countrycode: 'JO',
};

/**
 * A given third argument replaces the default as a whole: with only a locale, no scope is sent.
 */
const search = async (
  { ask }: Pick<Awaited<ReturnType<typeof startService>>, 'ask'>,
  query: string,
  more: object = { scope: 'world', locale: 'en' },
) => {
  const body = JSON.stringify({ query, ...more });
  const answer = await ask('/api/places/search', { method: 'POST', body });
  const found = await answer.json();
  // A good answer must also fit the contract. A refusal is returned as its bare status, so tests
  // can tell the two apart by type.
  return answer.ok ? placeSearchResult.parse(found) : answer.status;
};

test('the search finds Dutch and foreign addresses, and names their source', async () => {
  const pdok = await source((query) =>
    // The register always answers with something, even if it does not fit.
    query.get('q')!.includes('damrak')
      ? dutch('Damrak 1, 1012LG Amsterdam', 'Damrak 1-A, 1012LG Amsterdam')
      : dutch('Ammanstraat, Amsterdam'),
  );
  const photon = await source((query) => {
    // Refuses a language outside this list, so passing on a locale such as "nl" unchanged would
    // show up as a failed source.
    if (!['default', 'en', 'de', 'fr'].includes(query.get('lang')!)) return 400;
    if (query.get('q')!.startsWith('Rainbow')) return world(rainbow);
    const house = { street: 'Damrak', housenumber: '1', city: 'Amsterdam', countrycode: 'NL' };
    // The café's street of 200 letters makes the address too long. The test expects the name alone
    // to remain.
    return world(house, { ...rainbow, name: 'Damrak Café', street: 'x'.repeat(200) });
  });
  const service = await startService({ places: { pdok: pdok.origin, photon: photon.origin } });

  // The register offers "Ammanstraat, Amsterdam" here, which lacks the word "rainbow" and is
  // dropped. All that remains is from Photon, so the provider is not "mixed".
  expect(await search(service, 'Rainbow Street, Amman')).toEqual({
    scope: 'world',
    provider: 'photon',
    results: [
      {
        id: 'W0',
        address: 'Rainbow Street, Amman, Jordan',
        source: 'photon',
        country: 'JO',
        latitude: 31.9502,
        longitude: 35.9239,
      },
    ],
  });
  // The query splits into damrak, 1, 1012, lg and amsterdam, and both Dutch addresses contain all
  // five. Photon's house is then left out as a second Dutch hit, and the café stays. Taking turns
  // gives Damrak 1, the café, Damrak 1-A.
  const mixed = await search(service, 'Damrak 1, 1012 LG amsterdam');
  expect(mixed).toMatchObject({
    provider: 'mixed',
    results: [
      { address: 'Damrak 1, 1012LG Amsterdam', latitude: 52.37563, source: 'pdok', country: 'NL' },
      { address: 'Damrak Café', source: 'photon' },
      { address: 'Damrak 1-A, 1012LG Amsterdam' },
    ],
  });

  // Only the Dutch register needs Latin digits.
  expect(await search(service, 'Damrak ١')).toMatchObject({
    results: [{ source: 'pdok' }, {}, {}],
  });
  // URLSearchParams writes a space as "+", while encodeURIComponent writes "%20", hence the
  // replacement. The Arabic digit must arrive as typed.
  expect(photon.asked.at(-1)!.url).toContain(encodeURIComponent('Damrak ١').replace('%20', '+'));

  const before = photon.asked.length;
  // The result has the scope "nl" although none was sent, and Photon must not be asked at all.
  expect(await search(service, 'Damrak OR type:weg', { locale: 'nl' })).toMatchObject({
    scope: 'nl',
    provider: 'pdok',
  });
  expect(photon.asked).toHaveLength(before);
  const last = new URL(pdok.asked.at(-1)!.url!, pdok.origin);
  // The capitals and the colon are gone from q, so "OR" and "type:" reach the register as plain
  // words and cannot act as operators.
  expect([last.pathname, Object.fromEntries(last.searchParams)]).toEqual([
    '/bzk/locatieserver/search/v3_1/free',
    {
      q: 'damrak or type weg',
      rows: '5',
      fq: 'type:(adres OR weg OR woonplaats)',
      fl: 'id,weergavenaam,type,centroide_ll',
    },
  ]);
  expect(pdok.asked[0]!.headers['user-agent']).toMatch(/^Lumora\//);
});

test('if one source fails or does not answer, the search returns the addresses of the other one', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  // The servers read these variables at each request, so a test can change the answers while the
  // service keeps running.
  let pdokAnswers: Answer = 500;
  let photonAnswers: Answer = world(rainbow);
  const pdok = await source(() => pdokAnswers);
  const photon = await source(() => photonAnswers);
  const service = await startService({ places: { pdok: pdok.origin, photon: photon.origin } });

  expect(await search(service, 'Rainbow Street')).toMatchObject({ results: [{ id: 'W0' }] });
  // Photon now stays silent, so the search must give up on it and still return the Dutch hit.
  photonAnswers = null;
  pdokAnswers = dutch('Damrak, Amsterdam');
  expect(await search(service, 'Damrak')).toMatchObject({ provider: 'pdok', results: [{}] });
  // This answer arrives with status 200 but does not fit the schema, so parsing throws and it
  // counts as a failure like any other.
  pdokAnswers = { error: 'no such thing' };
  photonAnswers = 429;
  expect(await search(service, 'Amman')).toBe(503);
  // A failed answer is not kept.
  photonAnswers = world(rainbow);
  expect(await search(service, 'Amman')).toMatchObject({ results: [{ id: 'W0' }] });
});

test('an address that only the failed source may know is not reported as missing', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  let photonAnswers: Answer = 403;
  const pdok = await source(() => dutch('Ammanstraat, Amsterdam'));
  const photon = await source(() => photonAnswers);
  const service = await startService({ places: { pdok: pdok.origin, photon: photon.origin } });

  // The register did answer, but its street lacks "rainbow". With no result left and one source
  // failed, the search must refuse instead of claiming that there is no such address.
  expect(await search(service, 'Rainbow Street, Amman')).toBe(503);
  expect(await search(service, 'Rainbow Street 7, Amman')).toBe(503);
  // The log tells whom to ask about it, but not what the user has typed.
  const line = `The address search gets no addresses from ${photon.origin} (status 403).`;
  // Two searches failed in the same way, yet the line appears once.
  expect(log.mock.calls).toEqual([[line]]);

  // Now both sources have answered, so an empty list is a true result.
  photonAnswers = world();
  expect(await search(service, 'Rainbow Street, Amman')).toMatchObject({ results: [] });
});

test('requests to the sources are spaced out, and their answers are kept for a day', async () => {
  const clock = { now: Date.now() };
  const pdok = await source(() => dutch());
  let answersAfter = 0;
  const photon = await source(async () => {
    await new Promise((resolve) => setTimeout(resolve, answersAfter));
    return world(rainbow);
  });
  const service = await startService({
    places: { pdok: pdok.origin, photon: photon.origin },
    now: () => clock.now,
  });
  // Three equal searches at the same moment must share one request and get the same result.
  const together = await Promise.all(['Amman', 'Amman', 'Amman'].map((q) => search(service, q)));
  expect(new Set(together.map((found) => JSON.stringify(found))).size).toBe(1);
  expect(photon.asked).toHaveLength(1);
  // 25 hours is just past the day for which answers are kept, so the next search must ask again.
  clock.now += 25 * 3_600_000;
  await search(service, 'Amman');
  expect(photon.asked).toHaveLength(2);

  // The time for an answer begins only when the request has its turn.
  answersAfter = 1200;
  // Twelve different queries, so no kept answer can serve them. Some wait for their turn and
  // succeed although each answer takes 1.2 seconds, while others are refused with 429.
  const crowd = Array.from({ length: 12 }, (_, guest) => search(service, `Street ${guest}`));
  const answers = await Promise.all(crowd);
  expect(answers.filter((answer) => answer === 429).length).toBeGreaterThan(3);
  const found = answers.filter((answer) => typeof answer === 'object');
  expect(found.length).toBeGreaterThan(3);
  expect(found.filter(({ results }) => results.length === 0)).toEqual([]);
});

test('a search is forgotten within a day, even if nobody searches any more', async () => {
  jest.useFakeTimers();
  // Builds a new Response for each call, because a body can be read only once.
  const fetched = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({}));
  // Date.now is looked up after the fake timers are in place, so the source follows the fake
  // clock.
  const places = new AddressSource(() => [], Date.now);
  const ask = async () => {
    const hits = places.ask(new URL('https://places.test/?q=Amman'));
    // Lets due timers and pending promises run. On a fake clock, waiting for the hits alone could
    // hang.
    await jest.advanceTimersByTimeAsync(0);
    await hits;
    return fetched.mock.calls.length;
  };
  const asked = Date.now();
  expect(await ask()).toBe(1);
  await jest.advanceTimersByTimeAsync(22 * 3_600_000);
  expect(await ask()).toBe(1);
  await jest.advanceTimersByTimeAsync(2 * 3_600_000);
  // With the clock set back, an answer that was still there would be used again.
  jest.setSystemTime(asked);
  expect(await ask()).toBe(2);
});
