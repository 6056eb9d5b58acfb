/*
 * Draws up to four players around an oval table and reports a tapped seat by its index.
 * `SeatPicker` measures its width, works out four positions from it and places a `Seat` at the one
 * `placeOf` names for each index. The table and the content of the middle are drawn before the
 * seats, which therefore lie on top. Who is selected or wears a badge is decided by the caller;
 * the measured width is the only state.
 */
import { type ReactNode, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, Ellipse, RadialGradient, Stop } from 'react-native-svg';

import { font, INK, teamInk } from '@/games/kit/ink';
import { Avatar } from '@/packages/ui/Avatar';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { Press } from '@/packages/ui/Press';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { placeOf } from '@/table/geometry';

export type SeatBadge = { text: string; tone: 'gold' | 'mint' };

export type PickerSeat = {
  name: string;
  face: number;
  /**
   * Null when there are no teams. It is passed to `teamInk` for the colour of the ring and the
   * name.
   */
  team: 0 | 1 | null;
  /**
   * Turns the ring gold and strengthens its glow. The name keeps its team's colour, so the team
   * can still be told.
   */
  selected?: boolean;
  badge?: SeatBadge;
  /** What a screen reader says in place of the name. */
  a11y?: string;
};

type SeatPickerProps = {
  /** Only the first four have a place at the table. */
  seats: readonly PickerSeat[];
  /** Without it the seats only show who sits where. */
  onSeat?: (seat: number) => void;
  center?: ReactNode;
};

/**
 * The box of one seat, used for both the positions and the styles. Its height holds the badge row
 * (20), the ring (64) and the name with its padding (25.5), which make 109.5 of 112. A larger part
 * needs a larger box.
 */
const SEAT = { width: 96, height: 112 };
/**
 * Leaves 44 between the top and bottom seats (268 - 2 × 112), which is the height of the area for
 * `center`.
 */
const HEIGHT = 268;
/**
 * The lower limit for the measured width. At 260 the two side seats still have 68 between them.
 */
const NARROWEST = 260;

