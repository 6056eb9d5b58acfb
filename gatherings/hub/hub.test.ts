import type { InvitationClient } from '@/account/gatherings/client';
import { InvitationError } from '@/account/gatherings/invitation-error';
import type { GatheringEntry } from '@/account/gatherings/records';
import { flushPromises } from '@/account/test-service';
import { suggestAvatar } from '@/contracts/avatars';
import type { DeletedGathering, Gathering } from '@/contracts/gathering';
import type { GatheringTable, GatheringTableList } from '@/contracts/gathering-tables';
import { failure } from '@/contracts/refusals';
import { PageActions } from '@/gatherings/page/page-actions';
import { type OpenEntry, pageView } from '@/gatherings/page/page-view';
import { editDraft, editPatch } from '@/gatherings/rules/edit';
import { entryOf, evening, guest, host, HOUR, NOON, table } from '@/gatherings/test-gatherings';
import type { Sharing } from '@/platform/share-text';

import { type HubFrame, GatheringsHub } from './hub';

const mine = entryOf();
const other = entryOf({ code: 'OTHER222', name: 'Football' });
const { code } = mine;

/** A hub whose service, account and clock are the test's. */
function startHub(change: Partial<Record<keyof InvitationClient, unknown>> = {}) {
  const answers = {
    list: jest.fn(async () => [mine, other]),
    get: jest.fn(async (asked: string) => (asked === code ? mine : other)),
    join: jest.fn(async () => other),
    freeSpace: jest.fn(async () => undefined),
    nightStarted: jest.fn(async () => false),
    forget: jest.fn(async () => undefined),
    keptPlan: jest.fn(async (): Promise<DeletedGathering | null> => null),
    guestUrl: (asked: string) => `https://lumora.test/s/${asked}`,
  };
  const client = Object.assign(answers, change);
  const identity = {
    revision: 0,
    isSignedIn: false,
    signsIn: false,
    change: () => {},
  };
  const hub = new GatheringsHub({
    client: async () => client as unknown as InvitationClient,
    now: () => NOON,
    identityRevision: () => identity.revision,
    onIdentityChange: (listener) => {
      identity.change = () => {
        identity.revision += 1;
        listener();
      };
      return () => {};
    },
    isSigningIn: () => identity.signsIn,
    isSignedIn: async () => identity.isSignedIn,
  });
  const me = { ready: true, account: null, name: 'Omar', face: 3 };
  const busy: boolean[] = [];
  const frame: HubFrame = {
    screen: 'home',
    isFollowingLink: false,
    me,
    onNavigate: (screen) => hub.setFrame({ ...frame, screen: (frame.screen = screen) }),
    onBusyChange: (now) => busy.push(now),
  };
  hub.setFrame(frame);
  return { hub, client, identity, frame, busy };
}

/** An answer that comes when the test says so. */
function later<T>() {
  let give = (_value: T) => {};
  const answer = new Promise<T>((resolve) => (give = resolve));
  return { answer, give };
}

const codes = (hub: GatheringsHub) => hub.snapshot().entries.map((entry) => entry.code);
const refusal = (status: number) => new InvitationError('http', status);
const deleted = new InvitationError('http', 404, 'not_found');

const plan = {
  name: 'Cards',
  template: 'cards',
  city: 'Amman',
  locale: 'en',
  startsAt: new Date(2027, 2, 12, 20).toISOString(),
  timezone: 'Asia/Amman',
} as const;

test('the list still loads if an invitation is opened meanwhile', async () => {
  const first = later<(typeof mine)[]>();
  const { hub, client, frame } = startHub();
  client.list.mockReturnValueOnce(first.answer);
  hub.mount(null);
  await hub.join('OTHER222');
  expect(frame.screen).toBe('invite');

  first.give([mine]);
  await flushPromises();
  expect(hub.snapshot().loading).toBe(false);
  expect(codes(hub)).toEqual([mine.code, 'OTHER222']);
  expect(client.list).toHaveBeenCalledTimes(2);
});

test('a link that cannot be opened is reported on home, not on the page of an earlier invitation', async () => {
  const { hub, client, frame } = startHub();
  hub.mount(null);
  await hub.join('OTHER222');
  client.join.mockRejectedValueOnce(new InvitationError('invalid'));
  await hub.join('https://lumora.test/s/57FLW5', true);
  expect(frame.screen).toBe('home');
  expect(hub.snapshot().problem).toBe('notFound');
});

test('actions run one at a time, and the app is unlocked even if the user has left meanwhile', async () => {
  const answer = later<typeof mine>();
  const { hub, client, frame, busy } = startHub({ get: jest.fn(() => answer.answer) });
  const leave = hub.mount(null);
  const first = hub.open(code);
  expect(await hub.open(code)).toBe(false);
  leave();
  answer.give(mine);
  await first;
  expect(client.get).toHaveBeenCalledTimes(1);
  expect(busy).toEqual([true, false]);
  expect(frame.screen).toBe('home');
});

test.each([
  ['notFound', refusal(404), 'OTHER222'],
  ['network', new InvitationError('network'), 'OTHER222'],
  ['sessionExpired', refusal(401), null],
  ['notFound', new InvitationError('invalid'), 'OTHER222'],
] as const)(
  'an invitation that cannot be opened is reported as "%s"',
  async (problem, error, fallbackCode) => {
    const join = jest.fn().mockRejectedValue(error);
    const { hub } = startHub({ join });
    hub.mount(null);
    await flushPromises();
    expect(await hub.join('https://elsewhere.test/s/other222')).toBe(false);
    expect(hub.snapshot()).toMatchObject({ problem, fallbackCode, joining: true });
    expect(codes(hub)).toHaveLength(problem === 'sessionExpired' ? 0 : 2);
  },
);

