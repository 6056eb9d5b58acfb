/*
 * Tests what players see and can tap around the chairs: the prompts over a running game, the
 * screen of a waiting newcomer, and the list of people with its confirmations. Each test builds a
 * room with `lobbyRoom`, renders one component with mock callbacks, and checks the rows by test id
 * and the calls made. Later states come from `rerender`, which keeps the component mounted, so an
 * open question or other local state carries over.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import type { TableSeats } from '@/contracts/table/chairs';

import { LateWaiting } from './LateWaiting';
import { LobbyPeople } from './LobbyPeople';
import { hasSeatPrompts, TableSeatPrompts } from './TableSeatPrompts';
import { lobbyRoom, playerId, seated } from './test-lobby';

const tap = (testID: string) => fireEvent.press(screen.getByTestId(testID));

describe('the prompts over a running table', () => {
  // `lobbyRoom` seats players 0 to 3 by default and player 0 is the host, so `guest` has a chair
  // and `other` is a newcomer without one.
  const [guest, other] = [playerId(1), playerId(8)];
  const person = { name: 'Rana', avatarId: 4 };
  const pending = { ...person, id: other, seat: 2, status: 'pending' as const };
  const unnamed = { ...person, seat: 2, status: 'pending' as const };
  const approved = { ...person, seat: 3, status: 'approved' as const };

  // The columns are the title, the player who is looking, the changes to `tableSeats`, and the
  // test ids of the expected rows in order.
  test.each<[string, string, Partial<TableSeats> | undefined, string[]]>([
    ['nothing without a request', playerId(0), undefined, []],
    ['the host a request for a chair', playerId(0), { requests: [pending] }, ['seat-request-2']],
    ['no request for a chair to a guest', guest, { requests: [pending] }, []],
    ['no request without the id that an answer needs', playerId(0), { requests: [unnamed] }, []],
    [
      'the way back first, then the newcomers',
      guest,
      { standIns: [guest], requests: [approved] },
      ['stand-in-self', 'seat-coming-3'],
    ],
  ])('show %s', (_what, selfId, seats, rows) => {
    // Undefined stays undefined, so the first case covers a room with no `tableSeats` at all; the
    // other cases get an empty list for whichever field they leave out.
    const tableSeats = seats && { standIns: [], requests: [], ...seats };
    const room = lobbyRoom({ selfId, tableSeats });
    render(
      <TableSeatPrompts
        busy={false}
        lang="en"
        onAnswer={jest.fn()}
        onReturn={jest.fn()}
        room={room}
      />,
    );
    // `hasSeatPrompts` has to agree with what is drawn: true exactly when at least one row is
    // expected.
    expect(hasSeatPrompts(room)).toBe(rows.length > 0);
    // The anchors keep out the buttons inside a row, such as `seat-request-2-approve`, which would
    // otherwise count as rows.
    const shown = screen.queryAllByTestId(/^(stand-in-self|seat-(request|coming)-\d)$/);
    expect(shown.map(({ props }) => props.testID)).toEqual(rows);
  });

  test.each([
    ['for whom the computer plays', {}, 'The computer is playing for you now.'],
    ['to a game that waits for them', { waiting: true }, 'The game is waiting for you.'],
  ] as const)('let a player return %s', (_, more, text) => {
    const room = lobbyRoom({ selfId: guest, away: [guest], ...more });
    const onReturn = jest.fn();
    render(
      <TableSeatPrompts
        busy={false}
        lang="en"
        onAnswer={jest.fn()}
        onReturn={onReturn}
        room={room}
      />,
    );
    expect(screen.getByText(text)).toBeVisible();
    tap('stand-in-return');
    expect([hasSeatPrompts(room), onReturn.mock.calls.length]).toEqual([true, 1]);
  });

  test('let a player who has left return before the next game begins, when the computer plays no more', () => {
    const tableSeats = { standIns: [guest], requests: [] };
    const onReturn = jest.fn();
    render(
      <TableSeatPrompts
        busy={false}
        lang="en"
        onAnswer={jest.fn()}
        onReturn={onReturn}
        room={lobbyRoom({ selfId: guest, phase: 'finished', tableSeats })}
      />,
    );
    expect(screen.queryByText(/computer/)).toBeNull();
    expect(screen.getByText('Another round')).toBeVisible();
    tap('stand-in-return');
    expect(onReturn).toHaveBeenCalledTimes(1);
  });

  test('let the host answer a request', () => {
    const onAnswer = jest.fn();
    const room = lobbyRoom({ tableSeats: { standIns: [], requests: [pending] } });
    render(
      <TableSeatPrompts
        busy={false}
        lang="en"
        onAnswer={onAnswer}
        onReturn={jest.fn()}
        room={room}
      />,
    );
    // The mock leaves the room as it is, so the request stays on screen and both answers can be
    // tapped in turn.
    tap('seat-request-2-approve');
    tap('seat-request-2-decline');
    // The answer carries the newcomer's player id, not the number of the chair they asked for.
    expect(onAnswer.mock.calls).toEqual([
      [other, true],
      [other, false],
    ]);
  });
});

test('a newcomer who was declined, or for whom no chair will come free, can only leave', () => {
  const onLeave = jest.fn();
  const room = lobbyRoom({ selfId: playerId(8) });
  const waiting = (status: 'pending' | 'declined', over = false) => (
    <LateWaiting
      lang="en"
      onLeave={onLeave}
      over={over}
      request={{ seat: 1, status }}
      room={room}
    />
  );
  render(waiting('pending'));
  expect(screen.queryByTestId('late-leave')).toBeNull();
  screen.rerender(waiting('declined'));
  // `getBy` queries throw when nothing matches, so this line and the one for the ended table are
  // checks in themselves.
  screen.getByTestId('late-status-declined');
  tap('late-leave');
  screen.rerender(waiting('pending', true));
  screen.getByText('This table has ended');
  tap('late-leave');
  expect(onLeave).toHaveBeenCalledTimes(2);
});

test('players leave the table, or are removed by the host, only after a confirmation', () => {
  const calls = { onLeave: jest.fn(), onRemove: jest.fn() };
  const people = (room = lobbyRoom()) => (
    <LobbyPeople busy={false} lang="en" room={room} {...calls} />
  );
  render(people());
  // Only opens the question; `onRemove` must wait for `lobby-confirm-yes`.
  tap(`lobby-remove-${playerId(2)}`);
  // The player leaves before the host answers, so the question closes.
  screen.rerender(people(lobbyRoom({ seating: seated(0, 1, null, null) })));
  expect(screen.queryByTestId('lobby-confirm')).toBeNull();
  tap(`lobby-remove-${playerId(1)}`);
  tap('lobby-confirm-yes');
  expect(calls.onRemove).toHaveBeenCalledWith(playerId(1));

  // With the host alone at the table there is nobody to list, so the whole block disappears.
  screen.rerender(people(lobbyRoom({ seating: seated(0, null, null, null) })));
  expect(screen.queryByTestId('lobby-people')).toBeNull();

  // Now seen by player 1, who is not the host, with all four chairs taken again.
  screen.rerender(people(lobbyRoom({ selfId: playerId(1) })));
  tap('lobby-leave');
  tap('lobby-confirm-no');
  expect(calls.onLeave).not.toHaveBeenCalled();
  // Answering no closed the question, so it has to be opened again before yes can be tapped.
  tap('lobby-leave');
  tap('lobby-confirm-yes');
  expect(calls.onLeave).toHaveBeenCalledTimes(1);
});
