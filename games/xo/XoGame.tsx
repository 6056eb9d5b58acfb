/*
 * Shows an XO series from entering the names to leaving with the result. The shared `xo` game
 * holds the session, and `useLocalGame` brings its state into the component. Presses go back
 * through `run` or `leaveWithResult`, and the stored snapshot then decides which view `body`
 * shows. Only the typed names and the `ending` view are kept in the component itself.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { rosterResult } from '@/games/history/local-result';
import { useGameFaces } from '@/games/kit/GameIdentity';
import { GameRoster } from '@/games/kit/GameRoster';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { RulesText } from '@/games/kit/RulesText';
import { StartGame } from '@/games/kit/StartGame';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameHeader, GameText } from '@/games/kit/ui';
import { gameTitle } from '@/games/library/catalog';
import { sessionWords } from '@/games/session/copy';
import { LocalGame, useLocalGame } from '@/games/session/local-game';
import { addFaces } from '@/games/session/roster';
import { discardAction, SavedGame, SavingLine } from '@/games/session/SavedGame';
import { ArtIcon, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { useBringIntoView } from '@/packages/ui/ScrollArea';
import { SideBySide } from '@/packages/ui/SideBySide';
import { colon, isolate, isRtl, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { randomUuid } from '@/platform/random-uuid';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { partyCopy } from '@/words/party';

import { xoCopy } from './copy';
import type { XoSnapshot } from './record';
import { isRoundOver } from './rules';
import { createLocalXoSession, openLocalXoDeviceStore, type XoSession } from './session';
import { XoBoard } from './XoBoard';
import { XoPlayers } from './XoPlayers';

/**
 * Created once, outside the component, so renders and repeated visits to the screen use the same
 * game. The last function returns null until a round is complete, so a series without one has no
 * result.
 */
const xo = new LocalGame(
  openLocalXoDeviceStore,
  (store) => createLocalXoSession(store, { id: randomUuid }),
  // The players may stop after any round, so the series counts as it stands after each one.
  (series: XoSnapshot) =>
    series.completedRounds > 0 ? rosterResult('xo', series, series.game.scores) : null,
);

type XoGameProps = { lang: Locale; onExit: () => void; onRemote?: () => void };

