import { StyleSheet, View } from 'react-native';

import { Avatar } from '@/packages/ui/Avatar';
import { hues } from '@/packages/ui/palette';

type FaceProps = {
  /** An avatar's number, from 1; an empty chair has none. */
  id?: number;
  size: number;
  ring: string;
};

/** A player as a small round picture. */
export function Face({ id, size, ring }: FaceProps) {
  return (
    <View
      aria-hidden
      style={[
        styles.face,
        { width: size, height: size, borderRadius: size / 2, borderColor: ring },
      ]}
    >
      <Avatar id={id} size={size - 3} />
    </View>
  );
}

const styles = StyleSheet.create({
  face: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    backgroundColor: hues.midnight,
    overflow: 'hidden',
  },
});
