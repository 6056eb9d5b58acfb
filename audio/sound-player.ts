import { Asset } from 'expo-asset';

import type { SoundPlayer } from './playback';

type ExpoAudio = typeof import('expo-audio');

/** Whether this device can play music: some browsers cannot. */
export const canPlayMusic = true;

/** The path of each loaded sound's file. */
const copies = new Map<number, string>();

/**
 * In a release build, the sounds are resources of the app, which the library cannot load. They are
 * copied to files first.
 */
export async function loadSound(audio: ExpoAudio, file: number, _isMusic: boolean): Promise<void> {
  if (copies.has(file)) return;
  const { localUri, uri } = await Asset.fromModule(file).downloadAsync();
  const copy = localUri ?? uri;
  await audio.preload(copy);
  copies.set(file, copy);
}

export function loadInAdvance<Name>(
  names: readonly Name[],
  load: (name: Name) => Promise<void>,
): void {
  names.forEach(load);
}

export function soundPlayer(audio: ExpoAudio, file: number, _isMusic: boolean): SoundPlayer {
  const player = audio.createAudioPlayer(copies.get(file) ?? file, { updateInterval: 1000 });
  return {
    get loop() {
      return player.loop;
    },
    set loop(value) {
      player.loop = value;
    },
    get volume() {
      return player.volume;
    },
    set volume(value) {
      player.volume = value;
    },
    play: () => player.play(),
    pause: () => player.pause(),
    release() {
      player.remove();
      player.release();
    },
  };
}
