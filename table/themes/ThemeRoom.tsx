import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { themeImages } from './art';
import { useTableTheme } from './ThemeProvider';

/**
 * The picture of a room behind the table, darkened so that text on it can be read. It reaches
 * `inset` beyond the left and right of its parent, and half as far beyond the top and bottom.
 */
export const ThemeRoom = memo(function ThemeRoom({ inset = 8 }: { inset?: number }) {
  const { image, base, scrim } = useTableTheme().room;
  const edges = { left: -inset, right: -inset, top: -inset / 2, bottom: -inset / 2 };
  return (
    <View aria-hidden style={[styles.room, edges, { backgroundColor: base }]}>
      <Image resizeMode="cover" source={themeImages[image]} style={styles.picture} />
      <View style={[StyleSheet.absoluteFill, { backgroundColor: base, opacity: scrim }]} />
      <LinearGradient
        colors={[`${base}D9`, `${base}00`, `${base}00`, `${base}E6`]}
        locations={[0, 0.16, 0.6, 0.86]}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  room: { position: 'absolute', overflow: 'hidden', pointerEvents: 'none' },
  picture: { position: 'absolute', width: '100%', height: '100%' },
});
