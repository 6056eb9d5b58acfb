/*
 * Draws the back of a card with the picture that the current table theme names, hidden from screen
 * readers.
 */
import { Image, StyleSheet, View } from 'react-native';

import { themeImages } from '@/table/themes/art';
import { useTableTheme } from '@/table/themes/ThemeProvider';

export function ShedCardBack({ w = 56, h = 78 }: { w?: number; h?: number }) {
  const { back } = useTableTheme();
  // The view and its picture share this style, so their corners match: width 56 gives a radius of
  // 7.
  const size = { width: w, height: h, borderRadius: Math.round(0.12 * w) };
  return (
    <View aria-hidden style={[styles.back, size]}>
      <Image source={themeImages[back]} style={size} />
    </View>
  );
}

const styles = StyleSheet.create({
  back: { backgroundColor: '#232C58', boxShadow: '0 3px 8px #00000066' },
});
