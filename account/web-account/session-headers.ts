import type { RequestHeaders } from '@/account/request';

import { mobileWebAccount } from './mobile-web-account';

/**
 * Returns the headers that tell the service who is signed in, or no headers if the user is not
 * signed in. Rejects during a sign-in.
 */
export async function invitationSessionHeaders(): Promise<RequestHeaders> {
  const token = await mobileWebAccount().accessToken();
  return token ? { authorization: `Bearer ${token}`, 'x-client': 'native' } : {};
}

/** Resolves once no sign-in is under way, so that it is certain who is asking. */
export function invitationIdentitySettled(): Promise<void> {
  return mobileWebAccount().settled();
}

/**
 * Returns a number that changes whenever the user signs in or out: answers requested under another
 * number may be for another user.
 */
export function invitationIdentityRevision(): number {
  return mobileWebAccount().identityRevision;
}

export function onInvitationIdentityChange(listener: () => void): () => void {
  return mobileWebAccount().subscribeIdentity(listener);
}
