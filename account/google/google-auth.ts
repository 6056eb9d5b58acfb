import { loadGoogleSignIn } from '@/platform/google-sign-in';
import { settings } from '@/platform/settings';

import { googleAdapter, type GoogleSignInAdapter } from './adapter';

let adapter: GoogleSignInAdapter | null | undefined;

/**
 * Returns null when this device, or this build, cannot sign in with Google. The first call decides
 * for as long as the app runs.
 */
export function googleAuth(): GoogleSignInAdapter | null {
  if (adapter === undefined) adapter = connect();
  return adapter;
}

function connect(): GoogleSignInAdapter | null {
  const { googleClientId: webClientId } = settings;
  if (webClientId === '') return null;
  try {
    const library = loadGoogleSignIn();
    library?.GoogleSignin.configure({ webClientId, offlineAccess: false });
    return library && googleAdapter(library);
  } catch {
    return null;
  }
}
