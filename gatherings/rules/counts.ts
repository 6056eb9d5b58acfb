import type { Gathering } from '@/contracts/gathering';
import type { Guest } from '@/contracts/guest';
import { type CountForm, countForm } from '@/words/plurals';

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
