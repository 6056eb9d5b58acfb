import type { Locale } from '@/contracts/locales';

const en = {
  turn: 'Turn',
  square: 'Square',
  card: 'Card',
  goOn: 'Continue',
  winner: 'Winner',
  draw: 'Draw',
};

export const boardCopy: Record<Locale, typeof en> = {
  ar: {
    turn: 'الدور',
    square: 'الخانة',
    card: 'البطاقة',
    goOn: 'كمّل',
    winner: 'فاز',
    draw: 'تعادل',
  },
  en,
  nl: {
    turn: 'Beurt',
    square: 'Vakje',
    card: 'Kaart',
    goOn: 'Verder',
    winner: 'Winnaar',
    draw: 'Gelijkspel',
  },
  de: {
    turn: 'Am Zug',
    square: 'Feld',
    card: 'Karte',
    goOn: 'Weiter',
    winner: 'Gewinner',
    draw: 'Gleichstand',
  },
  fr: {
    turn: 'Tour',
    square: 'Case',
    card: 'Carte',
    goOn: 'Continuer',
    winner: 'Vainqueur',
    draw: 'Égalité',
  },
};
