/*
 * Runs Trix for four seats: a king calls a contract, it is played as tricks or as a ladder, and
 * its points are settled before the next deal. `act` leads from the call through an optional round
 * of doubling into `penalty` or `ladder`, which then hold the running play. After the last card,
 * `settlesAt` keeps the table as it is until `settleContract` writes the log, updates the kingdom
 * and deals again. The fields that are set tell the phase, so they have to change together.
 */
import { type PlayingCard, playable, SUITS, trix, trixKingdom, trixLadder } from '@/cards/trick';
import {
  TRIX_CONTRACTS,
  type TrixContract,
  type TrixLogEntry,
  type TrixView,
} from '@/contracts/table/trix';
import { Refusal } from '@/service/refusal';
import {
  chooseContract,
  chooseLadderCard,
  chooseTrixCard,
  isSafeToDouble,
} from '@/service/tables/computer/trix';
import type { ComputerAction, Moment, OnlineGame } from '@/service/tables/game';

import { cardOf, handOf, namedCard, playedOf, requireChange, trickOf } from './cards';
import { anyOtherSeat, LAST_CARDS_MS } from './last-cards';

/**
 * The time in which players may double their king or queens. `shown` holds the cards that each
 * player doubles, or null until they have answered.
 */
type Doubling = { shown: (PlayingCard[] | null)[] };

type State = {
  partners: boolean;
  kingdom: trixKingdom.KingdomState;
  /**
   * The hands as dealt. Playing a card does not change them: the current hands are in `penalty` or
   * `ladder` once one of these exists.
   */
  hands: PlayingCard[][];
  /**
   * Set only while at least one player still has to answer; every other move is refused until
   * then.
   */
  doubling: Doubling | null;
  /**
   * Empty until all players have answered, so that nobody learns early what another has doubled.
   */
  doubles: trix.CardDouble[];
  penalty: trix.TrixHandState | null;
  ladder: trixLadder.LadderState | null;
  log: TrixLogEntry[];
  /**
   * When the contract that has just ended is settled. Until then its last cards stay on the table.
   */
  settlesAt?: number | null;
};

