/*
 * Draws a switch with a sample of large print, its text and a mark for its state. The state lives
 * in the theme provider, where a press writes the opposite of `wide`; the new value comes back
 * through the same hook and draws the switch again.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { PIP } from '@/table/cards/names';
import { TABLE } from '@/table/look';
import { themeWords } from '@/table/themes/copy';
import { useThemeChoice } from '@/table/themes/ThemeProvider';

/** Switches large print on the cards on or off, in all themes and for this user alone. */
export function WideFaceToggle({ lang }: { lang: Locale }) {
  const { wide, setWide } = useThemeChoice();
  const rtl = isRtl(lang);
  const text = themeWords[lang].wide;
  // The sample and the mark are hidden from screen readers, which get the same from the label and
  // `aria-checked`.
  return (
    <Press
      aria-checked={wide}
      aria-label={text}
      onPress={() => setWide(!wide)}
      role="switch"
      style={[styles.row, lineStyle(rtl), wide && styles.on]}
      testID="wide-face-toggle"
    >
      <View aria-hidden style={styles.sample}>
        <Text style={styles.letter}>A</Text>
        <Text style={styles.pip}>{PIP.spades}</Text>
      </View>
      <Text style={[styles.text, textStyle(rtl)]}>{text}</Text>
      <Text aria-hidden style={[styles.mark, wide && styles.markOn]}>
        {wide ? '✓' : '○'}
      </Text>
    </Press>
  );
}

/**
 * `on` and `markOn` come last in their style lists, so their colours replace the usual ones. The
 * text takes the width that is left and may wrap, so the row has only a least height.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: '#FFFFFF33',
    borderRadius: 14,
    backgroundColor: '#171B40',
  },
  on: { borderColor: TABLE.mint, backgroundColor: '#13342C' },
  sample: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  letter: { fontFamily: fonts.bold, fontSize: 22, lineHeight: 32, color: TABLE.cream },
  pip: { fontSize: 18, lineHeight: 26, color: TABLE.cream },
  text: { flex: 1, fontFamily: fonts.text, fontSize: 13, lineHeight: 20, color: TABLE.cream },
  mark: { fontFamily: fonts.bold, fontSize: 16, color: TABLE.muted },
  markOn: { color: TABLE.mint },
});
