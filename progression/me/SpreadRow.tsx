import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { direction } from '@/progression/kit/looks';

/** Two things on one line, each at its own end; what does not fit goes to a second line. */
export function SpreadRow({ lang, children }: PropsWithChildren<{ lang: Locale }>) {
  return <View style={[styles.ends, direction(lang).row]}>{children}</View>;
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
