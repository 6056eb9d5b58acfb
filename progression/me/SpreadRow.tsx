import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { lineStyle } from '@/packages/ui/text';

/**
 * Places two elements at both ends of a line. If they don't fit, the second one moves to a new
 * line.
 */
export function SpreadRow({ lang, children }: PropsWithChildren<{ lang: Locale }>) {
  return <View style={[styles.ends, lineStyle(lang)]}>{children}</View>;
}

const styles = StyleSheet.create({
  ends: {
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    rowGap: 2,
  },
});
