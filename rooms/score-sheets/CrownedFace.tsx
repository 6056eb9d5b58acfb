/*
 * Stacks a crown above a gold-ringed face; the box behind the face is rounded by half the face's
 * size, so that its glow follows the circle instead of a square.
 */
import { StyleSheet, View } from 'react-native';

import { TABLE } from '@/table/look';
import { Crown } from '@/table/seat/Crown';

import { Face } from './Face';

/** The winner of a game. */
export function CrownedFace({ id, size = 64 }: { id?: number; size?: number }) {
  return (
    <View style={styles.winner}>
      <Crown size={26} />
      <View style={[styles.glow, { borderRadius: size / 2 }]}>
        <Face id={id} ring={TABLE.gold} size={size} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  winner: { alignItems: 'center', gap: 2 },
  glow: { boxShadow: `0 0 18px ${TABLE.gold}88` },
});
