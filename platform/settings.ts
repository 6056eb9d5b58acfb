import Constants from 'expo-constants';

/** What a build is made with; `app.config.ts` reads each value from the environment. */
export type BuildSettings = {
  /** Scheme and host of the app's web service, without a trailing slash. */
  webOrigin: string;
  /** Google's identifier of this app; without one, nobody can sign in with Google. */
  googleClientId: string;
  /** The app's name in the Play store; empty where it comes from none. */
  storePackage: string;
  /** Base address of a separate account service; without one the app does not speak of it. */
  accountURL: string;
  /** The scheme of links that only this app opens. */
  linkScheme: string;
  /** Where users write to; without one the app names no address. */
  contactEmail: string;
};

export const settings = Constants.expoConfig?.extra as BuildSettings;
