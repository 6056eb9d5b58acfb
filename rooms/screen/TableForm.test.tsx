/*
 * Draws the form with a table from `testTable` and checks what a player can press, which button
 * stands out, and what reaches the table's form. `Form` subscribes to the table, so an edit made
 * in a field comes back as new state, as it does in the app. Results are read from the screen or
 * from `table.snapshot()`. Two helpers look at the buttons: `enabled` at whether they can be
 * pressed, `brightOnes` at how they are drawn.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { suggestAvatar } from '@/contracts/avatars';
import { palette } from '@/packages/ui/palette';
import { useObservable } from '@/platform/observable';
import type { TableOpening } from '@/rooms/online-table/parts/opening';
import { JOIN, refusal, testTable } from '@/rooms/online-table/test-table';
import { CODE } from '@/rooms/seat/test-sessions';
import { roomCopy } from '@/words/room';

import { TableForm } from './TableForm';

type Table = ReturnType<typeof testTable>['table'];

function Form({ table, opening }: { table: Table; opening: TableOpening }) {
  // The form keeps its buttons disabled until the seat status is `known`. Setting it here lets a
  // test begin without `findSeat`.
  const state = { ...useObservable(table), seatStatus: 'known' as const };
  const onExit = () => undefined;
  return (
    <TableForm onExit={onExit} onSignIn={onExit} opening={opening} state={state} table={table} />
  );
}

/**
 * Returns the table, so that a test can read its form or spy on its methods.
 */
function openForm(changes: Partial<TableOpening> = {}) {
  const { table, opening } = testTable(changes);
  render(<Form opening={opening} table={table} />);
  return table;
}

/**
 * Goes by the accessibility state and not by the look; a button without that state counts as
 * enabled.
 */
const enabled = (name: string) =>
  screen.queryByRole('button', { name })?.props.accessibilityState?.disabled !== true;

test('a player without a name enters one, and a face is suggested', () => {
  // Without a name in the profile, the fields for name and face are open from the start, and the
  // face follows the name until one is picked by hand.
  const table = openForm({ profile: { name: '', avatar: 0, ring: '#3DE0B0' } });
  expect(enabled('Open a table')).toBe(false);
  fireEvent.changeText(screen.getByLabelText('Your name'), 'Rana');
  expect(table.snapshot().form).toMatchObject({
    name: 'Rana',
    changedHere: true,
    avatarId: suggestAvatar('Rana'),
  });
  expect(enabled('Open a table')).toBe(true);
});

test('the player chooses a game from a list, and then its options', () => {
  const table = openForm();
  // `getByText` throws when nothing matches, so this line is a check of its own: the options of
  // the first game are there before any choice.
  screen.getByText('Partnerships');
  fireEvent.press(screen.getByText('Change game'));
  // Choosing a game also closes the list, and the options below change to those of dominoes.
  fireEvent.press(screen.getByRole('radio', { name: 'Dominoes', checked: false }));
  fireEvent.press(screen.getByRole('radio', { name: 'Levantine', checked: false }));
  screen.getByRole('radio', { name: 'Levantine', checked: true });
  expect(table.snapshot().form).toMatchObject({ game: 'domino', levantine: true });
});

test('a code can be typed in different ways, or pasted with the message around it', () => {
  openForm();
  const field = screen.getByLabelText(roomCopy.en.code);
  // The first text mixes Arabic digits, small letters and separators, and comes to the twelve
  // characters `0A1B2C3D4E5F`. The second has only four, too few for a code. The third holds that
  // same code inside a message, with more text after it.
  for (const [text, reads] of [
    ['٠A١B-2c3d.4e5f', true],
    ['A1B2', false],
    ['Lina, come play with us: https://lumora.app/en/game/0A1B2C3D4E5F?fbclid=1', true],
  ] as const) {
    // Phones and browsers cut off a text that is longer than the field allows.
    fireEvent.changeText(field, text.slice(0, field.props.maxLength));
    expect(enabled('Join the table')).toBe(reads);
  }
});

