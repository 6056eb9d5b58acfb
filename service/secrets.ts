import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';

/** Returns a random secret of 43 characters. */
export const newToken = (): string => randomBytes(32).toString('base64url');

/**
 * Returns what is stored of a token. It is enough to recognise the token, but useless to a thief of
 * the data file.
 */
export const tokenHash = (token: string): string =>
  createHash('sha256').update(token).digest('base64url');

export function sameSecret(one: string, other: string): boolean {
  const digest = (text: string) => createHash('sha256').update(text).digest();
  return timingSafeEqual(digest(one), digest(other));
}

/**
 * Returns the header by which one service proves to another that it knows their shared secret. The
 * secret is encoded because headers can only carry bytes.
 */
export const proofOf = (secret: string): string =>
  `Bearer ${Buffer.from(secret).toString('latin1')}`;

const derive = (password: string, salt: Buffer): Promise<Buffer> =>
  new Promise((resolve, reject) =>
    scrypt(password, salt, 32, { N: 16_384, r: 8, p: 1 }, (error, key) =>
      error ? reject(error) : resolve(key),
    ),
  );

export async function passwordHash(password: string): Promise<string> {
  const salt = randomBytes(16);
  return `${salt.toString('base64url')}.${(await derive(password, salt)).toString('base64url')}`;
}

/**
 * Whether a password fits a hash. Takes just as long without a hash, so that the time of the answer
 * does not tell which accounts exist.
 */
export async function passwordMatches(password: string, hash: string | null): Promise<boolean> {
  const [salt = '', key = ''] = (hash ?? 'AAAA.AAAA').split('.');
  const derived = await derive(password, Buffer.from(salt, 'base64url'));
  return hash !== null && sameSecret(derived.toString('base64url'), key);
}
