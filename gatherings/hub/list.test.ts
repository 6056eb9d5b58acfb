/*
 * Checks how the hub reads the list of gatherings, and how it combines a new answer with what it
 * already shows. A plain `load` reports a failure as a problem, while a quiet one only marks the
 * list as outdated; `reloadList` and `reloadPage` play the part of the app's regular turns.
 * Answers held back with `later` let a test put a user's action in the middle of a reading. What
 * counts in the end is the snapshot: its entries, `problem` and `outdated`.
 */
import type { GatheringEntry } from '@/account/gatherings/records';
import { InvitationError } from '@/account/invitation-error';
import { flushPromises } from '@/account/test-service';
import { PageActions } from '@/gatherings/page/page-actions';
import { entryOf, evening, guest, host, HOUR, NOON } from '@/gatherings/test-gatherings';

import { code, codes, later, mine, other, plan, refusal, startHub } from './test-hub';

test('the list still loads if an invitation is opened meanwhile', async () => {
  const first = later<(typeof mine)[]>();
  const { hub, client, frame } = startHub();
  client.list.mockReturnValueOnce(first.answer);
  hub.mount(null);
  await hub.join('OTHER222');
  expect(frame.screen).toBe('invite');

  // This answer belongs to a reading that began before the invitation was opened, and it lacks
  // OTHER222. Both codes must still be listed afterwards, and the list has been requested a second
  // time.
  first.give([mine]);
  await flushPromises();
  expect(hub.snapshot().loading).toBe(false);
  expect(codes(hub)).toEqual([mine.code, 'OTHER222']);
  expect(client.list).toHaveBeenCalledTimes(2);
});

test('a user who comes back from a game sees at once the gatherings that were read before', async () => {
  const answer = later<(typeof mine)[]>();
  const { hub, client } = startHub({ latestEntries: [mine] });
  client.list.mockReturnValueOnce(answer.answer);
  hub.mount(null);
  await flushPromises();
  // The request is still open here, yet the entries from `latestEntries` count as a list that was
  // read, so no loading state is shown.
  expect(hub.snapshot()).toMatchObject({ entries: [mine], isListRead: true, loading: false });
  answer.give([mine, other]);
  await flushPromises();
  expect(codes(hub)).toHaveLength(2);
});

test('the list is read again after a creation without an answer, since the gathering may exist', async () => {
  const create = jest.fn().mockRejectedValue(new InvitationError('network'));
  const { hub } = startHub({ create });
  hub.mount(null);
  await flushPromises();
  await hub.create(plan);
  // Without an answer nobody knows whether the gathering was created, so the list is marked as
  // outdated and `reloadList` reads it again.
  expect(hub.snapshot()).toMatchObject({ problem: 'network', outdated: true });
  await hub.reloadList();
  // Reading the list succeeds, but the message stays, because it is about the creation and not
  // about the list.
  expect(hub.snapshot()).toMatchObject({ problem: 'network', outdated: false });
});

test('the list shows at once that a linked reply has taken those to other gatherings along', async () => {
  const me = guest(2);
  // Builds both gatherings with the same guest in them; `own` decides whether that guest is linked
  // to the user or can only be claimed.
  const entriesWith = (own: object) =>
    [mine, other].map(({ event }) => entryOf({ ...event, guests: [host, me], ...own }));
  const linked = entriesWith({ myGuestId: me.id });
  const { hub, client } = startHub({ claimGuest: async () => linked[0] });
  client.list.mockResolvedValueOnce(entriesWith({ claimableGuestId: me.id }));
  hub.mount(null);
  await hub.open(code);
  await flushPromises();
  // `claimGuest` returns the first gathering alone. The link in the other one can reach the
  // snapshot only through another reading of the list, which gets this answer.
  client.list.mockResolvedValue(linked);
  await new PageActions(hub, {} as never).claim();
  await flushPromises();
  expect(hub.snapshot().entries).toEqual(linked);
});

