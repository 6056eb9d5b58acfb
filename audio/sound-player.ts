import { Asset } from 'expo-asset';
import { type TurboModule, TurboModuleRegistry } from 'react-native';

import type { SoundPlayer } from './playback';

type ExpoAudio = typeof import('expo-audio');

/**
 * What `tools/native/SoundEffects.kt` does. Each sound that plays is a voice with a number of its
 * own.
 */
interface SoundEffects extends TurboModule {
  load(file: string): void;
  play(voice: number, file: string, volume: number): void;
  stop(voice: number): void;
  isCalling(): boolean;
}

/** Null in a build without it, as on an iPhone: there, `expo-audio` plays the effects, too. */
const effects = TurboModuleRegistry.get<SoundEffects>('SoundEffects');
let lastVoice = 0;

/** Whether this device can play music: some browsers cannot. */
export const canPlayMusic = true;

/** The path of each loaded sound's file. */
const copies = new Map<number, string>();

/**
 * In a release build, the sounds are resources of the app, which the library cannot load. They are
 * copied to files first.
 */
export async function loadSound(audio: ExpoAudio, file: number, isMusic: boolean): Promise<void> {
  if (copies.has(file)) return;
  const { localUri, uri } = await Asset.fromModule(file).downloadAsync();
  const copy = localUri ?? uri;
  if (effects && !isMusic) effects.load(copy);
  else await audio.preload(copy);
  copies.set(file, copy);
}

export function loadInAdvance<Name>(
  names: readonly Name[],
  load: (name: Name) => Promise<void>,
): void {
  names.forEach(load);
}

export function soundPlayer(audio: ExpoAudio, file: number, isMusic: boolean): SoundPlayer {
  const copy = copies.get(file);
  if (effects && !isMusic) return effectPlayer(effects, copy);
  // Android would play the music over the friends' voices. The next touch or piece tries again.
  if (effects?.isCalling()) throw new Error('calling');
  const player = audio.createAudioPlayer(copy ?? file, { updateInterval: 1000 });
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

function effectPlayer(phone: SoundEffects, copy: string | undefined): SoundPlayer {
  if (copy === undefined) throw new Error('not_ready');
  const voice = ++lastVoice;
  return {
    loop: false,
    volume: 1,
    play() {
      phone.play(voice, copy, this.volume);
    },
    pause: () => phone.stop(voice),
    release: () => undefined,
  };
}
