/*
 * Covers `OnlineTable` from the player's side: which views are shown, who may see them, what
 * becomes of a typed name, and how a seat is shared, lost or taken over. `seatedTable` begins with
 * the player at a table whose view has revision 5, while `testTable` leaves the steps of looking
 * and sitting down to the test. Tables built on the same ports share one storage, which stands for
 * several windows or a reopened screen, and `kept` reads the seat from it. Where the order of
 * answers matters, `laterAnswer` holds one back until the test gives it.
 */
import { InvitationError } from '@/account/invitation-error';
import { flushPromises, laterAnswer } from '@/account/test-service';
import { playerId } from '@/contracts/table/test-views';
import { CODE, roomSession, uuidOf } from '@/rooms/seat/test-sessions';

import { OnlineTable } from './online-table';
import { canReturn } from './parts/table-state';
import {
  ACT,
  CREATE,
  DEVICE,
  EMAIL,
  JOIN,
  problemOf,
  READ,
  refusal,
  seatedTable,
  testTable,
  viewOf,
} from './test-table';

test('nothing is drawn anew for an answer in which only the service’s time differs', async () => {
  const { table, service } = await seatedTable();
  const { room } = table.snapshot();
  const changes: unknown[] = [];
  table.subscribe(() => changes.push(table.snapshot()));
  // The clock moves on by 2,000 and nothing else differs. Such an answer must not notify the
  // subscribers, or each look at the table would draw it again.
  const botTurn = { ...room!.botTurn!, serverNow: room!.botTurn!.serverNow + 2_000 };
  service.answers[READ] = [200, viewOf({ botTurn })];
  await table.refresh();
  table.onLiveStatus('live');
  expect(changes).toEqual([]);
  service.answers[READ] = [200, viewOf({ botTurn, submitted: true })];
  await table.refresh();
  // The time that was passed over before now arrives together with the real change.
  expect(table.snapshot().room).toMatchObject({ submitted: true, botTurn });
});

test('a phone is offline until a table arrives, however often it tries to connect', async () => {
  const { table, service } = await seatedTable();
  // `connecting` and `fallback` come after `offline` and must not clear the notice, since trying
  // to connect brings no table yet.
  for (const status of ['offline', 'connecting', 'fallback'] as const) table.onLiveStatus(status);
  expect(table.snapshot().notice).toBe('offline');
  await table.refresh();
  expect(table.snapshot().notice).toBeNull();

  // Revision 6, because a view older than the one shown would be ignored and the player would not
  // leave from a lobby.
  service.answers[READ] = [200, viewOf({ phase: 'lobby', revision: 6 })];
  await table.refresh();
  await table.leave();
  expect(table.snapshot().notice).toBe('left');
  await table.create();
  expect(table.snapshot()).toMatchObject({ room: { code: CODE }, notice: null });
});

test('neither an older view nor another player’s is shown', async () => {
  const { table, service } = await seatedTable();
  // Revision 4 is older than the 5 on the screen. Revision 8 is newer, but its `selfId` is another
  // player's and would show that player's cards.
  for (const view of [{ revision: 4 }, { revision: 8, selfId: playerId(1) }]) {
    service.answers[READ] = [200, viewOf(view)];
    await table.refresh();
    expect(table.snapshot().room?.revision).toBe(5);
  }
});

describe('another person', () => {
  test('who signs in does not see the answer to the previous player’s move', async () => {
    const { table, service, kept } = await seatedTable();
    const { answer, give } = laterAnswer();
    service.answers[ACT] = answer;
    const move = table.act('trix-pass');
    await flushPromises();
    service.answers['GET /api/account/session'] = [200, { email: EMAIL }];
    await table.findSeat();
    // Revision 99 is newer than what was shown, so the number cannot be what keeps it out. The
    // answer is dropped because the person has changed since the move was sent.
    give([200, viewOf({ revision: 99 })]);
    expect(await move).toBe(false);
    const { room, session, busy, problem, scope } = table.snapshot();
    expect([room, session, busy, problem, scope]).toEqual([null, null, false, null, EMAIL]);
    // The move stays with the previous player's seat. Its answer was not taken in, so for that
    // seat it still counts as unanswered.
    expect(kept().pending).toBeDefined();
  });

  test('who sees the app in the background sees no cards', async () => {
    const { table } = await seatedTable();
    table.setVisible(false);
    expect(table.snapshot().room).toBeNull();
    // A look at the table while the app is hidden must not bring the cards back.
    await table.refresh();
    expect(table.snapshot().room).toBeNull();
  });
});

