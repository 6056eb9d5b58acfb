import { progressionProfile } from '@/contracts/progression';
import { Guests } from '@/service/gatherings/guests';
import { HOUR, NOW, plan, reply, startEvening } from '@/service/gatherings/test-evening';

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
  expect(formats.mock.calls.length).toBeLessThan(2 * zones.length);
  formats.mockRestore();
  const clocks = zones.map((timeZone) =>
    new Date(plan.startsAt).toLocaleString('en', { timeZone }),
  );
  expect(progressionProfile.parse(profile).badges).toContainEqual(
    expect.objectContaining({ id: 'time-traveler', progress: new Set(clocks).size }),
  );
});
