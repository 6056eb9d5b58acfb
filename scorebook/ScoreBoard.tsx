/*
 * Draws the score book and connects it to ScoreBook, which holds the state and carries out the
 * actions. ScoreBoard creates one book, opens and closes it with the component, and passes on the
 * language, the owner and presses of the back key. Changes come back through useObservable;
 * CurrentView then picks the view by its kind, and the buttons call the book or its roundEditor.
 * Scrolling and the pauses after a tap follow from the same state, so the views need not ask for
 * them.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Gathering } from '@/contracts/gathering';
import type { Locale } from '@/contracts/locales';
import { tryResultShareData } from '@/contracts/share-data';
import { openGameHistory } from '@/games/history/game-history';
import { SheetAlert, SheetButton, SheetText } from '@/games/kit/notebook';
import { ShareCardSheet } from '@/games/share/ShareCardSheet';
import type { GatheringScoreContext } from '@/gatherings/context';
import { peopleAmong } from '@/gatherings/rules/people-among';
import { joinNames } from '@/packages/ui/names';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { useObservable } from '@/platform/observable';
import { randomUuid } from '@/platform/random-uuid';
import type { XpAward } from '@/progression/local-xp/queue';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { SheetBoard } from './board/SheetBoard';
import { UndoneLine } from './board/UndoneLine';
import { checkRound } from './controller/check-round';
import { entryBack } from './controller/entry-back';
import { type Owner, ownerAt } from './controller/fit-players';
import { LeaveRoundCard, LeaveUnsavedCard } from './controller/LeaveCards';
import { problemText } from './controller/problem';
import { ScoreBook } from './controller/score-book';
import { scrollKey } from './controller/scroll-key';
import type { ScoreBookPorts } from './controller/sheet-keeper';
import { type EntryView, isUnsaved, type ScoreBookState } from './controller/state';
import { StoreErrorCard } from './controller/StoreErrorCard';
import { teamLabel } from './engine/lines/roster';
import { undoneRounds } from './engine/pile';
import { isScored } from './engine/round';
import { scoreSheetResult } from './engine/storage/result';
import { openScoreSheetDeviceStore } from './engine/storage/sheets';
import { RoundEntry } from './entry/RoundEntry';
import { sheetEvenings } from './evening/sheet-evenings';
import { useEvening } from './evening/use-evening';
import { SheetFinish } from './finish/SheetFinish';
import { SheetSetup } from './setup/SheetSetup';
import { openGames } from './sheets/open-games';
import { recentSheets } from './sheets/recent-sheets';

type ScoreBoardProps = {
  lang: Locale;
  /** Counts the presses of the phone's back key in the score book. */
  backRequest: number;
  /**
   * Called whenever the scroll key changes, and once when the score book first appears.
   */
  onScrollTop: () => void;
  context: GatheringScoreContext | null;
  me: Owner;
  onExit: () => void;
};

/**
 * What the book needs from outside is handed in here. The clock and the id maker are passed as
 * functions, so that the book gets a fresh value at each call.
 */
const ports: ScoreBookPorts = {
  openStore: openScoreSheetDeviceStore,
  openHistory: openGameHistory,
  evenings: sheetEvenings,
  now: Date.now,
  uuid: randomUuid,
};

/** Keeps the score of games that are played off the phone, mostly with real cards. */
export function ScoreBoard(props: ScoreBoardProps) {
  const { lang, backRequest, onScrollTop, context, me, onExit } = props;
  // The initializer keeps one book for as long as the component is mounted. A new language reaches
  // it through an effect below, but the gathering code and the first count of back presses are
  // read only here.
  const [book] = useState(
    () => new ScoreBook(ports, { lang, gathering: context?.code ?? null, backRequest }),
  );
  const state = useObservable(book);
  const evening = useEvening(context?.code ?? null);

  // Effects run in the order in which they are written, so on mount the book is opened before it
  // gets the language, the owner and the back count.
  useEffect(() => {
    book.open();
    return () => book.close();
  }, [book]);
  // The result of the call is also the result of the effect, so setLanguage must not return a
  // function: React would run it as clean-up. The same goes for setOwner below.
  useEffect(() => book.setLanguage(lang), [book, lang]);
  // Runs again when evening or me is a new object, even with the same contents, so the book has to
  // bear being told the same owner twice.
  useEffect(() => book.setOwner(ownerAt(evening, me)), [book, evening, me]);

  // An effect event sees the latest onExit without depending on it. If onExit were a dependency, a
  // parent that passes a new function on each render would cause the same press to be handled
  // again.
  const answerBack = useEffectEvent(() => book.handleBackKey(backRequest, onExit));
  // Also runs on mount, with the count that the book was created with.
  useEffect(() => answerBack(), [backRequest]);

  const { sheet, panel } = state;
  // The second argument is true only when there is a sheet and its status is no longer “playing”;
  // without a sheet it is null.
  const xp = useLocalXp('scoreboard', sheet && sheet.status !== 'playing', {
    gameId: sheet?.id,
    startedAt: sheet ? Date.parse(sheet.createdAt) : undefined,
  });

  // Stands for the place in the score book. The page scrolls when this value changes and not on
  // every render, so typing points leaves the page where it is.
  const place = scrollKey(state);
  const scrollToTop = useEffectEvent(onScrollTop);
  useEffect(() => scrollToTop(), [place]);
  // Even a slow double tap would answer the next question before anybody has read it.
  useTapGuard('skip', place);
  // Where a round is opened or recorded, the next view may record or undo another one.
  useTapGuard('harm', state.view.kind);
  // Where the last round was recorded, the result can be kept or that round undone.
  useTapGuard('harm', sheet?.status === 'ended');
  // The button that opens the menu also closes it.
  useTapGuard('repeat', panel);
  // “Undo” and “Put it back” make way for each other.
  useTapGuard('harm', sheet && undoneRounds(sheet).length > 0 ? 'some' : 'none');

  return (
    <View style={styles.column} testID="score-sheet">
      <CurrentView {...props} book={book} evening={evening} state={state} xp={xp} />
    </View>
  );
}

