/*
 * Turns what players report about a trix contract into points for four seats, in one of two ways.
 * scoreTrix reads what happened, checks its form and lets the card rules calculate, while
 * typedTrix accepts finished points if their sum is right. Both take the house rules, because
 * these decide on doubling and on the total of a contract.
 */
import { isPlainRecord } from '@/cards/kernel';
import { SUITS, trix, trixKingdom, trixLadder } from '@/cards/trick';
import { isSeat } from '@/cards/trick/whole-numbers';
import { hasKeys, isWholeList } from '@/scorebook/engine/checks';
import { type RulesOf, trixContractTotal, trixOptions } from '@/scorebook/engine/house-rules';
import { must } from '@/scorebook/engine/refusal';
import { MAX_ROUND_POINTS } from '@/scorebook/engine/round';

type TrixRules = RulesOf<'trix'>;

/** The points per seat for what happened in one contract. */
export function scoreTrix(rules: TrixRules, facts: unknown): number[] {
  must(isPlainRecord(facts));
  // The contract is taken out first, so that the key checks below see only what belongs to that
  // contract and can refuse extra keys.
  const { contract, ...told } = facts;
  const options = trixOptions(rules);

  switch (contract) {
    case 'king':
      return trix.scoreKingOfHearts(readTake(told, rules), options);
    case 'queens': {
      // Queens can be told as plain counts too; these leave the switch and share the counting path
      // below.
      if ('counts' in told) break;
      must(hasKeys(told, ['queens']) && hasKeys(told.queens, SUITS));
      const { spades, hearts, diamonds, clubs } = told.queens;
      const queens = {
        spades: readTake(spades, rules),
        hearts: readTake(hearts, rules),
        diamonds: readTake(diamonds, rules),
        clubs: readTake(clubs, rules),
      };
      return trix.scoreQueens(queens, options);
    }
    case 'ladder':
      must(hasKeys(told, ['order']));
      must(isWholeList(told.order, 4), 'order');
      return trixLadder.scoreLadderFinish(told.order, rules.ladder);
  }

  // An unknown contract also ends up here and is refused.
  must(contract === 'queens' || contract === 'diamonds' || contract === 'tricks');
  must(hasKeys(told, ['counts']));
  must(isWholeList(told.counts, 4), 'counts');
  return trix.scoreTrixContract(contract, told.counts, options);
}

function readTake(take: unknown, { doubling }: TrixRules): trix.PenaltyCardTake {
  must(hasKeys(take, ['takenBy', 'doubled']));
  const { takenBy, doubled } = take;
  must(isSeat(takenBy));
  if (doubled === null) return { takenBy, doubled };

  // With doubling off, anything but null is refused, even if it is well formed.
  must(doubling && hasKeys(doubled, ['holder', 'ledBy']), 'doubled');
  const { holder, ledBy } = doubled;
  must(isSeat(holder) && (ledBy === null || isSeat(ledBy)), 'doubled');
  return { takenBy, doubled: { holder, ledBy } };
}

/**
 * Checks points that the players worked out themselves: they must add up to the total of the
 * contract.
 */
export function typedTrix(rules: TrixRules, contract: unknown, points: unknown): number[] {
  const known = trixKingdom.TRIX_CONTRACTS.find((one) => one === contract);
  must(known);
  must(isWholeList(points, 4, -MAX_ROUND_POINTS, MAX_ROUND_POINTS), 'points');
  const total = points.reduce((sum, one) => sum + one, 0);
  // A doubled king passes as -150 and 75, since the sum is still -75.
  must(total === trixContractTotal(rules, known), 'points');
  return points;
}
