/*
 * Holds the phrases from which the line of a round is built, in one table for each language.
 * Phrases with a name or number in them are functions, so that each language can choose where it
 * stands; the others are plain strings. The code that builds the line passes in names that are
 * ready to show and puts the signed points behind the phrases itself.
 */
import type { Locale } from '@/contracts/locales';
import { restoreDe } from '@/words/restore-de';

/**
 * Each language must fill in all the members, so a new phrase does not compile until it is written
 * for all five.
 */
type LineWords = {
  /**
   * `card` can be empty: the entries of the queens put a suit sign in front themselves and trim
   * the space that is left, so the card has to stay at the start of the phrase.
   */
  on(card: string, name: string): string;
  /**
   * Apart from `queenDoubledBy` because the participle can follow the gender of the card, as in
   * French `doublé` and `doublée`.
   */
  kingDoubledBy(name: string): string;
  queenDoubledBy(name: string): string;
  ledBy(name: string): string;
  kingdom(name: string): string;
  dealer(name: string): string;
  /**
   * `said` is a number of tricks or the word `kabout`, and `trump` is a suit sign or the word
   * `noTrump`.
   */
  bid(name: string, said: string, trump: string): string;
  kabout: string;
  noTrump: string;
  /**
   * `mark` is ✓ when the bid was reached and ✗ when it was not.
   */
  took(tricks: number, mark: string): string;
  typed: string;
  redeal: string;
  /**
   * Stands behind `redeal` and a dash, so it is worded as the middle of a line.
   */
  bidValue(value: number): string;
  allPass: string;
  roundTo(name: string): string;
  /** Stands between the names of a team's members. */
  join: string;
  /**
   * Differs by language because French sets a space before it.
   */
  colon: string;
  comma: string;
};

/**
 * The spaces in `join` and `comma` belong to the values, because nothing is added when names or
 * notes are joined. Arabic `و` has a space only in front, which gives `Amal وCarla`.
 */
export const lineCopy: Record<Locale, LineWords> = {
  ar: {
    on: (card, name) => `${card} على ${name}`,
    kingDoubledBy: (name) => `مدبّل من ${name}`,
    queenDoubledBy: (name) => `مدبّلة من ${name}`,
    ledBy: (name) => `الفتحة من ${name}`,
    kingdom: (name) => `مملكة ${name}`,
    dealer: (name) => `التوزيع لـ${name}`,
    bid: (name, said, trump) => `المزاد لـ${name} ${said} ${trump}`,
    kabout: 'كبوت',
    noTrump: 'بلا طرنيب',
    took: (tricks, mark) => `جابوا ${tricks} ${mark}`,
    typed: 'مكتوبة باليد',
    redeal: 'رمية جديدة',
    bidValue: (value) => `قيمة المزادات ${value}`,
    allPass: 'كله باس',
    roundTo: (name) => `الجولة لـ${name}`,
    join: ' و',
    colon: ':',
    comma: '، ',
  },
  en: {
    on: (card, name) => `${card} on ${name}`,
    kingDoubledBy: (name) => `doubled by ${name}`,
    queenDoubledBy: (name) => `doubled by ${name}`,
    ledBy: (name) => `led by ${name}`,
    kingdom: (name) => `Kingdom: ${name}`,
    dealer: (name) => `Dealer: ${name}`,
    bid: (name, said, trump) => `Bid: ${name} ${said} ${trump}`,
    kabout: 'Kabout',
    noTrump: 'no trump',
    took: (tricks, mark) => `took ${tricks} ${mark}`,
    typed: 'typed by hand',
    redeal: 'Redeal',
    bidValue: (value) => `bid value ${value}`,
    allPass: 'all passed',
    roundTo: (name) => `round to ${name}`,
    join: ' & ',
    colon: ':',
    comma: ', ',
  },
  nl: {
    on: (card, name) => `${card} bij ${name}`,
    kingDoubledBy: (name) => `gedubbeld door ${name}`,
    queenDoubledBy: (name) => `gedubbeld door ${name}`,
    ledBy: (name) => `uitgekomen door ${name}`,
    kingdom: (name) => `Koninkrijk: ${name}`,
    dealer: (name) => `Deler: ${name}`,
    bid: (name, said, trump) => `Bod: ${name} ${said} ${trump}`,
    kabout: 'Kabout',
    noTrump: 'zonder troef',
    took: (tricks, mark) => `gehaald ${tricks} ${mark}`,
    typed: 'met de hand ingevuld',
    redeal: 'Opnieuw delen',
    bidValue: (value) => `biedwaarde ${value}`,
    allPass: 'iedereen past',
    roundTo: (name) => `ronde voor ${name}`,
    join: ' & ',
    colon: ':',
    comma: ', ',
  },
  de: {
    on: (card, name) => `${card} bei ${name}`,
    kingDoubledBy: (name) => `gedoppelt von ${name}`,
    queenDoubledBy: (name) => `gedoppelt von ${name}`,
    ledBy: (name) => `ausgespielt von ${name}`,
    kingdom: (name) => `Königreich: ${name}`,
    dealer: (name) => `Geber: ${name}`,
    bid: (name, said, trump) => `Gebot: ${name} ${said} ${trump}`,
    kabout: 'Kabout',
    noTrump: 'ohne Trumpf',
    took: (tricks, mark) => `geholt ${tricks} ${mark}`,
    typed: 'von Hand eingetragen',
    redeal: 'Neu geben',
    bidValue: (value) => `Gebotswert ${value}`,
    allPass: 'alle passen',
    roundTo: (name) => `Runde an ${name}`,
    join: ' & ',
    colon: ':',
    comma: ', ',
  },
  fr: {
    on: (card, name) => `${card} pour ${name}`,
    kingDoubledBy: (name) => `doublé par ${name}`,
    queenDoubledBy: (name) => `doublée par ${name}`,
    // Written with the short form `d’`; `restoreDe` brings back `de` where the name needs it, so
    // Carla gives `entame de Carla`.
    ledBy: (name) => restoreDe(`entame d’${name}`),
    kingdom: (name) => `Royaume : ${name}`,
    dealer: (name) => `Donneur : ${name}`,
    bid: (name, said, trump) => `Enchère : ${name} ${said} ${trump}`,
    kabout: 'Kabout',
    noTrump: 'sans atout',
    took: (tricks, mark) => `réalisé ${tricks} ${mark}`,
    typed: 'saisi à la main',
    redeal: 'Nouvelle donne',
    bidValue: (value) => `valeur des enchères ${value}`,
    allPass: 'tout le monde passe',
    roundTo: (name) => `manche pour ${name}`,
    join: ' & ',
    colon: ' :',
    comma: ', ',
  },
};
