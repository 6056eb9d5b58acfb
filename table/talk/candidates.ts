/*
 * Compares two successive public states of a table and lists what its computer players could say
 * about the difference. A colour-card table goes to its own function. For other games, a rise in
 * `settled` leads to talk about the hand and the scores, while an unfinished table leads to talk
 * about bids, calls, doubling, tricks and the ladder. The handlers share one `add`, which drops
 * speakers that are not bots, so they can name seats without checking them first. Candidates keep
 * the order in which the handlers run; choosing among them is left to the caller.
 */
import { SEATS } from '@/contracts/table/seat';

import type { TalkValues, TalkCandidate, Add } from './candidate';
import { colorTalkCandidates } from './color-candidates';
import { scoreCandidates } from './score-candidates';
import type { TalkKind } from './situations';
import {
  lastTrickKey,
  partnerOf,
  partnership,
  type PublicTalkState,
  type SeatCard,
  type TalkSeat,
} from './state';

type Change = { previous: PublicTalkState; next: PublicTalkState; seats: TalkSeat[]; add: Add };

/** Players name a bid without its first six tricks: a bid of seven tricks is called "one". */
const spokenBid = (tricks: number | null | undefined) => (tricks ? { bid: tricks - 6 } : undefined);

/**
 * The total that the four players' counts must reach in each contract. The 0 for the ladder
 * switches counting off.
 */
const ITEMS = { king: 1, queens: 4, diamonds: 13, tricks: 13, ladder: 0 } as const;

export function talkCandidates(
  previous: PublicTalkState,
  next: PublicTalkState,
  seats: TalkSeat[],
): TalkCandidate[] {
  // A seat that does not exist counts as no bot. `firstBot` relies on this: it gives -1 when no
  // bot sits at the table, and `add` then drops the candidate.
  const isBot = (seat: number) => seats[seat]?.bot ?? false;
  if (next.game === 'color-cards') {
    // The event stays in the state after it was commented on, so only a changed `boardKey` shows
    // that it is new.
    return next.colorEvent && next.boardKey !== previous.boardKey
      ? colorTalkCandidates(next.colorEvent, isBot, next)
      : [];
  }

  const candidates: TalkCandidate[] = [];
  const add: Add = (kind, seat, about) => {
    if (isBot(seat) && about?.target !== seat) candidates.push({ kind, seat, ...about });
  };
  const change: Change = { previous, next, seats, add };

  // Not an alternative to the branches below: a hand that ends the game gives both this talk and
  // the talk about its result.
  if (next.phase === 'finished') addGameOverTalk(change);
  if (next.settled > previous.settled) {
    if (next.game === 'tarneeb') addBidResultTalk(change);
    else addContractTalk(change);
    scoreCandidates(previous, next, add);
  } else if (next.phase !== 'finished') {
    if (next.game === 'tarneeb') addBiddingTalk(change);
    else addCallTalk(change);
    addDoublingTalk(change);
    addTrickTalk(change);
    addLadderTalk(change);
  }
  return candidates;
}

const firstBot = ({ seats }: Change) => seats.findIndex(({ bot }) => bot);

function addGameOverTalk({ next, seats, add }: Change): void {
  const scores = next.scores ?? [];
  const best = Math.max(...scores);
  // Holds the index of each side with the best score. Scores of [9, 9, 1, 1] give two winners and
  // missing scores give none, and both cases stay without a comment.
  const winners = scores.flatMap((score, side) => (score === best ? [side] : []));
  if (winners.length !== 1) return;
  const { sideOf } = partnership(next);
  seats.forEach((_, seat) => add(sideOf(seat) === winners[0] ? 'gameWon' : 'gameLost', seat));
}

function addBidResultTalk(change: Change): void {
  const { next, add } = change;
  const { bidder, handKind, lastBidMade, bidTricks } = next;
  // No seat stands out when everyone passed, so a single bot speaks for the table.
  if (handKind === 'allPass') return add('allPass', firstBot(change));
  if (bidder == null || lastBidMade == null) return;

  const partner = partnerOf(bidder);
  const opponents = [(bidder + 1) % 4, (bidder + 3) % 4];
  // Tricks are counted per pair, so bidder 3 finds those of seats 1 and 3 at index 1.
  const tricks = next.taken?.[bidder % 2];

  // These special results are added on top of the made or missed bid below, not instead of it.
  if (handKind === 'kabout' || handKind === 'sweep') {
    add(handKind, bidder);
    add(handKind, partner);
  }
  if (handKind === 'kaboutFailed') add(handKind, bidder);
  if (handKind === 'swept') opponents.forEach((seat) => add(handKind, seat));

  if (lastBidMade) {
    const values = { ...spokenBid(bidTricks), ...(tricks != null && { n: tricks }) };
    add('madeBid', bidder, { values });
    add('partnerMade', partner, { target: bidder });
    opponents.forEach((seat) => add('opponentMade', seat, { target: bidder }));
  } else {
    // A bid of 9 with 7 tricks taken is 2 short. If either number is unknown, the result is 0 and
    // the comments go without a value.
    const short = bidTricks != null && tricks != null ? bidTricks - tricks : 0;
    const values = short > 0 ? { short } : undefined;
    add('missedBid', bidder, { values });
    add('partnerMissed', partner, { target: bidder, values });
    opponents.forEach((seat) => add('opponentMissed', seat, { target: bidder, values }));
  }
}

