import { isLinkOrigin } from '../link-origin';
import { isLocale, type Locale } from '../locales';
import { roomCode } from '../table/identity';
import { WEB_HOSTS } from '../web-hosts';

const asCode = (text: string | undefined) => roomCode.safeParse(text?.toUpperCase()).data ?? null;

/** The code of a challenge in what somebody typed, pasted or tapped: the bare code, or its link. */
export function parseChallengeCode(text: string, origin: string): string | null {
  const given = text.trim();
  return asCode(given) ?? asCode(codeInLink(given, origin));
}

function codeInLink(link: string, origin: string): string | undefined {
  if (!URL.canParse(link) || !URL.canParse(origin)) return undefined;
  const url = new URL(link);
  const path = url.pathname.split('/').filter(Boolean);

  if (url.protocol === 'lumora-preview:') {
    const ours = url.host === 'challenge' && path.length === 1 && !url.username && !url.password;
    return ours ? path[0] : undefined;
  }
  const [language, kind, code] = path;
  const ours = isLinkOrigin(url) && (url.protocol === 'http:' || isOurHost(url.hostname, origin));
  return ours && path.length === 3 && isLocale(language) && kind === 'play' ? code : undefined;
}

function isOurHost(host: string, origin: string): boolean {
  return WEB_HOSTS.includes(host) || host === new URL(origin).hostname;
}

/** Fails for a code that is none, and for an origin whose links nobody should be sent. */
export function challengeLink(origin: string, locale: Locale, code: string): string {
  const url = new URL(origin);
  roomCode.parse(code);
  if (!isLinkOrigin(url)) throw new Error('invalid_link');
  return `${url.origin}/${locale}/play/${code}`;
}
