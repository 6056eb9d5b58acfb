import './version.mjs';

import { spawn } from 'node:child_process';
import { constants, setPriority } from 'node:os';

/**
 * Runs a command to its end. Resolves to its output, or rejects with it. A patient one takes what
 * others leave of the machine.
 */
export function run(command, args, { env = {}, show = false, patient = false } = {}) {
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, {
      // Set for the service, on many servers; tests and development builds would take it as theirs.
      env: { ...process.env, NODE_ENV: undefined, ...env },
      stdio: ['ignore', show ? 'inherit' : 'pipe', show ? 'inherit' : 'pipe'],
    });
    if (patient && child.pid) setPriority(child.pid, constants.priority.PRIORITY_BELOW_NORMAL);
    let output = '';
    child.stdout?.on('data', (chunk) => (output += chunk));
    child.stderr?.on('data', (chunk) => (output += chunk));
    child.on('error', reject);
    child.on('close', (code) => {
      if (code === 0) resolve(output);
      else reject(new Error(`${command} ${args.join(' ')} failed (${code})\n${output}`));
    });
  });
}

/** Runs a program of an installed package. */
export function runTool(name, args, options) {
  return run(process.execPath, [`node_modules/.bin/${name}`, ...args], options);
}
