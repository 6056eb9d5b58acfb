import { buildApp, makePictures } from './setup/build.mjs';
import { installPackages } from './setup/packages.mjs';
import { runTool } from './setup/run.mjs';

await installPackages();
await makePictures();
await buildApp('web');
await runTool('tsx', ['service/main.ts'], { show: true });
