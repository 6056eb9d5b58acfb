import { type PropsWithChildren, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** How long the second half of a double tap may take. */
export const DOUBLE_TAP_MS = 300;

/** Keeps a double tap from answering the next question too, which lies under the same finger. */
export function FreshQuestion({ step, children }: PropsWithChildren<{ step: string }>) {
  const [read, setRead] = useState<string | null>(null);
  useEffect(() => {
    const timer = setTimeout(() => setRead(step), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [step]);
  return <View style={[styles.question, read !== step && styles.fresh]}>{children}</View>;
}

const styles = StyleSheet.create({
  question: { gap: 16 },
  fresh: { pointerEvents: 'none' },
});
