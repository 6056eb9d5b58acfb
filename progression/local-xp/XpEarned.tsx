/*
 * Renders the outcome of a finished game as a small chip, or nothing while there is no result. The
 * visible text and the spoken label both come from xpEarnedWords, and the chip changes to a
 * quieter look when it has no gain to show.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { isRtl } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { C, FONT } from '@/progression/kit/looks';

import { xpEarnedWords } from './copy';
import type { XpAward } from './queue';

type XpEarnedProps = { result?: XpAward | null; lang: Locale };

/**
 * Shows the XP that a finished game has earned, or that the player has reached the limit of the
 * day.
 */
export function XpEarned({ result, lang }: XpEarnedProps) {
  if (!result) return null;
  const { text, label } = xpEarnedWords(lang, result);
  // This is the same condition by which xpEarnedWords picks the limit text, so the two must change
  // together. An award of 5 with `capped` set is muted and does not show the 5.
  const muted = result.capped || result.amount <= 0;
  return (
    <View style={styles.line}>
      <View
        accessible
        aria-label={label}
        role="img"
        style={[styles.chip, muted && styles.mutedChip]}
      >
        <Text
          style={[
            styles.text,
            muted && styles.mutedText,
            { writingDirection: isRtl(lang) ? 'rtl' : 'ltr' },
          ]}
        >
          {text}
        </Text>
      </View>
    </View>
  );
}

/**
 * The muted styles come later in the style arrays, so they override only what they name: the text
 * shrinks from 14 to 12 but keeps its font.
 */
const styles = StyleSheet.create({
  line: { alignItems: 'center', marginVertical: 6 },
  chip: {
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 999,
    backgroundColor: C.mint,
  },
  mutedChip: { backgroundColor: '#FFFFFF1F' },
  text: {
    fontFamily: FONT.semi,
    fontSize: 14,
    lineHeight: 22,
    color: '#080B2B',
    textAlign: 'center',
  },
  mutedText: { fontSize: 12, lineHeight: 20, color: '#D9DEF0' },
});
