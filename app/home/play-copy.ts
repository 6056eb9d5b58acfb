/*
 * Holds the words of the home screen's games section for each language. The title and tagline of
 * the score book and the label for playing alone are not here: `HomePlay` takes them from other
 * copy.
 */
import type { Locale } from '@/contracts/locales';

/**
 * One list of keys for all languages, so a key that is missing or misspelt in one of them fails
 * the type check.
 */
type PlayWords = Record<
  'title' | 'openBook' | 'tables' | 'tablesSub' | 'friends' | 'allGames' | 'allSub',
  string
>;

/**
 * `tables` is used twice, as the heading of the panel and as the label of its choices, so it must
 * make sense when read aloud alone. It names the card games in plain text, while the choices come
 * from `CARD_GAMES`; a change of that list means editing this line in every language.
 */
export const playCopy: Record<Locale, PlayWords> = {
  ar: {
    title: 'العب الليلة',
    openBook: 'افتح الدفتر',
    tables: 'تركس وطرنيب وفرفيسا عالتلفون',
    tablesSub: 'كل واحد ورقه على تلفونه، والكمبيوتر بيقعد عالكراسي الفاضية.',
    friends: 'افتح طاولة مع صحابك',
    allGames: 'كل الألعاب',
    allSub: 'تلفون واحد عالطاولة، كل واحد من تلفونه، أو لحالك.',
  },
  en: {
    title: 'Play tonight',
    openBook: 'Open the Score Book',
    tables: 'Trix, Tarneeb and Farvisa on your phone',
    tablesSub: 'Everyone holds their own hand; the computer takes any empty chair.',
    friends: 'Open a table with friends',
    allGames: 'All games',
    allSub: 'One phone on the table, everyone on their own, or just you.',
  },
  nl: {
    title: 'Vanavond spelen',
    openBook: 'Open het Scoreboekje',
    tables: 'Trix, Tarneeb en Farvisa op je telefoon',
    tablesSub: 'Iedereen z’n eigen kaarten; de computer neemt lege stoelen.',
    friends: 'Open een tafel met vrienden',
    allGames: 'Alle spellen',
    allSub: 'Eén telefoon op tafel, ieder z’n eigen, of alleen jij.',
  },
  de: {
    title: 'Heute Abend spielen',
    openBook: 'Punkteheft öffnen',
    tables: 'Trix, Tarneeb und Farvisa am Handy',
    tablesSub: 'Alle halten ihre eigenen Karten; der Computer nimmt freie Plätze.',
    friends: 'Tisch mit Freunden öffnen',
    allGames: 'Alle Spiele',
    allSub: 'Ein Handy auf dem Tisch, jede:r am eigenen, oder nur du.',
  },
  fr: {
    title: 'Jouer ce soir',
    openBook: 'Ouvrir le carnet',
    tables: 'Trix, Tarneeb et Farvisa sur ton téléphone',
    tablesSub: 'Chacun tient ses cartes ; l’ordinateur prend les chaises vides.',
    friends: 'Ouvrir une table entre amis',
    allGames: 'Tous les jeux',
    allSub: 'Un téléphone sur la table, chacun le sien, ou toi seul.',
  },
};
