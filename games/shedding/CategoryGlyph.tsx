/*
 * Draws a category's symbol from a single plain view, using borders and rounded corners instead of
 * a picture. The colour comes from a table that `ShedCardFace` also uses for the card's index, so
 * both match.
 */
import { View } from 'react-native';

import type { SheddingCategory } from '@/cards/shedding';
import { hues } from '@/packages/ui/palette';

export const CATEGORY_COLORS: Record<SheddingCategory, string> = {
  arc: '#D9553F',
  knot: '#C77800',
  ray: '#1E9E78',
  drop: hues.twilight,
};

type CategoryGlyphProps = { category: SheddingCategory; size: number };

/**
 * The symbol of a card's category. Each has a shape of its own, so that it is clear without its
 * colour.
 */
export function CategoryGlyph({ category, size }: CategoryGlyphProps) {
  const color = CATEGORY_COLORS[category];
  switch (category) {
    // Half a disc: the height is half the width, and the upper corners are rounded by that same
    // half.
    case 'arc':
      return (
        <View
          style={{
            width: size,
            height: size / 2,
            borderTopLeftRadius: size / 2,
            borderTopRightRadius: size / 2,
            backgroundColor: color,
          }}
        />
      );
    // A ring, whose border lies inside its width. At size 28 it is about 24 wide with a border of
    // 5.6; below size 15 the border stays at 3.
    case 'knot':
      return (
        <View
          style={{
            width: 0.86 * size,
            height: 0.86 * size,
            borderRadius: 0.43 * size,
            borderWidth: Math.max(3, size / 5),
            borderColor: color,
          }}
        />
      );
    // A triangle: the box itself is empty, and its transparent side borders cut the bottom border
    // to a point.
    case 'ray':
      return (
        <View
          style={{
            width: 0,
            height: 0,
            borderLeftWidth: size / 2,
            borderRightWidth: size / 2,
            borderBottomWidth: 0.92 * size,
            borderLeftColor: 'transparent',
            borderRightColor: 'transparent',
            borderBottomColor: color,
          }}
        />
      );
    // A disc with one nearly sharp corner, which forms the tip.
    case 'drop':
      return (
        <View
          style={{
            width: 0.9 * size,
            height: 0.9 * size,
            borderRadius: 0.45 * size,
            borderTopLeftRadius: 2,
            backgroundColor: color,
          }}
        />
      );
  }
}
