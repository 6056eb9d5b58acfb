import { makeFiles } from './makers.mjs';

/**
 * Makes the sounds that are out of date: each piece of music in a process of its own, and all
 * effects in another.
 */
export async function makeSounds() {
  await Promise.all(
    ['table-1', 'table-2', 'table-3', 'effects'].map((name) =>
      makeFiles(`assets/audio/${name === 'effects' ? 'sfx' : 'music'}`, {
        name: `sounds-${name}`,
        inputs: ['tools/sound'],
        doing: `Playing ${name}`,
        script: ['tools/sound/make.ts', name],
      }),
    ),
  );
}
