/*
 * Wraps the Google library so that its responses and exceptions come out as one `GoogleAnswer`.
 * `read` handles what the library returns and `explain` what it throws; both ways of signing in
 * share them.
 */
import type { GoogleSignInLibrary } from '@/platform/google-sign-in';

export type GoogleAnswer =
  { kind: 'token'; idToken: string } | { kind: 'cancelled' | 'unavailable' | 'failed' };

/** Signs in and out with Google on this device. None of the functions ever rejects. */
export type GoogleSignInAdapter = {
  signIn(): Promise<GoogleAnswer>;
  /** Signs in a user who has signed in with Google before, without asking anything. */
  signInSilently(): Promise<GoogleAnswer>;
  signOut(): Promise<void>;
};

export function googleAdapter({
  GoogleSignin,
  statusCodes,
}: GoogleSignInLibrary): GoogleSignInAdapter {
  type Response = Awaited<
    ReturnType<typeof GoogleSignin.signIn | typeof GoogleSignin.signInSilently>
  >;

  const read = (response: Response): GoogleAnswer => {
    // Covers a closed dialog as well as the silent answer `noSavedCredentialFound`: neither is an
    // error to report.
    if (response.type !== 'success') return { kind: 'cancelled' };
    const { idToken } = response.data;
    // A success without a token is of no use to the service, so null and an empty text count as a
    // failure.
    return idToken ? { kind: 'token', idToken } : { kind: 'failed' };
  };
  const explain = (error: unknown): GoogleAnswer => {
    // Anything can be thrown, even null, which can't be destructured; the empty object then leads
    // to `failed`.
    const { code } = (error ?? {}) as { code?: unknown };
    if (code === statusCodes.SIGN_IN_CANCELLED) return { kind: 'cancelled' };
    if (code === statusCodes.PLAY_SERVICES_NOT_AVAILABLE) return { kind: 'unavailable' };
    return { kind: 'failed' };
  };

  return {
    async signIn() {
      try {
        await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true });
        return read(await GoogleSignin.signIn());
      } catch (error) {
        return explain(error);
      }
    },
    async signInSilently() {
      try {
        // Skips the Play services check, which may open a dialog, as this way mustn't ask the user
        // anything.
        if (!GoogleSignin.hasPreviousSignIn()) return { kind: 'cancelled' };
        return read(await GoogleSignin.signInSilently());
      } catch (error) {
        return explain(error);
      }
    },
    async signOut() {
      await GoogleSignin.signOut().catch(() => undefined);
    },
  };
}
