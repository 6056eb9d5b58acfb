/*
 * Moves a simulated clock and asks the service for tables as players would, to check when each
 * table expires. The tests cover a game begun before or during an evening, looks that extend a
 * table's life, an evening that moves or is called off, and unfinished and finished games. The
 * expected times follow from two rules in `lifetime.ts`: a day rounded up to the full hour, and a
 * grace period for unfinished games.
 */
import { HOUR, startEvening } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { DAY } from './lifetime';
import { BEGIN, openEarly, startNight } from './test-night';
import { playOn } from './test-player';
import { seatAt } from './test-table';

const MINUTE = 60_000;

describe('a game that begins', () => {
  const endOf = async ({ lina, code }: Awaited<ReturnType<typeof openEarly>>) =>
    Date.parse((await lina.look(code)).expiresAt);

  // The columns are the lead before the evening, the resulting life and the phase on the evening.
  // A start 20 hours ahead exceeds the 12 hours of `TRIAL_AHEAD`, so the day is cut off at
  // `BEGIN`; 11 hours do not, so the full day counts.
  test.each([
    ['days before the evening', 3 * DAY, DAY, 'closed'],
    ['the night before the evening', 20 * HOUR, 20 * HOUR, 'closed'],
    ['hours before the evening', 11 * HOUR, DAY, 'voting'],
    ['in the evening', -HOUR, DAY, 'voting'],
  ])(
    '%s: it lasts a day or, if it was only tried out, until the evening begins',
    async (_, before, lasts, phase) => {
      const table = await openEarly('tarneeb');
      const { clock, lina, omar, code } = table;
      clock.now = BEGIN - before;
      await lina.act(code, 'bot-fill');
      expect((await endOf(table)) - clock.now).toBe(lasts);
      // In the last row the clock is already past the beginning and must not be turned back.
      clock.now = Math.max(clock.now, BEGIN);
      expect(await omar.tables()).toMatchObject([{ phase }]);
    },
  );

  test('the day before the evening: if the evening is moved, it lasts until the new time', async () => {
    const table = await openEarly('color-cards');
    const { clock, moveTo, lina, code } = table;
    clock.now = BEGIN - 20 * HOUR;
    let view = await lina.act(code, 'bot-fill');
    await moveTo(BEGIN - 4 * HOUR);
    expect(await endOf(table)).toBe(BEGIN - 4 * HOUR);
    await moveTo(BEGIN + 2 * DAY);
    // The day counted from 20 hours before `BEGIN` ends 4 hours after it. A later evening does not
    // stretch that, while an earlier one cuts it short.
    expect(await endOf(table)).toBe(BEGIN + 4 * HOUR);
    await moveTo(BEGIN);

    const finish = async () => {
      do view = await playOn(clock, code, lina);
      while (view.phase !== 'finished');
    };
    await finish();
    expect(await endOf(table)).toBe(BEGIN);
    clock.now = BEGIN - 5 * HOUR;
    await lina.look(code);
    await lina.act(code, 'color-next');
    // The next game counts from its own start, only 5 hours ahead and so no trial: 24 - 5 = 19.
    expect(await endOf(table)).toBe(BEGIN + 19 * HOUR);
  });
});

