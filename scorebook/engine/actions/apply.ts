/*
 * Turns one action of the players into a changed score sheet, or into the reason why it is
 * refused. `applySheet` copies the action, has `changedSheet` pick the handler for its type and
 * stamps the result with the action's time. The handlers check their conditions with `must`, which
 * throws when one fails, and the single `catch` makes a refusal of it. They return new objects and
 * leave the given sheet as it is, so a refused action has no effect.
 */
import { isSeat } from '@/cards/trick/whole-numbers';
import { isSameSpelling } from '@/contracts/names';
import { isTime } from '@/scorebook/engine/checks';
import { isDraft } from '@/scorebook/engine/draft';
import { validRules } from '@/scorebook/engine/house-rules';
import { cleanName, cleanTeamName } from '@/scorebook/engine/names';
import { turnPage } from '@/scorebook/engine/pile';
import { contractCount, progressOf } from '@/scorebook/engine/progress/progress';
import { crownAfter, dealerAfter, hasContractsLeft } from '@/scorebook/engine/progress/turn';
import { must, refusalOf } from '@/scorebook/engine/refusal';
import { isScored } from '@/scorebook/engine/round';
import { mustBePlayable } from '@/scorebook/engine/scoring/fortyone';
import { SHEET_KIND, type ScoreSheet, type SheetTeam } from '@/scorebook/engine/sheet';

import type { ActionOf, SheetAction, SheetChange } from './action';
import { editRound, recordRedeal, recordRound, redo, undo } from './rounds';
import { mustBeOpen, mustNotBeKept, updateStatus } from './status';

/** Applies one action. Returns the changed sheet, or why the action is refused; never throws. */
export function applySheet(sheet: ScoreSheet, action: SheetAction): SheetChange {
  // The copy is made inside the `try` because `JSON.stringify` throws on cyclic data, which has to
  // end as a refusal too. Copying also drops keys that are undefined; otherwise an undefined
  // `bids` in a round of forty-one would overwrite the pending bids when the facts are merged.
  try {
    // Copied through JSON, so that the sheet holds only what storage can give back, and nothing
    // that the caller may still change.
    const step: SheetAction = JSON.parse(JSON.stringify(action));
    must(sheet.kind === SHEET_KIND && isTime(step.at));
    const changed = changedSheet(sheet, step);
    // Handlers signal that nothing changed by returning the same object. `updatedAt` then keeps
    // its value.
    if (changed === sheet) return { ok: true, sheet };
    return { ok: true, sheet: { ...turnPage(sheet, changed), updatedAt: step.at } };
  } catch (error) {
    return { ok: false, error: refusalOf(error) };
  }
}

function changedSheet(sheet: ScoreSheet, action: SheetAction): ScoreSheet {
  const { at } = action;
  switch (action.type) {
    case 'round':
      return recordRound(sheet, action);
    case 'redeal':
      return recordRedeal(sheet, action);
    case 'editRound':
      return editRound(sheet, action);
    case 'undo':
      return undo(sheet, at);
    case 'redo':
      return redo(sheet, at);
    case 'bids':
      return writeBids(sheet, action);
    case 'clearBids':
      mustBeOpen(sheet);
      must(sheet.pending, 'noBids');
      return { ...sheet, pending: null };
    case 'rename':
      return rename(sheet, action);
    case 'renameTeam':
      return renameTeam(sheet, action);
    case 'setKing':
      return chooseKing(sheet, action);
    case 'setRules':
      mustBeOpen(sheet);
      must(sheet.rounds.length === 0 && !sheet.pending, 'locked');
      must(validRules(sheet.game, sheet.mode, action.rules));
      return { ...sheet, rules: action.rules };
    case 'endEarly':
      mustBeOpen(sheet);
      must(!sheet.pending, 'bidsPending');
      // Redeals alone are not enough to end a game; at least one scored round is needed.
      must(sheet.rounds.some(isScored), 'empty');
      return updateStatus({ ...sheet, endedEarly: true }, progressOf(sheet), at);
    case 'reopen':
      mustNotBeKept(sheet);
      // Only an early end can be taken back here. A game that ended by its own rules has
      // `endedEarly` false and is refused.
      must(sheet.endedEarly);
      return updateStatus({ ...sheet, endedEarly: false }, progressOf(sheet), at);
    case 'confirm':
      mustNotBeKept(sheet);
      must(sheet.status === 'ended', 'open');
      return { ...sheet, status: 'confirmed', confirmedAt: at };
    case 'saveDraft':
      return saveDraft(sheet, action);
    case 'clearDraft':
      // Has no check of the status, so it also works on a confirmed sheet.
      return sheet.draft ? { ...sheet, draft: null } : sheet;
    default:
      must(false);
  }
}

function writeBids(sheet: ScoreSheet, { bids }: ActionOf<'bids'>): ScoreSheet {
  mustBeOpen(sheet);
  must(sheet.rules.game === 'fortyone');
  mustBePlayable(sheet.rules, bids);
  // Writing bids again replaces the pending ones. The dealer stays the same, because pending bids
  // are not among the rounds from which the turn is worked out.
  return { ...sheet, pending: { dealer: dealerAfter(progressOf(sheet), sheet), bids } };
}

function rename(sheet: ScoreSheet, { playerId, name: typed }: ActionOf<'rename'>): ScoreSheet {
  must(
    sheet.players.some(({ id }) => id === playerId),
    'notFound',
  );
  const name = cleanName(typed);
  must(name, 'name');
  // The player's own name is left out of the comparison, so that a change of capitals, such as
  // Basel to BASEL, is possible for Basel but not for another player.
  const others = sheet.players.filter(({ id }) => id !== playerId);
  must(!others.some((other) => isSameSpelling(other.name, name)), 'name');
  return {
    ...sheet,
    players: sheet.players.map((player) => (player.id === playerId ? { ...player, name } : player)),
  };
}

function renameTeam(sheet: ScoreSheet, { team, name: typed }: ActionOf<'renameTeam'>): ScoreSheet {
  must(sheet.teams && (team === 0 || team === 1));
  const name = typed === null ? null : cleanTeamName(typed);
  // Null is accepted only if the caller passed null to remove the name. A typed name that cleaning
  // turns into null is refused.
  must(name !== null || typed === null, 'name');
  const named = (one: SheetTeam, index: number) => (index === team ? { ...one, name } : one);
  const [first, second] = sheet.teams;
  return { ...sheet, teams: [named(first, 0), named(second, 1)] };
}

/** Sets the king of the kingdom that is about to begin: a player who still has contracts left. */
function chooseKing(sheet: ScoreSheet, { seat }: ActionOf<'setKing'>): ScoreSheet {
  mustBeOpen(sheet);
  must(sheet.game === 'trix' && isSeat(seat));
  const progress = progressOf(sheet);
  const { boundary } = crownAfter(progress, sheet);
  must(boundary && hasContractsLeft(progress, seat), 'notKing');
  const atContract = contractCount(progress);
  // Before any contract, the first king is simply replaced. Later the choice is tied to the number
  // of contracts played, such as 5 after the first kingdom, so that `undo` can tell when the game
  // has gone back behind it.
  return atContract === 0
    ? { ...sheet, start: seat, nextKing: null }
    : { ...sheet, nextKing: { seat, atContract } };
}

function saveDraft(sheet: ScoreSheet, { draft }: ActionOf<'saveDraft'>): ScoreSheet {
  mustBeOpen(sheet);
  must(isDraft(draft));
  return { ...sheet, draft };
}
