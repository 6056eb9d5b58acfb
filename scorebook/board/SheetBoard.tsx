/*
 * Lays out a game in progress and passes taps on to the handlers in its props; it does not change
 * the sheet itself. Which panel is open is decided by the parent through panel and onPanel, while
 * the open log row is kept here. The first render leaves out the costly parts, which a deferred
 * flag adds right afterwards. An effect moves the keyboard to the main button as soon as nothing
 * is being saved.
 */
import { useDeferredValue, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { INK, rowOf } from '@/games/kit/ink';
import { ModePill, SheetAlert, SheetButton, SheetText, SheetTitle } from '@/games/kit/notebook';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { moveKeyboardInto } from '@/platform/kept-focus';
import { roundUndoable } from '@/scorebook/engine/board/undo-last';
import { isScored } from '@/scorebook/engine/round';
import { scoreCopy } from '@/words/score/score-copy';

import type { SheetBoardProps } from './board-props';
import { entryLabel, modeLine } from './board-words';
import { LastRound } from './LastRound';
import { SheetLog } from './log/SheetLog';
import { BoardMenu } from './menu/BoardMenu';
import { Progress } from './Progress';
import { Standings } from './Standings';
import { Statement } from './statement/Statement';
import { UndoneRounds } from './UndoneRounds';

/** The board of a game in progress: the standings, the log of rounds and what can be done next. */
export function SheetBoard(props: SheetBoardProps) {
  const { lang, sheet, busy, panel, onPanel, message, undone } = props;
  const copy = scoreCopy[lang];
  // The id of the round whose details are open in the log, or null; a single id means at most one
  // is open.
  const [openRow, setOpenRow] = useState<string | null>(null);
  // The second half of a double tap would close the round again.
  useTapGuard('repeat', openRow);
  // False at first, so that the board opens quickly: the older rounds of a long log are drawn right
  // afterwards.
  const whole = useDeferredValue(true, false);
  // When the board appears, the keyboard goes on at its main button: the first one, "Back", would
  // leave the game. The main button is disabled until the round or the new game has been stored.
  const hasLed = useRef(false);
  // Runs on mount and whenever busy changes, but acts once. If the board appears while busy, it
  // waits for the first change to false. The ref is set so that later saves, which turn busy on
  // and off again, do not pull the keyboard away from where the player has moved it. 'next-round'
  // must match the id of the view around the main button.
  useEffect(() => {
    if (busy || hasLed.current) return;
    hasLed.current = true;
    moveKeyboardInto('next-round');
  }, [busy]);
  // The king picker uses the same panel value but is not a menu page. While it is open the menu
  // counts as closed, so the menu button opens the menu in its place.
  const menuPage = panel === 'king' ? null : panel;
  // Built once and placed in one of two spots: directly below an open menu page, where the player
  // is looking, or otherwise just above the main button.
  const alert = message !== null && (
    <View testID="board-message">
      <SheetAlert lang={lang}>{message}</SheetAlert>
    </View>
  );

  return (
    <View style={styles.board}>
      <View style={[styles.header, rowOf(lang)]}>
        <SheetButton
          compact
          kind="quiet"
          label={copy.back}
          lang={lang}
          onPress={props.onBack}
          testID="board-back"
        />
        <View style={styles.titles}>
          <SheetTitle center lang={lang} size={20}>
            {copy.title}
          </SheetTitle>
          <View testID="board-mode">
            <ModePill text={modeLine(sheet, lang)} tone={sheet.teams ? INK.coralSoft : INK.mint} />
          </View>
        </View>
        <SheetButton
          compact
          a11y={copy.more}
          kind="quiet"
          label="⋯"
          lang={lang}
          onPress={() => onPanel(menuPage ? null : 'menu')}
          testID="board-menu"
        />
      </View>
      {props.unsaved && (
        <View style={styles.unsaved} testID="unsaved-banner">
          <SheetText center lang={lang} tone="coral">
            {copy.unsaved}
          </SheetText>
        </View>
      )}
      {menuPage && <BoardMenu {...props} menu={menuPage} setMenu={onPanel} />}
      {menuPage && alert}
      <Standings lang={lang} sheet={sheet} />
      <Progress {...props} />
      {!menuPage && alert}
      <View id="next-round">
        <SheetButton
          disabled={busy}
          icon="ui-cards"
          label={entryLabel(sheet, lang)}
          lang={lang}
          onPress={props.onRecord}
          testID="board-record"
        />
      </View>
      {undone.length > 0 && <UndoneRounds {...props} />}
      <LastRound busy={busy} lang={lang} onUndo={props.onUndo} sheet={sheet} />
      <SheetLog
        busy={busy}
        canDelete={roundUndoable(sheet)}
        lang={lang}
        onDeleteLast={() => {
          // Without this, openRow would keep the id of a round that is no longer in the log.
          setOpenRow(null);
          props.onUndo();
        }}
        onEdit={(id) => {
          setOpenRow(null);
          props.onEdit(id);
        }}
        onOpen={setOpenRow}
        open={openRow}
        sheet={sheet}
        showAll={whole}
      />
      {whole && sheet.rounds.some(isScored) && <Breakdown lang={lang} sheet={sheet} />}
    </View>
  );
}

/**
 * Starts hidden and keeps its own switch, so the statement is not built until asked for. The board
 * mounts it only when some round has a score; if undoing removes the last such round, the switch
 * is lost and it comes back hidden.
 */
function Breakdown({ lang, sheet }: Pick<SheetBoardProps, 'lang' | 'sheet'>) {
  const copy = scoreCopy[lang];
  const [isShown, setIsShown] = useState(false);
  return (
    <>
      <SheetButton
        compact
        kind="secondary"
        label={isShown ? copy.statementHide : copy.statement}
        lang={lang}
        onPress={() => setIsShown(!isShown)}
        testID="board-statement"
      />
      {isShown && <Statement lang={lang} sheet={sheet} />}
    </>
  );
}

const styles = StyleSheet.create({
  board: { gap: 14 },
  header: { alignItems: 'center', gap: 8 },
  titles: { flex: 1, minWidth: 0, gap: 2 },
  unsaved: {
    padding: 8,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: INK.coral,
  },
});
