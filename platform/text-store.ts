import { openDatabaseAsync, type SQLiteDatabase } from 'expo-sqlite';

import { DiskFull } from './disk-full';
import { diskSpace } from './disk-space';
import { PatientStore } from './patient-store';

/**
 * What Android says on a full disk: SQLite found no space for a text, or for the file that it needs
 * while it writes; or there was not even space for the database's folder.
 */
const FULL = /database or disk is full|unable to open database file|Couldn't create directory/;

const refuse = (error: unknown): never => {
  throw FULL.test(String(error)) ? new DiskFull() : error;
};

async function open(): Promise<SQLiteDatabase> {
  const opened = await openDatabaseAsync('lumora');
  await opened.execAsync(
    'CREATE TABLE IF NOT EXISTS storage (key TEXT PRIMARY KEY NOT NULL, value TEXT);',
  );
  return opened;
}

let opening: Promise<SQLiteDatabase> | null = null;

function database(): Promise<SQLiteDatabase> {
  opening ??= open().catch((error) => {
    opening = null;
    return refuse(error);
  });
  return opening;
}

/**
 * Holds saved games, score sheets and preferences: nothing secret, but more text than the secure
 * store is made for. Also holds what the secure store has locked.
 */
export const textStore = new PatientStore(
  {
    async get(key) {
      const read = 'SELECT value FROM storage WHERE key = ?;';
      const row = await (await database()).getFirstAsync<{ value: string }>(read, key);
      return row?.value ?? null;
    },
    async write(texts) {
      const rows = texts.map(() => '(?, ?)').join(', ');
      const write = `INSERT INTO storage (key, value) VALUES ${rows} ON CONFLICT(key) DO UPDATE SET value = excluded.value;`;
      await (await database()).runAsync(write, texts.flat()).catch(refuse);
    },
  },
  diskSpace.report,
);
