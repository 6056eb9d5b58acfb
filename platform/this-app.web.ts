import Constants from 'expo-constants';

/** In a browser, the version is that of the loaded page. */
export const thisApp = (): { version: string | null; build: string | null } => ({
  version: Constants.expoConfig?.version ?? null,
  build: String(Constants.expoConfig?.android?.versionCode ?? ''),
});

export const installReferrer = async (): Promise<string> => '';
