/*
 * Decides whether a saved domino session could have come from play by the rules, beyond having the
 * right shape. There is one entry point for the classic rules and one for a match; both check the
 * tiles, the chain and the opening first, and then the state of the turn or of the end. A match
 * also has its latest moves taken back and its scores counted again. The checks are joined with
 * `&&`, and later ones rely on what earlier ones have established, so their order matters.
 */
import { namesOf, type RosterEntry } from '@/games/session/roster';
import { isSameList } from '@/games/session/same-list';

import {
  blockedWinners,
  canPlay,
  chainClosed,
  handSize,
  isSeatOrder,
  lightestSeats,
} from './rules/hand';
import {
  dominoHandRecord,
  dominoLeader,
  type DominoMatch,
  dominoMatchOver,
  newDominoMatch,
  scoreDominoPips,
  withHandScore,
} from './rules/match';
import {
  type ClassicState,
  dominoSides,
  type DominoState,
  type LevantineState,
  previousSeat,
  seatsOfSide,
} from './rules/state';
import { dominoSet, openingTile } from './rules/tiles';

type Saved<Game> = {
  roster: readonly RosterEntry[];
  game: Game;
  revision: number;
  finishedAt: string | null;
};

type SavedMatch = Saved<LevantineState> & { match: DominoMatch };

/** Whether a saved game by the classic rules looks like the outcome of real play. */
export function isPossibleClassic(saved: Saved<ClassicState>): boolean {
  const { game, finishedAt } = saved;
  const over = game.phase === 'finished';
  return (
    isPossibleTable(saved) &&
    (finishedAt !== null) === over &&
    (over ? isPossibleClassicEnd(game) : isPossibleClassicTurn(game))
  );
}

function isPossibleClassicEnd(game: ClassicState): boolean {
  const { turn, passes, winners, players } = game;
  // Either the seat to move has just run out of tiles and wins alone, or the chain is closed and
  // all players have passed in a row. In the second case several seats can win.
  const out = seatsOut(game);
  return out.length > 0
    ? isSameList(out, [turn]) && isSameList(winners, [turn]) && passes === 0
    : chainClosed(game) && isSameList(winners, lightestSeats(game)) && passes === players.length;
}

function isPossibleClassicTurn(game: ClassicState): boolean {
  const { players, hands, boneyard, turn, passes, winners } = game;
  // Lists the seats backwards from the one before `turn`: with four players and turn 1, that is 0,
  // 3, 2, 1. The first `passes` of them are the seats that have just passed. Neither the chain nor
  // their hands have changed since, so they must still be unable to play.
  const passed = players.map((_, back) => (turn - 1 - back + players.length) % players.length);
  return (
    seatsOut(game).length === 0 &&
    winners.length === 0 &&
    passes < players.length &&
    (passes === 0 || boneyard.length === 0) &&
    passed.slice(0, passes).every((seat) => !canPlay(game, hands[seat]))
  );
}

/** Whether a saved match looks like the outcome of real play. */
export function isPossibleMatch(saved: SavedMatch): boolean {
  // The recent moves must be checked before the end, which reads the newest move without testing
  // that there is one.
  const { game } = saved;
  return (
    isSeatOrder(game.order, game.players.length) &&
    (game.mode === 'solo' || game.players.length === 4) &&
    isPossibleTable(saved) &&
    hasPossibleRecentMoves(game) &&
    (game.phase === 'finished' ? isPossibleEnd(game) : isPossibleTurn(game)) &&
    isPossibleScore(game, saved.match) &&
    isHandOfMatch(saved)
  );
}

/**
 * Checks what both sets of rules have in common: the players, the tiles, the chain and the opening.
 */
function isPossibleTable({ roster, game, revision }: Saved<DominoState>): boolean {
  const { players, hands, boneyard, board, turn, phase, opening, passes } = game;
  const held = [...hands.flat(), ...boneyard];
  // Sorted by number, the ids must equal their own indexes, which proves that no tile is missing
  // or there twice. The default sort would compare them as text and put 10 before 2.
  const ids = [...held, ...board].map(({ id }) => id).sort((one, other) => one - other);
  const isOpening = ({ id }: { id: number }) => id === opening;
  // Held tiles must have their faces as in `dominoSet`, while those in the chain may be turned and
  // are compared by lower and higher face. The opening tile can be anywhere in the chain, because
  // later tiles may go to its left. Before the first play, the hands must still be full.
  return (
    isSameList(players, namesOf(roster)) &&
    hands.length === players.length &&
    turn < players.length &&
    ids.length === dominoSet.length &&
    ids.every((id, index) => id === index) &&
    held.every(({ id, a, b }) => a === dominoSet[id].a && b === dominoSet[id].b) &&
    board.every(
      ({ id, a, b }) => dominoSet[id].a === Math.min(a, b) && dominoSet[id].b === Math.max(a, b),
    ) &&
    board.every(({ a }, index) => index === 0 || a === board[index - 1].b) &&
    (board.length > 0
      ? opening === null || board.some(isOpening)
      : phase !== 'finished' &&
        passes === 0 &&
        hands.every((hand) => hand.length === handSize(game)) &&
        (opening === null || (openingTile(hands).id === opening && hands[turn].some(isOpening)))) &&
    (revision > 0 || (board.length === 0 && phase === 'handoff'))
  );
}

const seatsOut = ({ hands }: DominoState) =>
  hands.flatMap((hand, seat) => (hand.length === 0 ? [seat] : []));

