/*
 * Drives a hub that has one gathering open and checks what its snapshot holds after re-reads,
 * replies, edits, link taps and navigation. A typical test takes the hub from `openPage`, sets an
 * answer or failure on the mocked `client`, triggers it with `hub.reloadPage` or an action in
 * `steps`, and compares `hub.snapshot()`. Answers set with a `Once` method are used up by the next
 * call, and then the mock's standing answer counts again, so the order of answers and reads
 * matters.
 */
import { InvitationError } from '@/account/invitation-error';
import { flushPromises } from '@/account/test-service';
import type { Gathering } from '@/contracts/gathering';
import { editDraft, editPatch } from '@/gatherings/rules/edit';
import { entryOf, host, HOUR, NOON } from '@/gatherings/test-gatherings';

import { code, codes, deleted, later, me, mine, openPage, refusal, replied } from './test-hub';

test('a new reading does not replace what is being typed', async () => {
  const { hub, client } = await openPage();
  // The profile in `startHub` has face 3 and the form shows avatar 4, because faces count from
  // zero and avatars from one.
  expect(hub.snapshot().form).toMatchObject({ name: 'Omar', avatarId: 4, color: 'amber' });
  hub.replyEditor.type({ name: 'Omar and Rana', adults: '2' });
  // `replied` brings a saved reply named Omar, which competes with the typed name. The entry has
  // to be replaced while the typed name stays.
  client.get.mockResolvedValueOnce(replied);
  await hub.reloadPage();
  expect(hub.snapshot()).toMatchObject({ selected: replied, form: { name: 'Omar and Rana' } });
});

test('changes from other phones appear in the open forms, except in fields that were edited here', async () => {
  const { hub, client } = await openPage();
  const reads = async (change: Partial<Gathering>) => {
    client.get.mockResolvedValueOnce(entryOf(change));
    await hub.reloadPage();
  };
  const event = mine.event!;
  hub.showPart({ editing: { ...editDraft(event), address: '12 Rainbow Street' } });
  const later = '2027-03-12T18:00:00.000Z';
  await reads({ startsAt: later, name: 'Trix at ours' });
  // Compares the draft with the gathering as last read, both taken afresh at each call, so the
  // patch holds just what saving would change now.
  const patch = () => editPatch(hub.snapshot().selected!.event!, hub.snapshot().page.editing!);
  // The new start and name must have reached the draft too. If it still had the old ones, they
  // would count as edits and saving would undo the other phone's change.
  expect(patch()).toEqual({ address: '12 Rainbow Street' });

  // The start still follows a change from another phone after the city was edited here.
  hub.showPart({ editing: { ...hub.snapshot().page.editing!, city: 'Zarqa' } });
  // The start goes back to its first value while the draft holds the later one, so a draft that
  // had stopped following would put `startsAt` into the patch.
  await reads({ startsAt: event.startsAt, name: 'Trix at ours' });
  expect(patch()).toEqual({ address: '12 Rainbow Street', city: 'Zarqa' });

  // The host taps their own link while editing.
  client.join.mockResolvedValueOnce(entryOf({ name: 'Trix until late' }));
  // The answer to `join` has a new name, which must reach the draft just as after a reload, or the
  // old name would show up as an edit.
  await hub.join(code);
  expect(patch()).toEqual({ address: '12 Rainbow Street', city: 'Zarqa' });

  hub.replyEditor.type({ adults: '2' });
  const mineNow = { ...me, status: 'no', adults: 4, kids: 3 } as const;
  await reads({ guests: [host, mineNow], myGuestId: me.id });
  // Only `adults` was typed, so it stays '2' against the saved 4, while the status and the kids
  // follow the saved reply. The form keeps counts as text, hence '3'.
  expect(hub.snapshot().form).toMatchObject({ status: 'no', adults: '2', kids: '3' });
});

test('a reading that began before an action of the user is dropped', async () => {
  const old = later<typeof mine>();
  const { hub, client, steps } = await openPage({ rsvp: jest.fn(async () => replied) });
  client.get.mockReturnValueOnce(old.answer);
  const poll = hub.reloadPage();
  await steps.reply();
  // This answer was asked for before the reply and does not contain it. Taking it over would make
  // the saved reply vanish from the page.
  old.give(mine);
  await poll;
  expect(hub.snapshot()).toMatchObject({ selected: replied, notice: 'replied' });
});