/**
 * The views get the props of ScoreBoard as well, since they need the language and the way out.
 */
type ViewProps = ScoreBoardProps & {
  book: ScoreBook;
  state: ScoreBookState;
  /** The gathering at which a new game is played, if it is known. */
  evening: Gathering | null;
  xp: XpAward | null;
};

function CurrentView(props: ViewProps) {
  const { lang, onExit, book, state } = props;
  const { view, sheet, busy } = state;
  // The kind of the view decides alone, except for “play”, where the status of the sheet matters
  // too.
  switch (view.kind) {
    case 'loading':
      return (
        <SheetText center lang={lang} size={16}>
          {scoreCopy[lang].loading}
        </SheetText>
      );
    case 'error':
      return (
        <StoreErrorCard
          busy={busy}
          error={view.error}
          lang={lang}
          onExit={onExit}
          onPlayUnsaved={() => book.playUnsaved()}
          onRetry={() => book.load()}
          onStartFresh={() => void book.startFresh()}
        />
      );
    case 'leaveUnsaved':
      return (
        <LeaveUnsavedCard
          lang={lang}
          onLeave={() => book.startSetup()}
          onStay={() => book.backToBoard()}
        />
      );
    case 'setup':
      return <Setup {...props} />;
    case 'entry':
      return <Entry {...props} view={view} />;
    // One kind serves two views: the board while the sheet is being played, and the finish
    // afterwards. Without a sheet it is Finish, which then draws nothing.
    case 'play':
      return sheet?.status === 'playing' ? <Board {...props} /> : <Finish {...props} />;
  }
}

/**
 * Stays null when there is no problem, so that the views show no message.
 */
const messageOf = ({ problem }: ScoreBookState, lang: Locale): string | null =>
  problem && problemText(problem, lang);

function Setup({ lang, context, evening, onExit, book, state }: ViewProps) {
  const copy = scoreCopy[lang];
  // Here last is what a rematch is offered for, open holds the games that can be resumed, and
  // history supplies the recent ones.
  const { setup, last, open, history, busy, unsaved } = state;
  // A big party has hundreds of names, which would hold up each letter that is typed.
  const people = useMemo(() => evening && peopleAmong(evening.guests), [evening]);
  // Names to choose from come from the gathering once it is known, before that from the context,
  // and otherwise the list is empty. While the state is marked unsaved, no open games are offered.
  // The rematch button belongs to the first step only, where a game is chosen.
  return (
    <>
      {setup.step === 'game' && last && (
        <SheetButton
          disabled={busy}
          icon="ui-people"
          kind="secondary"
          label={copy.rematch}
          lang={lang}
          onPress={() => void book.rematch()}
          testID="setup-rematch"
        />
      )}
      <SheetSetup
        busy={busy}
        error={messageOf(state, lang)}
        fromGathering={context !== null}
        guests={people ?? context?.guests ?? []}
        lang={lang}
        onBack={() => book.back(onExit)}
        onChange={(next) => book.changeSetup(next)}
        onDelete={(id) => void book.discard(id)}
        onPlay={() => void book.play()}
        onResume={(id) => book.resume(id)}
        open={unsaved ? [] : openGames(open, (sheet, team) => teamLabel(sheet, team, lang))}
        recent={recentSheets(history, (names) => joinNames(names, lang))}
        setup={setup}
        unreadable={state.unreadable}
      />
      {isUnsaved(state) && <SheetAlert lang={lang}>{copy.unsaved}</SheetAlert>}
    </>
  );
}

