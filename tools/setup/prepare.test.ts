/*
 * Lets a tool fail inside a start and compares all that the start prints to stderr. The start runs
 * in a child process, because a failed step ends its process.
 */
import { spawnSync } from 'node:child_process';

/**
 * The tool's code travels in TOOL, which `run` hands on with the environment, so it stays out of
 * the command that the error message quotes.
 */
const START = `
  import { prepare } from './tools/setup/prepare.mjs';
  import { run } from './tools/setup/run.mjs';
  await prepare('Lumora', () => run(process.execPath, ['--eval', 'eval(process.env.TOOL)']));
`;

// The killed tool prints nothing: its cause is found by the signal's name, which `run` puts into
// the message in place of an exit code.
test.each([
  ['process.kill(process.pid, "SIGKILL")', 'It needs more memory: the first start takes 1 GB.'],
  ['throw new Error("ENOSPC: no space left on device, write")', 'The disk is full.'],
  [
    'throw "npm error request to https://npm.test/expo failed, reason: getaddrinfo EAI_AGAIN"',
    'Its packages are missing, and npm.test does not answer.',
  ],
  // Java says so of an older key file, and of a key with a password of its own.
  [
    'throw "Keystore was tampered with, or password was incorrect"',
    'The key has another password.',
  ],
  ['throw "UnrecoverableKeyException: Cannot recover key"', 'The key has another password.'],
])('a start that fails at "%s" names the cause in one line', (TOOL, cause) => {
  const { stderr } = spawnSync(process.execPath, ['--input-type=module', '--eval', START], {
    env: { ...process.env, TOOL },
    encoding: 'utf8',
  });
  expect(stderr).toBe(`Lumora cannot start. ${cause}\n`);
});