describe('an invitation that got no answer', () => {
  const offline = new InvitationError('network');

  async function startWaiting(change = {}) {
    const join = jest.fn().mockRejectedValue(offline);
    const started = startHub({ join, ...change });
    started.hub.mount(null);
    await flushPromises();
    await started.hub.join('https://elsewhere.test/s/other222');
    join.mockClear();
    return { ...started, join };
  }

  test('opens by itself once there is a connection, but not while a gathering is being created', async () => {
    const { hub, join, frame, client, busy } = await startWaiting();
    frame.onNavigate('gatherings');
    expect(hub.snapshot()).toMatchObject({ problem: 'network', fallbackCode: 'OTHER222' });
    client.list.mockRejectedValue(offline);
    await hub.refresh();
    busy.length = 0;
    await hub.retryInvitation();
    join.mockResolvedValue(other);
    // A user who is creating a gathering is not interrupted.
    frame.onNavigate('create');
    expect(hub.snapshot().problem).toBeNull();
    await hub.retryInvitation();
    expect(join).toHaveBeenCalledTimes(1);
    frame.onNavigate('home');
    await hub.retryInvitation();
    expect(frame.screen).toBe('invite');
    expect(hub.snapshot()).toMatchObject({ selected: other, problem: null });
    await hub.retryInvitation();
    expect(join).toHaveBeenCalledTimes(2);
    expect(busy).toEqual([]);
  });

  test.each<[string, (hub: GatheringsHub) => Promise<unknown>]>([
    ['another gathering', (hub) => hub.open(code)],
    ['another invitation', (hub) => hub.join('WRONG222')],
    ['a new gathering', (hub) => hub.create(plan)],
  ])('is given up when the user turns to %s, even if that fails', async (_what, turnTo) => {
    const failing = jest.fn().mockRejectedValue(refusal(404));
    const { hub, join, frame } = await startWaiting({ get: failing, create: failing });
    const late = later<typeof other>();
    join.mockReturnValueOnce(late.answer).mockRejectedValue(refusal(404));
    const knock = hub.retryInvitation();
    await turnTo(hub);
    late.give(other);
    await knock;
    join.mockClear();
    await hub.retryInvitation();
    expect(join).not.toHaveBeenCalled();
    expect(frame.screen).toBe('home');
  });

  test('is requested once at a time, and reported again after a visit to another screen', async () => {
    const { hub, join, frame } = await startWaiting();
    frame.onNavigate('create');
    frame.onNavigate('home');
    expect(hub.snapshot().problem).toBeNull();
    await Promise.all([hub.retryInvitation(), hub.retryInvitation()]);
    expect(join).toHaveBeenCalledTimes(1);
    const told = { problem: 'network', fallbackCode: 'OTHER222', joining: true };
    expect(hub.snapshot()).toMatchObject(told);
    await hub.retryInvitation();
    expect(join).toHaveBeenCalledTimes(2);
  });

  test('is requested only once a minute after too many requests', async () => {
    const { hub, join, frame } = await startWaiting();
    const told = { problem: 'limited', fallbackCode: 'OTHER222', joining: true };
    join.mockRejectedValue(refusal(429));
    await hub.join('OTHER222');
    expect(hub.snapshot()).toMatchObject(told);
    for (const asked of [2, 3]) {
      // In the app, each turn comes after five seconds.
      for (let turn = 1; turn < 12; turn += 1) await hub.retryInvitation();
      expect(join).toHaveBeenCalledTimes(asked - 1);
      await hub.retryInvitation();
      expect(join).toHaveBeenCalledTimes(asked);
      expect(hub.snapshot()).toMatchObject(told);
    }
    join.mockResolvedValue(other);
    for (let turn = 1; turn <= 12; turn += 1) await hub.retryInvitation();
    expect(frame.screen).toBe('invite');
    expect(hub.snapshot()).toMatchObject({ selected: other, problem: null });
  });

  test('is not requested again once its gathering has been deleted', async () => {
    const { hub, join } = await startWaiting({ knows: async () => false });
    join.mockRejectedValue(deleted);
    await hub.retryInvitation();
    expect(hub.snapshot().problem).toBe('notFound');
    join.mockClear();
    await hub.retryInvitation();
    expect(join).not.toHaveBeenCalled();
  });
});

test('the list is read again after a creation without an answer, since the gathering may exist', async () => {
  const create = jest.fn().mockRejectedValue(new InvitationError('network'));
  const { hub } = startHub({ create });
  hub.mount(null);
  await flushPromises();
  await hub.create(plan);
  expect(hub.snapshot()).toMatchObject({ problem: 'network', outdated: true });
  await hub.loadAgain();
  expect(hub.snapshot()).toMatchObject({ problem: 'network', outdated: false });
});

test('the old list stays when a reading fails, unless the session has ended', async () => {
  const { hub, client } = startHub();
  hub.mount(null);
  await flushPromises();
  client.list.mockRejectedValueOnce(new InvitationError('network'));
  await hub.load();
  expect(hub.snapshot()).toMatchObject({ problem: 'loadError', loading: false });
  expect(codes(hub)).toHaveLength(2);
  await hub.load('quiet');
  expect(hub.snapshot().problem).toBeNull();
  client.list.mockRejectedValueOnce(refusal(401));
  await hub.load();
  expect(hub.snapshot()).toMatchObject({ problem: 'sessionExpired', entries: [] });
});

test('a quiet reading that fails keeps the list and shows no error', async () => {
  const { hub, client } = startHub();
  hub.mount(null);
  await flushPromises();
  client.list.mockRejectedValueOnce(new InvitationError('network'));
  await hub.load('quiet');
  expect(hub.snapshot()).toMatchObject({ problem: null, outdated: true });
  expect(codes(hub)).toHaveLength(2);
  client.list.mockResolvedValue([mine]);
  await hub.load('quiet');
  expect(hub.snapshot()).toMatchObject({ entries: [mine], outdated: false });
});

test('reading pauses for a minute after too many requests', async () => {
  const { hub, client } = startHub();
  hub.mount(null);
  await hub.open(code);
  await flushPromises();
  const limited: GatheringEntry = { ...other, event: null, unanswered: 'limited' };
  const tooMuch = refusal(429);
  client.list.mockRejectedValueOnce(tooMuch).mockResolvedValueOnce([mine, limited]);
  client.get.mockRejectedValueOnce(tooMuch);
  await hub.load('quiet');
  await hub.poll();
  client.list.mockClear();
  client.get.mockClear();
  // In the app, each turn comes after five seconds.
  for (let turn = 1; turn < 24; turn += 1) {
    await hub.loadAgain();
    if (turn < 12) await hub.poll();
  }
  expect(client.list).toHaveBeenCalledTimes(1);
  expect(client.get).not.toHaveBeenCalled();
  await hub.loadAgain();
  await hub.poll();
  expect(client.list).toHaveBeenCalledTimes(2);
  expect(client.get).toHaveBeenCalledTimes(1);
});

