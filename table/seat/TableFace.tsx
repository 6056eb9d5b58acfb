/*
 * Draws a player's avatar in a coloured disk and marks whose turn it is. A seat with a clock gets
 * the clock ring; an active seat without one gets a pulsing ring instead, so the two never show
 * together. A crown takes precedence over a badge, as both sit at the same spot above the face.
 * Pulse, crown and badge are positioned absolutely, so they come and go without moving the rest of
 * the seat.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { Avatar } from '@/packages/ui/Avatar';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { useReducedMotion } from '@/platform/motion';
import { clockCorner, FACE_TOP, type TableSide } from '@/table/geometry';
import { NIGHT, ON_CORAL, TABLE } from '@/table/look';
import { STILL, swell } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { ClockRing } from './ClockRing';
import { Crown } from './Crown';
import type { SeatModel } from './seat-model';

const rings = {
  mint: ['#B8FFEA', TABLE.mint, '#1F9C7C'],
  coral: ['#FFC2BB', TABLE.coral, '#A32A20'],
} as const;

/**
 * Used both for drawing the crown and for centring it: on a face of 60 it starts at (60 - 24) / 2
 * = 18.
 */
const CROWN = 24;

type TableFaceProps = { seat: SeatModel; place: TableSide; size: number };

/** A player's face, with the clock around it and the crown or badge above it. */
export function TableFace({ seat, place, size }: TableFaceProps) {
  const { avatarId, tone, active = false, clock, crown, badge } = seat;
  // Indexes both `rings` and `TABLE`, so its values must be keys of both.
  const hue = tone === 'them' ? 'coral' : 'mint';
  // The sizes here match paddings and offsets in `styles`. For a face of 60, the disk's padding of
  // 3 on each side leaves 54 for the avatar, and the pulse is 72 wide, standing out by 6 all
  // round. Change them together.
  return (
    <View style={{ width: size, height: size, marginTop: FACE_TOP }}>
      {clock && <ClockRing clock={clock} corner={clockCorner(place)} face={size} />}
      {active && !clock && <Pulse color={TABLE[hue]} size={size + 12} />}
      <View aria-hidden>
        <LinearGradient
          colors={rings[hue]}
          style={[
            styles.disk,
            { width: size, height: size, borderRadius: size / 2 },
            { boxShadow: `0 0 ${active ? 14 : 5}px ${TABLE[hue]}${active ? '99' : '44'}` },
          ]}
        >
          <View style={[styles.picture, { borderRadius: size / 2 }]}>
            <Avatar id={avatarId} size={size - 6} />
          </View>
        </LinearGradient>
        {crown ? (
          <View style={[styles.crown, { left: (size - CROWN) / 2 }]}>
            <Crown size={CROWN} />
          </View>
        ) : (
          badge && (
            <View style={styles.badgeRow}>
              <View style={[styles.badge, badge.tone === 'mint' && styles.mintBadge]}>
                <Text
                  maxFontSizeMultiplier={FIXED_TEXT_SCALE}
                  numberOfLines={1}
                  style={[styles.badgeText, badge.tone === 'mint' ? styles.onMint : ON_CORAL]}
                >
                  {badge.text}
                </Text>
              </View>
            </View>
          )
        )}
      </View>
    </View>
  );
}

/**
 * Defined outside the component so that each render passes the same objects.
 */
const breath = { duration: 1500, loop: true };
const breathing = swell({ opacity: 0.35, scale: 0.97 }, { opacity: 1, scale: 1.05 });

/**
 * A component of its own, so that the animation's hooks exist only while the pulse is mounted.
 * With reduced motion the ring remains but holds still: `useRun` is still called, with null,
 * because hooks may not be skipped between renders.
 */
function Pulse({ color, size }: { color: string; size: number }) {
  const reduced = useReducedMotion();
  return (
    <Moving
      aria-hidden
      by={useRun(reduced ? null : breath)}
      frames={reduced ? STILL : breathing}
      style={[
        styles.pulse,
        { width: size, height: size, borderRadius: size / 2, borderColor: color },
      ]}
    />
  );
}

/**
 * `badgeRow` reaches 24 beyond the face on both sides, so a badge on a face of 60 can be up to 108
 * wide before its single line is cut short.
 */
const styles = StyleSheet.create({
  disk: { padding: 3 },
  picture: { flex: 1, overflow: 'hidden', backgroundColor: NIGHT },
  pulse: { position: 'absolute', top: -6, left: -6, borderWidth: 2 },
  crown: { position: 'absolute', top: -16 },
  badgeRow: { position: 'absolute', top: -14, left: -24, right: -24, alignItems: 'center' },
  badge: {
    maxWidth: '100%',
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: TABLE.coral,
  },
  mintBadge: { backgroundColor: TABLE.mintDeep },
  badgeText: { fontFamily: fonts.bold, fontSize: 11.5, lineHeight: 19 },
  onMint: { color: NIGHT },
});
