/*
 * Renders the online boards and tables with invented rooms and checks what a player sees, may
 * press and sends. The `view` helpers build a whole screen from a few overrides, and `rerender`
 * with another `view` stands for new game state that arrives from outside. The callbacks are
 * mocks, so a press sends an action but never brings the next state.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import type { BoardView, TableView } from '@/contracts/table/board';
import { playerId } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';
import { DominoTile } from '@/games/domino/DominoTile';
import { palette } from '@/packages/ui/palette';
import { Face } from '@/rooms/score-sheets/Face';

import { RemoteBoard } from './RemoteBoard';
import { RemoteTable } from './RemoteTable';
import { testRoom } from './test-room';
import { button, press, shown } from './test-screen';

/**
 * Lists the labels of the buttons that can be pressed, in the order in which they are found. The
 * label can be under either of two props, so both are read.
 */
const enabled = () =>
  screen
    .getAllByRole('button')
    .filter((one) => !one.props.accessibilityState?.disabled)
    .map((one) => one.props['aria-label'] ?? one.props.accessibilityLabel);

describe('XO and memory', () => {
  const onMove = jest.fn();
  const onHide = jest.fn();
  // The overrides come last, so the memory tests replace `kind` while the room's `game` stays
  // 'xo'. `self` is the seat of the player who looks at the screen.
  const view = (board: Partial<BoardView>, self = 0, busy = false) => (
    <RemoteBoard
      busy={busy}
      onMove={onMove}
      onHide={onHide}
      lang="en"
      room={testRoom(['Rima', 'Sami'], self, {
        game: 'xo',
        scores: [2, 1],
        board: { kind: 'xo', turn: 0, scores: [2, 1], done: false, ...board },
      })}
    />
  );
  // Seat 0 holds the first cell and seat 1 the second; the other seven are empty.
  const cells = [0, 1, null, null, null, null, null, null, null];

  test('only the player on turn can tap an empty cell', () => {
    render(view({ cells }));
    expect(button('Square 1 X')).toBeDisabled();
    press('Square 3');
    expect(onMove).toHaveBeenCalledWith(2);
    // The first screen belongs to the player who is not on turn. The second belongs to the player
    // on turn, while an action is still being sent.
    for (const waiting of [view({ cells }, 1), view({ cells }, 0, true)]) {
      screen.rerender(waiting);
      expect(button('Square 3')).toBeDisabled();
    }
    // `turn` is still 0 here, so it is `done` that must remove the turn's line.
    screen.rerender(view({ cells, done: true, winner: null }));
    expect(shown('Draw')).toBe(true);
    expect(shown('Rima: 2 · Sami: 1')).toBe(true);
    expect(screen.queryByText(/^Turn/)).toBeNull();
  });

  test('the turn’s line says that the player on turn is away', () => {
    const board = { kind: 'xo' as const, scores: [0, 0], done: false };
    // Only Sami is away, so the note must appear when the turn is 1 and be missing when it is 0.
    const isTold = [0, 1].map((turn) => {
      const away = [playerId(1)];
      const room = testRoom(['Rima', 'Sami'], 0, { game: 'xo', board: { ...board, turn }, away });
      const { unmount } = render(
        <RemoteBoard busy={false} lang="en" onHide={onHide} onMove={onMove} room={room} />,
      );
      const line = screen.queryByText(/Turn: .*Sami.* · away$/);
      unmount();
      return line !== null;
    });
    expect(isTold).toEqual([false, true]);
  });

  test('each face bears its mark, and after a win the winner has the ring', () => {
    const rings = () => screen.UNSAFE_getAllByType(Face).map(({ props }) => props.ring);
    const on = palette.mint;
    const off = palette.line;
    // On an empty board, no cell shows a sign, so X and O can only come from the faces.
    render(view({ cells: cells.map(() => null) }));
    expect([shown('X'), shown('O')]).toEqual([true, true]);
    expect(rings()).toEqual([on, off]);
    // The turn stays with seat 0 while seat 1 wins, which proves that the ring follows the winner
    // once the game is done.
    screen.rerender(view({ cells, turn: 0, done: true, winner: 1 }));
    expect(rings()).toEqual([off, on]);
    screen.rerender(view({ cells, turn: 0, done: true, winner: null }));
    expect(rings()).toEqual([off, off]);
  });

  test('two open cards stay until the player on turn continues', () => {
    const memory = { kind: 'memory', matched: [] } as const;
    render(view({ ...memory, matched: [], cards: [0, null, null, null], open: [0] }));
    press('Card 2');
    expect(onMove).toHaveBeenLastCalledWith(1);
    // The open cards differ, 0 and 5, so they have to be hidden again before a third one can be
    // turned.
    const open = { ...memory, matched: [], cards: [0, 5, null, null], open: [0, 1] };
    screen.rerender(view(open));
    expect(button('Card 3')).toBeDisabled();
    press('Continue');
    expect(onHide).toHaveBeenCalledTimes(1);
    screen.rerender(view(open, 1));
    expect(button('Continue')).toBeDisabled();
    // No `winner` is passed. The default scores of 2 and 1 put Rima ahead.
    screen.rerender(view({ ...memory, matched: [0, 1], cards: [5, 5], done: true }));
    expect(shown('Winner: Rima')).toBe(true);
  });
});

