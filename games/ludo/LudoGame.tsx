/*
 * Shows a game of ludo on one phone in three stages: names and rules, the table, and the result.
 * The saved session is the source of what is shown: a roll or move goes through run into the
 * session, and the screen follows what useLocalGame then returns. Steps are blocked while one is
 * being saved or after a failed write, so play cannot run ahead of what is stored. The result
 * enters the history only when the players finish, and the screen closes only if that succeeded.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { rosterResult } from '@/games/history/local-result';
import { useGameFaces } from '@/games/kit/GameIdentity';
import { GameRoster } from '@/games/kit/GameRoster';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { RulesText } from '@/games/kit/RulesText';
import { StartGame } from '@/games/kit/StartGame';
import { GameButton, GameHeader, GameText } from '@/games/kit/ui';
import { gameTitle } from '@/games/library/catalog';
import { sessionWords } from '@/games/session/copy';
import { LocalGame, useLocalGame } from '@/games/session/local-game';
import { addFaces } from '@/games/session/roster';
import { discardAction, SavedGame, SavingLine } from '@/games/session/SavedGame';
import { ArtIcon, ui } from '@/packages/ui/kit';
import { SideBySide } from '@/packages/ui/SideBySide';
import { colon, isolate, isRtl } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { randomUuid } from '@/platform/random-uuid';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { partyCopy } from '@/words/party';

import { ludoCopy, ludoSessionCopy } from './copy';
import { LudoBoard } from './LudoBoard';
import { LudoSeats } from './LudoSeats';
import { LudoTable, useLudoBoardWidth } from './LudoTable';
import type { SavedLudo } from './record';
import { newLudo } from './rules';
import { createLocalLudoSession, type LudoSession, openLocalLudoDeviceStore } from './session';

/**
 * Created once outside the component, so each mount of the screen works with the same game object.
 * The last function turns a saved game into its entry for the history.
 */
const ludo = new LocalGame(
  openLocalLudoDeviceStore,
  (store) => createLocalLudoSession(store, { id: randomUuid }),
  (saved: SavedLudo) => {
    const { players, winner } = saved.game;
    // Without a winner there is no result to record.
    if (winner === null) return null;
    // Scores follow the seats: if seat 1 of three wins, they are 0, 1, 0.
    return rosterResult(
      'ludo',
      saved,
      players.map((_, seat) => (seat === winner ? 1 : 0)),
    );
  },
);

/**
 * Only decorates the setup screen, with pawns in four colors; it is never saved or played.
 */
const emptyTable = newLudo(['1', '2', '3', '4']);

/**
 * The screen calls onStep after a start, roll or move that succeeded, and onExit once the result
 * has been stored. The optional onRemote is handed to the offer to play online.
 */
type LudoGameProps = {
  lang: Locale;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
};

