/*
 * Lays out one line with the king's name, a chip for each contract and the number of contracts
 * left. `KingdomStrip` turns the state of each contract into a spoken label and passes the state
 * on to `Chip`, which picks size, colours and check mark from it. All wording comes from the
 * caller, and the strip keeps no state. On a narrow window the gaps, chips and glyphs shrink, so
 * that the name keeps more of the line.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import type { TrixContract } from '@/contracts/table/trix';
import { FIXED_TEXT_SCALE, isNarrow } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';
import { Crown } from '@/table/seat/Crown';
import type { KingdomStep } from '@/table/trick/trix-table';

import { ContractGlyph } from './ContractGlyph';
import { CONTRACTS } from './contracts';

/**
 * `progress` and `names` must cover every contract, since both are read without a fallback.
 */
type KingdomStripProps = {
  progress: Record<TrixContract, KingdomStep>;
  names: Record<TrixContract, string>;
  /** The name of the king. */
  owner: string;
  /**
   * Spoken in place of the visible name, just as `leftLabel` is spoken in place of `left`; the
   * labels should therefore make sense on their own.
   */
  ownerLabel: string;
  /** How many contracts the game still has. */
  left: string;
  leftLabel: string;
  /**
   * Words added to a contract's name in its spoken label, because its state is otherwise shown
   * only by colour, size and a check mark.
   */
  words: { done: string; now: string };
  rtl: boolean;
};

/** Shows whose kingdom it is, and which of its contracts have been played. */
export function KingdomStrip(props: KingdomStripProps) {
  const { progress, names, owner, ownerLabel, left, leftLabel, words, rtl } = props;
  // The hook follows the window, so turning the device or resizing a browser updates the layout.
  const narrow = isNarrow(useWindowDimensions().width);
  // The suffix for each state. With the name "Queens" and the word "played", a finished contract
  // is read as "Queens · played"; an open one is just "Queens".
  const said = { done: ` · ${words.done}`, current: ` · ${words.now}`, open: '' };
  return (
    <View style={[styles.strip, lineStyle(rtl), { gap: narrow ? 5 : 8 }]} testID="kingdom-strip">
      <View
        accessible
        aria-label={ownerLabel}
        role="img"
        style={[styles.owner, lineStyle(rtl), { gap: narrow ? 4 : 6 }]}
      >
        <Crown size={20} />
        {/* The name keeps its own text direction, so that a long one is cut at its end and not
            at its beginning. */}
        <Text {...nameFit} maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.name}>
          {owner}
        </Text>
      </View>
      <View style={[styles.chips, lineStyle(rtl), { gap: narrow ? 3 : 5 }]} testID="kingdom-chips">
        {CONTRACTS.map((contract) => {
          // The chips keep the order of `CONTRACTS`, whatever order the contracts are played in.
          const step = progress[contract];
          return (
            <Chip
              contract={contract}
              key={contract}
              label={names[contract] + said[step]}
              narrow={narrow}
              step={step}
            />
          );
        })}
      </View>
      <View accessible aria-label={leftLabel} role="img" style={styles.left} testID="kingdom-left">
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} numberOfLines={1} style={styles.leftText}>
          {withDirectionMark(left, rtl)}
        </Text>
      </View>
    </View>
  );
}

type ChipProps = { contract: TrixContract; step: KingdomStep; label: string; narrow: boolean };

/**
 * The glyph inside is hidden from screen readers, so `label` is all they get. The state is part of
 * the test id, which therefore changes as the game goes on.
 */
function Chip({ contract, step, label, narrow }: ChipProps) {
  const current = step === 'current';
  // The current chip is 32 wide and the others 28; on a narrow window they are 28 and 24.
  const size = (current ? 32 : 28) - (narrow ? 4 : 0);
  // The glyph must fit inside the chip's border. The current one at size 17 is 23 high, within the
  // 28 left by a 32 chip with a border of 2 on each side.
  const glyph = (current ? 17 : 15) - (narrow ? 2 : 0);
  return (
    <View
      accessible
      aria-label={label}
      role="img"
      style={[styles.chip, styles[step], { width: size, height: size }]}
      testID={`kingdom-${contract}-${step}`}
    >
      <View style={step === 'done' && styles.spent}>
        <ContractGlyph contract={contract} size={glyph} />
      </View>
      {step === 'done' && (
        <Svg aria-hidden height={16} style={styles.check} viewBox="0 0 16 16" width={16}>
          <Path
            d="M3 8.5L6.5 12L13 4.5"
            fill="none"
            stroke={TABLE.mint}
            strokeLinecap="round"
            strokeLinejoin="round"
            strokeWidth={2.6}
          />
        </Svg>
      )}
    </View>
  );
}

/**
 * `open`, `current` and `done` are looked up by the step's name, so they must match the values of
 * `KingdomStep`. `spent` fades only the glyph, not the chip, which leaves the check mark at full
 * strength; `check` is absolute, so that it lies over the glyph without moving it.
 */
const styles = StyleSheet.create({
  strip: { alignItems: 'center' },
  owner: { flex: 1, minWidth: 0, alignItems: 'center' },
  name: {
    flexShrink: 1,
    fontFamily: fonts.label,
    fontSize: 13,
    lineHeight: 21,
    color: TABLE.gold,
  },
  chips: { alignItems: 'center' },
  chip: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 9 },
  open: { borderColor: '#FFFFFF26', backgroundColor: '#FFFFFF12' },
  current: {
    borderWidth: 2,
    borderColor: TABLE.coralSoft,
    backgroundColor: TABLE.coral,
    boxShadow: `0 0 10px ${TABLE.coral}AA`,
  },
  done: { borderColor: `${TABLE.mint}55`, backgroundColor: hues.abyss },
  spent: { opacity: 0.28 },
  check: { position: 'absolute' },
  left: {
    justifyContent: 'center',
    paddingHorizontal: 7,
    borderRadius: 10,
    backgroundColor: '#FFFFFF14',
  },
  leftText: { fontFamily: fonts.bold, fontSize: 12, lineHeight: 20, color: TABLE.cream },
});
