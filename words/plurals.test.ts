/*
 * Checks the number words at the counts where their form changes, in Arabic, German and French.
 */
import { counted, countForm, pluralForm } from './plurals';

test('Arabic says one and two without a figure, and agrees with all other numbers', () => {
  const cards = counted('ar', 'ورقة وحدة', 'ورقتين', '{n} ورقات', '{n} ورقة');
  // Only 2 itself takes the dual: 102 leaves 2 after `% 100`, which is below 3, so it is "Many",
  // while 103 and 110 are "Few". The arrow function keeps the index that `map` passes out of the
  // optional `digits`.
  expect([0, 1, 2, 3, 10, 11, 100, 102, 103, 110, 111].map((count) => cards(count))).toEqual([
    '0 ورقة',
    'ورقة وحدة',
    'ورقتين',
    '3 ورقات',
    '10 ورقات',
    '11 ورقة',
    '100 ورقة',
    '102 ورقة',
    '103 ورقات',
    '110 ورقات',
    '111 ورقة',
  ]);
  expect([0, 1, 2, 10, 11].map(countForm)).toEqual(['Many', 'One', 'Two', 'Few', 'Many']);
});

test('below a figure, an Arabic word is in the plural from 2 to 10', () => {
  const word = (count: number) => pluralForm('ar', count, ['نقطة', 'نقاط']);
  // The sign is dropped first, so -2 takes the same form as 2.
  expect([-2, 0, 1, 2, 10, 11].map(word)).toEqual(['نقاط', 'نقطة', 'نقطة', 'نقاط', 'نقاط', 'نقطة']);
});

test('French has the singular for nothing, the other languages the plural', () => {
  const [german, french] = [
    counted('de', 'Noch {n} Karte', 'Noch {n} Karten'),
    counted('fr', 'Encore {n} carte', 'Encore {n} cartes'),
  ];
  expect([0, 1, 2].map((count) => german(count))).toEqual([
    'Noch 0 Karten',
    'Noch 1 Karte',
    'Noch 2 Karten',
  ]);
  expect([0, 1, 2].map((count) => french(count))).toEqual([
    'Encore 0 carte',
    'Encore 1 carte',
    'Encore 2 cartes',
  ]);
});
