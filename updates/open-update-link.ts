import { openAddress } from '@/platform/links';

import type { UpdateLink } from './update-links';

/** Opens the link or, if nothing on the device can open it, its fallback. */
export async function openUpdateLink({ url, fallback }: UpdateLink): Promise<void> {
  await openAddress(url)
    .catch(() => (fallback ? openAddress(fallback) : undefined))
    .catch(() => undefined);
}
