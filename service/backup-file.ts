import {
  closeSync,
  constants,
  copyFileSync,
  fsyncSync,
  openSync,
  renameSync,
  rmSync,
  statfsSync,
  statSync,
} from 'node:fs';
import { constants as system, setPriority } from 'node:os';
import { dirname } from 'node:path';

import Database from 'libsql';

import { backupPath, markClosed, mustBeSound } from './data-file';

// Copies the data in a process of its own. If the service itself opened and closed the file a
// second time, it would lose its locks on it.
const [file = ''] = process.argv.slice(2);
const copy = backupPath(file);
const draft = `${copy}-new`;

function makeDraft(): void {
  const { size, mtimeMs } = statSync(file);
  const { bavail, bsize } = statfsSync(dirname(file));
  // Leaves enough room on the disk for the service itself to go on writing.
  if (bavail * bsize < 2 * size) throw new Error('There is too little room on the disk.');
  copyFileSync(file, draft, constants.COPYFILE_FICLONE);
  if (statSync(file).mtimeMs !== mtimeMs) throw new Error('The service has stopped meanwhile.');

  const written = openSync(draft, 'r+');
  markClosed(written);
  fsyncSync(written);
  closeSync(written);
  const database = new Database(draft);
  mustBeSound(database, file);
  database.close();
}

setPriority(system.priority.PRIORITY_LOW);
try {
  makeDraft();
  renameSync(draft, copy);
} catch (error) {
  rmSync(draft, { force: true });
  console.error(`${copy} could not be renewed. ${(error as Error).message}`);
  process.exitCode = 1;
}
