/*
 * Cleans the typed names, checks them and turns them into seated players. The checks run on the
 * cleaned names, so a name of spaces counts as empty.
 */
import { areDistinct, countSymbols } from '@/games/session/names';

import type { SheddingSeat } from './table-model';

export const SHEDDING_PLAYER_MIN = 2;
export const SHEDDING_PLAYER_MAX = 4;
export const SHEDDING_NAME_MIN = 1;
export const SHEDDING_NAME_MAX = 24;

export function normalizeSheddingName(name: string): string {
  // NFKC turns full-width letters into plain ones, so `Ｒima` and `Rima` become the same name
  // before they are compared.
  return name.normalize('NFKC').trim().replace(/\s+/g, ' ');
}

/** Whether the names are valid and distinct. They must have been normalized before. */
export function areSheddingNames(names: readonly string[]): boolean {
  const fit = names.every((name) => {
    const length = countSymbols(name);
    return length >= SHEDDING_NAME_MIN && length <= SHEDDING_NAME_MAX;
  });
  return fit && areDistinct(names);
}

type SetupCheck = { ok: true; players: SheddingSeat[] } | { ok: false; code: 'invalid_names' };

export function validateSheddingSetup(typed: readonly string[]): SetupCheck {
  const names = typed.map(normalizeSheddingName);
  const { length } = names;
  if (length < SHEDDING_PLAYER_MIN || length > SHEDDING_PLAYER_MAX || !areSheddingNames(names)) {
    return { ok: false, code: 'invalid_names' };
  }
  // Ids count from 1 and seats from 0: the second name gets `local-player-2` and seat 1.
  const players = names.map((name, seat) => ({ id: `local-player-${seat + 1}`, name, seat }));
  return { ok: true, players };
}
