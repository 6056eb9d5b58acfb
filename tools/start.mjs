import { takeAndroidApp } from './setup/android-app.mjs';
import { buildApp } from './setup/build.mjs';
import { installPackages } from './setup/packages.mjs';
import { makePicturesAndSounds, prepare } from './setup/prepare.mjs';

await prepare('Lumora', installPackages, makePicturesAndSounds, () => buildApp('web'));
Object.assign(process.env, await takeAndroidApp());
// The service runs in this process, so that a signal to end it reaches the service, which first
// answers its open requests.
await import('tsx');
await import('../service/main.ts');
