import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, statSync } from 'node:fs';
import { resolve } from 'node:path';

import { backupPath } from './data-file';
import type { Store } from './database';
import { logFault } from './log';
import { everyHour } from './timers';

const HOUR = 60 * 60_000;

/**
 * Copies the data once a day. It goes by the age of the last copy, so that this also works if the
 * service is restarted every day.
 */
export function backUpDaily(store: Store, file: string): void {
  everyHour(() => {
    const age = ageOf(backupPath(file));
    // While the clock was wrong, a copy may have been dated in the future.
    if (age >= 0 && age < 23 * HOUR) return;
    // Once a day, the log says that all is well: only sound data gets a new copy.
    const report = (isNew: boolean) =>
      isNew && console.log(`The data is sound, and copied to ${resolve(backupPath(file))}.`);
    backUp(store, file)
      .then(report)
      .catch((error) => logFault('daily copy', error));
  });
}

/** Copies the data while the service goes on, and returns whether there is a new copy. */
export function backUp(store: Store, file: string): Promise<boolean> {
  return store.whileFrozen(async () => {
    const copier = spawn(process.execPath, ['--import', 'tsx', 'service/backup-file.ts', file], {
      stdio: ['ignore', 'ignore', 'inherit'],
    });
    const [code] = await once(copier, 'exit');
    return code === 0;
  });
}

const ageOf = (path: string): number =>
  existsSync(path) ? Date.now() - statSync(path).mtimeMs : Infinity;
