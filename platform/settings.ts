import Constants from 'expo-constants';

/** The settings of a build. `app.config.ts` reads most of them from the environment. */
export type BuildSettings = {
  /** Scheme and host of the app's web service, without a trailing slash. */
  webOrigin: string;
  /** Google's identifier for this app. If it is empty, users cannot sign in with Google. */
  googleClientId: string;
  /** The name of the app in the Play store; empty if it comes from elsewhere. */
  storePackage: string;
  /** The base address of a separate account service; empty if there is none. */
  accountURL: string;
  /** The scheme of links that only this app opens. */
  linkScheme: string;
  /** The e-mail address that users can write to. If it is empty, the app shows none. */
  contactEmail: string;
};

export const settings = Constants.expoConfig?.extra as BuildSettings;
