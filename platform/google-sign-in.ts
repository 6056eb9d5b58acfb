import { TurboModuleRegistry } from 'react-native';

export type GoogleSignInLibrary = Pick<
  typeof import('@react-native-google-signin/google-signin'),
  'GoogleSignin' | 'statusCodes'
>;

/** Null where the device cannot sign in with Google: merely loading the library would end the app. */
export function loadGoogleSignIn(): GoogleSignInLibrary | null {
  if (!TurboModuleRegistry.get('RNGoogleSignin')) return null;
  return require('@react-native-google-signin/google-signin');
}