describe('a guest, whose gatherings are read one by one', () => {
  const unread = (code: string): GatheringEntry => ({
    code,
    event: null,
    isHost: false,
    unavailable: true,
    unanswered: 'network',
    identityRevision: 0,
  });
  const offline = [unread(code), unread('OTHER222')];

  test('keeps the known gatherings without a connection, and sees an error only after refreshing', async () => {
    const { hub, client } = startHub();
    hub.mount(null);
    await flushPromises();
    client.list.mockResolvedValueOnce(offline);
    await hub.load('quiet');
    expect(hub.snapshot()).toMatchObject({
      entries: [mine, other],
      outdated: true,
      problem: null,
    });
    client.list.mockResolvedValueOnce([entryOf({ name: 'Trix' }), unread('OTHER222')]);
    await hub.refresh();
    expect(hub.snapshot()).toMatchObject({
      entries: [{ event: { name: 'Trix' } }, other],
      outdated: true,
      problem: 'loadError',
    });
    // Unlike a lost connection, an answer of the service replaces what was known.
    const gone = { ...unread('OTHER222'), unanswered: null };
    client.list.mockResolvedValueOnce([mine, gone]);
    await hub.load('quiet');
    expect(hub.snapshot()).toMatchObject({
      entries: [mine, gone],
      outdated: false,
      problem: null,
    });
  });

  test('sees their reply in the form once a page that opened without a connection can be read', async () => {
    const me = guest(2, { name: 'Omar', adults: 4, kids: 1 });
    const answered = entryOf({ guests: [host, me], myGuestId: me.id });
    const forgetNight = jest.fn(async () => undefined);
    const { hub, client } = startHub({ nightStarted: async () => true, forgetNight });
    client.list.mockResolvedValue(offline);
    hub.mount(code);
    await flushPromises();
    expect(hub.snapshot()).toMatchObject({
      selected: { code, event: null },
      outdated: true,
      page: { nightStarted: true },
    });
    client.get.mockResolvedValue(answered);
    await hub.poll();
    await flushPromises();
    expect(hub.snapshot()).toMatchObject({
      selected: answered,
      form: { name: 'Omar', adults: '4', kids: '1' },
      faceChosen: true,
    });
    // The gathering has been moved to another day meanwhile.
    client.get.mockResolvedValue(entryOf({ startsAt: '2027-04-12T17:00:00.000Z' }));
    hub.select(offline[0]!);
    await hub.poll();
    await flushPromises();
    expect(hub.snapshot().page.nightStarted).toBe(false);
  });
});

test('a user comes back to their gathering even without a connection, unless they go elsewhere first', async () => {
  const { hub, client, frame } = startHub();
  client.list.mockRejectedValue(new InvitationError('network'));
  hub.mount(code);
  await flushPromises();
  expect(frame.screen).toBe('invite');
  await hub.poll();
  expect(hub.snapshot().selected).toBe(mine);

  const next = startHub();
  next.client.list.mockRejectedValue(new InvitationError('network'));
  next.hub.mount(code);
  next.frame.onNavigate('create');
  await flushPromises();
  expect(next.frame.screen).toBe('create');
});

describe('gatherings that were deleted while the app was closed', () => {
  const lost = (code: string, end: number): GatheringEntry => {
    const deleted = evening({ endsAt: new Date(end).toISOString() });
    return { code, event: null, isHost: false, unavailable: true, deleted };
  };

  test('are told of until their planned end, or until the user has read it', async () => {
    const { hub, client } = startHub();
    client.list.mockResolvedValue([
      lost('EARLY222', NOON),
      lost('TNIGHT22', NOON + HOUR),
      lost('LATER222', NOON + 48 * HOUR),
    ]);
    hub.mount(null);
    await flushPromises();
    expect(codes(hub)).toEqual(['TNIGHT22', 'LATER222']);
    expect(client.forget.mock.calls).toEqual([['EARLY222']]);

    // A reading that began before the tap does not bring the gathering back.
    const reading = later<GatheringEntry[]>();
    client.list
      .mockReturnValueOnce(reading.answer)
      .mockRejectedValue(new InvitationError('network'));
    const loading = hub.load('quiet');
    await hub.dismiss('TNIGHT22');
    reading.give([lost('TNIGHT22', NOON + HOUR)]);
    await loading;
    await flushPromises();
    expect(client.forget).toHaveBeenCalledWith('TNIGHT22');
    expect(codes(hub)).toEqual(['LATER222']);
  });

  test('are told of at once to a user who comes back from a table there', async () => {
    const { hub, client, frame } = startHub();
    client.list.mockResolvedValue([lost('TNIGHT22', NOON + HOUR)]);
    hub.mount('TNIGHT22');
    await flushPromises();
    expect(hub.snapshot().selected?.deleted?.name).toBe('Cards at ours');
    expect(frame.screen).toBe('invite');
  });

  test('stay if the phone cannot store that the user has read it', async () => {
    const forget = jest.fn().mockRejectedValue(new InvitationError('storage'));
    const { hub, client } = startHub({ forget });
    client.list.mockResolvedValue([lost('TNIGHT22', NOON + HOUR)]);
    hub.mount(null);
    await flushPromises();
    await hub.dismiss('TNIGHT22');
    expect(hub.snapshot().problem).toBe('storage');
    expect(codes(hub)).toEqual(['TNIGHT22']);
  });
});

