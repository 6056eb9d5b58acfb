import { type PropsWithChildren, useRef } from 'react';
import { View } from 'react-native';

import { gameStyles } from './styles';
import { useKeptFocus } from './use-kept-focus';

/** The page on which a game is played, step after step. */
export function GamePage({ children }: PropsWithChildren) {
  const page = useRef<View>(null);
  useKeptFocus(page);
  return (
    <View ref={page} style={gameStyles.page}>
      {children}
    </View>
  );
}
