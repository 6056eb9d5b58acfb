import type { Locale } from '@/contracts/locales';
import { colon } from '@/packages/ui/text';
import { counted, type CountedText } from '@/words/plurals';

import { clampPeople, foodAmount } from './food';
import type { CountedUnit, FoodItem } from './food-items';

const units: Record<Locale, Record<CountedUnit, CountedText>> = {
  ar: {
    piece: counted('ar', 'حبة وحدة', 'حبتين', '{n} حبات', '{n} حبة'),
    slice: counted('ar', 'قطعة وحدة', 'قطعتين', '{n} قطع', '{n} قطعة'),
    bag: counted('ar', 'كيس واحد', 'كيسين', '{n} أكياس', '{n} كيس'),
    box: counted('ar', 'علبة وحدة', 'علبتين', '{n} علب', '{n} علبة'),
    tray: counted('ar', 'صينية وحدة', 'صينيتين', '{n} صواني', '{n} صينية'),
  },
  en: {
    piece: counted('en', '{n} piece', '{n} pieces'),
    slice: counted('en', '{n} slice', '{n} slices'),
    bag: counted('en', '{n} bag', '{n} bags'),
    box: counted('en', '{n} box', '{n} boxes'),
    tray: counted('en', '{n} tray', '{n} trays'),
  },
  nl: {
    piece: counted('nl', '{n} stuk', '{n} stuks'),
    slice: counted('nl', '{n} punt', '{n} punten'),
    bag: counted('nl', '{n} zak', '{n} zakken'),
    box: counted('nl', '{n} doos', '{n} dozen'),
    tray: counted('nl', '{n} schaal', '{n} schalen'),
  },
  de: {
    piece: counted('de', '{n} Stück', '{n} Stück'),
    slice: counted('de', '{n} Stück', '{n} Stück'),
    bag: counted('de', '{n} Beutel', '{n} Beutel'),
    box: counted('de', '{n} Packung', '{n} Packungen'),
    tray: counted('de', '{n} Platte', '{n} Platten'),
  },
  fr: {
    piece: counted('fr', '{n} pièce', '{n} pièces'),
    slice: counted('fr', '{n} part', '{n} parts'),
    bag: counted('fr', '{n} sachet', '{n} sachets'),
    box: counted('fr', '{n} boîte', '{n} boîtes'),
    tray: counted('fr', '{n} plat', '{n} plats'),
  },
};

const isolated = (value: number) => `\u2066${value}\u2069`;

export function formatFoodAmount(lang: Locale, item: FoodItem, people: number): string {
  const { unit } = item;
  const amount = foodAmount(item, people);
  const written = (value: number) => {
    if (lang === 'ar') return isolated(value);
    return lang === 'en' ? String(value) : String(value).replace('.', ',');
  };
  const [litre, gram, kilo] = lang === 'ar' ? ['لتر', 'غرام', 'كيلو'] : ['l', 'g', 'kg'];
  if (unit === 'l') return `${written(amount)} ${litre}`;
  if (unit !== 'g') return units[lang][unit](amount, written(amount));
  return amount < 1000 ? `${written(amount)} ${gram}` : `${written(amount / 1000)} ${kilo}`;
}

const forPeople: Record<Exclude<Locale, 'ar'>, string> = {
  en: 'For {n} people',
  nl: 'Voor {n} personen',
  de: 'Für {n} Personen',
  fr: 'Pour {n} personnes',
};
const forPeopleInArabic = counted('ar', 'لشخص واحد', 'لشخصين', 'لـ {n} أشخاص', 'لـ {n} شخص');

export function formatFoodPeople(lang: Locale, people: number): string {
  const count = clampPeople(people);
  if (lang === 'ar') return forPeopleInArabic(count, isolated(count));
  return forPeople[lang].replace('{n}', String(count));
}

export function formatFoodHint(lang: Locale, item: FoodItem, people: number): string {
  return formatFoodPeople(lang, people) + colon(lang) + formatFoodAmount(lang, item, people);
}
