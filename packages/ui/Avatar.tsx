import { Image, type ImageProps, type ImageStyle } from 'react-native';

import { AVATAR_COUNT } from '@/contracts/avatars';

import { avatars } from './pictures';

/**
 * Faces are numbered from 1 in the records of the service and the history (`id`), elsewhere from 0
 * (`index`).
 */
type WhichFace = { id: number | null | undefined } | { index: number | null | undefined };

type AvatarProps = WhichFace &
  Pick<ImageProps, 'onError' | 'onLoad' | 'style'> & {
    size: number;
    /** The name of the person, if it does not stand beside the picture. */
    label?: string;
  };

/** The round picture of a player or guest. Draws nothing for a person without a face. */
export function Avatar({ size, label, style, onLoad, onError, ...face }: AvatarProps) {
  const index = 'id' in face ? face.id && face.id - 1 : face.index;
  if (index == null) return null;
  // A browser would open its menu for pictures when a finger rests on the face.
  const round = { width: size, height: size, borderRadius: size / 2, pointerEvents: 'none' };
  return (
    <Image
      accessible={Boolean(label)}
      aria-label={label}
      onError={onError}
      onLoad={onLoad}
      role={label ? 'img' : undefined}
      source={avatars[Math.min(Math.max(index, 0), AVATAR_COUNT - 1)]}
      style={[round as ImageStyle, style]}
    />
  );
}
