import { itemAt } from '@/cards/item-at';
import { type Trump } from '@/cards/trick/hand';
import { isWhole } from '@/cards/trick/whole-numbers';
import { SEATS } from '@/contracts/table/seat';

export const FORTYONE_TRICKS = 13;

export type FortyOneRules = {
  trump: Trump;
  target: number;
  minimumBid: number;
  /** The least that the values of the four bids must add up to. */
  minimumTotal: number;
  /** Whether a bid is made only with exactly as many tricks, not with more. */
  exactBid: boolean;
  doubleFromSeven: boolean;
  /**
   * Whether opposite seats are partners. They still bid and score alone, but win the game together.
   */
  partnership: boolean;
};

export const FORTYONE_DEFAULTS: FortyOneRules = {
  trump: 'hearts',
  target: 41,
  minimumBid: 1,
  minimumTotal: 11,
  exactBid: false,
  doubleFromSeven: false,
  partnership: false,
};

export type FortyOneOutcome = {
  done: boolean;
  team: 0 | 1 | null;
  winners: number[];
  places: number[];
};

type Doubling = Pick<FortyOneRules, 'doubleFromSeven'>;

export const bidValue = (bid: number, rules: Doubling = FORTYONE_DEFAULTS): number =>
  rules.doubleFromSeven && bid >= 7 ? 2 * bid : bid;

export const bidTotalValue = (
  bids: readonly number[],
  rules: Doubling = FORTYONE_DEFAULTS,
): number => bids.reduce((total, bid) => total + bidValue(bid, rules), 0);

export function scoreFortyOneHand(
  bids: readonly number[],
  taken: readonly number[],
  rules: Pick<FortyOneRules, 'exactBid' | 'doubleFromSeven'> = FORTYONE_DEFAULTS,
): number[] {
  if (!bids.every((bid) => isWhole(bid, 0, FORTYONE_TRICKS))) throw new RangeError('bids');
  const tricks = taken.reduce((total, count) => total + count, 0);
  if (!taken.every((count) => isWhole(count, 0)) || tricks !== FORTYONE_TRICKS) {
    throw new RangeError('taken');
  }
  return bids.map((bid, seat) => {
    const tricksTaken = taken[seat] ?? 0;
    const made = rules.exactBid ? tricksTaken === bid : tricksTaken >= bid;
    const value = bidValue(bid, rules);
    return made ? value : 0 - value;
  });
}

/** Returns the place of a score among `scores`. Equal scores share a place. */
const placeOf = (score: number, scores: readonly number[]): number =>
  1 + scores.filter((other) => other > score).length;

/**
 * Returns whether a game with these four totals is over, who has won and all places. A tie for the
 * win keeps the game open.
 */
export function fortyOneOutcome(
  scores: readonly number[],
  rules: Pick<FortyOneRules, 'partnership' | 'target'> = FORTYONE_DEFAULTS,
): FortyOneOutcome {
  const totals = SEATS.map((seat) => scores[seat] ?? 0);
  return rules.partnership
    ? partnersOutcome(totals, rules.target)
    : singlesOutcome(totals, rules.target);
}

function singlesOutcome(totals: number[], target: number): FortyOneOutcome {
  const best = Math.max(...totals);
  const leaders = SEATS.filter((seat) => totals[seat] === best);
  const done = best >= target && leaders.length === 1;
  return {
    done,
    team: null,
    winners: done ? leaders : [],
    places: totals.map((total) => placeOf(total, totals)),
  };
}

function partnersOutcome(totals: number[], target: number): FortyOneOutcome {
  const pairs = ([0, 1] as const).map((team) => {
    const [one, other] = [itemAt(totals, team), itemAt(totals, team + 2)];
    const reached = (one >= target && other > 0) || (other >= target && one > 0);
    return { team, sum: one + other, reached };
  });
  const sums = pairs.map(({ sum }) => sum);
  const reached = pairs.filter((pair) => pair.reached);
  const best = Math.max(...reached.map(({ sum }) => sum));
  const [ahead, equal] = reached.filter(({ sum }) => sum === best);
  const team = ahead && !equal ? ahead.team : null;
  return {
    done: team !== null,
    team,
    winners: team === null ? [] : [team, team + 2],
    places: SEATS.map((seat) => {
      if (team === null) return placeOf(itemAt(sums, seat % 2), sums);
      return seat % 2 === team ? 1 : 2;
    }),
  };
}
