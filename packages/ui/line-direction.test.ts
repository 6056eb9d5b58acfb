import { fixLineDirection } from './line-direction';
import { formatSigned, leftToRight } from './numbers';
import { fill, isolate } from './text';

/** Makes the marks visible: "[" and "]" around a marked part, "‹" and "›" for a single one. */
const show = (text: unknown) =>
  String(text)
    .replace(/[\u2066-\u2068]/g, '[')
    .replace(/\u2069/g, ']')
    .replace(/\u200e/g, '›')
    .replace(/\u200f/g, '‹');

const scores = (...names: string[]) =>
  names.map((name, i) => `${isolate(name)} ${formatSigned(i)}`).join(' · ');

test.each([
  ['Arabic scores', scores('ليلى', 'Lina'), 'rtl', '‹‹ليلى‹ [0] · [Lina] [+1]'],
  ['the same without a direction', `نقاط ${scores('ليلى')}`, undefined, 'نقاط ‹ليلى‹ [0]'],
  ['English scores', scores('Lina', 'ليلى'), 'ltr', '›Lina› ›0› · [ليلى] ›+1›'],
  ['a name in two languages', isolate('Lina ليلى'), 'rtl', '‹[Lina ليلى]'],
  ['moves from left to right', leftToRight('24/برا  13/7'), 'rtl', '‹[24/برا  13/7]'],
  ['marks within marks', fill('{n} للبنت', { n: leftToRight('−25') }), 'rtl', '‹[›−25›] للبنت'],
  ['no Arabic', scores('Lina'), 'ltr', '[Lina] [0]'],
])('marks stand only around what runs against the text: %s', (_, text, direction, drawn) => {
  expect(show(fixLineDirection(text, direction))).toBe(drawn);
});
