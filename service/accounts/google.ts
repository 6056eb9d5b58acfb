import { createRemoteJWKSet, jwtVerify, type JWTVerifyGetKey } from 'jose';

import { Refusal } from '@/service/refusal';

/** A Google user, as named in a token that Google has signed. */
export type GoogleIdentity = { subject: string; email: string };
export type GoogleVerifier = (idToken: string) => Promise<GoogleIdentity>;

const KEYS = new URL('https://www.googleapis.com/oauth2/v3/certs');

/**
 * Returns a check that accepts only tokens that Google made for this app. Without a client id, it
 * accepts none.
 */
export function googleVerifier(
  clientId: string,
  keys: JWTVerifyGetKey = createRemoteJWKSet(KEYS),
): GoogleVerifier {
  return async (idToken) => {
    if (clientId === '') throw new Refusal('unauthorized');
    const { payload } = await jwtVerify(idToken, keys, {
      audience: clientId,
      issuer: ['https://accounts.google.com', 'accounts.google.com'],
    }).catch(() => {
      throw new Refusal('unauthorized');
    });
    const { sub: subject, email, email_verified: verified } = payload;
    if (!subject || typeof email !== 'string') throw new Refusal('unauthorized');
    if (verified !== true) throw new Refusal('email_unverified');
    return { subject, email: email.toLowerCase() };
  };
}
