/*
 * Shows one sentence and a button in a bordered panel and calls `onPass` when the button is
 * pressed. It keeps no state and doesn't check whether passing is allowed: the parent has to draw
 * it only when it is. While `busy` is true the button is disabled and faded, so a pass can't be
 * sent a second time while a move is on its way.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { NIGHT, TABLE, withDirectionMark } from '@/table/look';

import { trixCopy } from './copy';

type PassPanelProps = { lang: Locale; busy: boolean; onPass: () => void };

/**
 * Lets a player pass who has no card for the ladder. It takes the place of the text that tells
 * whose turn it is.
 */
export function PassPanel({ lang, busy, onPass }: PassPanelProps) {
  // Screen readers hear `pass`, while the button itself shows `passButton`. Tests that look the
  // button up by its name therefore have to use the text of `pass`.
  const { nothingFits, pass, passButton } = trixCopy[lang];
  const rtl = isRtl(lang);
  return (
    <LiveRegion arriving style={[styles.panel, lineStyle(rtl)]}>
      <Text
        {...nameLineFit}
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={2}
        style={styles.text}
      >
        {withDirectionMark(nothingFits, rtl)}
      </Text>
      <Press
        aria-label={pass}
        disabled={busy}
        onPress={onPass}
        role="button"
        style={[styles.button, busy && styles.busy]}
      >
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.buttonText}>
          {passButton}
        </Text>
      </Press>
    </LiveRegion>
  );
}

/**
 * The button's radius is half its minimum height, 44 / 2 = 22, which makes its ends half circles
 * at that height. `F5` is added to the hue as its alpha, 245 / 255 or about 96 %, so the hue has
 * to be a six-digit hex colour.
 */
const styles = StyleSheet.create({
  panel: {
    maxWidth: '100%',
    alignItems: 'center',
    alignSelf: 'center',
    borderWidth: 1.5,
    borderColor: TABLE.mint,
    borderRadius: 24,
    backgroundColor: `${hues.midnight}F5`,
  },
  text: {
    flexShrink: 1,
    marginHorizontal: 14,
    fontFamily: fonts.text,
    fontSize: 13,
    lineHeight: 20,
    color: TABLE.cream,
    textAlign: 'center',
  },
  button: {
    minWidth: 76,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: TABLE.mint,
  },
  busy: { opacity: 0.6 },
  buttonText: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 22, color: NIGHT },
});
