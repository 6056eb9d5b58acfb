import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import Database from 'libsql';

import { Store } from './database';
import { startService } from './test-service';

// It would come round once the file is closed.
jest.mock('./timers', () => ({
  ...jest.requireActual<object>('./timers'),
  everyHour: () => undefined,
}));

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
const file = join(folder, 'lumora.db');
afterAll(() => rmSync(folder, { recursive: true }));

const schemaOf = (store: Store) =>
  store
    .all<{ sql: string }>('SELECT sql FROM sqlite_master WHERE sql IS NOT NULL ORDER BY name')
    .map(({ sql }) => sql.replace(/\s+/g, ' '));

test('a family’s file of the first version opens with everything in it', async () => {
  const old = new Database(file);
  old.exec(readFileSync('service/first-version.sql', 'utf8'));
  // A guest could give things ids in capitals, and the same one twice.
  old.exec(`
    PRAGMA foreign_keys = OFF;
    UPDATE bring_item SET id = upper(id), photo = 'a photo';
    UPDATE bring_claim SET item = upper(item);
    INSERT INTO bring_item SELECT lower(id), gathering, added_by, record, photo FROM bring_item;
    INSERT INTO bring_claim SELECT lower(item), guest FROM bring_claim;
  `);
  old.close();

  const store = new Store(file);
  expect(schemaOf(store)).toEqual(schemaOf(new Store(':memory:')));
  expect(store.all('PRAGMA foreign_key_check')).toEqual([]);

  const { phone, gatherings } = await startService({ store });
  const [lina, omar] = [phone(), phone()];
  expect(await lina.login('lina@example.com', 'a long password')).toMatchObject({ name: 'Lina' });
  await omar.login('omar@example.com', 'a long password');
  expect(await lina.keptResults()).toHaveLength(1);
  const { event } = await gatherings(omar).get('B4PTVMS7');
  expect(event!.guests.map(({ name }) => name)).toEqual(['Lina', 'Omar']);
  expect((await gatherings(omar).bring('B4PTVMS7')).items).toMatchObject([
    { label: 'Tea', mine: true, photoUrl: expect.any(String) },
  ]);

  await omar.deleteAccount('omar@example.com', 'a long password');
  const isOnDisk = (text: string) =>
    readdirSync(folder).some((name) => readFileSync(join(folder, name)).includes(text));
  expect(['lina@example.com', 'omar@example.com'].map(isOnDisk)).toEqual([true, false]);

  // A file that was left behind by its service opens again, but never one of a newer version.
  store.close();
  const again = new Store(file);
  again.run('PRAGMA user_version = 9999');
  again.close();
  expect(() => new Store(file)).toThrow('newer version');
});

test('what was read is read anew after each write, and after one that was taken back', () => {
  const store = new Store(':memory:');
  const count = () =>
    store.cached('count', () => store.get<{ n: number }>('SELECT COUNT(*) AS n FROM challenge')!.n);
  const add = (code: string) =>
    store.run('INSERT INTO challenge VALUES (?, ?, 0, ?)', code, code, '{}');
  expect(count()).toBe(0);
  const failing = () =>
    store.transaction(() => {
      add('A');
      expect(count()).toBe(1);
      throw new Error('no');
    });
  expect(failing).toThrow('no');
  expect(count()).toBe(0);
  add('B');
  expect(count()).toBe(1);
});
