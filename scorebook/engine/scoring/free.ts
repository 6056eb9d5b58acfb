import { hasKeys, isSeatOf, isWholeList } from '@/scorebook/engine/checks';
import { must } from '@/scorebook/engine/refusal';
import { MAX_ROUND_POINTS } from '@/scorebook/engine/round';
import { freeSides, type ScoringContext } from '@/scorebook/engine/sheet';

const MAX_LABEL = 40;

/**
 * Returns the points of a round that the players counted themselves, for each team or each player.
 */
export function scoreFree(table: ScoringContext, facts: unknown): number[] {
  must(hasKeys(facts, ['points'], ['wentOut', 'label']));
  const { points, wentOut, label }: { points: unknown; wentOut?: unknown; label?: unknown } = facts;
  const sides = freeSides(table);
  must(isWholeList(points, sides, -MAX_ROUND_POINTS, MAX_ROUND_POINTS), 'points');
  must(label === undefined || isLabel(label));

  const { rules } = table;
  if (rules.game !== 'uno') {
    must(wentOut === undefined);
    return points;
  }
  must(isSeatOf(wentOut, sides));
  // Depending on the rules, only the player who went out scores, or only the others.
  const collects = rules.scoring === 'winnerCollects';
  const fit = points.every(
    (one, seat) => one === 0 || (one > 0 && (seat === wentOut) === collects),
  );
  must(fit, 'points');
  return points;
}

const isLabel = (label: unknown): boolean =>
  typeof label === 'string' &&
  label !== '' &&
  label === label.trim() &&
  Array.from(label).length <= MAX_LABEL;
