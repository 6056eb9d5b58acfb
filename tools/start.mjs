import { existsSync, readFileSync } from 'node:fs';

import { buildApp } from './setup/build.mjs';
import { installPackages } from './setup/packages.mjs';
import { makePicturesAndSounds, prepare } from './setup/prepare.mjs';

await prepare('Lumora', installPackages, makePicturesAndSounds, () => buildApp('web'));
// What `npm run release` has written about the Android app that the service hands out.
const file = 'data/android/settings.json';
if (existsSync(file)) Object.assign(process.env, JSON.parse(readFileSync(file, 'utf8')));
// The service runs in this process, so that a signal to end it reaches the service, which first
// answers its open requests.
await import('tsx');
await import('../service/main.ts');