test('a reply whose answer was lost counts as saved once the page shows it', async () => {
  const rsvp = jest.fn().mockRejectedValue(new InvitationError('network'));
  const { hub, client, steps } = await openPage({ rsvp });
  await steps.reply();
  // This reading still answers `mine`, which has no reply of the guest, so the failure has to stay
  // on the page.
  await hub.reloadPage();
  expect(hub.snapshot()).toMatchObject({ problem: 'network', notice: null });
  client.get.mockResolvedValue(replied);
  await hub.reloadPage();
  expect(hub.snapshot()).toMatchObject({ problem: null, notice: 'replied' });
});

test('a reply that was not sent is reported on all tabs, and still when there is a connection again', async () => {
  const rsvp = jest.fn().mockRejectedValue(new InvitationError('network'));
  const { hub, client, steps } = await openPage({ rsvp });
  const chooseTab = () => hub.showPart({ chosen: { slot: 'food' } });
  await steps.reply();
  client.get.mockRejectedValueOnce(new InvitationError('network'));
  // No reading has succeeded since the failure, so changing tabs must not clear the message,
  // neither before nor after the failed read in the middle pass.
  for (const pass of [chooseTab, () => hub.reloadPage(), chooseTab]) {
    await pass();
    expect(hub.snapshot().problem).toBe('network');
  }
  // The reply is still lost, so its message stays until the guest does something else.
  await hub.reloadPage();
  expect(hub.snapshot().problem).toBe('network');
  // A reading has succeeded by now, so the same change of tab that left the message alone above
  // takes it away.
  chooseTab();
  expect(hub.snapshot().problem).toBeNull();
});

test('a changed reply that was not sent is no longer reported once the guest has gone back to the saved one', async () => {
  const rsvp = jest.fn().mockRejectedValue(new InvitationError('network'));
  const { hub, steps } = await openPage({ get: async () => replied, rsvp });
  hub.replyEditor.type({ status: 'no' });
  await steps.reply();
  await hub.reloadPage();
  expect(hub.snapshot().problem).toBe('network');
  // The form equals the saved reply again, so nothing is left unsent and the next reading can drop
  // the message.
  hub.replyEditor.type({ status: me.status });
  await hub.reloadPage();
  expect(hub.snapshot().problem).toBeNull();
});

test.each([
  ['the replies', 'rsvp_closed', { rsvpClosed: true }],
  ['the gathering', 'closed', { closed: true }],
] as const)(
  'a refused reply is no longer reported once the host has reopened %s',
  async (_what, code, closed) => {
    // `code` is the reason for the refusal from the table here, and hides the imported code of the
    // gathering.
    const rsvp = jest.fn().mockRejectedValue(new InvitationError('http', 409, code));
    const { hub, client, steps } = await openPage({ rsvp });
    await steps.reply();
    client.get.mockResolvedValueOnce(entryOf(closed));
    await hub.reloadPage();
    expect(hub.snapshot().problem).not.toBeNull();
    // The closed entry was queued for one reading only. This one gets `mine` again, which is open,
    // so the reason for the refusal is gone.
    await hub.reloadPage();
    expect(hub.snapshot().problem).toBeNull();
  },
);

