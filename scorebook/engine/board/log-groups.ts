import { CONTRACTS_PER_KINGDOM } from '@/cards/trick/trix/kingdom';
import { isScored, type SheetRound, turnOf } from '@/scorebook/engine/round';
import { roundPoints } from '@/scorebook/engine/scoring/score-round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

export type LogGroup = {
  /**
   * Counted from 1, in the order of play. Like `king` and `total`, null in games other than trix.
   */
  kingdom: number | null;
  king: number | null;
  /** How many rounds were played, without redeals. */
  played: number;
  /** The sum of all the points that the kingdom gave the players. */
  total: number | null;
  /** Newest first, each with its index in `sheet.rounds`. */
  rows: { record: SheetRound; index: number }[];
};

/** Groups the rounds of a sheet, newest first: by kingdom in trix, otherwise all in one group. */
export function logGroups(sheet: ScoreSheet): LogGroup[] {
  const isTrix = sheet.game === 'trix';
  const groups: LogGroup[] = [];
  sheet.rounds.forEach((record, index) => {
    const king = isTrix ? turnOf(record) : null;
    let group = groups[0];
    if (!group || (isTrix && (group.king !== king || group.played === CONTRACTS_PER_KINGDOM))) {
      const kingdom = isTrix ? groups.length + 1 : null;
      group = { kingdom, king, played: 0, total: isTrix ? 0 : null, rows: [] };
      groups.unshift(group);
    }
    group.rows.unshift({ record, index });
    if (!isScored(record)) return;
    group.played += 1;
    if (group.total !== null) group.total += sum(roundPoints(sheet, record).seat ?? []);
  });
  return groups;
}

const sum = (points: number[]) => points.reduce((total, one) => total + one, 0);
