/*
 * Turns a player's text into a table code and asks the service whether that table exists. Both
 * steps report failure as a value, a `reason` or a status, which the page can show as it is or
 * nearly so.
 */
import { fetchJson, type Transport } from '@/account/request';
import { parseDeepLink, readShared, typedRoomCode } from '@/contracts/links';
import { normalizeTrimmed } from '@/contracts/typed-digits';
import { WEB_HOSTS } from '@/contracts/web-hosts';

type TableCodeReading = { ok: true; code: string } | { ok: false; reason: 'empty' | 'invalid' };

/** Reads a table's code from what the player typed, or from a pasted link. */
export function readTableCode(input: string, webOrigin: string): TableCodeReading {
  // Comes first, so that a text of nothing but spaces and invisible marks counts as `empty`, not
  // as `invalid`.
  const text = normalizeTrimmed(input);
  if (text === '') return { ok: false, reason: 'empty' };
  const code = isLink(text)
    ? readShared(text, (link) => linkedCode(link, webOrigin))
    : typedRoomCode(text);
  return code === null ? { ok: false, reason: 'invalid' } : { ok: true, code };
}

/**
 * Typed codes may contain spaces, dots and hyphens, so just a slash, a colon or a known host at
 * the start marks a link.
 */
const isLink = (text: string): boolean =>
  /[/:]/.test(text) || WEB_HOSTS.some((host) => text.toLowerCase().startsWith(host));

/**
 * A link to something other than a game gives null, which the caller reports as `invalid`.
 */
function linkedCode(link: string, webOrigin: string): string | null {
  const target = parseDeepLink(link, webOrigin);
  return target?.kind === 'game' ? target.code : null;
}

type TableCodeStatus = 'open' | 'not_found' | 'expired' | 'busy' | 'offline';

/**
 * A status that is not listed gives undefined, and the lookup goes on to `THERE`.
 */
const refusals: Partial<Record<number, TableCodeStatus>> = {
  404: 'not_found',
  410: 'expired',
  429: 'busy',
};
/**
 * For these status codes, the app assumes that the table exists, even if this caller may not see
 * it.
 */
const THERE = [200, 400, 401, 403, 409];

export async function checkTableCode(
  webOrigin: string,
  code: string,
  transport?: Transport,
): Promise<TableCodeStatus> {
  const url = `${webOrigin.replace(/\/+$/, '')}/api/play/rooms/${encodeURIComponent(code)}`;
  try {
    const { status } = await fetchJson(url, { headers: { accept: 'application/json' }, transport });
    return refusals[status] ?? (THERE.includes(status) ? 'open' : 'offline');
  } catch {
    return 'offline';
  }
}
