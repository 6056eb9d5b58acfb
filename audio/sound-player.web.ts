import { Asset } from 'expo-asset';

import type { SoundPlayer } from './playback';

type ExpoAudio = typeof import('expo-audio');

const addressOf = (file: number) => Asset.fromModule(file).uri;

/**
 * On an iPhone, a page cannot set the volume of an audio element. Music would play at full volume
 * and drown the conversation, so no music is played there.
 */
export const canPlayMusic = (() => {
  const media = new Audio();
  media.volume = 0;
  return media.volume === 0;
})();

// Otherwise, an iPhone would stop the user's own music at the app's first sound instead of lowering
// it.
const { audioSession } = navigator as Navigator & { audioSession?: { type: string } };
if (audioSession) audioSession.type = 'transient';

/**
 * Effects are played by an `AudioContext`, which every browser allows once the user has touched the
 * page.
 */
const effects = new Map<number, AudioBuffer>();
let mixer: AudioContext | undefined;

/** Longer than any effect lasts. */
const AWAKE_MS = 5000;
let restTimer: ReturnType<typeof setTimeout> | undefined;
let mayRest = true;

/**
 * An active `AudioContext` uses battery even while it is silent, so it is suspended after a while.
 */
function wake(): void {
  const context = (mixer ??= new AudioContext());
  context.resume().catch(() => undefined);
  clearTimeout(restTimer);
  restTimer = setTimeout(() => {
    // Still suspended after `resume`: this is an iPhone, where only a touch can resume the context.
    // From now on it is never suspended, or players would not hear that it is their turn.
    if (context.state === 'suspended') mayRest = false;
    if (mayRest) context.suspend().catch(() => undefined);
  }, AWAKE_MS);
}
addEventListener('click', wake, true);
addEventListener('keydown', wake, true);

export async function loadSound(audio: ExpoAudio, file: number, isMusic: boolean): Promise<void> {
  if (isMusic) {
    if (canPlayMusic) await audio.preload(file);
    return;
  }
  const bytes = await (await fetch(addressOf(file))).arrayBuffer();
  effects.set(file, await new OfflineAudioContext(1, 1, 44_100).decodeAudioData(bytes));
}

export const soundPlayer = (_audio: ExpoAudio, file: number, isMusic: boolean): SoundPlayer =>
  isMusic ? musicPlayer(file) : effectPlayer(file);

function effectPlayer(file: number): SoundPlayer {
  const buffer = effects.get(file);
  if (!mixer || !buffer) throw new Error('not_ready');
  const source = new AudioBufferSourceNode(mixer, { buffer });
  const loudness = new GainNode(mixer);
  source.connect(loudness).connect(mixer.destination);
  return {
    loop: false,
    get volume() {
      return loudness.gain.value;
    },
    set volume(value) {
      loudness.gain.value = value;
    },
    play() {
      wake();
      source.start();
    },
    pause: () => loudness.disconnect(),
    release: () => source.disconnect(),
  };
}

/**
 * Used instead of the library's own player, which leaves an unhandled error when a sound is stopped
 * before it has begun.
 */
function musicPlayer(file: number): SoundPlayer {
  if (!canPlayMusic) throw new Error('not_supported');
  const media = new Audio(addressOf(file));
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
      // Browsers refuse all sound until the user has touched the page, even if a link has opened
      // it.
      if (navigator.userActivation?.hasBeenActive === false) throw new Error('not_allowed');
      media.play().catch(() => undefined);
    },
    pause: () => media.pause(),
    release: () => media.removeAttribute('src'),
  };
}