describe('a gathering on the screen that is opened', () => {
  const known = entryOf({ startsAt: '2027-04-12T17:00:00.000Z' });

  async function openLate(error: Error, list = [known, other]) {
    const forgetNight = jest.fn(async () => undefined);
    const nightStarted = async () => true;
    const started = startHub({ list: async () => list, nightStarted, forgetNight });
    started.hub.mount(null);
    await flushPromises();
    started.client.get.mockRejectedValueOnce(error);
    const opening = started.hub.open(code);
    return { ...started, opening, forgetNight };
  }

  test.each([
    ['a connection', 'network', new InvitationError('network')],
    ['an answer, after too many requests', 'limited', refusal(429)],
  ])(
    'without %s is shown as last read, with a message until it can be read again',
    async (_what, problem, error) => {
      const { hub, frame, opening, client, forgetNight } = await openLate(error);
      await opening;
      await flushPromises();
      expect(hub.snapshot()).toMatchObject({ selected: known, problem });
      expect(frame.screen).toBe('invite');
      // The evening may have been moved to today since, and known on this phone.
      expect(forgetNight).not.toHaveBeenCalled();
      expect(hub.snapshot().page.nightStarted).toBe(true);

      client.get.mockRejectedValueOnce(error);
      await hub.refresh();
      expect(hub.snapshot().problem).toBe(problem);
      client.get.mockResolvedValue(known);
      await hub.poll();
      await flushPromises();
      expect(hub.snapshot()).toMatchObject({ problem: null, page: { nightStarted: false } });
      expect(forgetNight).toHaveBeenCalled();
    },
  );

  test.each([
    ['if the service refuses it', refusal(403), [known]],
    ['if it has never been read', new InvitationError('network'), []],
  ])('stays closed %s', async (_when, error, list) => {
    const { hub, frame, opening } = await openLate(error, list);
    await opening;
    expect(hub.snapshot().selected).toBeNull();
    expect(frame.screen).toBe('home');
  });

  test('stays closed if the user has changed before the connection fails', async () => {
    const answer = later<never>();
    const { hub, client, identity, frame } = startHub();
    hub.mount(null);
    await flushPromises();
    client.get.mockReturnValueOnce(
      answer.answer.then(() => Promise.reject(new InvitationError('network'))),
    );
    const opening = hub.open(code);
    identity.change();
    client.list.mockResolvedValue([{ ...mine, identityRevision: 1 }]);
    await flushPromises();
    answer.give(undefined as never);
    await opening;
    expect(hub.snapshot().selected).toBeNull();
    expect(frame.screen).toBe('home');
  });
});

test('the list is not requested again once the session has ended', async () => {
  const { hub, client } = startHub();
  client.list.mockRejectedValueOnce(new InvitationError('network'));
  hub.mount(code);
  await flushPromises();
  expect(hub.snapshot().outdated).toBe(true);
  client.list.mockRejectedValueOnce(refusal(401));
  await hub.load('quiet');
  expect(hub.snapshot()).toMatchObject({ problem: 'sessionExpired', outdated: false });
});

describe('when the user signs in or out', () => {
  const asNow = (revision: number) => ({ ...mine, identityRevision: revision });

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
    client.get.mockClear().mockResolvedValue(asNow(1));
    for (let turn = 1; turn <= turns; turn += 1) await hub.poll();
    expect(client.get).toHaveBeenCalledTimes(1);
    expect(hub.snapshot()).toMatchObject({ selected: asNow(1), problem: null });
    expect(frame.screen).toBe('invite');
  });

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

  test('answers to earlier requests are dropped', async () => {
    const old = later<typeof mine>();
    const { hub, client, identity } = startHub();
    hub.mount(null);
    await flushPromises();
    client.get.mockReturnValueOnce(old.answer);
    const step = hub.open(code);
    identity.change();
    old.give(mine);
    await step;
    expect(hub.snapshot()).toMatchObject({ selected: null, problem: null });
  });
});

const rana = { email: 'rana@example.com', name: 'Rana', avatarId: 9 };
const unnamed = { email: 'new@example.com', name: null, avatarId: null };

describe('a signed-in guest whose account is answered after the gathering', () => {
  const known = { ready: true, account: rana, name: 'Omar', face: 3 };

  async function openEarly(event = mine) {
    const started = startHub({ get: async () => event });
    const { hub, frame } = started;
    const meet = (me: HubFrame['me']) => hub.setFrame(Object.assign(frame, { me }));
    meet({ ...known, ready: false, account: null });
    hub.mount(null);
    await flushPromises();
    await hub.open(code);
    return { ...started, meet };
  }

  test('gets their name and face beside what they have typed meanwhile', async () => {
    const { hub, meet } = await openEarly();
    expect(hub.snapshot().form).toMatchObject({ name: '', avatarId: 1 });
    hub.replyEditor.type({ status: 'maybe', adults: '2' });
    meet(known);
    const own = { name: 'Rana', avatarId: 9, status: 'maybe', adults: '2' };
    expect(hub.snapshot()).toMatchObject({ form: own, faceChosen: true });

    const other = await openEarly();
    other.hub.replyEditor.type({ name: 'Rana and Omar', avatarId: 4 });
    other.meet(known);
    expect(other.hub.snapshot().form).toMatchObject({ name: 'Rana and Omar', avatarId: 9 });

    // A new account has no name yet, and takes that of this phone's profile if it is nobody else's.
    const third = await openEarly();
    third.meet({ ...known, account: unnamed, profileOwner: 'omar@example.com' });
    expect(third.hub.snapshot().form.name).toBe('');
    third.meet({ ...known, account: unnamed, profileOwner: unnamed.email });
    expect(third.hub.snapshot().form).toMatchObject({ name: 'Omar', avatarId: 4 });
  });

  test('gets them also after saying that the earlier reply on this phone is another person’s', async () => {
    const sister = guest(2, { name: 'Sara' });
    const { hub, meet } = await openEarly(
      entryOf({ guests: [host, sister], claimableGuestId: sister.id }),
    );
    hub.replyEditor.type({ status: 'no' });
    hub.replyEditor.startAnew();
    meet(known);
    expect(hub.snapshot()).toMatchObject({ separate: true, form: { name: 'Rana', status: 'no' } });
  });
});

