/*
 * Checks how long a table waits for its evening and for its host. The tests set `clock.now` by
 * hand and then send a request, whose answer shows what the service makes of the new time.
 * `openEarly` supplies a table opened before the evening, `startNight` an evening whose tables the
 * test opens itself.
 */
import { HOUR, NOW } from '@/service/gatherings/test-evening';

import { DAY } from './lifetime';
import { BEGIN, iso, namesOf, openEarly, startNight } from './test-night';

const MINUTE = 60_000;

test('a table that was opened days before its evening waits for it, even if the evening is moved', async () => {
  const { clock, moveTo, lina, omar, code, eveningAt } = await openEarly('tarneeb');
  expect(eveningAt).toBe(iso(BEGIN));
  clock.now = BEGIN;
  expect((await omar.tables())[0]).toMatchObject({ code, phase: 'lobby', mine: true });

  const moved = NOW + 9 * DAY;
  await moveTo(moved);
  expect((await lina.look(code)).eveningAt).toBe(iso(moved));
  // Because evenings run late, the table stays open for some hours after the planned end.
  clock.now = moved + 17 * HOUR;
  expect(namesOf(await omar.sit(code))).toEqual(['Lina', 'Omar']);
  const playing = await lina.act(code, 'bot-fill');
  // The view only tells `eveningAt` in the lobby, so it is gone once the bots have filled the
  // table and the game runs.
  expect([playing.status, playing.eveningAt]).toEqual([200, undefined]);
  clock.now += 20 * HOUR;
  expect(await lina.look(code)).toMatchObject({ status: 200, phase: 'voting' });
});

test('an unused table waits no longer than 60 days for its evening, and is then listed as closed', async () => {
  const { clock, moveTo, lina, guest, open } = await startNight();
  // The evening is put far beyond the limit, so that only the 60 days can close the table.
  await moveTo(NOW + 5000 * DAY);
  const omar = await guest('Omar');
  const first = await open();
  clock.now = NOW + 60 * DAY;
  expect(await lina.look(first.code)).toMatchObject({ status: 410, error: 'expired' });
  const second = await open();
  expect(await omar.tables()).toMatchObject([
    { code: second.code, phase: 'lobby', mine: true },
    { code: first.code, phase: 'closed' },
  ]);
});

test('no other player becomes the host before the evening has begun', async () => {
  const { clock, moveTo, lina, omar, code } = await openEarly('tarneeb');
  const seat = omar.seat();
  await omar.sit(code, seat);
  const hostAt = async (time: number) => {
    clock.now = time;
    return (await seat.look(code)).hostId;
  };
  expect(await hostAt(NOW + 2 * DAY)).toBe(lina.playerId);
  expect(await seat.act(code, 'bot-fill')).toMatchObject({ error: 'host_only' });
  await hostAt(BEGIN + 9 * MINUTE);
  // The same moment is looked at twice, so that a change set off by the first look would show in
  // the second.
  expect(await hostAt(BEGIN + 9 * MINUTE)).toBe(lina.playerId);
  expect(await hostAt(BEGIN + 11 * MINUTE)).toBe(seat.playerId);
  // She has postponed the evening, so she is the host again.
  await moveTo(BEGIN + DAY);
  expect(await hostAt(BEGIN + 12 * MINUTE)).toBe(lina.playerId);
});

test('if the evening begins early, its tables wait ten minutes for the host from then on', async () => {
  const { clock, host, night, omar, code: before, open } = await openEarly('tarneeb');
  clock.now = BEGIN - HOUR;
  await host.startNight(night);
  const { code: since } = await open();
  const tables = [before, since].map((code) => ({ code, seat: omar.seat() }));
  // Only the host may fill the table with bots, so the answer tells whether Omar has become the
  // host.
  const begin = ({ code, seat }: (typeof tables)[number]) => seat.act(code, 'bot-fill');
  for (const { code, seat } of tables) await omar.sit(code, seat);
  clock.now += 9 * MINUTE;
  for (const table of tables) expect(await begin(table)).toMatchObject({ error: 'host_only' });
  // Eleven minutes have now passed since the early start, yet the planned beginning is still 49
  // minutes away. The ten minutes therefore count from the real start, also for the table opened
  // before it.
  clock.now += 2 * MINUTE;
  for (const table of tables) expect(await begin(table)).toMatchObject({ phase: 'voting' });
});
