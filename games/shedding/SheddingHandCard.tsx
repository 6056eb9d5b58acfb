/*
 * Draws one card of the hand as a tile that can be pressed. The model already says whether the
 * card is legal, and that flag sets the hint, the spoken label, the border and whether the tile is
 * disabled, so no rule of the game is worked out here.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import { cardGround } from './card-ground';
import type { SheddingWords } from './copy';
import type { SheddingHandCardModel } from './screen-models';
import { categoryName, faceName } from './words';

type SheddingHandCardProps = {
  card: SheddingHandCardModel;
  copy: SheddingWords;
  onPlay: () => void;
};

/**
 * A card of the hand as a tile, which names its category and its value in words. No screen uses it.
 */
export function SheddingHandCard({ card, copy, onPlay }: SheddingHandCardProps) {
  const { cardId, category, kind, legal } = card;
  const face = faceName(copy, card);
  // Shown and spoken as words, so that the border is not the only sign of a legal card.
  const state = legal ? copy.legal : copy.notLegal;
  return (
    <Press
      accessibilityHint={legal ? copy.playCard : copy.notLegal}
      aria-label={`${copy.playCard}: ${categoryName(copy, category)} · ${face}. ${state}`}
      disabled={!legal}
      onPress={onPlay}
      role="button"
      style={styles.card}
      testID={`shedding-card-${cardId}`}
    >
      <LinearGradient colors={cardGround} style={[styles.ground, legal && styles.legal]}>
        <Text style={styles.word}>{categoryName(copy, category)}</Text>
        <Text style={[styles.rank, kind === 'action' && styles.action]}>{face}</Text>
        <Text style={styles.word}>{state}</Text>
      </LinearGradient>
    </Press>
  );
}

/**
 * Three tiles of 31% take 93% of a row, which leaves 7% for gaps. In a row 360 wide a tile
 * measures about 112; in one 250 wide, 31% would be 77.5, so the minimum of 88 applies.
 */
const styles = StyleSheet.create({
  card: { width: '31%', minWidth: 88, maxWidth: 136, minHeight: 138 },
  ground: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#FFFFFF40',
  },
  legal: { borderWidth: 4, borderColor: TABLE.mint },
  word: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: TABLE.navy },
  rank: { fontFamily: fonts.bold, fontSize: 34, lineHeight: 44, color: TABLE.navy },
  action: { fontSize: 20, lineHeight: 30 },
});
