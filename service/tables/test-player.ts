/*
 * Plays games by tapping for the players, using only what their views show. playOn asks the seats
 * in order, play fetches a seat's view, and tapOf turns that into an action with four helpers, of
 * which the first to find one wins. If no seat can act, the clock moves ahead so that waiting
 * events fall due. The choices come from one random sequence for the whole module, so they depend
 * on the order of the calls.
 */
import type { RoomAction } from '@/contracts/table/action';
import { TRIX_CONTRACTS } from '@/contracts/table/trix';
import type { RoomView } from '@/contracts/table/view';
import { seededRandom } from '@/random/seeded-random';

import type { Answer, Seat } from './test-table';

type Tap = Partial<RoomAction> & Pick<RoomAction, 'type'>;

/**
 * Returns an action that the player may take now, mostly a random one, or null if there is none.
 */
export function tapOf(view: RoomView, random: () => number): Tap | null {
  // The index in the list of players, which the helpers compare with turns and referees. It is -1
  // if the viewer is not in the list.
  const self = view.players.findIndex(({ id }) => id === view.selfId);
  const host = view.hostId === view.selfId;
  // An empty list gives undefined in spite of the type, so a list that may be empty has to be
  // checked first.
  const one = <Item>(items: readonly Item[]): Item => items[Math.floor(random() * items.length)]!;
  return (
    cardTap(view, one) ??
    boardTap(view, self, one) ??
    turnTap(view, self, host, random) ??
    roundTap(view, self, host, one)
  );
}

const random = seededRandom(3);

/** Looks at the table, and taps if there is something to do. */
export async function play(seat: Seat, code: string): Promise<Answer | null> {
  const view = await seat.look(code);
  const tap = tapOf(view, random);
  return tap && seat.act(code, tap.type, { round: view.round, ...tap });
}

/**
 * Takes one action for the first player who has one. If none has, moves the clock to the next
 * event.
 */
export async function playOn(
  clock: { now: number },
  code: string,
  ...seats: [Seat, ...Seat[]]
): Promise<Answer> {
  for (const seat of seats) {
    const played = await play(seat, code);
    if (played) return played;
  }
  // A computer player's turn sets the exact time. Otherwise the clock moves by at least a second,
  // so that a loop around this can't stand still: at 5000, a deadline of 9000 gives 9000, but one
  // of 5500, or none, gives 6000.
  const { botTurn, turnClock } = await seats[0].look(code);
  clock.now = botTurn?.at ?? Math.max(clock.now + 1000, turnClock?.deadline ?? 0);
  return seats[0].look(code);
}

type One = <Item>(items: readonly Item[]) => Item;

function cardTap(view: RoomView, one: One): Tap | null {
  const { tarneeb, trix, trixDouble, shedding, colorCards } = view;
  if (tarneeb) {
    const { phase, turn, selfSeat, biddable, hand } = tarneeb;
    if (phase === 'hand-over') return { type: 'tarneeb-next' };
    if (turn !== selfSeat || phase === 'finished') return null;
    // Chooses 0 at least two times out of three. With 7 as the first biddable value, the remaining
    // third bids 7; with nothing biddable, it is 0 as well.
    if (phase === 'bidding') return { type: 'tarneeb-bid', choice: one([0, 0, biddable[0] ?? 0]) };
    if (phase === 'trump') return { type: 'tarneeb-trump', choice: one([0, 1, 2, 3]) };
    return { type: 'tarneeb-play', cardId: one(hand.filter(({ legal }) => legal)).id };
  }
  // Comes before the turn check below, because this answer doesn't depend on whose turn it is.
  if (trixDouble?.mine.length) return { type: 'trix-double', choice: 0 };
  if (trix) {
    const { phase, turn, selfSeat, callable, hand, canPass } = trix;
    if (turn !== selfSeat || phase === 'finished') return null;
    const legal = hand.filter((card) => card.legal);
    if (phase === 'calling' && callable.length > 0) {
      // The choice is the contract's place in the full list, not among those that can still be
      // called.
      return { type: 'trix-call', choice: TRIX_CONTRACTS.indexOf(one(callable)) };
    }
    if (legal.length > 0) return { type: 'trix-play', cardId: one(legal).id };
    return canPass ? { type: 'trix-pass' } : null;
  }
  if (shedding) {
    // There is no turn check here: the legal flags, canDraw and canPass alone decide whether the
    // player acts.
    const legal = shedding.hand.filter((card) => card.legal);
    if (legal.length > 0) return { type: 'shedding-play', cardId: one(legal).cardId };
    if (shedding.canDraw) return { type: 'shedding-draw' };
    return shedding.canPass ? { type: 'shedding-pass' } : null;
  }
  if (!colorCards || colorCards.phase === 'finished') return null;
  if (colorCards.phase === 'between-rounds') return { type: 'color-next' };
  const { hand, turn, selfSeat, canDraw, canPass } = colorCards.round;
  if (turn !== selfSeat) return null;
  const legal = hand.filter((card) => card.legal);
  if (legal.length > 0) {
    const { id, kind } = one(legal).card;
    // Only kinds that start with "wild" get a choice, a number from 0 to 3.
    return {
      type: 'color-play',
      cardId: id,
      ...(kind.startsWith('wild') && { choice: one([0, 1, 2, 3]) }),
    };
  }
  if (canDraw) return { type: 'color-draw' };
  return canPass ? { type: 'color-pass' } : null;
}

