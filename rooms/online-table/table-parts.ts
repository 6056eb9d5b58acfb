import { AccountAtTable } from './account-at-table';
import { Departure } from './departure';
import { PlayedTable } from './played-table';
import { SeatFinder } from './seat-finder';
import { SeatKeeper } from './seat-keeper';
import { SittingDown } from './sitting-down';
import { Suggestions } from './suggestions';
import type { Surroundings } from './surroundings';
import type { OnlineTableState, Share } from './table-state';

export type TableParts = ReturnType<typeof tableParts>;

/** The parts of an online table in one row: each knows only those before it. */
export function tableParts(state: Share<keyof OnlineTableState>, around: Surroundings) {
  const form = new Suggestions(state, around.opening);
  const keeper = new SeatKeeper(state, around);
  const table = new PlayedTable(state, around, keeper);
  const account = new AccountAtTable(state, around, keeper, table);
  const departure = new Departure(state, around, form, keeper, account);
  const seat = { form, keeper, table, account, departure };
  const chair = new SittingDown(state, around, seat);
  const finder = new SeatFinder(state, around, { ...seat, chair });
  return { ...seat, chair, finder };
}
