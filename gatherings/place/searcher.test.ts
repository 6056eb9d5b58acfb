/*
 * Checks the address search against a made-up transport, without a network: which message follows
 * which answer, when a request goes out, and that a cancelled search leaves no trace. A helper
 * builds a searcher around one fixed answer, and the tests read the outcome from `snapshot()` or
 * from the calls the transport received. The last table covers the choice of credits, which needs
 * no searcher.
 */
import type { Transport } from '@/account/request';

import { creditsFor, PlaceSearcher } from './searcher';

const hit = { id: '1', address: 'شارع الرينبو', latitude: 31.95, longitude: 35.92 };
/**
 * `more` is spread last, so a row can override a field, as the one with scope `nl` does.
 */
const found = (results: object[], more = {}) =>
  JSON.stringify({ scope: 'world', provider: 'photon', results, ...more });

function searching(status: number, text: string) {
  const transport = jest.fn<ReturnType<Transport>, Parameters<Transport>>(async () => ({
    ok: status === 200,
    status,
    text: async () => text,
  }));
  return { transport, searcher: new PlaceSearcher('  rainbow ', 'https://lumora.test', transport) };
}

// Status 200 isn't enough: six valid hits, a latitude of 95, another scope or a body that isn't
// JSON end as `error` with no hits.
test.each([
  [200, found([hit]), null, 1],
  [200, found([]), 'none', 0],
  [200, found(Array(6).fill(hit)), 'error', 0],
  [200, found([{ ...hit, latitude: 95 }]), 'error', 0],
  [200, found([hit], { scope: 'nl' }), 'error', 0],
  [200, '<html>', 'error', 0],
  [429, '{}', 'limited', 0],
  [500, '{}', 'error', 0],
])('the answer %i %s shows the message %p', async (status, text, message, hits) => {
  const { searcher } = searching(status, text);
  await searcher.search('en');
  expect(searcher.snapshot()).toMatchObject({ message, busy: false, query: '  rainbow ' });
  expect(searcher.snapshot().hits).toHaveLength(hits);
});

test('a query that is long enough is sent once, and the chosen address replaces it', async () => {
  const { searcher, transport } = searching(200, found([hit]));
  searcher.type(' ab  ');
  // The typed text has five characters but two after trimming, one short of the minimum.
  await searcher.search('ar');
  expect(transport).not.toHaveBeenCalled();

  searcher.type(' abc ');
  // The first call sets `busy` before it waits for anything, so the second returns without a
  // request.
  await Promise.all([searcher.search('ar'), searcher.search('ar')]);
  expect(transport).toHaveBeenCalledTimes(1);
  expect(transport.mock.lastCall?.[1].body).toBe('{"query":"abc","locale":"ar","scope":"world"}');

  searcher.choose(hit);
  expect(searcher.snapshot()).toMatchObject({ query: hit.address, hits: [], message: 'review' });
});

test('the answer to a cancelled search changes nothing', async () => {
  const { searcher } = searching(200, found([hit]));
  const search = searcher.search('en');
  searcher.stop();
  await search;
  expect(searcher.snapshot()).toMatchObject({ hits: [], message: null, busy: false });
});

test.each([
  [[], true, true],
  [[{ source: 'photon' }], true, false],
  [[{}, { source: 'photon' }], true, true],
  [[{ source: 'pdok' }], false, true],
] as const)('credits for %j: OpenStreetMap %p, PDOK %p', (hits, osm, pdok) => {
  expect(creditsFor([...hits])).toEqual({ osm, pdok });
});
