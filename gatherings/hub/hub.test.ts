/*
 * These tests drive a `GatheringsHub` through its public methods and check its snapshot, the
 * screen and the calls that reach the client. Each test starts its own hub, mounts it, and
 * replaces single answers of the client to bring about lost connections, refusals, deletions or
 * changes of user. Answers made with `later` stay open until the test gives them, so that
 * something else can happen in between. The order matters: an answer must be set before the call
 * that uses it, and `flushPromises` lets the work that `mount` or an identity change starts in the
 * background go on before the checks.
 */
import { InvitationError } from '@/account/invitation-error';
import { flushPromises } from '@/account/test-service';
import { suggestAvatar } from '@/contracts/avatars';
import { type OpenEntry, pageView } from '@/gatherings/page/page-view';
import { entryOf, guest, host, NOON } from '@/gatherings/test-gatherings';
import { pauseTouches } from '@/platform/touch-pause';

import {
  code,
  codes,
  deleted,
  later,
  mine,
  other,
  plan,
  refusal,
  replied,
  startHub,
} from './test-hub';

// Replaced by a mock so that its calls can be counted.
jest.mock('@/platform/touch-pause');

test('actions run one at a time, and the app is unlocked even if the user has left meanwhile', async () => {
  const answer = later<typeof mine>();
  const { hub, client, frame, busy } = startHub({ get: jest.fn(() => answer.answer) });
  const leave = hub.mount(null);
  // `open` reaches `busy: true` before its first await, so the second call already finds the hub
  // busy and returns without a request.
  const first = hub.open(code);
  await hub.open(code);
  // Ends the stay, so `select` drops the entry that arrives afterwards. `run` still reports
  // `false` to `onBusyChange`, because it does that without looking at the signal; otherwise the
  // app would stay locked.
  leave();
  answer.give(mine);
  await first;
  expect(client.get).toHaveBeenCalledTimes(1);
  expect(busy).toEqual([true, false]);
  expect(frame.screen).toBe('home');
});

test('a user comes back to their gathering even without a connection, unless they go elsewhere first', async () => {
  const { hub, client, frame } = startHub();
  client.list.mockRejectedValue(new InvitationError('network'));
  hub.mount(code);
  await flushPromises();
  // The failed list sets `outdated`, which lets `reopenLast` open the page with a placeholder
  // entry whose `event` is null.
  expect(frame.screen).toBe('invite');
  await hub.reloadPage();
  expect(hub.snapshot().selected).toBe(mine);

  const next = startHub();
  next.client.list.mockRejectedValue(new InvitationError('network'));
  next.hub.mount(code);
  // Leaving for another screen clears `returnTo` in `setFrame`, so `reopenLast` finds no code once
  // the list has failed.
  next.frame.onNavigate('create');
  await flushPromises();
  expect(next.frame.screen).toBe('create');
});

