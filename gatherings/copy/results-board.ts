/*
 * Gives the screens their words for game results in five languages, looked up by locale and then
 * by key. The English object comes first, and its shape becomes the type that the other four must
 * match, so a key that is missing or misspelled in one language stops the type check. Nothing here
 * fills in `{n}`; the code that shows the text has to do that.
 */
import type { Locale } from '@/contracts/locales';

/**
 * A new key belongs here first, and then in each translation. The type sees only `string`, so it
 * does not notice a translation that lost its `{n}`. No plural forms are needed, because the words
 * around the number stay the same: 1 and 5 give "1 played" and "5 played", and in French "jeux :
 * 1" and "jeux : 5".
 */
const en = {
  nightTitle: "Tonight's board",
  nightEmpty: 'The first finished game lands here.',
  nightGames: '{n} played',
  nightPendingTitle: 'Score-book results waiting for your word',
  nightApprove: 'Put it on the board',
  memoryTitle: 'Nuvra memory',
  memoryStar: 'Star of the night',
  memoryTopGame: 'Most played game',
  memoryGames: 'Games tonight',
};

/** Texts for the evening's board of results, and for the memory that remains of it. */
export const nuvraLifecycleCopy: Record<Locale, typeof en> = {
  ar: {
    nightTitle: 'لوح الليلة',
    nightEmpty: 'أول لعبة بتخلص بتنزل هون.',
    nightGames: 'الألعاب: {n}',
    nightPendingTitle: 'نتائج من الدفتر ناطرة كلمتك',
    nightApprove: 'نزّلوها عاللوح',
    memoryTitle: 'ذكرى النوفرة',
    memoryStar: 'نجم الليلة',
    memoryTopGame: 'أكتر لعبة انلعبت',
    memoryGames: 'ألعاب الليلة',
  },
  en,
  nl: {
    nightTitle: 'Het bord van vanavond',
    nightEmpty: 'Het eerste afgelopen spel komt hier.',
    nightGames: '{n} gespeeld',
    nightPendingTitle: 'Uitslagen uit het scoreboekje wachten op jou',
    nightApprove: 'Zet het op het bord',
    memoryTitle: 'Herinnering van de nuvra',
    memoryStar: 'Ster van de avond',
    memoryTopGame: 'Meest gespeeld',
    memoryGames: 'Spellen vanavond',
  },
  de: {
    nightTitle: 'Die Tafel des Abends',
    nightEmpty: 'Das erste beendete Spiel landet hier.',
    nightGames: '{n} gespielt',
    nightPendingTitle: 'Ergebnisse aus dem Punkteheft warten auf dein Wort',
    nightApprove: 'Auf die Tafel damit',
    memoryTitle: 'Erinnerung an die Nuvra',
    memoryStar: 'Star des Abends',
    memoryTopGame: 'Meistgespieltes Spiel',
    memoryGames: 'Spiele des Abends',
  },
  fr: {
    nightTitle: 'Le tableau de ce soir',
    nightEmpty: 'Le premier jeu terminé s’affiche ici.',
    nightGames: 'jeux : {n}',
    nightPendingTitle: 'Des résultats du carnet attendent ton accord',
    nightApprove: 'Mettre au tableau',
    memoryTitle: 'Souvenir de la nuvra',
    memoryStar: 'Star de la soirée',
    memoryTopGame: 'Jeu le plus joué',
    memoryGames: 'Jeux de la soirée',
  },
};
