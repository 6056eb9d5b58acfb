import {
  gatheringLink,
  parseDeepLink,
  parseSharedLink,
  readShared,
  typedRoomCode,
} from '@/contracts/links';
import type { Locale } from '@/contracts/locales';
import { normalizeTrimmed, typedCode } from '@/contracts/typed-digits';
import { settings } from '@/platform/settings';

/** Where the app was installed from, as far as that can be told. */
export type Installer = 'play' | 'unknown';

export type UpdateLink = { url: string; fallback?: string };
export type UpdateLinks = { primary: UpdateLink; secondary?: UpdateLink };

/**
 * Finds out who installed the app. The Play store leaves the name of the campaign that led to the
 * installation; other installers leave none.
 */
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
  const primary = { url: `${webOrigin}/${lang}/download` };
  // On some phones, the store also answers for an app that it does not have.
  if (!storePackage) return { primary };
  const store = {
    url: `market://details?id=${storePackage}`,
    fallback: `https://play.google.com/store/apps/details?id=${storePackage}`,
  };
  return installer === 'play' ? { primary: store } : { primary, secondary: store };
}

const CODE = /^[A-Z2-9]{8}$/;

export function invitationBrowserUrl(text: string, lang: Locale): string | null {
  const code = text.trim().toUpperCase();
  return CODE.test(code) ? gatheringLink(settings.webOrigin, code, lang) : null;
}

/**
 * Returns the invitation's code from what was typed or pasted: the code alone, a link of this app,
 * or any other link that ends in "/s/" and a code, also with the punctuation mark that followed it
 * in a message. Null if there is none.
 */
export function invitationCodeOf(typed: string | null): string | null {
  const code = typedCode(typed ?? '');
  if (CODE.test(code)) return code;
  const text = normalizeTrimmed(typed ?? '');
  const ours = readShared(text, (part) => {
    const target = parseDeepLink(part, settings.webOrigin);
    return target?.kind === 'invite' ? target.code : null;
  });
  if (ours) return ours;
  const link = /\/s\/([A-Za-z2-9]{8})[\W_]*(?:[?#].*)?$/.exec(text);
  return link ? link[1].toUpperCase() : null;
}

/**
 * Returns a link if the text leads to another part of the app than `here`, for example to a table
 * when an invitation was asked for. Otherwise null.
 */
export function linkElsewhere(text: string, here: 'invite' | 'game'): string | null {
  const table = typedRoomCode(text);
  if (here === 'invite' && table) return `lumora://game/${table}`;
  const leadsHere = readShared(text, (part) =>
    parseDeepLink(part, settings.webOrigin)?.kind === here ? part : null,
  );
  return leadsHere === null && parseSharedLink(text, settings.webOrigin) ? text : null;
}
