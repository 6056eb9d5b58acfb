/*
 * Tests the flows against a fake Google adapter and a fake service that write to one list of
 * calls. The tests compare that list as well as the results, because the order matters: when
 * Google is asked, when the service is, and when the choice of account is forgotten. `setUp` fixes
 * one answer from Google and, if wanted, one error that each request to the service throws.
 */
import { WebAccountFailure } from '@/account/web-account/failure';

import type { GoogleAnswer } from './adapter';
import { continueWithGoogle, deleteWithGoogle, linkWithGoogle, smartGoogleSignIn } from './flows';

const token: GoogleAnswer = { kind: 'token', idToken: 'a.b.c' };
const account = { email: 'lina@example.com', name: null, avatarId: null };

/** Sets up Google and the service; `calls` lists the requests to both in their order. */
function setUp({ answer = token, refusal }: { answer?: GoogleAnswer; refusal?: Error } = {}) {
  const calls: string[] = [];
  const google = (name: string) => async () => {
    calls.push(name);
    return answer;
  };
  const service =
    <Reply>(name: string, reply: Reply) =>
    async () => {
      // Recorded before the refusal is thrown, so `calls` also shows requests that failed.
      calls.push(name);
      if (refusal) throw refusal;
      return reply;
    };
  return {
    calls,
    adapter: {
      signIn: google('choose'),
      signInSilently: google('silent'),
      signOut: async () => void calls.push('forget'),
    },
    client: {
      // No session, but an earlier sign-in with Google: by default `smartGoogleSignIn` finds its
      // conditions met, and a test overrides one of them to see it skipped.
      accessToken: async (): Promise<string | null> => null,
      usedGoogle: async () => true,
      signInWithGoogle: service('enter', account),
      linkGoogle: service('link', { linked: true, canUnlink: true }),
      deleteAccountWithGoogle: service('delete', undefined),
    },
  };
}

test('a user can sign in with Google, link it to an account, and delete the account with it', async () => {
  const { adapter, client, calls } = setUp();
  expect(await continueWithGoogle(client, adapter)).toEqual({ ok: true, account });
  expect(await linkWithGoogle(client, adapter)).toMatchObject({ ok: true, link: { linked: true } });
  // `splice(0)` returns the calls and empties the list, so the next check sees only what came
  // after.
  expect(calls.splice(0)).toEqual(['choose', 'enter', 'choose', 'link']);

  expect(await deleteWithGoogle(client, adapter)).toEqual({ ok: true });
  // The first `forget` forces a new choice of account, and the last one follows the successful
  // deletion.
  expect(calls).toEqual(['forget', 'choose', 'delete', 'forget']);
});

test('after a refusal, the user can choose another Google account; a deletion always asks for one', async () => {
  const { adapter, client, calls } = setUp({ refusal: new WebAccountFailure('googleTaken') });
  const refused = { ok: false, reason: 'googleTaken' };
  expect(await continueWithGoogle(client, adapter)).toEqual(refused);
  expect(calls.splice(0)).toEqual(['choose', 'enter', 'forget']);
  expect(await linkWithGoogle(client, adapter)).toEqual(refused);
  expect(calls.splice(0)).toEqual(['choose', 'link', 'forget']);
  expect(await deleteWithGoogle(client, adapter)).toEqual(refused);
  // No `forget` follows the refused deletion: the next attempt starts with one anyway.
  expect(calls).toEqual(['forget', 'choose', 'delete']);

  // An error that isn't a `WebAccountFailure` has no `kind` to pass on, so it becomes `failed`.
  const broken = setUp({ refusal: new TypeError('broken') });
  expect(await continueWithGoogle(broken.client, broken.adapter)).toMatchObject({
    reason: 'failed',
  });
});

test('the service is not asked if the user cancels, or if the device has no Google sign-in', async () => {
  const { adapter, client, calls } = setUp({ answer: { kind: 'cancelled' } });
  for (const flow of [continueWithGoogle, linkWithGoogle, deleteWithGoogle]) {
    expect(await flow(client, adapter)).toEqual({ ok: false, reason: 'cancelled' });
    expect(await flow(client, null)).toEqual({ ok: false, reason: 'unavailable' });
  }
  // One `choose` each from signing in and linking, then `forget` and `choose` from deleting. The
  // runs without an adapter add nothing.
  expect(calls).toEqual(['choose', 'choose', 'forget', 'choose']);
});

test('only a user who came with Google and lost the session is signed in again without being asked', async () => {
  const { adapter, client, calls } = setUp();
  expect(await smartGoogleSignIn(client, null)).toBe('skipped');
  const signedIn = { ...client, accessToken: async () => 'token' };
  expect(await smartGoogleSignIn(signedIn, adapter)).toBe('skipped');
  const byPassword = { ...client, usedGoogle: async () => false };
  expect(await smartGoogleSignIn(byPassword, adapter)).toBe('skipped');
  // Being skipped means that neither Google nor the service was asked to sign in.
  expect(calls).toEqual([]);

  expect(await smartGoogleSignIn(client, adapter)).toBe('signed-in');
  expect(calls).toEqual(['silent', 'enter']);

  const unknown = setUp({ answer: { kind: 'cancelled' } });
  expect(await smartGoogleSignIn(unknown.client, unknown.adapter)).toBe('signed-out');
});

// The last column lists the calls expected after the refusal. Without `forget`, the device keeps
// its Google sign-in and can use it at the next start.
test.each([
  ['tried again at the next start if the service was out of reach', 'network', []],
  ['not tried again if the account was deleted', 'wrongCredentials', ['forget']],
] as const)('a sign-in without being asked is %s', async (_, kind, then) => {
  const { client, adapter, calls } = setUp({ refusal: new WebAccountFailure(kind) });
  expect(await smartGoogleSignIn(client, adapter)).toBe('signed-out');
  expect(calls).toEqual(['silent', 'enter', ...then]);
});