describe('a name that was typed', () => {
  const typed = { name: 'Rana', avatarId: 9, changedHere: true };

  test('is still there after the player has used another app', async () => {
    const { table } = testTable();
    await table.findSeat();
    table.editForm(typed);
    // Becoming visible starts a new look for the seat, which must not fill the form afresh.
    table.setVisible(false);
    table.setVisible(true);
    await flushPromises();
    expect(table.snapshot().form).toMatchObject(typed);
  });

  test('is not suggested to another user who signs in', async () => {
    const { table, service } = testTable();
    await table.findSeat();
    table.editForm(typed);
    // The profile has a name, so the form returns to that one and no longer counts as changed
    // here.
    service.answers['GET /api/account/session'] = [200, { email: EMAIL }];
    await table.findSeat();
    expect(table.snapshot().form).toMatchObject({ name: 'Salma', changedHere: false });
  });

  test('stays when a newcomer signs up on the page, unless their account has a name', async () => {
    const profile = { name: '', avatar: 0, ring: '#3DE0B0' };
    const { table, opening, service } = testTable({ profile });
    await table.findSeat();
    table.editForm(typed);
    service.answers['GET /api/account/session'] = [200, { email: EMAIL }];
    await table.findSeat();
    // The second look finds the same account as the first. It must not take the name away after
    // the sign-in has left it alone.
    await table.findSeat();
    expect(table.snapshot().form).toMatchObject({ name: 'Rana', avatarId: 9 });
    // A name in the account's profile wins even over one that was typed here.
    table.follow({ ...opening, profile: { ...profile, name: 'Salma' } });
    expect(table.snapshot().form.name).toBe('Salma');
  });

  test('is used to join with the same seat after the first name was taken', async () => {
    const { table, service, sent } = testTable({ initialCode: CODE });
    await table.findSeat();
    const { [JOIN]: answer } = service.answers;
    service.answers[JOIN] = refusal('name_taken');
    await table.join();
    table.editForm(typed);
    service.answers[JOIN] = answer!;
    await table.join();
    const [first, second] = sent(JOIN);
    // The refusal of a name says nothing against the seat. The second request differs from the
    // first in name and face alone, so player id and token stay the same.
    expect(second).toEqual({ ...first, name: 'Rana', avatarId: 9 });
    expect(table.snapshot().room?.code).toBe(CODE);
  });
});

test('two windows side by side share one seat at a table, until it is given up', async () => {
  const { table, opening, ports, sent, kept, service } = testTable({ initialCode: CODE });
  const other = new OnlineTable(opening, ports);
  // Both windows look before either has joined, so the second one still believes that there is no
  // seat. Its `join` has to read the storage again, or it would sit down as a second player.
  await Promise.all([table.findSeat(), other.findSeat()]);
  await table.join();
  const seat = kept();
  // The view must be that of the kept player, as one of anybody else is not shown.
  service.answers[READ] = [200, viewOf({ selfId: seat.identity.playerId })];
  await other.join();
  expect(problemOf(other)).toBeNull();
  expect(other.snapshot().room?.selfId).toBe(seat.identity.playerId);
  expect([kept(), sent(JOIN).length]).toEqual([seat, 1]);

  service.answers[READ] = [403, { error: 'unauthorized', reason: 'left' }];
  const later = new OnlineTable(opening, ports);
  // Joins without looking first. The kept seat is found to have been left, so `join` makes a new
  // one with another token and reports no problem.
  await later.join();
  expect(problemOf(later)).toBeNull();
  expect(sent(JOIN)).toHaveLength(2);
  expect(kept().identity.token).not.toBe(seat.identity.token);
});

