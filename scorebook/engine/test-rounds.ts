/*
 * Makes random rounds that fit the game and rules of a given score sheet. `randomRound` asks
 * `nextUp` what the sheet expects, then draws the facts for that game; trix goes on to
 * `randomContract`, which draws takers, counts or an order. All chance comes from the `random`
 * argument, so a repeatable source gives repeatable rounds. Nothing here changes the sheet.
 */
import { SUITS } from '@/cards/trick';

import { nextUp } from './progress/turn';
import type { RoundInput, TrixRound } from './round';
import type { ScoreSheet } from './sheet';

type Random = () => number;

/**
 * Gives a whole number from 0 up to `limit - 1`, as long as `random` stays below 1: with limit 4,
 * 0.99 gives 3.
 */
export const below = (random: Random, limit: number) => Math.floor(random() * limit);
/**
 * An empty list gives undefined in spite of the type, which is why `randomRound` falls back to the
 * king.
 */
export const oneOf = <T>(random: Random, list: readonly T[]): T => list[below(random, list.length)];

/** Gives each of `total` cards or tricks to a random seat, and returns the count of each seat. */
function dealtOut(random: Random, total: number): number[] {
  const counts = [0, 0, 0, 0];
  for (let one = 0; one < total; one += 1) counts[below(random, 4)] += 1;
  return counts;
}

function randomTake(random: Random, doubling: boolean) {
  const takenBy = below(random, 4);
  if (!doubling || random() < 0.6) return { takenBy, doubled: null };
  const holder = below(random, 4);
  // The leader of the trick matters just when the holder took the doubled card himself.
  return { takenBy, doubled: { holder, ledBy: holder === takenBy ? below(random, 4) : null } };
}

function randomContract(
  random: Random,
  contract: Extract<TrixRound, { kind: 'trix-typed' }>['contract'],
  doubling: boolean,
): RoundInput {
  const take = () => randomTake(random, doubling);
  switch (contract) {
    case 'king':
      return { kind: 'trix', facts: { contract, ...take() } };
    case 'queens': {
      // Half of the queens rounds leave the switch here and become plain counts of four queens.
      if (random() < 0.5) break;
      const queens = { spades: take(), hearts: take(), diamonds: take(), clubs: take() };
      return { kind: 'trix', facts: { contract, queens } };
    }
    case 'ladder': {
      const order = [0, 1, 2, 3].sort(() => random() - 0.5);
      return { kind: 'trix', facts: { contract, order } };
    }
  }
  const counts = dealtOut(random, contract === 'queens' ? 4 : 13);
  return { kind: 'trix', facts: { contract, counts } };
}

/** Returns a random round that could come next on this sheet. */
export function randomRound(random: Random, sheet: ScoreSheet): RoundInput {
  const { rules, players, teams } = sheet;
  const turn = nextUp(sheet);
  switch (rules.game) {
    case 'trix': {
      const contract = turn.kind === 'trix' ? oneOf(random, turn.remaining) : 'king';
      return randomContract(random, contract ?? 'king', rules.doubling);
    }
    case 'tarneeb': {
      const facts = {
        bidder: below(random, 4),
        bid: 7 + below(random, 7),
        trump: oneOf(random, SUITS),
        bidderTeamTricks: below(random, 14),
      };
      return { kind: 'tarneeb', facts };
    }
    case 'fortyone': {
      const taken = dealtOut(random, 13);
      // A bid lies within one of the tricks taken but not under 2: no tricks and a draw of 2 give
      // 1, raised to 2.
      const bids = taken.map((tricks) => Math.max(2, tricks + below(random, 3) - 1));
      // Tricks of 4, 3, 3, 3 can give bids of 3, 2, 2, 2, which add up to 9, so two more are
      // handed out.
      while (bids.reduce((total, bid) => total + bid, 0) < 11) bids[below(random, 4)] += 1;
      return { kind: 'fortyone', facts: sheet.pending ? { taken } : { bids, taken } };
    }
    case 'uno': {
      const wentOut = below(random, players.length);
      const collects = rules.scoring === 'winnerCollects';
      // Comparing the two booleans covers both rules: the seat that went out gets points when the
      // winner collects, the other seats when they do not.
      const points = players.map((_, seat) =>
        (seat === wentOut) === collects ? below(random, 120) : 0,
      );
      return { kind: 'free', facts: { points, wentOut } };
    }
    default: {
      // Sometimes far more points than in a real game, to reach the limit of the totals.
      const most = random() < 0.1 ? 9999 : 60;
      const sides = teams ?? players;
      // With 60, a side gets from -19 to 59 points, so negative rounds occur too.
      const points = sides.map(() => below(random, most) - below(random, most / 3));
      return { kind: 'free', facts: { points } };
    }
  }
}
