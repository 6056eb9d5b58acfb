/*
 * Checks the online room of an evening: when it opens and closes, who may enter, how messages are
 * kept and limited, and what it tells about each member. Presence comes from how recently a phone
 * has asked for the room or for a game table, so the tests move the shared clock by seconds
 * between such calls. The later tests seat guests at tables and read the members as Salma sees
 * them.
 */
import { roomIsOpen } from '@/contracts/online-room';
import { startNight } from '@/service/tables/test-night';
import { playOn } from '@/service/tables/test-player';

import { HOUR, plan, reply, startEvening } from './test-evening';

const SECOND = 1000;
const MINUTE = 60 * SECOND;

test('guests meet in the room from shortly before the start until the end', async () => {
  const { host, gatherings, clock } = await startEvening();
  const { code } = await host.create({ ...plan, placeKind: 'online', roomOpensMinutes: 15 });
  const [omar, salma, stranger] = [gatherings(), gatherings(), gatherings()];
  await omar.rsvp(code, reply('Omar', 'maybe'));
  await salma.rsvp(code, reply('Salma', 'no'));

  const start = Date.parse(plan.startsAt);
  // Reading the room and writing in it must be refused for the same reason, so each check tries
  // both.
  const refused = async (who: typeof omar, reason: string, at = code) => {
    await expect(who.room(at, 0, 'UTC')).rejects.toMatchObject({ code: reason });
    const message = { kind: 'emoji', value: '☕' } as const;
    await expect(who.roomSay(at, message)).rejects.toMatchObject({ code: reason });
  };
  // The room opens 15 minutes before 18:00, and this is one millisecond too early. Adding it back
  // shows that the opening moment itself counts as open.
  clock.now = start - HOUR / 4 - 1;
  await refused(omar, 'not_open');
  clock.now += 1;
  // A guest who may come is let in. Lina is listed before she has looked in, without a time zone,
  // while Salma, who has declined, is not listed.
  expect(await omar.room(code, 0, 'Asia/Amman')).toMatchObject({
    opensAt: '2030-05-01T17:45:00.000Z',
    members: [
      { name: 'Lina', presence: 'notYet', timeZone: null },
      { name: 'Omar', presence: 'here', timeZone: 'Asia/Amman' },
    ],
  });
  await refused(salma, 'not_invited');
  await refused(stranger, 'not_invited');

  // Omar is the second member. The host passes a time zone that does not exist, which must not
  // keep her out.
  const presence = async () => (await host.room(code, 0, 'Nowhere')).members[1]!.presence;
  // Omar last asked at the opening. After 20 seconds he still counts as here, after 21 no longer.
  clock.now += 20 * SECOND;
  expect(await presence()).toBe('here');
  clock.now += SECOND;
  expect(await presence()).toBe('onTheWay');
  // The end is exclusive: exactly twelve hours after the start, even the host is refused.
  clock.now = start + 12 * HOUR;
  await refused(host, 'not_open');

  const atHome = await host.create({ ...plan, startsAt: '2030-05-02T18:00:00Z' });
  await refused(host, 'not_online', atHome.code);
});

test('the room opens with the evening if the host begins before the planned time', async () => {
  const { host, gatherings, clock } = await startEvening();
  const { code } = await host.create({ ...plan, placeKind: 'online' });
  const omar = gatherings();
  await omar.rsvp(code, reply('Omar'));
  const start = Date.parse(plan.startsAt);
  // This is 16:20:20, long before the room would open for a start at 18:00.
  clock.now = start - 100 * MINUTE + 20 * SECOND;
  /** Whether the app, also an older one, offers the room, and whether the service lets Omar in. */
  const isOpen = async () => [
    roomIsOpen((await omar.get(code)).event!, clock.now),
    await omar.room(code, 0, 'UTC').then(
      ({ opensAt }) => opensAt,
      ({ code: reason }) => reason,
    ),
  ];
  expect(await isOpen()).toEqual([false, 'not_open']);
  await host.startNight(code, plan.startsAt);
  // The room opens at the full minute in which the evening began, so 16:20:20 becomes 16:20:00.
  expect(await isOpen()).toEqual([true, '2030-05-01T16:20:00.000Z']);

  // The evening is put off.
  await host.edit(code, { startsAt: '2030-05-01T20:00:00Z' });
  // Putting the evening off takes back the early start, and the room closes with it.
  expect(await isOpen()).toEqual([false, 'not_open']);
});

test('the online room sends each message once, keeps the last fifty, and limits how fast guests write', async () => {
  const { host, gatherings, clock } = await startEvening();
  const { code } = await host.create({ ...plan, placeKind: 'online' });
  const omar = gatherings();
  await omar.rsvp(code, reply('Omar'));
  clock.now = Date.parse(plan.startsAt);

  const hello = { kind: 'phrase', value: 'arrived' } as const;
  await omar.roomSay(code, hello);
  const { cursor, events, meGuestId } = await omar.room(code, 0, 'UTC');
  expect(events).toMatchObject([{ ...hello, guestId: meGuestId }]);
  // Asking again with the returned cursor gives only what is newer, here nothing, and leaves the
  // cursor where it was.
  expect(await omar.room(code, cursor, 'UTC')).toMatchObject({ events: [], cursor });

  // With the one above, these make ten messages at the same moment, and the eleventh is refused.
  // The limit holds for each guest separately, so the host can still write.
  for (let said = 1; said < 10; said += 1) await omar.roomSay(code, hello);
  await expect(omar.roomSay(code, hello)).rejects.toMatchObject({ status: 429 });
  await host.roomSay(code, hello);
  clock.now += 10 * SECOND;
  // One message every two seconds stays within the limit. Together with the ten from before and
  // the host's one, 56 have been sent, of which the room keeps 50.
  for (let said = 0; said < 45; said += 1) {
    clock.now += 2 * SECOND;
    await omar.roomSay(code, hello);
  }
  expect((await host.room(code, 0, 'UTC')).events).toHaveLength(50);
});

