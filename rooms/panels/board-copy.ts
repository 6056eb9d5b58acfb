/*
 * Holds the short texts of the board games, looked up by language and then by key.
 */
import type { Locale } from '@/contracts/locales';

const en = {
  turn: 'Turn',
  /** Of the other player, whose phone is silent. */
  away: 'away',
  square: 'Square',
  card: 'Card',
  goOn: 'Continue',
  winner: 'Winner',
  draw: 'Draw',
};

/**
 * The English texts set the type: a key added to `en` must be added to the other languages before
 * this compiles, and a new locale needs an entry of its own.
 */
export const boardCopy: Record<Locale, typeof en> = {
  ar: {
    turn: 'الدور',
    away: 'مو هون هلّق',
    square: 'الخانة',
    card: 'البطاقة',
    goOn: 'كمّل',
    winner: 'فاز',
    draw: 'تعادل',
  },
  en,
  nl: {
    turn: 'Beurt',
    away: 'even weg',
    square: 'Vakje',
    card: 'Kaart',
    goOn: 'Verder',
    winner: 'Winnaar',
    draw: 'Gelijkspel',
  },
  de: {
    turn: 'Am Zug',
    away: 'gerade weg',
    square: 'Feld',
    card: 'Karte',
    goOn: 'Weiter',
    winner: 'Gewinner',
    draw: 'Gleichstand',
  },
  fr: {
    turn: 'Tour',
    away: 'pas là',
    square: 'Case',
    card: 'Carte',
    goOn: 'Continuer',
    winner: 'Vainqueur',
    draw: 'Égalité',
  },
};
