/*
 * Joins two tables that share their keys into one catalogue of things to bring. The first table
 * gives the names in five languages, the second the picture, the unit, the amount per person and
 * the pack size. `itemOf` combines the two rows of an id, and `FOOD_ITEMS` keeps the results,
 * built once when the module loads, so both tables must be declared above it. The occasions refer
 * to items by id only. No amounts are worked out here: `foodAmount` in `food.ts` multiplies
 * `perPerson` by the head count and rounds it up to whole steps.
 */
import type { BringAppearance, CreateBringInput } from '@/contracts/bring';
import { byLocale, type Locale, type LocaleRow, type Template } from '@/contracts/locales';

/**
 * 'basic' is wider than bread and salads: it also takes main dishes and things nobody eats, such
 * as charcoal, candles, plates and napkins.
 */
type FoodCategory = 'sweet' | 'savory' | 'drink' | 'basic';
/**
 * `food-words.ts` has a phrase for each of these in each language, so a unit added here does not
 * compile until its words are added there.
 */
export type CountedUnit = 'piece' | 'slice' | 'bag' | 'box' | 'tray';

/**
 * An item with its two table rows merged. `id` is a plain string here, so looking the item up
 * again in `FOOD_ITEMS` needs a `FoodId` or a cast.
 */
export type FoodItem = {
  id: string;
  /**
   * Several items may share a picture: nuts and seeds both use 'nuts'. It also decides the
   * fallback icon, which `toBringInput` gets from `iconOf`.
   */
  appearance: BringAppearance;
  category: FoodCategory;
  /** Grams and litres are measured, the others counted. */
  unit: 'g' | 'l' | CountedUnit;
  /**
   * Counted in `unit`, and often a fraction, since one pack serves several people: 0.25 of a bag
   * means one bag for every four. It must use the same unit as `step`, because `foodAmount`
   * divides one by the other.
   */
  perPerson: number;
  /** Packs are bought whole: the amount is rounded up to a multiple of this. */
  step: number;
  /**
   * Copied unchanged into the input for the list. Juice, soft drinks, water and ice are 'open' in
   * the table below, the rest 'single'.
   */
  mode: CreateBringInput['mode'];
  /**
   * Not only for display: `isFoodOnList` compares a label with the names in all languages, so
   * changing a translation also changes which labels count as this item.
   */
  names: Record<Locale, string>;
};

/**
 * Each row runs Arabic, English, Dutch, German, French. Two names in the wrong order still
 * compile, as they are all strings, but would then appear in the wrong language. `satisfies`
 * checks the rows and yet keeps the exact keys, from which `FoodId` is made; a `Record<string,
 * LocaleRow>` annotation would turn that type into any string.
 */
