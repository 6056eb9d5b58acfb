/*
 * Checks when two replies to one evening become one guest. A browser first answers without an
 * account; once it signs in, reading the gathering unites its reply with the account's own, or
 * with the host. The tests follow what must go along, such as dishes, seats, messages and wins,
 * and which answer counts. Others check who must stay apart: other names, children, families, and
 * people who share a phone. Order matters throughout, because the answer given last wins.
 */
import { randomUUID } from 'node:crypto';

import { nightView } from '@/contracts/night';
import { reservedFor, startNight } from '@/service/tables/test-night';
import { playOn } from '@/service/tables/test-player';
import { seatAt } from '@/service/tables/test-table';

import { orderAnswers } from './schema';
import { plan, reply } from './test-evening';

type Night = Awaited<ReturnType<typeof startNight>>;
type Changes = Partial<ReturnType<typeof reply>>;

/** A browser in which somebody opens the link to the evening, at first without an account. */
function openLink({ phone, gatherings, night }: Pick<Night, 'phone' | 'gatherings' | 'night'>) {
  const account = phone();
  const page = gatherings(account);
  return {
    page,
    // One person unless `changes` says otherwise, so that the totals in the lists tell the replies
    // apart. A second answer from the same browser changes its first one.
    answer: (name: string, changes: Changes = {}, isSeparate = false) =>
      page.rsvp(night, { ...reply(name), adults: 1, kids: 0, ...changes }, isSeparate),
    // Reading after the login is what unites the replies. `beforeReading` runs between the two, so
    // that a test can disturb the uniting without disturbing the login.
    signIn: async (name: string, beforeReading = () => undefined as unknown) => {
      await account.login(`${name}@example.com`, 'a long password');
      beforeReading();
      return (await page.get(night)).event!;
    },
    signOut: () => account.signOut(),
  };
}

/** Returns the guests whom the host sees, with the number of people in each reply. */
async function listOf({ host, night }: Pick<Night, 'host' | 'night'>): Promise<string[]> {
  const { guests } = (await host.get(night)).event!;
  return guests
    .filter(({ isHost }) => !isHost)
    .map(({ name, status, adults, kids }) => `${name}: ${status}, ${adults + kids}`);
}

/** Samer has answered in the browser of a chat, and with his account in another one. */
async function startTwice(inChat: Changes = {}, elsewhere: Changes = {}) {
  const evening = await startNight();
  const [chat, safari] = [openLink(evening), openLink(evening)];
  // This reply belongs to the browser alone, while the next one belongs to the account. The
  // account's is the later one, and so counts unless a test answers again.
  await chat.answer('Samer', inChat);
  await evening.signUp('samer');
  await safari.signIn('samer');
  await safari.answer('Samer', elsewhere);
  return { ...evening, chat, safari, list: () => listOf(evening) };
}

test('a guest who has answered in two browsers is one guest once both are signed in, with all dishes', async () => {
  const { night, chat, safari, list } = await startTwice({ adults: 2 });
  // Tells for each dish whether it is brought by the account's guest, and by how many guests in
  // all.
  const bringers = async () =>
    (await safari.page.bring(night)).items.map(({ mine, claimants }) => [mine, claimants.length]);
  for (const [{ page }, label] of [
    [chat, 'Salad'],
    [safari, 'Bread'],
  ] as const) {
    // The id is chosen here, so that the same browser can claim its dish without reading the list
    // first.
    const id = randomUUID();
    await page.bring(night, 'add', { id, label, mode: 'single', icon: 'coffee' });
    await page.bring(night, 'claim', undefined, id);
  }
  expect(await list()).toEqual(['Samer: coming, 2', 'Samer: coming, 1']);

  const { myGuestId, guests } = await chat.signIn('samer');
  // Only the host and one Samer are left, and both browsers now get the same guest id.
  expect(guests.map(({ id }) => id)).toEqual([expect.any(String), myGuestId]);
  expect((await safari.page.get(night)).event).toMatchObject({ myGuestId });
  expect(await list()).toEqual(['Samer: coming, 1']);
  // Each dish was claimed by a different reply; now both belong to the one guest.
  expect(await bringers()).toEqual([
    [true, 1],
    [true, 1],
  ]);

  // Declining gives up both dishes, including the one that was claimed in the chat's browser.
  await safari.answer('Samer', { status: 'no' });
  expect(await list()).toEqual(['Samer: no, 1']);
  expect(await bringers()).toEqual([
    [false, 0],
    [false, 0],
  ]);
});

