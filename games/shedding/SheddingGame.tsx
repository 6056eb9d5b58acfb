/*
 * Connects one game on this phone to the screens that play it. The module's `LocalGame` holds the
 * session, and the component reads its state as an observable. Starts, moves and new rounds go
 * through `run`, while opening or covering a hand goes through `changeView`. The hand is covered
 * when the app or its window loses attention, and before the question about leaving. Back presses
 * arrive as a growing number and become an exit, that question or nothing.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTableMusic } from '@/audio/use-scenes';
import type { Locale } from '@/contracts/locales';
import { SavedFaces, useGameFaces } from '@/games/kit/GameIdentity';
import { LocalGame } from '@/games/session/local-game';
import { isRtl } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { randomUuid } from '@/platform/random-uuid';
import { onWindowFocus } from '@/platform/window-focus';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';

import { sheddingCopy, sheddingDefaultNames } from './copy';
import { sheddingGameUuid, sheddingResult } from './result';
import { sheddingDurableCopy } from './saved-copy';
import { SavedShedding } from './SavedShedding';
import { openSheddingDeviceStore, type SheddingOnPhone, SheddingSession } from './session';
import { SheddingSetup } from './SheddingSetup';
import { ShedLocalCover } from './ShedLocalCover';
import { ShedLocalResults } from './ShedLocalResults';
import { ShedLocalTurn } from './ShedLocalTurn';
import type { LayoutDirection } from './table-model';

/**
 * Made once for the module, so its state outlives a single mount of the screen. The last function
 * builds a result only when `finished` is set; during a round it passes on the empty value.
 */
const shedding = new LocalGame(
  openSheddingDeviceStore,
  (store) => new SheddingSession(store, randomUuid),
  ({ finished, faces }: SheddingOnPhone) => finished && sheddingResult(finished, { faces }),
);

type SheddingGameProps = {
  lang: Locale;
  /** Grows with each press of the phone's back key. */
  backRequest: number;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
};

/**
 * The shedding game for two to four players who share one phone. Only the player whose turn it is
 * can open their hand.
 */