describe('a gathering on the screen that is opened', () => {
  const known = entryOf({ startsAt: '2027-04-12T17:00:00.000Z' });

  // Opens the gathering after the list has been read, with a first `get` that fails. With `known`
  // in the list, `open` shows that entry at once and reads the page behind it; with an empty list
  // it has to go through `run`.
  async function openLate(error: Error, list = [known, other]) {
    const forgetNight = jest.fn(async () => undefined);
    const nightStarted = async () => true;
    const started = startHub({ list: async () => list, nightStarted, forgetNight });
    started.hub.mount(null);
    await flushPromises();
    started.client.get.mockRejectedValueOnce(error);
    const opening = started.hub.open(code);
    // `opening` is returned inside an object, so awaiting `openLate` does not wait for it too.
    return { ...started, opening, forgetNight };
  }

  test.each([
    ['a connection', 'network', new InvitationError('network'), 1],
    ['an answer, after too many requests', 'limited', refusal(429), 12],
  ])(
    'without %s is shown as last read, with a message until it can be read again',
    async (_what, problem, error, turns) => {
      const { hub, frame, opening, client, forgetNight } = await openLate(error);
      await opening;
      await flushPromises();
      expect(hub.snapshot()).toMatchObject({ selected: known, pageProblem: problem });
      expect(frame.screen).toBe('invite');
      // The evening may have been moved to today since, and known on this phone.
      expect(forgetNight).not.toHaveBeenCalled();
      // For an entry that was not just read, `select` hands `readNight` a null event, so the old
      // date in April cannot undo the stored start.
      expect(hub.snapshot().page.nightStarted).toBe(true);

      client.get.mockRejectedValueOnce(error);
      // A refresh is an action, so its failure goes to `problem`, while the failed reading behind
      // the open page went to `pageProblem`. Both must be cleared below: `update` resets
      // `pageProblem`, and `NO_CHANGE` counts as made with any event, which clears `problem`.
      await hub.refreshScreen();
      expect(hub.snapshot().problem).toBe(problem);
      client.get.mockResolvedValue(known);
      // `pagePace` holds back readings after a refusal for too many requests, so several turns may
      // pass without a request. After a lost connection, the first turn must already read.
      for (let turn = 1; turn <= turns; turn += 1) await hub.reloadPage();
      await flushPromises();
      expect(hub.snapshot()).toMatchObject({
        problem: null,
        pageProblem: null,
        page: { nightStarted: false },
      });
      // Now the event has really been read, and since `nightStarted` was true, `update` checks the
      // start again with its actual date.
      expect(forgetNight).toHaveBeenCalled();
    },
  );

  test('stays closed without a connection if it has never been read', async () => {
    const { hub, frame, opening } = await openLate(new InvitationError('network'), []);
    await opening;
    expect(hub.snapshot()).toMatchObject({ selected: null, problem: 'network' });
    expect(frame.screen).toBe('home');
  });

  /** The page of `mine`, which was read before, while the new reading has no answer yet. */
  async function openKnown() {
    const answer = later<typeof mine | Error>();
    const started = startHub();
    started.hub.mount(null);
    await flushPromises();
    // Only the next `get` waits for `give`; later ones get the usual answer at once. An `Error`
    // that is given is thrown, so that a test can decide late whether the reading fails.
    started.client.get.mockImplementationOnce(async () => {
      const given = await answer.answer;
      if (given instanceof Error) throw given;
      return given;
    });
    return { ...started, opening: started.hub.open(code), ...answer };
  }

  test('can be used as it was last read until the answer comes', async () => {
    const { hub, frame, opening, give } = await openKnown();
    // `busy` stays false because a gathering that was read before is opened without `run`.
    expect(hub.snapshot()).toMatchObject({ selected: mine, busy: false });
    expect(frame.screen).toBe('invite');
    hub.replyEditor.type({ kids: '2' });
    give(replied);
    await opening;
    // The name comes from the newer reading, and the typed number of kids is kept: `update` merges
    // the two through `followSaved`.
    expect(hub.snapshot()).toMatchObject({ selected: replied, form: { name: 'Omar', kids: '2' } });
  });

  test('closes again if the service refuses it', async () => {
    const { hub, frame, opening, give } = await openKnown();
    give(refusal(403));
    await opening;
    // `openedFrom` is still `home`, as no reading has succeeded since, so a 403 closes the page
    // and leads back there. After a successful reading it would be null, and the page would stay.
    expect(hub.snapshot()).toMatchObject({ selected: null, problem: 'forbidden', joining: true });
    expect(frame.screen).toBe('home');
  });

  test('says that it could not be read, unless a later reading has been answered', async () => {
    const late = await openKnown();
    late.give(new InvitationError('network'));
    await late.opening;
    expect(late.hub.snapshot()).toMatchObject({ selected: mine, pageProblem: 'network' });

    const { hub, opening, give } = await openKnown();
    // This reading succeeds first and sets `openedFrom` to null, so the failure of the earlier one
    // no longer sets `pageProblem`.
    await hub.reloadPage();
    give(new InvitationError('network'));
    await opening;
    expect(hub.snapshot()).toMatchObject({ selected: mine, pageProblem: null });
  });

  const [second, third] = [guest(2), guest(3)];
  // The flag says whether a pause is expected. Going from two guests to three causes none, but the
  // first guest besides the host does, and so does a new address.
  test.each([
    ['one more guest', false, { guests: [host, second] }, { guests: [host, second, third] }],
    ['the first guest', true, {}, { guests: [host, second] }],
    ['another place', true, {}, { address: '12 Rainbow Street' }],
  ])('ignores taps for a moment after %s: %p', async (_what, isPaused, before, now) => {
    const { hub, client } = startHub({ list: async () => [entryOf(before)] });
    hub.mount(null);
    await flushPromises();
    // The mock is shared by all tests here, so calls made before this opening must not count.
    jest.mocked(pauseTouches).mockClear();
    client.get.mockResolvedValueOnce(entryOf(now));
    await hub.open(code);
    expect(pauseTouches).toHaveBeenCalledTimes(isPaused ? 1 : 0);
  });

  test.each([
    ['was deleted', deleted],
    ['cannot be read', new InvitationError('network')],
  ])(
    'does not bring back a user who has left before it turns out that it %s',
    async (_w, error) => {
      const { hub, frame, opening, give } = await openKnown();
      // From here on `isWanted` is false, since the screen is no longer `invite`, and the late
      // error is dropped without a message or a change of screen.
      frame.onNavigate('home');
      give(error);
      await opening;
      expect(hub.snapshot()).toMatchObject({ problem: null, pageProblem: null });
      expect(frame.screen).toBe('home');
    },
  );

  test('shows nothing of a user who has left before the answer comes', async () => {
    const { hub, client, identity, opening, give } = await openKnown();
    // The revision must equal the one after `identity.change()`, or `isCurrent` would reject the
    // entry.
    const forNextUser = { ...mine, identityRevision: 1 };
    client.get.mockResolvedValue(forNextUser);
    client.list.mockResolvedValue([forNextUser]);
    identity.change();
    // Checked without waiting: `changeIdentity` clears the previous user's data before its first
    // await, so nothing of it remains visible while the new data is read.
    expect(hub.snapshot()).toMatchObject({ selected: null, entries: [] });
    await flushPromises();
    give(new InvitationError('network'));
    await opening;
    expect(hub.snapshot()).toMatchObject({ selected: forNextUser, pageProblem: null });
  });
});

