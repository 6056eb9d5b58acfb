/*
 * Draws a short shout in the player's language that pops up, drifts upwards and fades. One run
 * drives the frames through `Moving`, while the caller supplies the place, the language and the
 * glow colour.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts } from '@/packages/ui/palette';
import { isRtl, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { Box } from '@/table/geometry';
import { glowStyle } from '@/table/look';
import type { MotionFrame } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

/**
 * The `Record` type requires an entry for each `Locale`, so a new locale does not compile until it
 * has its words here.
 */
export const shoutWords: Record<Locale, string> = {
  ar: 'يا سلام!',
  en: 'What a trick!',
  nl: 'Wat een slag!',
  de: 'Was für ein Stich!',
  fr: 'Quel pli !',
};

const run = { duration: 400, curve: 'easeOut' } as const;

/**
 * `y` follows 10 - 26 * `at`, for example 3.5 at 0.25, so the drift stays even. The scale
 * overshoots to 1.08 before it settles at 1.
 */
const frames: MotionFrame[] = [
  { at: 0, opacity: 0, y: 10, scale: 0.7 },
  { at: 0.12, opacity: 1, y: 6.9, scale: 0.88 },
  { at: 0.25, opacity: 0.98, y: 3.5, scale: 1.08 },
  { at: 0.7, opacity: 0.9, y: -8.2, scale: 1.03 },
  { at: 1, opacity: 0, y: -16, scale: 1 },
];

/** The crowd's shout for a won trick, which only the derby theme has. */
export function DerbyShout({ box, lang, glow }: { box: Box; lang: Locale; glow: string }) {
  return (
    <Moving by={useRun(run)} frames={frames} style={[styles.shout, box]}>
      <Text
        {...nameLineFit}
        numberOfLines={2}
        style={[
          styles.text,
          glowStyle(glow, 10),
          { writingDirection: isRtl(lang) ? 'rtl' : 'ltr' },
        ]}
      >
        {shoutWords[lang]}
      </Text>
    </Moving>
  );
}

/**
 * Touches pass through to the table, and two lines of 28 need a box 56 high.
 */
const styles = StyleSheet.create({
  shout: { position: 'absolute', justifyContent: 'center', pointerEvents: 'none' },
  text: {
    fontFamily: fonts.bold,
    fontSize: 22,
    lineHeight: 28,
    color: '#FFFFFF',
    textAlign: 'center',
  },
});
