/*
 * Announces a text to screen readers and shows it in a pill near the top, then calls `onDone` when
 * its time is up. It does not hide itself: the parent has to remove it then.
 */
import { useEffect, useEffectEvent } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { NIGHT, TABLE } from '@/table/look';

const SHOWN_MS = 2200;

type ThemeAppliedProps = { text: string; rtl: boolean; onDone: () => void };

/** Announces for a moment, over the table, that the new theme is in use. */
export function ThemeApplied({ text, rtl, onDone }: ThemeAppliedProps) {
  // The parent may pass a new `onDone` with each render. As an effect event it stays out of the
  // dependencies, so a new function does not restart the timer, yet the latest one is called.
  const done = useEffectEvent(onDone);
  useEffect(() => {
    AccessibilityInfo.announceForAccessibility(text);
    const timer = setTimeout(() => done(), SHOWN_MS);
    // Clears the timer on unmounting or with a new text, so an old timer cannot end a newer
    // announcement.
    return () => clearTimeout(timer);
  }, [text]);

  return (
    <LiveRegion style={styles.place}>
      <View style={[styles.pill, lineStyle(rtl)]}>
        <Text aria-hidden style={[styles.text, styles.tick]}>
          ✓
        </Text>
        <Text
          adjustsFontSizeToFit
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={1}
          style={[styles.text, { writingDirection: rtl ? 'rtl' : 'ltr' }]}
        >
          {text}
        </Text>
      </View>
    </LiveRegion>
  );
}

/**
 * Touches pass through to the table, as `pointerEvents` is none. `EE` and `44` are appended as
 * opacity, which needs six-digit hex colours before them.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 60,
    left: 12,
    right: 12,
    zIndex: 100,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  pill: {
    maxWidth: '100%',
    gap: 8,
    paddingHorizontal: 18,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: TABLE.mint,
    borderRadius: 20,
    backgroundColor: `${NIGHT}EE`,
    boxShadow: `0 0 14px ${TABLE.mint}44`,
  },
  text: {
    flexShrink: 1,
    fontFamily: fonts.label,
    fontSize: 14,
    lineHeight: 22,
    color: TABLE.cream,
  },
  tick: { flexShrink: 0, color: TABLE.mint },
});
