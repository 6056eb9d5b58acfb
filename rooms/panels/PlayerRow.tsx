import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Face } from '@/rooms/record/Face';

type PlayerRowProps = PropsWithChildren<{ lang: Locale; avatarId: number }>;

/** Something about a player, beside their face. */
export function PlayerRow({ lang, avatarId, children }: PlayerRowProps) {
  return (
    <View style={[styles.row, lineStyle(lang)]}>
      <Face id={avatarId} ring={palette.line} size={40} />
      <View style={styles.words}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: 12 },
  words: { flex: 1 },
});
