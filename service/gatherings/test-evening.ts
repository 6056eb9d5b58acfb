/*
 * Gives tests an evening to work with: a plan, replies, and a service on a database in memory with
 * a signed-up host.
 */
import type { RsvpInput } from '@/contracts/guest';
import type { ServiceOptions } from '@/service/app';
import { Store } from '@/service/database';
import { startService } from '@/service/test-service';

export const HOUR = 3_600_000;
export const NOW = Date.parse('2030-05-01T12:00:00Z');

/**
 * Starts six hours after NOW, so tests must move the clock to reach the evening.
 */
export const plan = {
  name: 'Cards at ours',
  template: 'cards',
  startsAt: '2030-05-01T18:00:00Z',
  city: 'Delft',
  locale: 'en',
  hostName: 'Lina',
  hostAvatarId: 7,
} as const;

export const reply = (name: string, status: RsvpInput['status'] = 'coming'): RsvpInput => ({
  name,
  status,
  adults: 2,
  kids: 1,
  avatarId: 3,
  color: 'mint',
});

/** A service whose clock stands still until the test moves it, and a host with an account. */
export async function startEvening(options: Partial<ServiceOptions> = {}) {
  const clock = { now: NOW };
  const store = new Store(':memory:');
  // The service asks for the time through this closure, so a test that sets `clock.now` moves the
  // service's time at once.
  const service = await startService({ store, now: () => clock.now, ...options });
  const signUp = async (name: string) => {
    const account = service.phone();
    await account.signUp(`${name}@example.com`, 'a long password');
    return account;
  };
  const account = await signUp('lina');
  return { ...service, clock, store, signUp, account, host: service.gatherings(account) };
}
