import { InvitationError } from '@/account/gatherings/invitation-error';
import { flushPromises, laterAnswer } from '@/account/test-service';
import type { Guest } from '@/contracts/guest';
import { playerId } from '@/contracts/table/test-views';
import { CODE, roomSession, uuidOf } from '@/rooms/seat/test-sessions';

import { OnlineTable } from './online-table';
import { canReturn, offersSeat } from './table-state';
import {
  ACT,
  BIND,
  CREATE,
  DEVICE,
  JOIN,
  LOOK_UP,
  READ,
  refusal,
  testTable,
  viewOf,
} from './test-table';

const email = 'salma@example.com';

const problemOf = (table: OnlineTable) => {
  const { problem } = table.snapshot();
  return problem && (problem.error as Error).message;
};

async function seated(...options: Parameters<typeof testTable>) {
  const world = testTable(...options);
  const seat = world.keep();
  await world.table.findSeat();
  return { ...world, seat };
}

describe('a new table', () => {
  test('gets the theme that its host has chosen, but only once', async () => {
    const { table, opening, ports, service, sent } = testTable({ themeId: 'silver' });
    const lobby = (selfId: string, tableThemeId?: string): [number, object] => [
      200,
      viewOf({ selfId, hostId: selfId, phase: 'lobby', tableThemeId }),
    ];
    let host = '';
    service.answers[CREATE] = ({ body }) => lobby((host = body.playerId));
    service.answers[ACT] = ({ body }) => (service.answers[READ] = lobby(host, body.themeId));
    await table.findSeat();
    await table.create();
    expect(table.snapshot()).toMatchObject({ busy: false, room: { tableThemeId: 'silver' } });

    await table.act('table-theme', { themeId: 'classic' });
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
    expect(kept().pending).toBeUndefined();
  });

  test('is asked for again with the same request when the answer was lost', async () => {
    const { table, service, sent, kept } = testTable();
    await table.findSeat();
    const { [CREATE]: answer } = service.answers;
    delete service.answers[CREATE];
    await table.create();
    expect(table.snapshot()).toMatchObject({ busy: false, room: null });

    service.answers[CREATE] = answer!;
    await table.findSeat();
    await table.restore();
    const [first, second] = sent(CREATE);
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
      service.answers[CREATE] = (call) => {
        if (call.body.requestId === requestId) return refusal(error);
        return typeof answer === 'function' ? answer(call) : answer!;
      };
      await later.create();
      expect(later.snapshot()).toMatchObject({ problem: null, room: { code: CODE } });
    },
  );

  test('is found again after a lost answer by a player who has signed out before', async () => {
    const { table, service, sent } = await seated({}, email);
    service.answers['GET /api/account/session'] = refusal('unauthenticated');
    await table.findSeat();
    delete service.answers[CREATE];
    await table.create();
    await table.findSeat();
    expect(table.snapshot().session?.requestId).toBe(sent(CREATE)[0].requestId);
  });

  test('is not asked for before it is known who is signed in', async () => {
    const { table, service, sent } = testTable();
    service.answers['GET /api/account/session'] = refusal('rate_limited');
    await table.findSeat();
    await table.create();
    expect(sent(CREATE)).toEqual([]);
  });

  test('is not asked for if the seat could not be saved on the device', async () => {
    const { table, storage, sent } = testTable();
    await table.findSeat();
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
    void table.create({ solo: true });
    await flushPromises();
    table.setVisible(false);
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
    expect(table.snapshot().session?.identity.name).toBe('Salma & Omar');
    expect(onIdentity).toHaveBeenCalledWith({ name: 'Salma', avatarId: 20, changedHere: true });
  });

  test('against the computer can be opened at once if the earlier one has expired', async () => {
    const { table, service, keep } = testTable({ solo: true });
    keep({ solo: true });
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
    service.answers[READ] = ({ headers }) =>
      headers['x-player-token'] === token ? [200, seated] : refusal('unauthorized');
    service.answers[LOOK_UP] = [200, { seat: { playerId, name: 'Salma', avatarId: 1 } }];
    const later = new OnlineTable({ ...opening, initialCode: CODE }, ports);
    return { later, playerId, service, sent, kept };
  }

  test.each([undefined, email])('is entered with the same seat (account: %s)', async (account) => {
    const { later, playerId, kept } = await leaveEarly(account);
    await later.findSeat();
    expect(later.snapshot()).toMatchObject({ room: { selfId: playerId }, accountSeat: null });
    expect(kept()).toMatchObject({ code: CODE, identity: { playerId } });
  });

  test('is not entered while the host is typing a name, but then with the same seat', async () => {
    const { later, playerId, sent } = await leaveEarly(email);
    later.editForm({ name: 'Sal', changedHere: true });
    await later.findSeat();
    expect(later.snapshot()).toMatchObject({ room: null, form: { name: 'Sal' } });
    expect(offersSeat(later.snapshot())).toBe(false);
    await later.join();
    expect(sent(JOIN)).toEqual([expect.objectContaining({ playerId, name: 'Sal' })]);
  });

  test('does not lead to a seat at another table', async () => {
    const { later, service, sent } = await leaveEarly();
    service.answers[READ] = refusal('unauthorized');
    await later.findSeat();
    expect(later.snapshot()).toMatchObject({ room: null, session: null, seatStatus: 'known' });
    await later.join();
    expect(sent(JOIN)[0].playerId).not.toBe(sent(OPEN)[0].playerId);
  });

  test('is looked for again after a failure, rather than offered as the seat of another phone', async () => {
    const { later, service } = await leaveEarly(email);
    const { [READ]: answer } = service.answers;
    delete service.answers[READ];
    await later.findSeat();
    expect(offersSeat(later.snapshot())).toBe(false);
    service.answers[READ] = answer!;
    later.retrySearch();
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
  expect(second.requestId).not.toBe(first.requestId);
  expect(table.snapshot().session?.identity.playerId).toBe(second.playerId);
});

describe('a move', () => {
  test('without an answer is saved, and sent again before any other', async () => {
    const { table, service, sent, kept } = await seated();
    delete service.answers[ACT];
    await table.act('trix-play', { cardId: 'trix-h9' });
    expect(kept().pending).toMatchObject({ type: 'trix-play', cardId: 'trix-h9', revision: 5 });

    service.answers[ACT] = [200, viewOf({ revision: 7 })];
    await table.act('trix-pass');
    const [first, second] = sent(ACT);
    expect(second).toEqual(first);
    expect(kept().pending).toBeUndefined();
    expect(table.snapshot().room?.revision).toBe(7);
  });

  test('without an answer is sent again by itself once the table can be read', async () => {
    const { table, service, sent, kept } = await seated();
    delete service.answers[ACT];
    await table.act('trix-play', { cardId: 'trix-h9' });
    service.answers[ACT] = [200, viewOf({ revision: 7 })];
    await table.refresh();
    await flushPromises();
    const [first, second] = sent(ACT);
    expect(second).toEqual(first);
    expect(kept().pending).toBeUndefined();
    expect(table.snapshot().room?.revision).toBe(7);
  });

  test('without an answer is sent again when the app returns to the foreground, and its refusal shown', async () => {
    const { table, service, kept } = await seated();
    delete service.answers[ACT];
    await table.act('trix-play', { cardId: 'trix-h9' });
    table.setVisible(false);
    service.answers[ACT] = refusal('stale_revision');
    service.answers[READ] = [200, viewOf({ revision: 9 })];
    table.setVisible(true);
    await flushPromises();
    expect(kept().pending).toBeUndefined();
    expect([problemOf(table), table.snapshot().room?.revision]).toEqual(['stale_revision', 9]);
  });

  test('does nothing after `close`, until `findSeat`', async () => {
    const { table, seat, sent, kept } = await seated();
    table.close();
    const before = table.snapshot();
    expect(await table.act('trix-play', { cardId: 'trix-h9' })).toBe(false);
    expect(table.snapshot()).toEqual(before);
    expect([kept(), sent(ACT)]).toEqual([seat, []]);

    await table.findSeat();
    expect(await table.act('trix-play', { cardId: 'trix-h9' })).toBe(true);
  });

  test('that gives the chair back is repeated even if a party game has begun, and ends the stay', async () => {
    const { table, service } = await seated();
    service.answers[READ] = [200, viewOf({ phase: 'lobby', revision: 6 })];
    await table.refresh();
    delete service.answers[ACT];
    await table.leave();
    const begun = [200, viewOf({ game: 'chain', phase: 'voting', revision: 7 })] as const;
    service.answers[ACT] = service.answers[READ] = [...begun];
    await table.refresh();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ session: null, room: null, notice: 'left' });
  });

  test('that gives the chair back ends the stay even if its answer was lost', async () => {
    const { table, service } = await seated();
    service.answers[READ] = [200, viewOf({ phase: 'lobby', revision: 6 })];
    await table.refresh();
    delete service.answers[ACT];
    await table.leave();
    service.answers[ACT] = refusal('unauthorized', { reason: 'left' });
    await table.refresh();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ session: null, room: null, notice: 'left' });
  });

  test('is answered with the new table, so the phone does not read that as well', async () => {
    const { table, service, sent } = await seated();
    const { answer, give } = laterAnswer();
    service.answers[ACT] = answer;
    const reads = sent(READ).length;
    const move = table.act('trix-pass');
    await flushPromises();
    const heard = table.refresh();
    give([200, viewOf({ revision: 6 })]);
    expect(await heard).toBe(6);
    await move;
    expect(sent(READ)).toHaveLength(reads);
  });

  test('refused because the host removed the player leaves no table to read', async () => {
    const { table, service } = await seated();
    const { answer, give } = laterAnswer();
    service.answers[ACT] = answer;
    const move = table.act('trix-pass');
    await flushPromises();
    const heard = table.refresh();
    give(refusal('unauthorized', { reason: 'removed' }));
    expect(await heard).toBe(5);
    await move;
    expect(table.snapshot()).toMatchObject({ session: null, room: null });
  });

  test('that the service refuses is dropped, and the table is read again', async () => {
    const { table, service, kept } = await seated();
    service.answers[ACT] = refusal('stale_revision');
    service.answers[READ] = [200, viewOf({ revision: 9 })];
    await table.act('trix-pass');
    expect(kept().pending).toBeUndefined();
    expect(table.snapshot().room?.revision).toBe(9);
    expect(problemOf(table)).toBe('stale_revision');
  });

  test('that came too late leaves its error on screen until the player’s next turn', async () => {
    const { table, service } = await seated();
    const turn = async (seat: number, revision: number) => {
      service.answers[READ] = [200, viewOf({ revision, trix: { ...viewOf().trix, turn: seat } })];
      await table.refresh();
    };
    service.answers[ACT] = refusal('stale_revision');
    await table.act('trix-pass');
    const { selfSeat } = viewOf().trix!;
    await turn(selfSeat + 1, 6);
    expect(problemOf(table)).toBe('stale_revision');
    await turn(selfSeat, 7);
    expect(table.snapshot().problem).toBeNull();
  });

  test('that came too late in the lobby leaves no error in the game', async () => {
    const { table, service } = await seated();
    const lobby = { phase: 'lobby', trix: undefined };
    service.answers[READ] = [200, viewOf({ ...lobby, revision: 6 })];
    await table.refresh();
    service.answers[ACT] = refusal('stale_revision');
    await table.act('seat-move', { seat: 1 });
    expect(problemOf(table)).toBe('stale_revision');
    service.answers[READ] = [200, viewOf({ revision: 7 })];
    await table.refresh();
    expect(table.snapshot().problem).toBeNull();

    service.answers[READ] = [200, viewOf({ ...lobby, revision: 8 })];
    await table.refresh();
    // Here, the phone hears only by the refusal that the game has begun.
    service.answers[READ] = [200, viewOf({ revision: 9 })];
    await table.act('seat-move', { seat: 1 });
    expect(table.snapshot().problem).toBeNull();
  });

  test('is sent once: a second tap meanwhile is ignored', async () => {
    const { table, sent } = await seated();
    const first = table.act('trix-pass');
    expect(await table.act('trix-pass')).toBe(false);
    expect(await first).toBe(true);
    expect(sent(ACT)).toHaveLength(1);
  });

  test('and the binding of the seat to the account do not undo each other’s changes', async () => {
    const { table, service, kept } = await seated({}, email);
    const claim = laterAnswer();
    service.answers[BIND] = claim.answer;
    delete service.answers[ACT];
    table.claimSeat();
    await table.act('trix-pass');
    claim.give([200, viewOf()]);
    await flushPromises();
    expect(kept()).toMatchObject({ accountBound: true, pending: { type: 'trix-pass' } });
  });
});

