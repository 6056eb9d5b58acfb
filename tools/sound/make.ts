/*
 * Renders the sounds that the arguments name, one after another. Each wave is synthesized, brought
 * to its loudness by `levelled`, encoded and written below `assets/audio`, and then measured for a
 * line of output. Paths are relative, so the working folder decides where the files land.
 */
import { mkdir, writeFile } from 'node:fs/promises';

import { EFFECTS } from './effects';
import { ogg, wav } from './files';
import { levelled, loudness, peak } from './loudness';
import { perform, PIECES } from './music';
import { halved, RATE } from './synth';

const MUSIC_LOUDNESS = -21;

const report = (name: string, seconds: number, sound: Parameters<typeof peak>[0]) =>
  console.log(
    `${name.padEnd(9)} ${seconds.toFixed(3)} s, ${loudness(sound).toFixed(1)} dB, peak ${peak(sound).toFixed(2)}`,
  );

/**
 * Makes the sounds that the arguments name: a piece of music such as "table-1", or "effects" for
 * all effects.
 */
for (const name of process.argv.slice(2)) {
  const piece = PIECES[name];
  if (piece) {
    const sound = levelled(perform(piece), MUSIC_LOUDNESS);
    await mkdir('assets/audio/music', { recursive: true });
    await writeFile(`assets/audio/music/${name}.ogg`, await ogg(sound));
    report(name, sound[0]!.length / 44_100, sound);
  } else {
    await mkdir('assets/audio/sfx', { recursive: true });
    for (const [effect, { make, decibels, rushes }] of Object.entries(EFFECTS)) {
      const [sound] = levelled([make()], decibels);
      // `halved` keeps one sample of two, so the header must state half the rate too: with `RATE`,
      // the effect would play twice as fast and an octave higher.
      const file = rushes ? wav(sound!) : wav(halved(sound!), RATE / 2);
      await writeFile(`assets/audio/sfx/${effect}.wav`, file);
      report(effect, sound!.length / 44_100, [sound!]);
    }
  }
}
