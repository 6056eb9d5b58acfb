import * as Application from 'expo-application';
import Constants from 'expo-constants';

/** Returns the version of the running app, as the phone reports it or else as it was built. */
export function thisApp(): { version: string | null; build: string | null } {
  const { version, android } = Constants.expoConfig ?? {};
  return {
    version: Application.nativeApplicationVersion ?? version ?? null,
    build: Application.nativeBuildVersion ?? String(android?.versionCode ?? ''),
  };
}

/** Returns what the app store reports about the link that led to the installation. */
export const installReferrer = (): Promise<string> => Application.getInstallReferrerAsync();
