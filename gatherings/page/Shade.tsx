import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

/**
 * Darkens the picture behind a text. It is as high as the view with the text, and fades out above
 * it.
 */
export function Shade() {
  return (
    <LinearGradient
      colors={['#100C2B00', '#100C2BB8', '#100C2BE0', '#100C2BF5']}
      locations={[0, 0.2, 0.4, 1]}
      style={styles.shade}
    />
  );
}

const styles = StyleSheet.create({
  shade: { position: 'absolute', top: -40, left: 0, right: 0, bottom: 0 },
});