test('of two different answers, the one that was given last counts', async () => {
  // The refusal came from the account after the chat's yes, so it stays although the chat signs in
  // last: the time of the answer counts, not that of the login.
  const cancelled = await startTwice({}, { status: 'no' });
  await cancelled.chat.signIn('samer');
  expect(await cancelled.list()).toEqual(['Samer: no, 1']);

  const { night, chat, safari, list, open } = await startTwice();
  const { code } = await open('trix');
  await safari.page.bring(night, 'add', { label: 'Tea', mode: 'single', icon: 'coffee' });
  const [tea] = (await safari.page.bring(night)).items;
  await safari.page.bring(night, 'claim', undefined, tea!.id);
  // Answering again makes the chat's reply the latest, so its refusal and its three people replace
  // the account's yes for one.
  await chat.answer('Samer', { status: 'no', adults: 3 });
  await chat.signIn('samer');
  expect(await list()).toEqual(['Samer: no, 3']);
  // The refusal also undoes what the account's reply held: its claim on the tea, and the chair
  // that was kept at the table.
  expect((await safari.page.bring(night)).items).toMatchObject([{ claimants: [] }]);
  expect((await safari.page.games(night)).games).toMatchObject([{ code, held: 0 }]);
});

test('of three answers, the one that was given last counts, with all its fields', async () => {
  const { store, chat, safari, ...evening } = await startTwice();
  const laptop = openLink(evening);
  await laptop.answer('Samer', { status: 'maybe' });
  // A field that a later version may add to replies.
  store.run(`UPDATE guest SET record = json_set(record, '$.diet', record ->> '$.status')`);
  // `diet` now repeats each reply's status: "coming" for the first two, "maybe" for the laptop's.
  // Finding "maybe" at the end proves that the whole record was taken over, not just the known
  // fields.
  await chat.signIn('samer');
  await laptop.signIn('samer');
  expect(await evening.list()).toEqual(['Samer: maybe, 1']);
  const { record } = store.get<{ record: string }>('SELECT record FROM guest WHERE NOT host')!;
  expect(JSON.parse(record)).toMatchObject({ diet: 'maybe' });
});

test.each([
  ['احمد', 'أحمد'],
  ['فاطمة الزهراء', 'فاطمه الزهراء'],
])('a guest who has written the name as %s and as %s is one guest', async (name, other) => {
  const { list, chat } = await startTwice({ name }, { name: other });
  await chat.signIn('samer');
  // The spelling of the later answer is the one that stays.
  expect(await list()).toEqual([`${other}: coming, 1`]);
});

test('a host who has answered her own link is only the host once she signs in, and takes no chair from a guest', async () => {
  const evening = await startNight();
  const { guest, open, lina } = evening;
  const own = openLink(evening);
  await own.answer('Lina ');
  for (const name of ['Omar', 'Salma', 'Rana']) await guest(name);
  const { code, seating } = await open('trix');
  // Lina's own reply looks like a second Lina and takes one of three chairs, which leaves none for
  // Rana.
  expect(reservedFor({ seating })).toEqual(['Lina 2', 'Omar', 'Salma']);

  expect(await own.signIn('lina')).toMatchObject({ isHost: true, counts: { coming: 3 } });
  // The chair at the open table is freed but not passed on to Rana; only a table opened afterwards
  // reserves one for her.
  expect(reservedFor(await lina.look(code))).toEqual(['Omar', 'Salma']);
  expect(reservedFor(await open('trix'))).toContain('Rana');
});

