/*
 * Checks the decoders that read commands, events, public events and whole states back from plain
 * data. Three draws in a game of three players supply genuine records, and most cases spoil a copy
 * of one of them in a single respect, so that a refusal can be traced to that change. States that
 * the three draws cannot reach, such as finished games, are laid out by hand instead. A bad
 * command is answered with an error value, while the other decoders throw, so the two kinds need
 * different assertions.
 */
import { commandFor, deal, failure, names, played, table } from './test-table';

import {
  createSheddingDeck,
  decodeSheddingCommand,
  decodeSheddingEvent,
  decodeSheddingPublicEvent,
  decodeSheddingState,
  type SheddingState,
} from './index';

type Json = any;

/** A copy, as if it came out of storage, with one thing changed. */
function changed(record: unknown, change: (copy: Json) => void): Json {
  // The JSON round trip leaves `record` untouched, which matters because the cases share the same
  // few records. `change` edits the copy in place and its return value is ignored, so the short
  // arrow functions below may return whatever their assignment yields.
  const copy = JSON.parse(JSON.stringify(record));
  change(copy);
  return copy;
}

/**
 * Describes an own, enumerable field for `Object.defineProperty`. A plain assignment to
 * `__proto__` would reach the prototype setter and add no field that the decoder could find.
 */
const own = { value: 1, enumerable: true };
const game = deal(3);
const first = game.zones[0]!.cards[0]!;
/**
 * Each of the three players draws once, so `later` stands at revision 3, and its discard pile
 * still holds only the card that was turned up at the deal.
 */
const { state: later, event, publicEvent } = played(game, 'draw', 'draw', 'draw');

describe('commands', () => {
  const command = commandFor(game, 'arc 1');

  test('a valid command is read and gets its fingerprint', () => {
    expect(decodeSheddingCommand(command)).toEqual({
      ok: true,
      command,
      fingerprint: expect.stringMatching(/^[0-9a-f]{64}$/),
    });
  });

  // The changes run after the JSON copy is made, so the list nested 100,000 levels deep is never
  // serialised here. The decoder itself has to cope with it and still give an ordinary refusal,
  // not a stack overflow. The card for a draw is refused because only the type changes, while the
  // payload keeps its card id.
  test.each<[string, (copy: Json) => void]>([
    ['an eighth field', (copy) => (copy.extra = 1)],
    ['a field called __proto__', (copy) => Object.defineProperty(copy, '__proto__', own)],
    ['a card for a draw', (copy) => (copy.type = 'draw-card')],
    ['a blank before the card', (copy) => (copy.payload.cardId = ' x')],
    ['no payload', (copy) => (copy.payload = null)],
    ['an unknown type', (copy) => (copy.type = 'sing')],
    ['a ruleset of another game', (copy) => (copy.ruleset = 'lumora-colors@1')],
    ['a huge revision', (copy) => (copy.expectedRevision = 1e300)],
    ['endless nesting', (copy) => (copy.payload = JSON.parse('['.repeat(1e5) + ']'.repeat(1e5)))],
  ])('a command with %s is refused', (_, change) => {
    const answer = decodeSheddingCommand(changed(command, change));
    expect(answer).toEqual({ ok: false, error: failure('invalid_input') });
  });
});

// The capital fingerprint has the right length, 2 × 32 = 64 characters, so only its case is wrong.
// The one in a list matters because a regular expression turns a list of one string into that
// string, so a pattern alone would accept it.
test.each<[string, (copy: Json) => void]>([
  ['the server as its actor', (copy) => (copy.actorId = 'server')],
  ['a time without milliseconds', (copy) => (copy.occurredAt = '2024-05-01T20:15:00Z')],
  ['a fingerprint in capitals', (copy) => (copy.commandFingerprint = 'AB'.repeat(32))],
  ['a fingerprint in a list', (copy) => (copy.commandFingerprint = [copy.commandFingerprint])],
  ['the drawn card', (copy) => (copy.payload.cardId = first)],
  ['a field too many', (copy) => (copy.extra = 1)],
  ['a field too few', (copy) => delete copy.revision],
])('an event with %s is corrupt', (_, change) => {
  // The unchanged copy has to decode first; otherwise the error below could have a cause other
  // than the change.
  expect(decodeSheddingEvent(changed(event, () => {}))).toEqual(event);
  expect(() => decodeSheddingEvent(changed(event, change))).toThrow(failure('event_corrupt'));
});

