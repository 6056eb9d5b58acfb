/*
 * Turns the picture numbers on the cards into images, and names the decks for the setup. The rules
 * deal from `DECK_SIZES` without seeing these lists, so the length of each list has to equal its
 * number there.
 */
import type { ImageSourcePropType } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { avatars, icons } from '@/packages/ui/pictures';

import type { MemoryDeck } from './rules';

/**
 * The place in this list is the picture's number on a card. A name added here is not dealt until
 * `DECK_SIZES.occasions` grows with it.
 */
const occasions = [
  'tpl-nuvra',
  'tpl-bbq',
  'tpl-birthday',
  'tpl-cards',
  'tpl-eid',
  'tpl-engagement',
  'tpl-match',
  'tpl-ramadan',
] as const;
/**
 * These 18 names match `DECK_SIZES.games`; the first also stands for the deck in the setup.
 */
const games = [
  'game-who',
  'game-two',
  'game-xo',
  'game-memory',
  'game-proverb',
  'game-number',
  'game-write',
  'game-ludo',
  'game-domino',
  'game-chain',
  'game-yesno',
  'game-speed',
  'game-banned',
  'game-charades',
  'game-shedding',
  'game-challenge',
  'game-daily',
  'game-memory-solo',
] as const;

/**
 * `faces` takes the whole list of avatars, so an avatar added there makes this deck longer than
 * the 42 in the rules.
 */
const pictures: Record<MemoryDeck, readonly ImageSourcePropType[]> = {
  faces: avatars,
  occasions: occasions.map((name) => icons[name]),
  games: games.map((name) => icons[name]),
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