describe('ludo and domino', () => {
  const onAction = jest.fn();
  const names = ['Rima', 'Sami', 'Nour', 'Ziad'];
  // The provider waits for a native measurement before it shows its children, so the tests give it
  // a fixed frame.
  const metrics = {
    frame: { x: 0, y: 0, width: 360, height: 800 },
    insets: { top: 0, right: 0, bottom: 0, left: 0 },
  };
  const view = (table: TableView, more: Partial<RoomView> = {}) => (
    <SafeAreaProvider initialMetrics={metrics}>
      <RemoteTable
        busy={false}
        lang="en"
        onAction={onAction}
        room={testRoom(names, 0, { game: table.kind, table, ...more })}
      />
    </SafeAreaProvider>
  );
  // Several tests expect the same action, such as 'table-next'. A call left over from an earlier
  // test would let a later one pass wrongly.
  beforeEach(() => onAction.mockClear());

  type Ludo = Extract<TableView, { kind: 'ludo' }>;
  // The overrides reach only the inner `game`. To change the outer `turn` or `done`, a test
  // spreads the result, as `choosing` does below.
  const ludo = (game: Partial<Ludo['game']>, moves: number[] = []): Ludo => ({
    kind: 'ludo',
    turn: 0,
    done: false,
    moves,
    winners: [],
    game: {
      players: names,
      colors: [0, 1, 2, 3],
      turn: 0,
      die: 0,
      phase: 'roll',
      pieces: names.map(() => [-1, -1, 3, 56]),
      winner: null,
      captured: 0,
      ...game,
    },
  });

  // The label depends on the phase and the die, but the extra roll after a six and the next turn
  // send the same action.
  test.each([
    [{}, 'Roll the die', 'roll'],
    [{ phase: 'resolved', die: 6 }, 'Extra roll', 'table-next'],
    [{ phase: 'no-move', die: 2 }, 'Next turn', 'table-next'],
  ] as const)('in ludo, the state %j offers "%s"', (game, label, action) => {
    render(view(ludo(game)));
    press(label);
    expect(onAction).toHaveBeenCalledWith(action);
  });

  test.each([
    [1, '1 opponent pawn returned'],
    [2, '2 opponent pawns returned'],
  ])('ludo tells how many pawns were caught: %i', (captured, text) => {
    render(view(ludo({ phase: 'resolved', die: 3, captured })));
    expect(shown(text)).toBe(true);
  });

  test('only the player on turn is asked to choose a pawn', () => {
    const choosing = ludo({ phase: 'move', die: 4 }, [2]);
    render(view(choosing));
    expect(screen.getByText(/^Tap a highlighted pawn/)).toBeVisible();
    // Only the outer `turn` changes, while `game.turn` stays 0, so the hint has to follow the
    // outer one.
    screen.rerender(view({ ...choosing, turn: 1 }));
    expect(screen.queryByText(/^Tap a highlighted pawn/)).toBeNull();
  });

  test('only a pawn that may move is offered', () => {
    render(view(ludo({ phase: 'move', die: 4 }, [2])));
    const pawns = enabled();
    // The same pawn can be tapped on the board and below it.
    expect(pawns).toHaveLength(2);
    // `moves` holds the index 2, and the labels count from 1, hence pawn 3. The action must carry
    // the 2, not the pawn's position in `moves`, which is 0.
    expect(pawns[0]).toMatch(/^Pawn 3/);
    fireEvent.press(screen.getAllByRole('button', { name: /^Pawn 3/ })[1]!);
    expect(onAction).toHaveBeenCalledWith('table-move', 2);
  });

  type Domino = Extract<TableView, { kind: 'domino' }>;
  // The open ends are 1 and 3, so tile 10 fits both and needs a choice of end, while the double
  // six fits neither and is disabled.
  const domino = (more: Partial<Domino>): Domino => ({
    kind: 'domino',
    turn: 0,
    done: false,
    boneyard: 0,
    counts: [2, 3, 3, 3],
    winners: [],
    canDraw: false,
    canPass: false,
    board: [{ id: 9, a: 1, b: 3 }],
    hand: [
      { id: 10, a: 1, b: 3 },
      { id: 27, a: 6, b: 6 },
    ],
    moves: [
      { tile: 10, end: 'right' },
      { tile: 10, end: 'left' },
    ],
    ...more,
  });
  // `getByRole` fails on more than one match, so the equal tile in the chain must not be a button
  // with this label.
  const tile = () => screen.getByRole('button', { name: /1 \/ 3/ });

  test('the player chooses a tile, then an end, and starts again if the table has changed', () => {
    render(view(domino({})));
    expect(button(/6 \/ 6/)).toBeDisabled();
    fireEvent.press(tile());
    press('Right end: 3');
    expect(onAction).toHaveBeenCalledWith('table-move', 10, 'right');
    // The table is the same as before; the new revision alone must drop the chosen tile.
    screen.rerender(view(domino({}), { revision: 10 }));
    expect(screen.queryByRole('button', { name: /^Left end/ })).toBeNull();
    expect(tile()).not.toBeSelected();
    screen.rerender(view(domino({ board: [] })));
    expect(shown('Open with the highlighted tile')).toBe(true);
  });

  test('a drawn tile is shown, but no played tile and no new hand', () => {
    // The hand grows by one tile, which counts as drawn, then shrinks by one, which counts as
    // played.
    const [first, second, third] = domino({}).hand.concat({ id: 5, a: 0, b: 5 });
    render(view(domino({ hand: [first] })));
    screen.rerender(view(domino({ hand: [first, second] })));
    expect(shown('6 / 6')).toBe(true);
    screen.rerender(view(domino({ hand: [first] })));
    expect(shown('6 / 6')).toBe(false);
    // From one tile to three at once is no draw but a new hand, so no tile may be named.
    screen.rerender(view(domino({ hand: [first, second, third] })));
    expect(screen.queryByText(/ \/ /)).toBeNull();
  });

  test('the chain scrolls to the end where the last tile was laid', () => {
    const [left, middle, right] = [
      { id: 1, a: 0, b: 1 },
      { id: 9, a: 1, b: 3 },
      { id: 18, a: 3, b: 3 },
    ];
    render(view(domino({ board: [middle] })));
    const chain = screen.UNSAFE_getByType(ScrollView);
    // Returns how many calls of `scrollTo` and `scrollToEnd` one change of size causes. The mocks
    // keep counting through the test, so the earlier calls are subtracted.
    const ends = () => {
      const { scrollTo, scrollToEnd } = chain.instance;
      const calls = [scrollTo.mock.calls.length, scrollToEnd.mock.calls.length];
      fireEvent(chain, 'contentSizeChange');
      return [scrollTo.mock.calls.length - calls[0], scrollToEnd.mock.calls.length - calls[1]];
    };
    expect(ends()).toEqual([0, 1]);
    // The new tile stands first in the chain, so the view goes to the start; below, the new tile
    // stands last.
    screen.rerender(view(domino({ board: [left, middle] })));
    expect(ends()).toEqual([1, 0]);
    screen.rerender(view(domino({ board: [left, middle, right] })));
    expect(ends()).toEqual([0, 1]);
  });

  test('both open ends are named before a tile is chosen', () => {
    render(view(domino({})));
    expect([shown('Left end: 1'), shown('Right end: 3')]).toEqual([true, true]);
  });

  test.each([
    ['as large as ever', 4, 51],
    ['smaller, so that all are in sight', 7, 38],
    ['never too small to read', 20, 36],
  ])('the tiles of the chain are %s: %i tiles', (_, count, length) => {
    // The empty hand leaves only the chain's tiles to be found. From 7 tiles to 20 the length
    // falls just from 38 to 36, where it stops shrinking.
    const board = Array.from({ length: count }, (_tile, id) => ({ id, a: 1, b: 1 }));
    render(view(domino({ board, hand: [] })));
    const tiles = screen.UNSAFE_getAllByType(DominoTile);
    expect(tiles.map(({ props }) => props.length)).toEqual(board.map(() => length));
  });

  test('a player in a pair sees who the partner is', () => {
    // With four different sides everyone plays alone; with [0, 1, 0, 1], seats 0 and 2 are a pair.
    render(view(domino({ sides: [0, 1, 2, 3] })));
    expect(shown('Partner')).toBe(false);
    screen.rerender(view(domino({ sides: [0, 1, 0, 1] })));
    expect(shown('Partner')).toBe(true);
  });

  // `out` is a seat, so 2 is Nour, while `side` is a pair, so 1 is Sami and Ziad. A hand without
  // points must not show "+0 points".
  test.each([
    [{ end: 'out', out: 2, side: 0, points: 14 }, "Nour's hand is empty", true],
    [{ end: 'blocked', out: null, side: 1, points: 9 }, 'Blocked · Points to Sami & Ziad', true],
    [
      { end: 'blocked', out: null, side: null, points: 0 },
      'Level at the lowest count: no points',
      false,
    ],
  ] as const)('between two hands of a match: %j', (hand, outcome, scored) => {
    // Both totals are below the target of 101, so the match goes on and the next hand is offered.
    const match = { target: 101, totals: [14, 9], hands: [hand] };
    render(view(domino({ done: true, moves: [] }), { phase: 'reveal', dominoMatch: match }));
    expect(shown(outcome)).toBe(true);
    expect(shown(`+${hand.points} points`)).toBe(scored);
    expect(shown('Rima & Nour: 14')).toBe(true);
    press('Next hand');
    expect(onAction).toHaveBeenCalledWith('next');
  });
});
