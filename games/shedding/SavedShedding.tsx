import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { WaysOut } from '@/games/party/WaysOut';
import { ArtIcon } from '@/packages/ui/kit';
import { shownInRow } from '@/packages/ui/names';
import { isRtl } from '@/packages/ui/text';
import { roomCopy } from '@/words/room';
import { scoreCopy } from '@/words/score/score-copy';

import { sheddingCopy } from './copy';
import type { LocalShedding, LocalSheddingState } from './local-shedding';
import { savedWords } from './saved-copy';

type SavedSheddingProps = {
  lang: Locale;
  game: LocalShedding;
  state: LocalSheddingState;
  /** Does a step and shows the page from its top. */
  run: (step: Promise<void> | void) => void;
  onExit: () => void;
  onRemote?: () => void;
  /** Of the table's pages. */
  height: number;
  /** What became of the last step, or nothing. */
  notice: string;
  /** The setup, a turn or the result. */
  children: ReactNode;
};

const failures: Partial<Record<string, 'inUse' | 'unavailable' | 'corrupt'>> = {
  storage_in_use: 'inUse',
  storage_unavailable: 'unavailable',
  storage_write: 'unavailable',
  storage_corrupt: 'corrupt',
  storage_version: 'corrupt',
  ruleset_mismatch: 'corrupt',
};

/** What stands in the way of a saved game: opening it, saving it, giving it up, leaving it. */
export function SavedShedding(props: SavedSheddingProps) {
  const { lang, game, state, run, onExit, onRemote, height, notice, children } = props;
  const { loadFailure, model } = state;
  const copy = sheddingCopy[lang];
  const words = savedWords(lang, state.unsaved);
  const rtl = isRtl(lang);
  const back = { label: copy.back, onPress: onExit };
  const discard = {
    label: words.discard,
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
  if (state.running || state.writePending) {
    return (
      // As high as the table, which comes back in its place.
      <View style={[styles.saving, { minHeight: height }]} testID="shedding-save-state">
        <ArtIcon name="ui-lock" size={72} />
        <GameText center title>
          {state.running ? words.saving : words.saveError}
        </GameText>
        {!state.running && (
          <GameButton onPress={() => run(game.retry())} testID="shedding-save-retry">
            {words.retry}
          </GameButton>
        )}
      </View>
    );
  }
  if (state.discarding) {
    return (
      <View style={gameStyles.page}>
        <GameText rtl={rtl} title>
          {words.discardTitle}
        </GameText>
        <GameText rtl={rtl}>{words.discardNote}</GameText>
        <GameButton onPress={() => run(game.discard())} testID="shedding-discard-confirm">
          {words.confirmDiscard}
        </GameButton>
        <GameButton onPress={() => game.askToDiscard(false)} secondary>
          {words.cancel}
        </GameButton>
        {notice !== '' && (
          <GameText error rtl={rtl}>
            {notice}
          </GameText>
        )}
      </View>
    );
  }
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
        <GameButton onPress={() => run(game.reload())} testID="shedding-load-retry">
          {words.retry}
        </GameButton>
        {loadFailure === 'storage_unavailable' && (
          <GameButton onPress={() => run(game.playUnsaved())} secondary>
            {scoreCopy[lang].playUnsaved}
          </GameButton>
        )}
        <WaysOut
          lang={lang}
          ways={state.opened && failure === 'corrupt' ? [discard, back] : [back]}
        />
      </View>
    );
  }
  if (state.resuming && model) {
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
              model.table.players.map(({ name }) => name),
              lang,
            )}
          </GameText>
        </View>
        <GameButton onPress={() => run(game.resume())} testID="shedding-resume-button">
          {words.resume}
        </GameButton>
        {onRemote && (
          <GameButton onPress={onRemote} secondary testID="shedding-remote">
            {roomCopy[lang].remote}
          </GameButton>
        )}
        <GameText center small>
          {words.deviceNote}
        </GameText>
        <WaysOut lang={lang} ways={[discard, back]} />
      </View>
    );
  }
  if (state.leaving && model) {
    return (
      <View style={gameStyles.page}>
        <GameText rtl={rtl} title>
          {words.leaveTitle}
        </GameText>
        <GameText rtl={rtl}>{words.leaveNote}</GameText>
        <GameButton onPress={() => game.askToLeave(false)} testID="shedding-keep-playing">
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
