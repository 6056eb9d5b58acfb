import { isLocale, type Locale } from './locales';
import { isNearby } from './nearby';
import { roomCode } from './table/identity';
import { normalizeTrimmed } from './typed-digits';
import { urlOf } from './url';
import { WEB_HOSTS } from './web-hosts';

/** The invitation to a gathering. Without a language, the page takes that of its reader's device. */
export const gatheringLink = (origin: string, code: string, locale?: Locale): string =>
  `${origin}/${locale ? `${locale}/` : ''}s/${code}`;

export const tableLink = (origin: string, locale: Locale, code: string): string =>
  `${new URL(origin).origin}/${locale}/game/${code}`;

export const challengePath = (locale: Locale, code: string): string => `/${locale}/play/${code}`;

/** Fails for a code that is none, and for an origin whose links nobody should be sent. */
export function challengeLink(origin: string, locale: Locale, code: string): string {
  const url = new URL(origin);
  roomCode.parse(code);
  if (!isLinkOrigin(url)) throw new Error('invalid_link');
  return url.origin + challengePath(locale, code);
}

/** Whether links to this origin may be given away. Plain HTTP is for trying things out at home. */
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

/** What a link asks the app to open, or null for a link that is not ours. */
export function parseDeepLink(link: string, webOrigin: string): DeepLinkTarget | null {
  const { parts = [], ofApp = false } = readOwnLink(link, webOrigin) ?? {};
  const [kind, token = ''] = parts;
  return parts.length === 2 ? targetOf(kind, token, ofApp) : null;
}

/** The path of a link of ours, without its language. */
function readOwnLink(link: string, webOrigin: string): { parts: string[]; ofApp: boolean } | null {
  const url = urlOf(link.trim());
  if (!url || url.username !== '' || url.password !== '') return null;

  const ofApp = APP_SCHEMES.includes(url.protocol);
  if (!ofApp && !isOwnPage(url, webOrigin)) return null;

  // In a link of the app's own scheme the path begins where others have their host.
  const parts = partsOf(ofApp ? `${url.host}/${url.pathname}` : url.pathname);
  if (parts.length > 1 && isLocale(parts[0])) parts.shift();
  return { parts, ofApp };
}

/** The same for a link that came through a chat. */
export const parseSharedLink = (link: string, webOrigin: string): DeepLinkTarget | null =>
  readShared(link, (text) => parseDeepLink(text, webOrigin));

/** Whether a link is for a gathering, also where a part of its code was lost on the way. */
export const isGatheringLink = (link: string, webOrigin: string): boolean =>
  readShared(link, (text) => readOwnLink(text, webOrigin)?.parts[0] === 's' || null) !== null;

/**
 * What `read` makes of a text, or else of the first link in it that says something: chats put words
 * before a link, and some add a query or a fragment to it. Our pictures show it without "https://".
 */
export function readShared<T>(text: string, read: (text: string) => T | null): T | null {
  const links = text.match(/(?:[a-z][a-z-]*:\/\/)?\w[\w.:@-]*(?:\/[\w-]+)+/gi) ?? [];
  for (const part of [text, ...links.map(withScheme)]) {
    const found = read(part);
    if (found !== null) return found;
  }
  return null;
}

const withScheme = (link: string): string => (link.includes('://') ? link : `https://${link}`);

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

/** The code of a challenge in what somebody typed, pasted or tapped: the bare code, or its link. */
export function parseChallengeCode(text: string, origin: string): string | null {
  const given = normalizeTrimmed(text);
  return roomCodeOf(given) ?? roomCodeOf(challengeIn(given, origin));
}

/** Looser than other links of ours: some chats add a query. */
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

const roomCodeOf = (text: string | undefined): string | null =>
  roomCode.safeParse(text?.toUpperCase()).data ?? null;

const partsOf = (path: string): string[] => path.split('/').filter((part) => part !== '');
