/*
 * Draws the front of a card: a rank or an action's mark in the corner and the category's symbol in
 * the middle. `ShedCardFace` wraps the same `Face` in a button if it can be pressed. The measures
 * follow from the width and height, so a card can be drawn at any size.
 */
import { StyleSheet, View } from 'react-native';

import type { SheddingAction, SheddingCardIdentity } from '@/cards/shedding';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import { CATEGORY_COLORS, CategoryGlyph } from './CategoryGlyph';

const marks: Record<SheddingAction, string> = { reverse: '⇄', skip: '⊘', gather: '❖' };

type ShedCardFaceProps = {
  card: SheddingCardIdentity;
  w?: number;
  h?: number;
  /** The colour that marks a card which may be played. */
  ring?: string;
  disabled?: boolean;
  /** Makes the card a button. */
  onPress?: () => void;
  'aria-label'?: string;
  testID?: string;
};

export function ShedCardFace(props: ShedCardFaceProps) {
  const { onPress, disabled, testID } = props;
  // Without `onPress` the card is a plain picture, and its label and test id are not used.
  if (!onPress) return <Face {...props} />;
  return (
    <Press
      aria-label={props['aria-label']}
      disabled={disabled}
      onPress={onPress}
      role="button"
      testID={testID}
    >
      <Face {...props} />
    </Press>
  );
}

function Face({ card, w = 56, h = 78, ring, disabled = false }: ShedCardFaceProps) {
  // At the default width of 56 the index is 19 high, the corners have a radius of 9 and the symbol
  // is 28 wide.
  const indexSize = Math.round(0.34 * w);
  const color = CATEGORY_COLORS[card.category];
  const borderRadius = Math.round(0.16 * w);
  // Appending 99 makes the glow about 60% opaque, which requires `ring` to be a colour of six hex
  // digits.
  const boxShadow = ring ? `0 0 0 2px ${ring}, 0 0 10px ${ring}99` : '0 3px 8px #00000066';
  // A ring outweighs `disabled`: a marked card keeps its full strength.
  const opacity = disabled && !ring ? 0.55 : 1;
  return (
    <View style={[styles.ground, { borderRadius, boxShadow }]}>
      <View
        style={[
          styles.face,
          { width: w, height: h, borderRadius, paddingTop: Math.round(0.2 * h), opacity },
        ]}
      >
        <Text
          allowFontScaling={false}
          style={[styles.index, { color, fontSize: indexSize, lineHeight: indexSize + 2 }]}
        >
          {card.kind === 'number' ? card.rank : marks[card.action]}
        </Text>
        <CategoryGlyph category={card.category} size={Math.round(0.5 * w)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Keeps the card beneath from showing through a dimmed one.
  ground: { backgroundColor: TABLE.navy },
  face: { alignItems: 'center', justifyContent: 'center', backgroundColor: TABLE.card },
  // On the left in every language: cards are not mirrored.
  index: { position: 'absolute', top: 3, left: 4, fontFamily: fonts.bold },
});
