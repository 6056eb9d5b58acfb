import { createLocalJWKSet, exportJWK, generateKeyPair, SignJWT } from 'jose';

import { WebAccountClient } from '@/account/web-account/client';
import { MemoryStore } from '@/platform/memory-store';

import { googleVerifier } from './accounts/google';
import { createService, type ServiceOptions } from './app';
import { Store } from './database';

const ORIGIN = 'http://localhost';
const GOOGLE_CLIENT = 'lumora.apps.test';

/** A whole service in memory, and what its users hold in their hands. */
export async function startService(options: Partial<ServiceOptions> = {}) {
  const { publicKey, privateKey } = await generateKeyPair('RS256');
  const keys = createLocalJWKSet({ keys: [{ ...(await exportJWK(publicKey)), alg: 'RS256' }] });
  const service = createService({
    store: new Store(':memory:'),
    verifyGoogle: googleVerifier(GOOGLE_CLIENT, keys),
    ...options,
  });

  return {
    origin: ORIGIN,
    ask: async (path: string, request?: RequestInit) => service.request(ORIGIN + path, request),
    /** The account as one phone knows it. */
    phone: () =>
      new WebAccountClient({
        apiBase: ORIGIN,
        store: new MemoryStore(),
        transport: async (url, request) => service.request(url, request as RequestInit),
      }),
    /** What Google gives to a user who signs in. */
    google: (claims: object, audience = GOOGLE_CLIENT) =>
      new SignJWT({ email_verified: true, ...claims })
        .setProtectedHeader({ alg: 'RS256' })
        .setIssuer('https://accounts.google.com')
        .setAudience(audience)
        .setExpirationTime('1h')
        .sign(privateKey),
  };
}
