/*
 * Shows a finished score sheet as a heading, the XP, the places and the buttons that act on the
 * result. The outcome of the sheet gives the words of the heading, while the places come from
 * `result`, so the heading is there even when `result` is null. Keeping, undoing, sharing and
 * leaving are all left to the parent's callbacks, and their effect comes back through new props
 * such as `kept`, `busy` and `message`. The only state held here is whether the statement is open.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { GameResult } from '@/contracts/results';
import { useKeptText } from '@/games/history/use-kept-text';
import { INK } from '@/games/kit/ink';
import { ModePill, SheetAlert, SheetButton, SheetText, SheetTitle } from '@/games/kit/notebook';
import { BestPlaces, LowerPlaces } from '@/games/podium/ResultsPodium';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { icons } from '@/packages/ui/pictures';
import { SideBySide } from '@/packages/ui/SideBySide';
import { lineStyle } from '@/packages/ui/text';
import type { XpAward } from '@/progression/local-xp/queue';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { modeLine } from '@/scorebook/board/board-words';
import { Statement } from '@/scorebook/board/statement/Statement';
import { outcome } from '@/scorebook/engine/progress/outcome';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { scoreCopy } from '@/words/score/score-copy';

import { endLine, tiedNames, winnerLine } from './outcome-words';

type SheetFinishProps = {
  lang: Locale;
  /** A game that is over. */
  sheet: ScoreSheet;
  /**
   * While this is null, both lists of places are left out and sharing is disabled. Keeping does
   * not depend on it.
   */
  result: GameResult | null;
  /** Whether the history has the result. */
  kept: boolean;
  xp: XpAward | null;
  /**
   * Disables each button but the one for the statement, which changes nothing outside this screen.
   */
  busy: boolean;
  /**
   * Null means no alert. The check is for null alone, so an empty text would still show one.
   */
  message: string | null;
  /**
   * Offered only while the result is not kept and the sheet is not confirmed.
   */
  onUndoLast: () => void;
  /**
   * Offered under the same conditions as undoing, and only if the game was ended early.
   */
  onReopen: () => void;
  onKeep: () => void;
  onShare: () => void;
  onRematch: () => void;
  onExit: () => void;
};

/**
 * Shows who has won, and lets the players keep or share the result, undo the last round or play
 * again.
 */
export function SheetFinish(props: SheetFinishProps) {
  const { lang, sheet, result, xp, busy, message } = props;
  const copy = scoreCopy[lang];
  // Starts closed. The statement is mounted only while this is true, so closing it also drops any
  // state inside it.
  const [isExplained, setIsExplained] = useState(false);

  return (
    <View style={styles.screen} testID="sheet-finish">
      <SideBySide gap={14} lang={lang}>
        <>
          <Heading lang={lang} sheet={sheet} />
          <XpEarned lang={lang} result={xp} />
          {result && (
            <BestPlaces
              heading={false}
              lang={lang}
              players={result.players}
              teamNames={result.table?.teamNames}
            />
          )}
        </>
        <>
          {message !== null && <SheetAlert lang={lang}>{message}</SheetAlert>}
          <KeepArea {...props} />
          {/* Above the button, many players would push it off a phone's screen. */}
          {result && <LowerPlaces lang={lang} players={result.players} />}
          <SheetButton
            disabled={busy || !result}
            icon="ui-share"
            kind="secondary"
            label={copy.share}
            lang={lang}
            onPress={props.onShare}
            testID="finish-share"
          />
          <SheetButton
            compact
            kind="secondary"
            label={isExplained ? copy.statementHide : copy.statement}
            lang={lang}
            onPress={() => setIsExplained(!isExplained)}
            testID="finish-statement"
          />
          {isExplained && <Statement lang={lang} sheet={sheet} />}
          <SheetButton
            disabled={busy}
            kind="secondary"
            label={copy.rematch}
            lang={lang}
            onPress={props.onRematch}
            testID="finish-rematch"
          />
          <SheetButton
            compact
            disabled={busy}
            kind="quiet"
            label={copy.back}
            lang={lang}
            onPress={props.onExit}
            testID="finish-exit"
          />
        </>
      </SideBySide>
    </View>
  );
}

function Heading({ lang, sheet }: Pick<SheetFinishProps, 'lang' | 'sheet'>) {
  // Worked out once and given to all three lines below the trophy, so that they describe the same
  // outcome.
  const end = outcome(sheet);
  // Null unless single players share the first place. If seats 0 and 2 tie, the title shows the
  // general words for a tie and this line names both players. In a team game, a tie leaves only
  // the title.
  const tied = tiedNames(sheet, end, lang);
  // Null when the game ended neither early nor with all contracts, and its rules have no target or
  // a target of zero. A game ended early after four rounds, three of them scored, is given the
  // number 3.
  const reason = endLine(sheet, end, lang);
  return (
    <View style={styles.heading}>
      <View style={[styles.mode, lineStyle(lang)]}>
        <Image source={icons['ui-trophy']} style={styles.trophy} />
        <ModePill
          text={modeLine(sheet, lang)}
          tone={sheet.mode === 'teams' ? INK.coralSoft : INK.mint}
        />
      </View>
      <View testID="finish-heading">
        <SheetTitle center lang={lang} size={24}>
          {winnerLine(sheet, end, lang)}
        </SheetTitle>
      </View>
      {tied !== null && (
        <SheetText center lang={lang} size={17} testID="finish-tied" tone="cream">
          {tied}
        </SheetText>
      )}
      {reason !== null && (
        <SheetText center lang={lang} size={15} testID="finish-sub">
          {reason}
        </SheetText>
      )}
    </View>
  );
}

/** Lets the players keep the result. Until they do, they can still undo the last round. */
function KeepArea(props: SheetFinishProps) {
  const { lang, sheet, kept, busy, onKeep, onUndoLast, onReopen } = props;
  const copy = scoreCopy[lang];
  // Must stay above the early return: `kept` can turn true while this is mounted, and React needs
  // the same hooks in the same order on every render.
  const keptText = useKeptText(lang, copy.kept);
  // The confirmation takes the place of all the buttons here, so a kept result can no longer be
  // undone or reopened from this screen.
  if (kept) {
    return (
      <LiveRegion answer>
        <SheetText center lang={lang} size={15} testID="finish-kept" tone="mint">
          {keptText}
        </SheetText>
      </LiveRegion>
    );
  }
  // A confirmed sheet that is not kept yet still gets the button to keep it, but none of those
  // that change its rounds.
  const isOpen = sheet.status !== 'confirmed';
  return (
    <>
      <SheetButton
        disabled={busy}
        icon="ui-trophy"
        label={copy.keep}
        lang={lang}
        onPress={onKeep}
        testID="finish-keep"
      />
      {isOpen && (
        <SheetButton
          compact
          disabled={busy}
          kind="quiet"
          label={copy.undoLast}
          lang={lang}
          onPress={onUndoLast}
          testID="finish-undo"
        />
      )}
      {isOpen && sheet.endedEarly && (
        <SheetButton
          compact
          disabled={busy}
          kind="quiet"
          label={copy.reopen}
          lang={lang}
          onPress={onReopen}
          testID="finish-reopen"
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  screen: { gap: 14 },
  heading: { alignItems: 'center', gap: 6 },
  mode: { alignItems: 'center', gap: 10 },
  trophy: { width: 40, height: 40 },
});
