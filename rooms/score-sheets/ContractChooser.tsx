/*
 * Shows the contracts as a row of buttons from which one is called. The order comes from
 * `CONTRACTS`, while `callable` decides which buttons are open, so a button never moves when its
 * contract has been played. Each button shows a glyph, the name and a pill with the cost or the
 * word for played ones. A press only hands the contract to `onCall`; the component keeps no state,
 * so the caller has to pass new props to change what is shown.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TrixContract } from '@/contracts/table/trix';
import { FIXED_TEXT_SCALE, isNarrow } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';

import { ContractGlyph } from './ContractGlyph';
import { CONTRACTS } from './contracts';

type ContractChooserProps = {
  /**
   * A contract missing here is drawn as played, with a tick and `doneWord`. An empty list
   * therefore marks them all as played.
   */
  callable: readonly TrixContract[];
  names: Record<TrixContract, string>;
  /** What each contract costs, or brings. */
  costs: Record<TrixContract, string>;
  title: string;
  /** The word on contracts that have already been played. */
  doneWord: string;
  /**
   * Blocks all buttons for the moment, but open ones keep their colours and costs under the
   * lighter veil.
   */
  busy: boolean;
  rtl: boolean;
  lang: Locale;
  onCall: (contract: TrixContract) => void;
};

/** Enlarged texts may shrink to the size that fits without the user's larger letters, too. */
const SMALLEST = 0.7 / FIXED_TEXT_SCALE;

/** The king's five contracts. A played one stays in its place. */
export function ContractChooser(props: ContractChooserProps) {
  const { callable, names, costs, title, doneWord, busy, rtl, lang, onCall } = props;
  const narrow = isNarrow(useWindowDimensions().width);
  return (
    <View
      aria-label={title}
      role="group"
      style={[styles.row, lineStyle(rtl)]}
      testID="contract-chooser"
    >
      {CONTRACTS.map((contract) => {
        // Governs the label, border, glow and pill. `busy` is left out on purpose of these: it
        // only disables the button and adds a veil.
        const open = callable.includes(contract);
        const name = names[contract];
        // The ladder alone gets the colours of a gain; the other contracts get those of a cost.
        const { mark, soft, ground } = looks[contract === 'ladder' ? 'gain' : 'cost'];
        return (
          <Press
            aria-label={`${name} — ${open ? costs[contract] : doneWord}`}
            disabled={!open || busy}
            key={contract}
            onPress={() => onCall(contract)}
            role="button"
            style={({ pressed }) => [
              styles.button,
              { borderColor: open ? mark : '#FFFFFF22' },
              open && { boxShadow: `0 0 10px ${mark}66` },
              pressed && styles.pressed,
            ]}
            testID={`call-${contract}`}
          >
            <LinearGradient colors={ground} style={styles.ground} />
            <ContractGlyph contract={contract} size={19} />
            <Text
              adjustsFontSizeToFit
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              minimumFontScale={SMALLEST}
              numberOfLines={name.trim().includes(' ') ? 2 : 1}
              style={[styles.name, nameSize(name, narrow)]}
            >
              {name}
            </Text>
            <View style={[styles.pill, { borderColor: open ? `${soft}88` : 'transparent' }]}>
              <Text
                adjustsFontSizeToFit
                maxFontSizeMultiplier={FIXED_TEXT_SCALE}
                minimumFontScale={SMALLEST}
                numberOfLines={2}
                style={[styles.cost, { color: open ? soft : TABLE.muted }]}
              >
                {withDirectionMark(open ? costs[contract] : `✓ ${doneWord}`, isRtl(lang))}
              </Text>
            </View>
            {(!open || busy) && <View style={[styles.veil, !open && styles.playedVeil]} />}
          </Press>
        );
      })}
    </View>
  );
}

/** Five names share the row: the longer the word, the smaller it is written. */
function nameSize(name: string, narrow: boolean) {
  // A line can break only between words, so the longest word decides whether the name fits the
  // width.
  const longest = Math.max(...name.split(' ').map(({ length }) => length));
  const long = name.length > 7;
  // Two words of five letters make a name of 11 characters: size 11.5 with lines of 14, thus 28
  // for both. A single word of five gets 13.5 on one line of 22. On a narrow screen 11.5 becomes
  // 10.12, while the line height stays.
  const size = longest >= 9 ? 9.5 : longest === 8 ? 10 : long ? 11.5 : 13.5;
  return { fontSize: size * (narrow ? 0.88 : 1), lineHeight: long ? 14 : 22 };
}

/**
 * The buttons append two hex digits for opacity to `mark` and `soft`, as in `${mark}66` for 40
 * percent. Both must therefore be six-digit hex colours; a colour name or one with its own opacity
 * would break the border or the glow.
 */
const looks = {
  cost: { mark: TABLE.coral, soft: TABLE.coralSoft, ground: ['#4B2A6E', '#2A1A4C'] },
  gain: { mark: TABLE.mint, soft: TABLE.mint, ground: ['#234C86', '#172C5C'] },
} as const;

/**
 * With `flex: 1` and `minWidth: 0` the buttons share the row equally, and a long name has to
 * shrink or wrap instead of widening its button. The ground and the veils have a slightly smaller
 * radius than the button, because they lie inside its border.
 */
const styles = StyleSheet.create({
  row: { gap: 5 },
  button: {
    flex: 1,
    minWidth: 0,
    minHeight: 78,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 2,
    paddingHorizontal: 2,
    paddingVertical: 5,
    borderWidth: 1.5,
    borderRadius: 13,
    backgroundColor: hues.abyss,
  },
  pressed: { opacity: 0.8 },
  // Dims a button that cannot be pressed. The button itself stays opaque, or an opponent's name
  // below it would show through.
  veil: {
    ...StyleSheet.absoluteFill,
    borderRadius: 11,
    backgroundColor: `${hues.abyss}66`,
    pointerEvents: 'none',
  },
  playedVeil: { backgroundColor: `${hues.abyss}99` },
  ground: { ...StyleSheet.absoluteFill, borderRadius: 11 },
  name: { fontFamily: fonts.bold, color: TABLE.cream, textAlign: 'center' },
  pill: {
    maxWidth: '100%',
    paddingHorizontal: 5,
    borderWidth: 1,
    borderRadius: 8,
    backgroundColor: `${hues.abyss}99`,
  },
  cost: { fontFamily: fonts.label, fontSize: 10, lineHeight: 15, textAlign: 'center' },
});