test('nothing is drawn anew for an answer in which only the service’s time differs', async () => {
  const { table, service } = await seated();
  const { room } = table.snapshot();
  const changes: unknown[] = [];
  table.subscribe(() => changes.push(table.snapshot()));
  const botTurn = { ...room!.botTurn!, serverNow: room!.botTurn!.serverNow + 2_000 };
  service.answers[READ] = [200, viewOf({ botTurn })];
  await table.refresh();
  table.onLiveStatus('live');
  expect(changes).toEqual([]);
  service.answers[READ] = [200, viewOf({ botTurn, submitted: true })];
  await table.refresh();
  expect(table.snapshot().room).toMatchObject({ submitted: true, botTurn });
});

test('neither an older view nor another player’s is shown', async () => {
  const { table, service } = await seated();
  for (const view of [{ revision: 4 }, { revision: 8, selfId: playerId(1) }]) {
    service.answers[READ] = [200, viewOf(view)];
    await table.refresh();
    expect(table.snapshot().room?.revision).toBe(5);
  }
});

test('a player whom the host removed while they were leaving has left the table', async () => {
  const { table, service, forgotten } = await seated();
  service.answers[ACT] = refusal('unauthorized', { reason: 'removed' });
  await table.leave();
  expect(table.snapshot()).toMatchObject({ session: null, room: null, notice: 'left' });
  expect(forgotten).toEqual([CODE]);
});

