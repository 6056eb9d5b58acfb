/*
 * Checks that claiming one reply on a shared phone also links that phone's other replies under the
 * same name, and no others. The clock passes the end of all five evenings before anybody signs in,
 * so that each link also shows in the count of attended evenings.
 */
import { progressionProfile } from '@/contracts/progression';

import { HOUR, plan, reply, startEvening } from './test-evening';

test('who signs up after some evenings links all replies from the phone at once, but only those under the same name', async () => {
  const { host, gatherings, signUp, phone, progression, clock } = await startEvening();
  const account = phone();
  const [shared, elsewhere] = [gatherings(account), gatherings(await signUp('ahmad'))];
  const codes: string[] = [];
  // The first three count as one name in two spellings, the last two as other names.
  for (const name of ['أحمد', 'احمد', 'أحمد', 'أحمد حسن', 'Salma']) {
    const startsAt = new Date(clock.now + HOUR).toISOString();
    const { code } = await host.create({ ...plan, startsAt });
    await gatherings().rsvp(code, reply('أحمد'));
    await shared.rsvp(code, reply(name));
    codes.push(code);
  }
  // The account has already replied to one of them.
  await elsewhere.rsvp(codes[2]!, reply('Abu Omar'));
  clock.now += 24 * HOUR;
  const own = () =>
    Promise.all(
      codes.map(async (code) => {
        const { guests, myGuestId } = (await shared.get(code)).event!;
        return guests.find(({ id }) => id === myGuestId)?.name ?? null;
      }),
    );
  const attended = async () => {
    const profile = await progression(account).request('/api/account/progression');
    return progressionProfile.parse(profile).counts.attended;
  };

  await account.login('ahmad@example.com', 'a long password');
  // Signing in alone links nothing: the third reply is the one that the account gave elsewhere.
  expect(await own()).toEqual([null, null, 'Abu Omar', null, null]);
  expect(await attended()).toBe(1);
  await shared.claimGuest(codes[0]!);
  expect(await own()).toEqual(['أحمد', 'احمد', 'Abu Omar', null, null]);
  expect(await attended()).toBe(3);
  await account.signOut();
  // The third reply was not linked despite its name, because the account already had one there.
  expect(await own()).toEqual([null, null, 'أحمد', 'أحمد حسن', 'Salma']);
});