describe('what a guest has typed on an invitation', () => {
  const typed = { name: 'Omar and Rana', status: 'maybe', adults: '2' } as const;
  const me = guest(2, { name: 'Rana', status: 'no', adults: 4, kids: 3 });
  const replied = entryOf({ guests: [host, me], myGuestId: me.id });

  async function type(
    form: Parameters<GatheringsHub['replyEditor']['type']>[0] = typed,
    profileName = 'Omar',
  ) {
    const started = startHub();
    const { hub, client, identity, frame } = started;
    frame.me.name = profileName;
    hub.mount(null);
    await flushPromises();
    await hub.open(code);
    hub.replyEditor.type(form);
    /** The service's answer for the gathering from now on. */
    const answer = (entry: GatheringEntry) =>
      client.get.mockImplementation(async () => ({
        ...entry,
        identityRevision: identity.revision,
      }));
    answer(mine);
    const settle = async (account: HubFrame['me']['account']) => {
      Object.assign(identity, { isSignedIn: account !== null, signsIn: false });
      identity.change();
      hub.setFrame(Object.assign(frame, { me: { ...frame.me, account } }));
      await flushPromises();
    };
    const signIn = (account: HubFrame['me']['account'] = rana) => {
      identity.signsIn = true;
      identity.change();
      return settle(account);
    };
    return { ...started, answer, settle, signIn };
  }
  const blank = { name: '', status: 'coming', adults: '1' };

  test('stays when they sign in there, with the account’s name if they had typed none', async () => {
    const first = await type();
    await first.signIn();
    expect(first.hub.snapshot()).toMatchObject({ form: { ...typed, avatarId: 9 } });

    const second = await type({ status: 'maybe' });
    await second.signIn();
    expect(second.hub.snapshot().form).toMatchObject({ name: 'Rana', status: 'maybe' });

    // The face was only suggested for the typed name.
    const suggested = await type({ name: 'Rana K.', avatarId: 7 }, '');
    await suggested.signIn();
    expect(suggested.hub.snapshot().form).toMatchObject({ name: 'Rana K.', avatarId: 9 });

    // A new account takes over this phone's profile.
    const third = await type({ status: 'maybe' });
    await third.signIn(unnamed);
    expect(third.hub.snapshot().form).toMatchObject({ name: 'Omar', avatarId: 4, status: 'maybe' });
  });

  test('gives way to the reply that the account has already', async () => {
    const { hub, answer, signIn } = await type();
    answer(replied);
    await signIn();
    expect(hub.snapshot().form).toMatchObject({ name: 'Rana', status: 'no', adults: '4' });
  });

  test('stays in the reply that they link to their account', async () => {
    const before = entryOf({ guests: [host, me], myGuestId: me.id });
    const { hub, answer, signIn, client } = await type({});
    answer(before);
    await hub.poll();
    hub.replyEditor.type({ status: 'maybe' });
    answer(entryOf({ guests: [host, me], claimableGuestId: me.id }));
    await signIn({ ...rana, name: 'Rana K.' });
    Object.assign(client, { claimGuest: async () => ({ ...replied, identityRevision: 2 }) });
    await new PageActions(hub, {} as never).claim();
    expect(hub.snapshot().form).toMatchObject({ name: 'Rana', status: 'maybe', adults: '4' });
  });

  test('stays when they say that the earlier reply on this phone is another person’s', async () => {
    const { hub, answer, signIn } = await type({});
    answer(replied);
    await hub.poll();
    hub.replyEditor.type({ name: 'Omar K.', status: 'maybe' });
    answer(entryOf({ guests: [host, me], claimableGuestId: me.id }));
    await signIn(unnamed);
    hub.replyEditor.startAnew();
    expect(hub.snapshot()).toMatchObject({
      separate: true,
      form: { name: 'Omar K.', status: 'maybe', adults: '1', kids: '0' },
    });

    // Meanwhile, they reply on another phone.
    answer(replied);
    await hub.poll();
    expect(hub.snapshot().form).toMatchObject({ name: 'Omar K.', status: 'maybe', kids: '3' });
  });

  test.each<[string, (page: Awaited<ReturnType<typeof type>>) => unknown]>([
    ['signs in in another page of the browser', ({ settle }) => settle(rana)],
    [
      'signs in on another screen',
      ({ frame, hub, signIn }) => {
        hub.setFrame({ ...frame, screen: (frame.screen = 'home'), isFollowingLink: true });
        return signIn();
      },
    ],
    [
      'has the phone after they signed in and out, while the page could not be read',
      async ({ client, signIn, settle }) => {
        client.get.mockRejectedValueOnce(new InvitationError('network'));
        await signIn();
        await settle(null);
      },
    ],
    ['opens the page after they have left it', ({ frame }) => frame.onNavigate('home')],
    [
      'opens the page after they have left it during a sign-in that failed',
      async ({ frame, identity, settle }) => {
        identity.signsIn = true;
        identity.change();
        frame.onNavigate('home');
        await settle(null);
      },
    ],
  ])('is gone for somebody who %s', async (_who, act) => {
    const page = await type();
    await act(page);
    await page.hub.open(code);
    const { form } = page.hub.snapshot();
    expect(form).not.toMatchObject({ name: typed.name });
    expect(form).toMatchObject({ status: blank.status, adults: blank.adults });
  });

  test('stays when they tap the link again, beside what has changed on another phone', async () => {
    const { hub, client, frame, answer } = await type({});
    answer(replied);
    await hub.poll();
    hub.replyEditor.type({ adults: '2' });
    const elsewhere = { ...me, status: 'coming', adults: 5 } as const;
    client.join.mockResolvedValue(entryOf({ guests: [host, elsewhere], myGuestId: me.id }));
    hub.setFrame({ ...frame, screen: (frame.screen = 'home'), isFollowingLink: true });
    await hub.join(code, true);
    expect(hub.snapshot().form).toMatchObject({ name: 'Rana', status: 'coming', adults: '2' });
  });
});

test('the user comes back to the gathering whose table they left, on the tab with its tables', async () => {
  const { hub, frame } = startHub();
  hub.mount('OTHER222');
  await flushPromises();
  const { selected, page } = hub.snapshot();
  expect(selected).toBe(other);
  expect(frame.screen).toBe('invite');
  expect(pageView(selected as OpenEntry, page, NOON)).toMatchObject({
    stage: 'before',
    slot: 'night',
  });
});

