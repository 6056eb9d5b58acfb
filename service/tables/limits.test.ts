/*
 * Opens tables hour by hour until the service refuses, which shows that one account's openings are
 * limited per hour, per day and per evening.
 */
import { HOUR, NOW } from '@/service/gatherings/test-evening';

import { DAY } from './lifetime';
import { startNight } from './test-night';

test('an account can open only a limited number of tables in a day, and for an evening', async () => {
  const { clock, moveTo, open } = await startNight();
  await moveTo(NOW + 20 * DAY);
  const openHourly = async () => {
    let opened = 0;
    while ((await open('xo')).status === 200) opened += 1;
    clock.now += HOUR;
    return opened;
  };
  const opened = [];
  for (let hour = 0; hour < 5; hour += 1) opened.push(await openHourly());
  expect(opened).toEqual([60, 60, 60, 20, 0]);
  clock.now += 20 * HOUR;
  expect(await openHourly()).toBe(60);
  for (let hour = 0; hour < 3; hour += 1) await openHourly();
  // Another day would free the daily count, so this zero comes from the evening's own limit.
  clock.now += DAY;
  expect(await openHourly()).toBe(0);
});
