import { buildApp, makePictures } from './setup/build.mjs';
import { installPackages } from './setup/packages.mjs';
import { makeSounds } from './setup/sounds.mjs';

await installPackages();
await Promise.all([makePictures(), makeSounds()]);
await buildApp('web');
// In this very process, so that whoever ends it ends the service, which first answers what it was asked.
await import('tsx');
await import('../service/main.ts');
