/*
 * Runs the amounts, their wording and the matching of labels against the real catalogue instead of
 * made-up items. A change to a share, a pack size or a name in `food-items.ts` can therefore
 * require new expectations here.
 */
import type { Locale, Template } from '@/contracts/locales';

import { isFoodOnList, suggestFood, toBringInput } from './food';
import { FOOD_ITEMS, type FoodId } from './food-items';
import { formatFoodAmount, formatFoodHint, formatFoodPeople } from './food-words';

test.each<[FoodId, number, Locale, string]>([
  ['nuts', 6, 'en', '500 g'],
  ['nuts', 6, 'ar', '\u2066500\u2069 غرام'],
  ['nuts', 25, 'en', '1.25 kg'],
  ['nuts', 25, 'fr', '1,25 kg'],
  ['nuts', 25, 'ar', '\u20661.25\u2069 كيلو'],
  ['juice', 5, 'en', '1.5 l'],
  ['juice', 5, 'de', '1,5 l'],
  ['pizza', 3, 'en', '2 pieces'],
  ['tea', 10, 'en', '1 box'],
  ['tea', 12, 'ar', 'علبتين'],
  ['cake', 5, 'ar', '\u20665\u2069 قطع'],
  ['cake', 12, 'ar', '\u206612\u2069 قطعة'],
  ['maamoul', 70, 'ar', '\u2066210\u2069 حبات'],
  ['candles', 20, 'ar', 'علبة وحدة'],
  ['bread', 2, 'ar', 'كيس واحد'],
])('%s for %i in %s: %s', (id, people, lang, amount) => {
  expect(formatFoodAmount(lang, FOOD_ITEMS[id], people)).toBe(amount);
});

// Covers both limits, a missing number and rounding: 2.5 becomes 3. The Arabic rows for 10 and 11
// lie on either side of a change of plural form.
test.each<[number, Locale, string]>([
  [1, 'en', 'For 2 people'],
  [NaN, 'ar', 'لشخصين'],
  [2.5, 'nl', 'Voor 3 personen'],
  [250, 'de', 'Für 100 Personen'],
  [10, 'ar', 'لـ\u206610\u2069 أشخاص'],
  [11, 'ar', 'لـ\u206611\u2069 شخص'],
])('a head count of %p in %s', (people, lang, phrase) => {
  expect(formatFoodPeople(lang, people)).toBe(phrase);
});

test('the French put a space before the colon', () => {
  expect(formatFoodHint('fr', FOOD_ITEMS.juice, 5)).toBe('Pour 5 personnes : 1,5 l');
});

// "Meat for the grill" is here because the French "Thé" without its accent is "the". Names of up
// to three Latin letters must be the whole label, which also rules out "Tea bags". Longer names
// may be one word among several, in any language, and accents, capitals and the Arabic article do
// not matter.
test.each<[FoodId, string, boolean]>([
  ['tea', 'Tea', true],
  ['tea', 'Tea bags', false],
  ['tea', 'Meat for the grill', false],
  ['tea', 'الشاي', true],
  ['tea', 'شاي أخضر', true],
  ['cake', 'أطيب كيكة', true],
  ['cake', 'كيكة، وعصير', false],
  ['fruit', 'fresh FRUITS', true],
  ['ice', 'Eiswurfel', true],
])('the suggestion %s is already on a list with "%s": %p', (id, label, found) => {
  expect(isFoodOnList(FOOD_ITEMS[id], [label])).toBe(found);
});

test('an occasion suggests what is not on its list yet', () => {
  const ids = (template: Template, labels: string[], limit?: number) =>
    suggestFood(template, { labels, limit }).map(({ id }) => id);
  // Charcoal is recognised by its Arabic name and salad by its French one. The limit counts after
  // they are removed, so four items still remain.
  expect(ids('bbq', ['فحم', 'Salade'], 4)).toEqual(['meat', 'chicken', 'bread', 'ice']);
  // A negative limit must count as 0: `slice(0, -1)` would return all but the last item.
  expect(ids('bbq', [], -1)).toEqual([]);
  // The icon differs from the appearance because the picture for water falls back to 'juice'.
  expect(toBringInput(FOOD_ITEMS.water, 'nl')).toEqual({
    label: 'Water',
    appearance: 'water',
    icon: 'juice',
    mode: 'open',
  });
});
