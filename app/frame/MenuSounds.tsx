import { type PropsWithChildren, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { useMenuAudio } from '@/audio/use-scenes';

type MenuSoundsProps = PropsWithChildren<{
  screen: string;
  /** Each time this number goes up, the sound of a tap is played. */
  taps: number;
}>;

/**
 * Plays the sounds of the menus. It is a component of its own, so that a change of the sound does
 * not draw the screens again.
 */
export function MenuSounds({ screen, taps, children }: MenuSoundsProps) {
  const { arm, emit } = useMenuAudio(screen) ?? {};
  useEffect(() => {
    if (taps === 0) return;
    arm?.();
    emit?.('tap');
  }, [arm, emit, taps]);

  return (
    <View onPointerDown={arm} onTouchStart={arm} style={styles.all}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ all: { flex: 1 } });
