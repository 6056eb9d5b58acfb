/*
 * Turns a round into a list of tokens, the facts that a line of text tells, without any words of a
 * language. The points are worked out once by `roundPoints`; the tokens take their `delta` from
 * them, except for queens, which are scored card by card. The tokens stand in the order of the
 * text: the number, then the king or dealer, then the facts of the kind of round. Nothing here
 * changes the sheet or the round.
 */
import { fortyone, SUITS, trix } from '@/cards/trick';
import { type RulesOf, trixOptions } from '@/scorebook/engine/house-rules';
import {
  contractOf,
  type FreeFacts,
  isScored,
  type SheetRound,
  type TrixFacts,
  turnOf,
} from '@/scorebook/engine/round';
import { type RoundPoints, roundPoints } from '@/scorebook/engine/scoring/score-round';
import { type ScoringContext, teamOf } from '@/scorebook/engine/sheet';

import type { LineToken, RoundDescription } from './tokens';

/**
 * The parts of a sheet that a description needs. Without `rounds`, it leaves out the round's
 * number.
 */
type DescribedSheet = ScoringContext & { rounds?: readonly SheetRound[] };

/** Describes a round and its points by facts that are independent of the language. */
export function describeRound(sheet: DescribedSheet, round: SheetRound): RoundDescription {
  // The same points go into the tokens and, by the spread below, into the result, so a line and
  // the bare points of a round agree.
  const points = roundPoints(sheet, round);
  const tokens = [...numberTokens(sheet, round), ...turnTokens(sheet, round)];
  return { tokens: [...tokens, ...factTokens(sheet, round, points)], ...points };
}

/** The number of a round. Redeals have none and are not counted. */
function numberTokens({ rounds }: DescribedSheet, round: SheetRound): LineToken[] {
  if (!rounds || !isScored(round)) return [];
  // `indexOf` compares by identity, so a copy of a round is not found and `end` becomes 0. The
  // slice then takes the whole sheet, which gives the copy the number of the last scored round.
  const end = rounds.indexOf(round) + 1;
  // Only scored rounds count: in a scored round, a redeal and another scored round, the last one
  // is number 2.
  const qty = rounds.slice(0, end || rounds.length).filter(isScored).length;
  return [{ kind: 'round', qty }];
}

function turnTokens({ rules }: ScoringContext, round: SheetRound): LineToken[] {
  // Seat 0 is a real seat, so the test has to be for null and not for a falsy value.
  const seat = turnOf(round);
  return seat === null ? [] : [{ kind: rules.game === 'trix' ? 'king' : 'dealer', seat }];
}

function factTokens(sheet: ScoringContext, round: SheetRound, points: RoundPoints): LineToken[] {
  const { rules } = sheet;
  // Points can come by team without any by seat; the kinds that read `bySeat` expect it to be
  // filled.
  const bySeat = points.seat ?? [];
  switch (round.kind) {
    case 'trix-typed':
      return [
        { kind: 'contract', contract: round.contract },
        { kind: 'typed', contract: round.contract },
        ...round.points.map((delta, seat): LineToken => ({ kind: 'points', seat, delta })),
      ];
    case 'trix':
      return [
        { kind: 'contract', contract: contractOf(round) },
        ...(rules.game === 'trix' ? trixTokens(round.facts, bySeat, rules) : []),
      ];
    case 'tarneeb': {
      const { bidder, bid, trump, bidderTeamTricks: qty } = round.facts;
      const team = teamOf(sheet, bidder);
      // The delta is that of the bidder's team alone, also when the bid was broken; the other
      // team's points are only in `points.team`.
      const delta = team === null ? 0 : (points.team?.[team] ?? 0);
      return [
        { kind: 'bid', seat: bidder, qty: bid, suit: trump },
        { kind: qty >= bid ? 'made' : 'broken', qty, delta },
      ];
    }
    case 'fortyone': {
      const { bids, taken } = round.facts;
      // Starts with the player after the dealer and ends with the dealer: for dealer 3 the seats
      // are 0, 1, 2, 3.
      return [1, 2, 3, 4].map((steps) => {
        const seat = (round.dealer + steps) % 4;
        const delta = bySeat[seat];
        // Judged by the points and not by the tricks, because under `exactBid` a player who bids 1
        // and takes 2 has failed and gets −1.
        const kind = delta > 0 ? 'made' : 'broken';
        return { kind, seat, qty: bids[seat], taken: taken[seat], delta };
      });
    }
    case 'free':
      return freeTokens(sheet, round.facts);
    case 'redeal': {
      const { reason, bids } = round;
      // Without bids, or in another game, this is falsy and the spread below adds no `qty`. Four
      // bids of 1 give a `qty` of 4.
      const isWorth = bids && rules.game === 'fortyone';
      return [
        { kind: 'redeal', reason, ...(isWorth && { qty: fortyone.bidTotalValue(bids, rules) }) },
      ];
    }
  }
}