describe('public events', () => {
  const gather = { category: 'arc', kind: 'action', action: 'gather' };
  // Turns the public record of a draw into that of a played gather. `payload` is spread last, so a
  // case can override the card, the effect or the turn and leave the rest consistent.
  const told = (payload: object) =>
    changed(publicEvent, (copy) => {
      copy.type = 'card-played';
      copy.payload = { ...copy.payload, card: gather, effect: 'gather', drawCount: 3, ...payload };
    });

  test('a gather may make three players draw', () => {
    expect(decodeSheddingPublicEvent(told({}))).toEqual(told({}));
  });

  // Either the game goes on and `nextSeat` is a number, or it has ended and `nextSeat` is null; a
  // record with both or neither is refused. Seats run from 0 to 3, so 4 is out of range even
  // though the event does not belong to a table of five.
  test.each([
    ['a draw of two', changed(publicEvent, (copy) => (copy.payload.drawCount = 2))],
    ['a turn at a fifth seat', told({ nextSeat: 4 })],
    ['a turn after the end', told({ outcome: { reason: 'shed', winnerPlayerIds: ['Layla'] } })],
    ['neither a turn nor an end', told({ nextSeat: null })],
    ['an effect of a number card', told({ card: { category: 'arc', kind: 'number', rank: 7 } })],
    ['the effect of another card', told({ effect: 'reverse' })],
    ['a play without a card', told({ card: null, effect: null })],
    ['an unknown card', told({ card: { ...gather, category: 'sun' } })],
    ['a time that is no date', changed(publicEvent, (copy) => (copy.occurredAt = 'soon'))],
  ])('with %s are corrupt', (_, record) => {
    expect(() => decodeSheddingPublicEvent(record)).toThrow(failure('event_corrupt'));
  });
});

