/*
 * Renders the shared button, text field and modal frame, and checks what a user or a screen reader
 * would notice: roles, names, presses and resulting styles. Each test renders its own tree.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { Action, Field } from './kit';
import { WindowFrame } from './WindowFrame';

test('a button acts, unless it is disabled', () => {
  const onPress = jest.fn();
  render(<Action onPress={onPress}>العب</Action>);
  fireEvent.press(screen.getByRole('button', { name: 'العب' }));
  expect(onPress).toHaveBeenCalledTimes(1);

  screen.rerender(
    <Action disabled onPress={onPress}>
      العب
    </Action>,
  );
  // The mock is the same as before, so a count that is still 1 proves that this second press did
  // nothing.
  fireEvent.press(screen.getByRole('button', { name: 'العب', disabled: true }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

// Without a language, `Action` falls back to Arabic, so the first two rows expect the same
// direction.
test.each<[Locale | undefined, 'row' | 'row-reverse']>([
  [undefined, 'row-reverse'],
  ['ar', 'row-reverse'],
  ['de', 'row'],
])('the icon of a button in "%s" stands where reading starts', (lang, flexDirection) => {
  render(
    <Action icon="ui-link" lang={lang} onPress={jest.fn()}>
      Link
    </Action>,
  );
  // Climbs from the caption to the row that also holds the icon; another wrapper around the text
  // would change the number of steps.
  expect(screen.getByText('Link').parent?.parent?.parent?.parent).toHaveStyle({ flexDirection });
});

test('a field is named by its label and accepts the props of a text input', () => {
  const onChangeText = jest.fn();
  render(
    <Field label="اسمك" lang="ar" onChangeText={onChangeText} style={{ textAlign: 'center' }} />,
  );
  const input = screen.getByLabelText('اسمك');
  fireEvent.changeText(input, 'ريما');
  expect(onChangeText).toHaveBeenCalledWith('ريما');
  expect(input).toHaveStyle({ textAlign: 'center' });
  // What is typed may be in any script.
  expect(input).not.toHaveStyle({ writingDirection: 'rtl' });
});

test('a modal’s content gets the size that was measured', () => {
  render(
    <WindowFrame>
      <Action onPress={jest.fn()}>OK</Action>
    </WindowFrame>,
  );
  const frame = screen.root;
  const size = () => {
    const { width, height } = StyleSheet.flatten(frame.children[0].props.style);
    return { width, height };
  };
  // Before any layout event nothing is measured, so this is the size of the window itself.
  const window = size();
  const taller = { width: window.width, height: window.height + 48 };
  fireEvent(frame, 'layout', { nativeEvent: { layout: { x: 0, y: 0, ...taller } } });
  expect(size()).toEqual(taller);
});
