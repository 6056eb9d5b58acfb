/*
 * Checks that tables stored in an older form are brought up to date. Each test lets a current
 * service write real rows, ages them by removing fields with SQL, and starts a second service on
 * the same store and clock.
 */
import { HOUR, plan, startEvening } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { DAY } from './lifetime';
import { linkTablesToEvenings } from './schema';
import { BEGIN, iso, startNight } from './test-night';
import { PLAY, seatAt } from './test-table';

test('tables that an older service has stored get the times of their evening', async () => {
  const { account, host, store, clock, moveTo, lina, guest, open } = await startNight();
  await moveTo(BEGIN);
  await guest('Omar');
  const [waits, plays] = [await open('tarneeb'), await open('trix')];
  await lina.act(plays.code, 'bot-fill');
  // This gathering ends in a year that the database cannot read.
  const { code: last } = await host.create({ ...plan, startsAt: '9999-12-31T22:00:00.000Z' });
  // The end of this evening is NULL in SQL, so neither comparison in the update holds and the row
  // keeps its expiry of 1. A NULL expiry would break the column's NOT NULL rule and with it the
  // whole update.
  store.run("INSERT INTO online_table VALUES ('last', 'last', ?, 1, '{}')", last);
  const end = BEGIN + 12 * HOUR;
  // The update only moves tables whose expiry equals the evening's end, so the rows must have
  // exactly that value.
  store.run(
    `UPDATE online_table SET expires = ?1, record = json_set(
       json_remove(record, '$.eveningAt', '$.begunAt', '$.keys[0].opener'), '$.expiresAt', ?1)`,
    end,
  );
  // A record that is not valid JSON must be skipped, or reading a field from it would stop the
  // update for all rows.
  store.run(
    "INSERT INTO online_table SELECT 'torn', 'torn', gathering, expires, '{' FROM online_table LIMIT 1",
  );
  store.run(linkTablesToEvenings);

  const log = jest.spyOn(console, 'error').mockImplementation();
  const later = await startService({ store, now: () => clock.now });
  log.mockRestore();
  const again = seatAt(later, 'Lina', account);
  again.use(lina.token);
  expect(await again.look(waits.code)).toMatchObject({
    revision: waits.revision + 1,
    eveningAt: iso(BEGIN),
    expiresAt: iso(end + 12 * HOUR),
  });
  // It is not known when this game began, but it still expires when the evening begins.
  clock.now = BEGIN - HOUR;
  // The phase is 'playing' and the expiry was the evening's end, so the update chose the
  // beginning.
  expect((await again.look(plays.code)).expiresAt).toBe(iso(BEGIN));
  // An unclaimed seat is found by its opener alone, which the update has to write back.
  const found = await again.send('GET', `${PLAY}/${waits.code}/account`);
  expect(found).toMatchObject({ seat: { playerId: lina.playerId } });
});

test('a game that an older service has stored lasts as long as a new one', async () => {
  const { clock, store, ...service } = await startEvening();
  const lina = seatAt(service, 'Lina');
  const { code, expiresAt } = await lina.open('trix');
  await lina.act(code, 'bot-fill');
  const told = Date.parse(expiresAt);
  store.run(
    "UPDATE online_table SET expires = ?, record = json_remove(record, '$.openedAt')",
    told,
  );
  await startService({ store, now: () => clock.now });
  const kept = store.get<{ expires: number }>('SELECT expires FROM online_table')!;
  expect(kept.expires - told).toBe(6 * DAY);
});
