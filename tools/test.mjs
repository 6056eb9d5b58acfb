import os from 'node:os';

import { buildApp, buildKit } from './setup/build.mjs';
import { needChromium } from './setup/chromium.mjs';
import { installPackages } from './setup/packages.mjs';
import { makePicturesAndSounds, prepare } from './setup/prepare.mjs';
import { endToolsOnSignal, runTool } from './setup/run.mjs';

/**
 * Runs a tool that lets the tests go first on a busy machine: they take longest, and depend on the
 * clock.
 */
const patiently = (tool, ...args) => runTool(tool, args, { patient: true });

/**
 * All checks at once need up to 6 GB. A machine that is sold with 8 GB has a little less than that.
 */
const MEMORY_FOR_ALL = 7.5e9;

/**
 * Everything that has to hold before a change lands. With names as arguments, only those checks
 * run.
 */
const checks = {
  types: async () => {
    await Promise.all([patiently('tsc'), patiently('tsc', '-p', 'tsconfig.indexes.json')]);
  },
  lint: () => patiently('eslint', '.', '--max-warnings', '0', '--concurrency', 'auto'),
  // The format of a file does not depend on other files, so only files with new content are
  // checked.
  format: () =>
    patiently(
      'prettier',
      '--check',
      '.',
      '--cache',
      '--cache-strategy',
      'content',
      '--cache-location',
      '.cache/prettier',
    ),
  unit: () => runTool('jest', ['--maxWorkers', String(Math.ceil(os.availableParallelism() / 2))]),
  e2e: async () => {
    const [CHROMIUM] = await Promise.all([needChromium(), buildApp('web'), buildKit()]);
    return runTool('playwright', ['test', ...options], { env: { CHROMIUM } });
  },
  android: () => buildApp('android', { patient: true }),
};

const given = process.argv.slice(2);
const names = given.length > 0 ? given.filter((name) => name in checks) : Object.keys(checks);
/** Goes to the browser tests, such as the name of a file. */
const options = given.filter((name) => !(name in checks));
if (options.length > 0 && names.join() !== 'e2e') {
  throw new Error(`No such check: ${options.join(', ')}`);
}

endToolsOnSignal();
await prepare('The test run', installPackages, makePicturesAndSounds);

let failed = 0;
async function check(name) {
  const start = Date.now();
  const seconds = () => `${((Date.now() - start) / 1000).toFixed(1)} s`;
  try {
    const output = await checks[name]();
    const summary = (output ?? '').match(/^(Tests: .*|\s*\d+ passed.*)$/m)?.[0].trim();
    console.log(`✓ ${name}, ${seconds()}${summary ? `: ${summary}` : ''}`);
  } catch (error) {
    failed += 1;
    console.log(`✗ ${name}, ${seconds()}\n${error.message}`);
  }
}

// A container may use less memory than the machine has. Without a limit, `constrainedMemory`
// returns 0 or more than any machine has.
const memory = Math.min(os.totalmem(), process.constrainedMemory() || Infinity);
if (memory < MEMORY_FOR_ALL) for (const name of names) await check(name);
else await Promise.all(names.map(check));

console.log(`\n${names.length - failed} passed, ${failed} failed`);
process.exitCode = failed > 0 ? 1 : 0;