function Entry({ lang, book, state, view }: ViewProps & { view: EntryView }) {
  const { sheet, entry, busy } = state;
  const { roundEditor } = book;
  // The view can say “entry” only usefully with both a sheet and a round in progress; without
  // either, nothing is drawn.
  if (!sheet || !entry) return null;
  // editing is the recorded round that is being corrected, or null for a new one. leaving tells
  // whether the player still has to confirm going back.
  const { editing, leaving } = view;
  // Checked on every render, so the preview and the refusal follow each change to the entry. A
  // correction passes the id of its round, and a new round passes null.
  const { preview, refusal } = checkRound(sheet, entry, editing?.id ?? null);
  // Finds the first undone round that was scored, as that is the one a new round replaces; undone
  // rounds that are not scored are passed over. A correction replaces none of them.
  const replaced = editing ? undefined : undoneRounds(sheet).find(({ round }) => isScored(round));
  // The card for leaving offers to clear the list only if entryBack finds something to go back to.
  // Below, a refusal from the check takes precedence over a problem that the book reports, since
  // there is room for only one message.
  return (
    <>
      {leaving && (
        <LeaveRoundCard
          isEditing={editing !== null}
          lang={lang}
          onClear={entryBack(sheet, entry, editing !== null) && (() => roundEditor.clearList())}
          onLeave={() => roundEditor.leave(true)}
          onStay={() => roundEditor.stay()}
          unsaved={isUnsaved(state)}
        />
      )}
      <RoundEntry
        busy={busy}
        editing={editing?.number ?? null}
        entry={entry}
        lang={lang}
        onAction={(action) => roundEditor.act(action)}
        onBack={() => roundEditor.back()}
        onBids={(bids) => void roundEditor.saveBids(bids)}
        onRecord={() => void roundEditor.record()}
        onRedeal={(reason, bids) => void roundEditor.redeal(reason, bids)}
        preview={preview}
        refusal={refusal ? problemText(refusal, lang) : messageOf(state, lang)}
        sheet={sheet}
      />
      {replaced && (
        <View testID="entry-replaced">
          <SheetText lang={lang}>{fill(scoreCopy[lang].undone, { n: replaced.number })}</SheetText>
          <UndoneLine lang={lang} sheet={sheet} undone={replaced} />
        </View>
      )}
    </>
  );
}

function Board({ lang, book, state }: ViewProps) {
  const { sheet, busy, panel } = state;
  if (!sheet) return null;
  // Going back and starting a new game both leave the board in the same way, so the book decides
  // in one place what happens to the game.
  const leave = () => book.leaveBoard();
  // The calls marked with void are not waited for. The board simply follows the state, which also
  // tells it when the book is busy.
  return (
    <SheetBoard
      busy={busy}
      lang={lang}
      message={messageOf(state, lang)}
      onBack={leave}
      onChangeBids={() => void book.roundEditor.reviseBids()}
      onEdit={(id) => book.roundEditor.correct(id)}
      onEndEarly={() => void book.endEarly()}
      onNewGame={leave}
      onPanel={(next) => book.showPanel(next)}
      onRecord={() => book.roundEditor.openNext()}
      onRedo={() => void book.redo()}
      onRename={(names) => void book.rename(names)}
      onSetKing={(seat) => void book.setKing(seat)}
      onSetRules={(rules) => void book.setRules(rules)}
      onUndo={() => void book.undo()}
      panel={panel}
      sheet={sheet}
      undone={undoneRounds(sheet)}
      unsaved={isUnsaved(state)}
    />
  );
}

function Finish({ lang, onExit, book, state, xp }: ViewProps) {
  const { sheet, kept, busy, sharing } = state;
  if (!sheet) return null;
  // Derived from the sheet on each render, so it follows a changed language and an undone round
  // without being stored.
  const result = scoreSheetResult(sheet, { lang });
  // Made only while the player is sharing. It can be null even then, in which case no card is
  // shown.
  const poster = sharing ? tryResultShareData(result) : null;
  return (
    <>
      <SheetFinish
        busy={busy}
        kept={kept}
        lang={lang}
        message={messageOf(state, lang)}
        onExit={() => void book.leaveFinished(onExit)}
        onKeep={() => void book.keep()}
        onRematch={() => void book.rematch()}
        onReopen={() => void book.reopen()}
        onShare={() => book.share(true)}
        onUndoLast={() => void book.undo()}
        result={result}
        sheet={sheet}
        xp={xp}
      />
      {poster && (
        <ShareCardSheet data={poster} lang={lang} onClose={() => book.share(false)} visible />
      )}
    </>
  );
}

const styles = StyleSheet.create({ column: { gap: 14 } });
