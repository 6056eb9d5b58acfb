import { away } from './away';
import { mixed } from './mixed';
import { DEFAULT_PACK_ID, type QuestionPack } from './question-pack';
import { ramadan } from './ramadan';
import { secondgen } from './secondgen';
import { wedding } from './wedding';
import { whoAmongUs } from './who-among-us';

/**
 * A pack must never change its position: phones remember which questions they have asked by numbers
 * that depend on it (see `deckOf`).
 */
export const PACKS: readonly QuestionPack[] = [
  whoAmongUs,
  away,
  secondgen,
  mixed,
  ramadan,
  wedding,
];

export function packById(id: string): QuestionPack | null {
  return PACKS.find((pack) => pack.id === id) ?? null;
}

export function defaultPack(): QuestionPack {
  return packById(DEFAULT_PACK_ID) ?? PACKS[0]!;
}
