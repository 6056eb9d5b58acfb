/*
 * Draws a card for the newest round: a heading, a line describing the round and, where there is
 * one, a line of score changes. Both lines are built from the same description, so they agree on
 * the round they speak of. The component keeps no state, and its undo button does no more than
 * call onUndo.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { INK, rowOf } from '@/games/kit/ink';
import { SheetCard, SheetChip, SheetText } from '@/games/kit/notebook';
import { roundUndoable } from '@/scorebook/engine/board/undo-last';
import { describeRound } from '@/scorebook/engine/lines/describe-round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { scoreCopy } from '@/words/score/score-copy';

import { shownDeltas, shownLine } from './shown-line';

type LastRoundProps = { lang: Locale; sheet: ScoreSheet; busy: boolean; onUndo: () => void };

/** Shows the last recorded round, with a button to undo it while that is possible. */
export function LastRound({ lang, sheet, busy, onUndo }: LastRoundProps) {
  const copy = scoreCopy[lang];
  // at(-1) gives undefined for an empty list, so a sheet without rounds gets no card and no undo
  // button.
  const last = sheet.rounds.at(-1);
  if (!last) return null;
  const description = describeRound(sheet, last);
  // Can be an empty string, as after a redeal; the row is then left out below instead of being
  // drawn blank.
  const deltas = shownDeltas(sheet, description, lang);
  return (
    <SheetCard testID="last-round">
      <View style={[styles.head, rowOf(lang)]}>
        <SheetText lang={lang}>{copy.lastRound}</SheetText>
        {roundUndoable(sheet) && (
          <SheetChip
            disabled={busy}
            label={copy.undo}
            lang={lang}
            onPress={onUndo}
            testID="board-undo"
            tone={INK.coral}
          />
        )}
      </View>
      <SheetText lang={lang} size={15} testID="last-round-line" tone="cream">
        {shownLine(sheet, description, lang)}
      </SheetText>
      {deltas !== '' && (
        <SheetText lang={lang} testID="last-round-deltas">
          {deltas}
        </SheetText>
      )}
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', justifyContent: 'space-between', gap: 8 },
});
