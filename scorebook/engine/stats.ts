/*
 * Breaks the score of a sheet down into figures for its game. `stats` takes the totals from the
 * progress of the sheet, then picks a counter by the game in the rules; other games get just the
 * totals and the number of scored rounds. The counters go through the rounds afresh and write only
 * to their own arrays, so the sheet is left unchanged.
 */
import { fortyone, SUITS, tarneeb } from '@/cards/trick';
import type { TrixContract } from '@/contracts/table/trix';

import type { RulesOf } from './house-rules';
import { progressOf } from './progress/progress';
import { contractOf, isTrixRound, type TarneebFacts, type TrixFacts } from './round';
import { roundPoints } from './scoring/score-round';
import { type ScoreSheet, teamOf } from './sheet';

type Totals = { seat: number[]; teams: [number, number] | null };

export type TrixStats = Totals & {
  kind: 'trix';
  byContract: Record<TrixContract, { points: number[]; counts: number[] }>;
  /** By seat: how many cards the player doubled, and how many doubled cards they took. */
  doubled: number[];
  doubledTaken: number[];
};

/**
 * The lists are by seat, and `toTarget` is never below 0.
 */
export type FortyOneStats = Totals & {
  kind: 'fortyone';
  made: number[];
  broken: number[];
  doubled: number[];
  toTarget: number[];
};

/**
 * `made` and `broken` add up to `bids`.
 */
type Bids = { bids: number; made: number; broken: number };

export type TarneebStats = {
  kind: 'tarneeb';
  /** By team. */
  bids: number[];
  made: number[];
  broken: number[];
  kabouts: number[];
  /**
   * By seat, unlike the lists above.
   */
  byBidder: Bids[];
  /**
   * Null until a hand has been played; the earliest of equal bids counts.
   */
  biggest: { seat: number; bid: number } | null;
  teams: [number, number] | null;
};

export type FreeStats = Totals & { kind: 'free'; rounds: number };

export type SheetStats = TrixStats | FortyOneStats | TarneebStats | FreeStats;

/** The breakdown of a sheet's score. */
export function stats(sheet: ScoreSheet): SheetStats {
  const { seats: seat, teams, scored } = progressOf(sheet);
  const { rules } = sheet;
  switch (rules.game) {
    case 'trix':
      return { kind: 'trix', ...trixStats(sheet), seat, teams };
    case 'fortyone':
      return { kind: 'fortyone', ...fortyOneStats(sheet, rules, seat), seat, teams };
    case 'tarneeb':
      return { kind: 'tarneeb', ...tarneebStats(sheet), teams };
    default:
      return { kind: 'free', rounds: scored, seat, teams };
  }
}

/**
 * Returns a new array on each call, because the counters add to it in place; a shared one would
 * mix their figures.
 */
const zeros = () => [0, 0, 0, 0];

function trixStats(sheet: ScoreSheet): Omit<TrixStats, 'kind' | keyof Totals> {
  const entry = () => ({ points: zeros(), counts: zeros() });
  // Contracts that were not played stay in the result with zeros.
  const byContract = {
    king: entry(),
    queens: entry(),
    diamonds: entry(),
    tricks: entry(),
    ladder: entry(),
  };
  const doubled = zeros();
  const doubledTaken = zeros();

  for (const round of sheet.rounds.filter(isTrixRound)) {
    // These are the arrays inside `byContract`, so adding to them updates the result.
    const { points, counts } = byContract[contractOf(round)];
    roundPoints(sheet, round).seat?.forEach((one, seat) => (points[seat] += one));
    // A typed round holds points only, with no facts to count from.
    if (round.kind === 'trix-typed') continue;

    countsOf(round.facts).forEach((one, seat) => (counts[seat] += one));
    for (const take of takesOf(round.facts)) {
      if (!take.doubled) continue;
      // The one who doubled the card and the one who took it are counted apart: seat 0 doubles,
      // seat 2 takes.
      doubled[take.doubled.holder] += 1;
      doubledTaken[take.takenBy] += 1;
    }
  }
  return { byContract, doubled, doubledTaken };
}

/**
 * How the king of hearts or each queen was taken. Empty for other contracts, and for queens that
 * were only counted.
 */
function takesOf(facts: TrixFacts) {
  // The facts of a king round carry `takenBy` and `doubled` themselves, so they serve as the
  // single take.
  if (facts.contract === 'king') return [facts];
  return 'queens' in facts ? SUITS.map((suit) => facts.queens[suit]) : [];
}

/** How many cards or tricks each seat took. In the ladder, one for the seat that went out first. */
function countsOf(facts: TrixFacts): number[] {
  if ('counts' in facts) return facts.counts;
  const seats = 'order' in facts ? [facts.order[0]] : takesOf(facts).map(({ takenBy }) => takenBy);
  // Queens taken by seats 1, 1, 3 and 2 give [0, 2, 1, 1].
  return zeros().map((_, seat) => seats.filter((one) => one === seat).length);
}

function fortyOneStats(sheet: ScoreSheet, rules: RulesOf<'fortyone'>, totals: number[]) {
  const made = zeros();
  const broken = zeros();
  const doubled = zeros();
  for (const round of sheet.rounds) {
    if (round.kind !== 'fortyone') continue;
    const points = roundPoints(sheet, round).seat ?? [];
    round.facts.bids.forEach((bid, seat) => {
      // Every bid is at least one, so a bid that was made has scored.
      (points[seat] > 0 ? made : broken)[seat] += 1;
      // A bid worth more than its number was doubled, such as a 7 that scores 14.
      if (fortyone.bidValue(bid, rules) > bid) doubled[seat] += 1;
    });
  }
  // A negative total lies further away: -2 with a target of 41 leaves 43. A total past the target
  // gives 0.
  const toTarget = totals.map((total) => Math.max(0, rules.target - total));
  return { made, broken, doubled, toTarget };
}

/**
 * Looks at the bid alone; whether it was made is settled by `count`.
 */
const isKabout = ({ bid }: TarneebFacts): boolean => bid === tarneeb.TARNEEB_TRICKS;

function tarneebStats(sheet: ScoreSheet): Omit<TarneebStats, 'kind' | 'teams'> {
  // Rounds of another kind, such as redeals, are no hands and do not count as bids.
  const hands = sheet.rounds.flatMap((round) => (round.kind === 'tarneeb' ? [round.facts] : []));
  const count = (some: typeof hands): Bids => {
    const made = some.filter(({ bid, bidderTeamTricks }) => bidderTeamTricks >= bid).length;
    return { bids: some.length, made, broken: some.length - made };
  };
  // Filters by the bidder's team, so a hand counts for the side that bid and not for its
  // opponents.
  const byTeam = [0, 1].map((team) => hands.filter(({ bidder }) => teamOf(sheet, bidder) === team));
  const teams = byTeam.map(count);
  // Without hands this is -Infinity, which no bid equals, so `first` is undefined and `biggest`
  // becomes null.
  const biggest = Math.max(...hands.map(({ bid }) => bid));
  const first = hands.find(({ bid }) => bid === biggest);
  return {
    bids: teams.map(({ bids }) => bids),
    made: teams.map(({ made }) => made),
    broken: teams.map(({ broken }) => broken),
    kabouts: byTeam.map((own) => count(own.filter(isKabout)).made),
    byBidder: zeros().map((_, seat) => count(hands.filter(({ bidder }) => bidder === seat))),
    biggest: first ? { seat: first.bidder, bid: first.bid } : null,
  };
}