test('an edit whose answer was lost closes the form once the page shows it', async () => {
  const edit = jest.fn().mockRejectedValue(new InvitationError('network'));
  const { hub, client, steps } = await openPage({ edit });
  const editing = editDraft(mine.event!);
  hub.showPart({ editing });
  expect(await steps.edit({ name: 'Trix', hostName: 'Lina H.' })).toBe(false);
  await hub.reloadPage();
  expect(hub.snapshot()).toMatchObject({ problem: 'network', page: { editing } });
  // The host's name is kept in the guest list, not in the event, so the page shows the whole edit
  // only when both the name and this guest have changed.
  const guests = [{ ...host, name: 'Lina H.' }];
  client.get.mockResolvedValue(entryOf({ name: 'Trix', guests }));
  await hub.reloadPage();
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
  // The phone counts the evening as started as soon as `startNight` has been called, even though
  // the service's entry does not show it yet.
  const nightStarted = async () => startNight.mock.calls.length > 0;
  const forgetNight = async () => undefined;
  const get = jest.fn(async () => soon);
  const { hub, client, steps } = await openPage({ startNight, nightStarted, forgetNight, get });
  await steps.startNight();
  await hub.reloadPage();
  // One call comes from the button and one from the reading, whose entry has no `startedAt`. Once
  // an entry has it, the count stays at 2.
  expect(startNight).toHaveBeenCalledTimes(2);
  const startedAt = new Date(NOON).toISOString();
  client.get.mockResolvedValue(entryOf({ startsAt, isHost: true, startedAt }));
  await hub.reloadPage();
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
  // A new name leaves the start an hour away, so the phone must still remember that the evening
  // was begun.
  await steps.edit({ name: 'Trix' });
  await flushPromises();
  expect(hub.snapshot().page.nightStarted).toBe(true);
  // The next edit answers with `mine`, whose start is on another day. Both the page and the
  // phone's own memory have to give up the start then.
  edit.mockResolvedValueOnce(mine);
  await steps.edit({ startsAt: mine.event!.startsAt });
  await flushPromises();
  expect(hub.snapshot().page.nightStarted).toBe(false);
  expect(begun.started).toBe(false);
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
  // Unlike the refused join above, a failure to read the list outlives a change of screen.
  frame.onNavigate('gatherings');
  expect(hub.snapshot().problem).toBe('sessionExpired');
});

test('a gathering that its host has deleted is named on its page, and on home until the guest has read it', async () => {
  const { hub, client, frame, steps } = await openPage({ rsvp: async () => mine });
  const told = () => {
    const { selected, problem, notice, entries } = hub.snapshot();
    // `toContain` compares by identity, so the open gathering must be the very object in the list
    // and not a copy of it.
    expect(entries).toContain(selected);
    expect({ problem, notice }).toEqual({ problem: null, notice: null });
    return [selected?.event, selected?.deleted?.name];
  };
  await steps.reply();
  expect(hub.snapshot().notice).toBe('replied');
  // A 404 without the service's own code may come from a proxy.
  client.get.mockRejectedValueOnce(refusal(404));
  await hub.reloadPage();
  expect(hub.snapshot().selected).toBe(mine);

  // Every later `get` fails like this, whatever code is asked for, which is why the other
  // gathering turns out to be deleted too.
  client.get.mockRejectedValue(deleted);
  await hub.reloadPage();
  expect(told()).toEqual([null, 'Cards at ours']);
  // Clears the recorded calls but keeps the rejection. A gathering that is known to be deleted is
  // not asked for again.
  client.get.mockClear();
  await hub.reloadPage();
  expect(client.get).not.toHaveBeenCalled();

  frame.onNavigate('gatherings');
  await hub.open('OTHER222');
  expect(told()).toEqual([null, 'Football']);
  expect(frame.screen).toBe('invite');
  expect(client.forget).not.toHaveBeenCalled();

  // Dismissing the gathering that is open leads back to the list, while dismissing one from home,
  // as below, leaves the screen as it is.
  await hub.dismiss('OTHER222');
  expect(client.forget.mock.calls).toEqual([['OTHER222']]);
  expect(hub.snapshot().selected).toBeNull();
  expect(frame.screen).toBe('gatherings');
  frame.onNavigate('home');
  await hub.dismiss(code);
  expect(codes(hub)).toEqual([]);
  expect(frame.screen).toBe('home');
});

test('a gathering that was deleted after its end leaves the phone at once', async () => {
  // The end equals the test's clock, so the gathering counts as over. It is then forgotten without
  // waiting for `dismiss`, and only a notice remains.
  const past = entryOf({ endsAt: new Date(NOON).toISOString() });
  const { hub, client } = await openPage({ get: jest.fn(async () => past) });
  client.get.mockRejectedValue(deleted);
  await hub.reloadPage();
  expect(hub.snapshot()).toMatchObject({ selected: null, notice: 'cancelled' });
  expect(client.forget).toHaveBeenCalledWith(code);
  expect(codes(hub)).toEqual(['OTHER222']);
});
