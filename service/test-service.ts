import { randomUUID } from 'node:crypto';

import { generateKeyPair, SignJWT } from 'jose';

import { InvitationClient } from '@/account/gatherings/client';
import type { RequestHeaders, Transport } from '@/account/request';
import { WebAccountClient } from '@/account/web-account/client';
import { MemoryStore } from '@/platform/memory-store';
import { ProgressionHttp } from '@/progression/client';
import { seededRandom } from '@/tools/jest/seeds';

import { googleVerifier } from './accounts/google';
import { createService, type ServiceOptions } from './app';
import { Store } from './database';

const ORIGIN = 'http://localhost';
const GOOGLE_CLIENT = 'lumora.apps.test';

const sessionOf = (account?: WebAccountClient) => async (): Promise<RequestHeaders> => {
  const token = await account?.accessToken();
  return token ? { authorization: `Bearer ${token}` } : {};
};

let keys: ReturnType<typeof generateKeyPair> | undefined;
/** Returns the keys of a stand-in for Google. Few tests need them, and they take long to make. */
const googleKeys = () => (keys ??= generateKeyPair('RS256'));

/** Starts a whole service in memory, and returns it with the clients that phones use. */
export async function startService(options: Partial<ServiceOptions> = {}) {
  const transport: Transport = async (url, request) => service.request(url, request as RequestInit);
  const service = createService({
    store: new Store(':memory:'),
    verifyGoogle: googleVerifier(GOOGLE_CLIENT, async () => (await googleKeys()).publicKey),
    // No source answers at this address.
    places: { pdok: 'http://127.0.0.1:1', photon: 'http://127.0.0.1:1' },
    // The same cards and dice in every run.
    random: seededRandom(1),
    ...options,
  });

  return {
    origin: ORIGIN,
    transport,
    routes: service.routes,
    /** For tests that make the service available over the network. */
    fetch: service.fetch,
    /** `connection` tells where the request comes from. */
    ask: async (path: string, request?: RequestInit, connection?: object) =>
      service.request(ORIGIN + path, request, connection),
    /** The account as one phone knows it. */
    phone: (deviceId = randomUUID()) =>
      new WebAccountClient({
        apiBase: ORIGIN,
        store: new MemoryStore(),
        deviceId: async () => deviceId,
        transport,
      }),
    /** The gatherings as one phone knows them, with the account that is signed in there. */
    gatherings: (account?: WebAccountClient, kept = new MemoryStore()) => {
      const client = new InvitationClient(ORIGIN, ORIGIN, kept, randomUUID, transport);
      client.sessionHeaders = sessionOf(account);
      return client;
    },
    /** Levels and badges, as the phone of that account asks for them. */
    progression: (account?: WebAccountClient) =>
      new ProgressionHttp({ endpoint: ORIGIN, headers: sessionOf(account), transport }),
    /** Returns a signed token such as Google gives to a user who signs in. */
    google: async (claims: object, audience = GOOGLE_CLIENT) =>
      new SignJWT({ email_verified: true, ...claims })
        .setProtectedHeader({ alg: 'RS256' })
        .setIssuer('https://accounts.google.com')
        .setAudience(audience)
        .setExpirationTime('1h')
        .sign((await googleKeys()).privateKey),
  };
}

/**
 * Waits until `holds` returns true. Gives up before the test times out: it would go on after that,
 * and the test run would never end.
 */
export async function waitUntil(holds: () => unknown): Promise<void> {
  const end = Date.now() + 120_000;
  while (!holds()) {
    if (Date.now() > end) throw new Error(`Never came true: ${holds}`);
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}
