/*
 * Decides what a player sees around a game that is kept on the phone. `Page` checks the state in a
 * fixed order and returns the first page that applies: loading, saving or a failed save, a failed
 * load, the question whether to resume, the question whether to leave, and finally the game
 * itself. The dialog that confirms a deletion sits beside `Page`, so it can open over whichever
 * page is shown. Buttons act on `game` or, through `run`, on its session, and the changed state
 * then selects the next page.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ExitActions } from '@/games/kit/ExitActions';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import type { LocalGame, LocalGameState } from '@/games/session/local-game';
import { DeleteDialog } from '@/packages/ui/DeleteDialog';
import { ArtIcon, Paragraph } from '@/packages/ui/kit';
import { shownInRow } from '@/packages/ui/names';
import { isRtl } from '@/packages/ui/text';
import { scoreCopy } from '@/words/score/score-copy';

import { sheddingCopy } from './copy';
import { savedWords } from './saved-copy';
import type { SheddingOnPhone, SheddingSession } from './session';

/**
 * What the surrounding screen supplies: the game with its current state, and callbacks for the
 * steps that this component does not take itself.
 */
type SavedSheddingProps = {
  lang: Locale;
  game: LocalGame<SheddingOnPhone, SheddingSession>;
  state: LocalGameState<SheddingOnPhone>;
  /** Whether the players are being asked if they want to leave. */
  leaving: boolean;
  /**
   * Answers the question about leaving with no; `onExit` is the yes, and also serves the back
   * button of other pages.
   */
  onStay: () => void;
  /** Runs an action, then shows the page from its top. */
  run: (step: (session: SheddingSession) => Promise<void>) => void;
  /** Shows the page from its top. */
  onStep: () => void;
  onExit: () => void;
  onRemote?: () => void;
  /** The minimum height of the table's pages. */
  height: number;
  /** The page of the game itself: the setup, a turn, the cover between two turns, or the result. */
  children: ReactNode;
};

/**
 * Groups the codes of a failed load by the text that explains them. A code that is not listed
 * gives undefined, and `Page` then falls back to 'loadError'.
 */
const failures: Partial<Record<string, 'inUse' | 'unavailable' | 'corrupt'>> = {
  storage_in_use: 'inUse',
  storage_unavailable: 'unavailable',
  storage_write: 'unavailable',
  storage_corrupt: 'corrupt',
  storage_version: 'corrupt',
  ruleset_mismatch: 'corrupt',
};

/**
 * Shows `children` or, in their place, that the game is being loaded or saved, an error, or a
 * question such as whether to resume it. Asks before the game is deleted.
 */
export function SavedShedding(props: SavedSheddingProps) {
  const { lang, game, state, run } = props;
  // The words depend on whether the game is unsaved, so that flag is passed along with the
  // language, here and in `Page`.
  const words = savedWords(lang, state.unsaved);
  return (
    <>
      <Page {...props} />
      <DeleteDialog
        busy={state.busy}
        cancel={words.cancel}
        confirm={words.confirmDiscard}
        lang={lang}
        onClose={() => game.askToDiscard(false)}
        onConfirm={() => run((session) => session.discard())}
        question={words.discardTitle}
        testID="shedding-discard-confirm"
        visible={state.discarding}
      >
        <Paragraph lang={lang}>{words.discardNote}</Paragraph>
      </DeleteDialog>
    </>
  );
}

/**
 * The order of the checks matters, because several states can hold at once. A page replaces
 * `children` instead of covering them, so the game's components are unmounted meanwhile and lose
 * any state of their own; whatever must survive a save belongs in the session or further up.
 */