describe('when the user signs in or out', () => {
  const asNow = (revision: number) => ({ ...mine, identityRevision: revision });

  // The last column is the code of the selected gathering. On `create` none is selected, but the
  // entry still joins the list.
  test.each([
    ['the open page is read again', 'invite', code],
    ['a user who is creating a gathering stays there', 'create', undefined],
  ])('%s', async (_what, screen, selected) => {
    const { hub, client, identity, frame } = startHub();
    hub.mount(null);
    await hub.open(code);
    frame.onNavigate(screen as 'invite');
    client.get.mockImplementation(async () => asNow(1));
    client.list.mockImplementation(async () => [asNow(1)]);
    identity.change();
    expect(hub.snapshot()).toMatchObject({ selected: null, entries: [], form: { name: '' } });
    await flushPromises();
    expect(hub.snapshot().selected?.code).toBe(selected);
    expect(frame.screen).toBe(screen);
    expect(codes(hub)).toEqual([code]);
  });

  test.each([
    ['a lost connection', new InvitationError('network'), 1],
    ['too many requests', refusal(429), 12],
  ])('the open page is read later after %s', async (_what, error, turns) => {
    const { hub, client, identity, frame } = startHub();
    hub.mount(null);
    await hub.open(code);
    client.get.mockRejectedValueOnce(error);
    identity.change();
    await flushPromises();
    // Forgets the calls so far, so that only those made by the turns below are counted.
    client.get.mockClear().mockResolvedValue(asNow(1));
    for (let turn = 1; turn <= turns; turn += 1) await hub.reloadPage();
    // Even after 429, where twelve turns are taken, just one of them sends a request; the others
    // are not due yet.
    expect(client.get).toHaveBeenCalledTimes(1);
    expect(hub.snapshot()).toMatchObject({ selected: asNow(1), problem: null });
    expect(frame.screen).toBe('invite');
  });

  // Away from `invite`, `changeIdentity` ignores the error, because only the list matters there.
  test.each([
    ['on its page', 'invite', { notice: 'cancelled', problem: null }],
    ['nowhere else', 'home', { notice: null, problem: null }],
  ] as const)('a gathering that was deleted meanwhile is reported %s', async (_where, at, told) => {
    const { hub, client, identity, frame } = startHub();
    hub.mount(null);
    await hub.open(code);
    frame.onNavigate(at);
    client.get.mockRejectedValue(deleted);
    identity.change();
    await flushPromises();
    expect(hub.snapshot()).toMatchObject(told);
    expect(frame.screen).toBe(at);
  });

  test('the page waits for its gathering, also if an action ends meanwhile', async () => {
    const action = later<void>();
    const reading = later<typeof mine>();
    const { hub, client, identity } = startHub();
    hub.mount(null);
    await hub.open(code);
    const step = hub.run(() => action.answer);
    client.get.mockReturnValueOnce(reading.answer);
    identity.change();
    // The action belongs to the stay before the identity change, so its signal is aborted and
    // `run` leaves `arriving` alone. Clearing it would end the waiting state before the gathering
    // is there.
    action.give();
    await step;
    expect(hub.snapshot()).toMatchObject({ selected: null, arriving: 'invite' });
    reading.give(asNow(1));
    await flushPromises();
    expect(hub.snapshot()).toMatchObject({ selected: asNow(1), arriving: null });
  });

  test('answers to earlier requests are dropped', async () => {
    const old = later<typeof mine>();
    const { hub, client, identity } = startHub();
    hub.mount(null);
    await flushPromises();
    client.get.mockReturnValueOnce(old.answer);
    const step = hub.open(code);
    identity.change();
    // The guard of this reading was aborted by the identity change, so its answer is neither shown
    // nor reported.
    old.give(mine);
    await step;
    expect(hub.snapshot()).toMatchObject({ selected: null, problem: null });
  });
});

