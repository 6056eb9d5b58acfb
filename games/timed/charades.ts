/*
 * Joins the title tables of the languages into flat lists, one per language, and answers which
 * titles and categories can be offered. The lists are built once, when the module loads, and the
 * functions only read them. `freshTitles` keeps no record of its own: the caller passes in what
 * has been acted.
 */
import { byLocale, eachLocale, type Locale, type LocaleRow } from '@/contracts/locales';
import { isSameSpelling } from '@/contracts/names';

import { ar } from './titles/ar';
import { de } from './titles/de';
import { en, type CategoryId, type TitleTable } from './titles/en';
import { fr } from './titles/fr';
import { nl } from './titles/nl';

export type CharadesCategory = { id: CategoryId; name: Record<Locale, string> };

export type CharadesTitle = { id: string; category: CategoryId; title: string; hint: string };

const tables: Record<Locale, TitleTable> = { ar, en, nl, de, fr };

/**
 * The names follow the order of `LocaleRow`; the rows below run Arabic, English, Dutch, German,
 * French.
 */
const category = (id: CategoryId, ...names: LocaleRow): CharadesCategory => ({
  id,
  name: byLocale(names),
});

export const charadesCategories: readonly CharadesCategory[] = [
  category(
    'syrian-drama',
    'مسلسلات سورية',
    'Syrian series',
    'Syrische series',
    'Syrische Serien',
    'Séries syriennes',
  ),
  category(
    'egyptian-film',
    'أفلام مصرية',
    'Egyptian films',
    'Egyptische films',
    'Ägyptische Filme',
    'Films égyptiens',
  ),
  category(
    'turkish-dubbed',
    'تركي مدبلج',
    'Turkish series',
    'Turkse series',
    'Türkische Serien',
    'Séries turques',
  ),
  category('hollywood', 'هوليوود', 'Hollywood', 'Hollywood', 'Hollywood', 'Hollywood'),
  category('netflix', 'نتفلكس', 'Netflix', 'Netflix', 'Netflix', 'Netflix'),
  category('songs', 'أغاني', 'Songs', 'Liedjes', 'Lieder', 'Chansons'),
];

/**
 * The order is that of `charadesCategories`, then of the ids in each table. A category that a
 * table lacks adds nothing.
 */
export const charadesTitles: Record<Locale, readonly CharadesTitle[]> = eachLocale((lang) =>
  charadesCategories.flatMap(({ id: category }) =>
    Object.entries(tables[lang][category] ?? {}).map(([id, [title, hint]]) => ({
      id,
      category,
      title,
      hint,
    })),
  ),
);

/**
 * Returns the titles of a category, or of all, that were used least often, so that a used one is
 * drawn again only after all others.
 */
export function freshTitles(
  lang: Locale,
  acted: readonly string[],
  category?: CategoryId,
): CharadesTitle[] {
  const titles = charadesTitles[lang].filter((title) => !category || title.category === category);
  const timesActed = ({ title }: CharadesTitle) =>
    acted.filter((secret) => isSameSpelling(secret, title)).length;
  // If three titles were acted 1, 1 and 0 times, only the third is returned; once all stand at 1,
  // all three are. Without titles the minimum is Infinity and the result is empty.
  const fewest = Math.min(...titles.map(timesActed));
  return titles.filter((title) => timesActed(title) === fewest);
}

/** Returns the categories that have titles in a language. */
export function charadesCategoriesFor(lang: Locale): CategoryId[] {
  return charadesCategories.map(({ id }) => id).filter((id) => tables[lang][id]);
}

export function charadesCategoryName(lang: Locale, id: CategoryId): string {
  const found = charadesCategories.find((category) => category.id === id);
  // `find` can come back empty as far as the types know, so a missing id fails here with a clear
  // message.
  if (!found) throw new Error('unknown charades category');
  return found.name[lang];
}