test('a player who returns to the table while the seat is still being given up keeps the table on screen', async () => {
  const { table, storage } = await seated({ initialCode: CODE });
  const write = storage.set.bind(storage);
  let goOn = () => {};
  const slow = new Promise<void>((resolve) => (goOn = resolve));
  storage.set = async (key, text) => {
    if (key.endsWith('.used')) await slow;
    return write(key, text);
  };
  const forgetting = table.forget();
  await flushPromises();
  await table.findSeat();
  expect(table.snapshot().room?.code).toBe(CODE);
  goOn();
  expect(await forgetting).toBe(false);
  expect(table.snapshot().room?.code).toBe(CODE);
});

describe('another person', () => {
  test('who signs in does not see the answer to the previous player’s move', async () => {
    const { table, service, kept } = await seated();
    const { answer, give } = laterAnswer();
    service.answers[ACT] = answer;
    const move = table.act('trix-pass');
    await flushPromises();
    service.answers['GET /api/account/session'] = [200, { email }];
    await table.findSeat();
    give([200, viewOf({ revision: 99 })]);
    expect(await move).toBe(false);
    const { room, session, busy, problem, scope } = table.snapshot();
    expect([room, session, busy, problem, scope]).toEqual([null, null, false, null, email]);
    expect(kept().pending).toBeDefined();
  });

  test('who sees the app in the background sees no cards', async () => {
    const { table } = await seated();
    table.setVisible(false);
    expect(table.snapshot().room).toBeNull();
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
    table.setVisible(false);
    table.setVisible(true);
    await flushPromises();
    expect(table.snapshot().form).toMatchObject(typed);
  });

  test('is not suggested to another user who signs in', async () => {
    const { table, service } = testTable();
    await table.findSeat();
    table.editForm(typed);
    service.answers['GET /api/account/session'] = [200, { email }];
    await table.findSeat();
    expect(table.snapshot().form).toMatchObject({ name: 'Salma', changedHere: false });
  });

  test('stays when a newcomer signs up on the page, unless their account has a name', async () => {
    const profile = { name: '', avatar: 0, ring: '#3DE0B0' };
    const { table, opening, service } = testTable({ profile });
    await table.findSeat();
    table.editForm(typed);
    service.answers['GET /api/account/session'] = [200, { email }];
    await table.findSeat();
    await table.findSeat();
    expect(table.snapshot().form).toMatchObject({ name: 'Rana', avatarId: 9 });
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
    expect(second).toEqual({ ...first, name: 'Rana', avatarId: 9 });
    expect(table.snapshot().room?.code).toBe(CODE);
  });
});

