import type { Locale } from '@/contracts/locales';

type DownloadCopy = {
  title: string;
  version: string;
  file: string;
  store: string;
  browser: string;
};

export const downloadCopy: Record<Locale, DownloadCopy> = {
  ar: {
    title: 'تنزيل نوفرة',
    version: 'آخر نسخة لأندرويد',
    file: 'ملف التطبيق لأندرويد (APK)',
    store: 'على Google Play',
    browser: 'بالمتصفّح',
  },
  en: {
    title: 'Get Lumora',
    version: 'Newest version for Android',
    file: 'The app for Android (APK)',
    store: 'On Google Play',
    browser: 'In the browser',
  },
  nl: {
    title: 'Lumora downloaden',
    version: 'Nieuwste versie voor Android',
    file: 'De app voor Android (APK)',
    store: 'Op Google Play',
    browser: 'In de browser',
  },
  de: {
    title: 'Lumora herunterladen',
    version: 'Neueste Version für Android',
    file: 'Die App für Android (APK)',
    store: 'Bei Google Play',
    browser: 'Im Browser',
  },
  fr: {
    title: 'Télécharger Lumora',
    version: 'Dernière version pour Android',
    file: 'L’application pour Android (APK)',
    store: 'Sur Google Play',
    browser: 'Dans le navigateur',
  },
};
