/*
 * Draws the back of a set's card at a given width, with height and corners in proportion.
 */
import { Image, type ImageStyle, type StyleProp } from 'react-native';

import type { TableThemeId } from '@/contracts/table/themes';
import { themeImages } from '@/table/themes/art';

type CardBackProps = { id: TableThemeId; w: number; style?: StyleProp<ImageStyle> };

export function CardBack({ id, w, style }: CardBackProps) {
  const card = {
    width: w,
    height: Math.round(1.4 * w),
    borderRadius: Math.round(0.12 * w),
  };
  // The caller's style comes last, so it can override the computed size and corners.
  return <Image resizeMethod="resize" source={themeImages[`back-${id}`]} style={[card, style]} />;
}
