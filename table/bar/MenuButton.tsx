/*
 * Draws a menu button of three bars whose touch area may be larger than what is seen. The caller's
 * `size` sets the drawn square, and the space that it takes in the layout stays the same.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/packages/ui/Press';
import { TABLE } from '@/table/look';

/** The smallest area that a finger hits reliably. */
const TOUCH = 44;

type MenuButtonProps = { label: string; onPress: () => void; size?: number };

export function MenuButton({ label, onPress, size = TOUCH }: MenuButtonProps) {
  // The padding widens the touch area and the equal negative margin takes that space back from the
  // layout. A size of 30 gives (44 - 30) / 2 = 7 on each side; from 44 upwards it is 0.
  const spare = Math.max(0, Math.ceil((TOUCH - size) / 2));
  return (
    <Press
      aria-label={label}
      onPress={onPress}
      role="button"
      style={{ padding: spare, margin: -spare }}
    >
      {({ pressed }) => (
        <View style={[styles.button, { width: size, height: size }, pressed && styles.pressed]}>
          {[0, 1, 2].map((bar) => (
            <View key={bar} style={styles.bar} />
          ))}
        </View>
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderWidth: 1,
    borderColor: '#FFFFFF22',
    borderRadius: 14,
    backgroundColor: '#1A2058',
  },
  pressed: { backgroundColor: '#252D70' },
  bar: { width: 18, height: 2.5, borderRadius: 2, backgroundColor: TABLE.cream },
});
