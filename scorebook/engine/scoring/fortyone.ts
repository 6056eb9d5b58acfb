import { fortyone } from '@/cards/trick';
import { hasKeys, isWholeList } from '@/scorebook/engine/checks';
import type { RulesOf } from '@/scorebook/engine/house-rules';
import { must } from '@/scorebook/engine/refusal';

type FortyOneRules = RulesOf<'fortyone'>;

/** The points per seat. */
export function scoreFortyOne(rules: FortyOneRules, facts: unknown): number[] {
  must(hasKeys(facts, ['bids', 'taken']));
  const { bids, taken } = facts;
  mustBePlayable(rules, bids);
  must(isWholeList(taken, 4), 'taken');
  return fortyone.scoreFortyOneHand(bids, taken, rules);
}

/** Refuses bids that are invalid, or that are together worth too little to play. */
export function mustBePlayable(rules: FortyOneRules, bids: unknown): asserts bids is number[] {
  mustBeBids(rules, bids);
  must(!areLow(rules, bids), 'bidsLow');
}

export function mustBeBids(rules: FortyOneRules, bids: unknown): asserts bids is number[] {
  must(isWholeList(bids, 4));
  must(isWholeList(bids, 4, rules.minimumBid, fortyone.FORTYONE_TRICKS), 'bidRange');
}

/** Whether the bids are together worth too little to play, so that the cards are dealt again. */
export const areLow = (rules: FortyOneRules, bids: readonly number[]): boolean =>
  fortyone.bidTotalValue(bids, rules) < rules.minimumTotalValue;
