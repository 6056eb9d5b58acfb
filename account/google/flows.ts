import type { WebAccountClient } from '@/account/web-account/client';
import { WebAccountFailure, type WebAccountFailureKind } from '@/account/web-account/failure';
import type { GoogleLinkState, WebAccount } from '@/account/web-account/records';

import type { GoogleAnswer, GoogleSignInAdapter } from './adapter';

export type GoogleRefusal = Exclude<GoogleAnswer['kind'], 'token'> | WebAccountFailureKind;

export type GoogleFlowResult<Success = object> =
  ({ ok: true } & Success) | { ok: false; reason: GoogleRefusal };

type Google = GoogleSignInAdapter | null;

/**
 * Lets the user sign in with Google, and passes the resulting token to `act`, which sends it to the
 * service.
 */
async function withProof<Success>(
  adapter: GoogleSignInAdapter,
  act: (idToken: string) => Promise<Success>,
): Promise<GoogleFlowResult<Success>> {
  const answer = await adapter.signIn();
  if (answer.kind !== 'token') return { ok: false, reason: answer.kind };
  try {
    return { ok: true, ...(await act(answer.idToken)) };
  } catch (error) {
    return { ok: false, reason: error instanceof WebAccountFailure ? error.kind : 'failed' };
  }
}

/**
 * Signs out of Google after a failure, so that the user can choose another Google account at the
 * next attempt.
 */
function forgetChoiceOnRefusal<Result>(adapter: GoogleSignInAdapter, asked: Promise<Result>) {
  return asked.catch(async (error) => {
    await adapter.signOut();
    throw error;
  });
}

export async function continueWithGoogle(
  client: Pick<WebAccountClient, 'signInWithGoogle'>,
  adapter: Google,
): Promise<GoogleFlowResult<{ account: WebAccount }>> {
  if (!adapter) return { ok: false, reason: 'unavailable' };
  return withProof(adapter, async (idToken) => ({
    account: await forgetChoiceOnRefusal(adapter, client.signInWithGoogle(idToken)),
  }));
}

export async function linkWithGoogle(
  client: Pick<WebAccountClient, 'linkGoogle'>,
  adapter: Google,
): Promise<GoogleFlowResult<{ link: GoogleLinkState }>> {
  if (!adapter) return { ok: false, reason: 'unavailable' };
  return withProof(adapter, async (idToken) => ({
    link: await forgetChoiceOnRefusal(adapter, client.linkGoogle(idToken)),
  }));
}

export async function deleteWithGoogle(
  client: Pick<WebAccountClient, 'deleteAccountWithGoogle'>,
  adapter: Google,
): Promise<GoogleFlowResult> {
  if (!adapter) return { ok: false, reason: 'unavailable' };
  // Makes the user choose the Google account again, so that no account is deleted by a careless
  // tap.
  await adapter.signOut();
  return withProof(adapter, async (idToken) => {
    await client.deleteAccountWithGoogle(idToken);
    await adapter.signOut();
    return {};
  });
}

/**
 * Signs a Google user in again, without asking anything, after the service has ended the session.
 */
export async function smartGoogleSignIn(
  client: Pick<WebAccountClient, 'accessToken' | 'usedGoogle' | 'signInWithGoogle'>,
  adapter: Google,
): Promise<'skipped' | 'signed-in' | 'signed-out'> {
  if (!adapter) return 'skipped';
  try {
    if ((await client.accessToken()) || !(await client.usedGoogle())) return 'skipped';
    const answer = await adapter.signInSilently();
    if (answer.kind !== 'token') return 'signed-out';
    await client.signInWithGoogle(answer.idToken, true);
    return 'signed-in';
  } catch (error) {
    // The account was deleted on another phone, so this one stops trying to sign in.
    if (error instanceof WebAccountFailure && error.kind === 'wrongCredentials') {
      await adapter.signOut();
    }
    return 'signed-out';
  }
}
