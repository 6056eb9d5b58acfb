import Constants from 'expo-constants';

import type { BuildSettings } from './settings';

export type { BuildSettings };

const built = Constants.expoConfig?.extra as BuildSettings;

/**
 * The service is the one that served the page, except while developing, when the page is Expo's. No
 * page comes from a store.
 */
export const settings: BuildSettings = __DEV__
  ? built
  : { ...built, webOrigin: window.location.origin, storePackage: '' };
