import type { Renaming } from '@/scorebook/board/board-props';
import type { SheetAction, SheetChange } from '@/scorebook/engine/actions/action';
import { applySheet } from '@/scorebook/engine/actions/apply';
import { currentStep, entryEmpty } from '@/scorebook/engine/entry/entry';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import { isScored } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import type { ScoreBookState } from './state';

/** Returns the actions to apply to the current sheet, or null for none. */
export type Build = (sheet: ScoreSheet, at: string) => SheetAction[] | null;

/** Returns what else changes once the sheet has been stored. */
export type After = (sheet: ScoreSheet) => Partial<ScoreBookState>;

/** Applies all of the actions, or none of them if one is refused. */
export function applyAll(sheet: ScoreSheet, actions: readonly SheetAction[]): SheetChange {
  let result: SheetChange = { ok: true, sheet };
  for (const action of actions) {
    result = applySheet(result.sheet, action);
    if (!result.ok) return result;
  }
  return result;
}

export const clearDraftActions = ({ draft }: ScoreSheet, at: string): SheetAction[] =>
  draft ? [{ type: 'clearDraft', at }] : [];

/**
 * Returns the actions that save the answers about the current round in its sheet. If there are no
 * answers, the actions clear those that were saved before.
 */
export const saveDraftActions = (
  sheet: ScoreSheet,
  entry: RoundEntryState,
  at: string,
): SheetAction[] =>
  entryEmpty(sheet, entry)
    ? clearDraftActions(sheet, at)
    : [{ type: 'saveDraft', at, draft: { step: currentStep(sheet, entry), facts: entry } }];

export function renameActions(sheet: ScoreSheet, names: Renaming, at: string): SheetAction[] {
  const changed = sheet.players.filter(({ id, name }) => {
    const typed = names.players[id];
    return typed !== undefined && typed.trim() !== name;
  });
  const rename = (playerId: string, name: string): SheetAction => ({
    type: 'rename',
    at,
    playerId,
    name,
  });
  const players = [
    // All changed players get a placeholder name first. Otherwise two players could not swap names:
    // the sheet refuses a name that another player still has.
    ...changed.map(({ id }) => rename(id, `… ${id}`)),
    ...changed.map(({ id }) => rename(id, names.players[id]!)),
  ];
  const teams = ([0, 1] as const).flatMap((team): SheetAction[] => {
    const name = names.teams[team];
    if (!sheet.teams || sheet.teams[team].name === name) return [];
    return [{ type: 'renameTeam', at, team, name }];
  });
  return [...players, ...teams];
}

/** The number of a recorded round. Redeals are not counted. */
export const roundNumber = ({ rounds }: ScoreSheet, id: string): number =>
  rounds.slice(0, rounds.findIndex((round) => round.id === id) + 1).filter(isScored).length;
