import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { gameStyles } from './styles';

/** The page on which a game is played, step after step. */
export function GamePage({ children }: PropsWithChildren) {
  return <View style={gameStyles.page}>{children}</View>;
}
