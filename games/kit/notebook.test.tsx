/*
 * Checks the notebook's controls by what they render: sizes, colours, the avatar shown and what a
 * screen reader is told. Expected palette colours come from `INK` and `teamInk`, so a new shade
 * there does not break these tests.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, type ViewProps } from 'react-native';

import { avatars } from '@/packages/ui/pictures';

import { INK, teamInk } from './ink';
import { NameField, SheetButton, SheetCard, SheetChip, SheetFace, StepDots } from './notebook';

const nothing = () => undefined;
// Each role must report `selected`, but a plain button must leave `checked` undefined.
test.each([
  ['button', undefined],
  ['radio', true],
  ['checkbox', true],
] as const)(
  'a chosen chip with the role "%s" is selected, and its checked state is %p',
  (role, checked) => {
    render(<SheetChip label="Teams" lang="en" on onPress={nothing} role={role} />);
    expect(screen.getByRole(role, { selected: true }).props.accessibilityState.checked).toBe(
      checked,
    );
  },
);

// Compact lowers only the primary button, from 56 to 48.
test.each([
  ['primary', false, 56],
  ['primary', true, 48],
  ['secondary', false, 48],
  ['secondary', true, 48],
] as const)('a %s button, compact %p, is at least %p high', (kind, compact, minHeight) => {
  render(<SheetButton compact={compact} kind={kind} label="Go" lang="en" onPress={nothing} />);
  expect(screen.getByRole('button')).toHaveStyle({ minHeight });
});

// A number outside the range goes to the nearest end: -1 to 0, and 99 to 41.
test.each([
  [-1, 0],
  [7, 7],
  [99, 41],
])('face %p shows avatar %p', (face, avatar) => {
  render(<SheetFace face={face} label="Rima" />);
  expect(screen.getByLabelText('Rima').props.source).toBe(avatars[avatar]);
});

test('the hint disappears with the first letter, and a screen reader says it only once', () => {
  const props = { hint: 'Team name', label: 'Name', lang: 'ar', maxLength: 20 } as const;
  // Includes hidden elements, because the drawn hint is hidden from screen readers, which get the
  // same words through `accessibilityHint`.
  const hint = () => screen.queryByText(/Team name/, { includeHiddenElements: true });
  render(<NameField {...props} onChangeText={nothing} value="" />);
  expect(hint()).toBeTruthy();
  expect(screen.queryByText(/Team name/)).toBeNull();
  expect(screen.getByLabelText('Name').props.accessibilityHint).toBe('Team name');
  screen.rerender(<NameField {...props} onChangeText={nothing} value="ر" />);
  expect(hint()).toBeNull();
});

// Each row holds the count, the step, the expected widths and the number of coral dots. Steps
// count from zero, so step 1 widens the second dot and colours two. Step 5 of 3 is past the end:
// all three are coral and none is wide.
test.each([
  [3, 1, [8, 22, 8], 2],
  [3, 5, [8, 8, 8], 3],
  [1, 0, [22], 1],
])('of %p dots at step %p the current one is wide', (count, at, widths, lit) => {
  render(<StepDots at={at} count={count} label="Step" lang="en" />);
  // Reads the root's direct children, so a wrapper around the dots would break this test.
  const dots = (screen.toJSON().children as { props: ViewProps }[]).map(({ props }) =>
    StyleSheet.flatten(props.style)!,
  );
  expect(dots.map(({ width }) => width)).toEqual(widths);
  expect(dots.filter(({ backgroundColor }) => backgroundColor === INK.coral)).toHaveLength(lit);
});

test('a card glows only in the colour of its edge', () => {
  // The digits 40 appended to the colour are its opacity, 64 of 255 or about a quarter.
  const glow = expect.stringContaining(`${INK.mint}40`);
  render(<SheetCard glow>{null}</SheetCard>);
  expect(screen.root).not.toHaveStyle({ boxShadow: glow });
  screen.rerender(
    <SheetCard edge={teamInk(0)} glow>
      {null}
    </SheetCard>,
  );
  expect(screen.root).toHaveStyle({ boxShadow: glow, borderColor: INK.mint });
});

test('a player without a team gets the colour cream', () => {
  expect([0, 1, 2, -1, null].map(teamInk)).toEqual([
    INK.mint,
    INK.coral,
    INK.cream,
    INK.cream,
    INK.cream,
  ]);
});

test('a disabled button ignores the tap and says so', () => {
  const onPress = jest.fn();
  render(<SheetButton a11y="Start the game" disabled label="Go" lang="en" onPress={onPress} />);
  // Finding the button already proves that it reports itself as disabled, and that `a11y` replaces
  // the visible label as its name.
  fireEvent.press(screen.getByRole('button', { name: 'Start the game', disabled: true }));
  expect(onPress).not.toHaveBeenCalled();
});
