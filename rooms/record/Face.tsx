/*
 * Draws the avatar with the given number in a ringed circle. Without a number the dark disc and
 * its ring remain, so the space keeps its size. Screen readers skip it.
 */
import { Image, StyleSheet, View } from 'react-native';

import { avatars } from '@/packages/ui/pictures';

type FaceProps = {
  /** An avatar's number, from 1; an empty chair has none. */
  id?: number;
  size: number;
  ring: string;
};

/** A player as a small round picture. */
export function Face({ id, size, ring }: FaceProps) {
  // The ring takes 1.5 on each side, 3 in all: a face of 40 leaves 37 for the picture.
  const picture = size - 3;
  return (
    <View
      aria-hidden
      style={[
        styles.face,
        { width: size, height: size, borderRadius: size / 2, borderColor: ring },
      ]}
    >
      {id ? (
        <Image
          source={avatars[id - 1]}
          style={{ width: picture, height: picture, borderRadius: picture / 2 }}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  face: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    backgroundColor: '#0F1233',
    overflow: 'hidden',
  },
});