export const trixGame: OnlineGame<State> = {
  start({ first, options }, { random }) {
    const dealt = trix.dealTrix(random);
    const holder = trixKingdom.sevenOfHearts(dealt);
    const king = first ?? holder;
    // The intro says that the first king holds the 7 of hearts. So the hands are passed on round the
    // table until the king chosen by the host holds it.
    const hands = dealt.map((_, seat) => dealt[(seat + holder - king + 4) % 4]!);
    return {
      partners: !!options.partners,
      kingdom: trixKingdom.startKingdom(king),
      hands,
      doubling: null,
      doubles: [],
      penalty: null,
      ladder: null,
      log: [],
    };
  },

  act(state, { player, action }, { now }) {
    const { kingdom, doubling, penalty, ladder, settlesAt } = state;
    const { type, choice, cardId } = action;
    // Doubling is answered by several players at once, in any order, so it has to come before the
    // check of the turn.
    if (type === 'trix-double') {
      if (!doubling) throw new Refusal('wrong_phase');
      return answerDoubling(state, doubling, player, choice ?? 0);
    }
    // While `settlesAt` is set, the contract is over but `kingdom` does not know it yet, so moves
    // have to be stopped here.
    if (doubling || kingdom.finished || settlesAt) throw new Refusal('wrong_phase');
    if (turnOf(state) !== player) throw new Refusal('not_your_turn');
    if (!kingdom.current) {
      if (type !== 'trix-call') throw new Refusal('wrong_phase');
      // The choice is an index into `TRIX_CONTRACTS`. A missing or unknown one gives undefined,
      // which `startContract` hands on to the rules.
      return startContract(state, TRIX_CONTRACTS[choice ?? -1]);
    }
    if (type === 'trix-pass' && ladder) {
      return { ...state, ladder: requireChange(ladder, () => trixLadder.passLadder(ladder)) };
    }
    if (type !== 'trix-play') throw new Refusal('wrong_phase');
    const card = namedCard('trix', cardId);
    // A contract is running and doubling is over, so exactly one of `ladder` and `penalty` is set.
    const next: State = ladder
      ? { ...state, ladder: requireChange(ladder, () => trixLadder.layCard(ladder, card)) }
      : { ...state, penalty: requireChange(penalty!, () => trix.playTrix(penalty!, card)) };
    // The contract is not settled at once, because settling deals new hands and would clear the
    // last cards from the table.
    return isPlayedOut(next) ? { ...next, settlesAt: now + LAST_CARDS_MS } : next;
  },

  dueAt: ({ settlesAt }) => settlesAt ?? null,
  runDue: settleContract,
  // Only a pending settlement gets a new time; null or a missing value stays as it is.
  restartClock: (state, { now }) => ({
    ...state,
    settlesAt: state.settlesAt && now + LAST_CARDS_MS,
  }),

  // The last contract is followed by no deal, and so does not count.
  dealNumber: ({ log, kingdom }) => log.length - (kingdom.finished ? 1 : 0),
  isLastDeal: ({ kingdom }) => trixKingdom.contractsLeft(kingdom) <= 1,

  turn(state) {
    if (state.kingdom.finished || state.settlesAt) return null;
    // Names all players who have yet to answer, and `together` goes with them as they need not
    // wait for one another.
    if (state.doubling) {
      const open = state.doubling.shown.flatMap((shown, seat) => (shown === null ? [seat] : []));
      return { players: open, kind: 'call', together: true };
    }
    const { kingdom, ladder } = state;
    return {
      players: [turnOf(state)],
      kind: kingdom.current ? 'card' : 'call',
      forced: ladder !== null && trixLadder.ladderMoves(ladder).length === 0,
    };
  },

  choose(state, player): ComputerAction {
    const { kingdom, hands, penalty, ladder, doubling, doubles, partners } = state;
    const hand = hands[player]!;
    // Follows the same order of phases as `act`: doubling, then the call, then a pass or a card.
    // Another order would return an action that `act` refuses.
    if (doubling) {
      const safe = doublable(state, player).filter((card) => isSafeToDouble(hand, card));
      return { type: 'trix-double', choice: maskOf(safe) };
    }
    if (!kingdom.current) {
      const contract = chooseContract(hand, trixKingdom.callable(kingdom));
      return { type: 'trix-call', choice: TRIX_CONTRACTS.indexOf(contract) };
    }
    if (ladder && trixLadder.ladderMoves(ladder).length === 0) return { type: 'trix-pass' };
    const card = ladder
      ? chooseLadderCard(ladder, partners)
      : chooseTrixCard(penalty!, player, partners, doubles);
    return { type: 'trix-play', cardId: cardOf('trix', card).id };
  },

  // Players who are still reading the question have not agreed to double anything.
  chooseOnTimeout: (state, player, moment) =>
    state.doubling ? { type: 'trix-double', choice: 0 } : trixGame.choose!(state, player, moment),

  outcome(state) {
    const { partners, settlesAt } = state;
    // Works out the settlement in advance, so that the outcome is known with the last card. The
    // state itself is changed only by `settleContract`, which uses the same function.
    const kingdom = settlesAt ? settledKingdom(state) : state.kingdom;
    if (!kingdom.finished) return null;
    const { scores } = kingdom;
    if (!partners) return { match: 1, scores, winners: trixKingdom.kingdomWinners(kingdom) };
    const sides = trixKingdom.partnerScores(scores);
    // Partners sit opposite each other, so both get the score of their side: seats 0 and 2 that of
    // side 0, seats 1 and 3 that of side 1.
    return {
      match: 1,
      scores: scores.map((_, seat) => sides[seat % 2]!),
      winners: trixKingdom.partnerWinners(kingdom),
    };
  },

  // The part about doubling is sent only in the contracts of the king and the queens. In it,
  // `mine` lists cards only until this player has answered, and `doubled` stays empty until
  // everyone has.
  view(state, player) {
    const { kingdom, log, doubling, doubles, ladder } = state;
    const twos = ladder ? trixLadder.ladderTwos(ladder) : [];
    return {
      phase: kingdom.finished ? 'finished' : 'voting',
      scores: kingdom.scores,
      trix: tableOf(state, player),
      trixLog: log,
      ...(kingdom.current &&
        doublableContract(kingdom.current) && {
          trixDouble: {
            open: doubling !== null,
            mine:
              doubling?.shown[player] === null
                ? doublable(state, player).map((card) => cardOf('trix', card))
                : [],
            doubled: doubles.map(({ holder, card }) => ({
              seat: holder,
              card: cardOf('trix', card),
            })),
          },
        }),
      ...(twos.length > 0 && {
        trixTwos: twos.map(({ seat, card }) => ({ seat, card: cardOf('trix', card) })),
      }),
    };
  },
};

