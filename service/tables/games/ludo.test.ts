import { openGame } from './test-party-game';

test('ludo: a turn ends by itself, and a late tap on “Next turn” does not end the next one', () => {
  // Everybody rolls a three, and nobody can move a pawn.
  const { view, act, wait } = openGame('ludo', 2);
  act(0, 'roll');
  wait(1500);
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'no-move' } });
  wait(500);
  expect(view().table).toMatchObject({ turn: 1, game: { phase: 'roll' } });
  expect(act(0, 'table-next')).toBeNull();
  act(1, 'roll');
  expect(act(0, 'table-next')).toBeNull();
  expect(view().table).toMatchObject({ turn: 1, game: { phase: 'no-move' } });
  expect(act(1, 'table-next')).toBeNull();
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'roll' } });
});

test('ludo: after a six, the same player rolls again, and the choice of a pawn has no time limit', () => {
  const { view, act, wait } = openGame('ludo', 2, { chance: 0.9 });
  act(0, 'roll');
  wait(60_000);
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'move', die: 6 } });
  act(0, 'table-move', { choice: 0 });
  wait(2000);
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'roll' } });
  expect(act(0, 'table-next')).toBeNull();
  expect(view().table).toMatchObject({ turn: 0, game: { phase: 'roll' } });
});
