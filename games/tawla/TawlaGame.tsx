/*
 * Runs a local match from setup to result, and plays the computer's turns on a timer. The match
 * itself lives in the shared `tawla` object; the component holds the setup choices, the checker
 * picked and the measured width. Steps by the players and by the computer go through `run`, which
 * waits for the session and then tidies up with `stepped`. What the page shows follows from the
 * saved match: setup if there is none, the result if it is won, otherwise the table.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { TawlaMark } from '@/games/kit/marks';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { sessionWords } from '@/games/session/copy';
import { LocalGame, useLocalGame } from '@/games/session/local-game';
import { discardAction, SavedGame, SavingLine } from '@/games/session/SavedGame';
import { ui } from '@/packages/ui/kit';
import { isRtl, lineStyle } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { randomUuid } from '@/platform/random-uuid';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';

import { tawlaCopy } from './copy';
import { tawlaHistoryResult } from './history-result';
import { MatchEnd } from './MatchEnd';
import { type MoveEntry, PlayTable } from './play/PlayTable';
import { SeatCards } from './play/SeatCards';
import type { TawlaSnapshot, TawlaTerms } from './record';
import {
  computerToPlay,
  createLocalTawlaSession,
  openLocalTawlaDeviceStore,
  type TawlaSession,
} from './session';
import { firstChoices, TawlaSetup } from './TawlaSetup';

/**
 * Made once for the module, not once per mount: the hook, `run`, `finish` and `snapshot` must all
 * work on the same object.
 */
const tawla = new LocalGame(
  openLocalTawlaDeviceStore,
  (store) => createLocalTawlaSession(store, { id: randomUuid }),
  tawlaHistoryResult,
);

/** How long the computer player seems to think before it rolls or moves, in milliseconds. */
const ROLL_PAUSE = 650;
const MOVE_PAUSE = 900;

/**
 * The board's side is at most `WIDEST`. Below a measured width of `NARROW` the layout is compact.
 */
const WIDEST = 460;
const NARROW = 300;
const PAGE_MARGINS = 32;

/**
 * Returns a key for the view that a match has now. When the key changes, the page scrolls to its
 * top.
 */
function viewOf(saved: TawlaSnapshot | null): string {
  // The empty key differs from that of any match, so starting one counts as a new view.
  if (!saved) return '';
  // Rolls and moves within a game leave the key alone: it stays "1,false,false" until the match is
  // won or game 2 begins.
  const { gameNo, phase, matchWinner } = saved.game;
  return [gameNo, phase === 'opening', matchWinner !== -1].join();
}

const nothingPicked: MoveEntry = { source: null, effect: null };

type TawlaGameProps = {
  lang: Locale;
  onExit: () => void;
  onStep: () => void;
  initialOpponent?: TawlaTerms['opponent'];
};

