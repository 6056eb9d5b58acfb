/*
 * Writes amounts and head counts as text in the chosen language. `formatFoodHint` joins the
 * results of `formatFoodPeople` and `formatFoodAmount`. Both limit the head count through
 * `clampPeople`, so the number of people named is the number the amount was worked out for.
 * Counted phrases receive the number twice: as a value that selects the plural form, and as
 * written text that fills `{n}`.
 */
import type { Locale } from '@/contracts/locales';
import { leftToRight } from '@/packages/ui/numbers';
import { colon } from '@/packages/ui/text';
import { counted, type CountedText } from '@/words/plurals';

import { clampPeople, foodAmount } from './food';
import type { CountedUnit, FoodItem } from './food-items';

/**
 * The Arabic forms are for one, two, a few and many. The first two contain no `{n}`, as the word
 * itself says how many. The choice is not simply by size: 210 takes the same form as 10.
 */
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

/**
 * Arabic numbers are wrapped in direction marks, so that digits and decimal point keep their order
 * within right-to-left text. English keeps the point and the other languages get a comma.
 * Replacing the first point is enough, since no thousands separators are added.
 */
function writeNumber(lang: Locale, value: number): string {
  if (lang === 'ar') return leftToRight(value);
  return lang === 'en' ? String(value) : String(value).replace('.', ',');
}

/**
 * The head count may be raw input, as `foodAmount` limits it. For example, juice for 5 people is
 * 0.3 × 5 = 1.5, exactly three steps of 0.5, so English gives "1.5 l".
 */
export function formatFoodAmount(lang: Locale, item: FoodItem, people: number): string {
  const { unit } = item;
  const amount = foodAmount(item, people);
  const written = writeNumber(lang, amount);
  const [litre, gram, kilo] = lang === 'ar' ? ['لتر', 'غرام', 'كيلو'] : ['l', 'g', 'kg'];
  if (unit === 'l') return `${written} ${litre}`;
  // With 'l' and 'g' ruled out, the type of `unit` narrows to `CountedUnit`, so this lookup
  // compiles only after the check for litres.
  if (unit !== 'g') return units[lang][unit](amount, written);
  // From 1000 g on, the weight is shown in kilos: 750 stays "750 g", 1000 becomes "1 kg" and 1250
  // "1.25 kg". The number is written anew because `written` still holds the grams.
  return amount < 1000 ? `${written} ${gram}` : `${writeNumber(lang, amount / 1000)} ${kilo}`;
}

const forPeople: Record<Locale, CountedText> = {
  ar: counted('ar', 'لشخص واحد', 'لشخصين', 'لـ{n} أشخاص', 'لـ{n} شخص'),
  en: counted('en', 'For {n} person', 'For {n} people'),
  nl: counted('nl', 'Voor {n} persoon', 'Voor {n} personen'),
  de: counted('de', 'Für {n} Person', 'Für {n} Personen'),
  fr: counted('fr', 'Pour {n} personne', 'Pour {n} personnes'),
};

/**
 * Names the limited count, not the one passed in: 250 people become 100, and `NaN` becomes 2.
 */
export function formatFoodPeople(lang: Locale, people: number): string {
  const count = clampPeople(people);
  return forPeople[lang](count, writeNumber(lang, count));
}

export function formatFoodHint(lang: Locale, item: FoodItem, people: number): string {
  return formatFoodPeople(lang, people) + colon(lang) + formatFoodAmount(lang, item, people);
}
