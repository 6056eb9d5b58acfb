import type { Suit } from '@/cards/trick';
import type { SheetGame } from '@/contracts/results';
import type { TrixContract } from '@/contracts/table/trix';
import type { RulesOf } from '@/scorebook/engine/house-rules';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import type { CardAnswers } from './state';

type CardQuestion = 'Taker' | 'Holder' | 'Leader';

export type EntryStep =
  | 'contract'
  | 'typedPoints'
  | `king${CardQuestion}`
  | `queen${CardQuestion}:${Suit}`
  | 'queensCounts'
  | 'counts'
  | 'ladder'
  | 'bidder'
  | 'bid'
  | 'trump'
  | 'tricks'
  | 'bids'
  | 'taken'
  | 'wentOut'
  | 'points'
  | 'review';

export type EntryAction =
  | { type: 'back' | 'unplace' }
  | { type: 'contract'; contract: TrixContract }
  | { type: 'typed' | 'perQueen'; on: boolean }
  /** Answers the current question. */
  | { type: 'seat'; seat: number }
  | { type: 'holder'; seat: number | 'none' }
  | { type: 'count'; seat: number; value: number }
  /** The seat took all the cards or tricks that are left. */
  | { type: 'rest'; seat: number }
  | { type: 'place'; seat: number }
  | { type: 'points'; side: number; value: number | null }
  | { type: 'bid' | 'tricks'; value: number }
  | { type: 'trump'; suit: Suit | 'none' };

export type EntryQuestion<Entry> = {
  step: EntryStep;
  answered: boolean;
  /** The entry without this answer, for when the players go back to the question. */
  cleared: Entry;
  /** Returns the entry with a seat as the answer. Missing where the answer is something else. */
  seat?(seat: number): Entry;
  holder?(holder: CardAnswers['holder']): Entry;
};

export type SheetOf<Game extends SheetGame> = ScoreSheet & { rules: RulesOf<Game> };

/** How the rounds of a kind of game are entered. */
export type EntryForm<Entry, Sheet> = {
  start(sheet: Sheet): Entry;
  questions(sheet: Sheet, entry: Entry): EntryQuestion<Entry>[];
  /** Returns the entry after an action, or the very same entry when the action does not apply. */
  act(sheet: Sheet, entry: Entry, action: EntryAction): Entry;
  /**
   * Returns the round to record, once all questions are answered; null if the answers make no round
   * yet.
   */
  input(sheet: Sheet, entry: Entry): RoundInput | null;
};

export type Answers = (number | null)[];

export const UNANSWERED: Answers = [null, null, null, null];

export const orZero = (answers: Answers): number[] => answers.map((answer) => answer ?? 0);

export const sum = (answers: Answers): number =>
  orZero(answers).reduce((total, one) => total + one, 0);

export const replaceAt = <T>(list: readonly T[], index: number, value: T): T[] =>
  list.map((one, place) => (place === index ? value : one));