/** XO for two players on one phone, in a series of rounds that goes on until they end it. */
export function XoGame({ lang, onExit, onRemote }: XoGameProps) {
  const state = useLocalGame(xo, 'repeat');
  const { saved: series, loading, busy, writeFailed } = state;
  const { faces } = useGameFaces();
  const [names, setNames] = useState(['', '']);
  // Whether the view for ending the series is open. This is not stored: after leaving and coming
  // back, the players see the round again.
  const [ending, setEnding] = useState(false);
  // Three values matter here: null without a series, false during a round and true after it.
  const over = series ? isRoundOver(series.game) : null;
  const award = useLocalXp('xo', over);
  // Where the next round begins, the button that leaves the game moves up.
  useTapGuard(ending || over ? 'harm' : 'skip', `${ending} ${over}`);

  const top = useRef<View>(null);
  const toTop = useBringIntoView(top, 'top');
  const words = sessionWords(lang, state);
  const rtl = isRtl(lang);
  // While a step is being stored, or could not be stored, no further step may begin.
  const blocked = busy || writeFailed;
  // Closes the ending view only if the step succeeded. After a failure the view stays, so the
  // players do not lose their place.
  const run = async (step: (session: XoSession) => Promise<unknown>) => {
    const done = await xo.run(step);
    if (done) setEnding(false);
    return done;
  };
  // Leaves the screen only once the finished series has been accepted; otherwise the players stay
  // here. It does not go through `run`, so `ending` remains as it is.
  const leaveWithResult = async () => {
    if (await xo.finish((session) => session.finish())) onExit();
  };
  // Used in two views: for a series that is already finished and for one that is about to be
  // ended.
  const finishButton = (
    <GameButton disabled={blocked} onPress={() => void leaveWithResult()}>
      {words.finish}
    </GameButton>
  );
  /**
   * The action beside the back button: to end the series or, once the player has chosen that, to
   * discard it.
   */
  const ways = (current: XoSnapshot) =>
    ending || (current.status === 'finished' && !writeFailed)
      ? [discardAction('xo', words, state, () => xo.askToDiscard(true))]
      : [{ label: words.end, onPress: () => setEnding(true), disabled: blocked }];

  // The order of the checks matters: a finished series comes first, then the ending view, then the
  // round. The snapshot is a parameter, so none of the views has to deal with a missing series.
  const body = (current: XoSnapshot) => {
    const players = <XoPlayers lang={lang} series={current} />;
    // A series marked as finished whose write failed is not shown as finished. It falls through to
    // the views below, where the buttons are blocked.
    if (current.status === 'finished' && !writeFailed) {
      return (
        <>
          <GameText rtl={rtl} title>
            {words.pendingResult}
          </GameText>
          {players}
          <GameText rtl={rtl}>{words.device}</GameText>
          {finishButton}
        </>
      );
    }
    if (ending) {
      // Without a complete round there is nothing to count, so the finish button is left out and
      // another note appears. "Keep" leaves the screen with the series as it is, and "cancel"
      // returns to the round.
      const counts = current.completedRounds > 0;
      return (
        <>
          <GameText rtl={rtl} title>
            {words.end}
          </GameText>
          {players}
          <GameText rtl={rtl}>{counts ? words.finishNote : words.noRounds}</GameText>
          {counts && finishButton}
          <GameButton disabled={blocked} onPress={onExit} secondary>
            {words.keep}
          </GameButton>
          <GameButton disabled={blocked} onPress={() => setEnding(false)} secondary>
            {words.cancel}
          </GameButton>
        </>
      );
    }
    // Hides the outer `over`, which can be null; here a series exists, so this is the state of its
    // current round.
    const over = isRoundOver(current.game);
    return (
      <>
        <SideBySide gap={18} lang={lang}>
          <>
            {players}
            <LiveRegion>
              <Text
                {...nameLineFit}
                role="heading"
                style={[gameStyles.title, styles.status, { writingDirection: rtl ? 'rtl' : 'ltr' }]}
              >
                {statusOf(current, lang)}
              </Text>
            </LiveRegion>
          </>
          <XoBoard
            disabled={blocked}
            game={current.game}
            lang={lang}
            onMove={(cell) => void run((session) => session.move(cell))}
          />
        </SideBySide>
        <SavingLine lang={lang} state={state} words={words} />
        {over && (
          <>
            <XpEarned lang={lang} result={award} />
            <GameButton
              disabled={blocked}
              onPress={() => void run((session) => session.nextRound())}
            >
              {xoCopy[lang].again}
            </GameButton>
          </>
        )}
      </>
    );
  };

  // `SavedGame` surrounds both cases: the view chosen by `body` if there is a series, otherwise
  // the rules, the two names and the start button. The header sits in its own view because `toTop`
  // needs something to scroll to. Faces are added to the names only when the start button is
  // pressed.
  return (
    <View style={[ui.stack, ui.column]}>
      <View ref={top}>
        <GameHeader icon="game-xo" lang={lang} title={gameTitle('xo', lang)} />
      </View>
      {!loading && <PlayOnline disabled={busy} lang={lang} onPress={onRemote} />}
      <SavedGame
        game={xo}
        icon={<ArtIcon name="game-xo" size={84} />}
        id="xo"
        lang={lang}
        onExit={onExit}
        onStep={toTop}
        over={series?.status === 'finished'}
        state={state}
        ways={series ? ways(series) : []}
        summary={series && <XoPlayers lang={lang} series={series} />}
        words={words}
      >
        {series ? (
          body(series)
        ) : (
          <>
            <RulesText lang={lang}>{xoCopy[lang].rules}</RulesText>
            <GameRoster lang={lang} max={2} names={names} onChange={setNames} />
            <StartGame
              disabled={blocked}
              lang={lang}
              onPress={() => void run((session) => session.start(addFaces(names, faces)))}
            />
          </>
        )}
      </SavedGame>
    </View>
  );
}

/**
 * A draw is checked first, then a winner; only a round still running names the player to move.
 * Without this order, a drawn round would ask for another move.
 */
function statusOf({ game, roster }: XoSnapshot, lang: Locale): string {
  const { winner, tie } = partyCopy[lang];
  if (game.draw) return tie;
  // Seat 0 plays X and seat 1 plays O. If O has won with the roster Rima, Sami, the line names
  // Sami.
  const nameOf = (mark: 'X' | 'O') => isolate(roster[mark === 'X' ? 0 : 1].name);
  return game.winner
    ? `${winner}${colon(lang)}${nameOf(game.winner)}`
    : `${xoCopy[lang].turn}${colon(lang)}${nameOf(game.turn)}`;
}

const styles = StyleSheet.create({ status: { textAlign: 'center' } });
