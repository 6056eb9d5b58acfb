/*
 * Supplies the fixtures for tests of `InvitationClient`: fixed codes and headers, a builder for
 * gatherings, and `setUp`, which joins a client to a `TestService` that answers by method and
 * path. Requests go through the service's transport, while the store and the identity are handed
 * back so that a test can inspect or change them.
 */
import { TestService } from '@/account/test-service';
import type { Gathering } from '@/contracts/gathering';
import { MemoryStore } from '@/platform/memory-store';

import { InvitationClient } from './client';

export const CODE = 'ABCD2345';
export const OTHER = 'WXYZ6789';
/** Where the service has the gathering `CODE`. */
export const AT = `/api/nuvra/${CODE}`;
export const DEVICE = '11111111-1111-4111-8111-111111111111';
export const HOST_TOKEN = 'h'.repeat(43);
export const BEARER = { authorization: `Bearer ${'s'.repeat(43)}`, 'x-client': 'native' };

export const input = {
  name: 'Cards at ours',
  template: 'cards',
  startsAt: '2030-05-01T18:00:00Z',
  city: 'Delft',
  locale: 'de',
} as const;

export const gathering = (code: string, isHost = false): Gathering => ({
  ...input,
  code,
  isHost,
  endsAt: '2030-05-01T22:00:00Z',
  timezone: 'Europe/Amsterdam',
  address: null,
  closed: false,
  guests: [],
  counts: { coming: 0, adults: 0, kids: 0 },
  myGuestId: null,
});

/**
 * Sets up a device with a signed-in user and their client. `start` creates another client on the
 * same store, as a restart of the app does.
 */
export function setUp(answers: TestService['answers'] = {}) {
  // Answers passed by the test are spread last, so they replace a default under the same key and
  // leave the others in place.
  const service = new TestService({
    'POST /api/nuvra': [200, { code: CODE, hostToken: HOST_TOKEN }],
    [`POST ${AT}/host`]: [200, gathering(CODE, true)],
    [`GET ${AT}`]: [200, gathering(CODE)],
    [`GET /api/nuvra/${OTHER}`]: [200, gathering(OTHER)],
    ...answers,
  });
  const store = new MemoryStore();
  // The clients read this object at the time of a call, so raising `revision` during a request
  // plays a change of user.
  const identity = { revision: 0, headers: async (): Promise<Record<string, string>> => BEARER };
  const start = () => {
    const origin = 'https://lumora.test';
    const client = new InvitationClient(origin, origin, store, () => DEVICE, service.transport);
    client.sessionHeaders = () => identity.headers();
    client.identityRevision = () => identity.revision;
    return client;
  };
  // `client` is already the first start; a test that calls `start` then has two clients on one
  // store.
  return { service, store, identity, start, client: start() };
}

// How the client's errors look.
export const invalid = { kind: 'invalid', status: 0 };
export const storage = { kind: 'storage' };
export const replaced = { kind: 'http', status: 401, code: 'identity_changed' };
