/*
 * Renders the board with fixed positions and checks what the pawns show, which of them can be
 * tapped and how the last moved pawn walks. The walking tests run on fake timers and translate
 * styles back into a row and a column, so they can compare where a pawn is seen with where the
 * rules place it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { LudoBoard } from './LudoBoard';
import { ludoPosition, type LudoState, newLudo, YARD } from './rules';

/**
 * Jest lifts the mock above the imports and lets its factory use an outer variable only if the
 * name begins with mock. The hook reads it on each render, so a new value needs a new render to
 * take effect.
 */
let mockReduced = false;
jest.mock('@/platform/motion', () => ({
  nativeDriver: false,
  useReducedMotion: () => mockReduced,
}));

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
  // Pawns 0 and 1 share a square and therefore one button, which reports pawn 0; three legal pawns
  // give two calls.
  expect(onPawn.mock.calls).toEqual([[0], [2]]);
});

test.each([
  ['the board has no onPawn', game, undefined],
  ['the player has not rolled', { ...game, phase: 'roll' as const }, jest.fn()],
])('no pawn can be tapped while %s', (_, position, onPawn) => {
  render(<LudoBoard game={position} label="Board" legal={[0, 1, 2]} onPawn={onPawn} />);
  expect(screen.queryByRole('button')).toBeNull();
});

describe('the pawn that was moved last', () => {
  beforeEach(() => void jest.useFakeTimers());
  afterEach(() => void jest.useRealTimers());

  /** Returns on which cell of a board of 300 points a pawn is seen. */
  const seen = (pawn = 'Rima · 3') => {
    let view = screen.getByLabelText(pawn);
    const styleOf = () => StyleSheet.flatten(view.props.style);
    // The label sits on the disc, while the place belongs to an absolutely positioned view around
    // it, so the search climbs until it finds that one.
    while (styleOf()?.position !== 'absolute') view = view.parent!;
    const { top, left, transform } = styleOf();
    const moved = Object.assign({ translateX: 0, translateY: 0 }, ...(transform ?? []));
    // Takes the share as a percentage of 300 points and adds the shift in points: '40%' and 20
    // points give 15 × (120 + 20) / 300 = 7.
    const cell = (share: string, points: number) =>
      Math.round((15 * (parseFloat(share) * 3 + points)) / 300);
    return [cell(top, moved.translateY), cell(left, moved.translateX)];
  };

  // From 18 with a 3 the pawn lands on 21, where the pieces of the game already have it: the board
  // is given the state after the move.
  const last = { player: 0, pawn: 2, from: 18, die: 3, victim: null, sent: 0 };
  const [from, to] = [18, 21].map((progress) => ludoPosition(0, progress, 2));
  const [red, , yard] = game.pieces;
  // The green pawn goes back to its yard, so that the walking pawn has the star to itself.
  const alone = { ...game, pieces: [red, yard, yard] };
  const layOut = (width: number) =>
    fireEvent(screen.getByLabelText('Board'), 'layout', { nativeEvent: { layout: { width } } });

  test('walks from its old cell to the new one, and then stays there on a turned phone', () => {
    render(<LudoBoard game={alone} label="Board" last={last} />);
    expect(seen()).toEqual(from);
    layOut(300);
    expect(seen()).toEqual(from);
    // The walk gets 120 ms for each of its three squares, and 50 ms to spare.
    act(() => jest.advanceTimersByTime(3 * 120 + 50));
    expect(seen()).toEqual(to);
    // A new width must not start the walk again.
    layOut(500);
    expect(seen()).toEqual(to);
  });

  test.each([
    [
      'sends another one home only when it arrives',
      [10, 10, 17, YARD],
      17,
      7,
      'Sami · 1',
      'Rima · 3',
    ],
    ['walks onto its own stack', [10, 10, 7, YARD], 7, 1, 'Rima · 1, 2', 'Rima · 1, 2, 3'],
  ])('%s', (_, red, from, green, standing, arrived) => {
    // In the first case the pawn goes from 17 to 20 and hits the green pawn on its square 7; in
    // the second it goes from 7 to 10, where two red pawns stand.
    const board = (rima: number[], sami: number, move: typeof last | null) => (
      <LudoBoard
        game={{ ...game, pieces: [rima, [sami, YARD, YARD, YARD], yard] }}
        label="Board"
        last={move}
      />
    );
    const to = ludoPosition(0, from + 3, 2);
    // The board is first drawn before the move, because it remembers the earlier pieces to show
    // them during the walk.
    render(board(red, green, null));
    layOut(300);
    screen.rerender(board([10, 10, from + 3, YARD], green === 7 ? YARD : green, { ...last, from }));
    expect(seen()).toEqual(ludoPosition(0, from, 2));
    // Whoever stood on the target is still seen there while the pawn is on its way.
    expect(seen(standing)).toEqual(to);
    act(() => jest.advanceTimersByTime(3 * 120 + 50));
    expect(seen(arrived)).toEqual(to);
  });

  test('stays where it stands when movement is reduced and allowed again', () => {
    // The copy of the game gets past the memoized pawns, which would otherwise not render again
    // and not read the changed setting.
    const board = () => <LudoBoard game={{ ...alone }} label="Board" last={last} />;
    render(board());
    layOut(300);
    act(() => jest.advanceTimersByTime(3 * 120 + 50));
    for (const reduced of [true, false]) {
      mockReduced = reduced;
      screen.rerender(board());
      expect(seen()).toEqual(to);
    }
  });
});
