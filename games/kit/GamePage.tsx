import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { gameStyles } from './styles';

export function GamePage({ children }: PropsWithChildren) {
  return <View style={gameStyles.page}>{children}</View>;
}