test.each([
  ['before the list is answered', () => new Promise<never>(() => {})],
  ['as the answer to the list says', () => Promise.reject(refusal(401))],
])(
  'the user comes back to the gathering even if the session has ended, %s',
  async (_when, first) => {
    const { hub, client, identity, frame } = startHub();
    const asGuest = { ...mine, identityRevision: 1 };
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
  const createAt = (hour: number) =>
    hub.create({ ...plan, startsAt: new Date(2027, 2, 12, hour).toISOString() });
  // It is already noon in Amman.
  expect(await createAt(12)).toBe(false);
  expect(hub.snapshot().problem).toBe('invalid');
  expect(create).not.toHaveBeenCalled();
  expect(await createAt(20)).toBe(true);
  expect(create).toHaveBeenCalledWith(
    expect.objectContaining({ startsAt: '2027-03-12T17:00:00.000Z', hostAvatarId: 4 }),
    undefined,
  );
  expect(hub.snapshot()).toMatchObject({ selected: mine, justCreated: code, inviteSheet: true });
});

test('a host who has no profile yet gets a face that fits the name in the invitation', async () => {
  const create = jest.fn(async () => mine);
  const { hub, frame } = startHub({ create });
  hub.mount(null);
  hub.setFrame({ ...frame, me: { ...frame.me, name: '', face: 0 } });
  const startsAt = new Date(2027, 2, 12, 20).toISOString();
  await hub.create({ ...plan, startsAt, hostName: 'Tom' });
  const hostAvatarId = suggestAvatar('Tom');
  expect(create).toHaveBeenCalledWith(expect.objectContaining({ hostAvatarId }), undefined);
});

