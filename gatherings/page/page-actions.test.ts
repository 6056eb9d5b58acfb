/*
 * Tests the actions of a gathering's page through a test hub with a faked service and device. Each
 * test opens a page with only the service calls it cares about, runs a step as a button would, and
 * then checks what was sent out or what the hub's snapshot says. Answers that arrive late, fail or
 * come back empty are staged by hand, so the order of events is part of what is tested.
 */
import { InvitationError } from '@/account/invitation-error';
import { flushPromises } from '@/account/test-service';
import type { GatheringTable, GatheringTableList } from '@/contracts/gathering-tables';
import { failure } from '@/contracts/refusals';
import {
  code,
  codes,
  deleted,
  later,
  me,
  mine,
  openPage,
  replied,
} from '@/gatherings/hub/test-hub';
import { entryOf, host, table } from '@/gatherings/test-gatherings';

// Only a repeat of the latest face is skipped. Of 5, 5, 6, 5 the second 5 is dropped, but the last
// one is sent, since 6 came in between; remembering every face ever sent would lose it.
test('each new face of the host is sent once, also if the host changes it again', async () => {
  const setHostFace = jest.fn(async () => mine);
  const { steps } = await openPage({ setHostFace });
  for (const face of [5, 5, 6, 5]) await steps.syncHostFace(host, face);
  expect(setHostFace.mock.calls.map((call: unknown[]) => call[2])).toEqual([5, 6, 5]);
});

test('a reply is sent without the guest’s id and role', async () => {
  const rsvp = jest.fn(async () => replied);
  const { hub, steps } = await openPage({ get: async () => replied, rsvp });
  // The name has blanks around it and the number of children is empty, yet the expected reply is
  // the saved guest without id and role. So the form has to be cleaned up before it is sent.
  hub.replyEditor.type({ name: ' Omar ', kids: '' });
  await steps.reply();
  const { id, isHost, ...reply } = me;
  expect(rsvp).toHaveBeenCalledWith(code, reply, false);
});

describe('the button “Sit down”, whose tables were last read a while ago,', () => {
  // Two tables at which the guest has a chair. They differ in game and code, so a test can tell
  // which one was opened.
  const trix = table({ mine: true });
  const ludo = table({ code: 'FEDCBA543210', game: 'ludo', mine: true });

  // Presses the button while the answer about the tables is held back. The flush lets the step run
  // until it waits for that answer, meanwhile acts in the gap, and only then are the fresh tables
  // handed over. Giving the answer earlier would leave no gap to test.
  async function sitDown(games: GatheringTable[], meanwhile = (_leave: () => void) => {}) {
    const answer = later<GatheringTableList>();
    const gameContext = async () => ({ nuvraCode: code });
    const page = await openPage({ gameContext, games: () => answer.answer });
    const { hub, steps, leave } = page;
    // The page starts with a held table that may be out of date and with the food tab open, so a
    // later move to the night tab is a visible change.
    hub.updatePage({ held: trix, chosen: { slot: 'food' } });
    const onOpenGame = jest.fn();
    const sitting = steps.sit(onOpenGame);
    await flushPromises();
    meanwhile(leave);
    answer.give({ games, ended: false });
    await sitting;
    return { ...hub.snapshot(), onOpenGame };
  }

  // The fresh list decides, not the held table. In the first two rows the guest's chair is now at
  // the ludo table, because the held one is closed or no longer theirs. In the third the held
  // table is in its voting phase without a chair for the guest, and is opened all the same.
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

  // The only table is closed, so the held one is cleared as well; keeping it would offer the same
  // chair again.
  test('shows the evening’s tables if the guest has a chair at none', async () => {
    const { onOpenGame, page } = await sitDown([{ ...trix, phase: 'closed' }]);
    expect(onOpenGame).not.toHaveBeenCalled();
    expect(page).toMatchObject({ held: null, chosen: { slot: 'night' } });
  });

  // Phase and chair are the same as in the last row of the table above, and only the game differs:
  // ludo cannot be joined at this point, so a notice takes the place of the game.
  test('tells that the game has begun if nobody can join it any more', async () => {
    const { onOpenGame, page, notice } = await sitDown([
      { ...trix, game: 'ludo', phase: 'voting', mine: false },
    ]);
    expect(onOpenGame).not.toHaveBeenCalled();
    expect([page.chosen, notice]).toEqual([{ slot: 'night' }, 'sitLate']);
  });

  // The table is still the guest's and would be opened if they had stayed. Leaving while the
  // answer is pending is the only thing that prevents it.
  test('opens nothing once the user has gone elsewhere', async () => {
    const { onOpenGame } = await sitDown([trix], (leave) => leave());
    expect(onOpenGame).not.toHaveBeenCalled();
  });
});

