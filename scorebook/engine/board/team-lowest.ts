import { progressOf } from '@/scorebook/engine/progress/progress';
import type { ScoreSheet, SheetTeam } from '@/scorebook/engine/sheet';

type Lowest = { seat: number; score: number };

/**
 * The lowest single score in each team, where the rules let it decide the game. Null under other
 * rules, and before the first round.
 */
export function teamLowest(sheet: ScoreSheet): [Lowest, Lowest] | null {
  const { rules, teams } = sheet;
  const { seats: totals, scored } = progressOf(sheet);
  if (rules.game !== 'trix' || rules.teamScoring !== 'worstLoses' || !teams || scored === 0) {
    return null;
  }
  const lowest = ({ seats }: SheetTeam): Lowest => {
    const score = Math.min(...seats.map((seat) => totals[seat]));
    return { seat: seats.find((seat) => totals[seat] === score) ?? seats[0], score };
  };
  return [lowest(teams[0]), lowest(teams[1])];
}
