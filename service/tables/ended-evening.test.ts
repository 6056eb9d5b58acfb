/*
 * Checks which message a host reads when the gathering behind their table has ended or been
 * deleted. The first table is opened and closed while the gathering still exists; only then does
 * the case's `end` run and the phone try to open the next one.
 */
import { problemText } from '@/rooms/screen/problem-text';
import { HOUR } from '@/service/gatherings/test-evening';

import { startNight } from './test-night';
import { phoneAt } from './test-phone';

type Night = Awaited<ReturnType<typeof startNight>>;

test.each<[string, (night: Night) => unknown]>([
  ['This gathering has ended', ({ clock }) => (clock.now += 24 * HOUR)],
  ['Gathering deleted', ({ host, night }) => host.cancel(night)],
])(
  'a host who goes on from the last result to a new table reads why there is none: %s',
  async (text, end) => {
    const night = await startNight();
    // Read before `end` runs, so the phone goes on with details that are out of date by then.
    const { code, name, guests, myGuestId } = (await night.host.get(night.night)).event!;
    const gathering = { nuvraCode: code, nuvraName: name, guests, myGuestId };
    const phone = phoneAt(night, { account: night.account });
    const table = await phone.open('tarneeb', { gathering });
    await table.create();
    await table.act('close');

    await end(night);
    await table.playAgain();
    await table.create();
    expect(problemText(table.snapshot().problem, 'en')).toBe(text);
  },
);
