import Constants from 'expo-constants';

import type { BuildSettings } from './settings';

export type { BuildSettings };

/** Google's library for signing in knows phones only: no browser may offer it. */
const built = { ...Constants.expoConfig?.extra, googleClientId: '' } as BuildSettings;

/**
 * The service is the one that served the page, except while developing, when the page is Expo's. No
 * page comes from a store.
 */
export const settings: BuildSettings = __DEV__
  ? built
  : { ...built, webOrigin: window.location.origin, storePackage: '' };
