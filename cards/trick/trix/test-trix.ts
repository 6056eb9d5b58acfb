/*
 * Plays Trix from the deal to the final score, with each choice made by `random`. The outer loop
 * calls a contract, plays it out and settles its points until the kingdom is finished. The same
 * number source gives the same game again.
 */
import { playable } from '@/cards/trick/hand';
import { pick } from '@/cards/trick/test-cards';
import type { TrixContract } from '@/contracts/table/trix';

import { doublableCards, scoreDoubledHand } from './doubling';
import { dealTrix, playTrix, startTrixHand, trixHandFinished } from './hand';
import {
  callable,
  callContract,
  isPenaltyContract,
  type KingdomState,
  settle,
  sevenOfHearts,
  startKingdom,
} from './kingdom';
import { ladderMoves, ladderScores, layCard, passLadder, startLadder } from './ladder';

/** Plays one contract at random, with every card doubled that can be, and returns the points. */
function playContract(contract: TrixContract, leader: number, random: () => number): number[] {
  const hands = dealTrix(random);
  if (!isPenaltyContract(contract)) {
    let ladder = startLadder(hands, leader);
    while (!ladder.finished) {
      const moves = ladderMoves(ladder);
      // `passLadder` refuses to pass while a card fits, so a pass is tried only when there is no
      // move. Both calls then change the state, and the loop moves on.
      ladder = moves.length > 0 ? layCard(ladder, pick(moves, random)) : passLadder(ladder);
    }
    return ladderScores(ladder);
  }
  const doubles = hands.flatMap((hand, holder) =>
    doublableCards(contract, hand).map((card) => ({ card, holder })),
  );
  let hand = startTrixHand(contract, hands, leader);
  while (!trixHandFinished(hand)) {
    const next = playTrix(hand, pick(playable(hand.trick), random));
    // An unchanged state means that the card was refused. Going on from it could keep this loop
    // running for ever.
    if (next === hand) throw new Error('refused');
    hand = next;
  }
  return scoreDoubledHand(hand, doubles);
}

/** Plays all twenty contracts at random. */
export function playRandomTrix(random: () => number): KingdomState {
  let game = startKingdom(sevenOfHearts(dealTrix(random)));
  while (!game.finished) {
    const contract = pick(callable(game), random);
    const called = callContract(game, game.king, contract);
    game = settle(called, playContract(contract, called.king, random));
  }
  return game;
}
