/*
 * Compares the scores before and after a hand and adds talk about comebacks, losing streaks, a
 * near win and a close game. Scores are held per side, which is a pair of seats or a single seat,
 * and each comment goes to the seats of its side.
 */
import type { Add } from './candidate';
import { partnership, type PublicTalkState } from './state';

const STREAKS = [3, 5];

/** Adds what can be said about the scores after a hand is over. */
export function scoreCandidates(previous: PublicTalkState, next: PublicTalkState, add: Add): void {
  const before = previous.scores;
  const scores = next.scores;
  if (!before || !scores || scores.length < 2 || scores.length !== before.length) return;

  const tarneeb = next.game === 'tarneeb';
  const { paired } = partnership(next);
  const seatsOf = (side: number) => (paired ? [side, side + 2] : [side]);

  scores.forEach((score, side) => {
    const leads = scores.every((other, index) => index === side || other < score);
    const trailed = Math.max(...before) - before[side]!;
    if (leads && trailed >= (tarneeb ? 8 : 100)) {
      seatsOf(side).forEach((seat) => add('comeback', seat));
    }
  });

  scores.forEach((_, side) => {
    const n = lostInARow(next.recent ?? [], side, paired);
    // Only these exact lengths count, so a fourth loss in a row stays without a comment.
    if (STREAKS.includes(n)) {
      seatsOf(side).forEach((seat) => add('losingStreak', seat, { values: { n } }));
    }
  });

  const { target } = next;
  if (tarneeb && target) {
    const zone = Math.max(5, Math.round(target * 0.15));
    for (const side of [0, 1]) {
      const n = target - scores[side]!;
      // Speaks only when a side enters the zone. With target 41 the zone is 6, so going from 20 to
      // 36 leaves 5 and counts.
      if (n <= 0 || n > zone || target - before[side]! <= zone) continue;
      seatsOf(side).forEach((seat) => add('nearWin', seat, { values: { n } }));
      seatsOf(1 - side).forEach((seat) => add('nearLose', seat, { values: { n } }));
    }
  }

  const [top = 0, second = 0] = [...scores].sort((one, other) => other - one);
  const late = tarneeb ? top >= (target ?? 41) / 2 : next.settled >= 8;
  const n = top - second;
  if (late && n <= (tarneeb ? 3 : 30) && scores.some((score) => score !== 0)) {
    scores.forEach((score, side) => {
      if (score < second) return;
      seatsOf(side).forEach((seat) => add('closeScore', seat, { values: { n } }));
    });
  }
}

function lostInARow(recent: number[][], side: number, paired: boolean): number {
  const lost = (row: number[]) => {
    const own = row[side] ?? 0;
    const best = Math.max(...row);
    // Without partners, only the lowest result is a loss, not each one below the best.
    return own < best && (paired || own === Math.min(...row));
  };
  const rows = [...recent].reverse();
  const won = rows.findIndex((row) => !lost(row));
  // If no row was won, the streak covers all of them.
  return won < 0 ? rows.length : won;
}
