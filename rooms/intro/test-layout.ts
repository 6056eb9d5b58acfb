import { act, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

/** Gives a table screen its width: before that it draws no table. */
export function layOut(height: number): void {
  const isScreen = ({ props }: typeof screen.root) =>
    props.onLayout !== undefined && StyleSheet.flatten(props.style)?.height === height;
  const [whole] = screen.root.findAll(isScreen);
  const layout = { x: 0, y: 0, width: 360, height };
  act(() => whole.props.onLayout({ nativeEvent: { layout } }));
}

/** Returns what a screen reader says of the first thing that it stops at. */
export function labelOf(root: typeof screen.root): string {
  const [{ props }] = root.findAll((part: typeof root) => part.props.accessible === true);
  return props['aria-label'] ?? props.accessibilityLabel;
}