test.each([
  ['before the first window has joined', true],
  ['after the first window has joined', false],
])(
  'a second window whose look for the seat is refused %s does not hide that seat',
  async (_when, first) => {
    const { table, opening, ports, service } = testTable({ initialCode: CODE });
    // Opened for a game and not for the table, so this window looks at the kept seats on its own.
    const openTile = () => new OnlineTable({ ...opening, initialCode: undefined }, ports);
    await table.findSeat();
    const [chair, glance] = [laterAnswer(), laterAnswer()];
    // Both answers are held back: the service has not given the chair yet when the other window
    // reads the table with the same seat. That look may well be refused, and the refusal can
    // arrive before or after the chair does.
    Object.assign(service.answers, { [JOIN]: chair.answer, [READ]: glance.answer });
    const joining = table.join();
    await flushPromises();
    const looking = openTile().findSeat();
    await flushPromises();
    const notSeated = () => glance.give(refusal('unauthorized'));
    if (first) notSeated();
    await flushPromises();
    const mine = viewOf({
      selfId: table.snapshot().session!.identity.playerId,
      hostId: playerId(1),
    });
    chair.give([200, mine]);
    await joining;
    if (!first) notSeated();
    await looking;
    await flushPromises();

    service.answers[READ] = [200, mine];
    // A third window reads the storage afresh. It would find no way back if the refused look had
    // marked the seat as lost.
    const later = openTile();
    await later.findSeat();
    expect(later.snapshot().wayBack).toBe(CODE);
  },
);

test.each([
  ['joins a table', { initialCode: CODE }, JOIN, 'join'],
  ['opens one', {}, CREATE, 'create'],
] as const)(
  'the service only gets the phone’s id when the player %s, and does not need it',
  async (_, changes, request, sitDown) => {
    const { table, ports, service } = testTable(changes);
    await table.findSeat();
    await table[sitDown]();
    // A request after sitting down, to show that the phone's id does not go along with it. One
    // entry in `told` means that only the first request carried it.
    await table.act('seat-return');
    const told = service.calls.filter(({ headers }) => headers['x-device-id']);
    expect(told).toMatchObject([{ to: request, headers: { 'x-device-id': DEVICE } }]);

    ports.deviceId = () => Promise.reject(new InvitationError('storage'));
    // Gives up the seat, so that sitting down again needs a new request instead of leading back to
    // the same table.
    await table.forget();
    await table[sitDown]();
    expect(service.calls.at(-1)).toMatchObject({ to: request });
    expect(table.snapshot()).toMatchObject({ problem: null, room: { code: CODE } });
  },
);

test.each([
  [404, 'the player joins like any other', [null, 1]],
  [502, 'the seat is kept', [true, 0]],
])(
  'after the error %i for the chair that a gathering’s host has prepared, %s',
  async (status, _name, expected) => {
    const gathering = { nuvraCode: 'ABCDEFGH', nuvraName: 'Eid', guests: [], myGuestId: null };
    const { table, ports, sent } = testTable({ initialCode: CODE, gathering, sitNow: true });
    ports.sit = () => Promise.reject(new InvitationError('http', status));
    await table.findSeat();
    await table.sit();
    // Gives null without a problem and true with one. After 404 the chair does not exist and an
    // ordinary `join` follows. After 502 nobody knows whether the chair was taken, so no `join` is
    // sent and the problem is shown.
    const failed = table.snapshot().problem && true;
    expect([failed, sent(JOIN).length]).toEqual(expected);
    expect(table.snapshot().session?.code).toBe(CODE);
  },
);

