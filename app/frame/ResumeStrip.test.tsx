/*
 * Checks when the strip appears and disappears without a touch from the user. Each test puts
 * tables into the shared `activeTables` store, draws the strip, and lets fake time pass so that
 * the polling runs. `refreshActiveTable` is replaced, first by one that changes nothing and then,
 * in three of the tests, by one that writes the service's news into the store.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { activeTables } from '@/rooms/active-tables/active-tables';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';

import { ResumeStrip } from './ResumeStrip';

const scope = 'rima@x.org';
/**
 * A table that can be offered: seated, in play, and under the same scope that the tests give the
 * store. Each test adds its own `at`, because the time must come from the fake clock.
 */
const table = {
  code: 'A1B2C3D4E5F6',
  game: 'ludo',
  phase: 'playing',
  myTurn: false,
  seated: true,
  scope,
} as const;
/**
 * Finds the strip by its caption. It queries instead of getting, so that an absent strip gives
 * null and not an error.
 */
const way = () => screen.queryByText(tableLobbyCopy.en.resume);

// The fake timers also replace `Date`, which the strip reads together with its intervals. Loading
// is replaced too, so that mounting leaves the list as the test has set it.
beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  jest.spyOn(activeTables, 'loadActiveTables').mockResolvedValue();
});

test('a phone started without a connection offers the way back to its table once it has one', async () => {
  // Only the tables are set here, not the scope. The table is therefore in the list for the whole
  // first minute and still is not offered.
  activeTables['change']({ tables: [{ ...table, at: Date.now() }] });
  const refresh = jest.spyOn(activeTables, 'refreshActiveTable').mockResolvedValue();
  render(<ResumeStrip lang="en" onOpen={jest.fn()} />);
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(way()).toBeNull();
  refresh.mockImplementation(async () => activeTables['change']({ scope }));
  // Ten seconds are one polling interval, enough for exactly the next request to bring the scope.
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(way()).toBeVisible();
});

test('a table that has ended is no longer offered once a phone started without a connection has one', async () => {
  const seen = { ...table, at: Date.now() };
  // An outdated list is still shown, but it also keeps the strip asking, which is how the end of
  // the table becomes known.
  activeTables['change']({ scope, tables: [seen], outdated: true });
  const refresh = jest.spyOn(activeTables, 'refreshActiveTable').mockResolvedValue();
  render(<ResumeStrip lang="en" onOpen={jest.fn()} />);
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  expect(way()).toBeVisible();
  refresh.mockImplementation(async () => activeTables['change']({ outdated: false, tables: [] }));
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(way()).toBeNull();
});

test('who waits for a chair is offered the way back as soon as they are seated', async () => {
  // Without a seat there is nothing to offer, yet the strip must go on asking while it draws
  // nothing. Otherwise the seat given below would not be noticed.
  const asked = { ...table, seated: false, awaitsChair: true, at: Date.now() };
  activeTables['change']({ scope, tables: [asked] });
  const refresh = jest.spyOn(activeTables, 'refreshActiveTable').mockResolvedValue();
  render(<ResumeStrip lang="en" onOpen={jest.fn()} />);
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  expect(way()).toBeNull();
  refresh.mockImplementation(async () =>
    activeTables['change']({ tables: [{ ...table, at: Date.now() }] }),
  );
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(way()).toBeVisible();
});

test('the table of an evening shows up by itself on its day, and is gone the morning after', async () => {
  // Months count from 0, so this is 7 March, and the evening is on 12 March at 20:00.
  jest.setSystemTime(new Date(2027, 2, 7, 20));
  const eveningAt = new Date(2027, 2, 12, 20).toISOString();
  activeTables['change']({
    scope,
    tables: [{ ...table, phase: 'lobby', at: Date.now(), eveningAt }],
  });
  jest.spyOn(activeTables, 'refreshActiveTable').mockResolvedValue();
  render(<ResumeStrip lang="en" onOpen={jest.fn()} />);
  expect(way()).toBeNull();
  // Setting the clock fires no timers. The minute that follows lets the strip read the time at
  // 23:59, still the day before; two more minutes take it to 00:01 on the day itself.
  jest.setSystemTime(new Date(2027, 2, 11, 23, 58));
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(way()).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(120_000));
  expect(way()).toBeVisible();
  jest.setSystemTime(new Date(2027, 2, 13, 8));
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(way()).toBeNull();
});
