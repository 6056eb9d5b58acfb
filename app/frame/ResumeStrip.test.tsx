import { act, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { activeTables } from '@/rooms/active-tables';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';

import { ResumeStrip } from './ResumeStrip';

test('a phone started without a line finds the way back to its table once there is one', async () => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  const scope = 'rima@x.org';
  const table = { code: 'A1B2C3D4E5F6', game: 'ludo', phase: 'playing', myTurn: false } as const;
  activeTables['change']({ tables: [{ ...table, seated: true, at: Date.now(), scope }] });
  jest.spyOn(activeTables, 'loadActiveTables').mockResolvedValue();
  const refresh = jest.spyOn(activeTables, 'refreshActiveTable').mockResolvedValue();

  const way = () => screen.queryByText(tableLobbyCopy.en.resume);
  render(<ResumeStrip lang="en" onOpen={jest.fn()} />);
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(way()).toBeNull();
  refresh.mockImplementation(async () => activeTables['change']({ scope }));
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(way()).toBeVisible();
});
