import { isSameList } from '@/games/session/same-list';
import { isRoundId } from '@/scorebook/engine/checks';
import { undoneRounds } from '@/scorebook/engine/pile';
import { addRound } from '@/scorebook/engine/progress/add-round';
import {
  contractCount,
  progressOf,
  type SheetProgress,
} from '@/scorebook/engine/progress/progress';
import { crownAfter, dealerAfter } from '@/scorebook/engine/progress/turn';
import { must, refusalOf } from '@/scorebook/engine/refusal';
import {
  contractOf,
  isScored,
  isTrixRound,
  type RoundInput,
  type SheetRound,
  turnOf,
} from '@/scorebook/engine/round';
import { mustBeRedeal } from '@/scorebook/engine/scoring/redeal';
import { MAX_ROUNDS, type ScoreSheet } from '@/scorebook/engine/sheet';

import type { ActionOf } from './action';
import { mustBeOpen, mustNotBeKept, updateStatus } from './status';

export function recordRound(sheet: ScoreSheet, { id, at, input }: ActionOf<'round'>): ScoreSheet {
  mustBeOpen(sheet);
  must(isRoundId(id));
  if (sheet.game === 'fortyone') mustKeepToTheBids(sheet, input);
  const progress = progressOf(sheet);
  const seat = seatInTurn(sheet, progress);
  const round = { id, at, ...roundFields(input, seat, sheet.pending?.bids) };
  return append(sheet, progress, round, at);
}

export function recordRedeal(sheet: ScoreSheet, action: ActionOf<'redeal'>): ScoreSheet {
  mustBeOpen(sheet);
  const { id, at, reason, bids } = action;
  must(isRoundId(id));
  mustBeRedeal(sheet, reason, bids);
  const progress = progressOf(sheet);
  const dealer = seatInTurn(sheet, progress);
  const round = { id, at, kind: 'redeal' as const, dealer, reason, ...(bids && { bids }) };
  return append(sheet, progress, round, at);
}

/** The seat that is king or dealer in the next round. */
const seatInTurn = (sheet: ScoreSheet, progress: SheetProgress): number =>
  sheet.game === 'trix' ? crownAfter(progress, sheet).king : dealerAfter(progress, sheet);

/**
 * Refuses a round of forty-one without bids, or with other bids than those recorded before play.
 */
function mustKeepToTheBids({ pending }: ScoreSheet, input: RoundInput): void {
  must(input.kind === 'fortyone');
  const { bids } = input.facts;
  must(pending || bids, 'noBids');
  must(!pending || !bids || isSameList(bids, pending.bids), 'bidsPending');
}

/** The fields of a round that depend on the game. `addRound` checks them afterwards. */
function roundFields(input: RoundInput, seat: number, bids: number[] = []) {
  const { kind } = input;
  switch (kind) {
    case 'trix':
      return { kind, king: seat, facts: input.facts };
    case 'trix-typed':
      return { kind, king: seat, contract: input.contract, points: input.points };
    case 'tarneeb':
      return { kind, dealer: seat, facts: input.facts };
    case 'fortyone':
      return { kind, dealer: seat, facts: { bids, ...input.facts } };
    case 'free':
      return { kind, facts: input.facts };
    default:
      must(false);
  }
}

function append(
  sheet: ScoreSheet,
  progress: SheetProgress,
  round: SheetRound,
  at: string,
): ScoreSheet {
  must(sheet.rounds.length < MAX_ROUNDS, 'full');
  must(sheet.rounds.every(({ id }) => id !== round.id));
  const longer = { ...sheet, rounds: [...sheet.rounds, round], pending: null, draft: null };
  return updateStatus(longer, addRound(sheet, progress, round), at);
}

/** Replaces what happened in a round. Its king or dealer and its contract cannot be changed. */
export function editRound(sheet: ScoreSheet, { id, at, input }: ActionOf<'editRound'>): ScoreSheet {
  mustNotBeKept(sheet);
  const index = sheet.rounds.findIndex((round) => round.id === id);
  must(index >= 0, 'notFound');
  const old = sheet.rounds[index];
  must(old.kind !== 'redeal');

  const bids = old.kind === 'fortyone' ? old.facts.bids : undefined;
  const edited = { id, at: old.at, editedAt: at, ...roundFields(input, turnOf(old) ?? 0, bids) };
  must(!isTrixRound(old) || (isTrixRound(edited) && contractOf(edited) === contractOf(old)));

  const earlier = sheet.rounds.slice(0, index);
  const later = sheet.rounds.slice(index + 1);
  const upToHere = addRound(sheet, progressOf(sheet, earlier), edited);
  const progress = replayRounds(sheet, upToHere, later);
  return updateStatus({ ...sheet, rounds: [...earlier, edited, ...later] }, progress, at);
}

function replayRounds(sheet: ScoreSheet, from: SheetProgress, later: SheetRound[]): SheetProgress {
  try {
    return later.reduce((progress, round) => addRound(sheet, progress, round), from);
  } catch (error) {
    must(false, refusalOf(error) === 'finished' ? 'finished' : 'shape');
  }
}

/** Takes back the bids of the running deal, or else the last round. */
export function undo(sheet: ScoreSheet, at: string): ScoreSheet {
  mustNotBeKept(sheet);
  if (sheet.pending) return { ...sheet, pending: null };
  must(sheet.rounds.length > 0, 'empty');

  const rounds = sheet.rounds.slice(0, -1);
  const progress = progressOf(sheet, rounds);
  const { nextKing } = sheet;
  const isAhead = nextKing && nextKing.atContract > contractCount(progress);
  const shorter = {
    ...sheet,
    rounds,
    endedEarly: sheet.endedEarly && rounds.some(isScored),
    nextKing: isAhead ? null : nextKing,
  };
  return updateStatus(shorter, progress, at);
}

/**
 * Puts back the earliest undone round. Its king or dealer is the one in turn, as the players may have
 * corrected the rounds before it or chosen another king.
 */
export function redo(sheet: ScoreSheet, at: string): ScoreSheet {
  mustNotBeKept(sheet);
  must(!sheet.pending, 'bidsPending');
  const [next] = undoneRounds(sheet);
  must(next, 'empty');
  const { round } = next;
  const progress = progressOf(sheet);
  const atContract = contractCount(progress);
  // Of the chosen kings, a sheet remembers only the last one. The others are known from their rounds.
  const isChosen = sheet.nextKing?.atContract === atContract;
  const nextKing = isChosen ? sheet.nextKing : { seat: turnOf(round) ?? 0, atContract };
  const seat = seatInTurn({ ...sheet, nextKing }, progress);
  const again = {
    ...round,
    ...('king' in round && { king: seat }),
    ...('dealer' in round && { dealer: seat }),
  };
  // Only a new round uses up what has been typed.
  return { ...append(sheet, progress, again, at), draft: sheet.draft };
}