test('a player who followed a link can only join its table', () => {
  openForm({ initialCode: '0A1B2C3D4E5F' });
  screen.getByText(/0A1B2C3D4E5F/);
  // These texts belong to the full form, which a link's code replaces with a shorter one.
  for (const text of ['Open a table', roomCopy.en.intro, roomCopy.en.available]) {
    expect(screen.queryByText(text)).toBeNull();
  }
  expect(enabled('Join the table')).toBe(true);
});

/** Returns the buttons to open and to join a table that are drawn as the next step. */
const brightOnes = () =>
  ['Open a table', 'Join the table'].filter((name) => {
    // Mint is the border of a button drawn as secondary, so any other border marks the next step.
    // A button that is not on the screen is left out.
    const button = screen.queryByRole('button', { name });
    return button && StyleSheet.flatten(button.props.style).borderColor !== palette.mint;
  });

test('with a friend’s code in its field, joining is the next step, until the player has left that table', async () => {
  const { table, opening } = testTable();
  await table.findSeat();
  const { unmount } = render(<Form opening={opening} table={table} />);
  const type = (text: string) =>
    fireEvent.changeText(screen.getByLabelText(roomCopy.en.code), text);
  expect(brightOnes()).toEqual(['Open a table']);
  // Four characters are not yet a code, but they show what the player is about to do, and that
  // alone moves the emphasis.
  type('0a1b');
  expect(brightOnes()).toEqual(['Join the table']);
  type('');
  expect(brightOnes()).toEqual(['Open a table']);
  type(CODE);
  // The table on screen takes the place of the form.
  unmount();
  await table.join();
  await table.leave();
  // A new mount starts with `hasTypedCode` false, so a code that the table still holds does not
  // count as typed.
  render(<Form opening={opening} table={table} />);
  expect(brightOnes()).toEqual(['Open a table']);
});

test.each([
  ['a link', 'already_started', [{ seat: 2, name: 'Lubna', avatarId: 3 }]],
  ['a link', 'already_started', []],
  ['a link', 'room_full', []],
  ['a code', 'already_started', []],
] as const)(
  'after %s to a table without room for them (%s), a player is not led to join again: free chairs %j',
  async (way, reason, chairs) => {
    // A link makes joining the next step by itself; without one, the code has to be typed first.
    const isLink = way === 'a link';
    const { table, service, opening } = testTable({ initialCode: isLink ? CODE : undefined });
    await table.findSeat();
    // The answer must be in place before `join` asks for it.
    service.answers[JOIN] = refusal(reason, { chairs, game: 'tarneeb' });
    render(<Form opening={opening} table={table} />);
    const type = (text: string) =>
      fireEvent.changeText(screen.getByLabelText(roomCopy.en.code), text);
    if (!isLink) type(CODE);
    expect(brightOnes()).toEqual(['Join the table']);
    // `act` waits until the refusal has reached the state and the form has been drawn again.
    await act(async () => void (await table.join()));
    // After a typed code, both buttons are secondary: opening because of the code, joining because
    // of the refusal. After a link there is no button to open a table.
    expect(brightOnes()).toEqual([]);
    // The form of a link has no field for a code, so the last check is only for the other case.
    if (isLink) return;
    // The refusal is not that of the table whose code is typed next.
    type('F0F0F0F0F0F0');
    expect(brightOnes()).toEqual(['Join the table']);
  },
);

test('after the name, the return key leads to the table of a link', () => {
  const table = openForm({ initialCode: CODE, profile: { name: '', avatar: 0, ring: '#3DE0B0' } });
  // The spy answers in place of the real `join`, so the test counts calls without sending
  // anything.
  const join = jest.spyOn(table, 'join').mockResolvedValue(true);
  const name = screen.getByLabelText('Your name');
  // With an empty name joining is not allowed yet, and the return key must do nothing.
  fireEvent(name, 'submitEditing');
  expect(join).not.toHaveBeenCalled();
  fireEvent.changeText(name, 'Rana');
  fireEvent(name, 'submitEditing');
  expect(join).toHaveBeenCalledTimes(1);
});

test('for a player alone, there is no table code and no choice of game', () => {
  openForm({ solo: true });
  screen.getByText('Play alone with the computer');
  // The note about sending a code is matched by a part of its text, the others by the whole.
  for (const text of [/send the code/, 'Open a table', 'Change game', 'Join the table']) {
    expect(screen.queryByText(text)).toBeNull();
  }
});
