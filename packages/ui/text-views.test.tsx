/*
 * Renders the app's `Text` and `TextInput` and checks the props that reach React Native's own
 * views, since no real layout happens here: sizes after scaling, room for high marks, line
 * direction and non-breaking spaces. For fields, it also checks what `onChangeText` passes on and
 * which keyboard settings apply.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet } from 'react-native';

import { FontScaleProvider } from './font-scale';
import { fonts } from './palette';
import { textStyle } from './text';
import { Text, TextInput } from './text-views';

/** The size at which a text is drawn, and the height of its lines. */
const drawnSize = (testID: string) => {
  const { allowFontScaling, style } = screen.getByTestId(testID).props;
  // The style is an array once `Text` adds padding below, as for 12 on 20, where the letters need
  // 12 × 1.9 = 22.8.
  const { fontSize, lineHeight } = StyleSheet.flatten(style);
  // Otherwise Android would enlarge the text once more.
  expect(allowFontScaling).toBe(false);
  return [fontSize, lineHeight];
};

test('lines grow with their letters, also when the phone’s text size changes', () => {
  const style = { fontSize: 12, lineHeight: 20 };
  const texts = (
    <>
      <Text style={style} testID="free" />
      <Text maxFontSizeMultiplier={1.25} style={style} testID="limited" />
      <Text allowFontScaling={false} style={style} testID="fixed" />
      <Text style={{ fontSize: 24, lineHeight: 32 }} testID="title" />
      <TextInput style={{ fontSize: 12, lineHeight: 20 }} testID="field" />
    </>
  );
  const sizes = () => ['free', 'limited', 'fixed', 'title', 'field'].map(drawnSize);
  const setFontScale = (fontScale: number) =>
    act(() => Dimensions.set({ window: { ...Dimensions.get('window'), fontScale } }));

  render(<FontScaleProvider>{texts}</FontScaleProvider>);
  setFontScale(1);
  expect(sizes()).toEqual([
    [12, 20],
    [12, 20],
    [12, 20],
    [24, 32],
    [12, 20],
  ]);
  setFontScale(2);
  // The limit of 1.25 gives 12 × 1.25 = 15 and 20 × 1.25 = 25, while the fixed text skips
  // `enlarge`. The title sets no limit of its own, yet grows by 1.5 instead of 2.
  expect(sizes()).toEqual([
    [24, 40],
    [15, 25],
    [12, 20],
    [36, 48],
    [24, 40],
  ]);
});

/**
 * Lines of 52 are too low for high marks on letters of 40: (40 × 2 − 52) / 2 = 14 is missing
 * above, which passes the 11 with some to spare.
 */
const headline = { fontFamily: fonts.bold, fontSize: 40, lineHeight: 52 };

test.each([
  ['a headline with عبد الله', 'محمد عبد الله', headline, 11],
  ['the same with margins and padding', 'عبد الله', { ...headline, margin: 6, padding: 4 }, 11],
  ['a headline without marks', 'محمد', headline, 0],
  ['another font', 'عبد الله', { ...headline, fontFamily: fonts.text }, 0],
])('the mark over الله has space, but moves nothing: %s', (_, text, style, least) => {
  const { margin = 0, padding = 0 } = style as { margin?: number; padding?: number };
  render(<Text style={style}>{text}</Text>);
  const drawn = StyleSheet.flatten(screen.getByText(text).props.style);
  // Without high marks nothing is added at the top, so the given values still count.
  const { paddingTop = padding, marginTop = margin } = drawn;
  expect(paddingTop).toBeGreaterThanOrEqual(least);
  expect(paddingTop + marginTop).toBeCloseTo(padding + margin);
});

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
  // Compares the raw string, because a query by text would turn non-breaking spaces into ordinary
  // ones.
  expect(screen.root).toHaveProp('children', drawn);
});

// In the name, the direction marks go, and the tab and line break become spaces. A password has to
// arrive exactly as pasted.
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

test.each([
  ['a password', { secureTextEntry: true }],
  ['an e-mail address', { keyboardType: 'email-address' }],
] as const)('the keyboard changes no letter of %s', (_, kind) => {
  render(<TextInput {...kind} testID="field" />);
  // Either prop alone is enough to bring both settings.
  expect(screen.getByTestId('field').props).toMatchObject({
    autoCapitalize: 'none',
    autoCorrect: false,
  });
});