function addContractTalk({ next, add }: Change): void {
  const points = next.lastPoints;
  if (points?.length !== 4) return;
  const counts = next.lastCounts ?? [];
  const items = ITEMS[next.lastContract ?? 'ladder'];
  // The counts are used only if they are complete: [0, 3, 1, 0] adds up to the 4 queens. Otherwise
  // a 0 could praise a player wrongly. The length is checked before `reduce`, which throws on an
  // empty list.
  const counted =
    items > 0 &&
    counts.length === 4 &&
    counts.every((count) => Number.isInteger(count) && count >= 0) &&
    counts.reduce((sum, count) => sum + count) === items;

  const worst = Math.min(...points);
  for (const seat of SEATS) {
    if (counted && counts[seat] === 0) add('clean', seat);
    else if (worst < 0 && points[seat] === worst) {
      add('badContract', seat, { values: { pts: -worst } });
    }
  }
}

const bidsOf = ({ bids }: PublicTalkState) =>
  bids?.map((bid) => (typeof bid === 'number' ? bid : 0));

function addBiddingTalk({ previous, next, add }: Change): void {
  if (previous.phase !== 'bidding') return;
  const bids = bidsOf(next);

  if (next.phase === 'trump' && next.bidder != null) {
    // Falls back to `bidTricks` when the bids are missing or hold no number.
    const top = Math.max(0, ...(bids ?? [])) || (next.bidTricks ?? 0);
    if (top === 13) add('bidKabout', next.bidder);
    else add(top >= 11 ? 'bidHigh' : 'bidWon', next.bidder, { values: spokenBid(top) });
  }

  const before = bidsOf(previous);
  if (next.phase === 'bidding' && bids && before) {
    const top = Math.max(0, ...before);
    const holder = before.indexOf(top);
    // Finds the first seat that went above both its own earlier bid and the highest one. From [7,
    // 0, 0, 0] to [7, 0, 9, 0], seat 2 raises seat 0 and the spoken bid is 3.
    const raiser = bids.findIndex((bid, seat) => bid > (before[seat] ?? 0) && bid > top);
    const bid = bids[raiser] ?? 0;
    if (top > 0 && raiser >= 0 && raiser !== holder && bid < 13) {
      add('raised', raiser, { target: holder, values: spokenBid(bid) });
    }
  }
}

function addCallTalk(change: Change): void {
  const { previous, next, seats, add } = change;
  if (previous.phase !== 'calling' || next.phase === 'calling' || !next.contract) return;
  if (next.remaining === 1) {
    add('lastRound', seats[next.king]?.bot ? next.king : firstBot(change));
  }
  const kinds = {
    king: 'callKing',
    queens: 'callQueens',
    diamonds: 'callDiamonds',
    tricks: 'callTricks',
    ladder: 'callLadder',
  } as const;
  add(kinds[next.contract], next.king);
}

function addDoublingTalk({ previous, next, add }: Change): void {
  // Speaks only at the moment when doubling closes, so no player's choice is given away early.
  if (!previous.doubleOpen || next.doubleOpen) return;
  const { friends } = partnership(next);
  for (const { seat: doubler } of next.doubled) {
    add('iDoubled', doubler);
    for (const seat of SEATS) if (!friends(seat, doubler)) add('doubledAgainst', seat);
  }
}

