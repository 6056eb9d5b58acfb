import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { signedPoints } from '@/packages/ui/numbers';
import { fonts } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { PIP, red } from '@/table/cards/names';
import { seatHeight, tableFaceSize, type TableSide } from '@/table/geometry';
import { glowStyle, NIGHT, TABLE } from '@/table/look';

import { PlateChip, TakenChip } from './chips';
import { NamePlate } from './NamePlate';
import { seatLabel, type SeatModel } from './seat-model';
import { TableFace } from './TableFace';

type SeatViewProps = {
  seat: SeatModel;
  place: TableSide;
  scale?: number;
  /**
   * Whether buttons on the felt may reach up to this seat, so that its chips stand beside the face
   * and not below it.
   */
  crowded?: boolean;
  /** For the left and right seats of a table with `narrowSides`. */
  narrow?: boolean;
  rtl?: boolean;
};

/**
 * Whether a seat looks the same as before: every move brings new records for all seats, most of
 * them with the same content.
 */
function sameSeat(one: SeatViewProps, other: SeatViewProps): boolean {
  const content = ({ seat: { info, ...seat }, ...props }: SeatViewProps) =>
    JSON.stringify({ ...props, seat });
  return one.seat.info === other.seat.info && content(one) === content(other);
}

/** One seat at the table, with everything that the game shows about its player. */
export const SeatView = memo(function SeatView({
  seat,
  place,
  scale = 1,
  crowded = false,
  narrow = false,
  rtl = false,
}: SeatViewProps) {
  const { away, twos, thinking, info } = seat;
  const size = tableFaceSize(place, narrow, scale);
  return (
    <View style={[styles.seat, place === 'bottom' && { minHeight: seatHeight(place, scale) }]}>
      <View accessible aria-label={seatLabel(seat)} role="img" style={StyleSheet.absoluteFill} />
      <TableFace place={place} seat={seat} size={size} />
      <NamePlate narrow={narrow} place={place} rtl={rtl} scale={scale} seat={seat} />
      {crowded ? (
        <View style={[styles.aside, { marginRight: size / 2 + 14 }]}>
          <Chips rtl={rtl} seat={seat} />
          {info}
        </View>
      ) : (
        <Chips rtl={rtl} seat={seat} />
      )}
      {twos !== undefined && twos.length > 0 && (
        <View aria-hidden style={styles.twos}>
          {twos.map(({ suit }) => (
            <View key={suit} style={styles.two}>
              <Text
                allowFontScaling={false}
                style={[styles.twoText, { color: red(suit) ? TABLE.redInk : TABLE.blackInk }]}
              >
                {`2${PIP[suit]}`}
              </Text>
            </View>
          ))}
        </View>
      )}
      {away && (
        <Text aria-hidden maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.away}>
          {away}
        </Text>
      )}
      <LiveRegion style={styles.below}>
        {thinking && (
          <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} numberOfLines={1} style={styles.thinking}>
            {thinking}
          </Text>
        )}
      </LiveRegion>
      {!crowded && info}
    </View>
  );
}, sameSeat);

function Chips({ seat, rtl }: { seat: SeatModel; rtl: boolean }) {
  const { dealer, bid, doubled, result, taken, cost } = seat;
  const shownCost = result ? undefined : cost;
  if (!(dealer || bid || doubled || result || taken || shownCost)) return null;
  return (
    <View aria-hidden style={[styles.chips, lineStyle(rtl)]}>
      {dealer && <PlateChip text={dealer} tone="mint" />}
      {bid && <PlateChip solid text={bid} tone="gold" />}
      {doubled && <PlateChip solid text={doubled} tone="gold" />}
      {!!result && <PlateChip text={signedPoints(result)} tone={result < 0 ? 'coral' : 'mint'} />}
      {taken && <TakenChip {...taken} />}
      {!!shownCost && <PlateChip text={signedPoints(shownCost)} tone="coral" />}
    </View>
  );
}

const styles = StyleSheet.create({
  seat: { alignItems: 'center', pointerEvents: 'box-none' },
  chips: { flexWrap: 'wrap', justifyContent: 'center', gap: 3, marginTop: 3 },
  // Above all buttons on the felt, and to the left of the clock's seconds. The other side is left
  // free for the player's speech bubble.
  aside: {
    position: 'absolute',
    top: 6,
    right: '50%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
  },
  twos: { flexDirection: 'row', gap: 2, marginTop: 3 },
  two: {
    paddingHorizontal: 3,
    borderWidth: 1,
    borderColor: TABLE.gold,
    borderRadius: 4,
    backgroundColor: TABLE.card,
  },
  twoText: { fontFamily: fonts.bold, fontSize: 10, lineHeight: 15 },
  away: {
    maxWidth: '100%',
    marginTop: 3,
    paddingHorizontal: 7,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: '#A32A20',
    fontFamily: fonts.label,
    fontSize: 10,
    lineHeight: 17,
    color: TABLE.cream,
    textAlign: 'center',
  },
  // Takes no room of its own: the text comes and goes with each move, and the table must not move
  // with it. The seat has no padding, because phones would leave it out of the 100%.
  below: { position: 'absolute', top: '100%', paddingTop: 2, pointerEvents: 'none' },
  thinking: {
    fontFamily: fonts.text,
    fontSize: 10.5,
    lineHeight: 16,
    color: TABLE.gold,
    // Keeps the text legible on felts of every colour.
    ...glowStyle(NIGHT, 4),
  },
});
