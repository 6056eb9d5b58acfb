import { TurboModuleRegistry } from 'react-native';

export type GoogleSignInLibrary = Pick<
  typeof import('@react-native-google-signin/google-signin'),
  'GoogleSignin' | 'statusCodes'
>;

/**
 * Returns null if this build lacks the library's native part: merely loading the library would then
 * crash the app.
 */
export function loadGoogleSignIn(): GoogleSignInLibrary | null {
  if (!TurboModuleRegistry.get('RNGoogleSignin')) return null;
  return require('@react-native-google-signin/google-signin');
}