describe('a player who comes late', () => {
  const chair = (seat: number) => ({ seat, name: 'Lubna', avatarId: 3 });

  test('asks for a chair, and plays on as its player', async () => {
    const { table, service, sent, kept } = testTable({ initialCode: CODE });
    await table.findSeat();
    const { [JOIN]: answer } = service.answers;
    // The refusal carries what the late player needs: the chairs to choose from, and the game,
    // which is noted in the seat.
    service.answers[JOIN] = refusal('already_started', { chairs: [chair(2)], game: 'tarneeb' });
    await table.join();
    const { chairs, session } = table.snapshot();
    expect([chairs, session?.game]).toEqual([[chair(2)], 'tarneeb']);

    service.answers[JOIN] = answer!;
    await table.askForChair(2);
    expect(sent(JOIN)[1].seat).toBe(2);
    // The player now appears under the id of the chair. Another player's view is normally ignored,
    // but `adoptedSeat` accepts it here because this seat has asked for a chair and the id is
    // among the players.
    service.answers[READ] = [200, viewOf({ selfId: playerId(2), revision: 6 })];
    await table.refresh();
    await flushPromises();
    expect(table.snapshot().room?.selfId).toBe(playerId(2));
    expect(kept().identity.playerId).toBe(playerId(2));
    // The wish for chair 2 is fulfilled and must not be sent again.
    expect(kept().seat).toBeUndefined();
  });

  test('has no way back to a table that has expired before they got a chair', async () => {
    const { table, service } = testTable({ initialCode: CODE });
    await table.findSeat();
    const { [JOIN]: answer } = service.answers;
    service.answers[JOIN] = refusal('already_started', { chairs: [chair(2)] });
    await table.join();
    // This accepts the request, but the chair is not theirs yet when the table expires.
    service.answers[JOIN] = answer!;
    await table.askForChair(2);
    service.answers[READ] = refusal('expired');
    await table.findSeat();
    expect([problemOf(table), canReturn(table.snapshot())]).toEqual(['expired', false]);
  });

  test('reads that the host has declined until they tap "Done"; then the link leads to a new request', async () => {
    const { opening, ports, service, keep, sent } = testTable({ initialCode: CODE });
    const late = uuidOf(9);
    const { identity } = keep({ seat: 2, identity: { ...roomSession().identity, playerId: late } });
    const declined = { seat: 2, status: 'declined' };
    const tableSeats = { standIns: [], requests: [], request: declined };
    service.answers[READ] = [200, viewOf({ selfId: late, tableSeats })];
    const open = async () => {
      const table = new OnlineTable(opening, ports);
      await table.findSeat();
      return table;
    };
    // Opened twice, because having been shown once must not use up the message. Only `forget` ends
    // it.
    await open();
    const table = await open();
    expect(table.snapshot().room?.selfId).toBe(late);
    await table.forget();

    // The service would still answer that the host has declined. The link starts afresh because
    // the device no longer has that seat, and the new request carries another token.
    const again = await open();
    expect(again.snapshot()).toMatchObject({ room: null, session: null, seatStatus: 'known' });
    await again.join();
    expect(sent(JOIN)[0].token).not.toBe(identity.token);
    expect(again.snapshot().room).not.toBeNull();
  });

  test.each([
    ['the chairs that are left', [chair(1)], 'seat_taken'],
    ['that the table is full if none is left', [], 'already_started'],
  ])('sees %s when theirs is taken', async (_, left, problem) => {
    const { table, service, keep } = testTable({ initialCode: CODE });
    keep();
    // The table cannot be read, so the chairs at the end can only come from the refusals.
    delete service.answers[READ];
    await table.findSeat();
    // The refusal for chair 2 does not say which chairs are left. The table has to ask once more
    // without a chair, and that refusal brings the list. With chair 1 left the problem remains
    // `seat_taken`; with an empty list it becomes `already_started`.
    service.answers[JOIN] = ({ body }) =>
      body.seat === undefined
        ? refusal('already_started', { chairs: left })
        : refusal('seat_taken');
    await table.askForChair(2);
    const { chairs, session } = table.snapshot();
    // The lost chair is no longer part of the seat, so a later request will not ask for it again.
    expect([problemOf(table), chairs, session?.seat]).toEqual([problem, left, undefined]);
  });
});
