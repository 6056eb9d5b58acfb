import { isSameList } from '@/games/session/same-list';
import { isSeatOf } from '@/scorebook/engine/checks';
import type { SheetDraft } from '@/scorebook/engine/draft';
import { GAME_SHAPES, type GameShape } from '@/scorebook/engine/games';
import { nextUp } from '@/scorebook/engine/progress/turn';
import { isTrixRound, type RoundInput, type SheetRound } from '@/scorebook/engine/round';
import { freeSides, type ScoreSheet } from '@/scorebook/engine/sheet';

import type { EntryAction, EntryForm, EntryStep } from './form';
import { fortyOneForm } from './fortyone';
import { freeForm } from './free';
import { roundEntry, type RoundEntryState } from './state';
import { tarneebForm } from './tarneeb';
import { trixEntryOf, trixForm } from './trix';

const forms: Record<GameShape['entry'], EntryForm<RoundEntryState, ScoreSheet>> = {
  trix: trixForm,
  tarneeb: tarneebForm,
  fortyone: fortyOneForm,
  free: freeForm,
};

export const startEntry = (sheet: ScoreSheet): RoundEntryState =>
  forms[GAME_SHAPES[sheet.game].entry].start(sheet);

export const entryEmpty = (sheet: ScoreSheet, entry: RoundEntryState): boolean =>
  JSON.stringify(entry) === JSON.stringify(startEntry(sheet));

const questionsOf = (sheet: ScoreSheet, entry: RoundEntryState) =>
  forms[entry.kind].questions(sheet, entry);

export const stepsFor = (sheet: ScoreSheet, entry: RoundEntryState): EntryStep[] => [
  ...questionsOf(sheet, entry).map(({ step }) => step),
  'review',
];

/** The first question without an answer, or the review when all are answered. */
export const currentStep = (sheet: ScoreSheet, entry: RoundEntryState): EntryStep =>
  questionsOf(sheet, entry).find(({ answered }) => !answered)?.step ?? 'review';

/** The entry after one tap, or the very same entry when the tap does not apply. */
export function entryReducer(
  sheet: ScoreSheet,
  entry: RoundEntryState,
  action: EntryAction,
): RoundEntryState {
  const questions = questionsOf(sheet, entry);
  const open = questions.findIndex(({ answered }) => !answered);
  switch (action.type) {
    case 'back': {
      const last = questions[(open < 0 ? questions.length : open) - 1];
      return last?.cleared ?? entry;
    }
    case 'seat':
      if (!isSeatOf(action.seat, sheet.players.length)) return entry;
      return questions[open]?.seat?.(action.seat) ?? entry;
    case 'holder': {
      const { seat } = action;
      if (seat !== 'none' && !isSeatOf(seat, sheet.players.length)) return entry;
      return questions[open]?.holder?.(seat) ?? entry;
    }
    default:
      return forms[entry.kind].act(sheet, entry, action);
  }
}

/** The round that an entry records; null while its answers make no round yet. */
export const entryInput = (sheet: ScoreSheet, entry: RoundEntryState): RoundInput | null =>
  currentStep(sheet, entry) === 'review' ? forms[entry.kind].input(sheet, entry) : null;

/**
 * Returns the answers that led to a recorded round, so that they can be corrected; null for a
 * redeal.
 */
export function entryFromRound(sheet: ScoreSheet, round: SheetRound): RoundEntryState | null {
  if (isTrixRound(round)) {
    return sheet.rules.game === 'trix' ? trixEntryOf(sheet.rules, round) : null;
  }
  switch (round.kind) {
    case 'tarneeb': {
      const { bidder, bid, trump, bidderTeamTricks: tricks } = round.facts;
      return { kind: 'tarneeb', bidder, bid, trump, tricks };
    }
    case 'fortyone':
      return { kind: 'fortyone', phase: 'taken', ...round.facts, auto: null };
    case 'free': {
      const { points, wentOut = null } = round.facts;
      return { kind: 'free', wentOut, points };
    }
    case 'redeal':
      return null;
  }
}

/**
 * Returns the answers about the current round that were saved with its sheet; null if there are
 * none, or if they do not fit the sheet.
 */
export function restoreEntry(sheet: ScoreSheet, draft: SheetDraft | null): RoundEntryState | null {
  const { data: entry } = roundEntry.safeParse(draft?.facts);
  return entry && belongs(sheet, entry) ? entry : null;
}

function belongs(sheet: ScoreSheet, entry: RoundEntryState): boolean {
  if (entry.kind !== GAME_SHAPES[sheet.game].entry) return false;
  switch (entry.kind) {
    case 'trix': {
      const turn = nextUp(sheet);
      const { contract } = entry;
      return !contract || (turn.kind === 'trix' && turn.remaining.includes(contract));
    }
    case 'tarneeb':
      return true;
    case 'fortyone': {
      const { pending } = sheet;
      return pending
        ? entry.phase === 'taken' && isSameList(entry.bids, pending.bids)
        : entry.phase === 'bids';
    }
    case 'free': {
      const { wentOut, points } = entry;
      const isPlayer = wentOut === null || isSeatOf(wentOut, sheet.players.length);
      return isPlayer && points.length === freeSides(sheet);
    }
  }
}
