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

/** Where SQLite keeps what it has not written into the file yet. */
export const logPath = (file: string): string => `${file}-wal`;

/** All that the file held at some time of the last day. */
export const backupPath = (file: string): string => `${file}-copy`;

/** Twice in the file's header: whether a log belongs to it. */
const MODE = { at: 18, empty: 0, closed: 1, withLog: 2 };

/** Sees to what has to hold before the file is opened. */
export function prepareFile(file: string): void {
  const [log, copy] = [logPath(file), backupPath(file)];
  const hasLog = existsSync(log);
  // The log comes and goes beside the file.
  accessSync(dirname(file), constants.W_OK);
  const mode = modeOf(file);
  const left = [copy, log].find(existsSync);
  if (mode === MODE.empty && left) {
    throw new Error(`${file} is empty, but not ${left}: put back a copy, or take that away too.`);
  }
  // Who puts back a copy may leave the log of the file before it, which would tear it apart.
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

/** For a file into which its log has gone. */
export function markClosed(opened: number): void {
  writeSync(opened, Buffer.of(MODE.closed, MODE.closed), 0, 2, MODE.at);
}

function keepPrivate(path: string): void {
  try {
    chmodSync(path, 0o600);
  } catch {
    // Not every disk knows rights, and not every file is the service's own.
    console.warn(`Others who use this machine may be able to read ${path}.`);
  }
}

/** The quick check would miss pages that are sound but of different days. */
export function mustBeSound(database: Database.Database, file: string): void {
  const [{ integrity_check: found }] = database.pragma('integrity_check(1)') as [
    { integrity_check: string },
  ];
  if (found !== 'ok') throw damagedError(file);
}

export const damagedError = (file: string): Error =>
  new Error(`${file} is damaged: put back a copy, as service/README.md tells.`);
