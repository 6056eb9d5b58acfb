import { drum, fade, mix, pluck, room, rush, silence, type Wave } from './synth';

/** The notes of the effects, in hertz. They fit the key of the `evening` music. */
const D = 293.66;
const F = 349.23;
const A = 440;

type Part = readonly [sound: Wave, at: number, volume: number];

function together(seconds: number, parts: readonly Part[], echo = 0.25): Wave {
  const wave = silence(seconds);
  for (const [sound, at, volume] of parts) {
    mix(wave, fade(sound.slice(0, wave.length - Math.round(at * 44_100)), 0.001, 0.05), at, volume);
  }
  return fade(room(wave, echo, false), 0.001, 0.06);
}

const note = (pitch: number, seconds = 0.8) => pluck(pitch, { seconds, bright: 0.45 });

type Effect = {
  make: () => Wave;
  decibels: number;
  /**
   * Set for the rustle of cards, whose tones reach as high as people can hear. Other effects sound
   * the same with half the samples.
   */
  rushes?: true;
};

/** Each effect lasts less than two seconds and is quieter than the music. */
export const EFFECTS: Readonly<Record<string, Effect>> = {
  tap: { decibels: -34, make: () => together(0.14, [[drum(520, 0.06, 0.2), 0, 0.5]], 0.1) },
  // Calls back a player who has looked away, so it has to be heard over the music and the cards.
  tick: { decibels: -24, make: () => together(0.12, [[drum(880, 0.05), 0, 0.5]], 0.1) },
  deal: {
    decibels: -32,
    rushes: true,
    make: () =>
      together(
        0.5,
        [0, 0.11, 0.22, 0.33].map((at) => [rush(0.12, 0.5), at, 0.7]),
      ),
  },
  play: {
    decibels: -30,
    rushes: true,
    make: () =>
      together(
        0.26,
        [
          [rush(0.09, 0.6), 0, 0.7],
          [drum(150, 0.12, 0.5), 0.05, 0.6],
        ],
        0.15,
      ),
  },
  trick: {
    decibels: -30,
    rushes: true,
    make: () =>
      together(0.7, [
        [rush(0.28, 0.4), 0, 0.9],
        [note(A, 0.45), 0.18, 0.4],
      ]),
  },
  join: {
    decibels: -29,
    make: () =>
      together(0.9, [
        [note(D), 0, 0.6],
        [note(A), 0.12, 0.6],
      ]),
  },
  ready: {
    decibels: -29,
    make: () =>
      together(0.9, [
        [note(A), 0, 0.6],
        [note(D * 2), 0.12, 0.6],
      ]),
  },
  contract: {
    decibels: -28,
    make: () =>
      together(1.1, [
        [note(D / 2, 1), 0, 0.8],
        [note(F), 0.16, 0.5],
        [drum(74, 0.3), 0, 0.4],
      ]),
  },
  double: {
    decibels: -28,
    make: () =>
      together(1, [
        [note(D), 0, 0.7],
        [note(D * 2), 0.1, 0.7],
        [drum(310, 0.1, 0.7), 0.1, 0.3],
      ]),
  },
  win: {
    decibels: -27,
    make: () =>
      together(
        1.8,
        [D, F, A, D * 2, F * 2].map((pitch, step) => [note(pitch, 1.2), step * 0.12, 0.6]),
      ),
  },
  lose: {
    decibels: -29,
    make: () =>
      together(
        1.5,
        [A, F, D].map((pitch, step) => [note(pitch / 2, 1), step * 0.2, 0.6]),
      ),
  },
  error: {
    decibels: -30,
    make: () =>
      together(
        0.5,
        [0, 0.13].map((at) => [pluck(D / 2, { seconds: 0.25, bright: 0.1, ring: 0.97 }), at, 0.8]),
      ),
  },
};
