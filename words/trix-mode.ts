/*
 * Holds the texts with which players choose between scoring trix singly or in partnerships. Each
 * way has a name and a note that explains it, under keys that are the same in each language.
 */
import type { Locale } from '@/contracts/locales';

/**
 * Stands on its own so that `typeof en` can give the other languages their shape: a key added here
 * is then required in all of them. It must stay above `trixModeCopy`, which reads it as soon as
 * the module loads; below it, loading would fail with a ReferenceError.
 */
const en = {
  mode: 'How are you scoring it?',
  singles: 'Each for themselves',
  partners: 'Partnerships',
  singlesNote: 'Four players, four totals, highest wins.',
  partnersNote:
    'Partners sit across from each other and their points add up — you choose who plays with whom before the deal.',
};

/** Names and explains the two ways to play trix. */
export const trixModeCopy: Record<Locale, typeof en> = {
  ar: {
    mode: 'كيف بدكم تحسبوا؟',
    singles: 'كل واحد لحاله',
    partners: 'شراكة',
    singlesNote: 'أربعة، كل واحد بنقاطه، وأعلى مجموع بيربح.',
    partnersNote:
      'كل اتنين قاعدين مقابل بعض فريق، ونقاطهم بتتجمع — وبتختاروا مين مع مين قبل التوزيع.',
  },
  en,
  nl: {
    mode: 'Hoe tellen jullie?',
    singles: 'Ieder voor zich',
    partners: 'In paren',
    singlesNote: 'Vier spelers, vier totalen, de hoogste wint.',
    partnersNote:
      'Partners zitten tegenover elkaar en hun punten tellen samen — jullie kiezen voor het delen wie met wie speelt.',
  },
  de: {
    mode: 'Wie wollt ihr zählen?',
    singles: 'Alle für sich',
    partners: 'In Paaren',
    singlesNote: 'Vier Spieler, vier Summen, die höchste gewinnt.',
    partnersNote:
      'Partner sitzen sich gegenüber und zählen ihre Punkte zusammen — wer mit wem spielt, entscheidet ihr vor dem Geben.',
  },
  fr: {
    mode: 'On compte comment ?',
    singles: 'Chacun pour soi',
    partners: 'En équipes',
    singlesNote: 'Quatre joueurs, quatre totaux, le plus haut gagne.',
    partnersNote:
      'Les partenaires se font face et leurs points s’additionnent — vous choisissez qui joue avec qui avant la donne.',
  },
};
