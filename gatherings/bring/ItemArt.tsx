/*
 * Shows an item's photo if it has one, otherwise the icon for its `appearance`, or the one for its
 * `icon` when the first name is not a known picture.
 */
import { Image } from 'react-native';

import type { BringItem } from '@/contracts/bring';
import { ArtIcon } from '@/packages/ui/kit';
import { isIconName } from '@/packages/ui/pictures';

type ItemArtProps = { item: Pick<BringItem, 'icon' | 'appearance' | 'photoUrl'>; size: number };

export function ItemArt({ item: { icon, appearance, photoUrl }, size }: ItemArtProps) {
  if (photoUrl) {
    return (
      <Image
        source={{ uri: photoUrl }}
        style={{ width: size, height: size, borderRadius: size / 4 }}
      />
    );
  }
  const look = `bring-${appearance}`;
  return <ArtIcon name={isIconName(look) ? look : `bring-${icon}`} size={size} />;
}
