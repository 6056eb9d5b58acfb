/*
 * Reads the update state and renders the label in one of two forms: a plain view, or a button that
 * calls showSheet once there is a newer build. The visible text comes from versionLabel, while the
 * copy in the user's language gives a full sentence for screen readers. Without a state or a
 * label, nothing is rendered.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { fill, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { useAppUpdate } from './AppUpdateProvider';
import { appUpdateCopy } from './copy';
import { versionLabel } from './installed';

/** Shows the app's version. If there is a newer one, it is a button that offers the update. */
export function VersionBadge({ lang }: { lang: Locale }) {
  const state = useAppUpdate();
  const label = state && versionLabel(state.installed);
  if (!label) return null;
  const { installed, outdated, showSheet } = state;
  const words = appUpdateCopy[lang];
  // The spoken sentence takes the bare version, without the "v" or "#" of the label. The return
  // above rules out that version and build are both missing: a version of '' with build 7 shows
  // "#7" and is read as 7.
  const version = installed.version || String(installed.build);
  const line = { numberOfLines: 1, maxFontSizeMultiplier: FIXED_TEXT_SCALE } as const;

  if (!outdated) {
    return (
      <View
        accessible
        aria-label={fill(words.version, { version })}
        role="img"
        style={styles.badge}
      >
        <Text {...line} style={styles.version}>
          {label}
        </Text>
      </View>
    );
  }
  // The text is even smaller here, so minHeight and hitSlop keep the area that reacts to a finger
  // large.
  return (
    <Press
      aria-label={fill(words.versionOutdated, { version })}
      hitSlop={10}
      onPress={showSheet}
      role="button"
      style={({ pressed }) => [styles.badge, styles.outdated, pressed && styles.pressed]}
    >
      <Text {...line} style={[styles.version, styles.small]}>
        {label}
      </Text>
      <View style={[styles.news, lineStyle(lang)]}>
        <View style={styles.dot} />
        <Text {...line} style={[styles.version, styles.small]}>
          {words.update}
        </Text>
      </View>
    </Press>
  );
}

/**
 * Later entries of a style array win, so outdated has to follow badge, and small has to follow
 * version.
 */
const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    // Leaves room for its neighbours in a very narrow window.
    maxWidth: '41%',
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 12,
    backgroundColor: `${palette.cream}14`,
  },
  outdated: { minHeight: 44, justifyContent: 'center', backgroundColor: `${palette.coral}33` },
  pressed: { opacity: 0.7 },
  version: {
    fontFamily: fonts.label,
    fontSize: 11,
    lineHeight: 17,
    color: palette.lavender,
    writingDirection: 'ltr',
  },
  small: { fontSize: 10, lineHeight: 15, color: palette.cream },
  news: { alignItems: 'center', gap: 4 },
  dot: {
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: palette.coral,
    boxShadow: `0 0 6px ${palette.coral}`,
  },
});
