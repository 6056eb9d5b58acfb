import type { ExpoConfig } from 'expo/config';

import type { BuildSettings } from './platform/settings';

const loopback = ['localhost', '127.0.0.1', '[::1]'];

/** The one address that the app talks to. Only a service on this very machine may do without https. */
function origin(text: string): string {
  const url = new URL(text);
  const secure = url.protocol === 'https:';
  if (!secure && !(url.protocol === 'http:' && loopback.includes(url.hostname))) {
    throw new Error(`LUMORA_ORIGIN must be an https address, not ${text}`);
  }
  return url.origin;
}

const settings: BuildSettings = {
  webOrigin: origin(process.env.LUMORA_ORIGIN ?? 'http://localhost:8787'),
  googleClientId: process.env.LUMORA_GOOGLE_CLIENT_ID ?? '',
  storePackage: process.env.LUMORA_PACKAGE ?? 'app.lumora',
  accountURL: (process.env.LUMORA_ACCOUNT_URL ?? '').trim().replace(/\/+$/, ''),
  linkScheme: 'lumora',
  contactEmail: process.env.LUMORA_CONTACT ?? '',
};

const night = '#100C2B';

const config: ExpoConfig = {
  name: 'Lumora',
  slug: 'lumora',
  version: '1.0.0',
  scheme: [settings.linkScheme, 'lumora-preview'],
  icon: './packages/ui/assets/brand/icon.png',
  userInterfaceStyle: 'dark',
  backgroundColor: night,
  android: {
    package: settings.storePackage,
    versionCode: 1,
    adaptiveIcon: {
      foregroundImage: './packages/ui/assets/brand/icon-front.png',
      backgroundColor: night,
    },
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: [{ scheme: 'https', host: new URL(settings.webOrigin).hostname }],
      },
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: './packages/ui/assets/brand/icon.png' },
  plugins: [
    'expo-font',
    'expo-secure-store',
    'expo-sqlite',
    // Every row is mirrored by the app's own language, so the phone's must not mirror it again.
    ['expo-localization', { supportsRTL: false }],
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

export default config;
