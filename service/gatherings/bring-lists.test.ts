/*
 * Tests the list of things that guests bring along, through the same requests that hosts and
 * guests make. `startList` creates a gathering with a host, Omar, who is coming, and Salma, who
 * may come, and each test then adds, claims or gives back items as one of them. What a guest may
 * do follows the latest answer, so the order of `rsvp` and `bring` calls matters. The last test
 * sends raw requests instead, because it has to choose the network address that they come from.
 */
import { randomUUID } from 'node:crypto';

import sharp from 'sharp';

import { HOUR, plan, reply, startEvening } from './test-evening';

const tea = { label: 'Tea', mode: 'single', icon: 'coffee', appearance: 'tea' } as const;

async function startList() {
  const evening = await startEvening();
  const { code } = await evening.host.create(plan);
  const [omar, salma] = [evening.gatherings(), evening.gatherings()];
  await omar.rsvp(code, reply('Omar'));
  await salma.rsvp(code, reply('Salma', 'maybe'));
  return { ...evening, code, omar, salma };
}

test('a single item is brought by only one guest, an open item by as many as like', async () => {
  const { host, omar, salma, code } = await startList();
  await omar.bring(code, 'add', tea);
  await host.bring(code, 'add', { ...tea, label: 'Nuts', mode: 'open' });
  // Items are listed in the order in which they were added, so `ids[0]` is the single tea and
  // `ids[1]` the open nuts.
  const ids = (await host.bring(code)).items.map(({ id }) => id) as [string, string];

  expect(await salma.bring(code)).toMatchObject({ canAdd: false, canClaim: false, isHost: false });
  // The tea is still free here, so the refusal comes from Salma's “maybe” and not from another
  // claim.
  for (const action of ['add', 'claim'] as const) {
    await expect(salma.bring(code, action, tea, ids[0])).rejects.toMatchObject({
      code: 'forbidden',
    });
  }
  await salma.rsvp(code, reply('Salma'));
  for (const id of ids) {
    // Omar claims each item twice on purpose: the second claim must succeed without listing him a
    // second time.
    for (const who of [omar, omar]) await who.bring(code, 'claim', undefined, id);
  }
  await expect(salma.bring(code, 'claim', undefined, ids[0])).rejects.toMatchObject({
    code: 'taken',
  });
  const list = await salma.bring(code, 'claim', undefined, ids[1]);
  expect(
    list.items.map(({ mine, claimants }) => [mine, claimants.map(({ name }) => name)]),
  ).toEqual([
    [false, ['Omar']],
    [true, ['Omar', 'Salma']],
  ]);

  // Once Omar says no, his claim no longer blocks the single item, and Salma can take it.
  await omar.rsvp(code, reply('Omar', 'no'));
  await salma.bring(code, 'claim', undefined, ids[0]);
  await host.close(code, true);
  await expect(salma.bring(code, 'add', tea)).rejects.toMatchObject({ code: 'closed' });
  // Closing stops new items and claims, but a promise can still be taken back and the host can
  // still remove an item.
  const kept = await salma.bring(code, 'unclaim', undefined, ids[0]);
  expect(kept).toMatchObject({ closed: true, items: [{ mine: false }, { mine: true }] });
  expect((await host.bring(code, 'remove', undefined, ids[1])).items).toHaveLength(1);
});

test('who may come keeps what they have promised, but no longer from others', async () => {
  const { host, omar, salma, code } = await startList();
  const { items } = await omar.bring(code, 'add', tea);
  const id = items[0]!.id;
  await omar.bring(code, 'claim', undefined, id);
  // His claim stays on the list, but a single item counts as taken only through guests who are
  // sure to bring it, so Salma may claim it as well.
  await omar.rsvp(code, reply('Omar', 'maybe'));
  expect((await host.bring(code)).items).toMatchObject([
    { claimants: [{ name: 'Omar', status: 'maybe' }] },
  ]);

  await salma.rsvp(code, reply('Salma'));
  await salma.bring(code, 'claim', undefined, id);
  // Now both are sure, and a single item has two claimants. Neither loses the promise; only
  // further guests, such as the host here, are refused.
  await omar.rsvp(code, reply('Omar'));
  const list = await omar.bring(code);
  expect(list.items).toMatchObject([
    { mine: true, claimants: [{ name: 'Omar' }, { name: 'Salma' }] },
  ]);
  await expect(host.bring(code, 'claim', undefined, id)).rejects.toMatchObject({ code: 'taken' });
});

test('a guest who takes back a promise leaves those of the others', async () => {
  const { host, omar, code } = await startList();
  const { items } = await host.bring(code, 'add', { ...tea, mode: 'open' });
  // The item is open, so that both can claim it and one claim must remain.
  for (const who of [host, omar]) await who.bring(code, 'claim', undefined, items[0]!.id);
  const list = await omar.bring(code, 'unclaim', undefined, items[0]!.id);
  expect(list.items).toMatchObject([{ mine: false, claimants: [{ name: 'Lina' }] }]);
});

test('an item that its guest sends again is changed, not added twice', async () => {
  const { host, omar, code } = await startList();
  const id = '00000000-0000-4000-8000-000000000001';
  const send = async (guest: typeof omar, label: string) => {
    const { items } = await guest.bring(code, 'add', { ...tea, id, label });
    return items.map((item) => item.label);
  };
  expect(await send(omar, 'Tea')).toEqual(['Tea']);
  expect(await send(omar, 'Green tea')).toEqual(['Green tea']);
  // The host sends the id of Omar's item. Only the one who added an item can change it, so the
  // label stays and no error is raised.
  expect(await send(host, 'Figs')).toEqual(['Green tea']);
});

