/*
 * Draws a small round badge with a robot's face, which is announced to screen readers as one image
 * under the given label.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';

type BotMarkProps = { label: string; size?: number; inline?: boolean };

/** Marks a computer player: on the corner of its face, or `inline` in a row of text. */
export function BotMark({ label, size = 22, inline = false }: BotMarkProps) {
  // The drawing takes two thirds of the badge, about 14.7 of the default 22. Its shapes use the
  // 24-unit view box, so they scale with `size` and need no changes.
  const glyph = (size * 2) / 3;
  return (
    <View
      accessible
      aria-label={label}
      role="img"
      style={[
        styles.badge,
        { width: size, height: size, borderRadius: size / 2 },
        !inline && styles.corner,
      ]}
    >
      <Svg height={glyph} viewBox="0 0 24 24" width={glyph}>
        <Rect
          fill="none"
          height="13"
          rx="4"
          stroke={hues.jade}
          strokeWidth="2.2"
          width="19"
          x="2.5"
          y="3"
        />
        <Circle cx="8.5" cy="9.5" fill={hues.ivory} r="1.9" />
        <Circle cx="15.5" cy="9.5" fill={hues.ivory} r="1.9" />
        <Path
          d="M12 16V20M7.5 21H16.5"
          stroke={hues.jade}
          strokeLinecap="round"
          strokeWidth="2.2"
        />
      </Svg>
    </View>
  );
}

/**
 * `corner` takes the badge out of the layout and lets it overhang its parent by 4. The glow
 * appends 66, an alpha of 40%, so `hues.jade` has to be a six-digit hex colour.
 */
const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: hues.midnight,
    borderWidth: 1,
    borderColor: hues.jade,
  },
  corner: { position: 'absolute', right: -4, bottom: -4, boxShadow: `0 0 8px ${hues.jade}66` },
});
