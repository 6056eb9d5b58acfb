/*
 * Draws the undo notice from its props alone: the caller decides when it is mounted, supplies the
 * number for the wording and does the redo itself in onRedo.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { INK, rowOf } from '@/games/kit/ink';
import { SheetChip, SheetText } from '@/games/kit/notebook';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

/**
 * While busy is true the button is disabled, so onRedo cannot be pressed again.
 */
type UndoNoticeRowProps = { lang: Locale; number: number; busy: boolean; onRedo: () => void };

/** Says that a round was undone, with a button that puts it back. */
export function UndoNoticeRow({ lang, number, busy, onRedo }: UndoNoticeRowProps) {
  const copy = scoreCopy[lang];
  return (
    <LiveRegion answer style={[styles.row, rowOf(lang)]} testID="undo-snackbar">
      <View style={styles.text}>
        <SheetText lang={lang} size={15} tone="cream">
          {fill(copy.undone, { n: number })}
        </SheetText>
      </View>
      <SheetChip
        disabled={busy}
        label={copy.redo}
        lang={lang}
        onPress={onRedo}
        testID="undo-redo"
        tone={INK.gold}
      />
    </LiveRegion>
  );
}

/**
 * The 88 after INK.gold is an opacity of about 53% and needs a six-digit hex colour before it. The
 * text takes the free width beside the button.
 */
const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: `${INK.gold}88`,
    backgroundColor: INK.panel,
  },
  text: { flex: 1 },
});
