import { join } from 'node:path';

import { makePictures } from './setup/build.mjs';
import { installPackages } from './setup/packages.mjs';
import { run, runTool } from './setup/run.mjs';
import { makeSounds } from './setup/sounds.mjs';

const android = process.argv[2] === 'android';
const port = process.env.PORT || '8787';
const origin = process.env.LUMORA_ORIGIN || `http://localhost:${port}`;

/** The phone takes "localhost" for itself: this leads the service's port there to this machine. */
async function reachService() {
  const sdk = process.env.ANDROID_HOME;
  const adb = sdk ? join(sdk, 'platform-tools', 'adb') : 'adb';
  await run(adb, ['wait-for-device', 'reverse', `tcp:${port}`, `tcp:${port}`]).catch((error) =>
    console.warn(`The phone does not reach the service: ${error.message}`),
  );
}

await installPackages();
await Promise.all([makePictures(), makeSounds()]);
// The app with fast refresh, beside a service that starts anew with every change.
await Promise.all([
  android && reachService(),
  runTool('tsx', ['watch', 'service/main.ts'], {
    env: { ALLOW_ORIGIN: 'http://localhost:8081' },
    show: true,
  }),
  runTool('expo', android ? ['run:android'] : ['start', '--web'], {
    // Said only where it differs, so that the app opens the links of its usual domain.
    env: port === '8787' ? {} : { LUMORA_ORIGIN: origin },
    show: true,
  }),
]);
