/*
 * Plays random games to their end and checks the engine against a second, separately written form
 * of the rules. The engine must accept each move chosen from that form, and the decoders must
 * accept each state and public event that results. For some of the seeds, the whole game is also
 * stored, read back and replayed.
 */
import { actorPlayer, canonicalChecksum } from '@/cards/kernel';
import { forSeeds } from '@/tools/jest/seeds';

import {
  createSheddingDeck,
  createSheddingEventLog,
  createSheddingGame,
  createSheddingSnapshot,
  decodeSheddingPublicEvent,
  decodeSheddingState,
  executeSheddingCommand,
  replaySheddingEventLog,
  SHEDDING_RULESET_NAMES,
  type SheddingEvent,
  type SheddingState,
} from './index';

const deck = new Map(createSheddingDeck().map((card) => [card.id, card]));
/**
 * Two of these names are built-in properties of objects and would upset lookups in a plain object
 * by player id. The last one has Arabic letters, a space and an emoji that takes two UTF-16 units.
 */
const names = ['Layla', 'constructor', '__proto__', 'ليلى 😀'];

/**
 * Returns the moves that the rules allow, worked out from the cards without the code under test.
 */
function legalMoves(state: SheddingState, playerId: string) {
  const cardsOf = (kind: string, owner: string | null) =>
    state.zones.find((zone) => zone.kind === kind && zone.ownerPlayerId === owner)!.cards;
  const pile = cardsOf('discard', null);
  const top = deck.get(pile.at(-1)!)!;
  // A card fits by suit, or by rank if the rank is a number above 0. `Number` gives `NaN` for a
  // rank that is a word, and `NaN > 0` is false, so two equal words alone do not fit.
  const plays = cardsOf('hand', playerId)
    .map((id) => deck.get(id)!)
    .filter(({ suit, rank }) => suit === top.suit || (rank === top.rank && Number(rank) > 0))
    .map(({ id, tags }) => ({ type: 'play-card', payload: { cardId: id }, tags }));
  // An empty draw pile can be refilled from the discard pile, but the top card stays, so that pile
  // needs at least two cards.
  const canDraw = cardsOf('draw', null).length > 0 || pile.length > 1;
  return { plays, draws: canDraw ? [{ type: 'draw-card', payload: {} }] : [] };
}

function playGame(
  random: () => number,
  seed: number,
): { first: SheddingState; events: SheddingEvent[]; last: SheddingState } {
  const pick = <Item>(items: readonly Item[]) => items[Math.floor(random() * items.length)]!;
  // Seats 0 and 1 are always active, so at least two players take part. The seed is written as 64
  // hex digits: 255 becomes `ff` with 62 zeros before it.
  const first = createSheddingGame({
    gameId: `game-${seed}`,
    ruleset: pick(SHEDDING_RULESET_NAMES),
    players: names.slice(0, pick([2, 3, 4])).map((playerId, seat) => ({
      playerId,
      status: seat > 1 && random() < 0.2 ? 'left' : 'active',
    })),
    seedHex: seed.toString(16).padStart(64, '0'),
  });
  const events: SheddingEvent[] = [];
  let last: SheddingState = first;

  while (last.currentSeat !== null) {
    const { gameId, ruleset, revision } = last;
    const actorId = last.players[last.currentSeat]!.playerId;
    const { plays, draws } = legalMoves(last, actorId);
    // Action cards mostly go first, which brings a game to its end sooner.
    const actions = plays.filter(({ tags }) => tags.includes('action'));
    // About 1 % of the turns ask for a draw even if a card fits, about 89 % for an action card and
    // about 10 % for any fitting card.
    const wanted = random() < 0.01 ? draws : random() < 0.9 ? actions : plays;
    // If the wanted kind of move is not possible, any fitting card is taken, then a draw. Passing
    // is left for when there is neither.
    const moves = [wanted, plays, draws].find((some) => some.length > 0);
    const { type, payload } = moves ? pick(moves) : { type: 'pass-turn', payload: {} };
    const done = executeSheddingCommand(
      last,
      {
        commandId: `c${revision}`,
        gameId,
        ruleset,
        expectedRevision: revision,
        actorId,
        type,
        payload,
      },
      actorPlayer(actorId),
      { eventId: `e${revision}`, occurredAt: '2024-05-01T20:15:00.000Z' },
    );
    if (!done.ok) throw done.error;
    decodeSheddingPublicEvent(done.publicEvent);
    decodeSheddingState(done.state);
    last = done.state;
    events.push(done.event);
  }
  return { first, events, last };
}

test('random games: no legal move is refused, and every state is one that a game can be in', () => {
  const reasons = new Set<string>();
  forSeeds(2000, (random, seed) => {
    const { first, events, last } = playGame(random, seed);
    reasons.add(last.publicState.outcome!.reason);
    // Replays only one seed in twenty, so that most games cost no more than playing them.
    if (seed % 20 > 0) return;

    // After being stored and read again, the events must lead to the same last state.
    const stored = JSON.parse(
      JSON.stringify([createSheddingSnapshot(first), createSheddingEventLog(first, events)]),
    );
    // A game starts at revision 0 and each event adds one, so the number of events is the last
    // revision.
    const expected = { revision: events.length, checksum: canonicalChecksum(last) };
    expect(replaySheddingEventLog(stored[0], stored[1], expected)).toEqual(last);
  });
  // Both endings must really occur, or the test would say nothing about them. No game here ends as
  // `exhausted`.
  expect([...reasons].sort()).toEqual(['bounded', 'shed']);
});
