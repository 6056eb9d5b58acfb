/*
 * Holds the rules text and the default player name of the solo proverb game, looked up by
 * `Locale`. The English object also serves as the type of the other languages, so a translation
 * that lacks one of its keys does not compile.
 */
import type { Locale } from '@/contracts/locales';

/**
 * The figures are plain text. The 30 seconds repeat `SPEED_MS` in rules.ts, and `startSpeed`
 * accepts a list of any length above zero, so a change to the time or to the number of proverbs
 * has to be made by hand in each language.
 */
const en = {
  rules:
    'Five proverbs in 30 seconds. Choose the correct ending; each correct answer is a point. Solo practice from the starter collection. Time pauses when you leave the app.',
  /** The name in the history for a player who has not entered one. */
  you: 'You',
};

export const speedCopy: Record<Locale, typeof en> = {
  ar: {
    rules:
      '5 أمثال بـ30 ثانية. لكل مثل تكملة وحدة صح، وكل جواب صح بنقطة. تدريب لحالك من مجموعة البداية. والوقت بيوقف برّا التطبيق.',
    you: 'انت',
  },
  en,
  nl: {
    rules:
      'Vijf spreekwoorden in 30 seconden. Kies het juiste einde; elk goed antwoord is een punt. Oefenen in je eentje, met de startcollectie. De tijd staat stil als je de app verlaat.',
    you: 'Jij',
  },
  de: {
    rules:
      'Fünf Sprichwörter in 30 Sekunden. Wähle das richtige Ende; jede richtige Antwort ist ein Punkt. Übung für dich allein aus der Startsammlung. Die Zeit hält an, wenn du die App verlässt.',
    you: 'Du',
  },
  fr: {
    rules:
      'Cinq proverbes en 30 secondes. Choisis la bonne fin ; chaque bonne réponse vaut un point. Entraînement en solo, avec les proverbes de départ. Le temps s’arrête quand tu quittes l’appli.',
    you: 'Toi',
  },
};
