import { canPlay, dominoMoves, dominoStep, endsAt, newDomino } from '@/games/domino/rules/hand';
import {
  DOMINO_DEFAULT_TARGET,
  type DominoMatch,
  dominoMatchOver,
  dominoMatchWinners,
  newDominoMatch,
  nextDominoHand,
  scoreDominoHand,
} from '@/games/domino/rules/match';
import { dominoSides, type DominoState, seatsOfSide } from '@/games/domino/rules/state';
import { handTotal } from '@/games/domino/rules/tiles';
import { Refusal } from '@/service/refusal';
import { lowestBy } from '@/service/tables/computer/unseen';
import type { OnlineGame } from '@/service/tables/game';

import { requireChange } from './cards';

type State = { hand: DominoState; match: DominoMatch | null };

export const dominoGame: OnlineGame<State> = {
  start({ players, options }, { random }) {
    const names = players.map(({ name }) => name);
    if (!options.dominoRules) return { hand: skipHandOff(newDomino(names, random)), match: null };
    const hand = newDomino(names, random, { rules: 'levantine', mode: 'teams' });
    return { hand: skipHandOff(hand), match: newDominoMatch(hand, DOMINO_DEFAULT_TARGET) };
  },

  act(state, { player, host, action: { type, choice, end } }, { random }) {
    const { hand, match } = state;
    if (type === 'next') {
      if (hand.phase !== 'finished' || !match || dominoMatchOver(match)) {
        throw new Refusal('wrong_phase');
      }
      if (!host) throw new Refusal('host_only');
      return { match, hand: skipHandOff(nextDominoHand(hand, match, random)) };
    }
    if (hand.phase === 'finished') throw new Refusal('game_over');
    if (hand.turn !== player) throw new Refusal('not_your_turn');
    const next = requireChange(hand, () => {
      if (type === 'draw' || type === 'pass') return dominoStep(hand, { type });
      if (type !== 'table-move') throw new Refusal('wrong_phase');
      return dominoStep(hand, { type: 'play', tile: choice ?? -1, end: end ?? 'left' });
    });
    const isOver = next.phase === 'finished';
    return {
      hand: skipHandOff(next),
      match: match && isOver ? scoreDominoHand(match, next) : match,
    };
  },

  turn: ({ hand }) =>
    hand.phase === 'finished'
      ? null
      : { players: [hand.turn], kind: 'card', forced: dominoMoves(hand).length === 0 },

  /**
   * Prefers doubles and heavy tiles. The open ends should fit the player's own hand, but not an
   * opponent who has just knocked.
   */
  choose({ hand }, player) {
    const tiles = hand.hands[player]!;
    const moves = dominoMoves(hand);
    if (moves.length === 0) return { type: hand.boneyard.length > 0 ? 'draw' : 'pass' };
    const sides = dominoSides(hand);
    const lacking = (hand.recent ?? []).flatMap(({ kind, seat }, index) =>
      kind === 'knock' && sides[seat] !== sides[player] ? endsAt(hand, index)! : [],
    );
    const { tile, end } = lowestBy(moves, (move) => {
      const { a, b } = tiles.find(({ id }) => id === move.tile)!;
      const next = dominoStep(hand, { type: 'play', ...move });
      const fitting = next.hands[player]!.filter((other) => canPlay(next, [other])).length;
      const ends = [next.board[0]!.a, next.board.at(-1)!.b];
      const closed = ends.filter((open) => lacking.includes(open)).length;
      return -((a + b) / 2 + (a === b ? 8 : 0) + 3 * fitting + 6 * closed);
    });
    return { type: 'table-move', choice: tile, end };
  },

  outcome({ hand, match }) {
    if (hand.phase !== 'finished' || (match && !dominoMatchOver(match))) return null;
    const winners = match
      ? dominoMatchWinners(match)
          .flatMap((side) => seatsOfSide(hand, side))
          .sort()
      : hand.winners;
    return { match: 1, scores: scoresOf({ hand, match }), winners };
  },

  view(state, player) {
    const { hand, match } = state;
    const { board, boneyard, hands, turn, winners, recent } = hand;
    const done = hand.phase === 'finished';
    const isOver = done && (!match || dominoMatchOver(match));
    const onTurn = !done && turn === player;
    const stuck = onTurn && !canPlay(hand, hands[player]!);
    return {
      phase: isOver ? 'finished' : done ? 'reveal' : 'voting',
      scores: scoresOf(state),
      table: {
        kind: 'domino',
        turn,
        done,
        board,
        winners,
        hand: hands[player]!,
        counts: hands.map(({ length }) => length),
        boneyard: boneyard.length,
        moves: onTurn ? dominoMoves(hand) : [],
        canDraw: stuck && boneyard.length > 0,
        canPass: stuck && boneyard.length === 0,
        ...(done && { totals: hands.map(handTotal) }),
        ...(recent && { recent, sides: dominoSides(hand) }),
      },
      ...(match && { dominoMatch: match }),
    };
  },
};

/** Skips the screen for handing over the phone, because online each player has their own. */
const skipHandOff = (hand: DominoState): DominoState => dominoStep(hand, { type: 'open' });

/**
 * Returns the points of the match. Without a match, each winner of the hand gets the pips that all
 * other players still hold.
 */
function scoresOf({ hand, match }: State): number[] {
  if (match) return dominoSides(hand).map((side) => match.totals[side]!);
  const pips = hand.hands.map(handTotal);
  return pips.map((own, seat) =>
    hand.winners.includes(seat) ? pips.reduce((sum, held) => sum + held, 0) - own : 0,
  );
}
