/*
 * Draws one side as a row of faces, name, optional extras from the caller and score. The side's
 * own flag for winning sets the look of faces, name and score together, so nothing here compares
 * points.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf } from '@/games/kit/ink';
import { shownTeamName } from '@/packages/ui/names';
import { nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { Score } from '@/scorebook/number/Score';

import type { SheetSide } from './side';
import { SideFaces } from './SideFaces';

type SideLineProps = { lang: Locale; side: SheetSide; children?: ReactNode };

/** A side of a game with its points. */
export function SideLine({ lang, side, children }: SideLineProps) {
  // Before the first round no side has won, so all lines of such a game are muted.
  const { label, faces, score, won } = side;
  return (
    <View style={[styles.line, rowOf(lang)]}>
      <SideFaces faces={faces} lang={lang} lit={won} />
      <Text
        {...nameFit}
        style={[font.strong, nameStyle(lang), styles.label, !won && { color: INK.muted }]}
      >
        {shownTeamName(label, lang)}
      </Text>
      {children}
      <Score color={won ? INK.gold : INK.muted} signed size={16} value={score} />
    </View>
  );
}

/**
 * The label takes the spare width, which pushes the extras and the score to the far end.
 */
const styles = StyleSheet.create({
  line: { alignItems: 'center', gap: 8 },
  label: { flex: 1, fontSize: 14, lineHeight: 22 },
});
