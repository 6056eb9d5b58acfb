import type { Locale } from '@/contracts/locales';

type DownloadCopy = { title: string; version: string; store: string; browser: string };

export const downloadCopy: Record<Locale, DownloadCopy> = {
  ar: {
    title: 'تنزيل نوفرة',
    version: 'آخر نسخة لأندرويد',
    store: 'على Google Play',
    browser: 'بالمتصفّح',
  },
  en: {
    title: 'Get Lumora',
    version: 'Newest version for Android',
    store: 'On Google Play',
    browser: 'In the browser',
  },
  nl: {
    title: 'Lumora downloaden',
    version: 'Nieuwste versie voor Android',
    store: 'Op Google Play',
    browser: 'In de browser',
  },
  de: {
    title: 'Lumora herunterladen',
    version: 'Neueste Version für Android',
    store: 'Bei Google Play',
    browser: 'Im Browser',
  },
  fr: {
    title: 'Télécharger Lumora',
    version: 'Dernière version pour Android',
    store: 'Sur Google Play',
    browser: 'Dans le navigateur',
  },
};
