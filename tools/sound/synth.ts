import { seededRandom } from '@/random/seeded-random';

export const RATE = 44_100;

/** The samples of one channel, from -1 to 1 once the sound is finished. */
export type Wave = Float32Array;

const noise = seededRandom(7);

export const silence = (seconds: number): Wave => new Float32Array(Math.round(seconds * RATE));

/**
 * Adds a sound to another. What reaches past the end continues at the start, as the music repeats.
 */
export function mix(target: Wave, sound: Wave, at: number, volume = 1): void {
  const start = Math.round(at * RATE);
  for (let index = 0; index < sound.length; index += 1) {
    target[(start + index) % target.length]! += sound[index]! * volume;
  }
}

type Pluck = {
  seconds?: number;
  /** 0 sounds like a soft finger, 1 like a quill. */
  bright?: number;
  /** How long the string rings: 0.99 is short, 0.999 long. */
  ring?: number;
};

/**
 * Returns the sound of a plucked string: a burst of noise that repeats and becomes softer each
 * time.
 */
export function pluck(
  pitch: number,
  { seconds = 2, bright = 0.5, ring = 0.996 }: Pluck = {},
): Wave {
  const wave = silence(seconds);
  // Softening delays each round by half a sample, and a filter adds the remaining fraction. With
  // whole samples only, high notes would be out of tune.
  const period = RATE / pitch - 0.5;
  const string = new Float32Array(Math.floor(period - 0.1));
  const rest = period - string.length;
  const slow = (1 - rest) / (1 + rest);

  let burst = 0;
  for (let index = 0; index < string.length; index += 1) {
    burst += (noise() * 2 - 1 - burst) * (0.15 + bright * 0.85);
    string[index] = burst;
  }
  let before = 0;
  let soft = 0;
  let delayed = 0;
  for (let index = 0; index < wave.length; index += 1) {
    const place = index % string.length;
    const now = string[place]!;
    const softer = ((now + before) / 2) * ring;
    delayed = slow * softer + soft - slow * delayed;
    wave[index] = now;
    string[place] = delayed;
    before = now;
    soft = softer;
  }
  return fade(wave, 0.002, 0.3);
}

/** A drum with a soft skin: the tone falls as it dies away. */
export function drum(pitch: number, seconds: number, snap = 0): Wave {
  const wave = silence(seconds);
  let phase = 0;
  for (let index = 0; index < wave.length; index += 1) {
    const time = index / RATE;
    phase += (2 * Math.PI * pitch * (1 + 0.8 * Math.exp(-time * 45))) / RATE;
    const hiss = (noise() * 2 - 1) * snap * Math.exp(-time * 130);
    wave[index] = (Math.sin(phase) + hiss) * Math.exp((-time * 6) / seconds);
  }
  return fade(wave, 0.001, 0.03);
}

/** A rush of noise that swells and fades, like a card that slides over cloth. */
export function rush(seconds: number, tone: number): Wave {
  const wave = silence(seconds);
  let low = 0;
  let lower = 0;
  for (let index = 0; index < wave.length; index += 1) {
    low += (noise() * 2 - 1 - low) * tone;
    lower += (low - lower) * tone * 0.4;
    wave[index] = (low - lower) * Math.sin((Math.PI * index) / wave.length) ** 2;
  }
  return wave;
}

/**
 * A quiet, held tone that swells slowly. It has only whole periods, so that it repeats without a
 * break.
 */
export function drone(pitch: number, seconds: number, swells: number): Wave {
  const wave = silence(seconds);
  const periods = Math.round(pitch * seconds);
  for (let index = 0; index < wave.length; index += 1) {
    const turn = (2 * Math.PI * index) / wave.length;
    const tone = Math.sin(turn * periods) + 0.3 * Math.sin(turn * periods * 2);
    wave[index] = tone * (0.6 - 0.4 * Math.cos(turn * swells));
  }
  return wave;
}

export function fade(wave: Wave, attack: number, release: number): Wave {
  const rise = attack * RATE;
  const fall = Math.min(release * RATE, wave.length / 2);
  for (let index = 0; index < wave.length; index += 1) {
    wave[index]! *= Math.min(1, index / rise, (wave.length - index) / fall);
  }
  return wave;
}

/**
 * Adds the echo of a room with rugs. A sound that loops runs through it twice, so that its start
 * has the echo of its end.
 */
export function room(dry: Wave, amount: number, loops: boolean, spread = 0): Wave {
  const wet = new Float32Array(dry.length);
  for (const delay of [0.0297, 0.0371, 0.0411, 0.0437]) {
    const line = new Float32Array(Math.round((delay + spread) * RATE));
    let damped = 0;
    for (let index = 0; index < dry.length * (loops ? 2 : 1); index += 1) {
      const place = index % line.length;
      const echo = line[place]!;
      damped += (echo - damped) * 0.45;
      line[place] = dry[index % dry.length]! + damped * 0.8;
      if (index >= dry.length || !loops) wet[index % dry.length]! += echo / 4;
    }
  }
  return dry.map((sample, index) => sample + wet[index]! * amount);
}

const TAPS = 63;

/**
 * Returns every other sample of a sound, after removing the tones that are too high for so few
 * samples.
 */
export function halved(wave: Wave): Wave {
  const middle = (TAPS - 1) / 2;
  const weights = Array.from({ length: TAPS }, (_, tap) => {
    const from = tap - middle;
    const window = 0.54 + 0.46 * Math.cos((Math.PI * from) / (middle + 1));
    return (from === 0 ? 1 : Math.sin(0.47 * Math.PI * from) / (0.47 * Math.PI * from)) * window;
  });
  const sum = weights.reduce((total, weight) => total + weight);
  const sample = (at: number) =>
    weights.reduce((total, weight, tap) => total + weight * (wave[at + tap - middle] ?? 0), 0);
  return Float32Array.from({ length: Math.ceil(wave.length / 2) }, (_, at) => sample(at * 2) / sum);
}
