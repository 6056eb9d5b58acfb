import { useEffect, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTableMusic } from '@/audio/use-scenes';
import type { Locale } from '@/contracts/locales';
import { openGameHistory, saveGameResult } from '@/games/history/game-history';
import { SavedFaces, useGameFaces } from '@/games/kit/GameIdentity';
import { isRtl } from '@/packages/ui/text';
import { useFreshStep } from '@/packages/ui/use-fresh-step';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { randomUuid } from '@/platform/random-uuid';
import { onWindowFocus } from '@/platform/window-focus';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';

import type { FinishedSheddingTable } from './controller';
import { sheddingCopy, sheddingDefaultNames } from './copy';
import { openSheddingDeviceStore } from './device-store';
import { LocalShedding, type LocalSheddingState } from './local-shedding';
import { keepSheddingOnce, sheddingGameUuid } from './result';
import { sheddingDurableCopy } from './saved-copy';
import { SavedShedding } from './SavedShedding';
import { SheddingSetup } from './SheddingSetup';
import { ShedLocalCover } from './ShedLocalCover';
import { ShedLocalResults } from './ShedLocalResults';
import { ShedLocalTurn } from './ShedLocalTurn';

const shedding = new LocalShedding({ openStore: openSheddingDeviceStore, uuid: randomUuid });

type SheddingGameProps = {
  lang: Locale;
  /** Grows with each press of the phone's back key. */
  backRequest: number;
  onExit: () => void;
  onStep: () => void;
  onRemote?: () => void;
};

/** The shedding game for two to four round one phone; only the player to move opens a hand. */
export function SheddingGame({ lang, backRequest, onExit, onStep, onRemote }: SheddingGameProps) {
  const state = useObservable(shedding);
  const { model, finished, commandLimit: limit } = state;
  const { loading, loadFailure, writePending, resuming, discarding, leaving } = state;
  useFreshStep(loading, loadFailure, writePending, resuming, discarding, leaving, model?.screen);
  const { faces } = useGameFaces();
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();

  useEffect(() => shedding.enter(isRtl(lang) ? 'rtl' : 'ltr'), [lang]);
  useEffect(() => {
    const stops = [
      onForeground((active) =>
        shedding.watch({ type: 'app-state', state: active ? 'active' : 'background' }),
      ),
      onWindowFocus((focused) => shedding.watch({ type: 'focus', focused })),
    ];
    return () => stops.forEach((stop) => stop());
  }, []);
  useBackRequests(backRequest, onExit);
  useKeptResult(finished, faces);
  useTableMusic('shedding', phaseOf(state), 'local-shedding');
  const xp = useLocalXp('shedding', state.loading ? null : finished !== null, {
    gameId: (finished && sheddingGameUuid(finished.gameId)) ?? undefined,
  });

  const run = async (step: Promise<void> | void) => {
    await step;
    onStep();
  };
  const copy = sheddingCopy[lang];
  const height = Math.max(480, Math.floor(window.height - top - bottom) - 52);
  const message = noticeText(state, lang);
  const page = { copy, lang, limit, height, message };
  const names = state.names ?? sheddingDefaultNames[lang];
  return (
    <SavedShedding
      game={shedding}
      height={height}
      lang={lang}
      notice={message}
      onExit={onExit}
      onRemote={onRemote}
      run={run}
      state={state}
    >
      {!model && (
        <SheddingSetup
          lang={lang}
          names={names}
          onChange={(typed) => shedding.rename(typed)}
          onExit={onExit}
          onRemote={onRemote}
          onStart={() => void run(shedding.start(names, faces))}
          refused={state.namesRefused}
          unsaved={state.unsaved}
        />
      )}
      <SavedFaces faces={state.faces}>
        {model?.screen === 'cover' && (
          <ShedLocalCover
            {...page}
            model={model}
            onExit={() => shedding.askToLeave(true)}
            onReveal={() => void run(shedding.reveal())}
          />
        )}
        {model?.screen === 'turn' && (
          <ShedLocalTurn
            {...page}
            model={model}
            onCommand={(move) => void run(shedding.move(move))}
            onCover={() => void run(shedding.cover())}
            width={Math.min(window.width - 40, 430)}
          />
        )}
        {model?.screen === 'results' && (
          <ShedLocalResults
            {...page}
            model={model}
            onExit={() => shedding.askToLeave(true)}
            onNewGame={() => shedding.askToDiscard(true)}
            onNewRound={() => void run(shedding.newRound())}
            xp={xp}
          />
        )}
      </SavedFaces>
    </SavedShedding>
  );
}

function noticeText({ notice }: LocalSheddingState, lang: Locale): string {
  if (notice === null) return '';
  return notice === 'saveError' ? sheddingDurableCopy[lang].saveError : sheddingCopy[lang][notice];
}

function phaseOf(state: LocalSheddingState): 'lobby' | 'playing' | 'result' {
  const { loading, loadFailure, resuming, discarding, leaving, model } = state;
  if (!model || loading || loadFailure !== null || resuming || discarding || leaving) {
    return 'lobby';
  }
  return model.screen === 'results' ? 'result' : 'playing';
}

/** A press that comes while a move is being saved is dropped, not kept for later. */
function useBackRequests(request: number, onExit: () => void): void {
  const seen = useRef(request);
  useEffect(() => {
    if (seen.current === request) return;
    seen.current = request;
    if (shedding.back()) onExit();
  }, [request, onExit]);
}

/** Puts each finished game into the history once; without that it is over all the same. */
function useKeptResult(finished: FinishedSheddingTable | null, faces: readonly number[]): void {
  const kept = useRef<string | null>(null);
  useEffect(() => {
    if (!finished || kept.current === finished.gameId) return;
    kept.current = finished.gameId;
    openGameHistory()
      .then((store) => keepSheddingOnce(store, finished, faces, saveGameResult))
      .catch(() => undefined);
  }, [finished, faces]);
}
