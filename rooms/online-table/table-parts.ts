import { AccountAtTable } from './parts/account-at-table';
import { FormSuggestions } from './parts/form-suggestions';
import { PlayedTable } from './parts/played-table';
import { SeatEnding } from './parts/seat-ending';
import { SeatKeeper } from './parts/seat-keeper';
import { SeatTaker } from './parts/seat-taker';
import type { TableDeps } from './parts/table-deps';
import type { OnlineTableState, StateSlice } from './parts/table-state';
import { SeatFinder } from './search/seat-finder';

export type TableParts = ReturnType<typeof createTableParts>;

/**
 * Creates the parts of an online table as a phone has it. Each uses only those created before it,
 * and all share the state in `parts/table-state.ts`. `OnlineTable` carries out the player's actions
 * with them; `TableAttendant` does what needs no tap, such as keeping the table up to date.
 */
export function createTableParts(state: StateSlice<keyof OnlineTableState>, deps: TableDeps) {
  const form = new FormSuggestions(state, deps.opening);
  const keeper = new SeatKeeper(state, deps);
  const table = new PlayedTable(state, deps, keeper);
  const account = new AccountAtTable(state, deps, keeper, table);
  const ending = new SeatEnding(state, deps, form, keeper, account);
  const seat = { form, keeper, table, account, ending };
  const chair = new SeatTaker(state, deps, seat);
  const finder = new SeatFinder(state, deps, { ...seat, chair });
  return { ...seat, chair, finder };
}
