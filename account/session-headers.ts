import type { RequestHeaders } from './request';
import { mobileWebAccount } from './web-account/mobile-web-account';

/** What tells the service who is asking; nothing for a guest. Fails while somebody signs in. */
export async function invitationSessionHeaders(): Promise<RequestHeaders> {
  const token = await mobileWebAccount().accessToken();
  return token ? { authorization: `Bearer ${token}`, 'x-client': 'native' } : {};
}

/** Resolves once it is certain who asks, which it is not while somebody signs in. */
export function invitationIdentitySettled(): Promise<void> {
  return mobileWebAccount().settled();
}

/** Another number than before: the answers that were asked for until then are somebody else's. */
export function invitationIdentityRevision(): number {
  return mobileWebAccount().identityRevision;
}

export function onInvitationIdentityChange(listener: () => void): () => void {
  return mobileWebAccount().subscribeIdentity(listener);
}
