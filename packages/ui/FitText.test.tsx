/*
 * Checks how names and button labels react when the system enlarges its letters: each test renders
 * inside `FontScaleProvider`, then changes the scale, so the components must follow a change while
 * they are shown.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet } from 'react-native';

import { ButtonText } from './ButtonText';
import { FontScaleProvider } from './font-scale';
import { nameFit } from './text';
import { Text } from './text-views';

const setFontScale = (fontScale: number) =>
  act(() => Dimensions.set({ window: { ...Dimensions.get('window'), fontScale } }));

// `Dimensions` outlives a test, so a scale of 1.7 would otherwise leak into the next one.
afterEach(() => setFontScale(1));

test.each([1, 1.7])('with letters %p times as large, a name may still shrink to 9', (scale) => {
  render(
    <FontScaleProvider>
      <Text {...nameFit} style={{ fontSize: 12 }}>
        Maximilian
      </Text>
    </FontScaleProvider>,
  );
  setFontScale(scale);
  const { minimumFontScale, style } = screen.getByText('Maximilian').props;
  // With a drawn size of 12 the share must be 0.75; with 12 × 1.7 = 20.4 it must be about 0.44.
  expect(StyleSheet.flatten(style).fontSize * minimumFontScale).toBeCloseTo(9);
});

// Of these labels, only the single word in enlarged letters is held to one line.
test.each([
  ['Zurück', 1.7, 1],
  ['Alle Treffen', 1.7, undefined],
  ['Zurück', 1, undefined],
  ['Wiederverbinden', 1, undefined],
])('“%s”, with letters %p times as large, has %p line on a button', (words, scale, lines) => {
  render(
    <FontScaleProvider>
      <ButtonText style={{ fontSize: 18 }}>{words}</ButtonText>
    </FontScaleProvider>,
  );
  setFontScale(scale);
  expect(screen.getByText(words).props.numberOfLines).toBe(lines);
});
