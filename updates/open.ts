import { openLink } from '@/platform/links';

import type { UpdateLink } from './links';

/** Opens the first address that something on the device can open. */
export async function open({ url, fallback }: UpdateLink): Promise<void> {
  await openLink(url)
    .catch(() => (fallback ? openLink(fallback) : undefined))
    .catch(() => undefined);
}
