/** The domain where the app's pages are published; the bundler writes the setting into the app. */
const WEB_HOST = process.env.EXPO_PUBLIC_WEB_HOST ?? 'lumora.app';

/** A link to one of these hosts may open the app. */
export const WEB_HOSTS: readonly string[] = [WEB_HOST, `www.${WEB_HOST}`];
