/*
 * Connects the saved domino session to its pages: setup without a session, the table during a
 * hand, and the end page after it. Steps go through `run`, which saves them in the session and
 * covers the tiles once the turn has passed on. Whether tiles are visible is kept apart from the
 * saved game, in a privacy object that the buttons, the app state and the window focus all change.
 * A hand is therefore drawn only when that object allows it and the game is in its play phase.
 * Both are needed, since a session may be resumed in the middle of a turn.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { useGameFaces } from '@/games/kit/GameIdentity';
import { PlayOnline } from '@/games/kit/PlayOnline';
import { GameHeader } from '@/games/kit/ui';
import { gameTitle } from '@/games/library/catalog';
import { sessionWords } from '@/games/session/copy';
import { LocalGame, useLocalGame } from '@/games/session/local-game';
import { addFaces } from '@/games/session/roster';
import { discardAction, SavedGame, SavingLine } from '@/games/session/SavedGame';
import { ArtIcon, ui } from '@/packages/ui/kit';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { randomUuid } from '@/platform/random-uuid';
import { onWindowFocus } from '@/platform/window-focus';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';
import { partyCopy } from '@/words/party';
import { turnWord } from '@/words/turn';

import { dominoCopy, dominoSessionCopy } from './copy';
import { DominoEnd } from './DominoEnd';
import { DominoHand } from './DominoHand';
import { DominoSeats } from './DominoSeats';
import { DominoSetup } from './DominoSetup';
import { DominoTable } from './DominoTable';
import { draftSetup, emptyDraft } from './draft';
import { HandOffPanel } from './HandOffPanel';
import { MatchScore } from './MatchScore';
import { DominoPrivacy } from './privacy';
import type { DominoSnapshot } from './record';
import { classicResult, dominoResult } from './result';
import type { DominoAction } from './rules/hand';
import {
  createLocalDominoSession,
  type DominoSession,
  openLocalDominoDeviceStore,
} from './session';

/**
 * Lives outside the component, so the session state is not tied to one mounting of the screen. The
 * last function makes the result of a match, and falls back to `classicResult` where
 * `dominoResult` gives none.
 */
const domino = new LocalGame(
  openLocalDominoDeviceStore,
  (store) => createLocalDominoSession(store, { id: randomUuid }),
  (saved: DominoSnapshot) => dominoResult(saved) ?? classicResult(saved),
);

type DominoGameProps = {
  lang: Locale;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
};

/**
 * Domino for two to four players on one phone. During a hand, players see their tiles only when it
 * is their turn.
 */
