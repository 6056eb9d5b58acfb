import { type Trump } from '../hand';
import { isWhole } from '../whole';

export const FORTYONE_TRICKS = 13;

export type FortyOneRules = {
  trump: Trump;
  target: number;
  minimumBid: number;
  /** The values of the four bids must come to this much. */
  minimumTotal: number;
  /** A bid is made only with exactly that many tricks. */
  exactBid: boolean;
  doubleFromSeven: boolean;
  /** Partners bid and score alone; only the end of the game is theirs together. */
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

const SEATS = [0, 1, 2, 3];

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
    const made = rules.exactBid ? taken[seat] === bid : taken[seat] >= bid;
    const value = bidValue(bid, rules);
    return made ? value : 0 - value;
  });
}

/** One more than the number of scores that are better. */
const placeOf = (score: number, scores: readonly number[]): number =>
  1 + scores.filter((other) => other > score).length;

/** How a game with these four totals stands. Equal totals at the top keep it open. */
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
  const sums = [totals[0] + totals[2], totals[1] + totals[3]];
  const reached = ([0, 1] as const).filter((team) => {
    const [one, other] = [totals[team], totals[team + 2]];
    return (one >= target && other > 0) || (other >= target && one > 0);
  });
  const ahead = reached.filter((team) => reached.every((rival) => sums[team] >= sums[rival]));
  const team = ahead.length === 1 ? ahead[0] : null;
  return {
    done: team !== null,
    team,
    winners: team === null ? [] : [team, team + 2],
    places: SEATS.map((seat) => {
      if (team === null) return placeOf(sums[seat % 2], sums);
      return seat % 2 === team ? 1 : 2;
    }),
  };
}
