/*
 * Runs the whole menu on fake timers and checks what a player can read and press. A small wrapper
 * holds the page in state, as a parent of the menu must. Several tests then play the table's part
 * by rendering again with other values for `busy` and the shared theme. Those that need the
 * player's own settings wrap the menu in the provider and let the settings load first.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ReactElement, useState } from 'react';

import { Text } from '@/packages/ui/text-views';
import { textStore } from '@/platform/text-store';
import { TableThemeProvider } from '@/table/themes/ThemeProvider';

import type { TableChrome } from './chrome';
import { TableMenu, type TableMenuPage } from './TableMenu';

// A chosen theme is passed on in a timeout of 0 ms and its announcement ends after 2200 ms, so the
// tests step the clock by hand.
beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const back = { label: 'Back to games', onPress: jest.fn() };
/**
 * The mock is shared by the whole file and nothing here resets it, so another test that confirms
 * would add to its count of calls.
 */
const leave = {
  label: 'Leave',
  ask: 'Leave this table?',
  confirm: 'Yes, leave',
  cancel: 'Stay',
  onConfirm: jest.fn(),
};

type MenuProps = { chrome?: Partial<TableChrome>; busy?: boolean; start?: TableMenuPage };

/**
 * `chrome` is spread last, so a theme given by a test replaces the empty one, which means a table
 * without a shared theme.
 */
function Menu({ chrome, busy = false, start = 'list' }: MenuProps) {
  const [page, setPage] = useState<TableMenuPage>(start);
  return (
    <TableMenu
      busy={busy}
      chrome={{ theme: {}, back, ...chrome }}
      lang="en"
      onPage={setPage}
      page={page}
      rtl={false}
      rules={<Text>Follow suit.</Text>}
    />
  );
}

const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * `getAllByRole` throws when it finds no button, which is how a test sees that the menu is closed.
 */
const labels = () => screen.getAllByRole('button').map((button) => button.props.accessibilityLabel);
const toast = (set: string) => screen.queryByText(`${set} is on the table`);

test('the rules lead back to the menu, and a press beside the menu closes it', () => {
  render(<Menu />);
  press(/How it is played/);
  expect(screen.getByText('Follow suit.')).toBeTruthy();
  press('Menu');
  expect(screen.getByRole('button', { name: /Your personal theme/ })).toBeTruthy();
  fireEvent.press(screen.getAllByRole('button', { name: 'Close' })[0]);
  expect(screen.queryByText('Follow suit.')).toBeNull();
  expect(labels).toThrow();
});

test('leaving needs a confirmation, which cannot be given while a move is on its way', () => {
  render(<Menu chrome={{ leave }} />);
  press(/Leave/);
  screen.rerender(<Menu busy chrome={{ leave }} />);
  press(/Yes, leave/);
  expect(leave.onConfirm).not.toHaveBeenCalled();
  screen.rerender(<Menu chrome={{ leave }} />);
  press(/Yes, leave/);
  expect(leave.onConfirm).toHaveBeenCalledTimes(1);
});

/** Draws the menu with the user's own theme settings, and waits until they are loaded. */
async function renderWithSettings(menu: ReactElement) {
  render(<TableThemeProvider>{menu}</TableThemeProvider>);
  await act(async () => undefined);
}

test('at a table without a shared theme, the chosen theme is stored as the user’s own', async () => {
  await renderWithSettings(<Menu start="theme" />);
  press('Rooftop');
  act(() => jest.advanceTimersByTime(1));
  expect(toast('Rooftop')).toBeTruthy();
  await act(async () => void jest.advanceTimersByTime(2200));
  expect(toast('Rooftop')).toBeNull();
  expect(await textStore.get('lumora.table-theme.v1')).toBe('{"version":1,"theme":"roof"}');
});

test('the host’s new theme is announced only once the table has taken it over', () => {
  const onChoose = jest.fn();
  const chrome = (id: 'classic' | 'roof') => ({ theme: { id, onChoose } });
  const pick = () => {
    render(<Menu chrome={chrome('classic')} start="theme" />);
    press('Rooftop');
    act(() => jest.advanceTimersByTime(1));
    expect(onChoose).toHaveBeenCalledWith('roof');
    // The request is on its way: `busy` is true and the theme is still the old one, so nothing may
    // be announced yet.
    screen.rerender(<Menu busy chrome={chrome('classic')} />);
    expect(toast('Rooftop')).toBeNull();
  };
  pick();
  // Here `busy` ends in the same render that brings the new theme, so the pick is still there and
  // counts as applied.
  screen.rerender(<Menu chrome={chrome('roof')} />);
  expect(toast('Rooftop')).toBeTruthy();
  screen.unmount();

  pick();
  // Here `busy` ends while the theme is still classic, which drops the pick. The later change to
  // roof then has no pick to announce.
  screen.rerender(<Menu chrome={chrome('classic')} />);
  screen.rerender(<Menu chrome={chrome('roof')} />);
  expect(toast('Rooftop')).toBeNull();
});

test('choosing the theme that the table already has is announced without a request', () => {
  const onChoose = jest.fn();
  render(<Menu chrome={{ theme: { id: 'roof', onChoose } }} start="theme" />);
  press('Rooftop · Selected');
  // A request, if there were one, would go out within this millisecond.
  act(() => jest.advanceTimersByTime(1));
  expect(toast('Rooftop')).toBeTruthy();
  expect(onChoose).not.toHaveBeenCalled();
});

test('the host shares the theme that only they see, and then everybody has it', async () => {
  await textStore.set('lumora.table-theme.v1', '{"version":1,"theme":"roof"}');
  const onChoose = jest.fn();
  const menu = (id?: 'roof') => (
    <TableThemeProvider>
      <Menu chrome={{ theme: { id, onChoose } }} start="theme" />
    </TableThemeProvider>
  );
  // No theme is shared yet and the selected one is the host's own, so `id === theme.id` fails and
  // the choice is sent as a request.
  render(menu());
  await act(async () => undefined);
  press('Rooftop · Selected');
  act(() => jest.advanceTimersByTime(1));
  expect(onChoose).toHaveBeenCalledWith('roof');
  expect(toast('Rooftop')).toBeNull();
  screen.rerender(menu('roof'));
  expect(toast('Rooftop')).toBeTruthy();
});

test('a player who is not the host sees the shared theme and can only switch large print', async () => {
  // A shared id without `onChoose` makes the picker read only.
  await renderWithSettings(<Menu chrome={{ theme: { id: 'roof' } }} start="theme" />);
  expect(screen.getByText(/The host's theme is shared by everyone/)).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Rooftop · Selected' })).toBeDisabled();
  expect(screen.getByRole('button', { name: 'Classic Green' })).toBeDisabled();
  fireEvent.press(screen.getByRole('switch'));
  expect(screen.getByRole('switch', { checked: true })).toBeTruthy();
});
