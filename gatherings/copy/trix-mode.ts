/*
 * Names and explains two ways of scoring one game for four players, with a label for each choice
 * and a note on how the points are counted. The English texts define the keys, and `Record`
 * requires them for each `Locale`, so a new locale fails the type check until its texts are here.
 */
import type { Locale } from '@/contracts/locales';

/**
 * Each label has a note under the same name with `Note` at the end, so a key is renamed in pairs
 * and in all languages. There are no placeholders to fill in.
 */
const en = {
  singles: 'Each for themselves',
  partners: 'Partnerships',
  singlesNote: 'Four players, four totals, highest wins.',
  partnersNote:
    'Partners sit across from each other and their points add up — you choose who plays with whom before the deal.',
};

/** The two ways to play trix, where a host chooses one for the table. */
export const trixModeCopy: Record<Locale, typeof en> = {
  ar: {
    singles: 'كل واحد لحاله',
    partners: 'شراكة',
    singlesNote: 'أربع لاعبين، أربع مجاميع، والأعلى بيربح.',
    partnersNote: 'الشركا قاعدين قبال بعض ونقاطهم بتنجمع — وقبل التوزيع بتختاروا مين مع مين.',
  },
  en,
  nl: {
    singles: 'Ieder voor zich',
    partners: 'In paren',
    singlesNote: 'Vier spelers, vier totalen, het hoogste wint.',
    partnersNote:
      'Partners zitten tegenover elkaar en hun punten tellen samen — voor het delen kies je wie met wie speelt.',
  },
  de: {
    singles: 'Alle für sich',
    partners: 'In Paaren',
    singlesNote: 'Vier Spieler, vier Summen, die höchste gewinnt.',
    partnersNote:
      'Partner sitzen sich gegenüber und ihre Punkte zählen zusammen — vor dem Geben wählst du, wer mit wem spielt.',
  },
  fr: {
    singles: 'Chacun pour soi',
    partners: 'En équipes',
    singlesNote: 'Quatre joueurs, quatre totaux, le plus haut gagne.',
    partnersNote:
      'Les partenaires sont face à face et leurs points s’additionnent — tu choisis qui joue avec qui avant la donne.',
  },
};
