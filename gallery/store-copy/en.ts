/*
 * Defines which texts the store needs and gives them in English. The other languages import the
 * type from here, so a text that is added to it has to be translated everywhere before the code
 * compiles.
 */
import type { StoreCategory } from '@/gallery/categories';
import type { SetPart } from '@/gallery/set-parts';

/**
 * These keys hold one plain string each. Texts that come in groups or lists are added in
 * `StoreWords` instead.
 */
type Key =
  | 'categoriesLabel'
  | 'isNew'
  | 'seeSet'
  | 'owned'
  | 'soon'
  | 'withSet'
  | 'backsNote'
  | 'yourFrame'
  | 'framesNote'
  | 'emotesTitle'
  | 'emotesNote'
  | 'rule'
  | 'level'
  | 'compare'
  | 'compareValue'
  | 'tryTrick'
  | 'switcher'
  | 'playFull'
  | 'yourTable'
  | 'gallery'
  | 'pageOf'
  | 'featured'
  | 'allSets'
  | 'dragHint';

/**
 * The intersection demands both halves: a string for each `Key`, and the nested groups below.
 */
export type StoreWords = Record<Key, string> & {
  /**
   * Keyed by the store's own category type, so a new category cannot be left without a name.
   */
  categories: Record<StoreCategory, string>;
  /** The names of the frame colours, in the order of `PROFILE_FRAMES`. */
  frameNames: readonly string[];
  /** The descriptions that are the same for every set. `ThemeStory` describes the other parts. */
  partsShared: Record<Extract<SetPart, 'back' | 'face' | 'plate'>, string>;
};

/**
 * Texts with braces are templates: `compareValue` with 60 for {n} reads “60% of the set shown”. A
 * renamed placeholder has to change in every language and where it is filled.
 */
export const en: StoreWords = {
  categories: {
    sets: 'Table sets',
    backs: 'Card backs',
    frames: 'Frames',
    emotes: 'Emoji',
    packs: 'Question packs',
  },
  categoriesLabel: 'Shop sections',
  isNew: 'New',
  seeSet: 'See the full set',
  owned: 'Yours ✓',
  soon: 'Soon',
  withSet: 'With its set',
  backsNote: 'A card back comes with its set, and the host picks the set for the whole table.',
  frameNames: ['Coral', 'Mint', 'Night blue', 'Amber', 'Violet', 'Berry'],
  yourFrame: 'Your frame',
  framesNote: 'Every frame is yours for free. Change yours with ⚙ on the “Me” page.',
  emotesTitle: 'Table talk',
  emotesNote:
    'Quick phrases and emoji for the table, free. They are ready and reach online tables soon.',
  rule: 'No fake coins and no loot boxes. A set changes the look only and never helps you win.',
  level: 'Level',
  compare: 'Compare with Classic',
  compareValue: '{n}% of the set shown',
  tryTrick: 'Try a trick ✨',
  switcher: 'Switch set',
  playFull: 'Play it on a full table',
  yourTable: 'Your table theme now',
  partsShared: {
    back: 'For the whole table',
    face: 'Same clarity, new style',
    plate: 'On every seat',
  },
  gallery: 'Table sets, swipe for more',
  pageOf: '{n} of {total}',
  featured: 'Featured set',
  allSets: 'All sets',
  dragHint: 'Drag sideways, or tap the table to switch',
};
