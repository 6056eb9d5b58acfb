/*
 * Checks at which seats a player keeps the others waiting. Each row describes one moment of a
 * game, and the test views it from every seat in turn, collecting the seats for which `isAwaited`
 * is true. The host is at seat 0, whose number is expected where only the host can go on.
 */
import type { RoomView } from '@/contracts/table/view';
import { testParty, testRoom, testTeamGame } from '@/rooms/panels/test-room';

import { isAwaited } from './is-awaited';

/**
 * Five answers are required whatever the number of names: two received give 4, below 5, while
 * three give 6, so those who have not answered are awaited.
 */
const question = (received: number, more: Partial<RoomView> = {}): Partial<RoomView> => ({
  game: 'who',
  received,
  required: 5,
  ...more,
});
/**
 * Turn, referee and host have different seats, so a mix-up of these roles shows in the result.
 */
const chain = (phase: 'ready' | 'playing' | 'judge' | 'paused'): Partial<RoomView> => ({
  game: 'chain',
  party: testParty({ phase, turn: 1, referee: 2 }),
});
const film = (phase: 'prepare' | 'ready' | 'playing' | 'result'): Partial<RoomView> => ({
  game: 'charades',
  teamGame: testTeamGame({ phase, actor: 1, referee: 2 }),
});
const xo: Partial<RoomView> = {
  game: 'xo',
  board: {
    kind: 'xo',
    turn: 1,
    done: false,
    winner: null,
    cells: [],
  } as unknown as RoomView['board'],
};

test.each<[string, Partial<RoomView>, number[]]>([
  ['two of five have answered', question(2), []],
  ['three of five have answered', question(3), [0, 1, 2]],
  ['this player has answered', question(3, { submitted: true }), []],
  ['the answers are shown', question(5, { phase: 'reveal' }), [0]],
  ['the host asks for a number', question(0, { game: 'number', phase: 'prompt' }), [0]],
  ['the result is shown', question(5, { phase: 'finished' }), []],
  ['the game has not begun', question(0, { phase: 'lobby' }), []],
  ['a chain begins', chain('ready'), [1]],
  ['a chain is recited against the clock', chain('playing'), []],
  ['a chain is judged', chain('judge'), [2]],
  ['the chain is paused', chain('paused'), [0]],
  ['a title is chosen', film('prepare'), [2]],
  ['a player gets ready to act', film('ready'), [1]],
  ['the next turn can begin', film('result'), [0]],
  ['noughts and crosses', xo, [1]],
  ['a card table has its own clock', { game: 'trix' }, []],
])('the others wait: %s', (_, view, awaited) => {
  const names = ['Lina', 'Omar', 'Salma'];
  // Returning an empty array drops a seat, while seat 0 is kept although it is falsy.
  const seats = names.flatMap((_name, seat) =>
    isAwaited(testRoom(names, seat, view)) ? seat : [],
  );
  expect(seats).toEqual(awaited);
  // The same view with a single player: nobody else is there to wait.
  expect(isAwaited(testRoom(['Lina'], 0, view))).toBe(false);
});