test('seats, messages and wins go along, also while the game is being played', async () => {
  const { ask, host, night, clock, open, lina, chat, safari } = await startTwice();
  // The room refuses gatherings that are not online, and those whose time to open has not come, so
  // both must be set before anything is said there.
  await host.edit(night, { placeKind: 'online' });
  clock.now = Date.parse(plan.startsAt);
  await chat.page.roomSay(night, { kind: 'phrase', value: 'arrived' });
  const samer = seatAt({ ask }, 'Samer');
  const sitDown = async () => {
    const { code } = await open('xo');
    const { playerId, token } = samer;
    await chat.page.sit(night, code, { playerId, token });
    await lina.act(code, 'start');
    return code;
  };
  const finish = async (code: string) => {
    // Each call plays the game further, so the loop needs no body.
    while ((await playOn(clock, code, lina, samer)).phase !== 'finished');
  };
  await finish(await sitDown());
  // The new seat is copied into the same object, because `sitDown` and `finish` both refer to
  // `samer`.
  Object.assign(samer, seatAt({ ask }, 'Samer'));
  const running = await sitDown();
  // The game is under way when the replies are united, so its result arrives only afterwards and
  // must still find the guest.
  await playOn(clock, running, lina, samer);

  const { myGuestId } = await chat.signIn('samer');
  expect((await safari.page.games(night)).games).toContainEqual(
    expect.objectContaining({ code: running, mine: true }),
  );
  await finish(running);
  const { standings } = nightView.parse(await host.night(night));
  expect(standings.map(({ name, games }) => [name, games])).toEqual(
    expect.arrayContaining([
      ['Lina', 2],
      ['Samer', 2],
    ]),
  );
  // Reading from 0 returns every event. Events are deleted along with their guest, so the message
  // is still here only if it was moved to the guest who stays.
  expect((await safari.page.room(night, 0, 'UTC')).events).toMatchObject([{ guestId: myGuestId }]);
});

test('who has taken two seats at a table keeps both, and has played there once', async () => {
  const { ask, host, night, clock, open, lina, chat, safari } = await startTwice();
  clock.now = Date.parse(plan.startsAt);
  const { code } = await open('domino');
  const seats = [seatAt({ ask }, 'Samer'), seatAt({ ask }, 'Samer')] as const;
  for (const [place, { page }] of [chat, safari].entries()) {
    const { playerId, token } = seats[place]!;
    await page.sit(night, code, { playerId, token });
  }
  await chat.signIn('samer');
  // Lina and both of Samer's seats make three players: uniting the replies does not take a seat
  // away.
  expect(await lina.act(code, 'start')).toMatchObject({ players: [{}, {}, {}] });
  while ((await playOn(clock, code, lina, ...seats)).phase !== 'finished');
  const { standings } = nightView.parse(await host.night(night));
  // Each seat keeps its own row with one game. "Samer 2" sorts before "Samer:" because a space
  // comes before a colon.
  expect(standings.map(({ name, games }) => `${name}: ${games}`).sort()).toEqual([
    'Lina: 1',
    'Samer 2: 1',
    'Samer: 1',
  ]);
});

test.each<[string, string, string, Changes]>([
  ['whoever has another name', 'samer', 'Samer K.', {}],
  ['a guest’s child of the same name', 'samer', 'Samer', { adults: 0, kids: 1 }],
  ['the host’s child of the same name', 'lina', 'Lina', { adults: 0, kids: 1 }],
  ['a family that the host has answered for', 'lina', 'Lina', { adults: 2 }],
])('%s stays a guest when the user signs in', async (_, user, name, changes) => {
  // The chat never signs in here, so Samer's two replies stay apart and the new phone's makes
  // three.
  const evening = await startTwice({ status: 'no' });
  const phone = openLink(evening);
  await phone.answer(name, changes);
  const before = await evening.list();
  await phone.signIn(user);
  expect(await evening.list()).toEqual(before);
  expect(before).toHaveLength(3);
});

