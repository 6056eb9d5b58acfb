/*
 * Holds the message that `ScreenErrorBoundary` shows in place of a failed screen, in each
 * language.
 */
import type { Locale } from '@/contracts/locales';

type ErrorBoundaryCopy = { title: string; body: string; back: string };

/**
 * The text promises that the rest of the app still works, so it suits an error within one screen,
 * not one of the root. `back` labels the button that calls `onExit`.
 */
export const errorBoundaryCopy: Record<Locale, ErrorBoundaryCopy> = {
  ar: {
    title: 'صار خطأ بهالشاشة',
    body: 'وقفت هالشاشة، وباقي التطبيق شغّال. ارجع وجرّب مرة تانية.',
    back: 'رجوع',
  },
  en: {
    title: 'Something went wrong on this screen',
    body: 'This screen stopped; the rest of the app still works. Go back and try again.',
    back: 'Back',
  },
  nl: {
    title: 'Er ging iets mis op dit scherm',
    body: 'Dit scherm is gestopt; de rest van de app werkt nog. Ga terug en probeer het opnieuw.',
    back: 'Terug',
  },
  de: {
    title: 'Auf diesem Bildschirm ist ein Fehler aufgetreten',
    body: 'Dieser Bildschirm wurde angehalten; der Rest der App funktioniert. Geh zurück und versuch es noch einmal.',
    back: 'Zurück',
  },
  fr: {
    title: 'Un problème est survenu sur cet écran',
    body: 'Cet écran s’est arrêté ; le reste de l’appli fonctionne. Reviens en arrière et réessaie.',
    back: 'Retour',
  },
};
