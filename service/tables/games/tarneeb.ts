/*
 * Runs Tarneeb for four seats, in which seats 0 and 2 play against 1 and 3. Bids, trumps and cards
 * go through the rules in `@/cards/trick`, and this code adds the pauses between hands. When a
 * hand ends, `act` keeps the finished trick on the table and stores the real outcome in `result`;
 * `runDue` later puts that in place, and after a second wait deals the next hand. `turn` names
 * nobody during both waits.
 */
import { playable, type Suit, SUITS, tarneeb, type Trump } from '@/cards/trick';
import type { TarneebView } from '@/contracts/table/tarneeb';
import { Refusal } from '@/service/refusal';
import { bestTrump, chooseBid, chooseCard } from '@/service/tables/computer/tarneeb';
import type { OnlineGame } from '@/service/tables/game';

import { cardOf, handOf, namedCard, playedOf, requireChange, trickOf } from './cards';
import { anyOtherSeat, LAST_CARDS_MS } from './last-cards';

/** How long after a hand the next one is dealt by itself. A player who taps deals it at once. */
const NEXT_HAND_MS = 20_000;

type State = {
  game: tarneeb.TarneebState;
  /**
   * The game after the last trick of a hand. It is held back for a moment, while players look at
   * that trick.
   */
  result?: tarneeb.TarneebState | null;
  /**
   * When `runDue` has to act next, or null if nothing is pending. With a `result`, that step
   * reveals it; without one, it deals the next hand.
   */
  nextAt: number | null;
  /**
   * Starts at 1 and grows by one with each new hand, so it serves as the number of the deal.
   */
  deals: number;
};

export const tarneebGame: OnlineGame<State> = {
  start: ({ first }, { random }) => ({
    game: tarneeb.startTarneeb({ auction: 'laps' }, first ?? 0, random),
    nextAt: null,
    deals: 1,
  }),

  act(state, { player, action }, { now, random }) {
    const { game, result } = state;
    const { type, choice, cardId } = action;
    // Any player may ask for the next hand, so this comes before the check of the turn. While a
    // `result` is held back, `game` is still in its `playing` phase, and the request is refused.
    if (type === 'tarneeb-next') {
      if (game.phase !== 'hand-over') throw new Refusal('wrong_phase');
      return dealNextHand(state, random);
    }
    const phase = { 'tarneeb-bid': 'bidding', 'tarneeb-trump': 'trump', 'tarneeb-play': 'playing' }[
      type as string
    ];
    // An unknown action type has no entry above and is refused here. So is any move while `result`
    // is waiting, since it would be made on a game that is already over.
    if (!phase || game.phase !== phase || result) throw new Refusal('wrong_phase');
    if (game.turn !== player) throw new Refusal('not_your_turn');
    const next = requireChange(game, () => {
      if (phase === 'bidding') return tarneeb.bid(game, player, choice === 0 ? 'pass' : choice!);
      if (phase === 'trump') {
        // The choice is an index into `SUITS`. A missing one becomes -1, for which there is no
        // suit, and the unchanged game then goes back to `requireChange`.
        const trump = SUITS[choice ?? -1];
        return trump ? tarneeb.nameTrump(game, player, trump) : game;
      }
      return tarneeb.play(game, namedCard('tarneeb', cardId));
    });
    // The rules have left the `playing` phase, so this card ended the hand. The table keeps the
    // old game, with its phase and scores, and takes over only the completed trick.
    if (phase === 'playing' && next.phase !== 'playing') {
      const lying = { ...game, trick: next.trick, turn: next.trick!.turn };
      return { ...state, game: lying, result: next, nextAt: now + LAST_CARDS_MS };
    }
    return withGame(state, next, now);
  },

  dueAt: ({ nextAt }) => nextAt,
  // There are two kinds of due step. The first replaces the game by `result`, and `withGame` then
  // sets the time for the second, the deal, unless the whole game is finished.
  runDue: (state, { now, random }) =>
    state.result ? withGame(state, state.result, now) : dealNextHand(state, random),
  // A null stays null, so restarting never schedules a step that was not pending. Otherwise the
  // full wait begins again.
  restartClock: (state, { now }) => ({
    ...state,
    nextAt: state.nextAt && now + (state.result ? LAST_CARDS_MS : NEXT_HAND_MS),
  }),
  dealNumber: ({ deals }) => deals,

  turn: ({ game, result }) =>
    result || game.phase === 'hand-over' || game.phase === 'finished'
      ? null
      : { players: [game.turn], kind: game.phase === 'playing' ? 'card' : 'call' },

  choose({ game }, player) {
    if (game.phase === 'bidding') {
      const bid = chooseBid(game, player);
      return { type: 'tarneeb-bid', choice: bid === 'pass' ? 0 : bid };
    }
    if (game.phase === 'trump') {
      return { type: 'tarneeb-trump', choice: SUITS.indexOf(bestTrump(game.hands[player]!)) };
    }
    const card = chooseCard(game.trick!, player, game.contract!.seat);
    return { type: 'tarneeb-play', cardId: cardOf('tarneeb', card).id };
  },

  // Reads `result` first, so the outcome is known as soon as the last card is played and not only
  // after the pause. Side scores of 41 and 20 become 41, 20, 41, 20 by seat, and side 1 as winner
  // becomes seats 1 and 3.
  outcome({ game, result }) {
    const { phase, scores } = result ?? game;
    if (phase !== 'finished') return null;
    return {
      match: 1,
      scores: [0, 1, 2, 3].map((seat) => scores[seat % 2]!),
      winners: tarneeb
        .tarneebWinners(result ?? game)
        .flatMap((side) => [side, side + 2])
        .sort(),
    };
  },

  // Built from `game` and not from `result`, so the new scores do not show while players still
  // look at the last trick.
  view: ({ game, result }, player) => ({
    phase: game.phase === 'finished' ? 'finished' : 'voting',
    scores: [0, 1, 2, 3].map((seat) => game.scores[seat % 2]!),
    tarneeb: { ...tableOf(game, player), ...(result && { turn: anyOtherSeat(game.turn, player) }) },
    tarneebLog: game.history?.map((entry) => ({
      ...entry,
      trump: entry.trump && suitOf(entry.trump),
    })),
  }),
};

