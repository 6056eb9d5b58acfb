/*
 * A pill-shaped button that opens and closes a score sheet. It holds no state of its own: the
 * caller passes `open` and changes it in `onToggle`.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';

import { recordCopy } from './copy';

type RecordToggleProps = { open: boolean; onToggle: () => void; lang: Locale; testID?: string };

/**
 * The visible title stays the same in both states and only the arrow turns. The spoken label names
 * what a press will do, and `aria-expanded` tells the present state.
 */
export function RecordToggle({ open, onToggle, lang, testID }: RecordToggleProps) {
  const { sheet, show, hide } = recordCopy[lang];
  const rtl = isRtl(lang);
  return (
    <Press
      aria-expanded={open}
      aria-label={open ? hide : show}
      onPress={onToggle}
      role="button"
      style={({ pressed }) => [styles.pill, lineStyle(rtl), pressed && styles.pressed]}
      testID={testID}
    >
      <Text style={styles.text}>{withDirectionMark(sheet, rtl)}</Text>
      <Text style={styles.text}>{open ? '▴' : '▾'}</Text>
    </Press>
  );
}

/**
 * A radius of 22 is half the minimum height of 44, which makes the ends fully round.
 */
const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 18,
    borderWidth: 1,
    borderColor: `${TABLE.mint}66`,
    borderRadius: 22,
    backgroundColor: `${hues.midnight}CC`,
  },
  pressed: { opacity: 0.7 },
  text: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: TABLE.cream },
});
