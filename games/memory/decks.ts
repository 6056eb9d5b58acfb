import type { ImageSourcePropType } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { avatars, icons } from '@/packages/ui/pictures';

import type { MemoryDeck } from './rules';

const occasions = 'nuvra bbq birthday cards eid engagement match ramadan';
const games =
  'who two xo memory proverb number write ludo domino chain yesno speed banned charades shedding ' +
  'challenge daily memory-solo';

const pictures: Record<MemoryDeck, readonly ImageSourcePropType[]> = {
  faces: avatars,
  occasions: occasions.split(' ').map((name) => icons[`tpl-${name}`]),
  games: games.split(' ').map((name) => icons[`game-${name}`]),
};

/** Returns a picture of the deck, or its first picture if there is none with this number. */
export function memoryDeckImages(deck: MemoryDeck, picture: number): ImageSourcePropType {
  return pictures[deck][picture] ?? pictures[deck][0];
}

/** Whether the deck's pictures are drawn round. */
export function memoryDeckRound(deck: MemoryDeck): boolean {
  return deck === 'faces';
}

export const memoryDeckCopy: Record<Locale, Record<MemoryDeck, string>> = {
  ar: { faces: 'وجوه', occasions: 'مناسبات', games: 'ألعاب' },
  en: { faces: 'Faces', occasions: 'Occasions', games: 'Games' },
  nl: { faces: 'Gezichten', occasions: 'Feestjes', games: 'Spellen' },
  de: { faces: 'Gesichter', occasions: 'Anlässe', games: 'Spiele' },
  fr: { faces: 'Visages', occasions: 'Occasions', games: 'Jeux' },
};
