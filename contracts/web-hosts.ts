import { urlOf } from './url';

/**
 * The domain on which the app's pages are published, if the build names one. The bundler writes the
 * setting into the app.
 */
const named = process.env.EXPO_PUBLIC_WEB_HOST;
const WEB_HOST = named || 'lumora.app';

/** A link to one of these hosts may open the app. */
export const WEB_HOSTS: readonly string[] = [WEB_HOST, `www.${WEB_HOST}`];

/**
 * Returns the domain that the app names on pictures and in messages. A build that names no domain
 * uses that of its service.
 */
export const webHost = (webOrigin: string): string => named || urlOf(webOrigin)?.host || WEB_HOST;