export function SheddingGame({ lang, backRequest, onExit, onStep, onRemote }: SheddingGameProps) {
  const state = useObservable(shedding);
  const { saved, loading, busy, writeFailed, resuming, stepFailure } = state;
  const [names, setNames] = useState(sheddingDefaultNames[lang]);
  const [leaving, setLeaving] = useState(false);
  // Refused names are kept out of `loadFailure`, so the setup form can show its own error. Another
  // failure without a saved game, such as `storage`, does count as a load failure.
  const namesRefused = stepFailure === 'invalid_setup';
  // A game that could not begin or be deleted is shown like one that could not be opened.
  const loadFailure = saved || namesRefused ? null : (stepFailure ?? state.loadFailure);
  const layoutDirection: LayoutDirection = isRtl(lang) ? 'rtl' : 'ltr';
  // The direction follows the current language, whatever the model was built with. It goes into a
  // copy, so the session's own model stays unchanged.
  const model = saved && { ...saved.model, table: { ...saved.model.table, layoutDirection } };
  const finished = saved?.finished ?? null;
  // One tap too many on the last card would begin a new round before anybody has seen the result.
  useTapGuard('harm', finished?.gameId);
  const { faces } = useGameFaces();
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();

  useEffect(() => shedding.enter(), []);
  useEffect(() => {
    const coverWhenAway = (present: boolean) => {
      if (!present) shedding.changeView((session) => session.cover());
    };
    const stops = [onForeground(coverWhenAway), onWindowFocus(coverWhenAway)];
    return () => stops.forEach((stop) => stop());
  }, []);
  const asks = loading || resuming || leaving;
  // An open question counts as the lobby even over a running game: a `turn` screen with `leaving`
  // set gives `lobby`, and without it `playing`.
  const phase = !model || asks ? 'lobby' : model.screen === 'results' ? 'result' : 'playing';
  useTableMusic('shedding', phase, 'local-shedding');
  const xp = useLocalXp('shedding', loading ? null : finished !== null, {
    gameId: (finished && sheddingGameUuid(finished.gameId)) ?? undefined,
  });

  const run = async (step: (session: SheddingSession) => Promise<unknown>) => {
    const done = await shedding.run(step);
    onStep();
    return done;
  };
  // A refused start leaves the typed names in place, so that they can be corrected.
  const start = async () => {
    // The next setup begins with the default names again.
    if (await run((session) => session.start(names, faces))) setNames(sheddingDefaultNames[lang]);
  };
  // Opening or covering a hand changes only the view, so it does not go through `run`. The last
  // failure is dropped too, so an old notice does not stay beside the next screen.
  const turnHand = (change: (session: SheddingSession) => void) => {
    shedding.changeView(change);
    shedding.forgetFailure();
    onStep();
  };
  // Covers first, so a player who decides to stay comes back to the cover and has to open the hand
  // again.
  const askToLeave = () => {
    shedding.changeView((session) => session.cover());
    setLeaving(true);
  };
  useBackRequests(backRequest, () => {
    // The press is dropped while a game loads, a step is under way or a write has failed.
    // Otherwise a running game asks first, while a finished one, the setup form and the question
    // about resuming exit at once.
    if (loading || busy || writeFailed) return;
    if (resuming || !saved || finished) onExit();
    else askToLeave();
  });

  const copy = sheddingCopy[lang];
  // A window 844 high with insets of 47 and 34 gives 844 - 81 - 52 = 711. At 500 without insets
  // the sum is 448, so the minimum of 480 applies.
  const height = Math.max(480, Math.floor(window.height - top - bottom) - 52);
  const message = noticeText(stepFailure, lang);
  const page = { copy, lang, height, message };
  return (
    <SavedShedding
      game={shedding}
      height={height}
      lang={lang}
      leaving={leaving}
      onExit={onExit}
      onRemote={onRemote}
      onStay={() => setLeaving(false)}
      onStep={onStep}
      run={run}
      state={{ ...state, loadFailure }}
    >
      {saved && model ? (
        <SavedFaces faces={saved.faces}>
          {model.screen === 'cover' && (
            <ShedLocalCover
              {...page}
              limit={saved.commandLimit}
              model={model}
              onExit={askToLeave}
              onReveal={() => turnHand((session) => session.reveal())}
            />
          )}
          {model.screen === 'turn' && (
            <ShedLocalTurn
              {...page}
              limit={saved.commandLimit}
              model={model}
              onCommand={(move) => void run((session) => session.move(move))}
              onCover={() => turnHand((session) => session.cover())}
              width={Math.min(window.width - 40, 430)}
            />
          )}
          {model.screen === 'results' && (
            <ShedLocalResults
              {...page}
              limit={saved.commandLimit}
              model={model}
              onExit={onExit}
              onNewGame={() => shedding.askToDiscard(true)}
              onNewRound={() => void run((session) => session.newRound())}
              xp={xp}
            />
          )}
        </SavedFaces>
      ) : (
        <SheddingSetup
          lang={lang}
          names={names}
          onChange={setNames}
          onExit={onExit}
          onRemote={onRemote}
          onStart={() => void start()}
          refused={namesRefused}
          unsaved={state.unsaved}
        />
      )}
    </SavedShedding>
  );
}

const notices: Partial<Record<string, 'recovered' | 'busy' | 'rejected'>> = {
  stale: 'recovered',
  busy: 'busy',
  covered: 'rejected',
  rejected: 'rejected',
};

function noticeText(stepFailure: string | null, lang: Locale): string {
  if (stepFailure === null) return '';
  const notice = notices[stepFailure];
  return notice ? sheddingCopy[lang][notice] : sheddingDurableCopy[lang].saveError;
}

/**
 * Calls `goBack` when the back key is pressed. A press that `goBack` ignores, for example while a
 * move is being saved, is not repeated later.
 */
function useBackRequests(request: number, goBack: () => void): void {
  // Starts at the current count, so mounting with a request of 3 does not answer a press made
  // earlier.
  const seen = useRef(request);
  // The effect runs only when the count changes, yet has to act on the latest render's state. The
  // effect event gives it the newest `goBack` without making that a dependency.
  const answer = useEffectEvent(goBack);
  useEffect(() => {
    if (seen.current === request) return;
    seen.current = request;
    answer();
  }, [request]);
}
