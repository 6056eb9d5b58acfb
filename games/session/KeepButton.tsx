import { type ComponentProps, useEffect } from 'react';
import { View } from 'react-native';

import { GameButton } from '@/games/kit/ui';
import { moveKeyboardInto } from '@/platform/kept-focus';

/** Answers the question whether to discard a saved game: it stays. */
export function KeepButton(props: Omit<ComponentProps<typeof GameButton>, 'secondary'>) {
  // One Enter too many then keeps the game, too.
  useEffect(() => moveKeyboardInto('keep-game'), []);
  return (
    <View id="keep-game">
      <GameButton {...props} secondary />
    </View>
  );
}
