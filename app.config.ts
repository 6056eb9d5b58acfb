// Lets the imports below load TypeScript.
import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { LOCALES } from './contracts/locales';
import { WEB_HOSTS } from './contracts/web-hosts';
import type { BuildSettings } from './platform/settings';
import { withAndroidChanges } from './tools/native/changes';
import { describeRelease } from './updates/release';

const loopback = ['localhost', '127.0.0.1', '[::1]'];

/** Returns the origin of the web service's address. Only a service on this machine may use http. */
function origin(text: string): string {
  const url = URL.canParse(text) ? new URL(text) : null;
  const isLocal = url?.protocol === 'http:' && loopback.includes(url.hostname);
  if (url?.protocol === 'https:' || isLocal) return url.origin;
  throw new Error(`LUMORA_ORIGIN must begin with "https://": ${text}`);
}

const androidPackage = process.env.LUMORA_PACKAGE || 'app.lumora';

const settings: BuildSettings = {
  webOrigin: origin(process.env.LUMORA_ORIGIN || 'http://localhost:8787'),
  googleClientId: process.env.LUMORA_GOOGLE_CLIENT_ID ?? '',
  // An app that its own service hands out is not in the store.
  storePackage: process.env.LUMORA_APK ? '' : androidPackage,
  accountURL: (process.env.LUMORA_ACCOUNT_URL ?? '').trim().replace(/\/+$/, ''),
  linkScheme: 'lumora',
  contactEmail: process.env.LUMORA_CONTACT ?? '',
};

const release = describeRelease(process.env.LUMORA_BUILD);
const night = '#100C2B';

/**
 * The paths that Android opens in the app: invitations, a host's own links, tables and challenges.
 * Android combines each host with each path. Invitations with a language in their path stay in the
 * browser: the app sends users there when it cannot open an invitation itself.
 */
const linkedPages = ['', ...LOCALES.map((locale) => `/${locale}`)].flatMap((language) =>
  [...(language ? [] : ['s']), 'h', 'game', 'play'].map((page) => ({
    pathPrefix: `${language}/${page}/`,
  })),
);
/**
 * Up to Android 11, links open in the app without a question only if every host listed here
 * confirms that it belongs to the app. A family's own service cannot do so for the app's usual
 * domain, so that domain is left out.
 */
const published = process.env.LUMORA_ORIGIN && !process.env.EXPO_PUBLIC_WEB_HOST ? [] : WEB_HOSTS;
const linkHosts = new Set([...published, new URL(settings.webOrigin).hostname]);

const config: ExpoConfig = {
  name: 'Lumora',
  slug: 'lumora',
  version: release.version,
  scheme: [settings.linkScheme, 'lumora-preview'],
  // What stands under the app's icon on an Arabic phone.
  locales: { ar: { app_name: 'نوفرة' } },
  icon: './packages/ui/assets/brand/icon.png',
  userInterfaceStyle: 'dark',
  backgroundColor: night,
  android: {
    package: androidPackage,
    versionCode: release.build,
    adaptiveIcon: {
      foregroundImage: './packages/ui/assets/brand/icon-front.png',
      backgroundColor: night,
    },
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: [{ scheme: 'https' }, ...Array.from(linkHosts, (host) => ({ host })), ...linkedPages],
      },
    ],
    // Some packages request these permissions, but the app does not need them. Without
    // `RECEIVE_BOOT_COMPLETED`, a planned background check only runs again once the user has opened
    // the app after a restart of the phone. With `MODIFY_AUDIO_SETTINGS`, `expo-audio` would put a
    // phone call on the loudspeaker whenever the app comes to the foreground.
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.WRITE_EXTERNAL_STORAGE',
      'android.permission.RECEIVE_BOOT_COMPLETED',
      'android.permission.MODIFY_AUDIO_SETTINGS',
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: './packages/ui/assets/brand/icon.png' },
  plugins: [
    'expo-font',
    ['expo-notifications', { icon: './packages/ui/assets/brand/notice.png', color: '#3DE0B0' }],
    'expo-secure-store',
    'expo-sqlite',
    'expo-localization',
    [
      'expo-splash-screen',
      {
        image: './packages/ui/assets/brand/splash.png',
        imageWidth: 220,
        backgroundColor: night,
      },
    ],
  ],
  extra: settings,
};

export default withAndroidChanges(config);
