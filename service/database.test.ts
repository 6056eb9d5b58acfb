/*
 * Tests that the store brings older data files up to date without losing anything, and that its
 * cache of guests follows each change. Files are written with plain `libsql` first and then opened
 * through `Store`, whose constructor runs the migrations. One long test takes a file of the first
 * version through a running service, the deletion of an account, and reopening. The cache is
 * tested in memory, by counting how often it reads.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import Database from 'libsql';

import { nightView } from '@/contracts/night';

import { Store } from './database';
import { startService } from './test-service';

// The hourly work would run after the test has closed the file.
jest.mock('./timers', () => ({
  ...jest.requireActual<object>('./timers'),
  everyHour: () => undefined,
}));

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
const file = join(folder, 'lumora.db');
afterAll(() => rmSync(folder, { recursive: true }));

test('an update of the data file that fails tells why', () => {
  const odd = join(folder, 'odd.db');
  const old = new Database(odd);
  // One of the migrations needs this name.
  old.exec('CREATE TABLE numbered_account (id)');
  // The store locks the file for itself, so this connection has to let go of it first.
  old.close();
  expect(() => new Store(odd)).toThrow('table numbered_account already exists');
});

/**
 * Leaves out indexes that SQLite makes by itself, which have no SQL, and evens out white space, so
 * that only real differences between two schemas count.
 */
const schemaOf = (store: Store) =>
  store
    .all<{ sql: string }>('SELECT sql FROM sqlite_master WHERE sql IS NOT NULL ORDER BY name')
    .map(({ sql }) => sql.replace(/\s+/g, ' '));

test('a data file of the first version opens with all its data', async () => {
  const old = new Database(file);
  old.exec(readFileSync('service/first-version.sql', 'utf8'));
  // Older services accepted item ids in capitals, and the same id in two spellings.
  old.exec(`
    PRAGMA foreign_keys = OFF;
    UPDATE bring_item SET id = upper(id), photo = 'a photo';
    UPDATE bring_claim SET item = upper(item);
    INSERT INTO bring_item SELECT lower(id), gathering, added_by, record, photo FROM bring_item;
    INSERT INTO bring_claim SELECT lower(item), guest FROM bring_claim;
    UPDATE guest SET record = json_set(record, '$.status', 'maybe') WHERE NOT host;
    INSERT INTO night_game SELECT 'ABCDEF012345:1', gathering, json_object(
      'id', 'ABCDEF012345:1', 'kind', 'table', 'game', 'xo', 'at', '2030-05-01T19:00:00.000Z',
      'players', json_array(json_object('name', 'Omar', 'avatarId', 3)),
      'guests', json_array(id, NULL), 'scores', json_array(1), 'winners', json_array(0)
    ) FROM guest WHERE NOT host;
  `);
  old.close();

  const store = new Store(file);
  // An updated file must end up with the same tables as a new one, or later migrations would work
  // on only one of them.
  expect(schemaOf(store)).toEqual(schemaOf(new Store(':memory:')));
  // Migrations run with foreign keys turned off, so a reference that they break would go unnoticed
  // without this check.
  expect(store.all('PRAGMA foreign_key_check')).toEqual([]);

  const { phone, gatherings } = await startService({ store });
  const [lina, omar] = [phone(), phone()];
  expect(await lina.login('lina@example.com', 'a long password')).toMatchObject({ name: 'Lina' });
  await omar.login('omar@example.com', 'a long password');
  expect(await lina.keptResults()).toHaveLength(1);
  const { event } = await gatherings(omar).get('B4PTVMS7');
  expect(event!.guests.map(({ name }) => name)).toEqual(['Lina', 'Omar']);
  // `toMatchObject` also compares the length of an array: the two spellings of the id have become
  // one item, which has kept its claim and its photo.
  expect((await gatherings(omar).bring('B4PTVMS7')).items).toMatchObject([
    { label: 'Tea', mine: true, photoUrl: expect.any(String) },
  ]);

  // He only answered “maybe”, but has played there.
  const { memory } = nightView.parse(await gatherings(lina).night('B4PTVMS7'));
  expect(memory.faces.map(({ name }) => name)).toEqual(['Lina', 'Omar']);

  await omar.deleteAccount('omar@example.com', 'a long password');
  // Searches the raw bytes of all files in the folder, so that deleted data is also found in the
  // log or in unused pages.
  const isOnDisk = (text: string) =>
    readdirSync(folder).some((name) => readFileSync(join(folder, name)).includes(text));
  // Lina's address must still be found, which proves that the search itself works.
  expect(['lina@example.com', 'omar@example.com'].map(isOnDisk)).toEqual([true, false]);

  // A closed file opens again, but not after a newer version of the service has used it.
  store.close();
  const again = new Store(file);
  // Higher than the number of migrations, which is how the store recognizes data from a newer
  // version.
  again.run('PRAGMA user_version = 9999');
  again.close();
  expect(() => new Store(file)).toThrow('newer version');
});

test('what is kept of the guests is read again only after a guest has changed, or a change was undone', () => {
  const store = new Store(':memory:');
  // A mock, so that the test can tell whether the cache has read the table or answered from what
  // it kept.
  const read = jest.fn(() => store.all<{ id: string }>('SELECT id FROM guest'));
  const guests = () => store.guestCache.get('guests', read).map(({ id }) => id);
  const add = (id: string) =>
    store.run("INSERT INTO guest (id, gathering, host, record) VALUES (?, 'A', 0, '{}')", id);
  // The guests below refer to this gathering, and the gathering to this account.
  store.run("INSERT INTO account (id, email, created) VALUES (1, 'lina@example.com', 0)");
  store.run("INSERT INTO gathering (code, account, token, plan) VALUES ('A', 1, '', '{}')");

  // Each round reads the guest inside a transaction and then undoes it. The second round adds the
  // same id again and must find it once, not what the first round left in the cache.
  for (const reason of ['first', 'second']) {
    const failing = () =>
      store.transaction(() => {
        add('Omar');
        expect(guests()).toEqual(['Omar']);
        throw new Error(reason);
      });
    expect(failing).toThrow(reason);
  }
  // The cache last saw Omar, but his row was rolled back, so it has to read again.
  expect(guests()).toEqual([]);
  add('Salma');
  expect(guests()).toEqual(['Salma']);

  read.mockClear();
  // A write to another table must not make the cache read the guests again.
  store.run("INSERT INTO challenge VALUES ('C', 'C', 0, '{}')");
  expect(guests()).toEqual(['Salma']);
  expect(read).not.toHaveBeenCalled();
  // The guests of a deleted account's gatherings are deleted with it.
  store.run('DELETE FROM account');
  // No statement named the table of guests here: the rows went through foreign keys, and the cache
  // must notice that as well.
  expect(guests()).toEqual([]);
});
