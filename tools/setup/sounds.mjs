import { whenChanged } from './fresh.mjs';
import { runTool } from './run.mjs';

/** Three pieces of music and the effects, each in a process of its own. */
export async function makeSounds() {
  await Promise.all(
    ['table-1', 'table-2', 'table-3', 'effects'].map((name) => {
      const folder = `assets/audio/${name === 'effects' ? 'sfx' : 'music'}`;
      const inputs = ['tools/sound', 'package-lock.json'];
      return whenChanged(folder, { name: `sounds-${name}`, inputs }, async () => {
        console.log(`Playing ${name} …`);
        await runTool('tsx', ['tools/sound/make.ts', name], { show: true });
      });
    }),
  );
}
