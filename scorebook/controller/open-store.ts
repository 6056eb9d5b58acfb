import type { DeviceStoreHandle } from '@/platform/device-store';

const RETRY_MS = 300;

const isInUse = (error: unknown) => error instanceof Error && error.message === 'storage_in_use';

export const storeErrorOf = (error: unknown) => (isInUse(error) ? 'in_use' : 'unavailable');

/**
 * Opens the store, and tries once more if it is in use: a screen that is just closing may still
 * hold it for a moment.
 */
export async function openWhenFree(
  open: () => Promise<DeviceStoreHandle>,
): Promise<DeviceStoreHandle> {
  try {
    return await open();
  } catch (error) {
    if (!isInUse(error)) throw error;
    await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
    return open();
  }
}
