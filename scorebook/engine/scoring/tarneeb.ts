/*
 * Checks the facts of one tarneeb hand and passes them on to the card rules for scoring. Only the
 * tricks of the bidder's team are told; the other side gets the rest. The result is ordered by
 * side, and scoreRound matches it to the teams of the sheet.
 */
import { SUITS, tarneeb } from '@/cards/trick';
import { isSeat, isWhole } from '@/cards/trick/whole-numbers';
import { hasKeys } from '@/scorebook/engine/checks';
import type { RulesOf } from '@/scorebook/engine/house-rules';
import { must } from '@/scorebook/engine/refusal';

/** Returns the points of seats 0 and 2 together, and those of seats 1 and 3. */
export function scoreTarneeb(rules: RulesOf<'tarneeb'>, facts: unknown): [number, number] {
  must(hasKeys(facts, ['bidder', 'bid', 'trump', 'bidderTeamTricks']));
  const { bidder, bid, trump, bidderTeamTricks: tricks } = facts;
  must(isSeat(bidder));
  must(tarneeb.validTarneebBid(bid), 'bidRange');
  must(trump === 'none' ? rules.allowNoTrump : SUITS.some((suit) => suit === trump));
  must(isWhole(tricks, 0, tarneeb.TARNEEB_TRICKS), 'taken');

  const side = tarneeb.sideOf(bidder);
  const others = tarneeb.TARNEEB_TRICKS - tricks;
  // With bidder 1 and 9 tricks, side is 1 and taken becomes 4 and 9.
  const taken = side === 0 ? [tricks, others] : [others, tricks];
  return tarneeb.scoreTarneebHand(bid, side, taken, { ...tarneeb.TARNEEB_DEFAULTS, ...rules });
}
