import type { KeyValueStore } from '@/platform/key-value-store';
import { privateStore } from '@/platform/private-store';
import { settings } from '@/platform/settings';

import { InvitationError } from './gatherings/invitation-error';

const LOOPBACK = ['localhost', '127.0.0.1', '[::1]'];
const HOME_NETWORK = /^(10\.\d+|192\.168|172\.(1[6-9]|2\d|3[01]))\.\d+\.\d+$/;

/** Tokens travel encrypted, or do not leave the machine. */
export function isProtected(address: string): boolean {
  const { protocol, hostname } = new URL(address);
  return protocol === 'https:' || (protocol === 'http:' && LOOPBACK.includes(hostname));
}

/** The origin that a base address names; an address that says more than that is refused. */
export function originFor(base: string): string {
  const { protocol, hostname, username, password, pathname, search, hash, origin } = new URL(base);
  const nearby = LOOPBACK.includes(hostname) || HOME_NETWORK.test(hostname);
  const allowed = protocol === 'https:' || (protocol === 'http:' && nearby);
  if (!allowed || username || password || search || hash || pathname !== '/') {
    throw new InvitationError('invalid');
  }
  return origin;
}

/** What the device keeps about its dealings with the web service, whoever is signed in. */
export async function webOriginStore(): Promise<KeyValueStore> {
  return privateStore(originFor(settings.webOrigin));
}
