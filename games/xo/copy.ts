/*
 * Holds the texts of the three-in-a-row game in Arabic, English, Dutch, German and French. The
 * English texts come first and their type is the pattern for the others, so a language with a
 * missing or misspelt key does not compile.
 */
import type { Locale } from '@/contracts/locales';

/**
 * Without an annotation or `as const`, the values have the type `string`, so translations may
 * differ from the English words but not in their keys.
 */
const en = {
  rules:
    'Two players on one phone. Take turns choosing an empty square. Three in a row, column or diagonal wins. A full board without a winner is a draw. The starting player alternates each round.',
  turn: 'Turn',
  cell: 'Square',
  again: 'New round',
};

/**
 * A locale added to `Locale` stops this from compiling until its texts are added.
 */
export const xoCopy: Record<Locale, typeof en> = {
  ar: {
    rules:
      'لاعبان على نفس التلفون. اختار خانة فاضية بالدور؛ أول واحد يوصل 3 رموز على صف أو عمود أو قطر بيربح. إذا امتلأت اللوحة بدون فائز، تعادل. منبدّل اللاعب اللي بيبدأ بعد كل جولة.',
    turn: 'الدور',
    cell: 'الخانة',
    again: 'جولة جديدة',
  },
  en,
  nl: {
    rules:
      'Twee spelers op één telefoon. Kies om de beurt een leeg vakje. Drie op een rij, kolom of diagonaal wint. Een vol bord zonder winnaar is gelijkspel. De startspeler wisselt elke ronde.',
    turn: 'Beurt',
    cell: 'Vakje',
    again: 'Nieuwe ronde',
  },
  de: {
    rules:
      'Zwei Personen an einem Handy. Wählt abwechselnd ein freies Feld. Drei in einer Reihe, Spalte oder Diagonale gewinnen. Ein volles Feld ohne Gewinner ist unentschieden. Der Start wechselt jede Runde.',
    turn: 'Am Zug',
    cell: 'Feld',
    again: 'Neue Runde',
  },
  fr: {
    rules:
      'Deux joueurs sur un téléphone. Choisissez une case libre chacun à votre tour. Trois symboles alignés gagnent. Plateau plein sans vainqueur : égalité. Le premier joueur change à chaque manche.',
    turn: 'Tour',
    cell: 'Case',
    again: 'Nouvelle manche',
  },
};
