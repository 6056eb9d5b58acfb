/*
 * Compares the names that tableStep, pawnChoice and repeatedTurn give to two moments of a game.
 * Where a second tap could press something new under the finger, the names must differ; where the
 * player may act at once, they must be equal. The helpers build the part of a room that one game
 * needs, and stepOf turns it into a string to compare.
 */
import type { RoomView } from '@/contracts/table/view';
import { ludoStep as step, newLudo } from '@/games/ludo/rules';
import { colorEvent, colorView } from '@/rooms/colors/test-view';
import { testParty, testRoom } from '@/rooms/panels/test-room';
import { sheddingRoom } from '@/rooms/shedding/test-room';
import { card, roomOf } from '@/rooms/tarneeb/test-room';

import { pawnChoice, repeatedTurn, tableStep } from './table-step';

const names = ['Rima', 'Sami'];
/**
 * Joins the three names, so a change in one of them is enough to make the result differ.
 */
const stepOf = (more: Partial<RoomView>) => {
  const room = testRoom(names, 0, more);
  return `${tableStep(room)} ${pawnChoice(room)} ${repeatedTurn(room)}`;
};

const start = step(newLudo(names), { type: 'open' });
/**
 * The turn is copied out because hasTurn reads it from the table, while pawnChoice reads the phase
 * from the game.
 */
const ludo = (game: typeof start): Partial<RoomView> => ({
  table: { kind: 'ludo', turn: game.turn, done: false, moves: [], winners: [], game },
});
const board = (kind: 'xo' | 'memory', turn: number, open?: number[]): Partial<RoomView> => ({
  board: { kind, turn, scores: [0, 0], done: false, open },
});
const memory = (...open: number[]) => board('memory', 0, open);
const drawn = (canPass: boolean): Partial<RoomView> => ({
  colorCards: colorView({ round: { canPass } }),
});
/**
 * Seat 0 is the player. If seat 0 also played last, repeatedTurn gives the revision of the round;
 * if seat 1 did, it gives null.
 */
const skipped = (seat: number): Partial<RoomView> => ({
  colorCards: colorView({
    events: [colorEvent({ seat })],
    round: { selfSeat: 0, turn: 0 },
  }),
});
/**
 * repeatedTurn names this game by the length of the hand, so 2 cards and 1 card give two names.
 */
const shedding = (left: number): Partial<RoomView> => {
  const game = sheddingRoom.shedding!;
  return { shedding: { ...game, hand: game.hand.slice(0, left) } };
};
const won = (last: number): Partial<RoomView> => {
  // The cards end with the seat given as last: for 1 the order is 2, 3, 0, 1, and for 0 it is 1,
  // 2, 3, 0. Seat 0 wins both tricks, but closes only the second.
  const cards = [1, 2, 3, 4].map((place) => ({
    seat: (last + place) % 4,
    card: card('hearts', place + 2),
  }));
  return roomOf({ phase: 'playing', lastTrick: { winner: 0, cards } });
};

test.each<[string, Partial<RoomView>, Partial<RoomView>]>([
  ['the card that moves up after a skip', skipped(1), skipped(0)],
  ['the card that moves up after a skip in the shedding game', shedding(2), shedding(1)],
  ['the card that moves up after the last one of a trick', won(1), won(0)],
  ['a pawn after the die', ludo(start), ludo(step(start, { type: 'roll', value: 6 }))],
  ['"Continue" after two cards', memory(3), memory(3, 7)],
  ['a button that moves up once the answer is sent', {}, { submitted: true }],
  ['"Pass" after a drawn card', drawn(false), drawn(true)],
  [
    '"Challenge" after "One left!"',
    { colorCards: colorView({ round: { canDeclare: true } }) },
    { colorCards: colorView({ round: { canChallenge: true } }) },
  ],
  ['a trump after the last bid', roomOf({}), roomOf({ phase: 'trump' })],
  [
    'the same button of the next turn',
    { party: testParty({ phase: 'ready', turn: 0 }) },
    { party: testParty({ phase: 'ready', turn: 1 }) },
  ],
])('a double tap does not press %s', (_, before, after) => {
  expect(stepOf(after)).not.toBe(stepOf(before));
});

test.each<[string, Partial<RoomView>, Partial<RoomView>]>([
  ['the die', ludo({ ...start, turn: 1, phase: 'resolved' }), ludo({ ...start, turn: 0 })],
  ['the cards', board('memory', 1, [3, 7]), memory()],
  ['the squares', board('xo', 1), board('xo', 0)],
])('the first tap on %s counts as soon as it is the player’s turn', (_, before, after) => {
  expect(stepOf(after)).toBe(stepOf(before));
});

test('players need not wait after each card of a trick, nor while a clock runs', () => {
  const played = [{ seat: 0, card: card('hearts', 12) }];
  const next = roomOf({ phase: 'playing', turn: 1, played });
  expect(stepOf(next)).toBe(stepOf(roomOf({ phase: 'playing' })));
  // tableStep looks for exactly two open cards, so the first one changes nothing.
  expect(stepOf(memory(3))).toBe(stepOf(memory()));
  expect(stepOf({ party: testParty({ remaining: 5 }) })).toBe(stepOf({ party: testParty({}) }));
});
