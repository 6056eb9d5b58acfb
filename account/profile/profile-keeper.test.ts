/*
 * Drives a `ProfileKeeper` with a store in memory and an account port whose loads stay unanswered
 * until a test resolves them. This lets a test put saves, table names and sign-outs before or
 * after the service's answer, which is where the keeper's rules about order matter. Most steps are
 * followed by `settle`, because the keeper does part of its work in promises that it does not
 * return.
 */
import type { WebAccount } from '@/account/web-account/records';
import { MemoryStore } from '@/platform/memory-store';

import type { AccountProfilePort, DeviceProfile } from './device-profile';
import { ProfileKeeper } from './profile-keeper';

const rima: DeviceProfile = { name: 'Rima', avatar: 6, ring: '#3DE0B0' };
/**
 * `setImmediate` fires only after the promise callbacks that are already queued, and those that
 * they queue in turn, so whole chains of them have run by then.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));

function setUp(stored?: DeviceProfile) {
  const store = new MemoryStore();
  if (stored) store.entries.set('profile.v1', JSON.stringify(stored));
  // Each call of `port.load` adds its resolver here, so `answers[1]` replies to the second load.
  // An entry exists only once the keeper has read the store, so a test must settle before using
  // it.
  const answers: ((account: WebAccount | null) => void)[] = [];
  const port = {
    load: jest.fn(() => new Promise<WebAccount | null>((resolve) => answers.push(resolve))),
    recall: jest.fn(async (): Promise<WebAccount | null> => null),
    save: jest.fn(async () => null),
    subscribe: jest.fn(() => () => undefined),
  } satisfies AccountProfilePort;
  const keeper = new ProfileKeeper(async () => store);
  const read = () => JSON.parse(store.entries.get('profile.v1') ?? 'null');
  return { store, answers, port, keeper, read };
}

test('without an account client, the stored profile is used', async () => {
  const { keeper } = setUp(rima);
  keeper.connect(null);
  // Without a port there is no name to wait for, so `accountReady` is set at once, while reading
  // the store still takes a moment.
  expect(keeper.snapshot()).toMatchObject({ ready: false, accountReady: true });
  await settle();
  expect(keeper.snapshot()).toEqual({ profile: rima, ready: true, accountReady: true });
});

test('until the service answers, the account’s name is the one that this device remembers', async () => {
  const huda = { email: 'huda@x.org', name: 'Huda', avatarId: 33 };
  const { keeper, port, answers } = setUp({ ...rima, owner: 'rima@x.org' });
  port.recall.mockResolvedValue(huda);
  keeper.connect(port);
  await settle();
  expect(keeper.snapshot()).toMatchObject({ accountReady: true, profile: { name: 'Huda' } });
  // The recalled account does not count as a newer load, so the service's answer still replaces
  // it. Id 33 becomes index 32, and the ring stays that of the device, since accounts have none.
  answers[0]({ ...huda, name: 'Huda K' });
  await settle();
  expect(keeper.snapshot().profile).toEqual({
    ...rima,
    name: 'Huda K',
    avatar: 32,
    owner: huda.email,
  });
});

test('an account that had no name may have got one, but never that of the last user', async () => {
  const { keeper, port } = setUp({ ...rima, owner: 'rima@x.org' });
  port.recall.mockResolvedValue({ email: 'huda@x.org', name: null, avatarId: null });
  keeper.connect(port);
  await settle();
  // The stored profile belongs to someone else, so an empty one is shown. With `accountReady`
  // still false, a name from a table is not taken over before the service has answered.
  expect(keeper.snapshot()).toMatchObject({ accountReady: false, profile: { name: '' } });
});

test('an account without a profile takes over the device’s, which is then stored as belonging to it', async () => {
  const { keeper, port, answers, read } = setUp(rima);
  keeper.connect(port);
  await settle();
  expect(keeper.snapshot()).toMatchObject({ ready: true, accountReady: false });

  answers[0]({ email: 'R@x.org', name: null, avatarId: null });
  await settle();
  expect(keeper.snapshot().accountReady).toBe(true);
  expect(read()).toEqual({ ...rima, owner: 'r@x.org' });
  expect(port.save).toHaveBeenCalledWith({ name: 'Rima', avatarId: 7 });
});

test('a save is not undone by an earlier load that is answered later', async () => {
  const { keeper, port, answers, read } = setUp(rima);
  keeper.connect(port);
  await settle();
  // Saving makes the pending load outdated. Its answer then only sets `accountReady`: it neither
  // changes the profile nor gives it an owner, which is why the stored text has none.
  await keeper.save({ ...rima, name: 'Rima K' });
  answers[0]({ email: 'r@x.org', name: 'Old name', avatarId: 1 });
  await settle();

  expect(keeper.snapshot()).toMatchObject({ accountReady: true, profile: { name: 'Rima K' } });
  expect(read()).toEqual({ ...rima, name: 'Rima K' });
  expect(port.save).toHaveBeenCalledTimes(1);
});

test('the name at a table is taken over only if the profile has none', async () => {
  const { keeper, port, answers, read } = setUp();
  const omar = { name: 'Omar', avatarId: 7 };
  keeper.connect(port);
  await settle();
  // Ignored rather than postponed: the same identity must be offered again once the account is
  // known.
  keeper.adoptIdentity(omar);
  await settle();
  expect(read()).toBeNull();

  answers[0](null);
  await settle();
  keeper.adoptIdentity(omar);
  await settle();
  keeper.adoptIdentity({ name: 'Grandma', avatarId: 2 });
  await settle();
  expect(read()).toMatchObject({ name: 'Omar', avatar: 6 });
});

describe('a newcomer’s profile has the name of their first reply', () => {
  async function newcomer(account: WebAccount | null = null) {
    const { store, keeper, port, answers, read } = setUp();
    keeper.connect(port);
    // Not awaited yet, because `followGuest` waits for the load, which is answered only below.
    // Awaiting it here would never end.
    const told = keeper.followGuest({ id: 'first', name: 'Lnia', avatarId: 7 });
    await settle();
    expect(read()).toBeNull();
    answers[0](account);
    await told;
    // `followGuest` does not wait for the save that it starts when it takes over a name, so the
    // store is read only after settling.
    await settle();
    expect(read()).toMatchObject({ name: 'Lnia', avatar: 6 });
    const hear = async (name: string, id = 'first', by = keeper) => {
      await by.followGuest({ id, name, avatarId: 7 });
      await settle();
      return read();
    };
    return { store, keeper, port, hear };
  }

  test('and follows when it is corrected, even after a restart, but keeps the face chosen since', async () => {
    const { store, keeper, hear } = await newcomer();
    // A save that leaves the name alone keeps `firstReply`. It is stored with the profile, so the
    // restarted keeper still knows which reply to follow.
    await keeper.save({ ...keeper.snapshot().profile, avatar: 20 });
    const restarted = new ProfileKeeper(async () => store);
    restarted.connect(null);
    expect(await hear('Lina', 'first', restarted)).toMatchObject({ name: 'Lina', avatar: 20 });
    // A second correction works because the first one was saved with the reply's id again; without
    // it, the new name would have ended the link.
    expect(await hear('Lina H.', 'first', restarted)).toMatchObject({ name: 'Lina H.' });
  });

  test('but not that of another reply, nor once another one was chosen', async () => {
    const { keeper, hear } = await newcomer();
    expect(await hear('Lnia', 'second')).toMatchObject({ name: 'Lnia' });
    expect(await hear('The Khatibs', 'second')).toMatchObject({ name: 'Lnia' });
    // A new name saved without a reply's id removes `firstReply`, so even the first reply counts
    // from now on like any other table, whose name is ignored when the profile has one.
    await keeper.save({ ...keeper.snapshot().profile, name: 'Lina' });
    expect(await hear('Lina')).toMatchObject({ name: 'Lina' });
    expect(await hear('Lina & Omar')).toMatchObject({ name: 'Lina' });
  });

  test('but an account keeps its name and face when a reply is corrected', async () => {
    const { port, hear } = await newcomer({ email: 'l@x.org', name: null, avatarId: null });
    // Taking over the first name has already uploaded it. As the account owned the profile by
    // then, no `firstReply` was stored, and the correction finds nothing to follow.
    port.save.mockClear();
    expect(await hear('Lina & Omar')).toMatchObject({ name: 'Lnia' });
    expect(port.save).not.toHaveBeenCalled();
  });
});

test('a new name is sent until the account has taken it; a new ring alone is not sent', async () => {
  const { keeper, port, answers } = setUp(rima);
  keeper.connect(port);
  await settle();
  answers[0]({ email: 'r@x.org', name: 'Rima', avatarId: 7 });
  await settle();
  await keeper.save({ ...rima, ring: '#FF5A4E' });
  expect(port.save).not.toHaveBeenCalled();

  port.save.mockRejectedValueOnce(new Error('network'));
  const named = { ...rima, name: 'Rima K' };
  // The profile is stored and shown before it is uploaded, so the next save sees no change of
  // name. It is sent again only because `unsent` stays true after the failure; the third save
  // finds it false and sends nothing.
  await expect(keeper.save(named)).rejects.toThrow('network');
  await keeper.save(named);
  await keeper.save(named);
  expect(port.save.mock.calls).toEqual(Array(2).fill([{ name: 'Rima K', avatarId: 7 }]));
});

test('a name that is typed after signing out goes to the next new account, not to the old one', async () => {
  const { keeper, port, answers, read } = setUp(rima);
  keeper.connect(port);
  await settle();
  answers[0]({ email: 'r@x.org', name: 'Rima', avatarId: 7 });
  await settle();
  void keeper.load();
  await settle();
  // Signing out clears the keeper's owner but leaves the stored profile marked with the old one.
  // The next save writes it without an owner, and only such a profile can pass to another account.
  answers[1](null);
  await settle();
  await keeper.save({ ...rima, name: 'Omar' });

  // Saving "Omar" also called the port, so that call is cleared to show that the new load uploads
  // the name itself.
  port.save.mockClear();
  void keeper.load();
  await settle();
  answers[2]({ email: 'o@x.org', name: null, avatarId: null });
  await settle();
  expect(port.save).toHaveBeenCalledWith({ name: 'Omar', avatarId: 7 });
  expect(read()).toMatchObject({ name: 'Omar', owner: 'o@x.org' });
});

test('a profile that could not be stored is not shown, and the caller is told', async () => {
  const { keeper, store } = setUp(rima);
  keeper.connect(null);
  await settle();
  // The write comes before the change of state in `save`, so when it fails the old profile stays
  // on view.
  store.failure = new Error('disk full');
  await expect(keeper.save({ ...rima, name: 'Lost' })).rejects.toThrow('disk full');
  expect(keeper.snapshot().profile).toEqual(rima);
});