const names = {
  nuts: ['مكسرات', 'Mixed nuts', 'Gemengde noten', 'Nussmischung', 'Fruits secs'],
  seeds: ['بزر', 'Roasted seeds', 'Geroosterde pitten', 'Geröstete Kerne', 'Graines grillées'],
  chips: ['شيبس', 'Crisps', 'Chips', 'Chips', 'Chips'],
  popcorn: ['بوشار', 'Popcorn', 'Popcorn', 'Popcorn', 'Pop-corn'],
  pizza: ['بيتزا', 'Pizza', 'Pizza', 'Pizza', 'Pizza'],
  pickles: [
    'مخلل وزيتون',
    'Pickles and olives',
    'Zuur en olijven',
    'Eingelegtes und Oliven',
    'Pickles et olives',
  ],
  fruit: ['فواكه', 'Fruit', 'Fruit', 'Obst', 'Fruits'],
  cake: ['كيكة', 'Cake', 'Taart', 'Kuchen', 'Gâteau'],
  chocolate: ['شوكولا', 'Chocolate', 'Chocolade', 'Schokolade', 'Chocolat'],
  knafeh: ['كنافة', 'Knafeh', 'Knafeh', 'Knafeh', 'Knafeh'],
  maamoul: ['معمول', 'Maamoul biscuits', 'Maamoul-koekjes', 'Maamoul-Gebäck', 'Biscuits maamoul'],
  qatayef: [
    'قطايف',
    'Qatayef pancakes',
    'Qatayef-pannenkoekjes',
    'Qatayef-Pfannkuchen',
    'Crêpes qatayef',
  ],
  dates: ['تمر', 'Dates', 'Dadels', 'Datteln', 'Dattes'],
  tea: ['شاي', 'Tea', 'Thee', 'Tee', 'Thé'],
  coffee: ['قهوة', 'Coffee', 'Koffie', 'Kaffee', 'Café'],
  juice: ['عصير', 'Juice', 'Sap', 'Saft', 'Jus'],
  soda: ['مشروبات غازية', 'Soft drinks', 'Frisdrank', 'Softdrinks', 'Sodas'],
  water: ['مياه', 'Water', 'Water', 'Wasser', 'Eau'],
  apricot: [
    'قمر الدين',
    'Apricot drink',
    'Abrikozendrank',
    'Aprikosengetränk',
    "Boisson à l'abricot",
  ],
  ice: ['ثلج', 'Ice', 'IJsblokjes', 'Eiswürfel', 'Glaçons'],
  bread: ['خبز', 'Bread', 'Brood', 'Brot', 'Pain'],
  salad: ['سلطة', 'Salad', 'Salade', 'Salat', 'Salade'],
  tabbouleh: ['تبولة', 'Tabbouleh', 'Tabouleh', 'Taboulé', 'Taboulé'],
  fattoush: ['فتوش', 'Fattoush', 'Fattoush', 'Fattoush', 'Fattouche'],
  hummus: ['حمص', 'Hummus', 'Hummus', 'Hummus', 'Houmous'],
  soup: ['شوربة عدس', 'Lentil soup', 'Linzensoep', 'Linsensuppe', 'Soupe de lentilles'],
  mansaf: ['منسف', 'Mansaf', 'Mansaf', 'Mansaf', 'Mansaf'],
  maqluba: ['مقلوبة', 'Maqluba', 'Maqluba', 'Maqluba', 'Maqlouba'],
  rice: ['رز', 'Rice', 'Rijst', 'Reis', 'Riz'],
  dolma: [
    'ورق عنب',
    'Stuffed vine leaves',
    'Gevulde druivenbladeren',
    'Gefüllte Weinblätter',
    'Feuilles de vigne farcies',
  ],
  roast: ['دجاج بالفرن', 'Roast chicken', 'Kip uit de oven', 'Ofenhähnchen', 'Poulet rôti'],
  meat: [
    'لحمة للشوي',
    'Meat for the grill',
    'Vlees voor de barbecue',
    'Grillfleisch',
    'Viande à griller',
  ],
  chicken: [
    'دجاج للشوي',
    'Chicken for the grill',
    'Kip voor de barbecue',
    'Grillhähnchen',
    'Poulet à griller',
  ],
  charcoal: ['فحم', 'Charcoal', 'Houtskool', 'Holzkohle', 'Charbon'],
  candles: ['شموع', 'Candles', 'Kaarsjes', 'Kerzen', 'Bougies'],
  plates: ['صحون', 'Plates', 'Borden', 'Teller', 'Assiettes'],
  cups: ['كاسات', 'Cups', 'Bekers', 'Becher', 'Gobelets'],
  tissues: ['مناديل', 'Napkins', 'Servetten', 'Servietten', 'Serviettes'],
} satisfies Record<string, LocaleRow>;

/**
 * Derived from the table, so a new row in `names` extends the type, and `amounts` must then get a
 * row as well.
 */
export type FoodId = keyof typeof names;

/**
 * `itemOf` reads these by position. `perPerson` and `step` are both numbers, so the compiler does
 * not notice when they are swapped.
 */
type Amount = [
  appearance: BringAppearance,
  category: FoodCategory,
  unit: FoodItem['unit'],
  perPerson: number,
  step: number,
  mode: FoodItem['mode'],
];

/**
 * The `Record` type demands exactly one row for each id in `names`. Small changes to a share can
 * move the point at which another pack is needed: with 0.34 of a pizza each, three people come to
 * 1.02 and get 2 pizzas, while 0.33 would give 0.99 and so 1. For roast chicken, four people need
 * 4 × 350 = 1400 g, which is 5.6 steps of 250 and becomes 6 steps, or 1500 g.
 */
