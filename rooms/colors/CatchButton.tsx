/*
 * Places a button below an opponent's name plate and sends `color-catch` with that opponent's seat
 * when tapped. The plate is looked up from the table geometry, and the button is then centred on
 * it and kept inside the table. Whether the seat can be caught is for the caller to decide;
 * nothing here checks it.
 */
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { TableGeometry } from '@/table/geometry';
import { ON_CORAL, TABLE, withDirectionMark } from '@/table/look';

import { fillSigned } from './say';
import { colorPlaceOf } from './sides';
import { type ColorPieceProps, nameIn } from './table-props';

const EDGE = 4;
/**
 * Limits the visible name only; the spoken label has the full one.
 */
const NAME_LENGTH = 10;

type CatchButtonProps = ColorPieceProps & { seat: number; geometry: TableGeometry };

/** The button under an opponent who is down to one card and has not called "One left!". */
export function CatchButton(props: CatchButtonProps) {
  const { seat, geometry, view, players, words, rtl, busy, onAction } = props;
  const { seats } = geometry;
  const plate = seats[colorPlaceOf(seat, view.round.selfSeat, view.playerCount)];
  const width = plate.width + 40;
  const tableWidth = seats.right.left + seats.right.width;
  // The frame is 40 wider than the plate and starts 20 before it, so both share a centre. A plate
  // at 6 would give -14, which is raised to `EDGE`, 4. On the right, the far end of the right-hand
  // plate counts as the edge of the table.
  const left = Math.min(tableWidth - EDGE - width, Math.max(EDGE, plate.left - 20));
  const player = nameIn(players)(seat);
  // `Array.from` splits by code point, so the cut cannot halve an emoji.
  const shortName = Array.from(player).slice(0, NAME_LENGTH).join('');
  return (
    <View style={[styles.frame, { left, top: plate.top + 64, width }]}>
      <Press
        aria-disabled={busy}
        aria-label={`${fillSigned(words.catchSeat, { player })} · ${fillSigned(words.catchHint, { player })}`}
        disabled={busy}
        onPress={() => onAction('color-catch', { seat })}
        role="button"
        style={({ pressed }) => [styles.button, (pressed || busy) && styles.pressed]}
      >
        <Text {...nameFit} maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.label}>
          {withDirectionMark(fillSigned(words.catchSeat, { player: shortName }), rtl)}
        </Text>
      </Press>
    </View>
  );
}

/**
 * `box-none` lets taps beside the button through to whatever lies under the frame.
 */
const styles = StyleSheet.create({
  frame: { position: 'absolute', alignItems: 'center', pointerEvents: 'box-none' },
  button: {
    maxWidth: '100%',
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 2,
    borderColor: '#FFFFFFCC',
    borderRadius: 22,
    backgroundColor: TABLE.coral,
    boxShadow: `0 0 14px ${TABLE.coral}`,
  },
  pressed: { opacity: 0.7 },
  label: {
    fontFamily: fonts.bold,
    fontSize: 14,
    lineHeight: 22,
    ...ON_CORAL,
    textAlign: 'center',
  },
});
