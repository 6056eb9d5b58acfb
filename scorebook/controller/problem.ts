/*
 * Turns a refused or failed action into one `Problem`, and that into text in the players'
 * language.
 */
import type { Locale } from '@/contracts/locales';
import { fourSeats } from '@/scorebook/engine/games';
import type { RefusalReason } from '@/scorebook/engine/refusal';
import type { SetupRefusal } from '@/scorebook/engine/setup/create-sheet';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';
import { MAX_OPEN_SHEETS } from '@/scorebook/engine/storage/sheets';
import { scoreCopy } from '@/words/score/score-copy';

/** Why the players' last action failed. */
export type Problem =
  | RefusalReason
  | 'openFull'
  | 'saveFailed'
  | 'hallFailed'
  | 'undoFirst'
  | 'needFour'
  | 'needTwo'
  | 'teamsNeedFour'
  | 'startMissing';

export function problemText(problem: Problem, lang: Locale): string {
  const copy = scoreCopy[lang];
  // Refusals by the engine have their texts under `errors`, the other problems directly in the
  // copy. The casts rely on this check.
  if (problem in copy.errors) return copy.errors[problem as RefusalReason];
  const text = copy[problem as Exclude<Problem, RefusalReason>];
  return text.replace('{n}', String(MAX_OPEN_SHEETS));
}

export function setupProblem({ game }: SheetSetupState, refusal: SetupRefusal): Problem {
  switch (refusal) {
    case 'names':
    case 'players':
      // The names may be refused before a game is chosen. The seats of trix then decide the
      // message.
      return fourSeats(game ?? 'trix') ? 'needFour' : 'needTwo';
    case 'teams':
      return 'teamsNeedFour';
    case 'start':
      return 'startMissing';
    // Refusals without a message of their own share one.
    default:
      return 'shape';
  }
}
