import type { Locale } from '@/contracts/locales';
import { splitAddress } from '@/contracts/map-link';

import { placeCopy } from './copy';

/** Returns an address as people read it: the link of a map app says nothing to them. */
export function addressText(lang: Locale, address: string): string {
  const { text, mapLink } = splitAddress(address);
  return text || (mapLink ? placeCopy[lang].selected : '');
}
