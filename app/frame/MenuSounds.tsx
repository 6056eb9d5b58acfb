import { type PropsWithChildren, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { useMenuAudio } from '@/audio/use-scenes';

type MenuSoundsProps = PropsWithChildren<{
  screen: string;
  /** One more for each press that leads somewhere. */
  taps: number;
}>;

/** Lets the menus be heard. It stands apart so that a change of sound draws no screen anew. */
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
