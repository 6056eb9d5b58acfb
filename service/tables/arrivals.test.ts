/*
 * Checks who gets which chair when people open the link to a gathering's trix table. A test starts
 * an evening with its own replies, lets phones join, and compares the players' names and the
 * chairs that are still reserved. Guests join on the phone of their reply, whereas for a visitor
 * only the name can decide.
 */
import { namesOf, reservedFor, startNight } from './test-night';
import { seatAt } from './test-table';

const COUPLE = 'كريم وهدى';

/** An evening of Lina’s, with a trix table that reserves a chair for each of these replies. */
async function startTrix(...replies: string[]) {
  const evening = await startNight();
  const guests = [];
  // Guests reply one after the other, so `guests[0]` belongs to `replies[0]`.
  for (const name of replies) guests.push(await evening.guest(name));
  const { code } = await evening.open('trix');
  /** Somebody on a phone that has not replied. */
  const visitor = (name: string) => seatAt(evening, name, undefined, crypto.randomUUID());
  return { ...evening, guests, code, visitor, look: () => evening.lina.look(code) };
}

test('of a couple with one reply, either one gets the chair that is reserved for them at a full table', async () => {
  for (const name of ['كريم', 'هدى']) {
    // Lina and three reserved chairs fill the four places, so a name from none of the replies is
    // turned away.
    const { code, visitor, look } = await startTrix(COUPLE, 'Omar', 'Salma');
    expect(await visitor('سارة').join(code)).toMatchObject({ error: 'room_full' });
    expect(await visitor(name).join(code)).toMatchObject({ status: 200 });
    expect(reservedFor(await look())).toEqual(['Omar', 'Salma']);
  }
});

test('with a free chair, the reserved one stays for the one of a couple whose phone has replied', async () => {
  const { code, visitor, look, guests } = await startTrix(COUPLE, 'Omar');
  // Lina and two reserved chairs leave one of four free, so the name alone doesn't open the
  // couple's chair.
  expect(namesOf(await visitor('هدى').join(code))).toEqual(['Lina', 'هدى']);
  expect(reservedFor(await look())).toEqual([COUPLE, 'Omar']);
  expect(namesOf(await guests[0]!.sit(code))).toEqual(['Lina', 'هدى', COUPLE]);
  expect(reservedFor(await look())).toEqual(['Omar']);
});

test('on the phone that has replied for a couple, the reserved chair is taken before a free one', async () => {
  const { code, look, guests } = await startTrix(COUPLE);
  await guests[0]!.seatHere('كريم').join(code);
  expect(reservedFor(await look())).toEqual([]);
  // The phone goes round, and the other one plays as well.
  expect(namesOf(await guests[0]!.seatHere('هدى').join(code))).toEqual(['Lina', COUPLE, 'هدى']);
});

test.each([
  [0, 1, 2],
  [0, 2, 1],
  [1, 0, 2],
  [1, 2, 0],
  [2, 0, 1],
  [2, 1, 0],
])(
  'three namesakes whose replies tell them apart all get their chairs by the link, in the order %i %i %i',
  async (...order) => {
    const replies = ['محمد علي', 'محمد حسن', 'محمد'];
    const { code, look, guests } = await startTrix(...replies);
    // All three give the same short name, so only their phones tell them apart.
    for (const place of order) await guests[place]!.seatHere('محمد').join(code);
    const { players } = await look();
    // The order 2, 0, 1 has to give the third reply's name, then the first and the second.
    // `slice(1)` skips Lina.
    expect(players.slice(1).map(({ name }) => name)).toEqual(order.map((place) => replies[place]));
    expect(reservedFor(await look())).toEqual([]);
  },
);

test.each([
  ['another one’s family name', ['محمد علي', 'Omar', 'Salma']],
  ['two couples', ['محمد وسارة', 'محمد وهدى', 'Omar']],
  ['a couple, and a guest without a chair', ['محمد وسارة', 'Omar', 'Salma', 'محمد حسن']],
])('no reserved chair goes to a namesake: %s', async (_, replies) => {
  const { code, visitor } = await startTrix(...replies);
  // In the last case, the guest without a chair still counts as a namesake, which makes the name
  // ambiguous.
  expect(await visitor('محمد').join(code)).toMatchObject({ error: 'room_full' });
});

test('whoever was taken for one of a couple gives the chair to the one who comes by the gathering’s page', async () => {
  const { code, visitor, look, guests } = await startTrix(COUPLE, 'Omar', 'Salma');
  const other = visitor('كريم');
  await other.join(code);
  // The guest's id outweighs the earlier guess by name. The table is full, so the guessed player
  // has to go.
  expect(namesOf(await guests[0]!.sit(code))).toEqual(['Lina', COUPLE]);
  expect(await other.look(code)).toMatchObject({ status: 403, reason: 'removed' });
  expect(reservedFor(await look())).toEqual(['Omar', 'Salma']);
});
