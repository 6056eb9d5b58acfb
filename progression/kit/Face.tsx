/*
 * Draws a round portrait in layers: a gradient disc of the full size, then a smaller circle
 * centred on it, so that the uncovered edge shows as a ring. The circle holds the avatar picture
 * if there is an index, and otherwise the first character of the trimmed name.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { Avatar } from '@/packages/ui/Avatar';
import { hues } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';

import { C, FONT } from './looks';
import { shade } from './shade';

type FaceProps = {
  /** The index of one of the 42 avatars. Without one, the first letter of the name is shown. */
  avatar?: number | null;
  name: string;
  size: number;
  ring?: string;
};

/**
 * Avatar 0 counts as an avatar, because only null and undefined fall back to the letter.
 * `Array.from` splits by code point, so an emoji such as 🎲 is not cut in half, and a blank name
 * gives “؟”.
 */
export function Face({ avatar, name, size, ring = C.mint }: FaceProps) {
  // Leaves a ring 3 wide on each side: a size of 30 gives a circle of 24 and a letter of
  // round(9.6) = 10.
  const inner = size - 6;
  const circle = { width: inner, height: inner, borderRadius: inner / 2 };
  return (
    <View style={[styles.face, { width: size, height: size, borderRadius: size / 2 }]}>
      <LinearGradient
        colors={[shade(ring, '#FFFFFF', 0.4), ring, shade(ring, '#000000', 0.4)]}
        locations={[0, 0.45, 1]}
        style={[StyleSheet.absoluteFill, { borderRadius: size / 2 }]}
      />
      {avatar != null ? (
        <Avatar index={avatar} size={inner} style={styles.picture} />
      ) : (
        <View style={[styles.blank, circle]}>
          <Text style={[styles.letter, { fontSize: Math.round(inner * 0.4) }]}>
            {Array.from(name.trim())[0] ?? '؟'}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  face: { alignItems: 'center', justifyContent: 'center', boxShadow: '0 6px 14px #00000088' },
  picture: { backgroundColor: hues.twilight },
  blank: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#252B66' },
  letter: { fontFamily: FONT.display, color: C.cream },
});