test('an item id in capitals, or one that another gathering uses, does not break the list', async () => {
  const { host, omar, code } = await startList();
  const id = 'ABCDEF00-0000-4000-8000-00000000000A';
  const picture = sharp({ create: { width: 2, height: 2, channels: 3, background: 'red' } });
  const photoData = `data:image/png;base64,${(await picture.png().toBuffer()).toString('base64')}`;
  const small = { id: id.toLowerCase(), photoUrl: expect.stringContaining(id.toLowerCase()) };
  // Both spellings must lead to the same item: the first adds it, and the second changes it
  // instead of adding another. The list then still has exactly one item, with its id in small
  // letters.
  for (const spelling of [id, id.toLowerCase()]) {
    await omar.bring(code, 'add', { ...tea, id: spelling, photoData });
    expect((await host.bring(code)).items).toMatchObject([small]);
  }

  const { code: later } = await host.create({ ...plan, name: 'Cards again' });
  // Ids are unique across gatherings, so an id that is in use elsewhere is refused as a conflict
  // and nothing is added.
  await expect(host.bring(later, 'add', { ...tea, id })).rejects.toMatchObject({ status: 409 });
  expect((await host.bring(later)).items).toEqual([]);
});

test('a photo is accepted only if its bytes are of the type that it names', async () => {
  const { host, code, ask } = await startList();
  const picture = sharp({ create: { width: 2, height: 2, channels: 3, background: 'red' } });
  const bytes = {
    png: await picture.png().toBuffer(),
    jpeg: await picture.jpeg().toBuffer(),
    webp: await picture.webp().toBuffer(),
  };
  const address = (type: string, content: Buffer) =>
    `data:image/${type};base64,${content.toString('base64')}`;

  for (const [type, content] of Object.entries(bytes)) {
    const list = await host.bring(code, 'add', { ...tea, photoData: address(type, content) });
    // The client gives the photo's full URL, while `ask` takes a path. The newest item is the last
    // in the list.
    const photo = await ask(new URL(list.items.at(-1)!.photoUrl!).pathname);
    expect(photo.headers.get('content-type')).toBe(`image/${type}`);
    expect(photo.headers.get('x-content-type-options')).toBe('nosniff');
    expect(photo.headers.get('cache-control')).toMatch(/^private, max-age/);
    expect(Buffer.from(await photo.arrayBuffer()).equals(content)).toBe(true);
  }
  // The first content is no picture at all, and the second is a real picture of another type than
  // the PNG that it claims to be.
  for (const content of [Buffer.from('<script>'), bytes.jpeg]) {
    const photoData = address('png', content);
    await expect(host.bring(code, 'add', { ...tea, photoData })).rejects.toMatchObject({
      code: 'invalid',
    });
  }
});

test('a list has at most 300 items', async () => {
  const { host, code } = await startList();
  // The limit is checked before an item is added, so the 300th still fits and the 301st is
  // refused.
  for (let item = 0; item < 300; item += 1) await host.bring(code, 'add', tea);
  await expect(host.bring(code, 'add', tea)).rejects.toMatchObject({ code: 'limit' });
});

test('the guests at one address can claim 1,000 things a day; the host and other addresses are not held up', async () => {
  const { host, code, ask, clock } = await startList();
  // The items are open, so that all ten guests can claim the same ones. Item 100, the last of the
  // 101, is left out of the loop below, to have one that nobody has claimed.
  for (let item = 0; item < 101; item += 1) await host.bring(code, 'add', { ...tea, mode: 'open' });
  const items = (await host.bring(code)).items.map(({ id }) => id);
  // `who` is spread into the request and says who is asking, by a header or by the body; `from`
  // poses as the address of the connection.
  const send = async (method: string, path: string, who: object, from = '192.0.2.7') => {
    const connection = { incoming: { socket: { remoteAddress: from } } };
    return (await ask(`/api/nuvra/${code}${path}`, { method, ...who }, connection)).status;
  };
  const claim = (who: object, item: number, from?: string) =>
    send('PUT', `/bring/${items[item]}/claim`, who, from);
  const guests = Array.from({ length: 10 }, () => ({ headers: { 'x-device-id': randomUUID() } }));
  for (const { headers } of guests) {
    // The answer carries the same device id as the later claims, which ties them to this guest.
    // All ten use the name Omar, so the name cannot tell them apart.
    const body = JSON.stringify({ ...reply('Omar'), deviceId: headers['x-device-id'] });
    await send('PUT', '/rsvp', { body });
  }
  const [omar] = guests;
  // Ten guests with 100 claims each use up exactly the 1,000 of their shared address, so the next
  // claim fails whoever makes it.
  for (const guest of guests) {
    for (let item = 0; item < 100; item += 1) expect(await claim(guest, item)).toBe(200);
  }
  expect(await claim(omar!, 100)).toBe(429);
  // A refused claim must leave no trace on the item.
  expect((await host.bring(code)).items[100]!.claimants).toEqual([]);

  // A request that is sent again, or a changed mind, is no further claim.
  expect(await claim(omar!, 0)).toBe(200);
  await send('DELETE', `/bring/${items[0]}/claim`, omar!);
  expect(await claim(omar!, 0)).toBe(200);

  const { hostToken } = await host.gameContext(code);
  // The host's claim passes from the very address that is used up, and Omar's passes from another
  // one.
  expect(await claim({ headers: { 'x-host-token': hostToken } }, 100)).toBe(200);
  expect(await claim(omar!, 100, '192.0.2.8')).toBe(200);
  // After 17 hours the day is not over, so the earlier claims still weigh on another guest at the
  // first address.
  clock.now += 17 * HOUR;
  expect(await claim(guests[1]!, 100)).toBe(429);
});
