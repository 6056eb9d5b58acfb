/*
 * Draws one game as a pressable tile with its picture, name and colors, and an optional badge in
 * the upper corner. The same tile serves as a plain button or as one of several radio choices,
 * depending on whether `chosen` is given. It holds no state, so the caller decides what a press
 * does and when the tile is dimmed.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { joinParts } from '@/gatherings/copy/words';
import { fonts, palette } from '@/packages/ui/palette';
import { icons } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { isRtl, labelFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import type { TileArt } from './game-art';

type GameTileProps = {
  lang: Locale;
  name: string;
  art: TileArt;
  onPress: () => void;
  disabled: boolean;
  /** Whether this tile is the chosen one of several; missing for a plain button. */
  chosen?: boolean;
  /** A short text on the tile that says why it stands out. Null only keeps its place free. */
  badge?: string | null;
  /**
   * Changes only the look; a tile that must not be pressed needs `disabled` as well.
   */
  dimmed?: boolean;
};

export function GameTile(props: GameTileProps) {
  const { lang, name, art, onPress, disabled, chosen, badge, dimmed = false } = props;
  // Only a missing `chosen` makes a button. False still makes a radio, one that is not checked.
  const choice = chosen === undefined ? ({ role: 'button' } as const) : radio(chosen);
  return (
    <Press
      {...choice}
      aria-label={joinParts(name, badge)}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.tile,
        badge !== undefined && styles.underBadge,
        (chosen || badge) && styles.standsOut,
        (pressed || dimmed) && styles.dimmed,
      ]}
    >
      <LinearGradient colors={art.colors} style={StyleSheet.absoluteFill} />
      <Image resizeMode="contain" source={icons[art.icon]} style={styles.icon} />
      <Text {...labelFit(name)} style={[styles.name, { color: art.ink }]}>
        {name}
      </Text>
      {badge && (
        <View style={[styles.badge, isRtl(lang) ? { left: 6 } : { right: 6 }]}>
          <Text style={styles.badgeText}>{badge}</Text>
        </View>
      )}
    </Press>
  );
}

/**
 * `as const` keeps the role as the literal 'radio', where a plain object would widen it to any
 * string.
 */
const radio = (chosen: boolean) => ({ role: 'radio', 'aria-checked': chosen }) as const;

/**
 * The tile's border is there from the start but transparent, so standing out changes its color and
 * not the layout. The badge ends 23 below the upper edge (6 + 17), and `underBadge` starts the
 * content at 26, just clear of it.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minHeight: 104,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 8,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: 'transparent',
    overflow: 'hidden',
  },
  underBadge: { justifyContent: 'flex-start', paddingTop: 26 },
  standsOut: { borderColor: palette.cream },
  dimmed: { opacity: 0.55 },
  icon: { width: 46, height: 46 },
  name: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  badge: {
    position: 'absolute',
    top: 6,
    paddingHorizontal: 7,
    borderRadius: 9,
    backgroundColor: palette.night,
  },
  badgeText: { fontFamily: fonts.label, fontSize: 10, lineHeight: 17, color: palette.cream },
});
