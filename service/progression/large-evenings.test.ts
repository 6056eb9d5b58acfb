/*
 * Tests how evenings with many guests are credited: the cost of counting their time zones, a crash
 * between two parts, and the host's daily limit. Each test plans an evening, adds guests directly
 * to the store and moves the clock on by a day, so that the evening has ended. Asking for a
 * profile then starts the crediting.
 */
import { progressionProfile } from '@/contracts/progression';
import { Guests } from '@/service/gatherings/guests';
import { HOUR, NOW, plan, reply, startEvening } from '@/service/gatherings/test-evening';

import { Progression } from './progression';

const DAY = 24 * HOUR;

test('many time zones at one evening are counted without comparing each with each other', async () => {
  const { host, account, store, clock, progression } = await startEvening();
  const { code } = await host.create({ ...plan, placeKind: 'online' });
  const guests = new Guests(store);
  const zones = Intl.supportedValuesOf('timeZone');
  for (const [number, zone] of zones.entries()) {
    guests.noteSeen(guests.add(code, reply('Guest'), { device: `${number}` }), NOW, zone);
  }

  clock.now += DAY;
  const formats = jest.spyOn(Intl, 'DateTimeFormat');
  const profile = await progression(account).request('/api/account/progression');
  // Comparing pairs would break this bound by far: 400 zones, for example, make 79,800 pairs, but
  // the bound would be 800.
  expect(formats.mock.calls.length).toBeLessThan(2 * zones.length);
  formats.mockRestore();
  // Zones whose clocks show the same time count once, so the badge's progress is the number of
  // different local times, not of zones.
  const clocks = zones.map((timeZone) =>
    new Date(plan.startsAt).toLocaleString('en', { timeZone }),
  );
  expect(progressionProfile.parse(profile).badges).toContainEqual(
    expect.objectContaining({ id: 'time-traveler', progress: new Set(clocks).size }),
  );
});

test('an evening with many guests is credited in parts, and nothing is lost or doubled by a crash between them', async () => {
  const { host, store, clock } = await startEvening();
  const { code } = await host.create(plan);
  const guests = new Guests(store);
  for (let number = 0; number < 250; number += 1) {
    const { id } = store.run('INSERT INTO account (email, created) VALUES (?, 0)', `${number}`);
    guests.add(code, reply('Guest'), { account: id });
  }
  const credited = () =>
    store.all('SELECT COUNT(*) AS people, amount FROM deed GROUP BY amount ORDER BY amount');

  clock.now += DAY;
  // A new `Progression` knows only what the store holds, as after a restart.
  const start = () => new Progression(store, { has: () => true } as never, () => clock.now);
  const { transaction } = store;
  const crash = () => {
    throw new Error('power cut');
  };
  // The first transaction really runs and credits 100 guests; the second throws before it credits
  // anyone.
  jest
    .spyOn(store, 'transaction')
    .mockImplementationOnce(transaction)
    .mockImplementationOnce(crash);
  await expect(start().profile(1)).rejects.toThrow('power cut');
  expect(credited()).toMatchObject([{ people: 100, amount: 40 }]);

  const { badges } = await start().profile(1);
  // All 250 newcomers count for the badge, although the XP for them, 60 + 250 × 20 = 5060, is cut
  // to 200.
  expect(badges.find(({ id }) => id === 'brought-friends')).toMatchObject({ progress: 250 });
  // The host has reached the daily limit.
  expect(credited()).toMatchObject([
    { people: 250, amount: 40 },
    { people: 1, amount: 200 },
  ]);
});

test('an evening that takes place a second time does not give its host more XP than the daily limit', async () => {
  const { host, store, clock } = await startEvening();
  const { code } = await host.create(plan);
  const guests = new Guests(store);
  const progression = new Progression(store, { has: () => true } as never, () => clock.now);
  const total = async (newGuests: number) => {
    for (let number = 0; number < newGuests; number += 1) {
      const { id } = store.run(
        'INSERT INTO account (email, created) VALUES (hex(randomblob(9)), 0)',
      );
      guests.add(code, reply('Guest'), { account: id });
      // Credits this guest, and then the host for one more newcomer, so the host's XP grows in
      // small steps.
      await progression.profile(id);
    }
    return (await progression.profile(1)).totalXp;
  };
  // With the host alone, the evening would not count as a gathering. This guest has no account, so
  // the host earns nothing for bringing them.
  guests.add(code, reply('Guest'), { device: 'a phone' });
  clock.now += DAY;
  expect(await total(0)).toBe(60);
  await host.edit(code, { startsAt: new Date(clock.now + HOUR).toISOString() });
  clock.now += DAY;
  // Seven newcomers lift the host from 60 to 200 XP, as 60 + 7 × 20 = 200. The other thirteen add
  // nothing, because their XP counts for the day of the host's first credit, not for the new date.
  expect([await total(10), await total(10)]).toEqual([200, 200]);
});