/**
 * The contract is told by the field that the facts have; what is left after the three tests is the
 * queens.
 */
function trixTokens(facts: TrixFacts, points: number[], rules: RulesOf<'trix'>): LineToken[] {
  if ('takenBy' in facts) return cardTokens({ card: 'king' }, facts, points);
  if ('order' in facts) {
    return facts.order.map((seat, place) => ({
      kind: 'order',
      seat,
      qty: place + 1,
      delta: points[seat],
    }));
  }
  if ('counts' in facts) {
    // `filter` makes a new array, so the sort leaves the facts alone. Equal counts keep the order
    // of the seats: 4, 5, 0, 4 gives seat 1, then 0, then 3.
    return facts.counts
      .map((qty, seat) => ({ kind: 'count' as const, seat, qty }))
      .filter(({ qty }) => qty > 0)
      .sort((one, other) => other.qty - one.qty);
  }
  return SUITS.flatMap((suit) => {
    const take = facts.queens[suit];
    const { holder = null, ledBy = null } = take.doubled ?? {};
    const taken = { takenBy: take.takenBy, holder, ledBy };
    // Each queen is scored by itself, because the points of the round add the four together and
    // could not be shown per card.
    const own = trix.scoreTakenCard('queens', taken, trixOptions(rules));
    return cardTokens({ card: 'queen', suit }, take, own);
  });
}

type Card = { card: 'king' } | { card: 'queen'; suit: (typeof SUITS)[number] };

/**
 * Tells who took a card, who had doubled it and who led the trick. Each player's points are given
 * once: when the taker is named again, `delta` is missing.
 */
function cardTokens(
  card: Card,
  { takenBy, doubled }: trix.PenaltyCardTake,
  points: number[],
): LineToken[] {
  const take: LineToken = { kind: 'take', ...card, seat: takenBy, delta: points[takenBy] };
  if (!doubled) return [take];
  const { holder, ledBy } = doubled;
  // The missing `delta` matters to readers that add up the tokens: a taker who also doubled would
  // otherwise be counted twice.
  const told = (kind: 'double' | 'lead', seat: number): LineToken =>
    seat === takenBy ? { kind, ...card, seat } : { kind, ...card, seat, delta: points[seat] };
  return [take, told('double', holder), ...(ledBy === null ? [] : [told('lead', ledBy)])];
}

function freeTokens(
  { rules, teams }: ScoringContext,
  { label, wentOut, points }: FreeFacts,
): LineToken[] {
  const named: LineToken[] = label ? [{ kind: 'label', text: label }] : [];
  // `wentOut` can be seat 0, so it is compared with undefined. With `penalties` the points of all
  // the players are listed instead.
  if (wentOut !== undefined && rules.game === 'uno' && rules.scoring === 'winnerCollects') {
    return [...named, { kind: 'wentOut', seat: wentOut, delta: points[wentOut] }];
  }
  return [
    ...named,
    ...points.map((delta, side): LineToken =>
      teams ? { kind: 'points', team: side, delta } : { kind: 'points', seat: side, delta },
    ),
  ];
}
