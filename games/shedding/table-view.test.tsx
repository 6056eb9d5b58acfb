/*
 * Renders the felt, the whole table and a hand card with English words, and checks what a player
 * reads or hears from a screen reader. Both tests start from the same `table` and change single
 * fields by spreading it, so the object itself stays as it is.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { sheddingCopy } from './copy';
import { SheddingHandCard } from './SheddingHandCard';
import { SheddingTableView } from './SheddingTableView';
import { ShedFelt } from './ShedFelt';
import type { SheddingTableModel } from './table-model';

const copy = sheddingCopy.en;
/**
 * `movesLeft` is 31, one above the count at which the warning appears, and `currentPlayer` is null
 * to show the placeholder for a missing name.
 */
const table: SheddingTableModel = {
  kind: 'shedding-table',
  layoutDirection: 'ltr',
  revision: 9,
  phase: 'playing',
  direction: -1,
  currentPlayer: null,
  topCard: { category: 'arc', kind: 'action', action: 'gather' },
  drawCount: 12,
  movesLeft: 31,
  players: [{ id: 'a', name: 'Rima', seat: 0, cardCount: 4, isCurrent: false }],
  feedback: { type: 'card-played', effect: 'gather', drawCount: 2 },
  outcome: null,
};

test('the felt tells what happened, and warns when few moves are left', () => {
  render(<ShedFelt copy={copy} table={table} />);
  expect(screen.getByTestId('shedding-turn-name')).toHaveTextContent('—');
  // One sentence each for the move, its effect and the number of cards drawn, joined by spaces as
  // `feedbackLine` does.
  expect(
    screen.getByText('A card was played. Each other player drew at most one card. Cards drawn: 2.'),
  ).toBeVisible();
  // Queries anew on each call, since the warning comes and goes between renders, and gives null
  // instead of throwing when it is absent.
  const warning = () => screen.queryByTestId('shedding-moves-left');
  expect(warning()).toBeNull();
  // 30 is the highest count that warns.
  screen.rerender(<ShedFelt copy={copy} table={{ ...table, movesLeft: 30 }} />);
  expect(warning()).toHaveTextContent(/^30 moves/);
  // Five moves left would warn in a running game, but the final felt shows neither the warning nor
  // whose turn it is.
  screen.rerender(
    <ShedFelt copy={copy} final table={{ ...table, phase: 'finished', movesLeft: 5 }} />,
  );
  expect(warning()).toBeNull();
  expect(screen.queryByTestId('shedding-turn-name')).toBeNull();
});

test('the table and a card of the hand are described in words', () => {
  const onPlay = jest.fn();
  const card = { category: 'drop', kind: 'number', rank: 3, cardId: 'c' } as const;
  // `legal` and `disabled` are set together, as `createSheddingTurnModel` does, so the label and
  // the button state agree.
  const shown = (legal: boolean) => (
    <>
      <SheddingTableView copy={copy} table={table} />
      <SheddingHandCard
        card={{
          ...card,
          legal,
          accessibilityRole: 'button',
          accessibilityState: { disabled: !legal },
        }}
        copy={copy}
        onPlay={onPlay}
      />
    </>
  );
  render(shown(false));
  expect(screen.getByText('Arc · Gather')).toBeVisible();
  expect(screen.getByLabelText('Rima: 4 cards')).toBeVisible();
  expect(screen.getByLabelText('Play: Drop · 3. Not playable')).toBeDisabled();
  screen.rerender(shown(true));
  // The label itself changes with `legal`, so finding it already proves that the new state is
  // announced.
  fireEvent.press(screen.getByLabelText('Play: Drop · 3. Playable'));
  expect(onPlay).toHaveBeenCalledTimes(1);
});
