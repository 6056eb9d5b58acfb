import type { RefusedRecord } from '@/games/session/local-session';
import { setAside } from '@/games/session/set-aside';
import type { KeyValueStore } from '@/platform/key-value-store';

export const LOCAL_DOMINO_UNREADABLE_KEY = 'lumora.local-domino-session.unreadable.v1';

/** Keeps a game that could not be read, so that it is not lost when the players discard it. */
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
