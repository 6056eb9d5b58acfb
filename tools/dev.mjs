import { makePictures } from './setup/build.mjs';
import { installPackages } from './setup/packages.mjs';
import { runTool } from './setup/run.mjs';
import { makeSounds } from './setup/sounds.mjs';

/** The app with fast refresh, beside a service that starts anew with every change. */
const app = process.argv[2] === 'android' ? ['run:android'] : ['start', '--web'];

await installPackages();
await Promise.all([makePictures(), makeSounds()]);
await Promise.all([
  runTool('tsx', ['watch', 'service/main.ts'], {
    env: { ALLOW_ORIGIN: 'http://localhost:8081' },
    show: true,
  }),
  runTool('expo', app, { show: true }),
]);
