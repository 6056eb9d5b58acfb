/*
 * Tests that the hook clears notices on mount and on each return to the foreground, with the
 * notice and table modules mocked and the app's state changes played by hand.
 */
import { renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { clearNotices } from '@/gatherings/games/notices';

import { useTableNews } from './use-table-news';

jest.mock('@/gatherings/games/notices', () => ({ canNotify: true, clearNotices: jest.fn() }));
jest.mock('@/gatherings/games/table-news', () => ({
  tableNews: { planChecks: async () => undefined },
}));

test('notices of new tables go when the app starts, and whenever the user comes back to it', () => {
  AppState.currentState = 'active';
  const listen = jest.spyOn(AppState, 'addEventListener');
  renderHook(() => useTableNews('en'));
  expect(clearNotices).toHaveBeenCalledTimes(1);
  // Passes the state to every listener registered through the spy, as the platform would.
  const change = (state: AppStateStatus) =>
    listen.mock.calls.forEach(([, listener]) => listener(state));
  change('background');
  expect(clearNotices).toHaveBeenCalledTimes(1);
  change('active');
  expect(clearNotices).toHaveBeenCalledTimes(2);
});
