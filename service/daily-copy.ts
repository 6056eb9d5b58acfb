import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, statSync } from 'node:fs';

import { copyOf } from './data-file';
import type { Store } from './database';
import { later } from './later';
import { logFault } from './log';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Each day, also where the service starts anew every evening; never while all phones come back. */
export function keepCopy(store: Store, file: string, first = MINUTE): void {
  later(() => {
    keepCopy(store, file, HOUR);
    if (ageOf(copyOf(file)) < DAY - HOUR) return;
    renewCopy(store, file).catch((error) => logFault('daily copy', error));
  }, first);
}

/** Takes a while, in which everybody goes on. Tells whether there is a new copy. */
export function renewCopy(store: Store, file: string): Promise<boolean> {
  return store.besideStillFile(async () => {
    const copier = spawn(process.execPath, ['--import', 'tsx', 'service/copy-file.ts', file], {
      stdio: ['ignore', 'ignore', 'inherit'],
    });
    const [code] = await once(copier, 'exit');
    return code === 0;
  });
}

const ageOf = (path: string): number =>
  existsSync(path) ? Date.now() - statSync(path).mtimeMs : Infinity;
