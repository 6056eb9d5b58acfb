import { buildApp, makePictures } from './setup/build.mjs';
import { installPackages } from './setup/packages.mjs';
import { makeSounds } from './setup/sounds.mjs';

await installPackages();
await Promise.all([makePictures(), makeSounds()]);
await buildApp('web');
// The service runs in this process, so that a signal to end it reaches the service, which first
// answers its open requests.
await import('tsx');
await import('../service/main.ts');
