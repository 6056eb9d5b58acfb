/*
 * Checks when the table is read again for a computer player's move, and how seats are matched to
 * computer players by id.
 */
import { playerId, trixTable } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';

import { botAt, botNudgeDelay, thinkingAt } from './computer-players';

// The wait is the time until the move less 400 ms, kept within 0 and 5000: 200 gives -200, raised
// to 0, and 9000 gives 8600, cut to 5000.
test.each([
  [3_000, 2_600],
  [200, 0],
  [9_000, 5_000],
])('when a computer player’s move is due in %i ms, the table is read after %i ms', (due, wait) => {
  const botTurn = { playerId: playerId(3), at: 10_000 + due, serverNow: 10_000 };
  expect(botNudgeDelay({ phase: 'voting', botTurn })).toBe(wait);
  expect(botNudgeDelay({ phase: 'lobby', botTurn })).toBeNull();
});

test('tells which seats the computer plays, and which of them is on turn', () => {
  const room = roomView.parse(trixTable);
  expect([0, 3, 4].map((seat) => botAt(room, seat))).toEqual([false, true, false]);
  expect([0, 3].map((seat) => thinkingAt(room, seat))).toEqual([false, true]);
  // Seat 4 has no player, so its id is undefined. Without the check for a missing `botTurn`, two
  // undefined values would match.
  expect(thinkingAt({ ...room, botTurn: undefined }, 4)).toBe(false);
});
