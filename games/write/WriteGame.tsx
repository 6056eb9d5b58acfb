/*
 * Runs the writing game for players who share one phone, from the setup through the rounds to the
 * saved result. The saved session decides what is shown: `body` turns its phase into a screen, and
 * the forms there send an action through `play`, which changes the session and so brings up the
 * next screen. The component's own state is limited to what is not saved: the typed names, the
 * open question about leaving and the confirmation that somebody holds the phone. Without a saved
 * game, the setup is shown.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { rosterResult } from '@/games/history/local-result';
import { useGameFaces } from '@/games/kit/GameIdentity';
import { GameRoster } from '@/games/kit/GameRoster';
import { isLastScored } from '@/games/kit/last-round';
import { LeaveQuestion } from '@/games/kit/LeaveQuestion';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { RulesText } from '@/games/kit/RulesText';
import { StartGame } from '@/games/kit/StartGame';
import { GameButton, GameHeader, GameText } from '@/games/kit/ui';
import { dealDeck, WRITE_ROUND } from '@/games/questions/dealing';
import { poolKey } from '@/games/questions/seen-store';
import { useQuestionPool } from '@/games/questions/use-question-pool';
import { sessionWords } from '@/games/session/copy';
import { LocalGame, useLocalGame } from '@/games/session/local-game';
import { discardAction, SavedGame, SavingLine } from '@/games/session/SavedGame';
import { ArtIcon, ui } from '@/packages/ui/kit';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl } from '@/packages/ui/text';
import { randomUuid } from '@/platform/random-uuid';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { partyCopy } from '@/words/party';

import { AnswerForm } from './AnswerForm';
import { AuthorsResult } from './AuthorsResult';
import { writeCopy } from './copy';
import { FinalScores } from './FinalScores';
import { GuessForm } from './GuessForm';
import { PassPhone } from './PassPhone';
import { PromptCard } from './PromptCard';
import type { WriteSnapshot } from './record';
import { RosterStrip } from './RosterStrip';
import { WRITE_SEATS, type WriteAction } from './rules';
import { createLocalWriteSession, openLocalWriteDeviceStore } from './session';

/**
 * The game state does not contain the number of rounds, so it is added here for the check.
 */
const isScored = ({ game }: WriteSnapshot) => isLastScored({ ...game, rounds: WRITE_ROUND });

/**
 * There is one instance for the whole module, so it outlasts a single mount of the component. The
 * last function supplies the result for the history, or null as long as the last round has not
 * been scored.
 */
const write = new LocalGame(
  openLocalWriteDeviceStore,
  (store) => createLocalWriteSession(store, { id: randomUuid }),
  (saved: WriteSnapshot) =>
    isScored(saved) ? rosterResult('write', saved, saved.game.scores) : null,
);
const finish = () => write.finish((session) => session.finish());

type WriteGameProps = {
  lang: Locale;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
};

