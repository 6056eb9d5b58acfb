/*
 * Draws each word as a rounded chip in a row that wraps, ordered for the language by lineStyle.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { hues, palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

/** The words that a player must not say, side by side. */
export function BannedWords({ lang, words }: { lang: Locale; words: readonly string[] }) {
  // The word itself is the React key, so a list must not hold the same word twice.
  return (
    <View style={[styles.words, lineStyle(lang)]}>
      {words.map((word) => (
        <Text key={word} style={[gameStyles.chipLabel, styles.word]}>
          {word}
        </Text>
      ))}
    </View>
  );
}

/**
 * The radius is far larger than half a chip's height, which makes its ends fully round.
 */
const styles = StyleSheet.create({
  words: { flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  word: {
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 999,
    borderWidth: 1.5,
    borderColor: palette.coral,
    backgroundColor: hues.midnight,
  },
});
