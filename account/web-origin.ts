import { isNearby, isThisMachine } from '@/contracts/nearby';
import type { KeyValueStore } from '@/platform/key-value-store';
import { privateStore } from '@/platform/private-store';
import { settings } from '@/platform/settings';

import { InvitationError } from './gatherings/invitation-error';

/** Tokens travel encrypted, or do not leave the machine. */
export function isSafeForTokens(address: string): boolean {
  const { protocol, hostname } = new URL(address);
  return protocol === 'https:' || (protocol === 'http:' && isThisMachine(hostname));
}

/** The origin that a base address names; an address that says more than that is refused. */
export function originFor(base: string): string {
  const { protocol, hostname, username, password, pathname, search, hash, origin } = new URL(base);
  const allowed = protocol === 'https:' || (protocol === 'http:' && isNearby(hostname));
  if (!allowed || username || password || search || hash || pathname !== '/') {
    throw new InvitationError('invalid');
  }
  return origin;
}

/** What the device keeps about its dealings with the web service, whoever is signed in. */
export async function webOriginStore(): Promise<KeyValueStore> {
  return privateStore(originFor(settings.webOrigin));
}
