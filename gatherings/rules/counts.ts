import type { Gathering } from '@/contracts/gathering';
import type { Guest } from '@/contracts/guest';
import { takesArabicPlural } from '@/packages/ui/plurals';

type CountForm = 'One' | 'Two' | 'Few' | 'Many';

/**
 * Returns which form of a word goes with a number. Arabic uses all four, the other languages only
 * singular and plural.
 */
export function countForm(count: number): CountForm {
  if (count === 1) return 'One';
  if (count === 2) return 'Two';
  return takesArabicPlural(count) ? 'Few' : 'Many';
}

type CountWords = Record<'comingNone' | `${'coming' | 'people' | 'kids'}${CountForm}`, string>;
type Party = Pick<Guest, 'adults' | 'kids'>;

function counted(words: CountWords, stem: 'coming' | 'people' | 'kids', count: number): string {
  return words[`${stem}${countForm(count)}`].replace('{n}', String(count));
}

function withKids(words: CountWords, people: string, kids: number): string {
  return kids > 0 ? `${people} · ${counted(words, 'kids', kids)}` : people;
}

/** Says how many people are coming to a gathering, children included. */
export function headcount(
  words: CountWords,
  { coming, adults, kids }: Gathering['counts'],
): string {
  if (coming <= 0) return words.comingNone;
  return withKids(words, counted(words, 'coming', adults + kids || coming), kids);
}

/** Says how many people a reply is for; an empty text for a single person. */
export function party(words: CountWords, { adults, kids }: Party): string {
  if (adults + kids <= 1) return '';
  return withKids(words, counted(words, 'people', adults + kids), kids);
}
