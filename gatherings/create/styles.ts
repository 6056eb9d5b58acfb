/*
 * Holds layout shared by the steps, such as wrapping tiles.
 */
import { StyleSheet } from 'react-native';

export const wizardStyles = StyleSheet.create({
  tiles: { flexWrap: 'wrap', gap: 10 },
  rest: { flex: 1 },
  forward: { flex: 2 },
});
