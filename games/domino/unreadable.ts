import type { RefusedRecord } from '@/games/session/local-session';
import { setAside } from '@/games/session/set-aside';
import type { KeyValueStore } from '@/platform/key-value-store';

export const LOCAL_DOMINO_UNREADABLE_KEY = 'lumora.local-domino-session.unreadable.v1';

/**
 * Keeps a copy of a saved game that could not be read, so that discarding the game does not lose
 * it.
 */
export const keepUnreadable = (
  store: KeyValueStore,
  { error, raw }: RefusedRecord,
): Promise<void> =>
  setAside(
    store,
    LOCAL_DOMINO_UNREADABLE_KEY,
    { kind: 'lumora-domino-unreadable', v: 1 },
    { error, raw },
  );