describe('states', () => {
  /**
   * Returns a state with the whole deck: the cards that `start` does not name go to one more
   * player, who has left.
   */
  function whole(start: Parameters<typeof table>[0], changes: Partial<SheddingState> = {}) {
    // The extra player gets the last seat and the status "left", so these cards affect neither
    // turns nor winners. With `stuck`, three cards are placed and the other 49 go to the hand at
    // seat 2, which makes up the full 52.
    const hands = [...start.hands, []];
    const state = table({ ...start, hands, left: [hands.length - 1] });
    const placed = state.zones.flatMap(({ cards }) => cards);
    const others = createSheddingDeck().map(({ id }) => id);
    return changed({ ...state, ...changes }, (copy) => {
      copy.zones[hands.length - 1].cards = others.filter((id) => !placed.includes(id));
    });
  }
  const finished = { phase: 'finished' as const, currentSeat: null };
  const end = (reason: string, ...winnerPlayerIds: string[]) =>
    ({ reason, winnerPlayerIds }) as SheddingState['publicState']['outcome'];
  // Neither ray card matches arc 9 by category or number, the stock is empty and the pile has no
  // card under its top one. Passing is therefore the only move left.
  const stuck = { hands: [['ray 1'], ['ray 2']], pile: ['arc 9'] };

  test('a stored state is read as it was, also with its cards in another order', () => {
    const shuffled = changed(later, (copy) => copy.decks[0].cards.reverse());
    expect(decodeSheddingState(shuffled)).toEqual(shuffled);
    // `toEqual` ignores the order of fields, so this line checks separately that a decoded state
    // lists them as a fresh game does.
    expect(Object.keys(decodeSheddingState(shuffled))).toEqual(Object.keys(game));
  });

  // In the games ended by passes or by the limit, Layla and Omar hold one card each and so win
  // together. Two passes are enough there, because the third player has left and does not count.
  test.each([
    ['in progress', whole(stuck)],
    [
      'with 500 commands under the ruleset that allows 800',
      whole({ ...stuck, ruleset: 'lumora-shedding@2', counts: { acceptedCommands: 500 } }),
    ],
    [
      'in which all players passed',
      whole(
        {
          ...stuck,
          counts: {
            acceptedCommands: 9,
            consecutivePasses: 2,
            outcome: end('exhausted', 'Layla', 'Omar'),
          },
        },
        finished,
      ),
    ],
    [
      'that reached its command limit',
      whole(
        { ...stuck, counts: { acceptedCommands: 200, outcome: end('bounded', 'Layla', 'Omar') } },
        finished,
      ),
    ],
    [
      'that a player won',
      whole(
        {
          hands: [[], ['ray 2']],
          pile: ['arc 9'],
          counts: { acceptedCommands: 9, outcome: end('shed', 'Layla') },
        },
        finished,
      ),
    ],
  ])('a game %s is sound', (_, state) => {
    expect(decodeSheddingState(state)).toEqual(state);
  });

  // Phase, outcome, counters and hands have to bear each other out. A limit of 200 rules out 500
  // commands, a game still in progress at 200, and an end by the limit after only 9.
  test.each<[string, Json]>([
    [
      'with 500 commands under the ruleset that allows 200',
      whole({ ...stuck, counts: { acceptedCommands: 500 } }),
    ],
    [
      'still in progress at its command limit',
      whole({ ...stuck, counts: { acceptedCommands: 200 } }),
    ],
    ['still in progress although a hand is empty', whole({ ...stuck, hands: [[], ['ray 2']] })],
    ['finished without an outcome', whole(stuck, finished)],
    [
      'ended by its command limit too early',
      whole(
        { ...stuck, counts: { acceptedCommands: 9, outcome: end('bounded', 'Layla', 'Omar') } },
        finished,
      ),
    ],
    [
      'ended by passes before all players passed',
      whole(
        {
          ...stuck,
          counts: {
            acceptedCommands: 9,
            consecutivePasses: 1,
            outcome: end('exhausted', 'Layla', 'Omar'),
          },
        },
        finished,
      ),
    ],
    [
      'won with cards in hand',
      whole({ ...stuck, counts: { acceptedCommands: 9, outcome: end('shed', 'Layla') } }, finished),
    ],
    [
      'won by a player who has left',
      whole({ ...stuck, counts: { acceptedCommands: 9, outcome: end('shed', 'Nour') } }, finished),
    ],
  ])('a game %s is corrupt', (_, state) => {
    expect(() => decodeSheddingState(state)).toThrow(failure('snapshot_corrupt'));
  });

  // With three players, zones 0 to 2 are the hands, 3 is the stock and 4 the discard pile. Deck
  // card 12 is a gather, which has two tags, so reversing them makes a difference. Moving the only
  // discarded card to the stock keeps all 52 cards in the game but leaves no top card.
  test.each<[string, (copy: Json) => void]>([
    ['an unknown field', (copy) => (copy.extra = 1)],
    ['a card listed twice', (copy) => (copy.decks[0].cards[0] = copy.decks[0].cards[1])],
    ['tags in another order', (copy) => copy.decks[0].cards[12].tags.reverse()],
    ['a card in two hands', (copy) => (copy.zones[1].cards[0] = first)],
    ['an empty discard pile', (copy) => copy.zones[3].cards.push(copy.zones[4].cards.pop())],
    ['another top card', (copy) => (copy.publicState.topCard.category = 'sun')],
    ['two hands of one player', (copy) => (copy.zones[1].ownerPlayerId = names[0])],
    ['a public stock', (copy) => (copy.zones[3].visibility = 'public')],
    ['players out of their seats', (copy) => copy.players.reverse()],
    ['a shared player id', (copy) => (copy.players[1].playerId = names[0])],
    ['two different recycle counts', (copy) => (copy.serverOnly.recycleCount = 1)],
    ['a private note', (copy) => (copy.privateByPlayer[names[0]!].note = 1)],
    ['another shuffle algorithm', (copy) => (copy.serverOnly.shuffleAlgorithm = 'dice')],
    ['a receipt of two events', (copy) => (copy.commandReceipts[0].eventCount = 2)],
    ['receipts out of order', (copy) => copy.commandReceipts.reverse()],
    [
      'a receipt for no event',
      ({ commandReceipts: [receipt] }) =>
        (receipt.appliedRevision = receipt.firstSequence = receipt.lastSequence = 0),
    ],
    ['another revision', (copy) => (copy.revision = 2)],
    ['a fractional counter', (copy) => (copy.publicState.acceptedCommands = 3.5)],
    ['a turn beyond the seats', (copy) => (copy.currentSeat = 3)],
    ['a list in place of a text', (copy) => (copy.gameId = ['evening'])],
  ])('a state with %s is corrupt', (_, change) => {
    expect(() => decodeSheddingState(changed(later, change))).toThrow(failure('snapshot_corrupt'));
  });

  // `JSON.parse` creates an own field called `__proto__`, whereas an object literal with that key
  // would set the prototype.
  test.each([null, [], 'state', JSON.parse('{"__proto__":{}}')])('%j is not a state', (value) => {
    expect(() => decodeSheddingState(value)).toThrow(failure('snapshot_corrupt'));
  });
});
