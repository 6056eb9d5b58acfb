import { BRING_APPEARANCES, type BringAppearance, type BringIcon } from '@/contracts/bring';
import { byLocale, type Locale, type LocaleRow } from '@/contracts/locales';

/** A picture for an item on the list. An app that does not have it shows `icon` instead. */
export type BringOption = {
  id: BringAppearance;
  icon: BringIcon;
  names: Record<Locale, string>;
};

const looks: Record<BringAppearance, [icon: BringIcon, names: LocaleRow]> = {
  bread: ['bread', ['خبز', 'Bread', 'Brood', 'Brot', 'Pain']],
  cake: ['cake', ['كيكة', 'Cake', 'Taart', 'Kuchen', 'Gâteau']],
  coffee: ['coffee', ['قهوة', 'Coffee', 'Koffie', 'Kaffee', 'Café']],
  juice: ['juice', ['عصير', 'Juice', 'Sap', 'Saft', 'Jus']],
  nuts: ['nuts', ['مكسرات', 'Nuts', 'Noten', 'Nüsse', 'Noix']],
  tabbouleh: ['tabbouleh', ['تبولة', 'Tabbouleh', 'Tabouleh', 'Taboulé', 'Taboulé']],
  pizza: ['bread', ['بيتزا', 'Pizza', 'Pizza', 'Pizza', 'Pizza']],
  water: ['juice', ['مياه', 'Water', 'Water', 'Wasser', 'Eau']],
  tea: ['coffee', ['شاي', 'Tea', 'Thee', 'Tee', 'Thé']],
  fruit: ['nuts', ['فواكه', 'Fruit', 'Fruit', 'Obst', 'Fruits']],
  rice: ['bread', ['أرز', 'Rice', 'Rijst', 'Reis', 'Riz']],
  meat: ['bread', ['لحمة', 'Meat', 'Vlees', 'Fleisch', 'Viande']],
  chicken: ['bread', ['دجاج', 'Chicken', 'Kip', 'Hähnchen', 'Poulet']],
  fish: ['bread', ['سمك', 'Fish', 'Vis', 'Fisch', 'Poisson']],
  ice: ['juice', ['ثلج', 'Ice', 'IJs', 'Eiswürfel', 'Glaçons']],
  salad: ['tabbouleh', ['سلطة', 'Salad', 'Salade', 'Salat', 'Salade']],
  snacks: ['nuts', ['سناكات', 'Snacks', 'Snacks', 'Snacks', 'Snacks']],
  sweets: ['cake', ['حلويات', 'Sweets', 'Zoetigheid', 'Süßigkeiten', 'Douceurs']],
  plates: ['bread', ['صحون', 'Plates', 'Borden', 'Teller', 'Assiettes']],
  cups: ['juice', ['كاسات', 'Cups', 'Bekers', 'Becher', 'Gobelets']],
  tissues: ['bread', ['مناديل', 'Tissues', 'Servetten', 'Servietten', 'Serviettes']],
  charcoal: ['bread', ['فحم', 'Charcoal', 'Houtskool', 'Holzkohle', 'Charbon']],
  flowers: ['tabbouleh', ['ورد', 'Flowers', 'Bloemen', 'Blumen', 'Fleurs']],
  gift: ['cake', ['هدية', 'Gift', 'Cadeau', 'Geschenk', 'Cadeau']],
  other: ['cake', ['شي تاني', 'Something else', 'Iets anders', 'Etwas anderes', 'Autre chose']],
};

/** In the order of the picker. `suggestBringOption` takes the first one that fits. */
export const bringOptions: readonly BringOption[] = BRING_APPEARANCES.map((id) => {
  const [icon, names] = looks[id];
  return { id, icon, names: byLocale(names) };
});

export const otherOption = bringOptions.at(-1)!;

export const iconOf = (look: BringAppearance): BringIcon => looks[look][0];

/** Everyday Arabic words for some items, which do not contain the item's name above. */
const arabicSynonyms: Partial<Record<BringAppearance, string[]>> = {
  rice: ['رز'],
  meat: ['لحم', 'لحوم'],
  chicken: ['جاج', 'فروج'],
  ice: ['تلج'],
  cake: ['كيك', 'كاتو'],
  water: ['مي', 'مية', 'موية'],
};

const folded = (text: string) =>
  text
    .normalize('NFKD')
    .replace(/[\u0300-\u036f\u064b-\u065f]/g, '')
    .replace(/[\u0623\u0625\u0622]/g, '\u0627')
    .toLowerCase();

/** Guesses an item's picture from its label, in any of the app's languages; null if none fits. */
export function suggestBringOption(label: string): BringOption | null {
  const text = folded(label);
  const named = ({ names }: BringOption) =>
    Object.values(names).some((name) => text.includes(folded(name)));
  // These are compared as whole words, since short ones occur in others: "رز" (rice) in "كرز"
  // (cherries).
  const words = text.split(/[^\p{L}]+/u).map((word) => word.replace(/^ال/, ''));
  const called = ({ id }: BringOption) => arabicSynonyms[id]?.some((word) => words.includes(word));
  return bringOptions.find(named) ?? bringOptions.find(called) ?? null;
}
