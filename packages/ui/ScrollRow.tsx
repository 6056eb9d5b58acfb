import { type ComponentProps, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { isRtl, lineStyle } from './text';

type ScrollRowProps = ComponentProps<typeof ScrollView> & { lang: Locale };

/** A row that scrolls if there is not enough space for everything in it. */
export function ScrollRow({ lang, contentContainerStyle, ...props }: ScrollRowProps) {
  const row = useRef<ScrollView>(null);
  // A scroll view always opens at its left end, but an Arabic row begins at the right.
  const openAtStart = () => {
    if (isRtl(lang)) row.current?.scrollToEnd({ animated: false });
  };
  return (
    <ScrollView
      {...props}
      contentContainerStyle={[styles.row, lineStyle(lang), contentContainerStyle]}
      horizontal
      onContentSizeChange={openAtStart}
      ref={row}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
    />
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  row: { flexGrow: 1 },
});
