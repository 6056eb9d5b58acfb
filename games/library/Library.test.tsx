/*
 * Renders the library in a narrow and a wide window and checks that the first tile's width gives
 * the planned number of columns before any layout event.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { Library } from './Library';

test.each([
  [360, 3],
  [1280, 5],
])('in a window %i wide, %i games stand in a row from the first picture on', (width, columns) => {
  const window = { ...Dimensions.get('window'), width, height: 720 };
  act(() => Dimensions.set({ window }));
  const insets = { top: 0, right: 0, bottom: 0, left: 0 };
  render(
    <SafeAreaProvider initialMetrics={{ frame: { x: 0, y: 0, width, height: 720 }, insets }}>
      <Library lang="en" onOpen={() => {}} onSituation={() => {}} situation="table" soloTables />
    </SafeAreaProvider>,
  );
  // Nothing has told the library how wide its place is.
  const tile = StyleSheet.flatten(screen.getByRole('button', { name: /^Ludo/ }).props.style);
  // At 360 the grid has 328, so three columns need a tile wider than 82 and at most 109.
  expect(Math.floor((Math.min(width, 1040) - 32) / tile.width)).toBe(columns);
});
