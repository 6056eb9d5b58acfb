/*
 * Follows a new table from the request to the seat, with `OnlineTable` running against a service
 * whose answers are set by request. Deleting an answer plays a lost reply, `laterAnswer` one that
 * is still on its way, and `sent` lists the bodies of a request in order. A second `OnlineTable`
 * with the same ports plays the reopened screen, which knows only what the first one has stored.
 * `findSeat` comes before `create` throughout, because a table is not asked for until it is known
 * who is signed in.
 */
import { flushPromises, laterAnswer } from '@/account/test-service';
import type { Guest } from '@/contracts/guest';
import { CODE, uuidOf } from '@/rooms/seat/test-sessions';

import { OnlineTable } from './online-table';
import { offersSeat } from './parts/table-state';
import {
  ACT,
  CREATE,
  EMAIL,
  JOIN,
  LOOK_UP,
  problemOf,
  READ,
  refusal,
  seatedTable,
  testTable,
  viewOf,
} from './test-table';

describe('a new table', () => {
  test('gets the theme that its host has chosen, but only once', async () => {
    const { table, opening, ports, service, sent } = testTable({ themeId: 'silver' });
    const lobby = (selfId: string, tableThemeId?: string): [number, object] => [
      200,
      viewOf({ selfId, hostId: selfId, phase: 'lobby', tableThemeId }),
    ];
    let host = '';
    // The player's id is made up by the table itself, so the answer has to take it from the
    // request.
    service.answers[CREATE] = ({ body }) => lobby((host = body.playerId));
    // The changed lobby becomes the answer to later looks too, so the second screen below reads
    // the theme that was set last.
    service.answers[ACT] = ({ body }) => (service.answers[READ] = lobby(host, body.themeId));
    await table.findSeat();
    await table.create();
    expect(table.snapshot()).toMatchObject({ busy: false, room: { tableThemeId: 'silver' } });

    await table.act('table-theme', { themeId: 'classic' });
    // Opened with `silver` while the table already has `classic`. If the host's theme were sent at
    // each opening, a third action would follow and undo the later choice.
    const later = new OnlineTable(opening, ports);
    await later.findSeat();
    expect(later.snapshot().room).toMatchObject({ tableThemeId: 'classic' });
    expect(sent(ACT).map(({ themeId }) => themeId)).toEqual(['silver', 'classic']);
  });

  test.each([
    ['a host with the classic theme', { themeId: 'classic' }, {}],
    ['a host who plays against the computer', { themeId: 'silver' }, { solo: true }],
  ] as const)('gets no theme from %s', async (_, opening, options) => {
    const { table, service, sent } = testTable(opening);
    service.answers[CREATE] = ({ body: { playerId: selfId } }) => [
      200,
      viewOf({ selfId, hostId: selfId, phase: 'lobby', tableThemeId: undefined }),
    ];
    await table.findSeat();
    await table.create(options);
    expect(table.snapshot().room).not.toBeNull();
    expect(sent(ACT)).toEqual([]);
  });

  test('opens without its host’s theme if an older service does not know that', async () => {
    const { table, service, kept } = testTable({ themeId: 'silver' });
    service.answers[CREATE] = ({ body: { playerId: selfId } }) =>
      (service.answers[READ] = [
        200,
        viewOf({ selfId, hostId: selfId, phase: 'lobby', tableThemeId: undefined }),
      ]);
    service.answers[ACT] = refusal('invalid');
    await table.findSeat();
    await table.create();
    expect(table.snapshot()).toMatchObject({ busy: false, problem: null, room: { code: CODE } });
    // The refused theme must not stay with the kept seat as a request that still waits for its
    // answer.
    expect(kept().pending).toBeUndefined();
  });

  test('is asked for again with the same request when the answer was lost', async () => {
    const { table, service, sent, kept } = testTable();
    await table.findSeat();
    const { [CREATE]: answer } = service.answers;
    // The service has no answer from here on, so the request goes out but its result is unknown.
    // The seat has to be kept, because the service may have opened the table all the same.
    delete service.answers[CREATE];
    await table.create();
    expect(table.snapshot()).toMatchObject({ busy: false, room: null });

    service.answers[CREATE] = answer!;
    await table.findSeat();
    await table.restore();
    const [first, second] = sent(CREATE);
    // Equal in the whole body, request id and token included. With a new id the service could open
    // a second table, and with a new token the player would not be known at the first.
    expect(second).toEqual(first);
    expect(first.token).toHaveLength(72);
    expect(table.snapshot()).toMatchObject({ room: { code: CODE }, session: { code: CODE } });
    expect(kept().identity.token).toBe(first.token);
  });

  test('is asked for with the same request on a reopened screen, unless other rules were chosen', async () => {
    const { table, opening, ports, service, sent } = testTable();
    await table.findSeat();
    delete service.answers[CREATE];
    await table.create();
    // The first round leaves the rules as they were and repeats the lost request. The second one
    // chooses partners at trix, which is a different table and so needs a request id of its own.
    for (const trixPartners of [false, true]) {
      const later = new OnlineTable(opening, ports);
      await later.findSeat();
      later.editForm({ trixPartners });
      await later.create();
    }
    const [first, same, other] = sent(CREATE);
    expect(same).toEqual(first);
    expect(other.requestId).not.toBe(first.requestId);
  });

  test('is asked for again after a newer version of the app has stored an unknown option', async () => {
    const { table, opening, ports, service, storage, sent } = testTable();
    await table.findSeat();
    const { [CREATE]: answer } = service.answers;
    delete service.answers[CREATE];
    await table.create();
    // Edits the stored text as a newer version might have left it. The repeated request carries
    // the stored level 9, although this version did not choose it, while the target of 61 is not
    // passed on.
    for (const [key, text] of storage.entries)
      storage.entries.set(key, text.replace('"game":', '"level":9,"target":61,"game":'));
    service.answers[CREATE] = answer!;
    const later = new OnlineTable(opening, ports);
    await later.findSeat();
    await later.restore();
    const [first, second] = sent(CREATE);
    expect(second).toEqual({ ...first, level: 9 });
    expect(later.snapshot().room).not.toBeNull();
  });

  test.each(['expired', 'seat_recovered'] as const)(
    'is a different one if the table of the lost answer can no longer be entered (%s)',
    async (error) => {
      const { table, opening, ports, service, sent } = testTable();
      await table.findSeat();
      const { [CREATE]: answer } = service.answers;
      delete service.answers[CREATE];
      await table.create();
      const later = new OnlineTable(opening, ports);
      await later.findSeat();
      const [{ requestId }] = sent(CREATE);
      // Refuses just the request whose answer was lost and serves others as usual. A room at the
      // end therefore proves that a request with another id was sent, without the player having
      // seen the refusal. The usual answer may be a function or a fixed reply, hence the two ways
      // of giving it.
      service.answers[CREATE] = (call) => {
        if (call.body.requestId === requestId) return refusal(error);
        return typeof answer === 'function' ? answer(call) : answer!;
      };
      await later.create();
      expect(later.snapshot()).toMatchObject({ problem: null, room: { code: CODE } });
    },
  );

  test('is found again after a lost answer by a player who has signed out before', async () => {
    const { table, service, sent } = await seatedTable({}, EMAIL);
    // From here on the player is a guest. The table asked for after signing out must be found
    // among the guest's seats, not the account's.
    service.answers['GET /api/account/session'] = refusal('unauthenticated');
    await table.findSeat();
    delete service.answers[CREATE];
    await table.create();
    await table.findSeat();
    expect(table.snapshot().session?.requestId).toBe(sent(CREATE)[0].requestId);
  });

  test('is not asked for before it is known who is signed in', async () => {
    const { table, service, sent } = testTable();
    // This refusal says nothing about who is signed in, unlike `unauthenticated`. A seat taken now
    // could end up with the wrong person, so `create` sends nothing.
    service.answers['GET /api/account/session'] = refusal('rate_limited');
    await table.findSeat();
    await table.create();
    expect(sent(CREATE)).toEqual([]);
  });

  test('is not asked for if the seat could not be saved on the device', async () => {
    const { table, storage, sent } = testTable();
    await table.findSeat();
    // Saving comes before asking. If the request went out first, a lost answer would leave a table
    // whose token nobody has.
    storage.failure = new Error('full');
    await table.create();
    expect(problemOf(table)).toBe('storage');
    expect(table.snapshot().session).toBeNull();
    expect(sent(CREATE)).toEqual([]);
  });

  test('against the computer is opened even if the app was in the background meanwhile', async () => {
    const { table, service, sent } = testTable({ solo: true });
    await table.findSeat();
    const { [CREATE]: answer } = service.answers;
    service.answers[CREATE] = laterAnswer().answer;
    // Not awaited, as its answer never comes. The request is left hanging when the app goes to the
    // background, and coming back has to send it again.
    void table.create({ solo: true });
    await flushPromises();
    table.setVisible(false);
    // Set while the app is hidden, so that the repeated request is the one that gets it.
    service.answers[CREATE] = answer!;
    table.setVisible(true);
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ room: { code: CODE }, session: { solo: true } });
    const [first, second] = sent(CREATE);
    expect(second).toEqual(first);
    expect(first.partners).toBe(true);
  });

  test.each([
    ['trix', { partners: true }],
    ['who', { level: 3 }],
    ['domino', { dominoRules: 'levantine' }],
  ] as const)('of a gathering has the rules that were chosen there (%s)', async (game, options) => {
    const evening = { nuvraCode: 'ABCDEFGH', nuvraName: 'Eid', guests: [], myGuestId: null };
    // The rules come with the gathering and nothing is passed to `create`, so a match below means
    // that they were taken from there. The request also goes to the gathering's own address
    // instead of the usual one for a new table.
    const gathering = { ...evening, ...options };
    const { table, sent } = testTable({ initialGame: game, gathering });
    await table.findSeat();
    await table.create();
    expect(sent('POST /api/nuvra/ABCDEFGH/games')).toMatchObject([{ game, ...options }]);
  });

  test('with another face there leaves the profile its own name', async () => {
    const onIdentity = jest.fn();
    const couple = { id: uuidOf(9), name: 'Salma & Omar', avatarId: 5, status: 'coming' };
    const guests = [couple as Guest];
    const gathering = { nuvraCode: 'ABCDEFGH', nuvraName: 'Eid', guests, myGuestId: couple.id };
    const { table, service } = testTable({ gathering, onIdentity });
    service.answers['POST /api/nuvra/ABCDEFGH/games'] = service.answers[CREATE]!;
    await table.findSeat();
    table.editForm({ avatarId: 20, changedHere: true });
    await table.create();
    // Two people share one entry on the guest list. At the table they sit under its name, but the
    // profile is told `Salma` with the new face 20; otherwise the couple's name would replace the
    // player's own.
    expect(table.snapshot().session?.identity.name).toBe('Salma & Omar');
    expect(onIdentity).toHaveBeenCalledWith({ name: 'Salma', avatarId: 20, changedHere: true });
  });

  test('against the computer can be opened at once if the earlier one has expired', async () => {
    const { table, service, keep } = testTable({ solo: true });
    keep({ solo: true });
    // An expired table would normally be shown as a problem. One against the computer is let go
    // silently, and the seat with it, so the player can start the next one without a message in
    // between.
    service.answers[READ] = refusal('expired');
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'known', session: null, problem: null });
  });
});

