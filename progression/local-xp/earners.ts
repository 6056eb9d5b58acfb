import type { KeyValueStore } from '@/platform/key-value-store';

const KEY = 'local-xp.earners.v1';
const LIMIT = 20;

/**
 * Returns whether this account may earn the XP of a game that stays on the phone after its end: the
 * first account that asks may, and no other afterwards.
 */
export async function mayEarn(
  store: KeyValueStore,
  gameId: string,
  account: string,
): Promise<boolean> {
  const earners = ((await store.get(KEY)) ?? '').split('\n').filter(Boolean);
  const earner = `${gameId} ${account}`;
  const first = earners.find((known) => known.startsWith(gameId));
  if (first) return first === earner;
  await store.set(KEY, [...earners, earner].slice(-LIMIT).join('\n'));
  return true;
}
