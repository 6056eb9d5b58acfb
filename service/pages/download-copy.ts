/*
 * Holds the words of the download page in every language of the service, as plain data without
 * logic. The page picks the entry of its locale.
 */
import type { Locale } from '@/contracts/locales';

/**
 * No field is optional, so a translation that lacks one does not compile.
 */
type DownloadCopy = {
  title: string;
  about: string;
  /**
   * A label only. The number of the version comes from the release that the service is set up
   * with.
   */
  version: string;
  file: string;
  store: string;
  browser: string;
};

/**
 * Typed by `Locale`, so a language added there fails to compile until its words are added here.
 */
export const downloadCopy: Record<Locale, DownloadCopy> = {
  ar: {
    title: 'تنزيل نوفرة',
    about: 'سهرات مع دعوات وردود وألعاب على تلفون واحد أو أكتر.',
    version: 'آخر نسخة لأندرويد',
    file: 'ملف التطبيق لأندرويد (APK)',
    store: 'على Google Play',
    browser: 'بالمتصفّح',
  },
  en: {
    title: 'Get Lumora',
    about: 'Evenings with invitations, replies, and games on one phone or on many.',
    version: 'Newest version for Android',
    file: 'The app for Android (APK)',
    store: 'On Google Play',
    browser: 'In the browser',
  },
  nl: {
    title: 'Lumora downloaden',
    about: 'Avonden met uitnodigingen, antwoorden en spellen, op één telefoon of op meer.',
    version: 'Nieuwste versie voor Android',
    file: 'De app voor Android (APK)',
    store: 'Op Google Play',
    browser: 'In de browser',
  },
  de: {
    title: 'Lumora herunterladen',
    about: 'Abende mit Einladungen, Antworten und Spielen, auf einem Handy oder auf mehreren.',
    version: 'Neueste Version für Android',
    file: 'Die App für Android (APK)',
    store: 'Bei Google Play',
    browser: 'Im Browser',
  },
  fr: {
    title: 'Télécharger Lumora',
    about: 'Des soirées avec invitations, réponses et jeux, sur un téléphone ou plusieurs.',
    version: 'Dernière version pour Android',
    file: 'L’application pour Android (APK)',
    store: 'Sur Google Play',
    browser: 'Dans le navigateur',
  },
};
