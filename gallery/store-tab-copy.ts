/*
 * Holds a small group of store texts for all five languages in one place. The outer key is the
 * locale and the inner key is the text, so `storeTabWords.de.close` is “Schließen”. Both levels
 * are checked by the compiler, which rejects a language or a text that is left out.
 */
import type { Locale } from '@/contracts/locales';

/**
 * The type stays local, because the languages are all written below and callers get it through
 * `storeTabWords`. A new key needs five translations.
 */
type StoreTabWords = Record<
  | 'title'
  | 'comingSoon'
  | 'iraqiProverbs'
  | 'whoAmongUs'
  | 'playFree'
  | 'close'
  | 'lookFirst'
  | 'playPack',
  string
>;

/**
 * The texts have no placeholders, so nothing has to be filled in before they are shown.
 */
export const storeTabWords: Record<Locale, StoreTabWords> = {
  ar: {
    title: 'المتجر',
    comingSoon: 'قريبًا',
    iraqiProverbs: 'أمثال العراق',
    whoAmongUs: 'مين فينا؟',
    playFree: 'العب الحزمة المجانية',
    close: 'سكّر',
    lookFirst: 'شوف منها قبل',
    playPack: 'العب هالحزمة',
  },
  en: {
    title: 'Store',
    comingSoon: 'Coming soon',
    iraqiProverbs: 'Iraqi proverbs',
    whoAmongUs: 'Who among us?',
    playFree: 'Play the free pack',
    close: 'Close',
    lookFirst: 'Have a look first',
    playPack: 'Play this pack',
  },
  nl: {
    title: 'Winkel',
    comingSoon: 'Binnenkort',
    iraqiProverbs: 'Iraakse spreekwoorden',
    whoAmongUs: 'Wie van ons?',
    playFree: 'Speel het gratis pakket',
    close: 'Sluiten',
    lookFirst: 'Kijk eerst even',
    playPack: 'Speel dit pakket',
  },
  de: {
    title: 'Shop',
    comingSoon: 'Bald verfügbar',
    iraqiProverbs: 'Irakische Sprichwörter',
    whoAmongUs: 'Wer von uns?',
    playFree: 'Kostenloses Paket spielen',
    close: 'Schließen',
    lookFirst: 'Sieh erst hinein',
    playPack: 'Dieses Paket spielen',
  },
  fr: {
    title: 'Boutique',
    comingSoon: 'Bientôt',
    iraqiProverbs: 'Proverbes irakiens',
    whoAmongUs: 'Qui parmi nous ?',
    playFree: 'Jouer au pack gratuit',
    close: 'Fermer',
    lookFirst: "Jette un œil d'abord",
    playPack: 'Jouer ce pack',
  },
};
