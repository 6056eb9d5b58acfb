/*
 * Plays through the tables of one gathering on a clock that the tests can set: until when guests
 * may join and open them, how the list orders them, which speed a new one starts with and how
 * guests with equal names stay distinct. Each test gets its own gathering from `startNight`, where
 * Lina sits at the tables that `open` creates. Other guests sit down as themselves or join under a
 * typed name, and the tests then read the list, the players and the reserved chairs.
 */
import { nightView } from '@/contracts/night';
import { TABLE_SPEEDS } from '@/contracts/table/speeds';
import { HOUR, plan } from '@/service/gatherings/test-evening';

import { games } from './games';
import { namesOf, reservedFor, startNight } from './test-night';
import { seatAt } from './test-table';

test('guests who stay past midnight can still join the evening’s tables and open new ones', async () => {
  const { clock, ask, night, guest, open } = await startNight();
  const omar = await guest('Omar');
  const { code } = await open();
  const start = Date.parse(plan.startsAt);
  // Joining and opening still work 6 hours and 10 minutes after the start. At 12 hours the list
  // reports the evening as ended, and opening fails with `expired`.
  clock.now = start + 6 * HOUR + 600_000;
  expect(namesOf(await omar.sit(code))).toEqual(['Lina', 'Omar']);
  expect(await open('trix')).toMatchObject({ status: 200 });
  const tables = async () => (await ask(`/api/nuvra/${night}/games`)).json();
  expect(await tables()).toMatchObject({ ended: false, games: [{}, {}] });
  clock.now = start + 12 * HOUR;
  expect(await tables()).toMatchObject({ ended: true });
  expect(await open('trix')).toMatchObject({ error: 'expired' });
});

test('the list shows the tables that a guest can still join above the others', async () => {
  const { ask, lina, guest, open, play } = await startNight();
  const omar = await guest('Omar');
  const over = await open('tarneeb');
  await play(over.code);
  const closed = await open('trix');
  await lina.act(closed.code, 'close');
  const playing = await open('color-cards');
  await lina.act(playing.code, 'bot-fill');
  const full = await open('xo');
  await seatAt({ ask }, 'Karim').join(full.code);
  // Opened last, yet expected on top. By age alone, newest first, the list would run second,
  // first, full, playing, closed, over, so the expected order can only come from the state of the
  // tables.
  const [first, second] = [await open('trix'), await open('who')];
  const rows = (await omar.tables()).map(({ code }) => code);
  expect(rows).toEqual([first, second, playing, full, over, closed].map(({ code }) => code));
  // The first table reserves a chair for Omar.
  expect((await omar.tables())[0]).toMatchObject({ mine: true });
});

test('the list begins with the tables where the guest has a chair, followed by the newest open table', async () => {
  const { guest, open } = await startNight();
  const omar = await guest('Omar');
  const codes = async () => (await omar.tables()).map(({ code }) => code);
  const [first, cards, last] = [await open('who'), await open('tarneeb'), await open('two')];
  // The tarneeb table reserves a chair for Omar and so stands above the newer `last`; the other
  // two follow, newest first.
  expect(await codes()).toEqual([cards.code, last.code, first.code]);
  await omar.sit(first.code);
  expect(await codes()).toEqual([first.code, cards.code, last.code]);
});

test('a new card table has the speed of the host’s last one, and nothing else from it', async () => {
  const { lina, open } = await startNight();
  // The action takes a key of `TABLE_SPEEDS`, not a name: the first key reads back as `fast`, the
  // third as `relaxed`.
  const [FAST, , RELAXED] = TABLE_SPEEDS.keys();
  const first = await open('trix');
  await lina.act(first.code, 'table-speed', { choice: RELAXED });
  await lina.act(first.code, 'table-theme', { themeId: 'roof' });
  await lina.act(first.code, 'bot-fill');
  // Comes between two card tables, so the speed must be taken from the last card table and not
  // simply from the last table.
  await open('who');
  const next = await open('tarneeb');
  expect([next.tableSpeed, next.tableThemeId]).toEqual(['relaxed', undefined]);
  // What she changes here holds from then on.
  await lina.act(next.code, 'table-speed', { choice: FAST });
  expect(await open('color-cards')).toMatchObject({ tableSpeed: 'fast' });
});

