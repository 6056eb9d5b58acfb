import { fireEvent, render, screen } from '@testing-library/react-native';

import { textStyle } from './text';
import { Text, TextInput } from './text-views';

// A phone draws "Lina 3 · Omar 5" from left to right, unless the line begins with a mark.
test.each([
  ['ar', '\u200fLina 3 · Omar 5'],
  ['de', 'Lina 3 · Omar 5'],
] as const)(
  'a line in "%s" has the direction of this language, whatever it begins with',
  (lang, drawn) => {
    render(<Text style={textStyle(lang)}>{'Lina 3 · Omar 5'}</Text>);
    expect(screen.getByText(/Lina/)).toHaveTextContent(drawn);
  },
);

test.each([
  ['Qui dit « Dernière » ?', 'Qui dit «\u00a0Dernière\u00a0»\u00a0?'],
  ['Suche läuft …', 'Suche läuft\u00a0…'],
])('no line begins with a punctuation mark: %s', (text, drawn) => {
  render(<Text>{text}</Text>);
  expect(screen.root).toHaveProp('children', drawn);
});

test.each([
  ['a name', {}, 'Rima Haddad '],
  ['a password', { secureTextEntry: true }, '\u202aRima\tHaddad\u202c\n'],
  ['a text of several lines', { multiline: true }, '\u202aRima\tHaddad\u202c\n'],
])('only a field of one line removes what nobody sees in pasted text: %s', (_, kind, taken) => {
  const onChangeText = jest.fn();
  render(<TextInput {...kind} onChangeText={onChangeText} testID="field" />);
  fireEvent.changeText(screen.getByTestId('field'), '\u202aRima\tHaddad\u202c\n');
  expect(onChangeText).toHaveBeenCalledWith(taken);
});
