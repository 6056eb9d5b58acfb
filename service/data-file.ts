import {
  accessSync,
  chmodSync,
  closeSync,
  constants,
  existsSync,
  openSync,
  readSync,
  rmSync,
  writeSync,
} from 'node:fs';
import { dirname } from 'node:path';

import type Database from 'libsql';

/** The path of SQLite's log, which holds the changes that are not in the file yet. */
export const logPath = (file: string): string => `${file}-wal`;

/** The path of the copy that the service makes of the file each day. */
export const backupPath = (file: string): string => `${file}-copy`;

/**
 * `at` is the position of the byte in the file's header that tells whether a log belongs to the
 * file; the other numbers are its values. SQLite repeats it in the next byte.
 */
const MODE = { at: 18, empty: 0, closed: 1, withLog: 2 };

/** Checks the file before it is opened, and deletes a log that does not belong to it. */
export function prepareFile(file: string): void {
  const [log, copy] = [logPath(file), backupPath(file)];
  const hasLog = existsSync(log);
  // The service must be able to write to the folder, because SQLite creates and deletes the log
  // there.
  accessSync(dirname(file), constants.W_OK);
  const mode = modeOf(file);
  const left = [copy, log].find(existsSync);
  if (mode === MODE.empty && left) {
    throw new Error(`${file} is empty, but not ${left}: put back a copy, or take that away too.`);
  }
  // After a copy was put back, the log of the previous file may still be there. It would damage the
  // copy.
  if (mode === MODE.closed && hasLog) rmSync(log);
  if (mode === MODE.withLog && !hasLog) {
    console.warn(`${file} comes without ${log}: what was answered last is missing.`);
  }
  for (const path of [file, log, copy].filter(existsSync)) keepPrivate(path);
}

function modeOf(file: string): number {
  const header = Buffer.alloc(MODE.at + 1);
  const opened = openSync(file, 'a+', 0o600);
  readSync(opened, header, { position: 0 });
  closeSync(opened);
  return header[MODE.at]!;
}

/**
 * Marks a file as complete without its log, because everything from the log has been written into
 * it.
 */
export function markClosed(opened: number): void {
  writeSync(opened, Buffer.of(MODE.closed, MODE.closed), 0, 2, MODE.at);
}

function keepPrivate(path: string): void {
  try {
    chmodSync(path, 0o600);
  } catch {
    // Some disks have no file permissions, and some files belong to another user.
    console.warn(`Others who use this machine may be able to read ${path}.`);
  }
}

/**
 * Throws if the file is damaged. SQLite's `quick_check` is faster, but would miss pages that are
 * intact and come from different versions of the file.
 */
export function mustBeSound(database: Database.Database, file: string): void {
  const [{ integrity_check: found }] = database.pragma('integrity_check(1)') as [
    { integrity_check: string },
  ];
  if (found !== 'ok') throw damagedError(file);
}

export const damagedError = (file: string): Error =>
  new Error(`${file} is damaged: put back a copy, as service/README.md explains.`);