/** The rules also know hands without trump, but online the highest bidder has to name a suit. */
const suitOf = (trump: Trump): Suit => trump as Suit;

/**
 * Dropping `result` matters here: as long as it is set, `act` refuses every move and `turn` names
 * nobody.
 */
const withGame = (state: State, game: tarneeb.TarneebState, now: number): State => ({
  ...state,
  game,
  result: null,
  nextAt: game.phase === 'hand-over' ? now + NEXT_HAND_MS : null,
});

const dealNextHand = (state: State, random: () => number): State => ({
  game: tarneeb.nextHand(state.game, random),
  nextAt: null,
  deals: state.deals + 1,
});

/**
 * Gives one seat's sight of the table: its own cards in full, but only the number of cards for the
 * others. Biddable values and legal cards stay empty unless this seat is on turn.
 */
function tableOf(game: tarneeb.TarneebState, seat: number): TarneebView {
  const { trick, lastHand, contract, options } = game;
  const onTurn = game.turn === seat;
  const hands = trick?.hands ?? game.hands;
  const legal = trick && onTurn && game.phase === 'playing' ? playable(trick) : [];
  return {
    selfSeat: seat,
    phase: game.phase,
    turn: game.turn,
    dealer: game.dealer,
    bids: game.bids,
    biddable: game.phase === 'bidding' && onTurn ? tarneeb.biddableRange(game, seat) : [],
    contract: contract && { ...contract, trump: suitOf(contract.trump) },
    hand: handOf('tarneeb', hands[seat]!, legal),
    handCounts: hands.map((cards) => cards.length),
    played: playedOf('tarneeb', trick?.played ?? []),
    taken: trick?.taken ?? [0, 0, 0, 0],
    scores: game.scores,
    target: options.target,
    minimumBid: options.minimumBid,
    lastTrick: trickOf('tarneeb', trick),
    lastHand: lastHand && {
      seat: lastHand.contract.seat,
      tricks: lastHand.contract.tricks,
      trump: suitOf(lastHand.contract.trump),
      taken: lastHand.taken,
      made: lastHand.made,
      delta: lastHand.delta,
    },
  };
}
