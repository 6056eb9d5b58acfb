import * as Application from 'expo-application';
import Constants from 'expo-constants';

/** What the running app is, by the phone's own account, else by its build. */
export function thisApp(): { version: string | null; build: string | null } {
  const { version, android } = Constants.expoConfig ?? {};
  return {
    version: Application.nativeApplicationVersion ?? version ?? null,
    build: Application.nativeBuildVersion ?? String(android?.versionCode ?? ''),
  };
}

/** How the store describes the way that led to the installation. */
export const installReferrer = (): Promise<string> => Application.getInstallReferrerAsync();
