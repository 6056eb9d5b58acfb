/*
 * Checks which service addresses are accepted, when a client exists at all, and how requests
 * succeed, fail or are cancelled. `TestService` stands in for the network through its `transport`
 * and records the calls, so the tests can also tell what was sent and what never left.
 */
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import { settings } from '@/platform/settings';

import { progressionClient, progressionEndpoint, ProgressionHttp } from './client';

const headers = async () => ({ authorization: 'Bearer secret' });

/**
 * The endpoint has a path of its own, so the routes of the service begin with `/base`.
 */
function clientOf(service: TestService, withHeaders = headers) {
  const { transport } = service;
  return new ProgressionHttp({ endpoint: 'https://x.org/base', headers: withHeaders, transport });
}

test.each([
  ['https://x.org/', false, 'https://x.org'],
  ['https://x.org/base//', false, 'https://x.org/base'],
  ['http://localhost:8787', false, null],
  ['http://localhost:8787', true, 'http://localhost:8787'],
  ['ftp://x.org', true, null],
  ['https://x.org/?a=1', false, null],
  ['https://x.org/#a', false, null],
  ['https://rima@x.org', false, null],
  ['x.org', false, null],
  ['', false, null],
  [undefined, false, null],
])('the base address %p (http allowed: %p) is %p', (origin, allowHttp, endpoint) => {
  expect(progressionEndpoint(origin, allowHttp)).toBe(endpoint);
});

// `progressionClient` allows http, so the third address passes `progressionEndpoint` and is turned
// down only by `isSafeForTokens`.
test.each([
  ['https://lumora.test', true],
  ['http://localhost:8787', true],
  ['http://192.168.1.20', false],
  ['', false],
])('a build for %p has levels: %p', (webOrigin, has) => {
  const former = settings.webOrigin;
  settings.webOrigin = webOrigin;
  expect(progressionClient() !== null).toBe(has);
  settings.webOrigin = former;
});

// A refusal without a code, like the empty object here, becomes `unavailable`. An empty body fails
// although its status is 200, and a path without a route fails like a lost connection.
test('a request names the user, and fails with the refusal code of the service', async () => {
  const service = new TestService({
    'GET /base/a': [200, { level: 3 }],
    'POST /base/a': [404, { error: 'not_found' }],
    'PATCH /base/a': [500, {}],
    'GET /base/empty': [200, ''],
  });
  const client = clientOf(service);
  expect(await client.request('/a')).toEqual({ level: 3 });
  await expect(client.request('/a', { b: 1 })).rejects.toThrow('not_found');
  await expect(client.request('/a', { b: 2 }, 'PATCH')).rejects.toThrow('unavailable');
  await expect(client.request('/empty')).rejects.toThrow('JSON');
  await expect(client.request('/nowhere')).rejects.toThrow('Network request failed');
  // A body without a method makes the request a POST; without a body it is a GET. Failed requests
  // are recorded as well.
  expect(service.calls.map(({ body }) => body)).toEqual([
    undefined,
    { b: 1 },
    { b: 2 },
    undefined,
    undefined,
  ]);
  expect(service.calls[0].headers).toMatchObject(await headers());
});

// Cancelling must work at two moments: while the service is answering, and while the headers are
// still being prepared.
test('no answer meant for one account reaches the next', async () => {
  const { answer, give } = laterAnswer();
  const service = new TestService({ 'GET /base/a': answer });
  const client = clientOf(service);
  const underWay = client.request('/a');
  // Lets the first request get as far as the service. The second one below is cancelled without
  // this wait, so it is never sent and the count stays at 1.
  await flushPromises();
  client.invalidate();
  await expect(underWay).rejects.toThrow('identity_changed');

  const preparing = client.request('/a');
  client.invalidate();
  await expect(preparing).rejects.toThrow('identity_changed');
  expect(service.asked()).toHaveLength(1);

  // `invalidate` ends only the requests already begun. A new one takes a fresh guard, so the same
  // client goes on working.
  const next = client.request('/a');
  give([200, { level: 1 }]);
  expect(await next).toEqual({ level: 1 });
});