test('the user comes back to the gathering whose table they left, on the tab with its tables', async () => {
  const { hub, frame } = startHub();
  hub.mount('OTHER222');
  await flushPromises();
  const { selected, page } = hub.snapshot();
  expect(selected).toBe(other);
  expect(frame.screen).toBe('invite');
  // The stage is still `before`, so `night` comes from `reopenLast`. It sets the slot after
  // `select`, which would otherwise replace it with `NEW_PAGE`.
  expect(pageView(selected as OpenEntry, page, NOON)).toMatchObject({
    stage: 'before',
    slot: 'night',
  });
});

test('the user comes back to the gathering as it was last read, and reads that there is no connection', async () => {
  const { hub, client, frame } = startHub({ latestEntries: [mine, other] });
  client.list.mockRejectedValue(new InvitationError('network'));
  client.get.mockRejectedValueOnce(new InvitationError('network'));
  hub.mount(code);
  await flushPromises();
  const page = { chosen: { slot: 'night' } };
  // `showLatest` has opened the page before the list fails, and `failToLoad` shows no list problem
  // over an open page. Only the failed `get` is reported, as `pageProblem`.
  expect(hub.snapshot()).toMatchObject({
    selected: mine,
    page,
    problem: null,
    pageProblem: 'network',
  });
  expect(frame.screen).toBe('invite');
  await hub.reloadPage();
  expect(hub.snapshot()).toMatchObject({ selected: mine, page, pageProblem: null });
});

test.each([
  ['before the list is answered', () => new Promise<never>(() => {})],
  ['as the answer to the list says', () => Promise.reject(refusal(401))],
])(
  'the user comes back to the gathering even if the session has ended, %s',
  async (_when, first) => {
    const { hub, client, identity, frame } = startHub();
    const asGuest = { ...mine, identityRevision: 1 };
    // The first reading hangs or is refused, and later ones succeed. In both cases `returnTo` must
    // survive until then: an aborted reading skips `reopenLast`, and after a 401 neither
    // `isListRead` nor `outdated` is set, so `reopenLast` returns early.
    client.list.mockImplementationOnce(first).mockResolvedValue([asGuest]);
    hub.mount(code);
    await flushPromises();
    identity.change();
    await flushPromises();
    expect(hub.snapshot()).toMatchObject({ selected: asGuest, problem: null });
    expect(frame.screen).toBe('invite');
  },
);

test('a gathering starts at the chosen time in its own city, and only in the future', async () => {
  const create = jest.fn(async () => mine);
  const { hub } = startHub({ create });
  hub.mount(null);
  // The hour is taken as local time on the device, and `inZone` reads the same clock time in the
  // timezone of `plan`. So 20:00 in Amman, three hours ahead of UTC, becomes 17:00 UTC.
  const createAt = (hour: number) =>
    hub.create({ ...plan, startsAt: new Date(2027, 2, 12, hour).toISOString() });
  // It is already noon in Amman.
  expect(await createAt(12)).toBe(false);
  // The start must be strictly later than `now`; otherwise `create` throws before it asks for the
  // client.
  expect(hub.snapshot().problem).toBe('invalid');
  expect(create).not.toHaveBeenCalled();
  expect(await createAt(20)).toBe(true);
  expect(create).toHaveBeenCalledWith(
    expect.objectContaining({ startsAt: '2027-03-12T17:00:00.000Z', hostAvatarId: 4 }),
    undefined,
  );
  // `select` closes the invite sheet for a newly opened gathering, so `create` opens it only
  // afterwards.
  expect(hub.snapshot()).toMatchObject({ selected: mine, justCreated: code, inviteSheet: true });
});

test('a host who has no profile yet gets a face that fits the name in the invitation', async () => {
  const create = jest.fn(async () => mine);
  const { hub, frame } = startHub({ create });
  hub.mount(null);
  // A face is suggested only if the name is empty and the face is 0. The screen is unchanged, so
  // `setFrame` just takes over the new user.
  hub.setFrame({ ...frame, me: { ...frame.me, name: '', face: 0 } });
  const startsAt = new Date(2027, 2, 12, 20).toISOString();
  await hub.create({ ...plan, startsAt, hostName: 'Tom' });
  const hostAvatarId = suggestAvatar('Tom');
  expect(create).toHaveBeenCalledWith(expect.objectContaining({ hostAvatarId }), undefined);
});
