import { z } from 'zod';

import { InvitationError } from '@/account/invitation-error';
import { originFor } from '@/account/web-origin';
import { readShared } from '@/contracts/links';
import { LOCALES } from '@/contracts/locales';
import { typedCode } from '@/contracts/typed-digits';
import { WEB_HOSTS } from '@/contracts/web-hosts';

export const gatheringCode = z.string().regex(/^[A-Z2-9]{8}$/);

const INVITATION = new RegExp(`^/(?:(?:${LOCALES.join('|')})/)?s/([A-Z2-9]{8})/?$`, 'i');

/**
 * Returns the code in what the user typed or pasted: the code itself, its link, or a message with
 * the link in it.
 */
export function inviteCode(text: string, siteBase: string): string {
  const typed = gatheringCode.safeParse(typedCode(text));
  if (typed.success) return typed.data;

  const code = readShared(text.trim(), (link) => codeInLink(link, siteBase));
  if (!code) throw new InvitationError('invalid');
  return code.toUpperCase();
}

function codeInLink(text: string, siteBase: string): string | null {
  try {
    const { origin, username, password, pathname } = new URL(text);
    const ours = [originFor(siteBase), ...WEB_HOSTS.map((host) => `https://${host}`)];
    if (username || password || !ours.includes(origin)) return null;
    return INVITATION.exec(pathname)?.[1] ?? null;
  } catch {
    return null;
  }
}
