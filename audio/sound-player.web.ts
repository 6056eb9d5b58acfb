import { Asset } from 'expo-asset';

import type { SoundPlayer } from './playback';

type ExpoAudio = typeof import('expo-audio');

export const loadSound = async (audio: ExpoAudio, file: number) => audio.preload(file);

/** The library's own player leaves an unhandled error behind when a sound ends before it began. */
export function soundPlayer(_audio: ExpoAudio, file: number): SoundPlayer {
  const media = new Audio(Asset.fromModule(file).uri);
  return {
    get loop() {
      return media.loop;
    },
    set loop(value) {
      media.loop = value;
    },
    get volume() {
      return media.volume;
    },
    set volume(value) {
      media.volume = value;
    },
    play() {
      // Browsers refuse all sound until the user has touched the page, also when a link has opened it.
      if (navigator.userActivation?.hasBeenActive === false) throw new Error('not_allowed');
      media.play().catch(() => undefined);
    },
    pause: () => media.pause(),
    release: () => media.removeAttribute('src'),
  };
}