test('guests with the same name are told apart at every table, and a long name is cut', async () => {
  const { lina, host, night, guest, open, play } = await startNight();
  const long = 'Abdulrahman Mohammad Abdulaziz al-Masri ';
  const [first, second, third] = [
    await guest('Mohammad'),
    await guest('mohammad'),
    await guest(long),
  ];
  // Names that differ only in case count as equal, hence the 2. The long name loses whole words:
  // two of them make 20 characters, a third would make 30.
  const called = ['Mohammad', 'mohammad 2', 'Abdulrahman Mohammad'];

  const one = await open();
  expect(reservedFor(one)).toEqual(called);
  // It is not known yet which of the two guests this is.
  await second.seat('Mohammad').join(one.code);
  await first.sit(one.code);
  await third.sit(one.code);
  const { players, seating } = await lina.look(one.code);
  expect(players.map(({ name }) => name).sort()).toEqual([...called, 'Lina'].sort());
  expect(seating!.reserved).toEqual([]);
  await play(one.code);

  const two = await open('trix');
  // The second guest arrives first this time and must still be number 2, so the number cannot
  // depend on who sits down first.
  await second.sit(two.code);
  // An older app cuts the name in the middle of a word.
  await third.seat(long.slice(0, 24)).join(two.code);
  await first.seat('Mohammad').join(two.code);
  await play(two.code);
  const { standings } = nightView.parse(await host.night(night));
  const games = standings.map((one) => [one.name, one.games]);
  expect(Object.fromEntries(games)).toEqual(
    Object.fromEntries([...called, 'Lina'].map((name) => [name, 2])),
  );
  // `Object.fromEntries` would hide a name that occurs twice, so the length proves that there is
  // one row for each person.
  expect(games).toHaveLength(4);
});

test('the tables of a deleted gathering reserve no chairs for guests', async () => {
  const { host, night, guest, open } = await startNight();
  const omar = await guest('Omar');
  const { code } = await open();
  await host.cancel(night);
  const seated = await omar.seat().join(code);
  expect([namesOf(seated), reservedFor(seated)]).toEqual([['Lina', 'Omar'], []]);
});

test('a gathering with a table that cannot be shown still lists its tables and can be deleted', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const view = jest.spyOn(games.tarneeb, 'view').mockReturnValue({ phase: 'voting', round: 0.5 });
  const { host, night, lina, guest, open } = await startNight();
  const omar = await guest('Omar');
  const [broken, other] = [await open('tarneeb'), await open('trix')];
  expect(await lina.act(broken.code, 'bot-fill')).toMatchObject({ status: 500 });
  // The table that cannot be shown is listed as closed, below the one that holds a chair for Omar,
  // instead of making the whole list fail.
  expect(await omar.tables()).toMatchObject([{ phase: 'lobby', held: 1 }, { phase: 'closed' }]);
  await host.cancel(night);
  expect(reservedFor(await lina.look(other.code))).toEqual([]);
  for (const spy of [log, view]) spy.mockRestore();
});

test('no newcomer gets the name that a player still has at the table after changing their reply', async () => {
  const { ask, lina, guest, open } = await startNight();
  const [first, second] = [await guest('Mohammad'), await guest('Mohammad')];
  const { code } = await open('who');
  await second.sit(code);
  // From here on the guest list has only one Mohammad, but `Mohammad 2` still sits at the table.
  // The newcomer therefore becomes number 3, and the first guest keeps the plain name.
  await second.answer('Omar');
  await seatAt({ ask }, 'Mohammad').join(code);
  await first.sit(code);
  expect(namesOf(await lina.look(code))).toEqual(['Lina', 'Mohammad 2', 'Mohammad 3', 'Mohammad']);
});
