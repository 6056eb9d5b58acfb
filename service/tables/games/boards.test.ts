/*
 * Plays xo and memory through their rules alone, with a chosen chance and a clock that moves by
 * `wait`. `act` returns the code of a refusal, or null if the move was allowed, and `view` shows
 * what a player may see after it.
 */
import { openGame } from './test-party-game';

// Chance below 0.5 gives X, the host's mark, the first move: 0.4 lets player 0 begin, 0.6 player
// 1.
test.each([
  ['host', 0.4, 0],
  ['guest', 0.6, 1],
])('xo: chance lets the %s begin', (_, chance, first) => {
  const { act, view } = openGame('xo', 2, { chance });
  expect(act(1 - first, 'move', { choice: 4 })).toBe('not_your_turn');
  expect(act(first, 'move', { choice: 4 })).toBeNull();
  expect(view().board).toMatchObject({ turn: 1 - first, cells: expect.arrayContaining([first]) });
});

test('xo and memory: only the player on turn moves, and hidden pictures stay hidden', () => {
  const xo = openGame('xo', 2);
  expect(xo.act(1, 'move', { choice: 0 })).toBe('not_your_turn');
  // The players alternate: the host takes cells 0, 1 and 2, a full row, and the guest 3 and 4.
  for (const [turn, choice] of [0, 3, 1, 4, 2].entries()) xo.act(turn % 2, 'move', { choice });
  expect(xo.view().board).toMatchObject({ done: true, winner: 0 });
  expect(xo.act(1, 'move', { choice: 8 })).toBe('game_over');

  const memory = openGame('memory', 2);
  expect(memory.view().board!.cards!.every((card) => card === null)).toBe(true);
  const seen = new Map<number, number>();
  for (let steps = 0; !memory.outcome(); steps += 1) {
    expect(steps).toBeLessThan(500);
    const { turn, cards, open: up } = memory.view().board!;
    if (up!.length === 2) {
      expect(memory.act(1 - turn, 'hide')).toBe('not_your_turn');
      // However early this is, the other player sees the second card for a while.
      expect(memory.act(turn, 'hide')).toBeNull();
      // Hiding early only sets the time to 1200 ms after the last card was turned, so at 1199 ms
      // both cards are still open.
      memory.wait(1199);
      expect(memory.view().board).toMatchObject({ turn, open: up });
      memory.wait(1);
      expect(memory.view().board).toMatchObject({ turn: 1 - turn, open: [] });
      continue;
    }
    const closed = cards!.flatMap((card, place) => (card === null ? [place] : []));
    // Turns the known twin of the open card, otherwise a place not seen yet, so the game ends well
    // within the 500 steps.
    const twin = closed.find((place) => seen.get(place) === cards![up![0]!] && up!.length === 1);
    const choice = twin ?? closed.find((place) => !seen.has(place)) ?? closed[0]!;
    memory.act(turn, 'move', { choice });
    const picture = memory.view().board!.cards![choice];
    if (picture !== null) seen.set(choice, picture!);
  }
  // There are ten pairs and each scores one point, whoever finds it.
  expect(memory.outcome()!.scores.reduce((sum, pairs) => sum + pairs)).toBe(10);
});

test('memory: two cards that do not match are turned back after a while, if the player forgets it', () => {
  const { view, act, wait } = openGame('memory', 2);
  // Tries places 0 and 1, then 2 and 3, and so on, because a matching pair does not stay in
  // `open`.
  for (let pair = 0; view().board!.open!.length < 2; pair += 1) {
    act(0, 'move', { choice: 2 * pair });
    act(0, 'move', { choice: 2 * pair + 1 });
  }
  wait(14_900);
  expect(view().board).toMatchObject({ turn: 0, open: [expect.any(Number), expect.any(Number)] });
  wait(100);
  expect(view().board).toMatchObject({ turn: 1, open: [] });
});
