/*
 * Draws the current theme's picture, clipped to a rounded card of the given size.
 */
import { Image, StyleSheet, View } from 'react-native';

import { themeImages } from '@/table/themes/art';
import { useTableTheme } from '@/table/themes/ThemeProvider';

type ThemeBackProps = { w: number; h: number };

/** The back of a card in the table's current theme. */
export function ThemeBack({ w, h }: ThemeBackProps) {
  // `accent` has to be a six-digit hex colour, as two digits for the opacity are appended to it
  // below.
  const { back, accent } = useTableTheme();
  // A width of 30 gives 4, the same radius as the glow around the intro's deck.
  const borderRadius = Math.round(w / 7);
  return (
    <View
      aria-hidden
      style={[styles.card, { width: w, height: h, borderRadius, borderColor: `${accent}CC` }]}
    >
      <Image source={themeImages[back]} style={styles.picture} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderWidth: 1.5,
    backgroundColor: '#1B2A6B',
    boxShadow: '0 2px 5px #00000066',
  },
  picture: { width: '100%', height: '100%' },
});
