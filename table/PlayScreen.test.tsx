import { fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect, useLayoutEffect, useState } from 'react';

import { Text } from '@/packages/ui/text-views';
import { Observable, useObservable } from '@/platform/observable';

import { PlayScreen } from './PlayScreen';

test('a new table is drawn at once, as wide as the previous one', () => {
  const table = (
    <PlayScreen bar={null} height={700} table={({ width }) => <Text>{`${width} wide`}</Text>} />
  );
  render(table);
  fireEvent(screen.root, 'layout', { nativeEvent: { layout: { width: 344, height: 700 } } });
  expect(screen.getByText('344 wide')).toBeVisible();
  screen.unmount();
  render(table);
  expect(screen.getByText('344 wide')).toBeVisible();
});

describe('on a slow phone', () => {
  class Game extends Observable<{ move: number }> {
    /** The moves that the table has drawn. */
    readonly shown: number[] = [];

    constructor() {
      super({ move: 0 });
    }

    /** A player moves, and the phone has time to draw `seats` seats until the next move. */
    async move(ms: number, seats = 2) {
      this.change({ move: this.snapshot().move + 1 });
      await turns(seats);
      jest.advanceTimersByTime(ms);
    }
  }

  const turns = async (count: number) => {
    for (let turn = 0; turn < count; turn += 1) await new Promise((done) => setImmediate(done));
  };

  /** Takes so long to draw that React pauses after each seat and lets other work run. */
  function Seat(_: { move: number }) {
    const start = performance.now();
    while (performance.now() - start < 6);
    return null;
  }

  function Seats({ move, shown }: { move: number; shown: number[] }) {
    useLayoutEffect(() => void shown.push(move), [move, shown]);
    return [0, 1, 2, 3].map((seat) => <Seat key={seat} move={move} />);
  }

  /** Draws itself once more after each move, as a real table does because of its own effects. */
  function Table({ game }: { game: Game }) {
    const { move } = useObservable(game);
    const [, hear] = useState(move);
    useEffect(() => hear(move), [move]);
    const seats = <Seats move={move} shown={game.shown} />;
    return <PlayScreen bar={seats} height={700} table={() => null} />;
  }

  let game: Game;
  beforeEach(() => {
    jest.useFakeTimers({ doNotFake: ['performance', 'setImmediate'] });
    game = new Game();
    render(<Table game={game} />);
    // From here on React draws as in the app, not all at once.
    Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  });
  afterEach(async () => {
    // Lets the table catch up.
    await turns(20);
    Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
    jest.useRealTimers();
  });

  test.each([1, 2])(
    'the table keeps up with a game that leaves time to draw only %i of four seats per move',
    async (seats) => {
      for (let move = 1; move <= 12; move += 1) await game.move(100, seats);
      expect(game.shown).toEqual([0, 4, 7, 10]);
    },
  );

  test('a table that has lagged for 300 ms is drawn at once', async () => {
    await game.move(299, 3);
    expect(game.shown).toEqual([0]);
    jest.advanceTimersByTime(1);
    await turns(1);
    expect(game.shown).toEqual([0, 1]);
  });

  test('moves in quick succession are drawn together', async () => {
    for (let round = 1; round <= 4; round += 1) {
      for (let move = 1; move <= 3; move += 1) await game.move(80);
      expect(game.shown).toHaveLength(round);
      await turns(10);
      expect(game.shown).toHaveLength(round + 1);
    }
  });
});
