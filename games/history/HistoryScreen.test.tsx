/*
 * Tests that the history screen starts afresh when another user has signed in while the app was in
 * the background. The faked server picks the game by the token in the request, so the heading on
 * the screen shows whose results were loaded.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { TOKEN_KEY } from '@/account/web-account/stored-account';
import type { GameResult } from '@/contracts/results';
import { httpFetch } from '@/platform/http';
import { privateStore } from '@/platform/private-store';

import { HistoryScreen } from './HistoryScreen';

// The test never shares a picture, so an empty module stands in for the export.
jest.mock('@/games/share/export-image', () => ({}));

const self = 'a0000000-0000-4000-8000-000000000000';
const finished = (game: GameResult['game']): GameResult => ({
  id: '0123456789AB',
  game,
  finishedAt: '2026-03-05T19:30:00.000Z',
  selfId: self,
  players: [{ id: self, name: 'Dana', avatarId: 3, score: 1 }],
});
const [lina, omar] = ['l'.repeat(43), 'o'.repeat(43)];

test('whoever returns to the app sees their own results, not those of the user before', async () => {
  // Holds the listener that was registered last, which lets the test play the part of the system
  // and report a change of state.
  let setState = (_state: AppStateStatus) => {};
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    setState = listener as typeof setState;
    return { remove: jest.fn() } as never;
  });
  jest
    .mocked<(url: string, request?: any) => any>(httpFetch)
    .mockImplementation(async (_url, { headers }) => {
      const results = [finished(headers.authorization.includes(lina) ? 'ludo' : 'xo')];
      return new Response(JSON.stringify({ results }));
    });
  const store = await privateStore('web-account');
  await store.set(TOKEN_KEY, lina!);
  render(<HistoryScreen lang="en" onBack={jest.fn()} onPlay={jest.fn()} />);
  expect(await screen.findByRole('heading', { name: 'Ludo' })).toBeVisible();

  // Only the stored token changes here; the screen has no reason to look at it until the app
  // becomes active.
  await store.set(TOKEN_KEY, omar!);
  await act(async () => setState('active'));
  expect(await screen.findByRole('heading', { name: 'Tic-tac-toe' })).toBeVisible();
  // The old result must be gone, not merely joined by the new one.
  expect(screen.queryByRole('heading', { name: 'Ludo' })).toBeNull();
});