export function DominoGame({ lang, onExit, onStep, onRemote }: DominoGameProps) {
  const state = useLocalGame(domino, 'skip');
  const { saved, loading, busy, writeFailed } = state;
  const { faces } = useGameFaces();
  const [draft, setDraft] = useState(emptyDraft);
  // The ID of the chosen tile. It is dropped at each step and whenever the tiles are covered, so
  // one player's choice does not carry over to the next.
  const [selected, setSelected] = useState<number | null>(null);
  // The initializer runs once per mounting, so the same object serves all renders and the effect
  // below does not subscribe again.
  const [privacy] = useState(() => new DominoPrivacy());
  const { shown } = useObservable(privacy);
  // The end of a hand is not yet the end of a match. If a hand ends before a player reaches a
  // target of 51, `finishedAt` is still null and this is false.
  const over = saved?.game.phase === 'finished' && (!saved.match || saved.finishedAt !== null);
  // Without a session `over` is false, which would look like a running game during the load. Null
  // says that it is not known yet.
  const award = useLocalXp('domino', loading ? null : over);

  // Leaving the app covers the tiles and drops the choice. Coming back is only reported to
  // `privacy`, and nothing here uncovers the hand.
  useEffect(() => {
    const look = (here: boolean) => {
      if (here) return privacy.foreground();
      privacy.background();
      setSelected(null);
    };
    // Two sources are needed: the notification shade can take the focus away while the app state
    // stays active.
    const stops = [onForeground(look), onWindowFocus(look)];
    return () => stops.forEach((stop) => stop());
  }, [privacy]);

  const words = sessionWords(lang, state, dominoSessionCopy[lang]);
  // After a failed write the game waits for the retry, so no further move is built on a state that
  // was not saved.
  const blocked = busy || writeFailed;

  /** Covers the tiles when the turn is over, so that the next player does not see them. */
  const stepped = () => {
    // Reads the state from `domino`, because `saved` in this closure is still the one from before
    // the step. A draw that leaves the game in its play phase keeps the tiles open, as the same
    // player goes on.
    if (domino.snapshot().saved?.game.phase !== 'play') privacy.cover();
    onStep();
  };
  // If the write fails, the tiles are not covered and `onStep` is not called. A later retry makes
  // up for both, because `SavedGame` gets `stepped` as its own `onStep`.
  const run = async (step: (session: DominoSession) => Promise<unknown>) => {
    setSelected(null);
    const done = await domino.run(step);
    if (done) stepped();
    return done;
  };
  // Does nothing while the draft does not yet make a full setup.
  const start = () => {
    const setup = draftSetup(draft);
    if (!setup) return;
    const players = addFaces(draft.names, faces);
    void run((session) => session.start(players, setup));
  };
  // Leaves only once finishing has succeeded. After a failure the player stays on the page and can
  // try again.
  const leaveWithResult = async () => {
    if (await domino.finish()) onExit();
  };
  const cover = () => {
    privacy.cover();
    setSelected(null);
  };
  const reveal = async ({ game, revision }: DominoSnapshot) => {
    setSelected(null);
    // Taken before the wait. If the app goes to the background while the step is being saved, the
    // ticket is out of date and the tiles stay covered.
    const ticket = privacy.ticket();
    // A turn that was opened before and then covered needs no new step. Only the first look moves
    // the game out of the hand-over, and if that fails, nothing is revealed.
    const ready =
      game.phase === 'play' ||
      (await run((session) => session.dispatch({ type: 'open' }, revision)));
    if (ready) privacy.reveal(ticket);
  };
  const move = (action: DominoAction, revision: number) => {
    // A tap may still arrive after the tiles were covered.
    if (privacy.visible()) void run((session) => session.dispatch(action, revision));
  };

  // Covers the tiles first, so that they are not in view behind the question.
  const discard = () => {
    cover();
    domino.askToDiscard(true);
  };

  const table = (current: DominoSnapshot) => {
    const { game, revision } = current;
    // Neither condition is enough alone: in the hand-over phase `turn` already points to a player
    // who may not be holding the phone yet.
    const open = shown && game.phase === 'play';
    return (
      <>
        <DominoTable lang={lang} open={open} saved={current}>
          {open ? (
            <DominoHand
              disabled={blocked}
              game={game}
              lang={lang}
              onHide={cover}
              onMove={(action) => move(action, revision)}
              onSelect={setSelected}
              selected={selected}
            />
          ) : (
            <HandOffPanel
              disabled={blocked}
              lang={lang}
              name={game.players[game.turn]}
              onReady={() => void reveal(current)}
            />
          )}
        </DominoTable>
        <SavingLine lang={lang} state={state} words={words} />
      </>
    );
  };

  const summary = saved && (
    <>
      {saved.match && <MatchScore game={saved.game} lang={lang} match={saved.match} />}
      <DominoSeats lang={lang} roomy saved={saved} />
    </>
  );
  // The hidden text changes with the turn, so screen readers learn of it. Discarding is offered
  // only when there is a session, and playing online only when there is none and the load is over.
  return (
    <View style={[ui.stack, ui.column]}>
      <GameHeader icon="game-domino" lang={lang} title={gameTitle('domino', lang)} />
      {saved && <VisuallyHidden>{newsOf(saved, lang)}</VisuallyHidden>}
      {!loading && !saved && (
        <PlayOnline disabled={busy} lang={lang} onPress={onRemote} testID="domino-remote" />
      )}
      <SavedGame
        game={domino}
        icon={<ArtIcon name="game-domino" size={84} />}
        id="domino"
        lang={lang}
        onExit={onExit}
        onStep={stepped}
        state={state}
        ways={saved ? [discardAction('domino', words, state, discard)] : []}
        summary={summary}
        words={words}
      >
        {!saved ? (
          <DominoSetup
            busy={blocked}
            draft={draft}
            faces={faces}
            lang={lang}
            onChange={setDraft}
            onStart={start}
          />
        ) : saved.game.phase === 'finished' ? (
          <DominoEnd
            award={award}
            blocked={blocked}
            busy={busy}
            lang={lang}
            onFinish={() => void leaveWithResult()}
            onNextHand={() => void run((session) => session.nextHand(saved.revision))}
            saved={saved}
            words={words}
          />
        ) : (
          table(saved)
        )}
      </SavedGame>
    </View>
  );
}

/** Returns the text for screen readers: whose turn it is, or how the hand ended. */
function newsOf({ game }: DominoSnapshot, lang: Locale): string {
  const { players, turn, winners } = game;
  if (game.phase !== 'finished') return `${turnWord[lang]}: ${players[turn]}`;
  if (winners.length === 0) return dominoCopy[lang].tieHand;
  const { tie, winner } = partyCopy[lang];
  const names = winners.map((seat) => players[seat]).join(' · ');
  // Two winners in solo play are a tie. In teams they are partners, so both are named, as in "Rima
  // · Lina" after the word for the winner.
  return winners.length > 1 && game.mode !== 'teams' ? tie : `${winner}: ${names}`;
}
