import Constants from 'expo-constants';

/** A page is as new as its last load. */
export const thisApp = (): { version: string | null; build: string | null } => ({
  version: Constants.expoConfig?.version ?? null,
  build: String(Constants.expoConfig?.android?.versionCode ?? ''),
});

export const installReferrer = async (): Promise<string> => '';
