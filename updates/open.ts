import { openAddress } from '@/platform/links';

import type { UpdateLink } from './update-links';

/** Opens the first address that something on the device can open. */
export async function open({ url, fallback }: UpdateLink): Promise<void> {
  await openAddress(url)
    .catch(() => (fallback ? openAddress(fallback) : undefined))
    .catch(() => undefined);
}
