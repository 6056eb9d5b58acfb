/*
 * Covers its parent with an invisible press area and puts a visible skip button in an upper
 * corner. Both call the same `onSkip`; the layer keeps no state and doesn't hide itself, so its
 * owner has to remove it.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import { introCopy } from './copy';

type SkipLayerProps = { lang: Locale; onSkip: () => void };

/** Ends the intro when the player touches the table anywhere. */
export function SkipLayer({ lang, onSkip }: SkipLayerProps) {
  const { skip, skipLabel } = introCopy[lang];
  // The button comes second so that it lies above the full area and can show its pressed state. A
  // touch on it goes to the button alone, so `onSkip` runs once.
  return (
    <>
      <Press
        aria-label={skipLabel}
        onPress={onSkip}
        role="button"
        style={StyleSheet.absoluteFill}
      />
      <Press
        aria-label={skipLabel}
        hitSlop={10}
        onPress={onSkip}
        role="button"
        style={({ pressed }) => [
          styles.button,
          isRtl(lang) ? styles.left : styles.right,
          pressed && styles.pressed,
        ]}
      >
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.text}>
          {skip}
        </Text>
      </Press>
    </>
  );
}

/**
 * The corner follows the language: left for right-to-left, right otherwise.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    top: 4,
    minHeight: 34,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: '#FFFFFF44',
    borderRadius: 17,
    backgroundColor: `${hues.midnight}CC`,
  },
  left: { left: 6 },
  right: { right: 6 },
  pressed: { opacity: 0.7 },
  text: { fontFamily: fonts.label, fontSize: 13, lineHeight: 20, color: TABLE.cream },
});
