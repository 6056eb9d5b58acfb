/*
 * Checks when remoteSheddingModel gives a turn screen, a results screen or nothing, and what
 * clearRemoteShedding takes away. The cases start from the one valid room in test-room and alter a
 * single aspect of it, mostly through changed, so a failure points at the rule that the case
 * names. The shared room must stay unaltered, because later cases build on it.
 */
import { playerId } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';

import { clearRemoteShedding, remoteSheddingModel } from './model';
import { sheddingRoom } from './test-room';

type Shedding = NonNullable<RoomView['shedding']>;

/** Returns the room after a change to its shedding game. */
function changed(change: (shedding: Shedding) => void, rest: Partial<RoomView> = {}): RoomView {
  // The deep copy lets a change write into nested zones and players without touching the shared
  // room.
  const shedding = structuredClone(sheddingRoom.shedding!);
  change(shedding);
  return { ...sheddingRoom, ...rest, shedding };
}

// The expected revision 12 is that of the room, not the 7 inside the view, and 150 accepted
// commands leave 50 moves. The hand keeps the legal flags as they were sent.
test('the player on turn may do what the service allows', () => {
  const model = remoteSheddingModel(sheddingRoom, true, false);
  expect(model).toMatchObject({
    screen: 'turn',
    table: { revision: 12, layoutDirection: 'rtl', drawCount: 30, movesLeft: 50, feedback: null },
    hand: [{ legal: true }, { legal: false }],
    controls: { draw: { enabled: true }, pass: { enabled: true } },
  });
});

// Each row isolates one reason: in the first it is the player's turn but a move is under way, in
// the second nothing is under way but seat 1 is on turn.
test.each([
  ['while a move is being sent', sheddingRoom, true],
  ['on another player’s turn', changed(({ view }) => (view.currentSeat = 1)), false],
])('nothing can be played %s', (_, room, busy) => {
  expect(remoteSheddingModel(room, false, busy)).toMatchObject({
    hand: [{ legal: false }, { legal: false }],
    controls: { draw: { enabled: false }, pass: { enabled: false } },
  });
});

/**
 * The winners keep the order of the arguments, so a test can pass them out of seat order.
 */
const outcome = (...winners: number[]) => ({
  reason: 'bounded' as const,
  winnerPlayerIds: winners.map(playerId),
});
const finished = (...winners: number[]) =>
  changed(
    ({ view }) => {
      // The phase changes in the view here and in the room through the second argument of changed;
      // with only one of them the model would be null.
      view.phase = 'finished';
      view.publicState.outcome = outcome(...winners);
    },
    { phase: 'finished' },
  );

// Player 1 is named first on purpose: the result must be sorted by seat, not taken over in the
// order received.
test('a finished game lists its winners in the order of their seats', () => {
  const model = remoteSheddingModel(finished(1, 0), false, false);
  expect(model).toMatchObject({ screen: 'results', winners: [{ seat: 0 }, { seat: 1 }] });
});

// The zones are 0 for the player's own hand, 1 for the other hand and 2 for the cards to draw. An
// empty list in zone 1 is already too much, since a hidden zone must have no cards list at all. In
// the row with a card twice, two entries make one distinct card against a cardCount of 2.
test.each<[string, RoomView]>([
  ['in the lobby', { ...sheddingRoom, phase: 'lobby' }],
  ['without its game', clearRemoteShedding(sheddingRoom)],
  ['of another table', changed(({ view }) => (view.gameId = 'FFFFFFFFFFFF'))],
  ['of another seat', changed((shedding) => (shedding.selfId = playerId(1)))],
  ['whose game is over in only one of its parts', changed(({ view }) => (view.phase = 'finished'))],
  ['with other seats', changed(({ view }) => (view.players[1].seat = 2))],
  ['that shows the cards to draw', changed(({ view }) => (view.zones[2].cards = ['ray:1']))],
  ['that shows another hand', changed(({ view }) => (view.zones[1].cards = []))],
  ['with a card twice', changed(({ view }) => (view.zones[0].cards = ['arc:4', 'arc:4']))],
  ['with a card missing', changed(({ hand }) => hand.pop())],
  ['won by a stranger', finished(7)],
])('a view %s is not drawn', (_, room) => {
  expect(remoteSheddingModel(room, false, false)).toBeNull();
});

// Another game must come back as the very same object, which toBe checks by identity.
test('clearing a room removes its shedding game, and leaves other games as they are', () => {
  expect(clearRemoteShedding(sheddingRoom)).not.toHaveProperty('shedding');
  expect(sheddingRoom).toHaveProperty('shedding');
  const other: RoomView = { ...sheddingRoom, game: 'xo' };
  expect(clearRemoteShedding(other)).toBe(other);
});
