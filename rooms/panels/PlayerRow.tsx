import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Face } from '@/rooms/score-sheets/Face';

import { Verdict, verdictInk } from './Verdict';

type PlayerRowProps = PropsWithChildren<{
  lang: Locale;
  avatarId: number;
  /**
   * Whether the player answered correctly; missing in games where answers are only more or less
   * close.
   */
  right?: boolean;
}>;

/** Shows its children beside the face of a player. */
export function PlayerRow({ lang, avatarId, right, children }: PlayerRowProps) {
  return (
    <View style={[styles.row, lineStyle(lang)]}>
      <Face id={avatarId} ring={right === undefined ? palette.line : verdictInk(right)} size={40} />
      <View style={styles.words}>{children}</View>
      {right !== undefined && <Verdict lang={lang} right={right} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: 12 },
  words: { flex: 1 },
});
