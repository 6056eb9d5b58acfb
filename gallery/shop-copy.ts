/*
 * Holds the wording for a single table set in the five languages of the app, as plain data.
 * Components pick a language first and then a text, or a part or rarity by its id, as in
 * `shopWords.en.rarity.epic`, which is “Epic”. The Record types demand a complete entry for every
 * locale, so a text missing in one language is a compile error and no fallback is needed at run
 * time.
 */
import type { Locale } from '@/contracts/locales';
import type { Rarity } from '@/table/themes/theme';

import type { SetPart } from './set-parts';

/**
 * `back` here is the label that leads back to the shop; the back of a card is `parts.back`. In the
 * Arabic `seats`, the guest numbers stand between the characters U+2066 and U+2069, which isolate
 * them as left-to-right text, so that they do not disturb the order of the words around them.
 */
type ShopWords = Record<'includes' | 'before' | 'after' | 'back' | 'host' | 'wideFree', string> & {
  /**
   * The names on the previewed table: the player, their partner, and the players on the left and
   * right.
   */
  seats: readonly [string, string, string, string];
  /**
   * Keyed by `SetPart`, so a part added to that type must be named in all languages before the
   * code compiles.
   */
  parts: Record<SetPart, string>;
  /**
   * The keys are the ids that a theme carries in its `rarity`; only the values are shown.
   * BackShelf puts the word before its own note, and ThemeShelf shows it beside a coloured dot, so
   * a short word suits both. Screen readers get it as well, as part of the label of each button.
   */
  rarity: Record<Rarity, string>;
};

/**
 * Texts about a single table set: its parts, its rarity and the comparison with the classic table.
 */
export const shopWords: Record<Locale, ShopWords> = {
  ar: {
    includes: 'الطقم فيه',
    before: 'قبل',
    after: 'بعد',
    back: 'رجوع للمتجر',
    host: 'الثيم الشخصي بينحفظ؛ ثيم المضيف بيظل ظاهر للكل بالطاولة المشتركة.',
    wideFree: 'مجاني دائمًا · إلك بس',
    seats: ['إنت', 'شريكك', 'ضيف \u20661\u2069', 'ضيف \u20662\u2069'],
    parts: {
      felt: 'اللبّاد',
      rim: 'الإطار',
      room: 'الجو',
      back: 'ظهر الورق',
      face: 'وجه الورق',
      plate: 'لوحة الاسم',
      ambience: 'حركة الجو',
      win: 'أثر اللطش',
    },
    rarity: { basic: 'أساسي', rare: 'نادر', epic: 'ملحمي', legend: 'أسطوري' },
  },
  en: {
    includes: 'The set includes',
    before: 'Before',
    after: 'After',
    back: 'Back to the shop',
    host: 'Saved for you; everyone still sees the host’s theme at a shared table.',
    wideFree: 'Always free · just for you',
    seats: ['You', 'Partner', 'Guest 1', 'Guest 2'],
    parts: {
      felt: 'Felt',
      rim: 'Rim',
      room: 'Room',
      back: 'Card back',
      face: 'Card face',
      plate: 'Name plate',
      ambience: 'Ambience',
      win: 'Trick effect',
    },
    rarity: { basic: 'Basic', rare: 'Rare', epic: 'Epic', legend: 'Legendary' },
  },
  nl: {
    includes: 'In de set',
    before: 'Voor',
    after: 'Na',
    back: 'Terug naar de winkel',
    host: 'Voor jou opgeslagen; aan een gedeelde tafel ziet iedereen het thema van de host.',
    wideFree: 'Altijd gratis · alleen voor jou',
    seats: ['Jij', 'Partner', 'Gast 1', 'Gast 2'],
    parts: {
      felt: 'Laken',
      rim: 'Rand',
      room: 'Kamer',
      back: 'Kaartachterkant',
      face: 'Kaartvoorkant',
      plate: 'Naamplaat',
      ambience: 'Sfeer',
      win: 'Slageffect',
    },
    rarity: { basic: 'Basis', rare: 'Zeldzaam', epic: 'Episch', legend: 'Legendarisch' },
  },
  de: {
    includes: 'Im Set enthalten',
    before: 'Vorher',
    after: 'Nachher',
    back: 'Zurück zum Laden',
    host: 'Für dich gespeichert; am gemeinsamen Tisch sehen alle das Design des Gastgebers.',
    wideFree: 'Immer gratis · nur für dich',
    seats: ['Du', 'Partner', 'Gast 1', 'Gast 2'],
    parts: {
      felt: 'Filz',
      rim: 'Rand',
      room: 'Raum',
      back: 'Rückseite',
      face: 'Vorderseite',
      plate: 'Namensschild',
      ambience: 'Atmosphäre',
      win: 'Sticheffekt',
    },
    rarity: { basic: 'Basis', rare: 'Selten', epic: 'Episch', legend: 'Legendär' },
  },
  fr: {
    includes: 'Dans le set',
    before: 'Avant',
    after: 'Après',
    back: 'Retour à la boutique',
    host: 'Enregistré pour toi ; à une table partagée, tout le monde voit le thème de l’hôte.',
    wideFree: 'Toujours gratuit · juste pour toi',
    seats: ['Toi', 'Partenaire', 'Invité 1', 'Invité 2'],
    parts: {
      felt: 'Tapis',
      rim: 'Bordure',
      room: 'Pièce',
      back: 'Dos',
      face: 'Face',
      plate: 'Plaque de nom',
      ambience: 'Ambiance',
      win: 'Effet de pli',
    },
    rarity: { basic: 'Base', rare: 'Rare', epic: 'Épique', legend: 'Légendaire' },
  },
};