describe('the way back', () => {
  test('is not offered to a player who never had a seat at the table', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE });
    keep();
    delete service.answers[READ];
    await table.findSeat();
    service.answers[READ] = refusal('unauthorized');
    table.retrySearch();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'known', session: null, problem: null });
  });

  test.each([
    ['expired', false],
    ['not_found', false],
    ['seat_taken', false],
    ['name_taken', false],
    ['unavailable', true],
  ] as const)(
    'is offered after a failed request to join only if the player may have got the seat (%s)',
    async (error, isOffered) => {
      const { table, opening, ports, service } = testTable({ initialCode: CODE });
      await table.findSeat();
      service.answers[JOIN] = refusal(error);
      await table.join();
      expect([problemOf(table), canReturn(table.snapshot())]).toEqual([error, isOffered]);

      service.answers[READ] = refusal('expired');
      const later = new OnlineTable(opening, ports);
      await later.findSeat();
      expect([problemOf(later), canReturn(later.snapshot())]).toEqual(['expired', false]);
    },
  );

  test('stays on the page of a table that has expired for a player who sat there', async () => {
    const { table, service } = testTable({ initialCode: CODE });
    await table.findSeat();
    await table.join();
    service.answers[READ] = refusal('expired');
    await table.findSeat();
    expect([problemOf(table), canReturn(table.snapshot())]).toEqual(['expired', true]);
  });

  test('to a table that has expired brings its error only once', async () => {
    const { table, service, forgotten } = await seated();
    service.answers[READ] = refusal('expired');
    await table.findSeat();
    expect([problemOf(table), table.snapshot().session]).toEqual(['expired', null]);
    expect(forgotten).toContain(CODE);
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'known', problem: null });
  });

  test('to a table that has expired is forgotten, even if the player was there long ago', async () => {
    const { table, ports, service, storage, keep, forgotten } = testTable();
    keep();
    storage.entries.delete('room.v2.used');
    const remembered = { code: CODE, game: 'trix', phase: 'voting', myTurn: false, seated: true };
    ports.tables = () => [{ ...remembered, game: 'trix', at: 0, scope: null }];
    service.answers[READ] = refusal('expired');
    await table.findSeat();
    expect([table.snapshot().seatStatus, forgotten]).toEqual(['known', [CODE]]);
  });

  test('after a lost answer does not lead to a game that is over by then', async () => {
    const { table, service, keep } = testTable({ solo: true });
    keep({ solo: true });
    delete service.answers[READ];
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'away', session: { code: CODE } });
    service.answers[READ] = [200, viewOf({ phase: 'finished' })];
    table.retrySearch();
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'known', session: null, wayBack: null });
  });

  test('after a lost answer does not offer the seat of a game that is over by then', async () => {
    const { table, service, keep } = testTable({}, email);
    keep({ accountBound: true });
    const { playerId: id, name, avatarId } = roomSession().identity;
    service.answers[LOOK_UP] = [200, { seat: { playerId: id, name, avatarId } }];
    delete service.answers[READ];
    await table.findSeat();
    service.answers[READ] = [200, viewOf({ phase: 'finished' })];
    table.retrySearch();
    await flushPromises();
    expect(offersSeat(table.snapshot())).toBe(false);
    expect(canReturn(table.snapshot())).toBe(false);
  });

  test('works on a slow connection, however often it is tapped', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE });
    keep();
    delete service.answers[READ];
    await table.findSeat();
    const slow = laterAnswer();
    service.answers[READ] = slow.answer;
    void table.restore();
    await flushPromises();
    void table.restore();
    await flushPromises();
    delete service.answers[READ];
    void table.restore();
    slow.give([200, viewOf()]);
    await flushPromises();
    expect(table.snapshot().room?.code).toBe(CODE);
  });

  test('leads a host to a table that could not be read at first', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE });
    keep({ kind: 'create' });
    delete service.answers[READ];
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ seatStatus: 'away', room: null });
    service.answers[READ] = [200, viewOf()];
    await table.restore();
    expect(table.snapshot().room?.code).toBe(CODE);
  });

  test.each([
    ['keeps the seat that the service may still know', 'unavailable', true],
    ['takes a new seat if the old one is gone', 'unauthorized', false],
  ] as const)('joining by code %s', async (_name, error, same) => {
    const { table, service, keep, sent } = testTable({ initialCode: CODE });
    const { identity } = keep();
    service.answers[READ] = refusal(error);
    await table.findSeat();
    await table.join();
    expect(sent(JOIN)[0].token === identity.token).toBe(same);
    // The form suggests the name of the saved seat or, once that is gone, the profile's.
    expect(sent(JOIN)[0].name).toBe(same ? identity.name : 'Salma');
  });
});

