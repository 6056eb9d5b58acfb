/*
 * Checks which action a phone sends next while a table against the computer is being set up, and
 * which saved seats a solo screen may continue with. The set-up cases cut one parsed table down to
 * a number of players and hand it to `soloSetupStep` together with the seat's solo flag and
 * pending action; nothing is sent.
 */
import { playerId, trixTable } from '@/contracts/table/test-views';
import { roomView, type RoomView } from '@/contracts/table/view';
import { roomSession, uuidOf } from '@/rooms/seat/test-sessions';

import { soloKeeps, soloRetryDelay, soloSetupStep } from './solo';

const view = (changes: object = {}): RoomView => roomView.parse({ ...trixTable, ...changes });

describe('the set-up of a solo table', () => {
  // The players are cut and `lobby` is set after parsing, so the schema doesn't check them.
  // `changes` come last and replace whole fields: `noFill` swaps the entire `lobby`, which leaves
  // `fill` undefined.
  const lobby = (players: number, changes: Partial<RoomView> = {}) => ({
    ...view({ phase: 'lobby', revision: 4 }),
    players: view().players.slice(0, players),
    lobby: { leave: true, bots: true, fill: true },
    ...changes,
  });
  const noFill = { lobby: { leave: true, bots: true } };

  test.each([
    ['fills the free chairs with computer players', lobby(2), false, 'bot-fill'],
    [
      'adds computer players one by one if the service cannot fill the chairs',
      lobby(2, noFill),
      false,
      'bot-add',
    ],
    ['starts when all chairs are taken', lobby(4), false, 'start'],
    ['does not start while the seat is being bound to the account', lobby(4), true, undefined],
    [
      'does not fill the chairs while the seat is being bound to the account',
      lobby(2),
      true,
      undefined,
    ],
    [
      'adds a computer player while the seat is being bound to the account',
      lobby(2, noFill),
      true,
      'bot-add',
    ],
    [
      'does nothing on a phone that is not the host’s',
      lobby(2, { hostId: playerId(1) }),
      false,
      undefined,
    ],
  ])('%s', (_name, room, claiming, type) => {
    expect(soloSetupStep(room, { solo: true }, claiming)?.type).toBe(type);
  });

  test('repeats an unanswered action only if it belongs to the set-up', () => {
    const pending = (type: 'start' | 'leave') => ({
      solo: true as const,
      pending: { requestId: uuidOf(7), type, round: 0 },
    });
    const step = { type: 'start', replay: true, key: `4:${uuidOf(7)}` };
    // The claim flag is true here and would hold back a new `start`, but a pending action is
    // answered before that check.
    expect(soloSetupStep(lobby(4), pending('start'), true)).toEqual(step);
    expect(soloSetupStep(lobby(4), pending('leave'))).toBeNull();
    // The delay doubles from the second failure on: six failures would give 32,000 ms, which the
    // cap cuts to 8,000.
    expect([0, 1, 2, 6].map(soloRetryDelay)).toEqual([1_000, 1_000, 2_000, 8_000]);
  });
});

test('a screen for solo tables only continues with a solo seat whose game is not over', () => {
  const solo = roomSession({ solo: true });
  expect(soloKeeps(true, roomSession())).toBe(false);
  expect(soloKeeps(true, solo, 'closed')).toBe(false);
  expect(soloKeeps(true, solo, 'voting')).toBe(true);
  expect(soloKeeps(false, roomSession(), 'closed')).toBe(true);
});
