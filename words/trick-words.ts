/*
 * Names the suits, queens and Trix contracts in each language, along with the suit signs and a few
 * labels of the table. The ids are the same in all languages and serve as keys; the words are only
 * for display. Names are stored with a capital, and `inSentence` lowers them where the language
 * wants that.
 */
import type { Locale } from '@/contracts/locales';
import type { TrixContract } from '@/contracts/table/trix';

export { TRIX_CONTRACTS as CONTRACT_IDS } from '@/contracts/table/trix';

/**
 * `as const` keeps the four literal names. Without it, `SuitId` would be plain `string`, and the
 * tables below could lack a suit unnoticed.
 */
export const SUIT_IDS = ['spades', 'hearts', 'diamonds', 'clubs'] as const;
export type SuitId = (typeof SUIT_IDS)[number];

/**
 * A table that misses a language or a key does not compile.
 */
type Words<Key extends string> = Record<Locale, Record<Key, string>>;

/**
 * `diamonds` is a contract here and a suit in `suitWords`, and the words can differ: French has
 * "Carreaux" for the contract and "Carreau" for the suit.
 */
export const contractNames: Words<TrixContract> = {
  ar: { king: 'شيخ الكبة', queens: 'بنات', diamonds: 'ديناري', tricks: 'لطوش', ladder: 'تركس' },
  en: {
    king: 'King of Hearts',
    queens: 'Queens',
    diamonds: 'Diamonds',
    tricks: 'Tricks',
    ladder: 'Trix',
  },
  nl: {
    king: 'Hartenheer',
    queens: 'Vrouwen',
    diamonds: 'Ruiten',
    tricks: 'Slagen',
    ladder: 'Trix',
  },
  de: { king: 'Herzkönig', queens: 'Damen', diamonds: 'Karo', tricks: 'Stiche', ladder: 'Trix' },
  fr: {
    king: 'Roi de cœur',
    queens: 'Dames',
    diamonds: 'Carreaux',
    tricks: 'Plis',
    ladder: 'Trix',
  },
};

export const suitWords: Words<SuitId> = {
  ar: { spades: 'بستوني', hearts: 'كبّة', diamonds: 'ديناري', clubs: 'سباتي' },
  en: { spades: 'Spades', hearts: 'Hearts', diamonds: 'Diamonds', clubs: 'Clubs' },
  nl: { spades: 'Schoppen', hearts: 'Harten', diamonds: 'Ruiten', clubs: 'Klaveren' },
  de: { spades: 'Pik', hearts: 'Herz', diamonds: 'Karo', clubs: 'Kreuz' },
  fr: { spades: 'Pique', hearts: 'Cœur', diamonds: 'Carreau', clubs: 'Trèfle' },
};

/**
 * Written out in full, since the languages join the words differently: "Queen of Spades",
 * "Schoppenvrouw", "Pik-Dame".
 */
export const queenWords: Words<SuitId> = {
  ar: {
    spades: 'بنت البستوني',
    hearts: 'بنت الكبّة',
    diamonds: 'بنت الديناري',
    clubs: 'بنت السباتي',
  },
  en: {
    spades: 'Queen of Spades',
    hearts: 'Queen of Hearts',
    diamonds: 'Queen of Diamonds',
    clubs: 'Queen of Clubs',
  },
  nl: {
    spades: 'Schoppenvrouw',
    hearts: 'Hartenvrouw',
    diamonds: 'Ruitenvrouw',
    clubs: 'Klaverenvrouw',
  },
  de: { spades: 'Pik-Dame', hearts: 'Herz-Dame', diamonds: 'Karo-Dame', clubs: 'Kreuz-Dame' },
  fr: {
    spades: 'Dame de pique',
    hearts: 'Dame de cœur',
    diamonds: 'Dame de carreau',
    clubs: 'Dame de trèfle',
  },
};

/**
 * Returns the name of a suit or card as it is written within a sentence. Only German keeps its
 * capital there.
 */
export const inSentence = (lang: Locale, name: string): string =>
  lang === 'de' ? name : name.toLowerCase();

/** Asks for the suits as text. Without it, phones draw them as coloured emoji. */
const TEXT_GLYPH = '\uFE0E';

/**
 * Each value is two characters long, so it does not equal the bare sign.
 */
export const PIPS: Record<SuitId, string> = {
  spades: `♠${TEXT_GLYPH}`,
  hearts: `♥${TEXT_GLYPH}`,
  diamonds: `♦${TEXT_GLYPH}`,
  clubs: `♣${TEXT_GLYPH}`,
};

export const tableWords: Words<'menu' | 'sheet' | 'rules' | 'dismiss'> = {
  ar: { menu: 'القائمة', sheet: 'ورقة الحساب', rules: 'كيف بتنلعب؟', dismiss: 'سكّر' },
  en: { menu: 'Menu', sheet: 'Score sheet', rules: 'How it is played', dismiss: 'Close' },
  nl: { menu: 'Menu', sheet: 'Scorekaart', rules: 'Zo speel je het', dismiss: 'Sluiten' },
  de: { menu: 'Menü', sheet: 'Punktezettel', rules: 'So wird gespielt', dismiss: 'Schließen' },
  fr: { menu: 'Menu', sheet: 'Feuille de score', rules: 'Comment on joue', dismiss: 'Fermer' },
};
