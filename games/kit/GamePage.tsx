import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { gameStyles } from './styles';

export function GamePage({ children }: PropsWithChildren) {
  return <View style={[gameStyles.page, styles.page]}>{children}</View>;
}

const styles = StyleSheet.create({
  // In a browser, a finger that rests on a board would select a word and open a menu.
  page: { userSelect: 'none' },
});
