import { StyleSheet, View } from 'react-native';

import { alignOf, font, INK, rowOf } from '@/games/kit/ink';
import { SheetChip, SheetText } from '@/games/kit/notebook';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { Text } from '@/packages/ui/text-views';
import { isScored } from '@/scorebook/engine/round';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import type { SheetBoardProps } from './board-props';
import { UndoneLine } from './UndoneLine';

/** How many undone rounds are drawn, so that they do not push the others off a phone's screen. */
const MOST_LINES = 5;

type UndoneRoundsProps = Pick<SheetBoardProps, 'lang' | 'sheet' | 'undone' | 'busy' | 'onRedo'>;

/** Shows the undone rounds, struck out as on paper, with a button that puts the first one back. */
export function UndoneRounds({ lang, sheet, undone, busy, onRedo }: UndoneRoundsProps) {
  const copy = scoreCopy[lang];
  const [next] = undone;
  const lines = undone.slice(0, MOST_LINES).map((one) => (
    // The one that is put back or written anew next can be read as a whole.
    <UndoneLine key={one.round.id} lang={lang} sheet={sheet} short={one !== next} undone={one} />
  ));
  // A redeal has no number that a title could name, so its line stands in place of the title.
  const hasTitle = isScored(next.round);
  return (
    <LiveRegion answer style={styles.frame} testID="undo-snackbar">
      <View style={[styles.head, rowOf(lang)]}>
        <View style={styles.text}>
          {hasTitle ? (
            <SheetText lang={lang} size={15} tone="cream">
              {fill(copy.undone, { n: next.number })}
            </SheetText>
          ) : (
            lines[0]
          )}
        </View>
        <SheetChip
          disabled={busy}
          label={copy.redo}
          lang={lang}
          onPress={onRedo}
          testID="undo-redo"
          tone={INK.gold}
        />
      </View>
      {hasTitle ? lines : lines.slice(1)}
      {undone.length > MOST_LINES && <Text style={[font.text, alignOf(lang), styles.more]}>…</Text>}
    </LiveRegion>
  );
}

const styles = StyleSheet.create({
  frame: {
    gap: 4,
    padding: 10,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: `${INK.gold}88`,
    backgroundColor: INK.panel,
  },
  head: { alignItems: 'center', gap: 10 },
  text: { flex: 1 },
  more: { fontSize: 13, lineHeight: 21, color: INK.faint },
});
