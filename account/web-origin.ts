import { isNearby, isThisMachine } from '@/contracts/nearby';
import type { KeyValueStore } from '@/platform/key-value-store';
import { privateStore } from '@/platform/private-store';
import { settings } from '@/platform/settings';

import { InvitationError } from './invitation-error';

/** Whether tokens may be sent to this address: either encrypted, or only within this machine. */
export function isSafeForTokens(address: string): boolean {
  const { protocol, hostname } = new URL(address);
  return protocol === 'https:' || (protocol === 'http:' && isThisMachine(hostname));
}

/**
 * Returns the origin of a base address. Throws if the address contains more than the origin, or is
 * neither encrypted nor nearby.
 */
export function originFor(base: string): string {
  const { protocol, hostname, username, password, pathname, search, hash, origin } = new URL(base);
  const allowed = protocol === 'https:' || (protocol === 'http:' && isNearby(hostname));
  if (!allowed || username || password || search || hash || pathname !== '/') {
    throw new InvitationError('invalid');
  }
  return origin;
}

/**
 * Opens the store for what this device keeps about the web service, whichever user is signed in.
 */
export async function webOriginStore(): Promise<KeyValueStore> {
  return privateStore(originFor(settings.webOrigin));
}
