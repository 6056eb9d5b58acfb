/*
 * Holds the words of the boot overlay in each language. `BootScreen` picks the entry by language
 * and the step's name by the current `BootStep`, then puts that name into `label`.
 */
import type { Locale } from '@/contracts/locales';

import type { BootStep } from './progress';

/**
 * `{step}` in `label` must survive translation, because it is where the step's name goes. The name
 * for `ready` is also shown alone, without the label, so it has to read as a phrase of its own.
 */
type BootCopy = { line: string; label: string; steps: Record<BootStep, string> };

export const bootCopy: Record<Locale, BootCopy> = {
  ar: {
    line: 'عم نجهّزلك النوفرة…',
    label: 'عم يحمّل: {step}',
    steps: { fonts: 'الخطوط', session: 'إعداداتك', account: 'حسابك', ready: 'يلّا!' },
  },
  en: {
    line: 'Getting the evening ready…',
    label: 'Loading: {step}',
    steps: {
      fonts: 'Fonts',
      session: 'Your settings',
      account: 'Your account',
      ready: "Let's go!",
    },
  },
  nl: {
    line: 'De avond wordt klaargezet…',
    label: 'Laden: {step}',
    steps: {
      fonts: 'Lettertypes',
      session: 'Je instellingen',
      account: 'Je account',
      ready: 'Daar gaan we!',
    },
  },
  de: {
    line: 'Der Abend wird vorbereitet…',
    label: 'Lädt: {step}',
    steps: {
      fonts: 'Schriften',
      session: 'Deine Einstellungen',
      account: 'Dein Konto',
      ready: "Los geht's!",
    },
  },
  fr: {
    line: 'On prépare la soirée…',
    label: 'Chargement : {step}',
    steps: {
      fonts: 'Polices',
      session: 'Tes réglages',
      account: 'Ton compte',
      ready: "C'est parti !",
    },
  },
};
