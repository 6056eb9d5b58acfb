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

/** All effects, and as "music" the piece that was loaded last, which plays or is about to. */
const kept = new Map<number | 'music', AudioBuffer>();

/**
 * A decoded piece of music takes 20 MB, so the browser may forget the ones that were played before.
 */
const pieces = new Map<number, WeakRef<AudioBuffer>>();

const bufferOf = (file: number) => kept.get(file) ?? pieces.get(file)?.deref();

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
 * Whether the user has left the page and come back. An iPhone may then still call the mixer
 * interrupted although the phone call is over, so the next touch resumes it.
 */
let hasReturned = false;
document.addEventListener('visibilitychange', () => (hasReturned = !document.hidden));

/**
 * An active `AudioContext` uses battery even while it is silent, so it is suspended after a while.
 */
function wake(touch?: Event): AudioContext {
  const context = (mixer ??= new AudioContext());
  // During a phone call, `resume` would make an iPhone play the sounds into the call.
  if (context.state !== 'interrupted' || (touch && hasReturned)) {
    hasReturned = false;
    context.resume().catch(() => undefined);
  }
  clearTimeout(restTimer);
  restTimer = setTimeout(() => {
    const touched = navigator.userActivation?.hasBeenActive !== false;
    // After a phone call, only `resume` brings the music back on an iPhone.
    if (playingMusic.size > 0 || context.state === 'interrupted') wake();
    // Still suspended after `resume`: this is an iPhone, where only a touch can resume the context.
    // From now on it is never suspended, or players would not hear that it is their turn.
    else if (context.state === 'suspended' && touched) mayRest = false;
    else if (mayRest) context.suspend().catch(() => undefined);
  }, AWAKE_MS);
  return context;
}
addEventListener('click', wake, true);
addEventListener('keydown', wake, true);

export async function loadSound(_audio: ExpoAudio, file: number, isMusic: boolean): Promise<void> {
  if (isMusic && !canPlayMusic) return;
  // Music has no tones that would need the full rate, which takes more memory.
  const buffer = bufferOf(file) ?? (await decode(file, isMusic ? 32_000 : 44_100));
  kept.set(isMusic ? 'music' : file, buffer);
  if (isMusic) pieces.set(file, new WeakRef(buffer));
}

async function decode(file: number, rate: number): Promise<AudioBuffer> {
  const bytes = await (await fetch(addressOf(file))).arrayBuffer();
  return new OfflineAudioContext(1, 1, rate).decodeAudioData(bytes);
}

/**
 * Loads one sound after another. All at once, they would take every connection to the service, and
 * on a slow line the user's first reply or login would wait for them.
 */
export async function loadInAdvance<Name>(
  names: readonly Name[],
  load: (name: Name) => Promise<void>,
): Promise<void> {
  for (const name of names) await load(name);
}

export function soundPlayer(_audio: ExpoAudio, file: number, isMusic: boolean): SoundPlayer {
  const buffer = bufferOf(file);
  if (!buffer) throw new Error('not_ready');
  // The touch that starts the music may not have ended yet. The music is heard as soon as it has.
  const context = wake();
  const source = new AudioBufferSourceNode(context, { buffer });
  const loudness = new GainNode(context);
  source.connect(loudness).connect(context.destination);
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
      source.start();
    },
    pause: () => source.stop(),
    release() {
      loudness.disconnect();
      playingMusic.delete(source);
    },
  };
}