const amounts: Record<FoodId, Amount> = {
  nuts: ['nuts', 'savory', 'g', 50, 250, 'single'],
  seeds: ['nuts', 'savory', 'g', 40, 250, 'single'],
  chips: ['snacks', 'savory', 'bag', 0.25, 1, 'single'],
  popcorn: ['snacks', 'savory', 'bag', 0.25, 1, 'single'],
  pizza: ['pizza', 'savory', 'piece', 0.34, 1, 'single'],
  pickles: ['salad', 'savory', 'g', 50, 250, 'single'],
  fruit: ['fruit', 'sweet', 'g', 250, 250, 'single'],
  cake: ['cake', 'sweet', 'slice', 1, 1, 'single'],
  chocolate: ['sweets', 'sweet', 'g', 40, 250, 'single'],
  knafeh: ['sweets', 'sweet', 'tray', 0.1, 1, 'single'],
  maamoul: ['sweets', 'sweet', 'piece', 3, 1, 'single'],
  qatayef: ['sweets', 'sweet', 'piece', 3, 1, 'single'],
  dates: ['fruit', 'sweet', 'g', 50, 250, 'single'],
  tea: ['tea', 'drink', 'box', 0.1, 1, 'single'],
  coffee: ['coffee', 'drink', 'g', 15, 250, 'single'],
  juice: ['juice', 'drink', 'l', 0.3, 0.5, 'open'],
  soda: ['juice', 'drink', 'l', 0.5, 0.5, 'open'],
  water: ['water', 'drink', 'l', 0.5, 0.5, 'open'],
  apricot: ['juice', 'drink', 'l', 0.25, 0.5, 'single'],
  ice: ['ice', 'drink', 'bag', 0.2, 1, 'open'],
  bread: ['bread', 'basic', 'bag', 0.2, 1, 'single'],
  salad: ['salad', 'basic', 'tray', 0.125, 1, 'single'],
  tabbouleh: ['tabbouleh', 'basic', 'tray', 0.125, 1, 'single'],
  fattoush: ['salad', 'basic', 'tray', 0.125, 1, 'single'],
  hummus: ['other', 'basic', 'g', 75, 250, 'single'],
  soup: ['other', 'basic', 'l', 0.3, 0.5, 'single'],
  mansaf: ['rice', 'basic', 'tray', 0.1, 1, 'single'],
  maqluba: ['rice', 'basic', 'tray', 0.125, 1, 'single'],
  rice: ['rice', 'basic', 'g', 125, 250, 'single'],
  dolma: ['other', 'basic', 'piece', 6, 1, 'single'],
  roast: ['chicken', 'basic', 'g', 350, 250, 'single'],
  meat: ['meat', 'basic', 'g', 250, 250, 'single'],
  chicken: ['chicken', 'basic', 'g', 200, 250, 'single'],
  charcoal: ['charcoal', 'basic', 'g', 300, 250, 'single'],
  candles: ['gift', 'basic', 'box', 0.05, 1, 'single'],
  plates: ['plates', 'basic', 'bag', 0.1, 1, 'single'],
  cups: ['cups', 'basic', 'bag', 0.1, 1, 'single'],
  tissues: ['tissues', 'basic', 'bag', 0.1, 1, 'single'],
};

/**
 * Needs an id that has a row in both tables, which `FoodId` guarantees. `byLocale` turns the row
 * of names into a record that can be read by language.
 */
const itemOf = (id: FoodId): FoodItem => {
  const [appearance, category, unit, perPerson, step, mode] = amounts[id];
  return { id, appearance, category, unit, perPerson, step, mode, names: byLocale(names[id]) };
};

/**
 * `Object.keys` and `Object.fromEntries` both lose the exact keys, hence the two casts; they hold
 * because the ids come straight from `names`. `suggestFood` hands out these same objects rather
 * than copies, so callers must not change them.
 */
export const FOOD_ITEMS = Object.fromEntries(
  (Object.keys(names) as FoodId[]).map((id) => [id, itemOf(id)]),
) as Record<FoodId, FoodItem>;

/** What to bring to each occasion, in the order in which it is suggested. */
export const FOOD_BY_OCCASION: Record<Template, readonly FoodId[]> = {
  nuvra: ['nuts', 'seeds', 'tea', 'coffee', 'fruit', 'cake', 'chips', 'juice'],
  cards: ['nuts', 'seeds', 'tea', 'coffee', 'chips', 'chocolate', 'soda', 'fruit'],
  match: ['popcorn', 'chips', 'soda', 'nuts', 'pizza', 'seeds', 'ice', 'water'],
  bbq: ['charcoal', 'meat', 'chicken', 'bread', 'salad', 'ice', 'hummus', 'soda', 'plates'],
  birthday: ['cake', 'candles', 'juice', 'chips', 'pizza', 'chocolate', 'cups', 'plates'],
  engagement: ['knafeh', 'chocolate', 'cake', 'fruit', 'juice', 'coffee', 'nuts', 'plates'],
  newyear: ['nuts', 'chips', 'cake', 'fruit', 'soda', 'pizza', 'chocolate', 'cups'],
  ramadan: ['dates', 'soup', 'fattoush', 'mansaf', 'apricot', 'qatayef', 'tea', 'water'],
  eid: ['maamoul', 'chocolate', 'coffee', 'nuts', 'fruit', 'juice', 'tea', 'cake'],
  christmas: ['roast', 'rice', 'salad', 'dolma', 'bread', 'cake', 'chocolate', 'juice'],
};