test('the old list stays when a reading fails, unless the session has ended', async () => {
  const { hub, client } = startHub();
  hub.mount(null);
  await flushPromises();
  client.list.mockRejectedValueOnce(new InvitationError('network'));
  await hub.load();
  expect(hub.snapshot()).toMatchObject({ problem: 'loadError', loading: false });
  expect(codes(hub)).toHaveLength(2);
  // A quiet reading shows no error of its own, but one that succeeds does clear the earlier
  // 'loadError'.
  await hub.load('quiet');
  expect(hub.snapshot().problem).toBeNull();
  client.list.mockRejectedValueOnce(refusal(401));
  await hub.load();
  // An ended session is the exception: the entries go too, instead of staying as after a lost
  // connection.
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

test('the list is not requested again once the session has ended', async () => {
  const { hub, client } = startHub();
  client.list.mockRejectedValueOnce(new InvitationError('network'));
  hub.mount(code);
  await flushPromises();
  expect(hub.snapshot().outdated).toBe(true);
  client.list.mockRejectedValueOnce(refusal(401));
  await hub.load('quiet');
  // `outdated` was true before this reading. It has to be reset although the reading failed, or
  // the list would still count as due for another request.
  expect(hub.snapshot()).toMatchObject({ problem: 'sessionExpired', outdated: false });
});

test('reading pauses for a minute after too many requests', async () => {
  const { hub, client } = startHub();
  hub.mount(null);
  await hub.open(code);
  await flushPromises();
  // The limit can also show inside a list that did arrive, as a single entry that was refused.
  // That has to start the pause as well.
  const limited: GatheringEntry = { ...other, event: null, unanswered: 'limited' };
  const tooMuch = refusal(429);
  client.list.mockRejectedValueOnce(tooMuch).mockResolvedValueOnce([mine, limited]);
  client.get.mockRejectedValueOnce(tooMuch);
  await hub.load('quiet');
  await hub.reloadPage();
  // Clearing removes the calls counted so far but not the queued answer with the limited entry,
  // which the next request for the list receives.
  client.list.mockClear();
  client.get.mockClear();
  // In the app, each turn comes after five seconds.
  for (let turn = 1; turn < 24; turn += 1) {
    await hub.reloadList();
    // The page is asked for in eleven turns only, all within its pause. Its twelfth turn is the
    // call after the loop, which sends the one request expected there.
    if (turn < 12) await hub.reloadPage();
  }
  // The twelfth of these 23 turns sends a request and gets the limited entry, which starts a new
  // pause. Turns 13 to 23 are silent, and the call below is turn 24, which sends the second
  // request.
  expect(client.list).toHaveBeenCalledTimes(1);
  expect(client.get).not.toHaveBeenCalled();
  await hub.reloadList();
  await hub.reloadPage();
  expect(client.list).toHaveBeenCalledTimes(2);
  expect(client.get).toHaveBeenCalledTimes(1);
});

describe('a guest, whose gatherings are read one by one', () => {
  // An entry for which no answer came: `unanswered` gives the reason, and `event` is null because
  // nothing was read.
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
    // Each entry is treated separately: the first was answered and is replaced, while the second
    // keeps what was known. One missing answer is enough for the list to stay outdated and for
    // `refreshScreen` to report an error.
    client.list.mockResolvedValueOnce([entryOf({ name: 'Trix' }), unread('OTHER222')]);
    await hub.refreshScreen();
    expect(hub.snapshot()).toMatchObject({
      entries: [{ event: { name: 'Trix' } }, other],
      outdated: true,
      problem: 'loadError',
    });
    // Unlike a lost connection, an answer of the service replaces what was known.
    const gone = { ...unread('OTHER222'), unanswered: null };
    // With `unanswered` null, the entry counts as answered even though it has no event. It
    // replaces the known gathering, and the list is up to date.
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
    client.get.mockRejectedValueOnce(new InvitationError('network'));
    hub.mount(code);
    await flushPromises();
    // The page opens with the code alone, so there is no reply yet to fill the form with.
    expect(hub.snapshot()).toMatchObject({
      selected: { code, event: null },
      outdated: true,
      page: { nightStarted: true },
    });
    client.get.mockResolvedValue(answered);
    await hub.reloadPage();
    await flushPromises();
    // The form holds text, so the 4 adults and 1 child of the reply appear as '4' and '1'.
    expect(hub.snapshot()).toMatchObject({
      selected: answered,
      form: { name: 'Omar', adults: '4', kids: '1' },
      faceChosen: true,
    });
    // The gathering has been moved to another day meanwhile.
    client.get.mockResolvedValue(entryOf({ startsAt: '2027-04-12T17:00:00.000Z' }));
    // This entry has no event, so the new start can only come from the reading that follows.
    hub.select(offline[0]!);
    await hub.reloadPage();
    await flushPromises();
    // The mocked `nightStarted` still answers true, so this false cannot come from asking it
    // again.
    expect(hub.snapshot().page.nightStarted).toBe(false);
  });
});

describe('gatherings that were deleted while the app was closed', () => {
  // An entry whose gathering is gone: `event` is null, and `deleted` holds the plan, whose end
  // decides how long the user is still told.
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
    // The entry past its end is not just hidden but also forgotten, and the check on all calls
    // shows that the other two are not.
    expect(client.forget.mock.calls).toEqual([['EARLY222']]);

    // A reading that began before the tap does not bring the gathering back.
    const reading = later<GatheringEntry[]>();
    // Only the first reading gets an answer. Later ones fail, so none of them could repair a list
    // that the late answer had spoiled.
    client.list
      .mockReturnValueOnce(reading.answer)
      .mockRejectedValue(new InvitationError('network'));
    const loading = hub.load('quiet');
    await hub.dismiss('TNIGHT22');
    // The answer contains TNIGHT22 and lacks LATER222, the reverse of what is expected below, so
    // its contents must not be taken over.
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
    // The entry has no event, so the page takes the name from the deleted plan.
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
    // The entry may leave the list only after `forget` has succeeded. Otherwise it would vanish
    // here although the phone had stored nothing.
    expect(codes(hub)).toEqual(['TNIGHT22']);
  });
});
