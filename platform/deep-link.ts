/*
 * Turns the text of a link into a typed target, or into null as soon as one check fails. The text
 * is parsed as a URL, then its origin is checked and its path is cut into parts. Of the two parts
 * that must remain, the first selects the pattern that the second has to match. A malformed link
 * throws nothing.
 */
import { isLocale } from '@/contracts/locales';
import { isNearby } from '@/contracts/nearby';
import { WEB_HOSTS } from '@/contracts/web-hosts';

export type DeepLinkTarget =
  | { kind: 'invite'; code: string }
  | { kind: 'host'; token: string }
  | { kind: 'game'; code: string }
  | { kind: 'challenge'; code: string };

const APP_SCHEMES = ['lumora:', 'lumora-preview:'];

/** What a link asks the app to open, or null for a link that is not ours. */
export function parseDeepLink(link: string, webOrigin: string): DeepLinkTarget | null {
  const url = parseUrl(link.trim());
  if (!url || url.username !== '' || url.password !== '') return null;

  const ofApp = APP_SCHEMES.includes(url.protocol);
  if (!ofApp && !isOwnPage(url, webOrigin)) return null;

  // In a link of the app's own scheme the path begins where others have their host.
  const path = ofApp ? `${url.host}/${url.pathname}` : url.pathname;
  const parts = path.split('/').filter((part) => part !== '');
  if (parts.length > 1 && isLocale(parts[0])) parts.shift();

  const [kind, token = ''] = parts;
  return parts.length === 2 ? targetOf(kind, token, ofApp) : null;
}

function targetOf(kind: string | undefined, token: string, ofApp: boolean): DeepLinkTarget | null {
  // Codes may be typed in small letters and are returned in capitals. A host token keeps its case,
  // so its pattern is tested against `token` itself.
  const code = token.toUpperCase();
  if (kind === 's') return /^[A-Z2-9]{8}$/.test(code) ? { kind: 'invite', code } : null;
  if (kind === 'h') return /^[\w-]{43}$/.test(token) ? { kind: 'host', token } : null;
  if (!/^[0-9A-F]{12}$/.test(code)) return null;
  if (kind === 'game') return { kind: 'game', code };
  // "play" opens a challenge from either kind of link, "challenge" only from one with the app's
  // own scheme.
  return kind === 'play' || (kind === 'challenge' && ofApp) ? { kind: 'challenge', code } : null;
}

function isOwnPage(url: URL, webOrigin: string): boolean {
  const hosts = [...WEB_HOSTS, parseUrl(webOrigin)?.hostname];
  const secure = url.protocol === 'https:' || (url.protocol === 'http:' && isNearby(url.hostname));
  return secure && hosts.includes(url.hostname) && url.search === '' && url.hash === '';
}

function parseUrl(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}