test('the evening begins on this phone even if the service does not confirm it', async () => {
  const { hub, client, steps } = await openPage({ startNight: async () => null });
  // Forgets the reads made while the page was opened, so that the last check counts only those
  // caused by starting the night.
  client.get.mockClear();
  await steps.startNight();
  expect(hub.snapshot().page.nightStarted).toBe(true);
  expect(client.get).not.toHaveBeenCalled();
});

test('a change that was made is not reported as failed if the page cannot be read afterwards', async () => {
  // The error's last argument is true, which stands here for a change that went through although
  // the page could not be read afterwards. The step must therefore resolve to true and show the
  // usual notice.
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
  // An undefined result means that the user closed the share dialog without sending. The notice
  // must then become null and not keep 'shared' from the step before.
  device.shareText.mockResolvedValueOnce(undefined);
  await steps.remind('en');
  expect(hub.snapshot().notice).toBeNull();
  device.shareText.mockResolvedValueOnce('copied');
  await steps.remind('en');
  expect(hub.snapshot().notice).toBe('copied');

  // A copy that fails is reported as a problem, and the step resolves to false instead of
  // rejecting, so a caller needs no catch of its own.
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

/**
 * Label and coordinates are empty, so the address alone decides where the directions lead.
 */
const street = { label: '', latitude: null, longitude: null, instructions: '' };
const SHORT = 'https://maps.app.goo.gl/9JxX9Yb6eDkJ1tZ8A';
// An address that names no city after its street gets the gathering's city added. A city after a
// comma, Latin or Arabic, leaves the address as it is, while a city's name within the street does
// not count. A map link in the text replaces the whole address.
test.each([
  ['شارع الجامعة 12', 'شارع الجامعة 12, Amman'],
  // Zarqa has an Amman Street, too.
  ['Amman Street 5', 'Amman Street 5, Amman'],
  ['Mecca Street 5, Zarqa', 'Mecca Street 5, Zarqa'],
  ['شارع مكة 5، الزرقا', 'شارع مكة 5، الزرقا'],
  [`Lina ${SHORT}`, SHORT],
])('with the address %j in Amman, the directions lead to %j', async (address, destination) => {
  const { steps, device } = await openPage();
  await steps.openDirections({ ...street, address });
  // A search for an address carries it in the destination parameter. A map link has no such
  // parameter and is compared as a whole.
  const [[opened]] = device.openLink.mock.calls;
  expect(new URL(opened).searchParams.get('destination') ?? opened).toBe(destination);
});

// The refusal is not shown as a problem: the selection itself changes to the deleted state and
// keeps the name, so the page can still say which gathering is gone.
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

// After the deletion nothing is selected, the other gathering stays in the list, and the user is
// taken back to that list.
test('a deleted gathering is gone from the list', async () => {
  const { hub, steps, frame } = await openPage({ cancel: async () => undefined });
  await steps.cancel();
  expect(hub.snapshot()).toMatchObject({ selected: null, notice: 'cancelled' });
  expect(codes(hub)).toEqual(['OTHER222']);
  expect(frame.screen).toBe('gatherings');
});