describe('a table lasts another day', () => {
  /**
   * Lina's phone asks for the table with `look` from ten past eight to ten past eleven in the
   * evening.
   */
  async function startAtEight(phase: string, look: 'look' | 'glance') {
    const { clock, ...service } = await startEvening();
    const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
    clock.now += 8 * HOUR + 10 * MINUTE;
    const { code } = await lina.open('xo');
    await omar.join(code);
    if (phase === 'voting') await lina.act(code, 'start');
    const { revision } = await lina.look(code);
    const end = clock.now + 3 * HOUR;
    // These are 36 looks, but the end is rounded up to the full hour, so it moves only just after
    // nine, ten and eleven: three changes.
    for (; clock.now < end; clock.now += 5 * MINUTE) await lina[look](code);
    const changes = (await lina.glance(code)).revision - revision;
    return { clock, lina, omar, code, changes };
  }

  test.each(['lobby', 'voting'])('after a player has looked at it: %s', async (phase) => {
    const { clock, lina, omar, code, changes } = await startAtEight(phase, 'look');
    // The table does not change with every look.
    expect(changes).toBeLessThanOrEqual(4);
    clock.now += DAY - 10 * MINUTE;
    expect(await omar.look(code)).toMatchObject({ status: 200, phase });
    if (phase === 'lobby') expect(await lina.act(code, 'start')).toMatchObject({ phase: 'voting' });
  });

  test.each(['lobby', 'voting'])('but not after a look from the home page: %s', async (phase) => {
    const { clock, lina, code } = await startAtEight(phase, 'glance');
    // Glances leave the end at 21:00 on the next day. From 23:10, 22 hours lead to 21:10, just
    // past it; a started game between two people has 12 hours of grace, hence 34.
    clock.now += (phase === 'lobby' ? 22 : 34) * HOUR;
    expect(await lina.look(code)).toMatchObject({ error: 'expired' });
  });

  test('unless its game was only tried out before an evening that begins now', async () => {
    const { clock, moveTo, lina, omar, code } = await openEarly('tarneeb');
    clock.now = BEGIN - 20 * HOUR;
    await lina.act(code, 'bot-fill');
    for (; clock.now < BEGIN; clock.now += HOUR) {
      expect(await lina.look(code)).toMatchObject({ status: 200 });
    }
    expect(await omar.tables()).toMatchObject([{ phase: 'closed' }]);
    await moveTo(BEGIN + DAY);
    expect(await omar.tables()).toMatchObject([{ phase: 'closed' }]);
  });

  test.each(['put off', 'called off'])('also when its evening is %s', async (way) => {
    const { clock, host, night, moveTo, lina, code } = await openEarly('tarneeb');
    clock.now = BEGIN - 40 * HOUR;
    await lina.act(code, 'bot-fill');
    for (; clock.now < BEGIN - HOUR; clock.now += HOUR) await lina.look(code);
    // The hourly looks have stretched the trial only to `BEGIN`. Either change sets a day from
    // now, 23 hours after `BEGIN`, so the look below still finds the table.
    if (way === 'put off') await moveTo(BEGIN + 7 * DAY);
    else await host.cancel(night);
    clock.now = BEGIN + HOUR;
    expect(await lina.look(code)).toMatchObject({ status: 200 });
  });
});

// Each time is an hour short of the full life after a look: 7 days alone (1 + 6 of grace), 36
// hours among people (24 + 12). The 3 hours added at the end also outlast the rounding.
test.each([
  ['alone', [], 6 * DAY + 23 * HOUR],
  ['among people', ['Omar'], 35 * HOUR],
])('an unfinished game lasts beyond the next day: %s', async (_, friends, time) => {
  const { clock, store, ...service } = await startEvening();
  const lina = seatAt(service, 'Lina');
  const { code, expiresAt } = await lina.open('trix');
  for (const name of friends) await seatAt(service, name).join(code);
  const { trix } = await lina.act(code, 'bot-fill');
  // Phones are told an earlier end, or they would keep too many seats.
  expect(Date.parse(expiresAt) - clock.now).toBeLessThanOrEqual(25 * HOUR);

  clock.now += time;
  const later = await startService({ store, now: () => clock.now });
  const again = seatAt(later, 'Lina');
  again.use(lina.token);
  expect((await again.look(code)).trix!.hand).toEqual(trix!.hand);
  // The time counts from the last look at the table.
  clock.now += time;
  expect(await again.look(code)).toMatchObject({ status: 200 });
  clock.now += time + 3 * HOUR;
  expect(await again.look(code)).toMatchObject({ error: 'expired' });
});

test('a finished game lasts only a day, because each stored table slows down the start of the service', async () => {
  const { clock, store, lina, play } = await startNight();
  const { code } = await lina.open('trix');
  await play(code);
  // Reads the stored end, because the one that phones are told would not reveal a grace period.
  const { expires } = store.get<{ expires: number }>(
    'SELECT expires FROM online_table WHERE code = ?',
    code,
  )!;
  expect(expires - clock.now).toBeLessThanOrEqual(25 * HOUR);
  clock.now = expires;
  expect(await lina.look(code)).toMatchObject({ error: 'expired' });
});