test('on a shared phone, father and son of the same name stay two guests', async () => {
  const evening = await startNight();
  for (const name of ['father', 'son']) await evening.signUp(name);
  const [shared, sons, strangers] = [openLink(evening), openLink(evening), openLink(evening)];
  // A stranger of the same name, whose reply nobody here may ever take over.
  await strangers.answer('Karim', { adults: 4 });
  await shared.answer('Karim', { adults: 2 });
  await shared.signIn('son');
  // “This belongs to someone else — start my response”
  await shared.answer('Karim', {}, true);
  const all = ['Karim: coming, 4', 'Karim: coming, 2', 'Karim: coming, 1'];
  // The son signs in on the shared phone, on his own, and on the shared one again; none of these
  // may draw in his father's reply.
  for (const { signIn, signOut } of [shared, sons, shared]) {
    await signOut();
    await signIn('son');
    expect(await listOf(evening)).toEqual(all);
  }

  await shared.signOut();
  const { myGuestId, claimableGuestId, guests } = await shared.signIn('father');
  // The father has no reply of his own yet, so he is only offered one: after the host and the
  // stranger, the third guest is the reply for two from this phone.
  expect([myGuestId, claimableGuestId]).toEqual([null, guests[2]!.id]);
  await shared.page.claimGuest(evening.night);
  for (const name of ['son', 'father']) {
    await shared.signOut();
    await shared.signIn(name);
    expect(await listOf(evening)).toEqual(all);
  }
});

test('a guest with two replies can read the gathering on a full disk, and is one guest afterwards', async () => {
  const { store, night, chat, list, open } = await startTwice();
  await open('trix');
  jest.spyOn(console, 'error').mockImplementation();
  // Bound before the spy replaces `run`, so that the statements which may pass still reach the
  // database.
  const write = store.run.bind(store);
  // At first nothing can be written, then all but the last of what makes them one guest.
  for (const full of ['UPDATE', 'DELETE FROM guest']) {
    await chat.signOut();
    // Signing in writes, too.
    const signedIn = chat.signIn('samer', () => {
      jest.spyOn(store, 'run').mockImplementation((sql, ...values) => {
        if (sql.includes(full)) throw Object.assign(new Error(), { code: 'SQLITE_FULL' });
        return write(sql, ...values);
      });
    });
    // The host and both replies: a failed write must neither break the reading nor leave the
    // replies half united.
    expect((await signedIn).guests).toHaveLength(3);
  }
  jest.restoreAllMocks();
  // With writing possible again, the next reading unites them without another login.
  expect((await chat.page.get(night)).event!.guests).toHaveLength(2);
  expect(await list()).toEqual(['Samer: coming, 1']);
});

test('after an update, guests who may have called an earlier reply another person’s stay apart from it', async () => {
  const { store, chat, list, ...evening } = await startTwice();
  const host = openLink(evening);
  await host.answer('Lina');
  // The statements are run one by one; the filter drops the blank rest after the last semicolon.
  const update = orderAnswers.split(';').filter((sql) => sql.trim());
  // Dropping the columns takes the table back to before the step, which then marks the account's
  // reply as separate, but not the host.
  const undo = ['answered', 'separate'].map((column) => `ALTER TABLE guest DROP COLUMN ${column}`);
  for (const sql of [...undo, ...update]) store.run(sql);
  await chat.signIn('samer');
  await host.signIn('lina');
  // Both of Samer's replies remain, while Lina's has gone into the host.
  expect(await list()).toEqual(['Samer: coming, 1', 'Samer: coming, 1']);
});