test('a host whose last request has closed the table is not asked to send it again', async () => {
  const { table, service, kept } = await seated();
  delete service.answers[ACT];
  await table.act('close');
  expect(table.snapshot().session?.pending?.type).toBe('close');
  service.answers[READ] = [200, viewOf({ phase: 'closed', revision: 6 })];
  await table.refresh();
  await flushPromises();
  expect(table.snapshot()).toMatchObject({ room: { phase: 'closed' }, problem: null });
  expect(kept().pending).toBeUndefined();
});

test('two windows side by side share one seat at a table, until it is given up', async () => {
  const { table, opening, ports, sent, kept, service } = testTable({ initialCode: CODE });
  const other = new OnlineTable(opening, ports);
  await Promise.all([table.findSeat(), other.findSeat()]);
  await table.join();
  const seat = kept();
  service.answers[READ] = [200, viewOf({ selfId: seat.identity.playerId })];
  await other.join();
  expect(problemOf(other)).toBeNull();
  expect(other.snapshot().room?.selfId).toBe(seat.identity.playerId);
  expect([kept(), sent(JOIN).length]).toEqual([seat, 1]);

  service.answers[READ] = [403, { error: 'unauthorized', reason: 'left' }];
  const later = new OnlineTable(opening, ports);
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
    const openTile = () => new OnlineTable({ ...opening, initialCode: undefined }, ports);
    await table.findSeat();
    const [chair, glance] = [laterAnswer(), laterAnswer()];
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
    await table.act('seat-return');
    const told = service.calls.filter(({ headers }) => headers['x-device-id']);
    expect(told).toMatchObject([{ to: request, headers: { 'x-device-id': DEVICE } }]);

    ports.deviceId = () => Promise.reject(new InvitationError('storage'));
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
    service.answers[JOIN] = refusal('already_started', { chairs: [chair(2)], game: 'tarneeb' });
    await table.join();
    const { chairs, session } = table.snapshot();
    expect([chairs, session?.game]).toEqual([[chair(2)], 'tarneeb']);

    service.answers[JOIN] = answer!;
    await table.askForChair(2);
    expect(sent(JOIN)[1].seat).toBe(2);
    service.answers[READ] = [200, viewOf({ selfId: playerId(2), revision: 6 })];
    await table.refresh();
    await flushPromises();
    expect(table.snapshot().room?.selfId).toBe(playerId(2));
    expect(kept().identity.playerId).toBe(playerId(2));
    expect(kept().seat).toBeUndefined();
  });

  test('has no way back to a table that has expired before they got a chair', async () => {
    const { table, service } = testTable({ initialCode: CODE });
    await table.findSeat();
    const { [JOIN]: answer } = service.answers;
    service.answers[JOIN] = refusal('already_started', { chairs: [chair(2)] });
    await table.join();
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
    await open();
    const table = await open();
    expect(table.snapshot().room?.selfId).toBe(late);
    await table.forget();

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
    delete service.answers[READ];
    await table.findSeat();
    service.answers[JOIN] = ({ body }) =>
      body.seat === undefined
        ? refusal('already_started', { chairs: left })
        : refusal('seat_taken');
    await table.askForChair(2);
    const { chairs, session } = table.snapshot();
    expect([problemOf(table), chairs, session?.seat]).toEqual([problem, left, undefined]);
  });
});

