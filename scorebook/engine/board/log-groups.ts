import { CONTRACTS_PER_KINGDOM } from '@/cards/trick/trix/kingdom';
import { isScored, type SheetRound, turnOf } from '@/scorebook/engine/round';
import { roundPoints } from '@/scorebook/engine/scoring/score-round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

export type LogGroup = {
  /** From 1, in the order of play. Like the king and the total, null outside trix. */
  kingdom: number | null;
  king: number | null;
  /** Rounds that scored. */
  played: number;
  /** All the points that the kingdom has handed out. */
  total: number | null;
  /** Newest first, each with its place in the sheet. */
  rows: { record: SheetRound; index: number }[];
};

/** The rounds of a sheet, newest first, and those of trix by kingdom. */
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
