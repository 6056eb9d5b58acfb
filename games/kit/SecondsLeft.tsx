/*
 * Draws a countdown as a number inside a coloured ring. It runs no clock: the caller passes the
 * time that remains, and each render derives the number and the colour from it.
 */
import { StyleSheet, View } from 'react-native';

import { fonts, palette } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';

const HURRY_SECONDS = 10;

type SecondsLeftProps = { milliseconds: number; paused: boolean };

/** Shows the seconds that are left, large enough to read across the table. */
export function SecondsLeft({ milliseconds, paused }: SecondsLeftProps) {
  // Rounds up, so 1 ms still shows 1 and 0 appears only when no time is left. A negative time also
  // shows 0.
  const seconds = Math.max(0, Math.ceil(milliseconds / 1000));
  // Compares the rounded number, so the colour changes at 10,000 ms, together with the first 10.
  const colour = seconds <= HURRY_SECONDS ? palette.coral : palette.mint;
  return (
    <View role="timer" style={styles.dial}>
      <View style={[styles.ring, { borderColor: colour, opacity: paused ? 0.3 : 1 }]} />
      <Text style={styles.seconds}>{seconds}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  dial: { width: 92, height: 92, alignItems: 'center', justifyContent: 'center' },
  ring: { ...StyleSheet.absoluteFill, borderWidth: 7, borderRadius: 46 },
  seconds: { fontFamily: fonts.bold, fontSize: 36, lineHeight: 50, color: palette.cream },
});