describe('the seat of the account', () => {
  const seat = { playerId: playerId(0), name: 'Salma', avatarId: 1 };

  test('is taken over with a secret that was saved before it was sent', async () => {
    const { table, service, sent, kept } = testTable({ initialCode: CODE }, email);
    service.answers[LOOK_UP] = [200, { seat }];
    delete service.answers[BIND];
    await table.findSeat();
    expect(table.snapshot().accountSeat).toEqual(seat);
    await table.recover();
    expect(kept()).toMatchObject({ recovery: {}, identity: seat });

    service.answers[BIND] = [200, viewOf()];
    await table.findSeat();
    await table.recover();
    const [first, second] = sent(BIND);
    expect(second).toEqual(first);
    expect(kept()).toMatchObject({ identity: { token: first.token }, accountBound: true });
    expect(kept().recovery).toBeUndefined();
    expect(table.snapshot().room?.code).toBe(CODE);
  });

  test('is not offered to the phone that has it, if only the table cannot be read', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE }, email);
    keep({ accountBound: true });
    service.answers[LOOK_UP] = [200, { seat }];
    delete service.answers[READ];
    await table.findSeat();
    expect(offersSeat(table.snapshot())).toBe(false);
    service.answers[READ] = refusal('seat_recovered');
    await table.restore();
    expect(offersSeat(table.snapshot())).toBe(true);
  });

  test('that was given up on another device is no longer offered', async () => {
    const { table, service } = testTable({ initialCode: CODE }, email);
    service.answers[LOOK_UP] = [200, { seat }];
    await table.findSeat();
    service.answers[BIND] = refusal('unauthorized');
    await table.recover();
    expect(offersSeat(table.snapshot())).toBe(false);
    expect(table.snapshot()).toMatchObject({ session: null, accountSeat: null });
    service.answers[LOOK_UP] = [200, { seat: null }];
    await table.join();
    expect(table.snapshot()).toMatchObject({ problem: null, room: { code: CODE } });
  });

  test('that another device has taken over is offered back, and the unanswered move is dropped', async () => {
    const { table, service, kept } = await seated({}, email);
    service.answers[LOOK_UP] = [200, { seat }];
    service.answers[ACT] = refusal('seat_recovered');
    await table.act('trix-pass');
    expect(table.snapshot()).toMatchObject({ room: null, accountSeat: seat });
    expect(kept().pending).toBeUndefined();
  });

  test('that another device took over while this one was offline is not shown as an offline table', async () => {
    const { table, service } = await seated({}, email);
    service.answers[LOOK_UP] = [200, { seat }];
    service.answers[READ] = refusal('seat_recovered');
    table.onLiveStatus('offline');
    await table.refresh().catch((error) => table.onLiveStatus('terminal', error));
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ room: null, accountSeat: seat, notice: null });
  });

  test('is no longer offered once the session of that account is over', async () => {
    const { table, service, keep } = testTable({ initialCode: CODE }, email);
    keep({ accountBound: true });
    service.answers[LOOK_UP] = [200, { seat }];
    await table.findSeat();
    service.answers[READ] = refusal('unauthenticated');
    await table.refresh().catch((error) => table.onLiveStatus('terminal', error));
    await flushPromises();
    expect(table.snapshot()).toMatchObject({ room: null, accountSeat: null });
  });

  test('stays when the player types the code of another table, which has expired', async () => {
    const { table, opening, ports, service, keep, forgotten } = testTable({}, email);
    keep({ accountBound: true });
    service.answers[LOOK_UP] = [200, { seat }];
    service.answers[READ] = refusal('seat_recovered');
    await table.findSeat();
    const other = 'F0F0F0F0F0F0';
    service.answers[`GET /api/play/rooms/${other}/account`] = refusal('expired');
    service.answers[`POST /api/play/rooms/${other}`] = refusal('expired');
    table.editForm({ code: other });
    await table.join();
    expect([problemOf(table), forgotten.includes(CODE)]).toEqual(['expired', false]);

    const later = new OnlineTable(opening, ports);
    await later.findSeat();
    expect(later.snapshot().accountSeat).toEqual(seat);
  });

  test('stays as it was on this phone if it has moved to other phones too often', async () => {
    const { table, service, keep, kept } = testTable({ initialCode: CODE }, email);
    const before = keep({ accountBound: true });
    service.answers[LOOK_UP] = [200, { seat }];
    service.answers[BIND] = refusal('recovery_limit');
    delete service.answers[READ];
    await table.findSeat();
    await table.recover();
    expect(kept()).toEqual(before);
    expect(problemOf(table)).toBe('recovery_limit');
    expect(canReturn(table.snapshot())).toBe(false);
  });

  test('may be one that was taken before the sign-in', async () => {
    const { table, storage, kept } = testTable({ initialCode: CODE }, email);
    const { identity } = roomSession();
    const legacy = roomSession({ identity: { ...identity, token: uuidOf(8) + uuidOf(9) } });
    storage.entries.set(`room.v2.room.${CODE}`, JSON.stringify(legacy));
    await table.findSeat();
    expect(table.snapshot()).toMatchObject({ legacySeat: legacy, session: null });
    await table.claimLegacy();
    expect(kept()).toEqual({ ...legacy, accountBound: true });
    expect(table.snapshot()).toMatchObject({ legacySeat: null, room: { code: CODE } });
  });

  test.each([
    ['unavailable', true],
    ['seat_claimed', false],
  ] as const)(
    'from before the sign-in is still offered after a failed claim (%s): %s',
    async (error, isOffered) => {
      const { table, service, storage } = testTable({ initialCode: CODE }, email);
      storage.entries.set(`room.v2.room.${CODE}`, JSON.stringify(roomSession()));
      delete service.answers[READ];
      await table.findSeat();
      service.answers[BIND] = refusal(error);
      await table.claimLegacy();
      expect([problemOf(table), offersSeat(table.snapshot())]).toEqual([error, isOffered]);
    },
  );
});