/** Ludo for two to four players on one phone. */
export function LudoGame({ lang, onExit, onStep, onRemote }: LudoGameProps) {
  const state = useLocalGame(ludo, 'repeat');
  const { saved, loading, busy, writeFailed } = state;
  const { faces } = useGameFaces();
  // The form starts with two empty names, the fewest players a game can have, and can grow to
  // four.
  const [names, setNames] = useState(['', '']);
  const width = useLudoBoardWidth();
  // Without a saved game this is false, not undefined.
  const over = saved?.game.phase === 'finished';
  // While the saved game is loading, it is not yet known whether it is over, and null says so;
  // false would claim that a game is still open.
  const award = useLocalXp('ludo', loading ? null : over);
  // The button that rolls often stays for the next roll: a double tap must not press it again
  // before the players have seen the first result.
  useTapGuard('repeat', saved?.revision);
  // When a pawn has been chosen, the buttons that leave and discard the game move up to where its
  // button was.
  useTapGuard('harm', saved?.game.phase !== 'move');

  const words = sessionWords(lang, state, ludoSessionCopy[lang]);
  const { rules, board } = ludoCopy[lang];
  const rtl = isRtl(lang);
  // After a failed write the buttons stay blocked until the players have saved again; otherwise a
  // further move would build on one that may be lost.
  const blocked = busy || writeFailed;
  // Every start, roll and move of this screen passes through here, so that onStep is called only
  // for steps that went through. The outcome is also returned to the caller.
  const run = async (step: (session: LudoSession) => Promise<unknown>) => {
    const done = await ludo.run(step);
    if (done) onStep();
    return done;
  };
  const leaveWithResult = async () => {
    // If storing the result fails, the screen stays open and the players can press the button
    // again.
    if (await ludo.finish()) onExit();
  };
  // The typed names live only in this component until the start, when each is joined with its face
  // and handed to the session.
  const start = () => run((session) => session.start(addFaces(names, faces)));

  // The sample board gets no onPawn, so its pawns cannot be tapped, and it is hidden from screen
  // readers, for whom it would only be noise before the rules.
  const setup = () => (
    <SideBySide gap={18} lang={lang}>
      <>
        <View aria-hidden style={{ width: width * 0.55, alignSelf: 'center' }}>
          <LudoBoard game={emptyTable} label={board} />
        </View>
        <RulesText lang={lang}>{rules}</RulesText>
      </>
      <>
        <GameRoster lang={lang} max={4} names={names} onChange={setNames} />
        <StartGame disabled={blocked} lang={lang} onPress={() => void start()} />
      </>
    </SideBySide>
  );
  // Takes the saved game as an argument, so that inside it is known not to be null. Moves and
  // rolls are not awaited here: the table changes when the new saved state arrives.
  const table = (current: SavedLudo) => (
    <>
      <LudoTable
        blocked={blocked}
        lang={lang}
        onMove={(pawn) => void run((session) => session.dispatch({ type: 'move', pawn }))}
        onRoll={() => void run((session) => session.roll())}
        saved={current}
      />
      <SavingLine lang={lang} state={state} words={words} />
    </>
  );
  // Shows the winner and the final board with its last move. The result is still pending at this
  // point, and the finish button stores it. The winner may be null by its type, in which case the
  // name in seat 0 would be shown.
  const end = (current: SavedLudo) => {
    const { players, winner } = current.game;
    return (
      <SideBySide gap={18} lang={lang}>
        <>
          <View style={{ alignItems: 'center' }}>
            <ArtIcon name="ui-trophy" size={84} />
          </View>
          <GameText center rtl={rtl} title>
            {`${partyCopy[lang].winner}${colon(lang)}${isolate(players[winner ?? 0])}`}
          </GameText>
          <XpEarned lang={lang} result={award} />
          <LudoSeats lang={lang} roomy={players.length === 2} saved={current} />
        </>
        <>
          <GameText rtl={rtl}>{words.pendingResult}</GameText>
          <GameButton disabled={blocked} onPress={() => void leaveWithResult()}>
            {words.finish}
          </GameButton>
          <View style={{ width: width * 0.8, maxWidth: '100%', alignSelf: 'center' }}>
            <LudoBoard game={current.game} label={board} last={current.last} />
          </View>
        </>
      </SideBySide>
    );
  };

  // Playing online is offered only once loading has ended without a saved game, so the offer does
  // not flash up before a game that can be resumed. Discarding likewise needs a saved game. The
  // stage is chosen last: setup without a saved game, the result when it is over, and otherwise
  // the table.
  return (
    <View style={[ui.stack, ui.column]}>
      <GameHeader icon="game-ludo" lang={lang} size={52} title={gameTitle('ludo', lang)} />
      {!loading && !saved && <PlayOnline disabled={busy} lang={lang} onPress={onRemote} />}
      <SavedGame
        game={ludo}
        icon={<ArtIcon name="game-ludo" size={84} />}
        id="ludo"
        lang={lang}
        onExit={onExit}
        onStep={onStep}
        over={over}
        state={state}
        ways={saved ? [discardAction('ludo', words, state, () => ludo.askToDiscard(true))] : []}
        summary={saved && <LudoSeats lang={lang} roomy saved={saved} />}
        words={words}
      >
        {!saved ? setup() : over ? end(saved) : table(saved)}
      </SavedGame>
    </View>
  );
}