/** Tawla on one phone, for two players or for one against the computer player. */
export function TawlaGame({ lang, onExit, onStep, initialOpponent = 'computer' }: TawlaGameProps) {
  const state = useLocalGame(tawla, 'repeat');
  const { saved, loading, busy, writeFailed, stepFailure, discarding } = state;
  // Kept here and not in `TawlaSetup`, which is unmounted during a match, so the choices are still
  // there when setup returns. `initialOpponent` counts on the first render only.
  const [choices, setChoices] = useState(() => firstChoices(initialOpponent));
  const [entry, setEntry] = useState(nothingPicked);
  const [width, setWidth] = useState(0);
  const window = useWindowDimensions();

  const won = saved !== null && saved.game.matchWinner !== -1;
  // While the match is loading it is not yet known whether it is won, so the hook gets null and
  // not false.
  const award = useLocalXp('tawla', loading ? null : won, {
    gameId: saved?.id,
    startedAt: saved?.startedAt ? Date.parse(saved.startedAt) : undefined,
  });

  // After a tie, the same button rolls again: a double tap must not do that before the players have
  // seen the tie.
  useTapGuard('repeat', saved?.game.phase === 'opening' && saved.revision);

  // Whether to open the saved match without asking to resume it: it is won, or its opening roll has
  // not been made yet.
  const nothingToResume = won || saved?.revision === 0;
  const resuming = state.resuming && !nothingToResume;
  // A failed save keeps the controls locked even when nothing is running any more.
  const locked = busy || writeFailed;
  // Says whose turn it is, not whether the timer may run: it stays true during a save, and
  // `waiting` below adds the lock.
  const computerPlays =
    saved !== null &&
    !loading &&
    !resuming &&
    !discarding &&
    stepFailure === null &&
    computerToPlay(saved);

  const stepped = () => {
    // Drops the picked checker but keeps the effect. The updater form matters, since the entry may
    // have changed while the step was being saved.
    setEntry(({ effect }) => ({ source: null, effect }));
    // `saved` is still the match from the render in which the step began, so the new one has to be
    // read from `tawla`.
    if (viewOf(tawla.snapshot().saved) !== viewOf(saved)) onStep();
  };
  const run = async (step: (session: TawlaSession) => Promise<unknown>) => {
    const done = await tawla.run(step);
    if (done) stepped();
    return done;
  };
  // Leaves the page only if the match could be finished; otherwise the result and its button stay.
  const leaveWithResult = async () => {
    if (await tawla.finish()) onExit();
  };

  // An effect event sees the latest `run` without being a dependency of the timer below. As a
  // dependency, `run` would restart the pause on every render.
  const playComputer = useEffectEvent(() => {
    setEntry(nothingPicked);
    void run((session) => session.computer());
  });
  const waiting = computerPlays && !locked;
  const pause = saved?.game.phase === 'roll' ? ROLL_PAUSE : MOVE_PAUSE;
  const revision = saved?.revision;
  // `revision` starts a fresh pause after each saved step, even if `waiting` and `pause` have the
  // same values as before. The cleanup cancels a move that is still due when the game gets locked,
  // is being discarded or is unmounted.
  useEffect(() => {
    if (!waiting) return;
    const timer = setTimeout(() => playComputer(), pause);
    return () => clearTimeout(timer);
  }, [waiting, pause, revision]);

  const words = sessionWords(lang, state, ownWords(lang));
  // Until the first layout `width` is 0, so the window stands in: 360 gives a side of 360 - 32 =
  // 328, and 1000 is cut to 460. For the same reason 0 does not count as narrow.
  const layout = {
    side: Math.floor(Math.min(WIDEST, width || window.width - PAGE_MARGINS)),
    compact: width > 0 && width < NARROW,
  };

  const body = () => {
    if (!saved) {
      return (
        <TawlaSetup
          choices={choices}
          disabled={locked}
          lang={lang}
          onChange={setChoices}
          onStart={(options) => void run((session) => session.start(options))}
          side={layout.side}
        />
      );
    }
    // A won game in an unfinished match does not come here; it stays with `PlayTable`.
    if (won) {
      return (
        <MatchEnd {...layout} award={award} lang={lang} saved={saved}>
          <GameText center>{words.pendingResult}</GameText>
          <GameButton
            disabled={locked}
            onPress={() => void leaveWithResult()}
            testID="tawla-finish"
          >
            {words.finish}
          </GameButton>
        </MatchEnd>
      );
    }
    return (
      <>
        <PlayTable
          {...layout}
          computerPlays={computerPlays}
          entry={entry}
          lang={lang}
          locked={locked}
          onEntry={setEntry}
          run={run}
          saved={saved}
        />
        <SavingLine lang={lang} state={state} words={words} />
      </>
    );
  };

  return (
    <View style={[ui.stack, ui.column]}>
      <View
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={[gameStyles.row, lineStyle(lang)]}
      >
        <TawlaMark size={52} />
        <GameText rtl={isRtl(lang)} title>
          {tawlaCopy[lang].title}
        </GameText>
      </View>
      <SavedGame
        game={tawla}
        icon={
          <View style={{ alignItems: 'center' }}>
            <TawlaMark size={84} />
          </View>
        }
        id="tawla"
        lang={lang}
        onExit={onExit}
        onStep={stepped}
        over={nothingToResume}
        state={state}
        ways={saved ? [discardAction('tawla', words, state, () => tawla.askToDiscard(true))] : []}
        summary={saved && <SeatCards compact={layout.compact} lang={lang} saved={saved} />}
        words={words}
      >
        {body()}
      </SavedGame>
    </View>
  );
}

function ownWords(lang: Locale) {
  const { device, discardNote, limit } = tawlaCopy[lang];
  return { device, discardNote, limit };
}
