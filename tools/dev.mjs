import { spawn } from 'node:child_process';
import { join } from 'node:path';

import { installPackages } from './setup/packages.mjs';
import { makePicturesAndSounds, prepare } from './setup/prepare.mjs';
import { run, runTool } from './setup/run.mjs';

const android = process.argv[2] === 'android';
const port = process.env.PORT || '8787';
const origin = process.env.LUMORA_ORIGIN || `http://localhost:${port}`;

/**
 * On the phone, "localhost" is the phone itself. This forwards the service's port from there to
 * this machine.
 */
async function reachService() {
  const sdk = process.env.ANDROID_HOME;
  const adb = sdk ? join(sdk, 'platform-tools', 'adb') : 'adb';
  await run(adb, ['wait-for-device', 'reverse', `tcp:${port}`, `tcp:${port}`]).catch((error) =>
    console.warn(`The phone does not reach the service: ${error.message}`),
  );
}

/**
 * Starts a service that restarts whenever its code changes. `started` tells whether it could start
 * the first time.
 */
function startService() {
  const service = spawn(process.execPath, ['node_modules/.bin/tsx', 'watch', 'service/main.ts'], {
    env: { ...process.env, NODE_ENV: undefined, ALLOW_ORIGIN: 'http://localhost:8081' },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  const started = new Promise((resolve) => {
    const hear = (text) => {
      process.stdout.write(text);
      if (/^Lumora (is at|cannot start)/m.test(text)) resolve(text.includes('Lumora is at'));
    };
    for (const output of [service.stdout, service.stderr])
      output.setEncoding('utf8').on('data', hear);
  });
  return { service, started };
}

await prepare('Lumora', installPackages, makePicturesAndSounds);
// The service starts before the app, whose output would hide the reason if the service cannot
// start.
const { service, started } = startService();
try {
  // If another service is already running, this one cannot start. A phone can use the other one,
  // but a page in the browser may be refused by it.
  if (!(await started) && !android) process.exitCode = 1;
  else {
    await Promise.all([
      android && reachService(),
      runTool('expo', android ? ['run:android'] : ['start', '--web'], {
        // Set only for an unusual port: with this setting, the app no longer opens the links of its
        // usual domain.
        env: port === '8787' ? {} : { LUMORA_ORIGIN: origin },
        show: true,
      }),
    ]);
  }
} finally {
  service.kill();
}
