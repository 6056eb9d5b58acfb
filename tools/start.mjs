import { buildApp, makePictures } from './setup/build.mjs';
import { installPackages } from './setup/packages.mjs';
import { runTool } from './setup/run.mjs';
import { makeSounds } from './setup/sounds.mjs';

await installPackages();
await Promise.all([makePictures(), makeSounds()]);
await buildApp('web');
await runTool('tsx', ['service/main.ts'], { show: true });
