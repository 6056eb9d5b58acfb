import { isWhole } from '@/cards/trick/whole-numbers';
import { isSeatOf } from '@/scorebook/engine/checks';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import { MAX_ROUND_POINTS } from '@/scorebook/engine/round';
import { freeSides, type ScoreSheet } from '@/scorebook/engine/sheet';

import { type Answers, type EntryForm, type EntryQuestion, orZero, replaceAt } from './form';
import type { FreeEntry } from './state';

/** Whether the player who goes out scores the points that the other players have left. */
const collects = (rules: SheetRules): boolean =>
  rules.game === 'uno' && rules.scoring === 'winnerCollects';

const noPoints = (points: Answers): Answers => points.map(() => null);

export const freeForm: EntryForm<FreeEntry, ScoreSheet> = {
  start: (sheet) => ({
    kind: 'free',
    wentOut: null,
    points: Array<null>(freeSides(sheet)).fill(null),
  }),

  questions({ rules }, entry) {
    const { wentOut } = entry;
    const points = noPoints(entry.points);
    // If the player who went out collects all the points, only theirs count as an answer: an entry
    // made from a recorded round also holds the other players' zeros.
    const scoring = collects(rules) && wentOut !== null ? [entry.points[wentOut]] : entry.points;
    const asked: EntryQuestion<FreeEntry> = {
      step: 'points',
      answered: scoring.some((one) => one !== null),
      cleared: { ...entry, points },
    };
    if (rules.game !== 'uno') return [asked];
    return [
      {
        step: 'wentOut',
        answered: wentOut !== null,
        cleared: { ...entry, wentOut: null, points },
        seat: (seat) => ({ ...entry, wentOut: seat, points }),
      },
      asked,
    ];
  },

  act({ rules }, entry, action) {
    if (action.type !== 'points') return entry;
    const { side, value } = action;
    const isFit =
      isSeatOf(side, entry.points.length) &&
      (value === null || isWhole(value, -MAX_ROUND_POINTS, MAX_ROUND_POINTS)) &&
      mayScore(rules, entry, side, value);
    return isFit ? { ...entry, points: replaceAt(entry.points, side, value) } : entry;
  },

  input({ rules }, entry) {
    const points = orZero(entry.points);
    const { wentOut } = entry;
    if (rules.game !== 'uno') return { kind: 'free', facts: { points } };
    return wentOut === null ? null : { kind: 'free', facts: { points, wentOut } };
  },
};

/**
 * Whether a side may get these points. With colour cards, the house rules decide whether only the
 * player who went out may score, or only the others.
 */
function mayScore(
  rules: SheetRules,
  { wentOut }: FreeEntry,
  side: number,
  value: number | null,
): boolean {
  if (rules.game !== 'uno') return true;
  if (wentOut === null || (value ?? 0) < 0) return false;
  return collects(rules) ? side === wentOut : side !== wentOut || !value;
}
