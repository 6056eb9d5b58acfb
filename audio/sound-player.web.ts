import { Asset } from 'expo-asset';

import type { SoundPlayer } from './playback';

type ExpoAudio = typeof import('expo-audio');

const addressOf = (file: number) => Asset.fromModule(file).uri;

/** Whether this browser can read the files of the music: Safari can from version 18.4 on. */
export const canPlayMusic = new Audio().canPlayType('audio/ogg; codecs=vorbis') !== '';

// Otherwise, an iPhone would stop the user's own music at the app's first sound instead of lowering
// it.
const { audioSession } = navigator as Navigator & { audioSession?: { type: string } };
if (audioSession) audioSession.type = 'transient';

const effects = new Map<number, AudioBuffer>();

/**
 * A decoded piece of music takes 20 MB, so the browser may forget the pieces that are not playing
 * when it runs short of memory.
 */
const music = new Map<number, WeakRef<AudioBuffer>>();

const bufferOf = (file: number) => effects.get(file) ?? music.get(file)?.deref();

/**
 * Plays all sounds. Every browser allows that once the user has touched the page, and unlike a media
 * element, it does not stop the music of other apps.
 */
let mixer: AudioContext | undefined;
const playingMusic = new Set<AudioBufferSourceNode>();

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
    if (mayRest && playingMusic.size === 0) context.suspend().catch(() => undefined);
  }, AWAKE_MS);
}
addEventListener('click', wake, true);
addEventListener('keydown', wake, true);

export async function loadSound(_audio: ExpoAudio, file: number, isMusic: boolean): Promise<void> {
  if (bufferOf(file) || (isMusic && !canPlayMusic)) return;
  const bytes = await (await fetch(addressOf(file))).arrayBuffer();
  // Music has no tones that would need the full rate, which takes more memory.
  const decoder = new OfflineAudioContext(1, 1, isMusic ? 32_000 : 44_100);
  const buffer = await decoder.decodeAudioData(bytes);
  if (isMusic) music.set(file, new WeakRef(buffer));
  else effects.set(file, buffer);
}

export function soundPlayer(_audio: ExpoAudio, file: number, isMusic: boolean): SoundPlayer {
  const buffer = bufferOf(file);
  if (!mixer || !buffer) throw new Error('not_ready');
  const source = new AudioBufferSourceNode(mixer, { buffer });
  const loudness = new GainNode(mixer);
  source.connect(loudness).connect(mixer.destination);
  return {
    get loop() {
      return source.loop;
    },
    set loop(value) {
      source.loop = value;
    },
    get volume() {
      return loudness.gain.value;
    },
    set volume(value) {
      loudness.gain.value = value;
    },
    play() {
      if (isMusic) playingMusic.add(source);
      wake();
      source.start();
    },
    pause: () => source.stop(),
    release() {
      loudness.disconnect();
      // From now on, the mixer may rest again.
      if (playingMusic.delete(source)) wake();
    },
  };
}