function boardTap({ board, table }: RoomView, self: number, one: One): Tap | null {
  // Returns the places of the cells that are null: [null, 3, null] gives [0, 2].
  const closed = (cells: readonly (number | null)[]) =>
    cells.flatMap((cell, place) => (cell === null ? [place] : []));
  if (board && !board.done && board.turn === self) {
    // Two open cards have to be hidden before another place is chosen.
    if (board.open?.length === 2) return { type: 'hide' };
    return { type: 'move', choice: one(closed(board.cells ?? board.cards!)) };
  }
  if (!table || table.done || table.turn !== self) return null;
  if (table.kind === 'domino') {
    if (table.canDraw) return { type: 'draw' };
    if (table.canPass) return { type: 'pass' };
    const { tile, end } = one(table.moves);
    return { type: 'table-move', choice: tile, end };
  }
  if (table.game.phase === 'roll') return { type: 'roll' };
  // Without a legal move, the turn is passed on with its own action, since choosing from an empty
  // list would send no choice.
  return table.moves.length > 0
    ? { type: 'table-move', choice: one(table.moves) }
    : { type: 'table-next' };
}

function turnTap(
  { party, teamGame }: RoomView,
  self: number,
  host: boolean,
  random: () => number,
): Tap | null {
  if (party) {
    const { kind, phase, turn, referee, deadline, serverNow } = party;
    // Comes first, so that any player who looks after the deadline reports it, whoever's turn it
    // is. It compares two times from the same view, not the local clock.
    if (phase === 'playing' && serverNow >= deadline) return { type: 'party-timeout' };
    if (phase === 'ready' && turn === self) return { type: 'party-ready' };
    if (phase === 'result' && host) return { type: 'party-next' };
    if (phase === 'playing' && kind === 'chain' && turn === self) return { type: 'party-done' };
    // The chance applies to each look, so the round usually goes on for a while before somebody
    // claims.
    if (phase === 'playing' && kind === 'yesno' && turn !== self && random() < 0.1) {
      return { type: 'party-claim' };
    }
    if (referee !== self) return null;
    if (phase === 'dispute') return { type: random() < 0.5 ? 'party-confirm' : 'party-reject' };
    if (phase !== 'judge') return null;
    if (random() < 0.2) return { type: 'party-wrong' };
    // Character codes are cut to whole numbers, so this gives letters from a to z: 0.5 makes 97 +
    // 13 = 110, an "n".
    const letters = Array.from({ length: 8 }, () => String.fromCharCode(97 + random() * 26));
    return { type: 'party-correct', text: letters.join('') };
  }
  if (!teamGame) return null;
  const { phase, actor, referee } = teamGame;
  if (phase === 'prepare' && referee === self) return { type: 'team-prepare', text: 'The Night' };
  if (phase === 'ready' && actor === self) return { type: 'team-ready' };
  // The actor mostly does nothing, which lets playOn go on to the referee, who marks the word as
  // correct.
  if (phase === 'playing' && actor === self) return random() < 0.1 ? { type: 'team-skip' } : null;
  if (phase === 'playing' && referee === self) return { type: 'team-correct' };
  return phase === 'result' && host ? { type: 'team-next' } : null;
}

function roundTap(view: RoomView, self: number, host: boolean, one: One): Tap | null {
  const { phase, submitted, players, writing, game, question } = view;
  const others = players.filter((_, seat) => seat !== self).map(({ id }) => id);
  // This phase and the next are handled before the submitted check, so the host can move the game
  // on even after submitting.
  if (phase === 'reveal') return host ? { type: 'next' } : null;
  if (phase === 'prompt') {
    return host ? { type: 'set-question', prompt: 'How many stairs?', value: 42 } : null;
  }
  if (submitted) return null;
  if (phase === 'writing') return { type: 'answer', text: `answer ${self}` };
  if (phase === 'guessing') {
    // Names the other players in seat order, not at random. In seat 1 of four, with three cards,
    // the answer is the ids from seats 0, 2 and 3.
    return { type: 'authors', authors: others.slice(0, writing!.cards.length) };
  }
  if (phase !== 'voting' || !question) return null;
  // The host has set the question and doesn't guess. None of the guesses equals the 42 set above.
  if (game === 'number') return host ? null : { type: 'guess', value: one([1, 40, 50]) };
  // In "who", the choice is a seat and may be the player's own.
  return { type: 'vote', choice: one(game === 'who' ? [...players.keys()] : [0, 1]) };
}