/** The writing game on one phone, which the players pass round to write and guess in secret. */
export function WriteGame({ lang, onExit, onStep, onRemote }: WriteGameProps) {
  const state = useLocalGame(write, 'skip');
  const { saved, loading, loadFailure, busy, writeFailed, resuming } = state;
  const { faces } = useGameFaces();
  const pool = useQuestionPool();
  // Three blank names match the smallest table, `WRITE_SEATS.min`.
  const [names, setNames] = useState(['', '', '']);
  const [leaving, setLeaving] = useState(false);
  /**
   * Whether a player has confirmed that they hold the phone. A game that is opened again asks for
   * this before it shows anything secret.
   */
  const [held, setHeld] = useState(false);
  // Null stands for "not known yet" while the game loads, as distinct from false, which says that
  // the last round is not scored.
  const award = useLocalXp('write', loading ? null : saved !== null && isScored(saved));

  const party = partyCopy[lang];
  const words = sessionWords(lang, state, { namesError: writeCopy[lang].namesError });
  // The game's own texts follow the language in which it was started, while `party`, `words` and
  // `rtl` follow the app.
  const copy = writeCopy[saved?.locale ?? lang];
  const rtl = isRtl(lang);
  const blocked = busy || writeFailed;
  // Rounds are counted from 0, so the first of three reads as `1 · 3`.
  const roundLine = saved && `${party.round} ${saved.game.round + 1} · ${WRITE_ROUND}`;
  // Only in this state does the back button ask before it leaves. From the setup, the offer to
  // resume and the final scores, it leaves at once.
  const isPlaying = saved !== null && saved.game.phase !== 'finished' && !resuming && !loadFailure;
  const isAsking = leaving && isPlaying;

  const play = (action: WriteAction) => {
    void write.run((session) => session.apply(action));
    onStep();
  };
  const start = () => {
    void write.run(async (session) => {
      const key = poolKey('write', lang);
      // Prompts are dealt as positions in the question list, not as texts. The saved game keeps
      // these numbers together with its language.
      const { length } = copy.questions;
      const prompts = dealDeck(length, pool.seen(key), WRITE_ROUND);
      await session.start({
        names,
        faces: faces.slice(0, names.length),
        locale: lang,
        prompts,
      });
      // This comes after `session.start` on purpose: if the start is rejected, these prompts are
      // not remembered as seen.
      void pool.remember(key, prompts, length, WRITE_ROUND);
    });
    onStep();
  };
  // A handoff phase also needs the action `open` to move on. A game reopened while somebody was
  // writing or guessing is already in the right phase, so there only `held` changes. `held` is not
  // reset between players, because each change of player goes through a handoff phase, which hides
  // the secret by itself.
  const takePhone = (isHandoff: boolean) => {
    setHeld(true);
    if (isHandoff) play({ type: 'open' });
  };
  // Leaves only if `finish` reports success; otherwise the player stays on this screen.
  const keepResult = async () => {
    if (await finish()) onExit();
  };

  // The first question serves as an example, without a player, since nobody has a turn yet.
  const setup = (
    <SideBySide gap={18} lang={lang}>
      <>
        <PromptCard prompt={copy.questions[0]} />
        <RulesText lang={lang}>{copy.rules}</RulesText>
        <PlayOnline disabled={busy} lang={lang} onPress={onRemote} />
      </>
      <>
        <GameRoster lang={lang} min={WRITE_SEATS.min} names={names} onChange={setNames} />
        <StartGame disabled={blocked} lang={lang} onPress={start} />
      </>
    </SideBySide>
  );

  // Staying only clears the flag. The phase is unchanged and `held` is kept, so nobody has to
  // confirm again that they have the phone.
  const leaveQuestion = (
    <LeaveQuestion
      icon="game-write"
      lang={lang}
      leave={words.keep}
      note={words.device}
      onLeave={onExit}
      onStay={() => setLeaving(false)}
      testID="write-keep"
    />
  );

  const body = (current: WriteSnapshot) => {
    const { roster, game, status } = current;
    const { phase } = game;
    // The session is finished but still stored, so its result is waiting to be kept. After a
    // failed write this branch is skipped, and the final scores below appear with the state of the
    // saving.
    if (status === 'finished' && !writeFailed) {
      return (
        <>
          <GameText rtl={rtl} title>
            {words.pendingResult}
          </GameText>
          <XpEarned lang={lang} result={award} />
          <RosterStrip lang={lang} roster={roster} />
          <GameText rtl={rtl}>{words.device}</GameText>
          <GameButton disabled={blocked} onPress={() => void keepResult()} testID="write-finish">
            {words.finish}
          </GameButton>
        </>
      );
    }
    const form = { saved: current, lang, disabled: blocked };
    const isHandoff = phase === 'write-handoff' || phase === 'guess-handoff';
    const isSecret = phase === 'write' || phase === 'guess';
    // This check must come before the forms: it keeps the answers hidden in a reopened game whose
    // phase is already `write` or `guess`.
    if (isHandoff || (isSecret && !held)) {
      return <PassPhone {...form} onReady={() => takePhone(isHandoff)} />;
    }
    if (phase === 'write') {
      return <AnswerForm {...form} onSubmit={(answer) => play({ type: 'write', answer })} />;
    }
    if (phase === 'guess') {
      return <GuessForm {...form} onSubmit={(authors) => play({ type: 'guess', authors })} />;
    }
    // `writeStep` uses the same comparison to end the game: with three rounds, round 2 is the
    // last, and its button offers to finish.
    if (phase === 'result') {
      return (
        <AuthorsResult lang={lang} saved={current}>
          <GameButton disabled={blocked} onPress={() => play({ type: 'next' })}>
            {game.round + 1 === WRITE_ROUND ? party.finish : party.next}
          </GameButton>
        </AuthorsResult>
      );
    }
    // Only the phase `finished` is left here. Unlike `keepResult`, this button does not leave the
    // game after saving.
    return (
      <FinalScores
        award={award}
        button={
          <>
            <SavingLine lang={lang} state={state} words={words} />
            <GameButton disabled={blocked} onPress={() => void finish()} testID="write-finish">
              {words.finish}
            </GameButton>
          </>
        }
        lang={lang}
        saved={current}
      />
    );
  };

  // While the question about leaving is open, `onExit` is undefined, so the question itself is the
  // way out.
  return (
    <View style={[ui.stack, ui.column]}>
      <GameHeader icon="game-write" lang={lang} line={roundLine} title={copy.title} />
      <SavedGame
        game={write}
        icon={<ArtIcon name="game-write" size={84} />}
        id="write"
        lang={lang}
        onExit={isAsking ? undefined : isPlaying ? () => setLeaving(true) : onExit}
        onStep={onStep}
        over={saved?.status === 'finished'}
        state={state}
        ways={
          saved?.status === 'finished' && !writeFailed
            ? [discardAction('write', words, state, () => write.askToDiscard(true))]
            : []
        }
        summary={saved && <RosterStrip lang={lang} roster={saved.roster} />}
        words={words}
      >
        {isAsking ? leaveQuestion : saved ? body(saved) : setup}
      </SavedGame>
    </View>
  );
}
