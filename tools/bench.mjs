import { readdirSync } from 'node:fs';

import { runTool } from './setup/run.mjs';

/**
 * Runs the measurements in tools/bench one after the other. With names as arguments, only those
 * run.
 */
const all = readdirSync('tools/bench')
  .filter((file) => file.endsWith('.ts') && file !== 'measure.ts')
  .map((file) => file.slice(0, -3));
const names = process.argv.length > 2 ? process.argv.slice(2) : all;

for (const name of names) {
  console.log(`\n${name}`);
  try {
    await runTool('tsx', [`tools/bench/${name}.ts`], { show: true });
  } catch {
    process.exitCode = 1;
  }
}
