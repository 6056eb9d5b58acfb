/*
 * Holds the texts of the proverb duel in each language: its rules, the label for a challenge by
 * link and the one for sharing a phone. The record is typed by locale, so a language without an
 * entry fails the type check. Numbers such as five proverbs, one point and 24 hours are written
 * out in each text and not computed, so a change to one of them has to be made in all languages.
 */
import type { Locale } from '@/contracts/locales';

/**
 * All three are required, so no language can leave one out.
 */
type DuelWords = { rules: string; remote: string; local: string };

/** What the proverb duel says instead of the party games' own words. */
export const duelCopy: Record<Locale, DuelWords> = {
  ar: {
    rules:
      '5 أمثال، ونقطة لكل جواب صح. جاوب وابعث الرابط لصاحبك؛ ما لازم تكونوا متصلين بنفس الوقت. الأجوبة والنتيجة بتظهر بعد ما تخلصوا الاثنين. الرابط صالح 24 ساعة.',
    remote: 'تحدّى رفيقك برابط',
    local: 'تلفون واحد عالطاولة',
  },
  en: {
    rules:
      'Five proverbs. One point per correct answer. Play and send the link to a friend; you do not need to be online together. Answers and scores appear after both finish. The link lasts 24 hours.',
    remote: 'Challenge a friend by link',
    local: 'One phone on the table',
  },
  nl: {
    rules:
      'Vijf spreekwoorden, één punt per goed antwoord. Speel en stuur een vriend de link; jullie hoeven niet tegelijk online te zijn. Antwoorden en scores zie je als jullie allebei klaar zijn. De link werkt 24 uur.',
    remote: 'Daag een vriend uit met een link',
    local: 'Eén telefoon op tafel',
  },
  de: {
    rules:
      'Fünf Sprichwörter, ein Punkt pro richtiger Antwort. Spiel und schick den Link an einen Freund; ihr müsst nicht gleichzeitig online sein. Antworten und Punkte seht ihr, wenn beide fertig sind. Der Link gilt 24 Stunden.',
    remote: 'Per Link herausfordern',
    local: 'Ein Handy auf dem Tisch',
  },
  fr: {
    rules:
      'Cinq proverbes, un point par bonne réponse. Joue et envoie le lien à un ami ; pas besoin d’être en ligne ensemble. Les réponses et les scores s’affichent quand vous avez fini tous les deux. Le lien dure 24 heures.',
    remote: 'Défier un ami par lien',
    local: 'Un téléphone sur la table',
  },
};