/**
 * The running play knows whose turn it is. Without one, the king has to call; the king is also
 * returned during doubling, when `turn` looks at the open answers instead.
 */
const turnOf = ({ kingdom, penalty, ladder }: State): number =>
  ladder?.turn ?? penalty?.trick.turn ?? kingdom.king;

const doublableContract = (contract: TrixContract) => contract === 'king' || contract === 'queens';

/**
 * Returns nothing before a contract is called and in the ladder. Otherwise the rules pick the
 * cards from the hand as it was dealt.
 */
function doublable({ kingdom, hands }: State, seat: number): PlayingCard[] {
  const { current } = kingdom;
  return current && current !== 'ladder' ? trix.doublableCards(current, hands[seat]!) : [];
}

/**
 * Clears what the last contract left behind before it sets up the new one. The ladder starts at
 * once, while a contract with tricks may first have to wait for doubling.
 */
function startContract(state: State, contract: TrixContract | undefined): State {
  const { kingdom, hands } = state;
  const { king } = kingdom;
  const next: State = {
    ...state,
    kingdom: requireChange(kingdom, () => trixKingdom.callContract(kingdom, king, contract!)),
    doubles: [],
    penalty: null,
    ladder: null,
  };
  if (contract === 'ladder') return { ...next, ladder: trixLadder.startLadder(hands, king) };
  // Null marks a player who has to answer, and an empty list one with nothing to double. If only
  // seats 0 and 2 hold such cards, this is null, [], null, []. If nobody does, the tricks start
  // straight away.
  const shown = hands.map((_, seat) => (doublable(next, seat).length > 0 ? null : []));
  return shown.includes(null) ? { ...next, doubling: { shown } } : startTricks(next);
}

/**
 * Must not be reached with the ladder as the contract, which the cast would hide. `startContract`
 * returns before that, and a ladder never opens doubling.
 */
const startTricks = (state: State): State => ({
  ...state,
  doubling: null,
  penalty: trix.startTrixHand(
    state.kingdom.current as trix.PenaltyContract,
    state.hands,
    state.kingdom.king,
  ),
});

/**
 * Encodes the suits of these cards as a sum: 1 for spades, 2 for hearts, 4 for diamonds, 8 for
 * clubs.
 */
const maskOf = (cards: readonly PlayingCard[]): number =>
  cards.reduce((mask, { suit }) => mask | (1 << SUITS.indexOf(suit)), 0);

function answerDoubling(state: State, { shown }: Doubling, player: number, mask: number): State {
  // Null is the only open state, so this refuses a second answer as well as one from a player who
  // had nothing to double.
  if (shown[player] !== null) throw new Refusal('wrong_phase');
  const held = doublable(state, player);
  // With the queens of hearts and clubs in hand, the mask of `held` is 2 + 8 = 10. An answer of 8
  // doubles the clubs, 0 doubles nothing, and 1 is refused, as it names spades. Suits are enough
  // to tell the cards apart, since they all have the same rank.
  if ((mask & ~maskOf(held)) !== 0) throw new Refusal('invalid_choice');
  const chosen = held.filter((card) => (mask & maskOf([card])) !== 0);
  const next = shown.map((cards, seat) => (seat === player ? chosen : cards));
  // Someone has not answered yet, so the choice is stored without touching `doubles`.
  if (next.includes(null)) return { ...state, doubling: { shown: next } };
  // Shows the doubled cards only now, when all players have decided.
  const doubles = next.flatMap((cards, holder) => (cards ?? []).map((card) => ({ card, holder })));
  return startTricks({ ...state, doubles });
}

const isPlayedOut = ({ ladder, penalty }: State): boolean =>
  ladder ? ladder.finished : trix.trixHandFinished(penalty!);

/** Returns what each seat has taken in a contract, and which cards were doubled. */
function takenIn(
  { contract, trick }: trix.TrixHandState,
  doubles: readonly trix.CardDouble[],
): Partial<TrixLogEntry> {
  // For each seat, adds up the penalties in all tricks that it won, whoever played the cards.
  const counts = [0, 1, 2, 3].map((seat) =>
    trick.history
      .filter(({ winner }) => winner === seat)
      .reduce(
        (sum, { cards }) =>
          sum +
          unitsIn(
            contract,
            cards.map(({ card }) => card),
          ),
        0,
      ),
  );
  const doubled = doubles.map(({ holder, card }) => ({ seat: holder, card: cardOf('trix', card) }));
  return { counts, ...(doubled.length > 0 && { doubled }) };
}

