import { createRemoteJWKSet, errors, jwtVerify, type JWTVerifyGetKey } from 'jose';

import { logSeldom } from '@/service/log';
import { messageOf } from '@/service/process';
import { Refusal } from '@/service/refusal';

/** A Google user, as named in a token that Google has signed. */
export type GoogleIdentity = { subject: string; email: string };
export type GoogleVerifier = (idToken: string) => Promise<GoogleIdentity>;

const KEYS = new URL('https://www.googleapis.com/oauth2/v3/certs');

/** What is wrong with a token if none of Google's keys, or more than one, may have signed it. */
const BAD_TOKEN = [
  errors.JWKSNoMatchingKey,
  errors.JWKSMultipleMatchingKeys,
  errors.JOSENotSupported,
];

/** Refuses as "unavailable" if the keys cannot be fetched, which says nothing about the token. */
const reachable =
  (keys: JWTVerifyGetKey): JWTVerifyGetKey =>
  async (header, token) => {
    try {
      return await keys(header, token);
    } catch (error) {
      if (BAD_TOKEN.some((kind) => error instanceof kind)) throw error;
      logSeldom(
        `Nobody can sign in with Google: ${KEYS.host} gives no keys (${messageOf(error as Error)}).`,
      );
      throw new Refusal('unavailable');
    }
  };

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
    const { payload } = await jwtVerify(idToken, reachable(keys), {
      audience: clientId,
      issuer: ['https://accounts.google.com', 'accounts.google.com'],
    }).catch((error) => {
      throw error instanceof Refusal ? error : new Refusal('unauthorized');
    });
    const { sub: subject, email, email_verified: verified } = payload;
    if (!subject || typeof email !== 'string') throw new Refusal('unauthorized');
    if (verified !== true) throw new Refusal('email_unverified');
    return { subject, email: email.toLowerCase() };
  };
}
