import { parseSharedLink } from '@/contracts/links';
import { initialLink } from '@/platform/links';
import { settings } from '@/platform/settings';

/** Whoever comes by a link may never have heard of the app, and wants to see what it leads to. */
export async function linkComesFirst(): Promise<boolean> {
  const link = await initialLink();
  return link !== null && parseSharedLink(link, settings.webOrigin) !== null;
}
