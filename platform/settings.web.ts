import Constants from 'expo-constants';

import type { BuildSettings } from './settings';

export type { BuildSettings };

/** The Google sign-in library only supports phones, so a browser must not offer it. */
const built = { ...Constants.expoConfig?.extra, googleClientId: '' } as BuildSettings;

/**
 * The service is the one that has served the page, except during development, when Expo serves it.
 * A page never comes from an app store.
 */
export const settings: BuildSettings = __DEV__
  ? built
  : { ...built, webOrigin: window.location.origin, storePackage: '' };
