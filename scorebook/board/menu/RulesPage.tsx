/*
 * Shows the rules of the sheet either in an editor or as a plain list with a lock, depending on
 * whether play has been recorded. The choice is made again on each render from the sheet alone, so
 * the page turns from one form to the other as soon as the sheet changes.
 */
import { Image, StyleSheet, View } from 'react-native';

import { rowOf } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { icons } from '@/packages/ui/pictures';
import type { BoardMenuProps } from '@/scorebook/board/board-props';
import { rulesLines } from '@/scorebook/setup/rules-lines';
import { RulesEditor } from '@/scorebook/setup/RulesEditor';
import { scoreCopy } from '@/words/score/score-copy';

/** The house rules, which can be changed until the first round or its bids are recorded. */
export function RulesPage({ lang, sheet, busy, onSetRules, setMenu }: BoardMenuProps) {
  const copy = scoreCopy[lang];
  const { game, mode, rules } = sheet;
  // What the closing button has in common in both forms; each form adds its own `kind` and
  // `testID`.
  const close = { compact: true, label: copy.close, lang, onPress: () => setMenu(null) };

  // Both conditions are needed: recorded bids can be pending while the list of rounds is still
  // empty. Any entry in `rounds` locks the rules, whether or not it is scored, unlike the menu's
  // test for ending early.
  if (sheet.rounds.length === 0 && !sheet.pending) {
    return (
      <View style={styles.page} testID="menu-rules">
        <SheetTitle lang={lang}>{copy.rulesMenu}</SheetTitle>
        <SheetText lang={lang} testID="rules-open">
          {copy.rulesUntilFirst}
        </SheetText>
        <RulesEditor
          disabled={busy}
          game={game}
          lang={lang}
          mode={mode}
          onRules={onSetRules}
          rules={rules}
        />
        <SheetButton {...close} kind="secondary" testID="rules-done" />
      </View>
    );
  }
  // From here on the rules are read-only. Each line's text is also its React key, so the lines
  // must differ from one another.
  return (
    <SheetCard testID="menu-rules">
      <View style={[styles.head, rowOf(lang)]}>
        <Image source={icons['ui-lock']} style={styles.lock} />
        <SheetTitle lang={lang}>{copy.rulesMenu}</SheetTitle>
      </View>
      {rulesLines(game, mode, rules, lang).map((line) => (
        <SheetText key={line} lang={lang} size={15} tone="cream">
          {line}
        </SheetText>
      ))}
      <SheetText lang={lang} testID="rules-locked">
        {copy.rulesLocked}
      </SheetText>
      <SheetButton {...close} kind="quiet" testID="rules-close" />
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  head: { alignItems: 'center', gap: 8 },
  lock: { width: 28, height: 28 },
});
