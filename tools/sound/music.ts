/*
 * Holds three pieces as plain data and turns one into stereo samples. `perform` walks through the
 * form letter by letter and mixes plucked notes, bass and drum strokes into three buffers of the
 * same length, placed by their time in seconds. Two drones and the echo of a room are then added,
 * once for each side. Everything wraps around the end or fits it in whole periods, which is what
 * lets the piece loop. The result is not limited to -1 to 1, so it has to be levelled before it is
 * encoded.
 */
import { seededRandom } from '@/random/seeded-random';

import { drone, drum, mix, pluck, room, rush, silence, type Wave } from './synth';

/** A step of the scale, or null for a rest, and its length in beats. */
type Note = readonly [step: number | null, beats: number];
type Phrase = readonly Note[];

/**
 * `beats` has to be 16 for each letter of `form`: ten letters make 160. With fewer, the last part
 * would wrap around and sound over the first.
 */
type Piece = {
  beats: number;
  tempo: number;
  /**
   * In hertz, the pitch of step 0. The bass plays an octave below it.
   */
  root: number;
  /** In semitones above the root; 10.5 is a quarter tone above 10. */
  scale: readonly number[];
  /**
   * The lengths in a phrase add up to 16 beats. The next part starts on time regardless, so a
   * longer phrase would overlap it and a shorter one would leave a pause.
   */
  phrases: Readonly<Record<string, Phrase>>;
  /**
   * The order of the phrases, with four bars for each letter. The oud plays the capitals, the kanun
   * the small letters.
   */
  form: string;
  /** The drummer's bar in eighths: "D" is a deep stroke, "T" a light one and "." none. */
  rhythm: string;
};

const evening: Piece = {
  beats: 160,
  tempo: 124,
  root: 146.83,
  scale: [0, 2, 3, 5, 7, 8, 10],
  phrases: {
    a: [
      [4, 2],
      [3, 1],
      [2, 1],
      [3, 3],
      [null, 1],
      [2, 2],
      [1, 1],
      [0, 1],
      [1, 3],
      [null, 1],
    ],
    b: [
      [0, 1],
      [2, 1],
      [4, 2],
      [5, 1],
      [4, 1],
      [3, 2],
      [2, 1],
      [3, 1],
      [1, 2],
      [0, 3],
      [null, 1],
    ],
    c: [
      [7, 3],
      [6, 1],
      [5, 2],
      [4, 2],
      [5, 1],
      [6, 1],
      [4, 2],
      [4, 3],
      [null, 1],
    ],
    d: [
      [4, 1],
      [5, 1],
      [6, 2],
      [5, 1],
      [4, 1],
      [3, 2],
      [2, 2],
      [1, 2],
      [0, 3],
      [null, 1],
    ],
    e: [
      [0, 1],
      [4, 1],
      [7, 1],
      [4, 1],
      [2, 2],
      [null, 2],
      [3, 1],
      [5, 1],
      [7, 1],
      [5, 1],
      [4, 2],
      [null, 2],
    ],
  },
  form: 'ABabCDabEe',
  rhythm: 'D.T.D.T.',
};

const guests: Piece = {
  beats: 160,
  tempo: 132,
  root: 174.61,
  scale: [0, 2, 4, 5, 7, 9, 10.5],
  phrases: {
    a: [
      [2, 1],
      [4, 1],
      [4, 1],
      [5, 1],
      [4, 2],
      [null, 2],
      [2, 1],
      [3, 1],
      [4, 1],
      [2, 1],
      [1, 2],
      [null, 2],
    ],
    b: [
      [1, 1],
      [2, 1],
      [3, 1],
      [4, 1],
      [5, 1],
      [4, 1],
      [2, 2],
      [1, 1],
      [2, 1],
      [1, 1],
      [0, 3],
      [null, 2],
    ],
    c: [
      [7, 2],
      [6, 1],
      [5, 1],
      [4, 2],
      [5, 2],
      [6, 1],
      [5, 1],
      [4, 1],
      [2, 1],
      [4, 2],
      [null, 2],
    ],
    d: [
      [5, 1],
      [4, 1],
      [3, 1],
      [2, 1],
      [3, 2],
      [1, 2],
      [2, 1],
      [1, 1],
      [0, 2],
      [0, 2],
      [null, 2],
    ],
    e: [
      [0, 1],
      [2, 1],
      [4, 1],
      [2, 1],
      [5, 2],
      [4, 2],
      [null, 2],
      [4, 1],
      [2, 1],
      [0, 2],
      [null, 2],
    ],
  },
  form: 'aBAbcDAbeB',
  rhythm: 'DT.TD.T.',
};