describe('the open page', () => {
  const me = guest(2, { name: 'Omar', avatarId: 4 });
  const replied = entryOf({ guests: [host, me], myGuestId: me.id });

  async function openPage(change?: Parameters<typeof startHub>[0]) {
    const started = startHub(change);
    const { hub } = started;
    const leave = hub.mount(null);
    await flushPromises();
    await hub.open(code);
    const device = {
      shareText: jest.fn<Promise<Sharing>, [string]>(async () => 'shared'),
      copyText: jest.fn(),
      openLink: jest.fn(),
    };
    return { ...started, leave, device, steps: new PageActions(hub, device) };
  }

  test('a new reading does not replace what is being typed', async () => {
    const { hub, client } = await openPage();
    expect(hub.snapshot().form).toMatchObject({ name: 'Omar', avatarId: 4, color: 'amber' });
    hub.replyEditor.type({ name: 'Omar and Rana', adults: '2' });
    client.get.mockResolvedValueOnce(replied);
    await hub.poll();
    expect(hub.snapshot()).toMatchObject({ selected: replied, form: { name: 'Omar and Rana' } });
  });

  test('changes from other phones appear in the open forms, except in fields that were edited here', async () => {
    const { hub, client } = await openPage();
    const reads = async (change: Partial<Gathering>) => {
      client.get.mockResolvedValueOnce(entryOf(change));
      await hub.poll();
    };
    const event = mine.event!;
    hub.showPart({ editing: { ...editDraft(event), address: '12 Rainbow Street' } });
    const later = '2027-03-12T18:00:00.000Z';
    await reads({ startsAt: later, name: 'Trix at ours' });
    const patch = () => editPatch(hub.snapshot().selected!.event!, hub.snapshot().page.editing!);
    expect(patch()).toEqual({ address: '12 Rainbow Street' });

    // The start still follows a change from another phone after the city was edited here.
    hub.showPart({ editing: { ...hub.snapshot().page.editing!, city: 'Zarqa' } });
    await reads({ startsAt: event.startsAt, name: 'Trix at ours' });
    expect(patch()).toEqual({ address: '12 Rainbow Street', city: 'Zarqa' });

    // The host taps their own link while editing.
    client.join.mockResolvedValueOnce(entryOf({ name: 'Trix until late' }));
    await hub.join(code);
    expect(patch()).toEqual({ address: '12 Rainbow Street', city: 'Zarqa' });

    hub.replyEditor.type({ adults: '2' });
    const mineNow = { ...me, status: 'no', adults: 4, kids: 3 } as const;
    await reads({ guests: [host, mineNow], myGuestId: me.id });
    expect(hub.snapshot().form).toMatchObject({ status: 'no', adults: '2', kids: '3' });
  });

  test('a reading that began before an action of the user is dropped', async () => {
    const old = later<typeof mine>();
    const { hub, client, steps } = await openPage({ rsvp: jest.fn(async () => replied) });
    client.get.mockReturnValueOnce(old.answer);
    const poll = hub.poll();
    await steps.reply();
    old.give(mine);
    await poll;
    expect(hub.snapshot()).toMatchObject({ selected: replied, notice: 'replied' });
  });

  test('each new face of the host is sent once, also if the host changes it again', async () => {
    const setHostFace = jest.fn(async () => mine);
    const { steps } = await openPage({ setHostFace });
    for (const face of [5, 5, 6, 5]) await steps.syncHostFace(host, face);
    expect(setHostFace.mock.calls.map((call: unknown[]) => call[2])).toEqual([5, 6, 5]);
  });

  test('a reply is sent without the guest’s id and role', async () => {
    const rsvp = jest.fn(async () => replied);
    const { hub, steps } = await openPage({ get: async () => replied, rsvp });
    hub.replyEditor.type({ name: ' Omar ', kids: '' });
    await steps.reply();
    const { id, isHost, ...reply } = me;
    expect(rsvp).toHaveBeenCalledWith(code, reply, false);
  });

  describe('the button “Sit down”, whose tables were last read a while ago,', () => {
    const trix = table({ mine: true });
    const ludo = table({ code: 'FEDCBA543210', game: 'ludo', mine: true });

    async function sitDown(games: GatheringTable[], meanwhile = (_leave: () => void) => {}) {
      const answer = later<GatheringTableList>();
      const gameContext = async () => ({ nuvraCode: code });
      const page = await openPage({ gameContext, games: () => answer.answer });
      const { hub, steps, leave } = page;
      hub.updatePage({ held: trix, chosen: { slot: 'food' } });
      const onOpenGame = jest.fn();
      const sitting = steps.sit(onOpenGame);
      await flushPromises();
      meanwhile(leave);
      answer.give({ games, ended: false });
      await sitting;
      return { onOpenGame, page: hub.snapshot().page };
    }

    test.each([
      [
        'the table that the host has opened in place of it',
        [{ ...trix, phase: 'closed' }, ludo],
        ludo,
      ],
      ['the table where people wait now', [ludo, { ...trix, mine: false }], ludo],
      ['the same table if its game has begun', [{ ...trix, phase: 'voting', mine: false }], trix],
    ] as [string, GatheringTable[], GatheringTable][])('leads to %s', async (_to, games, chair) => {
      const { onOpenGame } = await sitDown(games);
      const { game, code: roomCode } = chair;
      const opened = expect.objectContaining({ nuvraCode: code, game, roomCode, sit: true });
      expect(onOpenGame.mock.calls).toEqual([[opened]]);
    });

    test('shows the evening’s tables if the guest has a chair at none', async () => {
      const { onOpenGame, page } = await sitDown([{ ...trix, phase: 'closed' }]);
      expect(onOpenGame).not.toHaveBeenCalled();
      expect(page).toMatchObject({ held: null, chosen: { slot: 'night' } });
    });

    test('opens nothing once the user has gone elsewhere', async () => {
      const { onOpenGame } = await sitDown([trix], (leave) => leave());
      expect(onOpenGame).not.toHaveBeenCalled();
    });
  });

  test('the evening begins on this phone even if the service does not confirm it', async () => {
    const { hub, client, steps } = await openPage({ startNight: async () => null });
    client.get.mockClear();
    await steps.startNight();
    expect(hub.snapshot().page.nightStarted).toBe(true);
    expect(client.get).not.toHaveBeenCalled();
  });

  test('a reply whose answer was lost counts as saved once the page shows it', async () => {
    const rsvp = jest.fn().mockRejectedValue(new InvitationError('network'));
    const { hub, client, steps } = await openPage({ rsvp });
    await steps.reply();
    await hub.poll();
    expect(hub.snapshot()).toMatchObject({ problem: 'network', notice: null });
    client.get.mockResolvedValue(replied);
    await hub.poll();
    expect(hub.snapshot()).toMatchObject({ problem: null, notice: 'replied' });
  });

  test('a reply that was not sent is reported on all tabs, and still when there is a connection again', async () => {
    const rsvp = jest.fn().mockRejectedValue(new InvitationError('network'));
    const { hub, client, steps } = await openPage({ rsvp });
    const chooseTab = () => hub.showPart({ chosen: { slot: 'food' } });
    await steps.reply();
    client.get.mockRejectedValueOnce(new InvitationError('network'));
    for (const pass of [chooseTab, () => hub.poll(), chooseTab]) {
      await pass();
      expect(hub.snapshot().problem).toBe('network');
    }
    // The reply is still lost, so its message stays until the guest does something else.
    await hub.poll();
    expect(hub.snapshot().problem).toBe('network');
    chooseTab();
    expect(hub.snapshot().problem).toBeNull();
  });

  test('an edit whose answer was lost closes the form once the page shows it', async () => {
    const edit = jest.fn().mockRejectedValue(new InvitationError('network'));
    const { hub, client, steps } = await openPage({ edit });
    const editing = editDraft(mine.event!);
    hub.showPart({ editing });
    expect(await steps.edit({ name: 'Trix', hostName: 'Lina H.' })).toBe(false);
    await hub.poll();
    expect(hub.snapshot()).toMatchObject({ problem: 'network', page: { editing } });
    const guests = [{ ...host, name: 'Lina H.' }];
    client.get.mockResolvedValue(entryOf({ name: 'Trix', guests }));
    await hub.poll();
    expect(hub.snapshot()).toMatchObject({
      problem: null,
      notice: 'edited',
      page: { editing: null },
    });
  });

  test('the start of the evening is reported again until the service knows it', async () => {
    const startsAt = new Date(NOON + HOUR).toISOString();
    const soon = entryOf({ startsAt, isHost: true });
    const startNight = jest.fn(async () => null);
    const nightStarted = async () => startNight.mock.calls.length > 0;
    const forgetNight = async () => undefined;
    const get = jest.fn(async () => soon);
    const { hub, client, steps } = await openPage({ startNight, nightStarted, forgetNight, get });
    await steps.startNight();
    await hub.poll();
    expect(startNight).toHaveBeenCalledTimes(2);
    const startedAt = new Date(NOON).toISOString();
    client.get.mockResolvedValue(entryOf({ startsAt, isHost: true, startedAt }));
    await hub.poll();
    expect(startNight).toHaveBeenCalledTimes(2);
  });

  test('an evening that was begun on this phone is ahead again once it is moved to another day', async () => {
    const begun = { started: true };
    const forgetNight = jest.fn(async () => void (begun.started = false));
    const nightStarted = async () => begun.started;
    const soon = entryOf({ startsAt: new Date(NOON + HOUR).toISOString() });
    const edit = jest.fn(async () => soon);
    const { hub, steps } = await openPage({
      get: async () => soon,
      nightStarted,
      forgetNight,
      edit,
    });
    await flushPromises();
    await steps.edit({ name: 'Trix' });
    await flushPromises();
    expect(hub.snapshot().page.nightStarted).toBe(true);
    edit.mockResolvedValueOnce(mine);
    await steps.edit({ startsAt: mine.event!.startsAt });
    await flushPromises();
    expect(hub.snapshot().page.nightStarted).toBe(false);
    expect(begun.started).toBe(false);
  });

  test('a change that was made is not reported as failed if the page cannot be read afterwards', async () => {
    const unread = new InvitationError('network', 0, '', true);
    const rsvp = jest.fn().mockRejectedValueOnce(unread);
    const { hub, steps } = await openPage({ rsvp });
    expect(await steps.reply()).toBe(true);
    expect(hub.snapshot()).toMatchObject({ notice: 'replied', problem: null });
  });

  test('the page says whether the invitation was shared or copied, or could not be, and nothing if it was not sent', async () => {
    const { hub, steps, device } = await openPage();
    await steps.sendInvite('en');
    expect(device.shareText).toHaveBeenCalledWith(
      expect.stringMatching(/^Cards at ours\n.*\nComing\? Reply here: https:.*\/s\/ABCD2345$/),
    );
    expect(hub.snapshot().notice).toBe('shared');
    device.shareText.mockResolvedValueOnce(undefined);
    await steps.remind('en');
    expect(hub.snapshot().notice).toBeNull();
    device.shareText.mockResolvedValueOnce('copied');
    await steps.remind('en');
    expect(hub.snapshot().notice).toBe('copied');

    device.copyText.mockRejectedValueOnce(failure('not_shared'));
    expect(await steps.copyInvite()).toBe(false);
    expect(hub.snapshot().problem).toBe('notShared');

    // Guests of an online gathering may be in other time zones.
    hub.select(entryOf({ placeKind: 'online' }));
    await steps.remind('en');
    expect(device.shareText).toHaveBeenLastCalledWith(
      expect.stringContaining("Friday, March 12 at 20:00 the host's time (Amman)"),
    );
  });

  test('messages go when the user moves on, except problems with reading the list', async () => {
    const { hub, steps, frame, client } = await openPage({ rsvp: async () => replied });
    await steps.reply();
    expect(hub.snapshot().notice).toBe('replied');
    hub.showPart({ inRoom: true });
    expect(hub.snapshot()).toMatchObject({ notice: null, page: { inRoom: true } });

    client.join.mockRejectedValue(refusal(404));
    await hub.join(code);
    expect(hub.snapshot().problem).toBe('notFound');
    frame.onNavigate('home');
    expect(hub.snapshot().problem).toBeNull();

    client.list.mockRejectedValue(refusal(401));
    await hub.load();
    frame.onNavigate('gatherings');
    expect(hub.snapshot().problem).toBe('sessionExpired');
  });

  test('a gathering that its host has deleted is named on its page, and on home until the guest has read it', async () => {
    const { hub, client, frame, steps } = await openPage({ rsvp: async () => mine });
    const told = () => {
      const { selected, problem, notice, entries } = hub.snapshot();
      expect(entries).toContain(selected);
      expect({ problem, notice }).toEqual({ problem: null, notice: null });
      return [selected?.event, selected?.deleted?.name];
    };
    await steps.reply();
    expect(hub.snapshot().notice).toBe('replied');
    // A 404 without the service's own code may come from a proxy.
    client.get.mockRejectedValueOnce(refusal(404));
    await hub.poll();
    expect(hub.snapshot().selected).toBe(mine);

    client.get.mockRejectedValue(deleted);
    await hub.poll();
    expect(told()).toEqual([null, 'Cards at ours']);
    client.get.mockClear();
    await hub.poll();
    expect(client.get).not.toHaveBeenCalled();

    frame.onNavigate('gatherings');
    await hub.open('OTHER222');
    expect(told()).toEqual([null, 'Football']);
    expect(frame.screen).toBe('invite');
    expect(client.forget).not.toHaveBeenCalled();

    await hub.dismiss('OTHER222');
    expect(client.forget.mock.calls).toEqual([['OTHER222']]);
    expect(hub.snapshot().selected).toBeNull();
    expect(frame.screen).toBe('gatherings');
    frame.onNavigate('home');
    await hub.dismiss(code);
    expect(codes(hub)).toEqual([]);
    expect(frame.screen).toBe('home');
  });

  test('a reply to a gathering that was just deleted is answered with that, not with a wrong link', async () => {
    const rsvp = jest.fn().mockRejectedValue(deleted);
    const { hub, steps } = await openPage({ rsvp });
    await steps.reply();
    expect(hub.snapshot()).toMatchObject({
      selected: { event: null, deleted: { name: 'Cards at ours' } },
      problem: null,
      notice: null,
    });
  });

  test('a gathering that was deleted after its end leaves the phone at once', async () => {
    const past = entryOf({ endsAt: new Date(NOON).toISOString() });
    const { hub, client } = await openPage({ get: jest.fn(async () => past) });
    client.get.mockRejectedValue(deleted);
    await hub.poll();
    expect(hub.snapshot()).toMatchObject({ selected: null, notice: 'cancelled' });
    expect(client.forget).toHaveBeenCalledWith(code);
    expect(codes(hub)).toEqual(['OTHER222']);
  });

  test('the link to a deleted gathering is called wrong only on a phone where it never opened', async () => {
    const join = jest.fn().mockRejectedValue(deleted);
    const { hub, client } = startHub({ join, knows: async (asked: string) => asked === code });
    hub.mount(null);
    await hub.join(code);
    expect(hub.snapshot()).toMatchObject({ problem: null, notice: 'cancelled' });
    expect(client.forget).toHaveBeenCalledWith(code);
    await hub.join('OTHER222');
    expect(hub.snapshot()).toMatchObject({ problem: 'notFound', notice: null });
  });

  test('the link to a deleted gathering names it from what the phone has kept', async () => {
    const join = jest.fn().mockRejectedValue(deleted);
    const { hub, client } = startHub({ join, knows: async () => true });
    client.list.mockResolvedValue([]);
    client.keptPlan.mockResolvedValue(evening());
    hub.mount(null);
    await hub.join(code, true);
    expect(hub.snapshot().selected?.deleted?.name).toBe('Cards at ours');
    expect(codes(hub)).toEqual([code]);
    expect(client.forget).not.toHaveBeenCalled();
  });

  test('a deleted gathering is gone from the list', async () => {
    const { hub, steps, frame } = await openPage({ cancel: async () => undefined });
    await steps.cancel();
    expect(hub.snapshot()).toMatchObject({ selected: null, notice: 'cancelled' });
    expect(codes(hub)).toEqual(['OTHER222']);
    expect(frame.screen).toBe('gatherings');
  });
});
