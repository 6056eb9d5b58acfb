/*
 * Prints the text and signs on a card's face: the big value in the middle and the small index in a
 * corner. Both are sized from the card's width and height, so one drawing serves cards of
 * different sizes, with lower limits that keep small ones legible. The corner takes its text from
 * the card itself, while the big value is handed in as a string.
 */
import { StyleSheet, type TextStyle, View } from 'react-native';
import Svg from 'react-native-svg';

import type { ColorCard } from '@/contracts/table/color-cards';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { glowStyle, NIGHT, TABLE } from '@/table/look';

import { ActionSymbol, WildDiamond } from './card-symbols';
import { ColorShape } from './ColorShape';
import { COLOR_TONES } from './tones';

/** Returns the text on a card; null for a card that shows only a symbol. */
export function valueOf(card: ColorCard): string | null {
  // A rank of 0 becomes the text "0", which counts as true, so the checks on `value` below still
  // print it.
  if (card.kind === 'number') return String(card.rank);
  return card.kind === 'draw-two' ? '+2' : card.kind === 'wild-draw-four' ? '+4' : null;
}

/** Upside down, a 6 without a line under it would read as a 9. */
const needsUnderline = (value: string) => value === '6' || value === '9';

/**
 * `value` cannot be null here, so a caller has to sort out cards without a text first.
 */
type BigValueProps = { value: string; w: number; h: number };

/** The value in the middle of a card. */
export function BigValue({ value, w, h }: BigValueProps) {
  // Two characters get a smaller font to fit the width: on a card 100 wide, "7" is set at 66 and
  // "+2" at 50.
  const size = Math.round((value.length > 1 ? 0.5 : 0.66) * w);
  const lineHeight = Math.round(1.28 * size);
  const drop = Math.max(1, Math.round(0.06 * size));
  // Centres the line box and lifts it slightly. For "7" on a card of 100 by 150 the line height is
  // 84, so the top is 75 - 42 - 2.64, rounded to 30.
  const top = Math.round(h / 2 - lineHeight / 2 - 0.04 * size);
  const text = (style: TextStyle) => (
    <Text
      allowFontScaling={false}
      numberOfLines={1}
      style={[styles.value, { width: w, fontSize: size, lineHeight }, style]}
    >
      {value}
    </Text>
  );
  // The order matters, as later elements cover earlier ones: the dark copy lies `drop` lower and
  // the white one goes over it, which makes the value look raised. The line under a 6 or 9 gets
  // the same drop as its shadow.
  return (
    <>
      {text({ top: top + drop, color: NIGHT })}
      {text({ top, color: '#FFFFFF', ...glowStyle(NIGHT, Math.max(2, 0.09 * size)) })}
      {needsUnderline(value) && (
        <View
          style={[
            styles.line,
            {
              width: Math.round(0.48 * size),
              height: Math.max(2, Math.round(0.09 * size)),
              left: Math.round(w / 2 - 0.24 * size),
              top: Math.round(h / 2 + 0.37 * size),
              boxShadow: `0 ${drop}px 0 ${NIGHT}`,
            },
          ]}
        />
      )}
    </>
  );
}

/**
 * `turned` is for the opposite corner: the index is then held to the right and bottom edges and
 * rotated by half a turn.
 */
type CornerIndexProps = { card: ColorCard; w: number; h: number; turned?: boolean };

/**
 * The value and shape in a corner, which still show when another card of the hand lies over the
 * rest.
 */
export function CornerIndex({ card, w, h, turned = false }: CornerIndexProps) {
  const { color, kind } = card;
  const value = valueOf(card);
  // The limits take over on small cards. A width of 100 gives a font of 27 and a sign of 14; a
  // width of 40 would give a sign of 6, which is raised to 7.
  const font = Math.max(11, Math.round(0.27 * w));
  const sign = Math.max(7, Math.round(0.14 * w));
  // A card without a colour is printed in cream and gets the wild diamond in place of a colour's
  // shape.
  const ink = color ? COLOR_TONES[color].ink : TABLE.cream;
  const x = Math.round(0.05 * w);
  const y = Math.round(0.03 * h);
  return (
    <View
      style={[
        styles.corner,
        { width: Math.round(0.26 * w) },
        turned ? [styles.turned, { right: x, bottom: y }] : { left: x, top: y },
      ]}
    >
      {value && (
        <Text
          allowFontScaling={false}
          numberOfLines={1}
          style={[
            styles.index,
            {
              fontSize: value.length > 1 ? Math.round(0.8 * font) : font,
              lineHeight: Math.round(1.08 * font),
              color: ink,
              // White text needs a shade to be readable on the bright end of a card's gradient.
              ...glowStyle(color === 'yellow' ? '#FFFFFF66' : NIGHT, 3),
            },
          ]}
        >
          {value}
        </Text>
      )}
      {value && needsUnderline(value) && (
        <View
          style={{
            width: Math.round(0.5 * font),
            height: Math.max(1.5, Math.round(0.1 * font)),
            marginTop: -Math.round(0.1 * font),
            borderRadius: 1,
            backgroundColor: ink,
          }}
        />
      )}
      {(kind === 'skip' || kind === 'reverse') && (
        <Svg height={font} style={styles.symbol} viewBox="0 0 24 24" width={font}>
          <ActionSymbol color={ink} kind={kind} size={24} x={12} y={12} />
        </Svg>
      )}
      {color ? (
        <View style={styles.shape}>
          <ColorShape color={color} fill={ink} size={sign} stroke={ink} />
        </View>
      ) : (
        <Svg
          height={1.3 * sign}
          style={!value && styles.alone}
          viewBox="0 0 26 26"
          width={1.3 * sign}
        >
          <WildDiamond r={12} stroke={1.4} x={13} y={13} />
        </Svg>
      )}
    </View>
  );
}

/**
 * The fixed writing direction keeps "+2" from turning into "2+" in a right-to-left language.
 * `value` starts at the left edge and is given the card's full width, so centring the text centres
 * it on the card.
 */
const styles = StyleSheet.create({
  value: {
    position: 'absolute',
    left: 0,
    fontFamily: fonts.bold,
    textAlign: 'center',
    writingDirection: 'ltr',
  },
  line: {
    position: 'absolute',
    borderWidth: 1,
    borderColor: NIGHT,
    borderRadius: 2,
    backgroundColor: '#FFFFFF',
  },
  corner: { position: 'absolute', alignItems: 'center' },
  turned: { transform: [{ rotate: '180deg' }] },
  index: {
    // The text's box cuts off the shade around the letters, so it takes the full width.
    alignSelf: 'stretch',
    textAlign: 'center',
    fontFamily: fonts.bold,
    writingDirection: 'ltr',
  },
  symbol: { marginVertical: 1 },
  shape: { marginTop: 1 },
  alone: { marginTop: 3 },
});
