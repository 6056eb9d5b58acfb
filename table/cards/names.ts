/*
 * Turns suits and ranks into what is printed on a card and what is spoken for it. Printed letters
 * are the same in each language, while spoken names come from tables per locale, with the word
 * order settled last.
 */
import type { Suit } from '@/cards/trick/cards';
import type { Locale } from '@/contracts/locales';
import { inSentence } from '@/words/trick-words';

export { PIPS as PIP, SUIT_IDS as SUIT_ORDER } from '@/words/trick-words';

export const red = (suit: Suit): boolean => suit === 'hearts' || suit === 'diamonds';

/**
 * Ranks missing here, such as 2 to 10, fall back to their digits. The ace is 14; a rank of 1 would
 * print as "1".
 */
const LETTERS: Record<number, string> = { 11: 'J', 12: 'Q', 13: 'K', 14: 'A' };

/** Returns the rank as it is printed in the corner of a card. */
export const rankLabel = (rank: number): string => LETTERS[rank] ?? String(rank);

export const suitNames: Record<Locale, Record<Suit, string>> = {
  ar: { spades: 'بستوني', hearts: 'كبّة', diamonds: 'دنانير', clubs: 'سباتي' },
  en: { spades: 'Spades', hearts: 'Hearts', diamonds: 'Diamonds', clubs: 'Clubs' },
  nl: { spades: 'Schoppen', hearts: 'Harten', diamonds: 'Ruiten', clubs: 'Klaveren' },
  de: { spades: 'Pik', hearts: 'Herz', diamonds: 'Karo', clubs: 'Kreuz' },
  fr: { spades: 'Pique', hearts: 'Cœur', diamonds: 'Carreau', clubs: 'Trèfle' },
};

/**
 * Typing by `Locale` makes a new language a compile error until it has its names here.
 */
const courtNames: Record<Locale, Record<number, string>> = {
  ar: { 11: 'ولد', 12: 'بنت', 13: 'شايب', 14: 'آس' },
  en: { 11: 'Jack', 12: 'Queen', 13: 'King', 14: 'Ace' },
  nl: { 11: 'boer', 12: 'vrouw', 13: 'heer', 14: 'aas' },
  de: { 11: 'Bube', 12: 'Dame', 13: 'König', 14: 'Ass' },
  fr: { 11: 'valet', 12: 'dame', 13: 'roi', 14: 'as' },
};

export const rankName = (lang: Locale, rank: number): string =>
  courtNames[lang][rank] ?? String(rank);

/** Returns the name of a card as screen readers say it. */
export function cardName(lang: Locale, suit: Suit, rank: number): string {
  const name = rankName(lang, rank);
  const suitName = suitNames[lang][suit];
  // English and French put the rank first with a linking word, Arabic puts it first without one,
  // and Dutch and German start with the suit, as in "Pik 10".
  if (lang === 'en') return `${name} of ${suitName}`;
  if (lang === 'fr') return `${name} de ${inSentence(lang, suitName)}`;
  return lang === 'ar' ? `${name} ${suitName}` : `${suitName} ${name}`;
}
