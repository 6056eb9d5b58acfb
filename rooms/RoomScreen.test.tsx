import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState, Dimensions } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { settle, TestService } from '@/account/test-service';
import { MemoryStore } from '@/platform/memory-store';
import { en } from '@/words/room/en';

import { layOut } from './intro/test-layout';
import { ACT, CREATE, JOIN, READ, refusal, viewOf } from './online-table/test-table';
import { RoomScreen } from './RoomScreen';

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 24, bottom: 0, left: 0, right: 0 },
};

/** What the window of a test leaves for a table. */
const TABLE_HEIGHT = Dimensions.get('window').height - 32;

let mockService: TestService;
const mockStore = new MemoryStore();

jest.mock('@/platform/http', () => ({
  httpFetch: (...call: Parameters<TestService['transport']>) => mockService.transport(...call),
}));
jest.mock('@/platform/private-store', () => ({ privateStore: async () => mockStore }));
jest.mock('@/games/share/export-image', () => ({}));
jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => null }));

const tap = async (name: string | RegExp) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await act(settle);
};

/** The host's view, with `more` players beside them. */
const who = (selfId: string, more: number, changes: object = {}) =>
  viewOf({
    game: 'who',
    trix: undefined,
    bots: [],
    botTurn: undefined,
    selfId,
    hostId: selfId,
    players: [{ id: selfId, name: 'Salma', avatarId: 1 }, ...viewOf().players.slice(1, 1 + more)],
    ...changes,
  });

async function open(changes: Partial<Parameters<typeof RoomScreen>[0]> = {}) {
  const onExit = jest.fn();
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <RoomScreen
        createNow={false}
        initialGame="who"
        joinNow={false}
        lang="en"
        onExit={onExit}
        onIdentity={jest.fn()}
        profile={{ name: 'Salma', avatar: 0, ring: '#3DE0B0' }}
        sitNow={false}
        solo={false}
        {...changes}
      />
    </SafeAreaProvider>,
  );
  await act(settle);
  return { onExit };
}

beforeEach(() => {
  AppState.currentState = 'active';
  mockStore.entries.clear();
  mockService = new TestService({ 'GET /api/account/session': refusal('unauthenticated') });
});

test('a round of votes, from the open table to what everybody chose', async () => {
  let self = '';
  const { answers, calls } = mockService;
  answers[CREATE] = ({ body }) => {
    self = body.playerId;
    return [200, who(self, 2, { phase: 'lobby', revision: 1 })];
  };
  await open();
  await tap(en.create);
  expect(screen.getByTestId('room-code')).toHaveTextContent(viewOf().code);

  answers[ACT] = () => [200, who(self, 2, { revision: 2 })];
  await tap(en.start);
  answers[ACT] = () => [200, who(self, 2, { revision: 3, phase: 'reveal', votes: [2, 0, null] })];
  await tap(viewOf().players[2]!.name);
  const sent = calls.filter(({ to }) => to === ACT).map(({ body }) => [body.type, body.choice]);
  expect(sent).toEqual([
    ['start', undefined],
    ['vote', 2],
  ]);
  expect(screen.getByText(`Salma: ${viewOf().players[2]!.name}`)).toBeOnTheScreen();
});

test('a table that cannot be read says so, and is there at the next try', async () => {
  mockService.answers[CREATE] = ({ body }) => [200, who(body.playerId, 0, { phase: 'lobby' })];
  await open();
  await tap(en.create);
  screen.unmount();

  const { onExit } = await open();
  expect(await screen.findByRole('alert')).toHaveTextContent(en.error);
  const { playerId } = mockService.calls.find(({ to }) => to === CREATE)!.body;
  mockService.answers[READ] = [200, who(playerId, 0, { phase: 'lobby' })];
  await tap(en.restore);
  expect(screen.getByTestId('room-code')).toBeOnTheScreen();
  await tap(en.back);
  expect(onExit).toHaveBeenCalledTimes(1);
});

test('a move that found no line is said to be safe, not to have failed', async () => {
  const ladder = { phase: 'ladder', contract: 'ladder', turn: 0, canPass: true };
  const trix = { ...viewOf().trix, ...ladder };
  mockService.answers[JOIN] = ({ body }) => [200, viewOf({ selfId: body.playerId, trix })];
  await open({ initialCode: viewOf().code, joinNow: true });
  layOut(TABLE_HEIGHT);
  await tap('Nothing I can lay');
  expect(screen.getByText(new RegExp(en.offline))).toBeOnTheScreen();
  expect(screen.queryByText(new RegExp(en.error))).toBeNull();
});

test('whoever waits for a chair when the game ends has only the way out, and no result', async () => {
  mockService.answers[JOIN] = ({ body }) => {
    const request = { seat: 1, status: 'pending' };
    const tableSeats = { standIns: [], requests: [], request };
    const waiting = { selfId: body.playerId, trix: undefined, phase: 'finished', tableSeats };
    return [200, viewOf(waiting)];
  };
  const { onExit } = await open({ initialCode: viewOf().code, joinNow: true });
  expect(screen.getByText(en.closed)).toBeOnTheScreen();
  const ways = screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel);
  expect(ways).toEqual([en.back, 'Done']);
  fireEvent.press(screen.getByTestId('late-leave'));
  await act(settle);
  expect(onExit).toHaveBeenCalled();
});
