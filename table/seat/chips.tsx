/*
 * Draws the small chips that sum up a seat's part in the game. `PlateChip` shows a text that the
 * caller has already formatted and takes all its colours from one tone. `TakenChip` draws a tiny
 * card for the kind of thing taken, followed by how many there are. Neither keeps state or decides
 * whether it should appear; that is left to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { PIP } from '@/table/cards/names';
import { TABLE } from '@/table/look';

import type { Taken } from './seat-model';

/**
 * `colors` is a `Record` over this type, so a new tone does not compile until it has its three
 * colours.
 */
type Tone = 'coral' | 'gold' | 'mint';

/**
 * `ground` is dark with only a little of the colour, so that chips can be read on felt, wood and
 * carpet alike.
 */
const colors: Record<Tone, { strong: string; text: string; ground: string }> = {
  coral: { strong: TABLE.coral, text: TABLE.coralSoft, ground: '#2B182F' },
  gold: { strong: TABLE.gold, text: TABLE.gold, ground: '#2B2634' },
  mint: { strong: TABLE.mintDeep, text: TABLE.mint, ground: '#122A42' },
};

/** A short label at a seat; `solid` makes the most important ones stand out. */
export function PlateChip({
  text,
  tone,
  solid = false,
}: {
  text: string;
  tone: Tone;
  solid?: boolean;
}) {
  // `text` is renamed because the prop with the label already has that name. The outlined chip
  // uses this colour; a solid one is filled with `strong` and needs navy text instead.
  const { strong, text: outlined, ground } = colors[tone];
  return (
    <View
      style={[
        styles.chip,
        { borderColor: strong },
        solid
          ? { backgroundColor: strong, boxShadow: `0 0 6px ${strong}88` }
          : { backgroundColor: ground },
      ]}
    >
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[styles.chipText, { color: solid ? TABLE.navy : outlined }]}
      >
        {text}
      </Text>
    </View>
  );
}

/**
 * Has no entry for `trick`, which is drawn as a face-down card.
 */
const faces = {
  king: { sign: 'K', color: TABLE.redInk },
  queen: { sign: 'Q', color: TABLE.blackInk },
  diamond: { sign: PIP.diamonds, color: TABLE.redInk },
};

/** What a player has taken so far in a contract. */
export function TakenChip({ mark, count }: Taken) {
  // `trick` must be ruled out before the lookup; the resulting null selects the card's back and
  // leaves out the sign.
  const face = mark === 'trick' ? null : faces[mark];
  // A king shows no number, whatever its count. For `{ mark: 'queen', count: 2 }` the chip reads Q
  // and ×2, and a count of 0 still shows as ×0.
  return (
    <View style={styles.taken}>
      <View style={[styles.card, !face && styles.faceDown]}>
        {face && (
          <Text allowFontScaling={false} style={[styles.sign, { color: face.color }]}>
            {face.sign}
          </Text>
        )}
      </View>
      {mark !== 'king' && (
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.count}>
          {`×${count}`}
        </Text>
      )}
    </View>
  );
}

/**
 * `faceDown` is applied after `card`, so its navy background replaces the card's own.
 */
const styles = StyleSheet.create({
  chip: {
    minWidth: 28,
    height: 20,
    paddingHorizontal: 7,
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
  },
  chipText: { fontFamily: fonts.bold, fontSize: 12, lineHeight: 18, textAlign: 'center' },
  taken: {
    flexDirection: 'row',
    height: 18,
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 5,
    borderRadius: 9,
    backgroundColor: `${hues.abyss}CC`,
  },
  card: {
    width: 11,
    height: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2.5,
    backgroundColor: TABLE.card,
  },
  faceDown: { borderWidth: 1, borderColor: TABLE.mint, backgroundColor: TABLE.navy },
  sign: { fontFamily: fonts.bold, fontSize: 9, lineHeight: 13 },
  count: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 16, color: TABLE.cream },
});
