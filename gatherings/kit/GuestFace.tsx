/*
 * Draws a guest's face as an avatar with a coloured ring, and the host's as the same face with a
 * crown laid over its top.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import type { GuestColor } from '@/contracts/guest';
import { Avatar } from '@/packages/ui/Avatar';
import { hues, palette } from '@/packages/ui/palette';

/**
 * The Record type makes the compiler ask for a ring for each guest colour, so a new colour cannot
 * be left out.
 */
export const guestRings: Record<GuestColor, string> = {
  fire: hues.coral,
  mint: hues.jade,
  blue: hues.cobalt,
  amber: hues.ochre,
  violet: '#7B4FD8',
  pink: '#FF3B6B',
};

type FaceProps = {
  avatarId: number;
  ring: string;
  size: number;
  /** The name that screen readers speak for the face. */
  label?: string;
};

export function GuestFace({ avatarId, ring, size, label }: FaceProps) {
  return (
    <Avatar id={avatarId} label={label} size={size} style={[styles.face, { borderColor: ring }]} />
  );
}

/** The face of the host, with a crown. */
export function HostFace(face: FaceProps) {
  // The face sits at the bottom of a box 22% higher than itself. For a size of 100 that leaves 22
  // above it, and the crown, 50 wide and 36 high, reaches 14 into the face.
  const { size } = face;
  return (
    <View style={[styles.host, { height: size * 1.22 }]}>
      <GuestFace {...face} />
      <View style={styles.crown}>
        <HostCrown size={size / 2} />
      </View>
    </View>
  );
}

function HostCrown({ size = 26 }: { size?: number }) {
  // Height and viewBox share the ratio of 72 to 100, so the crown fills its box without empty
  // edges.
  return (
    <Svg aria-hidden height={size * 0.72} viewBox="0 0 100 72" width={size}>
      <Path d="M12 62 L6 22 L32 40 L50 10 L68 40 L94 22 L88 62 Z" fill={palette.gold} />
      <Path d="M12 54 H88 L86 70 H14 Z" fill="#D9952B" />
      <Path d="M16 58 H84" stroke={`${palette.cream}B0`} strokeWidth={3} />
      {[
        [7, 19],
        [50, 8],
        [93, 19],
      ].map(([x, y]) => (
        <Circle cx={x} cy={y} fill="#FFD98A" key={x} r={7} />
      ))}
    </Svg>
  );
}

const styles = StyleSheet.create({
  face: { borderWidth: 2, backgroundColor: palette.navy },
  host: { justifyContent: 'flex-end' },
  crown: { position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center' },
});
