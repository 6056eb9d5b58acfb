/*
 * Draws a face inside a toothed golden bezel, with the player's level in a small hexagon at its
 * foot. The bezel and the hexagon are vector drawings placed absolutely behind centred content, so
 * they take no part in the layout. All lengths follow from the width or size that the caller
 * passes, and the outline of the teeth is computed once and shared by all medallions.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, Polygon, Stop } from 'react-native-svg';

import { Text } from '@/packages/ui/text-views';

import { Face } from './Face';
import { C, FONT } from './looks';
import { BEZEL, BEZEL_RADIUS, bezelTeeth } from './outlines';

/**
 * The hexagon fills 44 by 48 units. The shadow is the same shape moved down by 2.6, so it ends at
 * 50.6, within the 51 units of the view box.
 */
const rim = '22,0 44,10.5 44,33.6 22,48 0,33.6 0,10.5';

/**
 * The number sits in the box without the three extra units, so it is centred on the hexagon and
 * not on its shadow. A width of 38 gives a height of 41, a font size of 16 and a line height of
 * 24. Longer numbers shrink to stay on one line.
 */
export function LevelHex({ level, width }: { level: number; width: number }) {
  // Prefixes the gradient ids, so that several hexagons on one page do not use each other's
  // gradients.
  const id = useId();
  return (
    <View style={[styles.hex, { width, height: Math.round((width * 48) / 44) }]}>
      {/* Three units taller than the hexagon, so that its shadow is not cut off. */}
      <Svg height={(width * 51) / 44} style={styles.drawing} viewBox="0 0 44 51" width={width}>
        <Defs>
          <LinearGradient id={`${id}rim`} x1="0" x2="0" y1="0" y2="1">
            <Stop offset="0" stopColor="#FFF6C8" />
            <Stop offset="0.45" stopColor={C.gold} />
            <Stop offset="1" stopColor="#B8801E" />
          </LinearGradient>
          <LinearGradient id={`${id}face`} x1="0" x2="0" y1="0" y2="1">
            <Stop offset="0" stopColor="#2A3278" />
            <Stop offset="1" stopColor="#141842" />
          </LinearGradient>
        </Defs>
        <Polygon fill="#000000" fillOpacity={0.35} points={rim} transform="translate(0 2.6)" />
        <Polygon fill={`url(#${id}rim)`} points={rim} />
        <Polygon fill={`url(#${id}face)`} points="22,3.4 41,12.4 41,31.9 22,44.4 3,31.9 3,12.4" />
      </Svg>
      <Text
        adjustsFontSizeToFit
        numberOfLines={1}
        style={[
          styles.level,
          { fontSize: Math.round(width * 0.43), lineHeight: Math.round(width * 0.62) },
        ]}
      >
        {level}
      </Text>
    </View>
  );
}

type MedallionProps = {
  avatar?: number | null;
  /**
   * If this is undefined, the default ring colour of `Face` applies.
   */
  ring?: string;
  name: string;
  /**
   * Level 0 is shown too; only undefined leaves out the hexagon.
   */
  level?: number;
  size: number;
  rtl: boolean;
};

const teeth = bezelTeeth();

/**
 * Teeth and circle share one gradient in the units of the view box, so their colours match at each
 * height. The face is drawn after the bezel and covers its inner edge, and the level comes last,
 * on top of both.
 */
export function Medallion({ avatar, ring, name, level, size, rtl }: MedallionProps) {
  const id = useId();
  // For a size of 100, the side is 124, the inset 7 and the hexagon 38 wide. Below a size of about
  // 94, the hexagon stays at its minimum width of 36.
  const side = Math.round(size * BEZEL);
  const inset = Math.round(size * 0.07);
  return (
    <View style={[styles.medallion, { width: side, height: side }]}>
      <Svg height={side} style={styles.drawing} viewBox="0 0 100 100" width={side}>
        <Defs>
          <LinearGradient
            gradientUnits="userSpaceOnUse"
            id={`${id}bezel`}
            x1="0"
            x2="0"
            y1="0"
            y2="100"
          >
            <Stop offset="0.08" stopColor={C.gold} />
            <Stop offset="0.5" stopColor={C.coral} />
            <Stop offset="0.92" stopColor="#B8302A" />
          </LinearGradient>
        </Defs>
        <Path d={teeth} fill={`url(#${id}bezel)`} />
        <Circle
          cx="50"
          cy="50"
          fill="none"
          r={BEZEL_RADIUS}
          stroke={`url(#${id}bezel)`}
          strokeWidth="3.6"
        />
      </Svg>
      <Face avatar={avatar} name={name} ring={ring} size={size} />
      {level !== undefined && (
        <View
          style={[
            styles.badge,
            { bottom: Math.round(size * 0.05) },
            rtl ? { left: inset } : { right: inset },
          ]}
        >
          <LevelHex level={level} width={Math.max(36, Math.round(size * 0.38))} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  hex: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 3 },
  drawing: { position: 'absolute', top: 0, left: 0 },
  level: { fontFamily: FONT.display, color: C.goldHi, textAlign: 'center' },
  medallion: { alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute' },
});
