import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Note, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

type FoldedRowProps = {
  lang: Locale;
  picture: ReactNode;
  title: ReactNode;
  hint?: string;
  /** What screen readers speak in place of the texts. */
  label?: string;
  /** Missing if there is nothing to open. */
  onPress?: () => void;
};

/**
 * Shows a part of the page that is no longer important as a single row. With `onPress`, a tap opens
 * it.
 */
export function FoldedRow({ lang, picture, title, hint, label, onPress }: FoldedRowProps) {
  const style = [ui.row, lineStyle(lang), styles.row];
  const content = (
    <>
      {picture}
      <View style={styles.rest}>
        <Text style={[styles.title, textStyle(lang)]}>{title}</Text>
        {hint !== undefined && <Note lang={lang}>{hint}</Note>}
      </View>
      {onPress && (
        <Text aria-hidden style={styles.chevron}>
          {isRtl(lang) ? '‹' : '›'}
        </Text>
      )}
    </>
  );
  return onPress ? (
    <Press aria-label={label} onPress={onPress} role="button" style={style}>
      {content}
    </Press>
  ) : (
    <View accessible aria-label={label} style={style}>
      {content}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 64,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  rest: { flex: 1 },
  title: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 24, color: palette.cream },
  chevron: { fontFamily: fonts.bold, fontSize: 22, color: palette.mint },
});
