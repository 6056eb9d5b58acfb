import { TurboModuleRegistry } from 'react-native';

export type GoogleSignInLibrary = Pick<
  typeof import('@react-native-google-signin/google-signin'),
  'GoogleSignin' | 'statusCodes'
>;

/**
 * Returns null if the phone's part of the library is missing in this build: merely loading the
 * library would then crash the app.
 */
export function loadGoogleSignIn(): GoogleSignInLibrary | null {
  if (!TurboModuleRegistry.get('RNGoogleSignin')) return null;
  return require('@react-native-google-signin/google-signin');
}
