import type { Locale } from '@/contracts/locales';

type Latin = Exclude<Locale, 'ar'>;

/** A word for one thing and for several, such as "point" and "points". */
export type PluralForms = readonly [one: string, several: string];

/** What the names of counted texts end with, such as `tricksOne` and `tricksFew`. */
export type CountForm = 'One' | 'Two' | 'Few' | 'Many';

/**
 * Returns which form of a text goes with a number. Only Arabic uses all four: it has a dual, a
 * plural after 3 to 10 (also after 103 to 110), and the singular after all other numbers.
 */
export function countForm(count: number): CountForm {
  if (count === 1) return 'One';
  if (count === 2) return 'Two';
  return count % 100 >= 3 && count % 100 <= 10 ? 'Few' : 'Many';
}

/**
 * Returns the form of a word that stands beside or below a figure. In a sentence, use `counted`:
 * Arabic has no figure for one and two there.
 */
export function pluralForm(lang: Locale, count: number, [one, several]: PluralForms): string {
  const size = Math.abs(count);
  if (lang === 'fr') return size < 2 ? one : several;
  if (lang !== 'ar') return size === 1 ? one : several;
  return ['Two', 'Few'].includes(countForm(size)) ? several : one;
}

type WithNumber = `${string}{n}${string}`;
type CountedForms = Record<Latin, readonly [one: string, several: WithNumber]> & {
  ar: readonly [one: string, two: string, few: WithNumber, many: WithNumber];
};

/** Writes a number with its word. `digits` is the number as it is shown. */
export type CountedText = (count: number, digits?: string) => string;

/**
 * Returns a function that writes a number with its word. "{n}" in a form stands for the number;
 * Arabic says one and two without it: "ورقة وحدة", "ورقتين", "{n} ورقات", "{n} ورقة".
 */
export function counted<Lang extends Locale>(
  lang: Lang,
  ...forms: CountedForms[Lang]
): CountedText {
  const [one, two, few = two, many = two] = forms;
  return (count, digits = String(count)) => {
    const form =
      lang === 'ar'
        ? { One: one, Two: two, Few: few, Many: many }[countForm(count)]
        : pluralForm(lang, count, [one, two]);
    return form.replace('{n}', digits);
  };
}