function Page(props: SavedSheddingProps) {
  const { lang, game, state, run, leaving, onStay, onStep, onExit, onRemote } = props;
  const { height, children } = props;
  const { loadFailure, saved, busy } = state;
  const copy = sheddingCopy[lang];
  const words = savedWords(lang, state.unsaved);
  const rtl = isRtl(lang);
  // Resuming changes the game first and then moves to the top, as the other steps here do.
  const resume = () => {
    game.resume();
    onStep();
  };
  const back = { label: copy.back, onPress: onExit };
  const discard = {
    label: words.discard,
    // This only asks. The deletion itself runs when the dialog is confirmed.
    onPress: () => game.askToDiscard(true),
    deletes: true,
    testID: 'shedding-discard',
  };

  if (state.loading) {
    return (
      <GameText rtl={rtl} title>
        {words.loading}
      </GameText>
    );
  }
  // `busy` wins over `writeFailed`: while both hold, the page says that it is saving and offers no
  // second retry.
  if (busy || state.writeFailed) {
    return (
      // As high as the table that it replaces while a move is saved.
      <View style={[styles.saving, { minHeight: height }]} testID="shedding-save-state">
        <ArtIcon name="ui-lock" size={72} />
        <GameText center title>
          {busy ? words.saving : words.saveError}
        </GameText>
        {!busy && (
          <GameButton
            onPress={() => run((session) => session.retry())}
            testID="shedding-save-retry"
          >
            {words.retry}
          </GameButton>
        )}
      </View>
    );
  }
  // The text follows the group of the failure, but the offer to play unsaved follows the code
  // itself: 'storage_write' shows the same text as 'storage_unavailable' without that offer.
  // Deleting is offered only for a corrupt game, and only if `state.opened` is set.
  if (loadFailure !== null) {
    const failure = failures[loadFailure] ?? 'loadError';
    return (
      <View style={gameStyles.page} testID="shedding-load-error">
        <GameText rtl={rtl} title>
          {copy.title}
        </GameText>
        <GameText error rtl={rtl}>
          {words[failure]}
        </GameText>
        <GameButton onPress={() => void game.reload().then(onStep)} testID="shedding-load-retry">
          {words.retry}
        </GameButton>
        {loadFailure === 'storage_unavailable' && (
          <GameButton onPress={() => void game.playUnsaved().then(onStep)} secondary>
            {scoreCopy[lang].playUnsaved}
          </GameButton>
        )}
        <ExitActions
          lang={lang}
          actions={state.opened && failure === 'corrupt' ? [discard, back] : [back]}
        />
      </View>
    );
  }
  // `saved` is required because the players' names are read from it. Without it, the checks below
  // decide.
  if (state.resuming && saved) {
    return (
      <View style={gameStyles.page} testID="shedding-resume">
        <View style={styles.found}>
          <ArtIcon name="game-shedding" size={84} />
          <GameText center title>
            {words.savedTitle}
          </GameText>
          <GameText center>{words.savedNote}</GameText>
          <GameText center>
            {shownInRow(
              saved.model.table.players.map(({ name }) => name),
              lang,
            )}
          </GameText>
        </View>
        <GameButton onPress={resume} testID="shedding-resume-button">
          {words.resume}
        </GameButton>
        <PlayOnline lang={lang} onPress={onRemote} testID="shedding-remote" />
        <GameText center small>
          {words.deviceNote}
        </GameText>
        <ExitActions lang={lang} actions={[discard, back]} />
      </View>
    );
  }
  // With no saved game there is nothing to ask about, so `children` stay even if `leaving` is set.
  if (leaving && saved) {
    return (
      <View style={gameStyles.page}>
        <GameText rtl={rtl} title>
          {words.leaveTitle}
        </GameText>
        <GameText rtl={rtl}>{words.leaveNote}</GameText>
        <GameButton onPress={onStay} testID="shedding-keep-playing">
          {copy.keepPlaying}
        </GameButton>
        <GameButton onPress={onExit} secondary testID="shedding-exit-confirm">
          {words.leave}
        </GameButton>
      </View>
    );
  }
  return <>{children}</>;
}

const styles = StyleSheet.create({
  saving: { justifyContent: 'center', alignItems: 'center', gap: 18 },
  found: { alignItems: 'center', gap: 8 },
});