/** Whether the moves in `recent` were allowed: takes them back one by one, the newest first. */
function hasPossibleRecentMoves(game: LevantineState): boolean {
  const { players, hands, boneyard, board, recent, passes, drawn, last } = game;
  const newestFirst = [...recent].reverse();
  // Also the number of knocks since the newest play: knock, knock, play gives 2. It is -1 if all
  // recent moves are knocks.
  const newestPlay = newestFirst.findIndex(({ kind }) => kind === 'play');
  // With two players who got 7 tiles each and 10 left to draw, 28 - 14 - 10 = 4 tiles have been
  // drawn.
  const drawnSoFar = dominoSet.length - players.length * handSize(game) - boneyard.length;
  // Undefined for an empty chain, which then agrees with a `last` of null. With tiles in the
  // chain, a null `last` fails the comparison below.
  const lastTile = last?.end === 'left' ? board[0] : board[board.length - 1];

  // Shrinks as plays are taken back, so that a knock is judged by the chain its player saw. The
  // present hands will do for this, because a seat has at most one move in `recent`.
  let chain = board;
  const canBeTakenBack = newestFirst.every((move, index) => {
    const newer = newestFirst[index - 1];
    if (newer && move.seat !== previousSeat(game, newer.seat)) return false;
    if (move.kind === 'knock') {
      const stuck = !canPlay({ board: chain, opening: null }, hands[move.seat]);
      return boneyard.length === 0 && chain.length > 0 && stuck;
    }
    const tile = move.end === 'left' ? chain[0] : chain[chain.length - 1];
    chain = move.end === 'left' ? chain.slice(1) : chain.slice(0, -1);
    // An empty chain gives no tile and fails here. The end of the newest play must also agree with
    // `last`.
    return tile?.id === move.tile && (index > newestPlay || move.end === last?.end);
  });

  return (
    canBeTakenBack &&
    recent.length < players.length &&
    recent.length >= Math.min(players.length - 1, board.length) &&
    passes === (newestPlay < 0 ? recent.length : newestPlay) &&
    recent.reduce((sum, { drew }) => sum + drew, drawn) <= drawnSoFar &&
    last?.tile === lastTile?.id
  );
}

function isPossibleEnd(game: LevantineState): boolean {
  const { turn, recent, drawn, blocked, winners } = game;
  const out = seatsOut(game);
  // Exists because a finished game has a chain, and `recent` then holds at least one move.
  const newest = recent[recent.length - 1];
  return (
    newest.seat === turn &&
    drawn === 0 &&
    (out.length > 0
      ? isSameList(out, [turn]) &&
        newest.kind === 'play' &&
        !blocked &&
        isSameList(winners, seatsOfSide(game, dominoSides(game)[turn]))
      : blocked && chainClosed(game) && isSameList(winners, blockedWinners(game)))
  );
}

function isPossibleTurn(game: LevantineState): boolean {
  const { hands, boneyard, board, turn, phase, recent, drawn, blocked, winners } = game;
  // Undefined before the first move of a hand, when there is no previous seat to compare.
  const newest = recent[recent.length - 1];
  return (
    seatsOut(game).length === 0 &&
    winners.length === 0 &&
    !blocked &&
    (!newest || newest.seat === previousSeat(game, turn)) &&
    (drawn === 0 || phase === 'play') &&
    // A seat without a fitting tile gets its turn only while there are tiles to draw. After drawing
    // the last one, it still has to knock.
    (board.length === 0 || boneyard.length > 0 || drawn > 0 || canPlay(game, hands[turn]))
  );
}

function isPossibleScore(game: LevantineState, match: DominoMatch): boolean {
  // Counts the match again from zero, hand by hand, instead of relying on the saved sides, points
  // and totals.
  let counted = newDominoMatch(game, match.target);
  const hands = match.hands.every(({ end, out, pips, side, points }) => {
    // A match that is already over cannot have another hand.
    if (dominoMatchOver(counted)) return false;
    const score = scoreDominoPips(game, out, pips);
    counted = withHandScore(counted, score);
    return (
      pips.length === game.players.length &&
      pips.reduce((sum, held) => sum + held, 0) <= 168 &&
      (out === null || pips[out] === 0) &&
      end === score.end &&
      side === score.side &&
      points === score.points
    );
  });
  return hands && isSameList(match.totals, counted.totals);
}

/**
 * Whether the current hand fits the scored ones: a finished hand must be the last of them, and the
 * right seat must lead a new one.
 */
function isHandOfMatch({ game, match, revision, finishedAt }: SavedMatch): boolean {
  // Undefined before any hand is scored. In a finished game `scored?.out` then equals neither a
  // seat nor null, so the check fails before `scored.pips` is read.
  const scored = match.hands[match.hands.length - 1];
  const over = dominoMatchOver(match);
  if (game.phase === 'finished') {
    const record = dominoHandRecord(game)!;
    return (
      scored?.out === record.out &&
      isSameList(scored.pips, record.pips) &&
      (finishedAt !== null) === over
    );
  }
  // Without a leader, the hand must name an opening tile. The leader is compared with `turn` only
  // while the chain is empty, since the turn moves on after that.
  const leader = scored ? dominoLeader(scored, game) : null;
  return (
    !over &&
    finishedAt === null &&
    (revision > 0 || !scored) &&
    (game.board.length > 0 ||
      (leader === null ? game.opening !== null : game.opening === null && game.turn === leader))
  );
}
