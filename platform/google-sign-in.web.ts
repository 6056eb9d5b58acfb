/*
 * Imports only types, so that nothing of the library is loaded in browsers.
 */
import type { GoogleSignInLibrary } from './google-sign-in';

export type { GoogleSignInLibrary };

export const loadGoogleSignIn = (): GoogleSignInLibrary | null => null;