function addTrickTalk(change: Change): void {
  const { previous, next, add } = change;
  const trick = next.lastTrick;
  // Tricks are compared by content, so a new object with the same winner and cards is not a new
  // trick.
  if (trick?.cards.length !== 4 || lastTrickKey(next) === lastTrickKey(previous)) return;
  const { winner, cards } = trick;
  const partner = partnerOf(winner);

  if (next.game === 'tarneeb') {
    const won = cards.find(({ seat }) => seat === winner);
    // `cards[0]` is the lead. A trump that wins a trick led in trump is no cut.
    if (next.trump && won?.suit === next.trump && cards[0]!.suit !== next.trump) {
      add('cutTrump', winner);
      add('partnerCut', partner, { target: winner });
    }
    add('tookTrick', winner);
    add('partnerTrick', partner, { target: winner });
    return;
  }

  const penalties = cards.filter((card) => isPenalty(card, next.contract));
  const n = penalties.length;
  switch (next.contract) {
    case 'king':
      if (n > 0) addHeavyTrickTalk(change, penalties, 'tookKing', 'gaveKing', 'teaseKing');
      break;
    case 'queens':
      if (n > 0) {
        const took = n > 1 ? 'tookQueens' : 'tookQueen';
        addHeavyTrickTalk(change, penalties, took, 'gaveQueen', 'teaseQueen', { n });
      }
      break;
    case 'diamonds':
      // The empty list means that nobody counts as a giver and no doubled card is looked up, so
      // each opponent teases.
      if (n > 1) addHeavyTrickTalk(change, [], 'tookDiamonds', null, 'teaseDiamonds', { n });
      break;
    case 'tricks':
      add('tookLtoosh', winner);
      break;
    default:
      return;
  }
  // Reached only by contracts that punish certain cards, and only if this trick had none of them.
  if (next.partners && n === 0)
    forEachOvertaking(cards, winner, () => add('partnerHelped', partner, { target: winner }));
}

function isPenalty({ suit, rank }: SeatCard, contract: PublicTalkState['contract']): boolean {
  if (contract === 'king') return suit === 'hearts' && rank === 13;
  if (contract === 'queens') return rank === 12;
  return contract === 'tricks' || (contract === 'diamonds' && suit === 'diamonds');
}

/** Adds what the winner and the other players can say about a trick with penalties. */
function addHeavyTrickTalk(
  { next, add }: Change,
  penalties: SeatCard[],
  took: TalkKind,
  gave: TalkKind | null,
  tease: TalkKind,
  values?: TalkValues,
): void {
  const winner = next.lastTrick!.winner;
  const { paired, friends } = partnership(next);

  // The entry in `doubled` tells who doubled the card, which may be someone other than the player
  // who laid it or took it.
  for (const { suit, rank } of penalties) {
    const doubled = next.doubled.find((card) => card.suit === suit && card.rank === rank);
    if (!doubled) continue;
    add('tookDoubled', winner);
    if (!friends(doubled.seat, winner)) add('doubleLanded', doubled.seat, { target: winner });
  }

  add(took, winner, values && { values });
  if (paired && took === 'tookKing') {
    add('partnerTookKing', partnerOf(winner), { target: winner });
  }
  // A card from the winner or the winner's partner was not given by an opponent. Opponents who
  // gave nothing tease instead, so no seat does both.
  const givers = new Set(
    penalties.map(({ seat }) => seat).filter((seat) => !friends(seat, winner)),
  );
  if (gave) givers.forEach((seat) => add(gave, seat, { target: winner }));
  for (const seat of SEATS) {
    if (!friends(seat, winner) && !givers.has(seat)) {
      add(tease, seat, { target: winner, ...(values && { values }) });
    }
  }
}

/**
 * Calls `helped` when the winner of a trick beat the partner's card, which was the highest until
 * then.
 */
function forEachOvertaking(cards: SeatCard[], winner: number, helped: () => void): void {
  let highest = cards[0]!;
  for (const card of cards) {
    // Only the suit that was led can win here. With s5, s4, s14, s2 and winner 2, the s14 passes
    // over the s5 of seat 0, the partner, so `helped` is called.
    if (card.suit !== highest.suit || card.rank <= highest.rank) continue;
    if (card.seat === winner && highest.seat === partnerOf(winner)) helped();
    highest = card;
  }
}

function addLadderTalk({ previous, next, add }: Change): void {
  const before = previous.out;
  // Exactly one seat must have been added behind an unchanged list; a larger jump would not show
  // who has just finished.
  const isNext =
    next.out.length === before.length + 1 && before.every((seat, i) => seat === next.out[i]);
  if (next.contract === 'ladder' && isNext) {
    const seat = next.out.at(-1)!;
    const first = before.length === 0;
    add(first ? 'firstOut' : 'selfOut', seat);
    const partner = partnerOf(seat);
    if (next.partners && !next.out.includes(partner)) {
      add(first ? 'partnerFirst' : 'partnerOut', partner, { target: seat });
    }
    return;
  }

  const { turn } = previous;
  // A pass leaves no trace of its own. It is inferred from a turn that moved on while the board
  // and the hands stayed the same.
  const stayed =
    next.boardKey === previous.boardKey &&
    JSON.stringify(next.handCounts) === JSON.stringify(previous.handCounts);
  const couldPlay = !before.includes(turn) && (previous.handCounts[turn] ?? 0) > 0;
  // Both states must be on the ladder, or the change from calling to playing could look like a
  // pass.
  if (
    previous.phase === 'ladder' &&
    next.phase === 'ladder' &&
    turn !== next.turn &&
    stayed &&
    couldPlay
  ) {
    add('passed', turn);
  }
}
