import { isLocale, type Locale } from './locales';
import { isNearby } from './nearby';
import { roomCode } from './table/identity';
import { normalizeTrimmed, typedCode } from './typed-digits';
import { urlOf } from './url';
import { WEB_HOSTS } from './web-hosts';

/**
 * Returns the link to a gathering's invitation. Without a language in it, the page opens in the
 * language of its reader.
 */
export const gatheringLink = (origin: string, code: string, locale?: Locale): string =>
  `${origin}/${locale ? `${locale}/` : ''}s/${code}`;

export const tableLink = (origin: string, locale: Locale, code: string): string =>
  `${new URL(origin).origin}/${locale}/game/${code}`;

export const challengePath = (locale: Locale, code: string): string => `/${locale}/play/${code}`;

/** Throws for an invalid code, and for an origin whose links must not be shared. */
export function challengeLink(origin: string, locale: Locale, code: string): string {
  const url = new URL(origin);
  roomCode.parse(code);
  if (!isLinkOrigin(url)) throw new Error('invalid_link');
  return url.origin + challengePath(locale, code);
}

/**
 * Whether links to this origin may be shared. Plain HTTP is allowed only on this machine, for
 * development.
 */
export function isLinkOrigin({ protocol, hostname, username, password }: URL): boolean {
  if (username || password) return false;
  return (
    protocol === 'https:' ||
    (protocol === 'http:' && (hostname === 'localhost' || hostname === '127.0.0.1'))
  );
}

export type DeepLinkTarget =
  | { kind: 'invite'; code: string }
  | { kind: 'host'; token: string }
  | { kind: 'game'; code: string }
  | { kind: 'challenge'; code: string };

const APP_SCHEMES = ['lumora:', 'lumora-preview:'];

/**
 * Returns what a link asks the app to open, or null if it leads to no gathering, table or
 * challenge.
 */
export function parseDeepLink(link: string, webOrigin: string): DeepLinkTarget | null {
  const { parts = [], ofApp = false } = readOwnLink(link, webOrigin) ?? {};
  const [kind, token = ''] = parts;
  return parts.length === 2 ? targetOf(kind, token, ofApp) : null;
}

/**
 * Returns the path of one of the app's own links without its language, or null for any other link.
 */
function readOwnLink(link: string, webOrigin: string): { parts: string[]; ofApp: boolean } | null {
  const url = urlOf(link.trim());
  if (!url || url.username !== '' || url.password !== '') return null;

  const ofApp = APP_SCHEMES.includes(url.protocol);
  if (!ofApp && !isOwnPage(url, webOrigin)) return null;

  // In a link with the app's own scheme, such as "lumora://s/…", the path begins where other links
  // have their host.
  const parts = partsOf(ofApp ? `${url.host}/${url.pathname}` : url.pathname);
  if (parts.length > 1 && isLocale(parts[0])) parts.shift();
  return { parts, ofApp };
}

/** Like `parseDeepLink`, for a text from a chat that contains the link. */
export const parseSharedLink = (link: string, webOrigin: string): DeepLinkTarget | null =>
  readShared(link, (text) => parseDeepLink(text, webOrigin));

/** Whether a text contains the link to an invitation, even if a part of its code is missing. */
export const isGatheringLink = (link: string, webOrigin: string): boolean =>
  readShared(link, (text) => readOwnLink(text, webOrigin)?.parts[0] === 's' || null) !== null;

/**
 * Applies `read` to the whole text, then to each link in it, and returns the first result that is
 * not null. Chats put words before a link, and some add a query, a fragment or the punctuation mark
 * that follows; the app's pictures show it without "https://".
 */
export function readShared<T>(text: string, read: (text: string) => T | null): T | null {
  const links = text.match(/(?:[a-z][a-z-]*:\/\/)?[a-z\d][\w.:@-]*(?:\/[\w-]+)+/gi) ?? [];
  for (const part of [text, ...links.map(withScheme).flatMap(withAndWithoutMarks)]) {
    const found = read(part);
    if (found !== null) return found;
  }
  return null;
}

const withScheme = (link: string): string => (link.includes('://') ? link : `https://${link}`);

/**
 * Returns the link as it is, and without the "_" or "-" at its end, which belong to a message in
 * italics. The token of a host link can itself end in them, so all its 43 characters stay.
 */
const withAndWithoutMarks = (link: string): string[] => [
  link,
  link.replace(/(\/h\/[\w-]{43})?[_-]+$/, '$1'),
];

function targetOf(kind: string | undefined, token: string, ofApp: boolean): DeepLinkTarget | null {
  const invitation = token.toUpperCase();
  if (kind === 's') {
    return /^[A-Z2-9]{8}$/.test(invitation) ? { kind: 'invite', code: invitation } : null;
  }
  if (kind === 'h') return /^[\w-]{43}$/.test(token) ? { kind: 'host', token } : null;
  const code = roomCodeOf(token);
  if (!code) return null;
  if (kind === 'game') return { kind: 'game', code };
  return kind === 'play' || (kind === 'challenge' && ofApp) ? { kind: 'challenge', code } : null;
}

function isOwnPage(url: URL, webOrigin: string): boolean {
  const secure = url.protocol === 'https:' || (url.protocol === 'http:' && isNearby(url.hostname));
  return secure && isOwnHost(url, webOrigin) && url.search === '' && url.hash === '';
}

/**
 * Returns the code of a challenge from what a player typed, pasted or tapped: the bare code or its
 * link.
 */
export function parseChallengeCode(text: string, origin: string): string | null {
  return typedRoomCode(text) ?? roomCodeOf(challengeIn(normalizeTrimmed(text), origin));
}

/** Accepts a query in the link, unlike `parseDeepLink`, because some chats add one. */
function challengeIn(link: string, origin: string): string | undefined {
  const url = urlOf(link);
  if (!url || !urlOf(origin)) return undefined;
  const path = partsOf(url.pathname);

  if (url.protocol === 'lumora-preview:') {
    const ours = url.host === 'challenge' && path.length === 1 && !url.username && !url.password;
    return ours ? path[0] : undefined;
  }
  const [language, kind, code] = path;
  const ours = isLinkOrigin(url) && (url.protocol === 'http:' || isOwnHost(url, origin));
  return ours && path.length === 3 && isLocale(language) && kind === 'play' ? code : undefined;
}

const isOwnHost = ({ hostname }: URL, webOrigin: string): boolean =>
  WEB_HOSTS.includes(hostname) || hostname === urlOf(webOrigin)?.hostname;

/**
 * Returns the code of a table or a challenge from what a player typed. No such code has the letter
 * O in it, so a typed O is meant to be a zero.
 */
export const typedRoomCode = (typed: string): string | null =>
  roomCodeOf(typedCode(typed).replace(/O/g, '0'));

const roomCodeOf = (text: string | undefined): string | null =>
  roomCode.safeParse(text?.toUpperCase()).data ?? null;

const partsOf = (path: string): string[] => path.split('/').filter((part) => part !== '');
