/*
 * Supplies the German store texts in the shape that the English file defines. A missing or
 * misspelt key is therefore a type error, while a wrong text is not.
 */
import type { StoreWords } from './en';

/**
 * The names in braces, such as {n} and {total}, are the same as in the English texts and must not
 * be translated. The frame names are matched by position: the first is Coral in English, the last
 * is Berry. Their type is a plain list, so the compiler does not notice one that is missing or
 * swapped.
 */
export const de: StoreWords = {
  categories: {
    sets: 'Tischsets',
    backs: 'Kartenrücken',
    frames: 'Rahmen',
    emotes: 'Emoji',
    packs: 'Fragenpakete',
  },
  categoriesLabel: 'Bereiche im Laden',
  isNew: 'Neu',
  seeSet: 'Ganzes Set ansehen',
  owned: 'Gehört dir ✓',
  soon: 'Bald',
  withSet: 'Mit seinem Set',
  backsNote:
    'Ein Kartenrücken gehört zu seinem Set, und der Gastgeber wählt das Set für den ganzen Tisch.',
  frameNames: ['Koralle', 'Minze', 'Nachtblau', 'Bernstein', 'Violett', 'Beere'],
  yourFrame: 'Dein Rahmen',
  framesNote: 'Alle Rahmen gehören dir gratis. Wechseln mit ⚙ auf der Seite „Ich“.',
  emotesTitle: 'Tischsprüche',
  emotesNote:
    'Schnelle Sprüche und Emoji für den Tisch, gratis. Sie sind fertig und kommen bald an die Online-Tische.',
  rule: 'Keine Fantasiewährung und keine Lootboxen. Ein Set ändert nur das Aussehen und hilft nie beim Gewinnen.',
  level: 'Level',
  compare: 'Mit Klassisch vergleichen',
  compareValue: '{n} % des Sets sichtbar',
  tryTrick: 'Stich ausprobieren ✨',
  switcher: 'Set wechseln',
  playFull: 'An einem vollen Tisch spielen',
  yourTable: 'Jetzt dein Tischdesign',
  partsShared: {
    back: 'Für den ganzen Tisch',
    face: 'Genauso klar, neuer Stil',
    plate: 'Auf jedem Platz',
  },
  gallery: 'Tisch-Sets, wischen für mehr',
  pageOf: '{n} von {total}',
  featured: 'Ausgewähltes Set',
  allSets: 'Alle Sets',
  dragHint: 'Zur Seite ziehen oder auf den Tisch tippen zum Wechseln',
};
