/*
 * Creates one `AppAudio` for each mounted provider, starts it while `active` is true, and shares
 * its state and methods through a context. Each new state from `useObservable` builds a new
 * controls object, which renders the readers of the context again.
 */
import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';

import { watchForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { textStore } from '@/platform/text-store';

import { AppAudio, type AudioState } from './app-audio';
import { expoDriver } from './expo-driver';
import { audioDeviceStore } from './preferences';

export type AudioControls = AudioState & {
  change: AppAudio['choose'];
} & Pick<AppAudio, 'arm' | 'emit' | 'scene' | 'pause' | 'toggleMute' | 'observe' | 'resetEvents'>;

const AudioContext = createContext<AudioControls | null>(null);

/**
 * Null outside a provider, so callers must check for that.
 */
export const useAudio = (): AudioControls | null => useContext(AudioContext);

const audioStore = audioDeviceStore(textStore);

/** Loads the sounds once `active` is true. */
export function AudioProvider({
  active = true,
  children,
}: PropsWithChildren<{ active?: boolean }>) {
  const [audio] = useState(
    () =>
      new AppAudio({ store: audioStore, driver: expoDriver, watchForeground, random: Math.random }),
  );
  const state = useObservable(audio);
  // `start` returns its own cleanup, which React runs when `active` turns false or the provider
  // unmounts.
  useEffect(() => (active ? audio.start() : undefined), [active, audio]);

  const controls = useMemo<AudioControls>(() => {
    // The methods are taken off the instance and called without it, so they must not rely on
    // `this` being set by the caller.
    const { choose, arm, emit, scene, pause, toggleMute, observe, resetEvents } = audio;
    return { ...state, change: choose, arm, emit, scene, pause, toggleMute, observe, resetEvents };
  }, [audio, state]);
  return <AudioContext value={controls}>{children}</AudioContext>;
}
