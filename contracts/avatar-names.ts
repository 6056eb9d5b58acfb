export type Presentation = 'masculine' | 'feminine' | 'unrestricted';
type NameTable = Record<Presentation, readonly string[]>;
export type KnownName = { key: string; presentation: Presentation };

/**
 * Common first names, each with its spellings separated by "|". All spellings share the first one
 * as their key.
 */
export const AVATAR_NAMES: NameTable = {
  masculine: [
    'ahmad|أحمد|ahmed|achmed',
    'mohammad|محمد|mohammed|mohamed|muhammad|mohamad',
    'mahmoud|محمود|mahmud',
    'mustafa|مصطفى|mostafa|moustafa',
    'omar|عمر|umar',
    'ali|علي',
    'hasan|حسن|hassan',
    'hussein|حسين|hussain|husein|hossein',
    'khaled|خالد|khalid|chaled',
    'ibrahim|إبراهيم|ebrahim|brahim',
    'yousef|يوسف|youssef|yusuf|yusef|joseph',
    'abdullah|عبد الله|عبدالله|abdallah',
    'abdulrahman|عبد الرحمن|عبدالرحمن|abdul rahman|abdel rahman|abd al rahman',
    'noureddine|نور الدين|nour eddine|nur al din|nureddin',
    'karim|كريم|kareem',
    'samir|سمير|sameer',
    'sami|سامي|samy',
    'rami|رامي|ramy',
    'ziad|زياد|ziyad',
    'tarek|طارق|tariq|tarik',
    'fadi|فادي|fady',
    'fares|فارس|faris',
    'majed|ماجد|majid',
    'nabil|نبيل',
    'bilal|بلال',
    'george|جورج|georges',
    'elias|إلياس',
    'anas|أنس',
    'hadi|هادي',
    'jamal|جمال',
    'wael|وائل',
    'walid|وليد|waleed',
    'salim|سليم|saleem',
    'hisham|هشام|hicham',
    'imad|عماد|emad',
    'marwan|مروان',
    'firas|فراس|feras',
    'basel|باسل|bassel',
    'ayman|أيمن',
    'amer|عامر',
  ],
  feminine: [
    'fatima|فاطمة|fatma|fatme|fatimah',
    'maryam|مريم|mariam|miriam',
    'sara|سارة|sarah',
    'lina|لينا|leena',
    'layla|ليلى|laila|leila|leyla',
    'salma|سلمى|selma',
    'huda|هدى|hoda|houda',
    'nadine|نادين|nadin',
    'lubna|لبنى|loubna|lobna',
    'farah|فرح',
    'rana|رنا',
    'rima|ريما|reema',
    'dima|ديما|deema',
    'hala|هلا|هالة',
    'maya|مايا|maia',
    'yasmin|ياسمين|yasmine|yasmeen|jasmin|jasmine',
    'aisha|عائشة|aicha|aysha',
    'khadija|خديجة|khadeeja',
    'zeinab|زينب|zainab|zaynab|zeineb',
    'amira|أميرة|ameera',
    'samira|سميرة|sameera',
    'rasha|رشا',
    'reem|ريم|rim',
    'abeer|عبير|abir',
    'hanan|حنان|hanane',
    'iman|إيمان|eman',
    'suad|سعاد|souad',
    'nisreen|نسرين|nisrine',
    'dalal|دلال',
  ],
  // Names that people give to sons and daughters alike.
  unrestricted: [
    'nour|نور|noor|nur',
    'jihad|جهاد|jehad',
    'ihsan|إحسان|ehsan',
    'islam|إسلام|eslam',
    'nidal|نضال|nedal',
    'salam|سلام|salaam',
    'joud|جود|jood',
    'shams|شمس|chams',
    'hikmat|حكمت|hekmat',
    'ismat|عصمت|esmat',
    'raja|رجاء|rajaa',
    'nihad|نهاد|nehad',
    'alaa|علاء|ala',
    'sabah|صباح',
  ],
};

/** Brings a name into one form, however a phone writes its letters. */
export function normalizeAvatarName(name: string): string {
  return (
    name
      .normalize('NFKD')
      .toLowerCase()
      // Removes accents, short vowels, and the hamza, which NFKD has split from its letter.
      .replace(/\p{M}/gu, '')
      // Removes joiners, direction marks, and the strokes that stretch Arabic words.
      .replace(/[\u0640\u200c-\u200f\u202a-\u202e\u2066-\u2069]/g, '')
      .replace(/\u0671/g, '\u0627')
      .replace(/\u0649/g, '\u064a')
      .replace(/[-\u2019']/g, ' ')
      .replace(/\s+/g, ' ')
      .trim()
  );
}

/** Maps every spelling to its name. Throws for a spelling that stands in the table twice. */
export function indexAvatarNames(table: NameTable): ReadonlyMap<string, KnownName> {
  const index = new Map<string, KnownName>();
  for (const presentation of ['masculine', 'feminine', 'unrestricted'] as const) {
    for (const spellings of table[presentation].map((entry) => entry.split('|'))) {
      for (const spelling of spellings.map(normalizeAvatarName)) {
        if (index.has(spelling)) throw new Error(`Duplicate avatar name alias: ${spelling}`);
        index.set(spelling, { key: spellings[0]!, presentation });
      }
    }
  }
  return index;
}

const known = indexAvatarNames(AVATAR_NAMES);
const LONGEST_NAME = 4;

/**
 * Finds the longest known name that the typed one begins with, as people add family names and
 * nicknames.
 */
export function knownAvatarName(name: string): KnownName | undefined {
  const words = normalizeAvatarName(name).split(' ').slice(0, LONGEST_NAME);
  return words
    .map((_, rest) => known.get(words.slice(0, words.length - rest).join(' ')))
    .find(Boolean);
}

/** Returns a key that is the same for all spellings of a known name. */
export function avatarNameKey(name: string): string {
  return knownAvatarName(name)?.key ?? normalizeAvatarName(name);
}
