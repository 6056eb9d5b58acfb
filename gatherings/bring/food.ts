import type { CreateBringInput } from '@/contracts/bring';
import type { Locale, Template } from '@/contracts/locales';

import { FOOD_BY_OCCASION, FOOD_ITEMS, type FoodItem } from './food-items';
import { iconOf } from './options';

/** Amounts are for 2 to 100 people, so a host without guests gets enough for two. */
export function clampPeople(people: number): number {
  return Number.isFinite(people) ? Math.min(100, Math.max(2, Math.round(people))) : 2;
}

export function foodAmount({ perPerson, step }: FoodItem, people: number): number {
  // The subtraction keeps rounding errors of fractions such as 0.1 from adding a whole pack.
  const steps = Math.max(1, Math.ceil((perPerson * clampPeople(people)) / step - 1e-9));
  return Math.round(steps * step * 100) / 100;
}

function folded(text: string): string {
  return text
    .normalize('NFKD')
    .replace(/[\u0300-\u036f\u064b-\u065f\u0670\u0640]/g, '')
    .replace(/[\u0623\u0625\u0622]/g, '\u0627')
    .replace(/\u0629(?=\s|$)/g, '\u0647')
    .toLowerCase()
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean)
    .map((word) => (word.length > 3 ? word.replace(/^\u0627\u0644/, '') : word))
    .join(' ');
}

/** A short name such as "ice" must be the whole label: "ice cream" is something else. */
const isShort = (name: string) => /^[a-z]{1,3}$/.test(name);

export function isFoodOnList({ names }: FoodItem, labels: readonly string[]): boolean {
  const known = Object.values(names).map(folded).filter(Boolean);
  return labels.map(folded).some((label) => {
    const isNamed = (name: string) =>
      isShort(name) ? label === name : ` ${label} `.includes(` ${name} `);
    return known.some(isNamed);
  });
}

type Wanted = { labels?: readonly string[]; limit?: number };

/** Returns what is usual for an occasion and not on the list yet. */
export function suggestFood(
  template: Template,
  { labels = [], limit = Infinity }: Wanted = {},
): FoodItem[] {
  return FOOD_BY_OCCASION[template]
    .map((id) => FOOD_ITEMS[id])
    .filter((item) => !isFoodOnList(item, labels))
    .slice(0, Math.max(0, limit));
}

export function toBringInput(
  { names, appearance, mode }: FoodItem,
  lang: Locale,
): CreateBringInput {
  return { label: names[lang], appearance, icon: iconOf(appearance), mode };
}
