/*
 * Tests how `googleAdapter` turns the library's responses and errors into its own answers.
 * `device` builds a fake library, and each row of a table replaces the one function whose outcome
 * it examines.
 */
import type { GoogleSignInLibrary } from '@/platform/google-sign-in';

import { googleAdapter } from './adapter';

const success = (idToken: string | null) => async () => ({ type: 'success', data: { idToken } });
const failure = (error: unknown) => async () => {
  throw error;
};

/**
 * By default the device has Google's services and an earlier sign-in, but signing out fails.
 * `facility` is spread last, so it wins over these defaults.
 */
function device(facility: object) {
  const library = {
    hasPlayServices: async () => true,
    hasPreviousSignIn: () => true,
    signOut: failure(new Error('offline')),
    ...facility,
  };
  const statusCodes = { SIGN_IN_CANCELLED: '12501', PLAY_SERVICES_NOT_AVAILABLE: 'missing' };
  return googleAdapter({ GoogleSignin: library, statusCodes } as unknown as GoogleSignInLibrary);
}

test.each([
  [{ signIn: success('a.b.c') }, { kind: 'token', idToken: 'a.b.c' }],
  [{ signIn: success(null) }, { kind: 'failed' }],
  [{ signIn: async () => ({ type: 'cancelled', data: null }) }, { kind: 'cancelled' }],
  [{ signIn: failure({ code: '12501' }) }, { kind: 'cancelled' }],
  [{ signIn: failure(null) }, { kind: 'failed' }],
  [{ hasPlayServices: failure({ code: 'missing' }) }, { kind: 'unavailable' }],
])('signing in, when Google does %j, gives %j', async (facility, answer) => {
  expect(await device(facility).signIn()).toEqual(answer);
});

test.each([
  [{ signInSilently: success('a.b.c') }, { kind: 'token', idToken: 'a.b.c' }],
  [{ signInSilently: async () => ({ type: 'noSavedCredentialFound' }) }, { kind: 'cancelled' }],
  [{ signInSilently: failure({ code: 'other' }) }, { kind: 'failed' }],
  [{ hasPreviousSignIn: () => false }, { kind: 'cancelled' }],
])('signing in silently, when Google does %j, gives %j', async (facility, answer) => {
  // Proves that the silent way skips `hasPlayServices`: if it were called, the first row would
  // give `failed` instead of the token.
  const noPrompt = { hasPlayServices: failure(new Error('This may open a dialog')) };
  expect(await device({ ...noPrompt, ...facility }).signInSilently()).toEqual(answer);
});

test('signing out never fails', async () => {
  // The default `signOut` rejects with "offline", so resolving here means that the adapter
  // swallowed the error.
  await expect(device({}).signOut()).resolves.toBeUndefined();
});
