import type { KeyValueStore } from '@/platform/key-value-store';

const KEY = 'local-xp.earners.v1';
const LIMIT = 20;

/**
 * Returns the account that earns the XP of a game: the first one for which this was asked, which is
 * then noted on this device.
 */
export async function noteEarner(
  store: KeyValueStore,
  gameId: string,
  account: string,
): Promise<string> {
  const known = ((await store.get(KEY)) ?? '').split('\n').filter(Boolean);
  const start = `${gameId} `;
  const noted = known.find((line) => line.startsWith(start));
  if (noted) return noted.slice(start.length);
  await store.set(KEY, [...known, start + account].slice(-LIMIT).join('\n'));
  return account;
}