const late: Piece = {
  beats: 144,
  tempo: 116,
  root: 130.81,
  scale: [0, 1, 4, 5, 7, 8, 10],
  phrases: {
    a: [
      [0, 3],
      [1, 1],
      [2, 3],
      [null, 1],
      [3, 2],
      [2, 1],
      [1, 1],
      [0, 3],
      [null, 1],
    ],
    b: [
      [4, 2],
      [3, 1],
      [2, 1],
      [3, 3],
      [null, 1],
      [2, 1],
      [1, 1],
      [2, 1],
      [1, 1],
      [0, 3],
      [null, 1],
    ],
    c: [
      [4, 3],
      [5, 1],
      [6, 2],
      [5, 2],
      [4, 2],
      [3, 1],
      [2, 1],
      [3, 3],
      [null, 1],
    ],
    d: [
      [7, 4],
      [6, 1],
      [5, 1],
      [4, 2],
      [3, 1],
      [2, 1],
      [1, 2],
      [0, 3],
      [null, 1],
    ],
  },
  form: 'AbABcDAbA',
  rhythm: 'D...T...',
};

export const PIECES: Readonly<Record<string, Piece>> = {
  'table-1': evening,
  'table-2': guests,
  'table-3': late,
};

/**
 * Despite its name, the length of a part in beats: four bars of four.
 */
const BARS = 16;

/** Returns the left and the right channel of a piece, which can repeat without a gap. */
export function perform({ beats, tempo, root, scale, phrases, form, rhythm }: Piece): Wave[] {
  const beat = 60 / tempo;
  const seconds = beats * beat;
  // The seed comes from the piece itself, so its timing and touch are the same in each run. One
  // more or one less call of `random` changes all the notes and strokes after it.
  const random = seededRandom(beats * tempo);
  // Steps beyond the scale continue in the next octave. With seven steps, step 7 is octave 1 and
  // index 0, so a root of 146.83 gives 293.66. `Math.floor` also keeps the index valid for
  // negative steps.
  const pitch = (step: number) => {
    const octave = Math.floor(step / scale.length);
    return root * 2 ** (octave + scale[step - octave * scale.length]! / 12);
  };

  const oud = silence(seconds);
  const kanun = silence(seconds);
  const drums = silence(seconds);

  [...form].forEach((letter, part) => {
    // Only the case tells the instruments apart: "A" and "a" play the same phrase.
    const onOud = letter === letter.toUpperCase();
    let at = part * BARS;
    for (const [step, length] of phrases[letter.toLowerCase()]!) {
      if (step !== null) {
        // Like a human player, plays slightly off the beat, and not always equally loud.
        const time = at * beat + random() * 0.018;
        const touch = 0.75 + random() * 0.25;
        if (onOud) {
          mix(oud, pluck(pitch(step), { bright: 0.32, ring: 0.995, seconds: 2.4 }), time, touch);
        } else {
          const string = { bright: 0.7, ring: 0.9975, seconds: 2.8 };
          mix(kanun, pluck(pitch(step) * 2, string), time, touch * 0.42);
          // A second string, 0.2% higher, 12 ms later and softer. Near 440 Hz the two differ by
          // almost 1 Hz, so the note shimmers slowly.
          mix(kanun, pluck(pitch(step) * 2.004, string), time + 0.012, touch * 0.34);
        }
      }
      // Stands outside the condition, because a rest takes time too.
      at += length;
    }

    for (let bar = 0; bar < 4; bar += 1) {
      const start = part * BARS + bar * 4;
      // The root, then step 4 or, in every second bar, step 3, two beats later. In all three
      // scales these are 7 and 5 semitones above the root.
      const bass = bar % 2 === 0 ? [0, 4] : [0, 3];
      bass.forEach((step, half) =>
        mix(
          oud,
          pluck(pitch(step) / 2, { bright: 0.18, seconds: 2.2 }),
          (start + half * 2) * beat,
          0.6,
        ),
      );
      // The first and the last part have no drums.
      if (part === 0 || part === form.length - 1) continue;
      [...rhythm].forEach((stroke, eighth) => {
        const time = (start + eighth / 2) * beat + random() * 0.008;
        if (stroke === 'D') mix(drums, drum(74, 0.34), time, 0.5);
        // The `else` below belongs to this condition alone, so a "D" on a full beat gets the rush
        // of noise as well as its drum.
        if (stroke === 'T') mix(drums, drum(310, 0.1, 0.8), time, 0.12);
        else if (eighth % 2 === 0) mix(drums, rush(0.06, 0.9), time, 0.05);
      });
    }
  });

  const air = drone(root, seconds, form.length);
  // Two swells fewer than the other drone, so that they rise and fall at different times: with ten
  // parts, every 20 beats instead of every 16. Both counts must be whole numbers, or the volume
  // would jump where the piece repeats.
  const fifth = drone(root * 1.5, seconds, form.length - 2);
  const side = (oudShare: number, kanunShare: number, spread: number) => {
    const dry = oud.map(
      (sample, index) =>
        sample * oudShare + kanun[index]! * kanunShare + air[index]! * 0.035 + fifth[index]! * 0.02,
    );
    // The drums are added after the echo, so they stay dry and equally loud on both sides.
    // `spread` lengthens the delays on the right, which makes the echoes of the two sides differ.
    return room(dry, 0.5, true, spread).map((sample, index) => sample + drums[index]!);
  };
  return [side(1, 0.75, 0), side(0.8, 1, 0.0023)];
}
