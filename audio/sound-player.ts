import type { SoundPlayer } from './playback';

export function soundPlayer(audio: typeof import('expo-audio'), file: number): SoundPlayer {
  const player = audio.createAudioPlayer(file, { updateInterval: 1000 });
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
