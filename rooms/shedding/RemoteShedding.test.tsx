/*
 * Renders the online shedding table with a fixed room and checks which moves reach `onAction`,
 * when the hand is covered, and what remains on the screen if the room makes no sense. The mocks
 * and the app state outlive a single test, so both are reset before each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { RemoteShedding } from './RemoteShedding';
import { sheddingRoom } from './test-room';

jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => null }));

const onAction = jest.fn();
beforeEach(() => {
  // This also empties the calls recorded for `AppState.addEventListener`, of which a later test
  // takes the first one.
  jest.clearAllMocks();
  AppState.currentState = 'active';
});

const table = (busy = false, room = sheddingRoom) => (
  <RemoteShedding busy={busy} lang="en" onAction={onAction} room={room} />
);

function show() {
  render(table());
  const layout = { x: 0, y: 0, width: 340, height: 700 };
  // No real layout happens in a test, and the cards are drawn only once the width is above 0.
  fireEvent(screen.getByTestId('remote-shedding-table'), 'layout', { nativeEvent: { layout } });
}

const play = (id: string) =>
  fireEvent(screen.getByTestId(`shedding-card-${id}`), 'accessibilityAction', {
    nativeEvent: { actionName: 'activate' },
  });

test('each kind of move is sent, but none while another one is being sent', () => {
  show();
  // `knot:7` can't be played in this room, so nothing is sent for it and the expected calls start
  // with `arc:4`.
  play('knot:7');
  play('arc:4');
  fireEvent.press(screen.getByTestId('shedding-draw'));
  fireEvent.press(screen.getByTestId('shedding-pass'));
  const moves = [['shedding-play', 'arc:4'], ['shedding-draw'], ['shedding-pass']];
  expect(onAction.mock.calls).toEqual(moves);
  screen.rerender(table(true));
  fireEvent.press(screen.getByTestId('shedding-draw'));
  expect(onAction).toHaveBeenCalledTimes(moves.length);
  expect(screen.getByText(/Your turn! Play a card or draw\./)).toBeVisible();
});

test('after the player has left the app, the hand is covered until they reveal it', () => {
  show();
  const [[, listen]] = jest.mocked(AppState.addEventListener).mock.calls;
  act(() => listen('background'));
  // While the app is in the background, the table is not drawn.
  screen.unmount();
  // The cover has to outlast the unmounting: a freshly mounted table still starts without the
  // hand.
  show();
  expect(screen.queryByTestId('shedding-hand')).toBeNull();
  expect(screen.queryByTestId('shedding-draw')).toBeNull();
  fireEvent.press(screen.getByTestId('shedding-private-reveal'));
  expect(screen.getByTestId('shedding-hand')).toBeVisible();
  fireEvent.press(screen.getByTestId('shedding-private-hide'));
  expect(screen.queryByTestId('shedding-hand')).toBeNull();
});

test('a move that was lost can be sent again', () => {
  const retry = { label: 'Try again', onPress: jest.fn() };
  const chrome = {
    height: 700,
    theme: {},
    back: { label: 'Back', onPress: jest.fn() },
    notice: 'Connection lost.',
    retry,
  };
  // `busy` blocks the moves, but it must not block the retry button.
  render(<RemoteShedding busy chrome={chrome} lang="en" onAction={onAction} room={sheddingRoom} />);
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(retry.onPress).toHaveBeenCalledTimes(1);
});

test('a view that contradicts itself shows nothing of the game', () => {
  // With another player's id as `selfId`, the parts of the view no longer fit together, and not
  // even a name may appear.
  render(table(false, { ...sheddingRoom, selfId: sheddingRoom.players[1].id }));
  expect(screen.getByTestId('shedding-private-cover')).toBeVisible();
  expect(screen.queryByText('Salma')).toBeNull();
});
