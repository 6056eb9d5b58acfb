import type { Locale } from '@/contracts/locales';
import { takesArabicPlural } from '@/packages/ui/plurals';
import { colon } from '@/packages/ui/text';

import { clampPeople, foodAmount } from './food';
import type { CountedUnit, FoodItem } from './food-items';

type Latin = Exclude<Locale, 'ar'>;

const units: Record<Latin, Record<CountedUnit, [one: string, several: string]>> = {
  en: {
    piece: ['piece', 'pieces'],
    slice: ['slice', 'slices'],
    bag: ['bag', 'bags'],
    box: ['box', 'boxes'],
    tray: ['tray', 'trays'],
  },
  nl: {
    piece: ['stuk', 'stuks'],
    slice: ['punt', 'punten'],
    bag: ['zak', 'zakken'],
    box: ['doos', 'dozen'],
    tray: ['schaal', 'schalen'],
  },
  de: {
    piece: ['Stück', 'Stück'],
    slice: ['Stück', 'Stück'],
    bag: ['Beutel', 'Beutel'],
    box: ['Packung', 'Packungen'],
    tray: ['Platte', 'Platten'],
  },
  fr: {
    piece: ['pièce', 'pièces'],
    slice: ['part', 'parts'],
    bag: ['sachet', 'sachets'],
    box: ['boîte', 'boîtes'],
    tray: ['plat', 'plats'],
  },
};

type ArabicUnit = { one: string; two: string; few: string; many: string };

const arabicUnits: Record<CountedUnit, ArabicUnit> = {
  piece: { one: 'حبة وحدة', two: 'حبتين', few: 'حبات', many: 'حبة' },
  slice: { one: 'قطعة وحدة', two: 'قطعتين', few: 'قطع', many: 'قطعة' },
  bag: { one: 'كيس واحد', two: 'كيسين', few: 'أكياس', many: 'كيس' },
  box: { one: 'علبة وحدة', two: 'علبتين', few: 'علب', many: 'علبة' },
  tray: { one: 'صينية وحدة', two: 'صينيتين', few: 'صواني', many: 'صينية' },
};

const isolated = (value: number) => `\u2066${value}\u2069`;

export function formatFoodAmount(lang: Locale, item: FoodItem, people: number): string {
  const amount = foodAmount(item, people);
  return lang === 'ar' ? arabicAmount(item, amount) : latinAmount(lang, item, amount);
}

function arabicAmount({ unit }: FoodItem, amount: number): string {
  if (unit === 'l') return `${isolated(amount)} لتر`;
  if (unit === 'g') {
    return amount < 1000 ? `${isolated(amount)} غرام` : `${isolated(amount / 1000)} كيلو`;
  }
  const { one, two, few, many } = arabicUnits[unit];
  if (amount === 1) return one;
  if (amount === 2) return two;
  return `${isolated(amount)} ${takesArabicPlural(amount) ? few : many}`;
}

function latinAmount(lang: Latin, { unit }: FoodItem, amount: number): string {
  const measured = (value: number) =>
    lang === 'en' ? String(value) : String(value).replace('.', ',');
  if (unit === 'l') return `${measured(amount)} l`;
  if (unit === 'g') return amount < 1000 ? `${amount} g` : `${measured(amount / 1000)} kg`;
  const [one, several] = units[lang][unit];
  return `${amount} ${amount === 1 ? one : several}`;
}

const forPeople: Record<Latin, string> = {
  en: 'For {n} people',
  nl: 'Voor {n} personen',
  de: 'Für {n} Personen',
  fr: 'Pour {n} personnes',
};

export function formatFoodPeople(lang: Locale, people: number): string {
  const count = clampPeople(people);
  if (lang !== 'ar') return forPeople[lang].replace('{n}', String(count));
  return count === 2
    ? 'لشخصين'
    : `لـ ${isolated(count)} ${takesArabicPlural(count) ? 'أشخاص' : 'شخص'}`;
}

export function formatFoodHint(lang: Locale, item: FoodItem, people: number): string {
  return formatFoodPeople(lang, people) + colon(lang) + formatFoodAmount(lang, item, people);
}