test('the room names the game at whose table a guest is, until their phone shows something else', async () => {
  const { host, gatherings, account, night, lina, guest, open, clock } = await startNight();
  await host.edit(night, { placeKind: 'online' });
  const [omar, salma] = [await guest('Omar'), await guest('Salma')];
  clock.now = Date.parse(plan.startsAt);
  const phone = crypto.randomUUID();
  const { code } = await open('domino', lina, phone);
  const seat = omar.seat();
  // Omar takes a chair at the ludo table first and one at the domino table a second later. The
  // later one decides which game the room names.
  await omar.sit((await open('ludo', lina, phone)).code, omar.seat());
  clock.now += SECOND;
  await omar.sit(code, seat);
  const room = async () => {
    const { members } = await salma.lookIntoRoom();
    return members.map(({ presence, game }) => [presence, game ?? 'room'].join(' '));
  };

  const laptop = gatherings(account);
  // The four rounds last 44 seconds, longer than a single look would keep someone present. The
  // host's laptop asks for the room after her phone has asked for the table, and must not hide her
  // game.
  for (let look = 0; look < 4; look += 1) {
    clock.now += 10 * SECOND;
    await lina.look(code);
    await seat.look(code);
    clock.now += SECOND;
    await laptop.room(night, 0, 'UTC');
    expect(await room()).toEqual(['here domino', 'here domino', 'here room']);
  }

  // Omar has kept his chair, but looks into the room.
  await omar.lookIntoRoom();
  expect(await room()).toEqual(['here domino', 'here room', 'here room']);
  clock.now += SECOND;
  // A newer look at the table brings the game back, because the latest thing that his phone showed
  // decides.
  await seat.look(code);
  expect(await room()).toEqual(['here domino', 'here domino', 'here room']);
  await seat.act(code, 'leave');
  expect(await room()).toEqual(['here domino', 'here room', 'here room']);

  // Both phones are silent, and the laptop is closed.
  clock.now += 30 * SECOND;
  // Salma is still here, because reading the members is itself a look into the room.
  expect(await room()).toEqual(['onTheWay room', 'onTheWay room', 'here room']);
});

test('a guest who follows a table’s link in another browser is known by name, unless others bear it, too', async () => {
  const { host, night, lina, guest, open, clock } = await startNight();
  await host.edit(night, { placeKind: 'online' });
  const [omar, salma] = [await guest('Omar'), await guest('Salma')];
  clock.now = Date.parse(plan.startsAt);
  const { code } = await open('ludo', lina, crypto.randomUUID());
  // This browser has no link to Omar's reply, only a name that differs in case and spacing.
  const browser = omar.seat('omar ');
  await browser.join(code);
  const room = async () => {
    await browser.look(code);
    const { members } = await salma.lookIntoRoom();
    return members.map(({ name, game }) => `${name}: ${game ?? 'room'}`);
  };
  expect(await room()).toEqual(['Lina: ludo', 'Omar: ludo', 'Salma: room']);

  // Two members now bear the name, so the room cannot tell whose browser it is and names the game
  // for neither. Once the namesake declines, the name is clear again.
  const namesake = await guest('OMAR');
  expect(await room()).toEqual(['Lina: ludo', 'Omar: room', 'Salma: room', 'OMAR: room']);
  await namesake.answer('OMAR', 'no');
  expect(await room()).toEqual(['Lina: ludo', 'Omar: ludo', 'Salma: room']);
});

test('who reads the result of a game, for which phones no longer ask, is still there', async () => {
  const { host, night, lina, guest, open, clock } = await startNight();
  await host.edit(night, { placeKind: 'online' });
  const [omar, salma] = [await guest('Omar'), await guest('Salma')];
  clock.now = Date.parse(plan.startsAt);
  const seat = omar.seat();
  const { code } = await open('xo', lina, crypto.randomUUID());
  await omar.sit(code, seat);
  await lina.act(code, 'start');
  while ((await playOn(clock, code, lina, seat)).phase !== 'finished');
  await seat.look(code);
  const room = async () =>
    (await salma.lookIntoRoom()).members.map(({ presence, game }) => [presence, game]);

  // In an open room, 21 seconds of silence are enough to be gone. At a finished game, 50 seconds
  // still count as being there.
  clock.now += 50 * SECOND;
  expect((await room()).slice(0, 2)).toEqual([
    ['here', 'xo'],
    ['here', 'xo'],
  ]);
  // Looking into the room ends this at once for Omar. Lina stays silent, and ten seconds later her
  // time is up as well.
  await omar.lookIntoRoom();
  expect((await room())[1]).toEqual(['here', undefined]);
  clock.now += 10 * SECOND;
  expect((await room())[0]).toEqual(['onTheWay', undefined]);
});
