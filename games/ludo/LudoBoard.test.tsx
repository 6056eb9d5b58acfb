import { fireEvent, render, screen } from '@testing-library/react-native';

import { LudoBoard } from './LudoBoard';
import { type LudoState, newLudo, YARD } from './rules';

/** Red has two pawns on one square, and a third one shares a star with a green pawn. */
const game: LudoState = {
  ...newLudo(['Rima', 'Sami', 'Lina']),
  pieces: [
    [10, 10, 21, YARD],
    [8, YARD, YARD, YARD],
    [YARD, YARD, YARD, YARD],
  ],
  die: 3,
  phase: 'move',
};

test('a stack shows how many pawns it has, and a tap moves the first of them', () => {
  const onPawn = jest.fn();
  render(<LudoBoard game={game} label="Board" legal={[0, 1, 2]} onPawn={onPawn} />);
  expect(screen.getByLabelText('Rima · 1, 2')).toHaveTextContent('2');
  expect(screen.getByLabelText('Rima · 3')).toHaveTextContent('3');
  for (const button of screen.getAllByRole('button')) fireEvent.press(button);
  expect(onPawn.mock.calls).toEqual([[0], [2]]);
});

test.each([
  ['the board has no onPawn', game, undefined],
  ['the player has not rolled', { ...game, phase: 'roll' as const }, jest.fn()],
])('no pawn can be tapped while %s', (_, position, onPawn) => {
  render(<LudoBoard game={position} label="Board" legal={[0, 1, 2]} onPawn={onPawn} />);
  expect(screen.queryByRole('button')).toBeNull();
});
