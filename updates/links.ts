import { gatheringLink, parseDeepLink, readShared } from '@/contracts/links';
import type { Locale } from '@/contracts/locales';
import { withLatinDigits } from '@/contracts/typed-digits';
import { settings } from '@/platform/settings';

/** Where the app came from, as far as can be told. */
export type Installer = 'play' | 'unknown';

export type UpdateLink = { url: string; fallback?: string };
export type UpdateLinks = { primary: UpdateLink; secondary?: UpdateLink };

/** The store leaves the campaign that led to the installation; other installers leave none. */
export function installerFromReferrer(referrer: unknown): Installer {
  if (typeof referrer !== 'string') return 'unknown';
  const text = decoded(referrer.trim()).toLowerCase();
  if (text.includes('(not set)') || text.includes('not%20set')) return 'unknown';
  const source = /(?:^|&)utm_source=([^&]*)/.exec(text)?.[1].trim();
  return source || /(?:^|&)gclid=[^&]/.test(text) ? 'play' : 'unknown';
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

export function updateLinks(installer: Installer, lang: Locale): UpdateLinks {
  const { webOrigin, storePackage } = settings;
  const store = {
    url: `market://details?id=${storePackage}`,
    fallback: `https://play.google.com/store/apps/details?id=${storePackage}`,
  };
  if (installer === 'play') return { primary: store };
  return { primary: { url: `${webOrigin}/${lang}/download` }, secondary: store };
}

const CODE = /^[A-Z2-9]{8}$/;

export function invitationBrowserUrl(text: string, lang: Locale): string | null {
  const code = text.trim().toUpperCase();
  return CODE.test(code) ? gatheringLink(settings.webOrigin, code, lang) : null;
}

/** The code in what somebody typed or pasted: the bare code, our link, or any that ends in one. */
export function invitationCodeOf(typed: string | null): string | null {
  const text = withLatinDigits(typed ?? '');
  if (CODE.test(text.toUpperCase())) return text.toUpperCase();
  const ours = readShared(text, (part) => {
    const target = parseDeepLink(part, settings.webOrigin);
    return target?.kind === 'invite' ? target.code : null;
  });
  if (ours) return ours;
  const link = /\/(?:(?:ar|en|nl|de|fr)\/)?s\/([A-Za-z2-9]{8})\/?(?:[?#].*)?$/.exec(text);
  return link ? link[1].toUpperCase() : null;
}
