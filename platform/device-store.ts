import type { KeyValueStore } from './key-value-store';
import { lockForTab } from './tab-lock';

export type DeviceStoreHandle = { store: KeyValueStore; release(): void };

/** `unsaved`: the players have agreed to play although nothing will be stored. */
export type OpenDeviceStore = (unsaved?: boolean) => Promise<DeviceStoreHandle>;

/**
 * Returns a function that opens the store of one game or of the score sheets. Only one screen can
 * hold it at a time, as two would overwrite each other's changes. `name` also keeps other tabs out,
 * in browsers that offer locks.
 */
export function deviceStoreOpener(shared: KeyValueStore, name: string): OpenDeviceStore {
  let held = false;

  return async (unsaved = false) => {
    if (shared.forgets && !unsaved) throw new Error('storage_unavailable');
    if (held) throw new Error('storage_in_use');
    held = true;
    const unlock = await lockForTab(name).catch(() => {
      held = false;
      throw new Error('storage_in_use');
    });

    let open = true;
    let inFlight = 0;
    const freeWhenIdle = () => {
      if (open || inFlight > 0) return;
      unlock();
      held = false;
    };
    const whileOpen = async <T>(call: () => Promise<T>): Promise<T> => {
      if (!open) throw new Error('storage_released');
      inFlight += 1;
      try {
        return await call();
      } finally {
        inFlight -= 1;
        freeWhenIdle();
      }
    };

    return {
      store: {
        get: (key) => whileOpen(() => shared.get(key)),
        set: (key, value) => whileOpen(() => shared.set(key, value)),
      },
      release() {
        if (!open) return;
        open = false;
        freeWhenIdle();
      },
    };
  };
}
