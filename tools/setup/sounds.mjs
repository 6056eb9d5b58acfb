import { makeFiles } from './makers.mjs';

/** Makes the three pieces of music and the effects, each in a process of its own. */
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
