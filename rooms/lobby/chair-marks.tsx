/*
 * Draws two marks for lobby chairs: a dashed circle with a plus sign for a free chair, and a small
 * tag that names a role. Both only display what they are given; positions, sizes and words are
 * worked out by the caller.
 */
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import type { SeatRole } from '@/rooms/intro/seats';
import { FACE_TOP } from '@/table/geometry';
import { TABLE, withDirectionMark } from '@/table/look';

/**
 * `left`, `top` and `width` place the whole column, while `size` is the diameter of the circle
 * inside it. `open` switches the circle from faint cream to glowing mint.
 */
type EmptyChairProps = {
  left: number;
  top: number;
  width: number;
  size: number;
  label: string;
  open: boolean;
  rtl: boolean;
};

/** Draws a free chair on the felt. `ChairSpot` lays the button over it. */
export function EmptyChair({ left, top, width, size, label, open, rtl }: EmptyChairProps) {
  // The drawing is hidden from screen readers and lets touches through, so that it neither repeats
  // nor blocks the button above it. Half of `size` as radius makes the circle: 48 gives 24.
  return (
    <View aria-hidden style={[styles.chair, { left, top, width }]} testID="lobby-chair-empty">
      <View
        style={[
          styles.circle,
          { width: size, height: size, borderRadius: size / 2 },
          open && styles.open,
        ]}
      >
        <Text
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          style={[styles.plus, open && { color: TABLE.mint }]}
        >
          +
        </Text>
      </View>
      <View style={styles.plate}>
        <Text
          adjustsFontSizeToFit
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          minimumFontScale={0.75}
          numberOfLines={1}
          style={styles.plateText}
        >
          {withDirectionMark(label, rtl)}
        </Text>
      </View>
    </View>
  );
}

export function RoleTag({ role, text }: { role: SeatRole; text: string }) {
  // Only a rival gets coral; "me" and "partner" share the mint look of one's own side.
  const rival = role === 'rival';
  return (
    <View style={[styles.tag, rival ? styles.rival : styles.ours]}>
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[styles.tagText, { color: rival ? TABLE.coralSoft : TABLE.mint }]}
      >
        {text}
      </Text>
    </View>
  );
}

/**
 * The circle starts `FACE_TOP` below the top of the column, and the negative margin pulls the name
 * plate 10 up over its lower edge. The two-digit endings such as `66` are hex alpha, so the base
 * colours must be six-digit hex.
 */
const styles = StyleSheet.create({
  chair: { position: 'absolute', alignItems: 'center', pointerEvents: 'none' },
  circle: {
    marginTop: FACE_TOP,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: `${TABLE.cream}66`,
    backgroundColor: `${hues.abyss}99`,
  },
  open: {
    borderColor: TABLE.mint,
    backgroundColor: `${TABLE.mint}22`,
    boxShadow: `0 0 14px ${TABLE.mint}66`,
  },
  plus: { fontFamily: fonts.bold, fontSize: 24, lineHeight: 32, color: `${TABLE.cream}AA` },
  plate: {
    maxWidth: '100%',
    marginTop: -10,
    paddingHorizontal: 8,
    borderRadius: 11,
    backgroundColor: `${hues.abyss}E6`,
  },
  plateText: { fontFamily: fonts.label, fontSize: 11, lineHeight: 21, color: TABLE.cream },
  tag: {
    height: 22,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 11,
  },
  rival: { borderColor: TABLE.coral, backgroundColor: '#3A1018' },
  ours: { borderColor: TABLE.mint, backgroundColor: '#0E2F36' },
  tagText: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 18 },
});
