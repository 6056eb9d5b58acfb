/*
 * Runs the hook `useCardAudio` against a mocked audio provider and looks at what it is told.
 * Rerendering with a changed room stands for a new view of the table, and the recorded calls show
 * which changes reached the scene, the observed events and the ticks. The timers are fake, because
 * the ticks come from an interval.
 */
import { act, renderHook } from '@testing-library/react-native';

import { playerId, trixTable } from '@/contracts/table/test-views';
import { type RoomView, roomView } from '@/contracts/table/view';

import { useCardAudio } from './use-card-audio';

/**
 * The name has to begin with `mock`, or Jest refuses its use in the hoisted factory below. It is
 * one shared object, so the calls are cleared before each test.
 */
const mockAudio = {
  foreground: true,
  foregroundEpoch: 1,
  scene: jest.fn(),
  observe: jest.fn(),
  resetEvents: jest.fn(),
  emit: jest.fn(),
};
jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => mockAudio }));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => void jest.useRealTimers());

type Table = { room: RoomView; concealed?: boolean; intro?: boolean };
const room = roomView.parse(trixTable);
const listen = (table: Table) =>
  renderHook(({ room: view, concealed, intro }: Table) => useCardAudio(view, concealed, intro), {
    initialProps: table,
  });

test('each change of the table is heard once, and none while it is concealed', () => {
  const { rerender } = listen({ room });
  expect(mockAudio.scene.mock.calls).toEqual([['trix', 'playing', 'trix:0A1B2C3D4E5F']]);
  // A new revision alone leaves the audio view the same, so its JSON text does not change and
  // nothing is observed again.
  rerender({ room: { ...room, revision: room.revision + 1 } });
  expect(mockAudio.observe).toHaveBeenCalledTimes(1);

  // The hands now hold 49 cards instead of 50, which raises the played count from 2 to 3.
  const trix = { ...room.trix!, handCounts: [12, 12, 12, 13] };
  rerender({ room: { ...room, trix } });
  expect(mockAudio.observe).toHaveBeenCalledTimes(2);
  // Concealing the table runs the effect once more, but it now resets the events instead of
  // observing them.
  rerender({ room: { ...room, trix }, concealed: true });
  expect(mockAudio.observe).toHaveBeenCalledTimes(2);
  expect(mockAudio.resetEvents).toHaveBeenCalledTimes(1);
});

test('the music follows the table from the lobby to the result', () => {
  const { rerender } = listen({ room: { ...room, phase: 'lobby' } });
  // `intro` changes only the scene. The room is already in play, and the next render without
  // `intro` goes on to the playing music.
  rerender({ room, intro: true });
  rerender({ room });
  rerender({ room: { ...room, trix: { ...room.trix!, phase: 'finished' } } });
  const phases = mockAudio.scene.mock.calls.map(([, phase]) => phase);
  expect(phases).toEqual(['lobby', 'intro', 'playing', 'result']);
});

test('the player’s last seconds tick', () => {
  // 2500 ms are left at the start, so the first check, after 250 ms, still finds 3 seconds.
  const turnClock = { playerId: playerId(0), deadline: 12_500, serverNow: 10_000, total: 15_000 };
  listen({ room: { ...room, turnClock } });
  act(() => jest.advanceTimersByTime(4000));
  // The same key is emitted several times within a second, so only the distinct keys are compared.
  const keys = new Set(mockAudio.emit.mock.calls.map(([, key]) => key));
  expect([...keys]).toEqual([3, 2, 1].map((left) => `0A1B2C3D4E5F:clock:12500:${left}`));
});
