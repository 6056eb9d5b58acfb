import { urlOf } from './url';

/** The domain where the app's pages are published; the bundler writes the setting into the app. */
const named = process.env.EXPO_PUBLIC_WEB_HOST;
const WEB_HOST = named || 'lumora.app';

/** A link to one of these hosts may open the app. */
export const WEB_HOSTS: readonly string[] = [WEB_HOST, `www.${WEB_HOST}`];

/** Where people find the app: a family's own build that names no domain has that of its service. */
export const webHost = (webOrigin: string): string => named || urlOf(webOrigin)?.host || WEB_HOST;
