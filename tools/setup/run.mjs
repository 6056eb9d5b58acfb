import './version.mjs';

import { spawn } from 'node:child_process';
import { constants, setPriority } from 'node:os';

/**
 * The running tools, each at the head of its own process group; null while tools stay in the group
 * of this process.
 */
let tools = null;

/**
 * From now on, SIGINT, SIGTERM and SIGHUP also end this process's tools and the processes that
 * these have started.
 */
export function endToolsOnSignal() {
  tools = new Set();
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
    const endTools = () => {
      // After a gentler signal, the browser tests can go on for a minute.
      for (const { pid } of tools) process.kill(-pid, 'SIGKILL');
      // Only now, because npm sends each signal a second time: without a listener, that one would
      // end this process before its tools.
      process.off(signal, endTools);
      process.kill(process.pid, signal);
    };
    process.on(signal, endTools);
  }
}

/**
 * Runs a command to its end. Resolves to its output, or rejects with it; with `show`, the output is
 * printed instead. A `patient` command lets other processes go first. The command is ended if it
 * reports the error `fatal`.
 */
export function run(command, args, options = {}) {
  const { env = {}, show = false, patient = false, isTool = false, fatal } = options;
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, {
      // Many servers set NODE_ENV for the service. Tests and development builds must not take it
      // over.
      env: { ...process.env, NODE_ENV: undefined, ...env },
      stdio: ['ignore', show ? 'inherit' : 'pipe', show ? 'inherit' : 'pipe'],
      detached: isTool && tools !== null,
    });
    if (isTool && child.pid) tools?.add(child);
    child.on('exit', () => tools?.delete(child));
    if (patient && child.pid) setPriority(child.pid, constants.priority.PRIORITY_BELOW_NORMAL);
    let output = '';
    child.stdout?.on('data', (chunk) => (output += chunk));
    child.stderr?.on('data', (chunk) => {
      output += chunk;
      if (fatal && chunk.includes(fatal)) child.kill();
    });
    child.on('error', reject);
    child.on('close', (code, signal) => {
      if (code === 0) resolve(output);
      else reject(new Error(`${command} ${args.join(' ')} failed (${code ?? signal})\n${output}`));
    });
  });
}

/** Runs a program of an installed package. */
export function runTool(name, args, options) {
  return run(process.execPath, [`node_modules/.bin/${name}`, ...args], {
    ...options,
    isTool: true,
  });
}