/**
 * Divides the cost of a trick by the cost of a single penalty, which gives a count whatever the
 * contract charges: three queens cost three times the sample and give 3. `Math.abs` also turns the
 * -0 that comes from dividing 0 by a negative cost into 0.
 */
const unitsIn = (contract: trix.PenaltyContract, cards: readonly PlayingCard[]): number =>
  Math.abs(trix.trickCost(contract, cards) / trix.trickCost(contract, SAMPLES[contract]));

/** For each contract, a card for which `trickCost` counts exactly one penalty. */
const SAMPLES: Record<trix.PenaltyContract, PlayingCard[]> = {
  king: [{ suit: 'hearts', rank: 13 }],
  queens: [{ suit: 'hearts', rank: 12 }],
  diamonds: [{ suit: 'diamonds', rank: 2 }],
  tricks: [{ suit: 'hearts', rank: 2 }],
};

/** Returns the scores, and who is king next, after the contract that has just been played. */
const settledKingdom = ({ kingdom, ladder, penalty, doubles }: State): trixKingdom.KingdomState =>
  trixKingdom.settle(
    kingdom,
    ladder ? trixLadder.ladderScores(ladder) : trix.scoreDoubledHand(penalty!, doubles),
  );

/**
 * Closes the contract in one step. The log entry and the new scores are taken from `ladder` or
 * `penalty` before these are cleared for the next deal.
 */
function settleContract(state: State, { random }: Moment): State {
  const { ladder, penalty, doubles } = state;
  const told = ladder ? { order: trixLadder.finishOrder(ladder) } : takenIn(penalty!, doubles);
  const kingdom = settledKingdom(state);
  return {
    ...state,
    kingdom,
    settlesAt: null,
    log: [...state.log, { ...kingdom.history.at(-1)!, ...told }],
    // After the last contract, its cards stay on the table.
    ...(!kingdom.finished && {
      hands: trix.dealTrix(random),
      doubles: [],
      penalty: null,
      ladder: null,
    }),
  };
}

/**
 * Sent in place of a ladder's board, so that apps get an entry for every suit in the other
 * contracts too.
 */
const EMPTY_BOARD = { spades: null, hearts: null, diamonds: null, clubs: null };

/**
 * Gives one seat's sight of the table. Only its own hand is sent as cards, and for the others just
 * how many they hold.
 */
function tableOf(state: State, seat: number): TrixView {
  const { kingdom, penalty, ladder, doubling, doubles, partners, log, settlesAt } = state;
  const { finished, current, king, scores } = kingdom;
  const turn = settlesAt ? anyOtherSeat(turnOf(state), seat) : turnOf(state);
  // Prefers the hands of the running play, as `state.hands` still contains cards that have been
  // laid since the deal.
  const hands = ladder?.hands ?? penalty?.trick.hands ?? state.hands;
  // During doubling, `turn` still names a seat, but nobody may play or call yet.
  const onTurn = turn === seat && !doubling && !finished;
  // Only the player on turn gets moves. They are also empty while a contract is being called, so
  // `canPass` asks for a ladder as well.
  const moves = !onTurn
    ? []
    : ladder
      ? trixLadder.ladderMoves(ladder)
      : penalty
        ? playable(penalty.trick)
        : [];
  const last = log.at(-1);
  return {
    selfSeat: seat,
    phase: finished ? 'finished' : !current ? 'calling' : ladder ? 'ladder' : 'playing',
    king,
    turn,
    contract: current,
    scores,
    partners,
    callable: onTurn && !current ? trixKingdom.callable(kingdom) : [],
    hand: handOf('trix', hands[seat]!, moves),
    handCounts: hands.map((cards) => cards.length),
    played: playedOf('trix', penalty?.trick.played ?? []),
    board: ladder?.board ?? EMPTY_BOARD,
    out: ladder?.out ?? [],
    canPass: onTurn && ladder !== null && moves.length === 0,
    points: penalty ? trix.doubledPoints(penalty, doubles) : [0, 0, 0, 0],
    sides: partners ? trixKingdom.partnerScores(scores) : null,
    remaining: trixKingdom.contractsLeft(kingdom),
    lastTrick: trickOf('trix', penalty?.trick ?? null),
    lastSettled: last ? { king: last.king, contract: last.contract, points: last.points } : null,
  };
}
