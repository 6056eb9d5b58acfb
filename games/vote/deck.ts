import type { Locale } from '@/contracts/locales';
import { PACKS } from '@/games/packs/packs';
import type { QuestionPack } from '@/games/packs/question-pack';

import { CUSTOM_BASE, customIndices, type CustomQuestion } from './custom-questions';
import type { VoteState } from './state';
import { twoChoices } from './two-choices';

/** Each pack counts its questions from 0; what was asked is remembered for all of them together. */
const PACK_NUMBERS = 1000;

/** What a round can be dealt from: the pack's questions and the players' own. */
export function deckOf(
  { voteGame, voteLevel }: Pick<VoteState, 'voteGame' | 'voteLevel'>,
  pack: QuestionPack,
  lang: Locale,
  custom: readonly CustomQuestion[],
): number[] {
  const own = customIndices(custom, voteGame);
  if (voteGame === 'two') return [...twoChoices[lang].keys(), ...own];
  const first = PACKS.indexOf(pack) * PACK_NUMBERS;
  const places = pack.questions.flatMap(({ level }, place) =>
    level === voteLevel ? [first + place] : [],
  );
  return [...places, ...own];
}

/** The place of a dealt question in its own pack or list. */
export const questionOf = (dealt: number): number =>
  dealt < CUSTOM_BASE ? dealt % PACK_NUMBERS : dealt;
