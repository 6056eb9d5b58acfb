/*
 * Renders the lobby with made-up rooms, presses its buttons by test id and checks which action
 * goes out and with which body. Each test goes through `openLobby`, which draws the lobby, reports
 * a width to it and returns the mocks it passed as handlers. A changed room reaches the lobby only
 * through `update`, as a new prop. `getByTestId` throws when nothing matches, so a bare call to it
 * is a check as well.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { COLOR_CARDS_NAME } from '@/cards/colors/rules';
import type { RoomView } from '@/contracts/table/view';
import { gradients } from '@/packages/ui/palette';
import { colorCardsCopy } from '@/rooms/colors/copy';
import { COLOR_DEFAULT_TABLE } from '@/rooms/colors/settings';
import { TABLE } from '@/table/look';

import { CardLobby } from './CardLobby';
import { lobbyRoom, playerId, seated } from './test-lobby';

// With null from `useAudio` the lobby can be drawn without a provider of sound.
jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => null }));

/**
 * Given as initial metrics, so that the provider draws its children at once instead of waiting for
 * a native measurement. The frame also serves as the size in the layout event.
 */
const phone = {
  frame: { x: 0, y: 0, width: 360, height: 800 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

/**
 * The fill that the start button has only while it is the brightest button.
 */
const RED = { backgroundColor: gradients.primary[1] };

const tap = (testID: string) => fireEvent.press(screen.getByTestId(testID));

/**
 * `changes` is spread after the mocks and so wins over them: passing `onRemove: undefined` turns
 * the host's lobby into that of a guest. A mock replaced in this way is still returned, but is not
 * called.
 */
function openLobby(room: RoomView, changes: Partial<ComponentProps<typeof CardLobby>> = {}) {
  const calls = { onSeat: jest.fn(), onRemove: jest.fn(), onStart: jest.fn() };
  const lobby = (shown: RoomView) => (
    <SafeAreaProvider initialMetrics={phone}>
      <CardLobby
        busy={false}
        chrome={{ theme: {}, back: { label: 'Back', onPress: () => undefined }, height: 700 }}
        height={700}
        lang="en"
        room={shown}
        {...calls}
        {...changes}
      />
    </SafeAreaProvider>
  );
  // No layout pass runs in the test, so the size has to be reported by hand below.
  render(lobby(room));
  // The table is drawn once its width is known.
  const [rows] = screen
    .getByTestId('card-lobby')
    .findAll(({ props }: { props: { onLayout?: unknown } }) => props.onLayout !== undefined);
  fireEvent(rows, 'layout', { nativeEvent: { layout: phone.frame } });
  // Draws the same component again, so its state, such as a picked chair, lives on unless the
  // lobby itself drops it.
  return { ...calls, update: (next: RoomView) => screen.rerender(lobby(next)) };
}

test('the host swaps two players, but not on a table that has changed in between', () => {
  const { onSeat, update } = openLobby(lobbyRoom());
  tap('lobby-seat-1');
  tap('lobby-seat-3');
  // The first tap only picks player 1 up. The second one sends a single move that names this
  // player and the chair tapped last.
  expect(onSeat).toHaveBeenLastCalledWith('seat-move', { playerId: playerId(1), seat: 3 });

  tap('lobby-seat-1');
  screen.getByTestId('lobby-seat-picked');
  // The people sit as before; the new revision alone must be enough to drop the pick.
  update(lobbyRoom({ revision: 8 }));
  expect(screen.queryByTestId('lobby-seat-picked')).toBeNull();
  tap('lobby-seat-3');
  // Still the one call from the first swap: after the update, no picked player is left for the tap
  // on chair 3 to move.
  expect(onSeat).toHaveBeenCalledTimes(1);
});

test('the host removes a computer player at once, but a person only after confirming it', () => {
  const bots = [{ id: playerId(3), level: 'normal' as const }];
  const { onRemove } = openLobby(lobbyRoom({ bots }));
  tap('lobby-remove-bot-3');
  expect(onRemove).toHaveBeenLastCalledWith(playerId(3));
  tap('lobby-seat-2');
  tap('lobby-remove');
  // The count is still 1, from the computer player. For a person the first press only asks, and
  // the second one removes.
  expect(onRemove).toHaveBeenCalledTimes(1);
  tap('lobby-remove-yes');
  expect(onRemove).toHaveBeenLastCalledWith(playerId(2));
});

test('a guest moves to a free chair and waits for the host', () => {
  // The viewer is player 1, and chair 2 is the only free one.
  const room = lobbyRoom({ selfId: playerId(1), seating: seated(0, 1, null, 3) });
  const { onSeat } = openLobby(room, { onRemove: undefined, onStart: undefined });
  screen.getByTestId('lobby-wait');
  screen.getByTestId('lobby-settings-readonly');
  tap('lobby-seat-2');
  // The menu of the free chair is open here, but does not offer a guest to seat a computer player.
  expect(screen.queryByTestId('lobby-chair-bot')).toBeNull();
  tap('lobby-chair-sit');
  expect(onSeat).toHaveBeenLastCalledWith('seat-move', { playerId: playerId(1), seat: 2 });
  expect(screen.queryByTestId('lobby-chair-menu')).toBeNull();
});

test('the host sets the table up and starts it', () => {
  const { onSeat, onStart } = openLobby(lobbyRoom({ game: 'trix' }));
  tap('lobby-settings');
  tap('lobby-speed-relaxed');
  expect(onSeat).toHaveBeenLastCalledWith('table-speed', { choice: 2 });
  tap('lobby-first-2');
  expect(onSeat).toHaveBeenLastCalledWith('seat-first', { playerId: playerId(2) });
  tap('lobby-first-seven');
  // Without a `playerId` in the body, no player is named to begin.
  expect(onSeat).toHaveBeenLastCalledWith('seat-first', {});
  tap('lobby-start');
  expect(onStart).toHaveBeenCalledTimes(1);
});

test('colour cards can start with two players, or with computer players on the free chairs', () => {
  const onColorTable = jest.fn();
  const lobby = { leave: true, bots: true, fill: true };
  const room = lobbyRoom({ game: 'color-cards', seating: seated(0, 1, null, null), lobby });
  // `openLobby` has no mock of its own for `onColorTable`, so it is added through `changes`.
  const { onSeat, onStart } = openLobby(room, { onColorTable });
  tap('lobby-start');
  expect(onStart).toHaveBeenCalledTimes(1);
  // Filling the chairs is a second button beside the start, which was already usable with two of
  // four chairs taken.
  tap('lobby-fill-too');
  expect(onSeat).toHaveBeenLastCalledWith('bot-fill', {});
  tap('lobby-settings');
  tap('color-partners-on');
  expect(onColorTable).toHaveBeenLastCalledWith(expect.objectContaining({ partners: true }));
});

// Pairs each way of scoring with the key of the text that must explain it.
test.each([
  ['penalties', 'penaltiesNote'],
  ['award', 'awardNote'],
] as const)('the rules of colour cards say how "%s" are counted', (scoring, note) => {
  // Copies the rules instead of changing them, as the default table is shared with other code.
  const rules = { ...COLOR_DEFAULT_TABLE.rules, scoring };
  const colorTable = { ...COLOR_DEFAULT_TABLE, rules };
  openLobby(lobbyRoom({ game: 'color-cards', colorTable }));
  // The pattern finds the name of the game anywhere in the button's label, so the label may hold
  // more than that.
  fireEvent.press(screen.getByRole('button', { name: new RegExp(COLOR_CARDS_NAME.latin) }));
  screen.getByText(`• ${colorCardsCopy.en[note]}`);
});

describe('the brightest button of the host', () => {
  const friends = { onShare: jest.fn() };
  const lobby = { leave: true, bots: true, fill: true };
  const bot = { id: playerId(1), level: 'normal' as const };
  const reserved = { seat: 1, guestId: playerId(9), name: 'Omar', avatarId: 2 };

  // In each of these rooms the invitation is bright and the start is not. Computer players and
  // reserved chairs do not count as company.
  test.each([
    ['invites while nobody has come', lobbyRoom({ lobby, seating: seated(0, null, null, null) })],
    [
      'invites while the computer has one chair',
      lobbyRoom({ lobby, bots: [bot], seating: seated(0, 1, null, null) }),
    ],
    [
      'invites while chairs are only reserved for guests',
      lobbyRoom({ lobby, seating: { ...seated(0, null, null, null), reserved: [reserved] } }),
    ],
    ['invites while people are missing', lobbyRoom({ seating: seated(0, 1, null, null) })],
  ])('%s', (_, room) => {
    openLobby(room, friends);
    expect(screen.getByTestId('lobby-invite')).toHaveStyle({ backgroundColor: TABLE.mint });
    expect(screen.getByTestId('lobby-start')).not.toHaveStyle(RED);
  });

  // The first room seats the same two people as the last one above. Only the `lobby` options
  // differ, and they move the bright fill from the invitation to the start.
  test.each([
    ['a friend has come', lobbyRoom({ lobby, seating: seated(0, 1, null, null) })],
    [
      'the computer has all other chairs',
      lobbyRoom({ bots: [1, 2, 3].map((at) => ({ ...bot, id: playerId(at) })) }),
    ],
  ])('starts the game once %s', (_, room) => {
    openLobby(room, friends);
    expect(screen.getByTestId('lobby-invite')).not.toHaveStyle({ backgroundColor: TABLE.mint });
    expect(screen.getByTestId('lobby-start')).toHaveStyle(RED);
  });
});

test('nothing is sent while another action is being sent', () => {
  const { onSeat, onStart } = openLobby(lobbyRoom({ seating: seated(0, 1, null, 3) }), {
    busy: true,
  });
  // Covers a taken chair, a free chair, the settings and the start. The free chair would otherwise
  // open its menu, which is why the menu is looked for below.
  for (const id of ['lobby-seat-1', 'lobby-seat-2', 'lobby-settings', 'lobby-start']) tap(id);
  expect(screen.queryByTestId('lobby-chair-menu')).toBeNull();
  expect(onSeat).not.toHaveBeenCalled();
  expect(onStart).not.toHaveBeenCalled();
});
