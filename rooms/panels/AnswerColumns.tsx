import { Children, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { lineStyle } from '@/packages/ui/text';
import { useWideWindow } from '@/packages/ui/use-wide-window';

/**
 * Puts the players' answers into two columns in a wide window, so that the host's next button below
 * them is in sight.
 */
export function AnswerColumns({ lang, children }: PropsWithChildren<{ lang: Locale }>) {
  if (!useWideWindow()) return children;
  return (
    <View style={[styles.columns, lineStyle(lang)]}>
      {Children.map(children, (answer) => answer && <View style={styles.answer}>{answer}</View>)}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
  answer: { width: '48.5%' },
});