describe('a gathering’s table that the host left before the service answered', () => {
  const OPEN = 'POST /api/nuvra/ABCDEFGH/games';
  const gathering = { nuvraCode: 'ABCDEFGH', nuvraName: 'Eid', guests: [], myGuestId: null };

  /** Leaves the first screen too early, and opens a second one by the table's code. */
  async function leaveEarly(account?: string) {
    const { table, opening, ports, service, sent, kept } = testTable({ gathering }, account);
    service.answers[OPEN] = laterAnswer().answer;
    await table.findSeat();
    void table.create();
    await flushPromises();
    table.close();
    const [{ playerId, token }] = sent(OPEN);
    const seated = viewOf({ selfId: playerId });
    // Opens the table just for the token of the first request. Entering it thus proves that the
    // kept seat was tried, and not a new one.
    service.answers[READ] = ({ headers }) =>
      headers['x-player-token'] === token ? [200, seated] : refusal('unauthorized');
    // The account knows of the seat as well, which is what tempts the screen to offer it as one
    // from another device.
    service.answers[LOOK_UP] = [200, { seat: { playerId, name: 'Salma', avatarId: 1 } }];
    const later = new OnlineTable({ ...opening, initialCode: CODE }, ports);
    return { later, playerId, service, sent, kept };
  }

  test.each([undefined, EMAIL])('is entered with the same seat (account: %s)', async (account) => {
    const { later, playerId, kept } = await leaveEarly(account);
    await later.findSeat();
    expect(later.snapshot()).toMatchObject({ room: { selfId: playerId }, accountSeat: null });
    // The kept seat has gained the code, so the next screen needs no trial.
    expect(kept()).toMatchObject({ code: CODE, identity: { playerId } });
  });

  test('is not entered while the host is typing a name, but then with the same seat', async () => {
    const { later, playerId, sent } = await leaveEarly(EMAIL);
    // Going in at once would throw away what is being typed. The seat is held back until `join`,
    // which then uses its player id with the typed name.
    later.editForm({ name: 'Sal', changedHere: true });
    await later.findSeat();
    expect(later.snapshot()).toMatchObject({ room: null, form: { name: 'Sal' } });
    expect(offersSeat(later.snapshot())).toBe(false);
    await later.join();
    expect(sent(JOIN)).toEqual([expect.objectContaining({ playerId, name: 'Sal' })]);
  });

  test('does not lead to a seat at another table', async () => {
    const { later, service, sent } = await leaveEarly();
    // The kept request belongs to some other table. Its seat must not be used here, so joining
    // makes a new player.
    service.answers[READ] = refusal('unauthorized');
    await later.findSeat();
    expect(later.snapshot()).toMatchObject({ room: null, session: null, seatStatus: 'known' });
    await later.join();
    expect(sent(JOIN)[0].playerId).not.toBe(sent(OPEN)[0].playerId);
  });

  test('is looked for again after a failure, rather than offered as the seat of another phone', async () => {
    const { later, service } = await leaveEarly(EMAIL);
    const { [READ]: answer } = service.answers;
    delete service.answers[READ];
    await later.findSeat();
    // Without an answer from the table it is not known whose seat the account has. Offering to
    // take it over would treat this device's own seat as a stranger's.
    expect(offersSeat(later.snapshot())).toBe(false);
    service.answers[READ] = answer!;
    later.retrySearch();
    // `retrySearch` is not awaited here, so the search has to be given time to finish.
    await flushPromises();
    expect(later.snapshot().room).not.toBeNull();
  });
});

test('`playAgain` opens another table against the computer', async () => {
  const { table, sent } = testTable({ solo: true });
  await table.findSeat();
  await table.create({ solo: true });
  await table.playAgain();
  const [first, second] = sent(CREATE);
  // Unlike a repeated request, this one must have a new id, or the service could answer with the
  // table that was just played.
  expect(second.requestId).not.toBe(first.requestId);
  expect(table.snapshot().session?.identity.playerId).toBe(second.playerId);
});