/** A card table from above. Each player's next seat is the one on their right, in Arabic too. */
export function SeatPicker({ seats, onSeat, center }: SeatPickerProps) {
  // 320 serves for the first render only; `onLayout` then replaces it with the real width, rounded
  // and never below `NARROWEST`.
  const [width, setWidth] = useState(320);
  // The corner of a seat centred on the table. At a width of 320 it is 112 from the left and 78
  // from the top, so the right seat starts at 224 and the bottom one at 156.
  const middle = { left: (width - SEAT.width) / 2, top: (HEIGHT - SEAT.height) / 2 };
  const places = {
    bottom: { left: middle.left, top: HEIGHT - SEAT.height },
    right: { left: width - SEAT.width, top: middle.top },
    top: { left: middle.left, top: 0 },
    left: { left: 0, top: middle.top },
  };

  return (
    <View
      onLayout={({ nativeEvent }) =>
        setWidth(Math.max(NARROWEST, Math.round(nativeEvent.layout.width)))
      }
      style={styles.picker}
      testID="seat-picker"
    >
      <View style={{ width, height: HEIGHT }}>
        <Table width={width} />
        <View style={styles.center}>{center}</View>
        {seats.slice(0, 4).map((seat, index) => (
          <Seat
            key={index}
            index={index}
            left={places[placeOf(index, 0)].left}
            onSeat={onSeat}
            seat={seat}
            top={places[placeOf(index, 0)].top}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * The table is decoration: screen readers skip it and it takes no touches. A wide faint ellipse
 * makes the glow, a filled one the cloth and a dashed one the line inside.
 */
function Table({ width }: { width: number }) {
  // Gives the gradient an id of its own, because on the web `url(#…)` is looked up in the whole
  // page and two tables could otherwise share one.
  const felt = useId();
  const middle = { cx: width / 2, cy: HEIGHT / 2 };
  // The edge keeps 34 from each side. At a width of 320 its radii are 126 and 100, and the dashed
  // line lies 24 further in, at 102 and 76.
  const edge = { ...middle, rx: width / 2 - 34, ry: HEIGHT / 2 - 34 };
  return (
    <View aria-hidden style={styles.table}>
      <Svg height={HEIGHT} width={width}>
        <Defs>
          <RadialGradient id={felt}>
            <Stop offset="0" stopColor="#2A6B72" />
            <Stop offset="0.7" stopColor={INK.petrol} />
            <Stop offset="1" stopColor="#10283A" />
          </RadialGradient>
        </Defs>
        <Ellipse {...edge} fill="none" stroke={INK.mint} strokeOpacity={0.12} strokeWidth={14} />
        <Ellipse {...edge} fill={`url(#${felt})`} stroke={INK.mint} strokeWidth={2} />
        <Ellipse
          {...middle}
          fill="none"
          rx={width / 2 - 58}
          ry={HEIGHT / 2 - 58}
          stroke="#FFFFFF"
          strokeDasharray="4 6"
          strokeOpacity={0.25}
        />
      </Svg>
    </View>
  );
}

type SeatProps = Pick<SeatPickerProps, 'onSeat'> & {
  seat: PickerSeat;
  index: number;
  left: number;
  top: number;
};

function Seat({ seat, index, left, top, onSeat }: SeatProps) {
  const { name, face, team, selected = false, badge, a11y = name } = seat;
  const ink = selected ? INK.gold : teamInk(team);
  // Appends two hex digits for the opacity, CC for 80% and 55 for about 33%. The colour must
  // therefore be written as six hex digits.
  const glow = selected ? `0 0 22px ${ink}CC` : `0 0 12px ${ink}55`;
  // Shared by both forms of the seat, so its label and test id stay the same whether or not it can
  // be pressed.
  const id = { 'aria-label': a11y, testID: `seat-${index}` };
  const body = (
    <>
      <View style={styles.badges}>
        {badge && (
          <View
            style={[
              styles.badge,
              { backgroundColor: badge.tone === 'gold' ? INK.gold : INK.mintDeep },
            ]}
          >
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              numberOfLines={1}
              style={[font.title, styles.badgeText]}
            >
              {badge.text}
            </Text>
          </View>
        )}
      </View>
      <View style={[styles.ring, { backgroundColor: ink, boxShadow: glow }]}>
        <Avatar index={face} size={58} style={styles.face} />
      </View>
      <View style={styles.plate}>
        <Text
          {...nameFit}
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          style={[font.strong, styles.name, { color: teamInk(team) }]}
        >
          {name}
        </Text>
      </View>
    </>
  );
  // A seat that cannot be pressed is announced as one picture with a label, not as a button.
  if (!onSeat) {
    return (
      <View {...id} accessible role="img" style={[styles.seat, { left, top }]}>
        {body}
      </View>
    );
  }
  return (
    <Press
      {...id}
      aria-selected={selected}
      onPress={() => onSeat(index)}
      role="button"
      style={({ pressed }) => [styles.seat, { left, top }, pressed && styles.hit]}
    >
      {body}
    </Press>
  );
}

/**
 * The ring is 64 wide with a padding of 3 on each side, which leaves exactly the 58 of the avatar.
 * Change these numbers together.
 */
const styles = StyleSheet.create({
  picker: { width: '100%', minWidth: NARROWEST, height: HEIGHT },
  table: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  center: {
    position: 'absolute',
    left: 80,
    right: 80,
    top: SEAT.height,
    bottom: SEAT.height,
    alignItems: 'center',
    justifyContent: 'center',
  },
  seat: { position: 'absolute', ...SEAT, alignItems: 'center' },
  hit: { opacity: 0.75 },
  badges: { height: 20, justifyContent: 'center' },
  badge: { maxWidth: SEAT.width, paddingHorizontal: 8, borderRadius: 10 },
  badgeText: { fontSize: 11, lineHeight: 18, color: INK.navy },
  ring: { width: 64, height: 64, padding: 3, borderRadius: 32 },
  face: { backgroundColor: INK.navy },
  plate: {
    // The background is wider than the seat, so that the letters can use the seat's whole width.
    maxWidth: SEAT.width + 16,
    marginHorizontal: -8,
    paddingHorizontal: 8,
    // The dots of Arabic letters reach out of the line.
    paddingBottom: 1.5,
    borderRadius: 12,
    backgroundColor: INK.navy,
  },
  name: { fontSize: 14, lineHeight: 24, textAlign: 'center' },
});
