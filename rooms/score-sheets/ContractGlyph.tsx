/*
 * Draws a Trix contract as a miniature playing card, sized from a single number. Most contracts
 * are looked up in `signs` and written as text: an optional letter with a sign below it, in font
 * sizes that are shares of the card's size. The `tricks` contract has no letter or sign, so it
 * leaves early and is drawn as an SVG pile of cards. Both drawings are hidden from screen readers,
 * so whatever holds the glyph has to name the contract.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';

import type { TrixContract } from '@/contracts/table/trix';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { PIP } from '@/table/cards/names';
import { TABLE } from '@/table/look';

/**
 * Without a `letter`, the sign stands alone and is drawn larger. `signInk` is needed only where
 * the sign has another colour than the letter.
 */
type Sign = { letter?: string; sign: string; ink: string; signInk?: string };

/**
 * The `Record` type makes a newly added contract a type error until it has an entry here. `tricks`
 * is left out because it is drawn by `TrickPile`.
 */
const signs: Record<Exclude<TrixContract, 'tricks'>, Sign> = {
  king: { letter: 'K', sign: PIP.hearts, ink: TABLE.redInk },
  queens: { letter: 'Q', sign: PIP.spades, ink: TABLE.blackInk },
  diamonds: { sign: PIP.diamonds, ink: TABLE.redInk },
  ladder: { letter: 'J', sign: '↕', ink: TABLE.blackInk, signInk: TABLE.mintDeep },
};

/** Font sizes and line heights, as shares of the glyph's size. */
const LETTER = { font: 0.58, line: 0.7 };
const PIP_UNDER = { font: 0.42, line: 0.5 };
const PIP_ALONE = { font: 0.7, line: 0.85 };
const ARROW = { font: 0.36, line: 0.44 };

type ContractGlyphProps = { contract: TrixContract; size?: number };

/** A contract as a small card. */
export function ContractGlyph({ contract, size = 26 }: ContractGlyphProps) {
  // A size of 26 gives 35.36, rounded to a height of 35.
  const height = Math.round(1.36 * size);
  // This return must come before the lookup: it narrows `contract` to the keys that `signs` has.
  // The pile is 6 wider than a card, so size 26 gives 32 by 35, close to its 32 by 36 view box.
  if (contract === 'tricks') return <TrickPile height={height} width={size + 6} />;

  const { letter, sign, ink, signInk = ink } = signs[contract];
  const ladder = contract === 'ladder';
  const written = ({ font, line }: typeof LETTER, color: string) => ({
    fontSize: Math.round(font * size),
    lineHeight: Math.round(line * size),
    color,
  });
  // The ladder is tested first because it has a letter too and would otherwise get the pip's size.
  const signSize = ladder ? ARROW : letter ? PIP_UNDER : PIP_ALONE;
  return (
    <View
      aria-hidden
      style={[
        styles.card,
        { width: size, height, borderRadius: Math.round(size / 5) },
        ladder ? styles.outlined : styles.raised,
      ]}
    >
      {letter && (
        <Text allowFontScaling={false} style={[styles.letter, written(LETTER, ink)]}>
          {letter}
        </Text>
      )}
      <Text allowFontScaling={false} style={written(signSize, signInk)}>
        {sign}
      </Text>
    </View>
  );
}

/**
 * The x and y of each card's corner, from back to front: SVG paints later shapes over earlier
 * ones, so the card at the lower left covers the others. Each x must differ, as it is also the
 * React key.
 */
const CARDS = [
  [9, 1],
  [5, 4],
  [1, 7],
];
/**
 * Here y comes first, followed by the length. The bars start at x 6 and end at 16 at most, inside
 * the front card, which spans 1 to 21. Each y is also a key.
 */
const BARS = [
  [15, 10],
  [20, 10],
  [25, 6],
];

function TrickPile({ width, height }: { width: number; height: number }) {
  return (
    // In a browser, an `Svg` without a `View` around it would be painted behind the background of a
    // button.
    <View aria-hidden>
      <Svg height={height} viewBox="0 0 32 36" width={width}>
        {CARDS.map(([x, y]) => (
          <Rect
            fill={TABLE.card}
            height={28}
            key={x}
            rx={4}
            stroke={TABLE.blackInk}
            strokeWidth={1.4}
            width={20}
            x={x}
            y={y}
          />
        ))}
        {BARS.map(([y, length]) => (
          <Rect fill={TABLE.blackInk} height={2.4} key={y} rx={1.2} width={length} x={6} y={y} />
        ))}
      </Svg>
    </View>
  );
}

/**
 * A card gets either `raised` or `outlined`, never both; the ladder is the outlined one.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', justifyContent: 'center', backgroundColor: TABLE.card },
  raised: { boxShadow: '0 1px 3px #00000066' },
  outlined: { borderWidth: 1.5, borderColor: TABLE.mint },
  letter: { fontFamily: fonts.bold },
});
