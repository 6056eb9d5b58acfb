import type { Locale } from '@/contracts/locales';
import { PACKS } from '@/games/packs/packs';
import type { QuestionPack } from '@/games/packs/question-pack';

import { CUSTOM_BASE, customIndices, type CustomQuestion } from './custom-questions';
import type { VoteState } from './state';
import { twoChoices } from './two-choices';

/**
 * The first number of each pack is a multiple of this. Packs must not share numbers, because the
 * questions already asked are remembered in one list for all packs.
 */
const PACK_NUMBER_RANGE = 1000;

/**
 * Returns the numbers of the questions from which a round can be drawn: those of the app and the
 * players' own.
 */
export function deckOf(
  { voteGame, voteLevel }: Pick<VoteState, 'voteGame' | 'voteLevel'>,
  pack: QuestionPack,
  lang: Locale,
  custom: readonly CustomQuestion[],
): number[] {
  const own = customIndices(custom, voteGame);
  if (voteGame === 'two') return [...twoChoices[lang].keys(), ...own];
  const first = PACKS.indexOf(pack) * PACK_NUMBER_RANGE;
  const places = pack.questions.flatMap(({ level }, place) =>
    level === voteLevel ? [first + place] : [],
  );
  return [...places, ...own];
}

/** Returns the position of a question in its own pack; custom questions keep their number. */
export const positionInPack = (dealt: number): number =>
  dealt < CUSTOM_BASE ? dealt % PACK_NUMBER_RANGE : dealt;
