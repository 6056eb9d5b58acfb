import * as Application from 'expo-application';
import Constants from 'expo-constants';

/**
 * Returns the version and the build number of the running app. What the phone does not report comes
 * from the app's configuration.
 */
export function thisApp(): { version: string | null; build: string | null } {
  const { version, android } = Constants.expoConfig ?? {};
  return {
    version: Application.nativeApplicationVersion ?? version ?? null,
    build: Application.nativeBuildVersion ?? String(android?.versionCode ?? ''),
  };
}

/** Returns what the app store reports about the link that led to the installation. */
export const installReferrer = (): Promise<string> => Application.getInstallReferrerAsync();
