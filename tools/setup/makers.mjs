import os from 'node:os';

import { makeIfChanged } from './fresh.mjs';
import { runTool } from './run.mjs';

let free = os.availableParallelism();
const waiting = [];

/**
 * Runs only as many tasks at once as there are cores: more would use up a small server's memory,
 * and save no time.
 */
async function whenCoreIsFree(work) {
  if (free > 0) free -= 1;
  else await new Promise((resolve) => waiting.push(resolve));
  try {
    await work();
  } finally {
    if (waiting.length > 0) waiting.shift()();
    else free += 1;
  }
}

/** Makes files with one of our scripts, unless they are up to date. */
export const makeFiles = (folder, { name, inputs, doing, script }) =>
  makeIfChanged(folder, { name, inputs: [...inputs, 'package-lock.json'] }, () =>
    whenCoreIsFree(async () => {
      console.log(`${doing} …`);
      await runTool('tsx', script);
    }),
  );
