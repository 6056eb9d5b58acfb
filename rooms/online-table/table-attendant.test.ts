/*
 * Runs a table together with its attendant on a faked clock and checks what happens without a tap:
 * reading again, saving the result, filling a solo table, and taking or retaking a seat.
 * `attended` builds the world with realtime switched off, so changes made by others reach the
 * table by reading. Its `start` attaches the attendant before the first look for a seat and
 * returns the function that detaches it, which the tests call at the end. In between, a test
 * changes the scripted answers, moves the clock, and looks at the snapshot or at the requests
 * sent. Removing an answer plays a lost connection.
 */
import { InvitationError } from '@/account/invitation-error';
import type { RoomView } from '@/contracts/table/view';
import { viewKind } from '@/rooms/screen/view-kind';
import { CODE, roomSession } from '@/rooms/seat/test-sessions';

import { TableAttendant } from './table-attendant';
import {
  ACT,
  BIND,
  CREATE,
  EMAIL,
  JOIN,
  LOOK_UP,
  READ,
  refusal,
  testTable,
  viewOf,
} from './test-table';

const TICKET = `${READ}/realtime`;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function attended(...options: Parameters<typeof testTable>) {
  const world = testTable(...options);
  world.service.answers[TICKET] = [200, { enabled: false }];
  const remembered: RoomView[] = [];
  const attendant = new TableAttendant(world.table, world.opening, {
    createSocket: () => {
      throw new Error('no line');
    },
    remember: (room) => remembered.push(room),
  });
  const start = async () => {
    const stop = attendant.attend();
    // Not awaited, since the search could wait for a timer that fires when the next line moves the
    // clock.
    void world.table.findSeat();
    await jest.advanceTimersByTimeAsync(10);
    return stop;
  };
  return { ...world, remembered, start };
}

test('reads the table again and again until the game is over, and then saves the result', async () => {
  const { table, service, keep, sent, remembered, start } = await attended();
  keep();
  service.answers[READ] = [200, viewOf({ bots: [], botTurn: undefined })];
  const stop = await start();
  service.answers[READ] = [200, viewOf({ revision: 6, phase: 'finished' })];
  await jest.advanceTimersByTimeAsync(2_100);
  // Revision 5 comes from the first look and 6 from a later read, and neither is passed on twice.
  expect(remembered.map(({ revision }) => revision)).toEqual([5, 6]);
  expect(table.snapshot()).toMatchObject({ room: { phase: 'finished' }, kept: 'saved' });
  const reads = sent(READ).length;
  await jest.advanceTimersByTimeAsync(60_000);
  expect(sent(READ)).toHaveLength(reads);
  stop();
});

test('the result is saved once the last round is scored, because the host may never show it', async () => {
  const { table, ports, service, keep, start } = await attended();
  const keepResult = jest.spyOn(ports, 'keepResult');
  keep();
  const show = async (revision: number, changes: object) => {
    // `rounds` is 2 and `round` counts from 0, so the last round is 1: the reveal of round 0 saves
    // nothing, that of round 1 does.
    service.answers[READ] = [200, viewOf({ game: 'who', revision, rounds: 2, ...changes })];
    await jest.advanceTimersByTimeAsync(10_100);
  };
  const stop = await start();
  await show(6, { phase: 'reveal', round: 0 });
  expect(keepResult).not.toHaveBeenCalled();
  await show(7, { phase: 'reveal', round: 1 });
  expect(keepResult).toHaveBeenCalledTimes(1);
  await show(8, { phase: 'finished', round: 1 });
  expect(keepResult).toHaveBeenCalledTimes(1);

  // After the phone was put away, the result still says that it was saved.
  table.setVisible(false);
  await jest.advanceTimersByTimeAsync(10);
  table.setVisible(true);
  await jest.advanceTimersByTimeAsync(10);
  expect(table.snapshot()).toMatchObject({ room: { phase: 'finished' }, kept: 'saved' });
  stop();
});

test('a player whom the host removed no longer sees the table, and the phone stops reading it', async () => {
  const { table, service, keep, sent, forgotten, start } = await attended();
  keep();
  const stop = await start();
  // The player did nothing, so the refused read is how the phone learns of the removal. Seat and
  // room are dropped, the table is forgotten, and reading stops.
  service.answers[READ] = refusal('unauthorized', { reason: 'removed' });
  await jest.advanceTimersByTimeAsync(2_100);
  expect(table.snapshot()).toMatchObject({ room: null, session: null });
  expect(forgotten).toEqual([CODE]);
  const reads = sent(READ).length;
  await jest.advanceTimersByTimeAsync(60_000);
  expect(sent(READ)).toHaveLength(reads);
  stop();
});

test('fills and starts a table against the computer, and waits longer after each failure', async () => {
  const { service, sent, start } = await attended({ solo: true });
  const lobby = (revision: number, players: number, selfId: string, phase = 'lobby') =>
    viewOf({
      revision,
      phase,
      selfId,
      hostId: selfId,
      trix: undefined,
      players: viewOf().players.slice(0, players),
      lobby: { leave: true, bots: true },
    });
  // The player's id is made by the app, so the view can name it as host once the request has come
  // in. Without `hostId` equal to `selfId`, `soloSetupStep` returns null and nothing would be
  // sent.
  let self = '';
  service.answers[CREATE] = ({ body }) => [200, lobby(1, 3, (self = body.playerId))];
  service.answers[READ] = () => [200, lobby(1, 3, self)];
  const times: number[] = [];
  service.answers[ACT] = () => {
    times.push(Date.now());
    throw new Error('offline');
  };
  const stop = await start();
  await jest.advanceTimersByTimeAsync(24_000);
  // Delays are 1,000 ms, doubled for each failure after the first and capped at 8,000: 1, 2, 4, 8,
  // 8. Six tries fall at about 0, 1, 3, 7, 15 and 23 seconds, so 24 seconds show five gaps.
  const waits = times.slice(1).map((at, i) => Math.round((at - times[i]!) / 1_000));
  expect(waits).toEqual([1, 2, 4, 8, 8]);

  // Three players and no `fill` in the lobby lead to `bot-add`; its answer has four, which leads
  // to `start`. The revision rises from 1 to 2, so the second step has a new key and is not taken
  // for one already sent.
  service.answers[ACT] = ({ body }) => [
    200,
    body.type === 'start' ? lobby(3, 4, self, 'voting') : lobby(2, 4, self),
  ];
  // The sixth failure, at about 23 seconds, put the next try at 31; nine more seconds from 24
  // reach 33.
  await jest.advanceTimersByTimeAsync(9_000);
  const types = sent(ACT).map(({ type }) => type);
  expect(types.slice(-2)).toEqual(['bot-add', 'start']);
  stop();
});

test('a game against the computer continues after a long time without a connection', async () => {
  const { table, service, keep, sent, start } = await attended({ solo: true }, EMAIL);
  keep({ solo: true });
  const { [LOOK_UP]: answer } = service.answers;
  // As long as the look-up has no answer, the app cannot tell whether a game is still running, so
  // asking for a new table must not send a request that would leave the old one behind.
  delete service.answers[LOOK_UP];
  const stop = await start();
  await jest.advanceTimersByTimeAsync(5_000);
  await table.create({ solo: true });
  expect(sent(CREATE)).toEqual([]);

  service.answers[LOOK_UP] = answer!;
  await jest.advanceTimersByTimeAsync(5_000);
  expect(table.snapshot().room).toMatchObject({ code: CODE });
  expect(sent(CREATE)).toEqual([]);
  stop();
});

test('a game against the computer is still opened if the player signs out meanwhile', async () => {
  const { table, service, sent, start } = await attended({ solo: true }, EMAIL);
  const { [CREATE]: answer } = service.answers;
  delete service.answers[CREATE];
  const stop = await start();
  expect(table.snapshot().problem).not.toBeNull();
  await jest.advanceTimersByTimeAsync(60_000);
  // All tries of this minute carry one request id: they are repeats of one request, not requests
  // for several tables.
  expect(new Set(sent(CREATE).map(({ requestId }) => requestId)).size).toBe(1);

  service.answers[CREATE] = answer!;
  // The account is gone before the request was answered; the wish for a solo table outlives it,
  // and the next look opens one.
  service.answers['GET /api/account/session'] = refusal('unauthenticated');
  void table.findSeat();
  await jest.advanceTimersByTimeAsync(100);
  expect(table.snapshot().room).toMatchObject({ code: CODE });
  stop();
});

test.each([
  ['with others', {}, 'trix'],
  ['of another game', {}, 'who'],
  ['against the computer', { solo: true }, 'trix'],
] as const)(
  'a table %s that was asked for without a connection opens once there is one',
  async (_name, opening, game) => {
    const { table, service, sent, start } = await attended(opening);
    const { [CREATE]: answer } = service.answers;
    delete service.answers[CREATE];
    const stop = await start();
    table.editForm({ game });
    await Promise.all([table.create(opening), jest.advanceTimersByTimeAsync(3_000)]);
    expect(table.snapshot()).toMatchObject({ room: null, seatStatus: 'away' });
    service.answers[CREATE] = answer!;
    await jest.advanceTimersByTimeAsync(3_000);
    expect(table.snapshot()).toMatchObject({ room: { code: CODE }, problem: null });
    // The request that succeeds has the id of the one that failed, in all three cases.
    expect(new Set(sent(CREATE).map(({ requestId }) => requestId)).size).toBe(1);
    stop();
  },
);

test('the seat is saved to the account as soon as the table can be read again', async () => {
  const { table, service, keep, start } = await attended({}, EMAIL);
  keep();
  const { [BIND]: answer, [READ]: seated } = service.answers;
  delete service.answers[BIND];
  const stop = await start();
  expect(table.snapshot()).toMatchObject({ autoClaimFailed: true });
  // First the binding fails with the table readable, then reading fails too. The return of both
  // shows that a failed claim is tried again without the player.
  delete service.answers[READ];
  await jest.advanceTimersByTimeAsync(5_000);

  Object.assign(service.answers, { [BIND]: answer, [READ]: seated });
  await jest.advanceTimersByTimeAsync(5_000);
  expect(table.snapshot()).toMatchObject({
    autoClaimFailed: false,
    session: { accountBound: true },
  });
  stop();
});

test('the phone is no longer shown as offline once a move was answered with the result', async () => {
  const { table, service, keep, start } = await attended();
  keep();
  const stop = await start();
  // Reading stays broken to the end of the test. As a finished game is not read any more, the
  // answer to the move is the one thing left that can clear the notice.
  delete service.answers[READ];
  await jest.advanceTimersByTimeAsync(5_000);
  expect(table.snapshot().notice).toBe('offline');
  service.answers[ACT] = [200, viewOf({ revision: 6, phase: 'finished' })];
  await table.act('trix-play', { cardId: 'trix-h9' });
  await jest.advanceTimersByTimeAsync(5_000);
  expect(table.snapshot()).toMatchObject({ room: { phase: 'finished' }, notice: null });
  stop();
});

test('the next table against the computer is set up as the first was', async () => {
  const { table, service, sent, start } = await attended({ solo: true });
  const lobby = (selfId: string, phase = 'lobby') =>
    viewOf({
      revision: phase === 'lobby' ? 1 : 2,
      phase,
      selfId,
      hostId: selfId,
      trix: undefined,
      lobby: { leave: true, bots: true },
    });
  let self = '';
  let tables = 0;
  service.answers[CREATE] = ({ body }) => {
    // Each table gets its own code, yet both begin with revision 1. Without the code in the key of
    // `SoloSetup`, the step of the second table, `1:`, would equal the one sent for the first and
    // be skipped.
    const code = `${CODE.slice(0, -1)}${(tables += 1)}`;
    const at = `/api/play/rooms/${code}`;
    self = body.playerId;
    service.answers[`GET ${at}`] = () => [200, { ...lobby(self), code }];
    service.answers[`PATCH ${at}`] = () => [200, { ...lobby(self, 'voting'), code }];
    return [200, { ...lobby(self), code }];
  };
  const stop = await start();
  await jest.advanceTimersByTimeAsync(100);
  void table.playAgain();
  await jest.advanceTimersByTimeAsync(100);
  expect(sent(CREATE)).toHaveLength(2);
  expect(table.snapshot().room).toMatchObject({ phase: 'voting', selfId: self });
  stop();
});

test.each([
  ['joins the table of a link with `joinNow`', { initialCode: CODE, joinNow: true }, JOIN],
  ['does not join the table of a link without `joinNow`', { initialCode: CODE }, null],
  ['opens a solo table', { solo: true }, CREATE],
])('%s', async (_name, opening, request) => {
  const { sent, start } = await attended(opening);
  const stop = await start();
  expect([CREATE, JOIN].filter((to) => sent(to).length > 0)).toEqual(request ? [request] : []);
  stop();
});

test.each([
  ['joins the table of a link', { initialCode: CODE, joinNow: true }, JOIN],
  ['opens a solo table', { solo: true }, CREATE],
])(
  '%s as soon as the player’s name is known, unless they are typing one',
  async (_n, link, request) => {
    const ring = '#3DE0B0';
    const nameless = { name: '', avatar: 0, ring };
    const named = { profile: { name: 'Salma', avatar: 1, ring } };
    for (const typed of [false, true]) {
      const { table, opening, sent, start } = await attended({ ...link, profile: nameless });
      const stop = await start();
      // `changedHere` marks the name as typed on this screen; the name that arrives from the
      // profile must then not seat the player mid-word, and the page stays.
      if (typed) table.editForm({ name: 'S', changedHere: true });
      table.follow({ ...opening, ...named });
      await jest.advanceTimersByTimeAsync(10);
      expect(sent(request)).toHaveLength(typed ? 0 : 1);
      const shown = viewKind(table.snapshot(), { ...opening, ...named });
      expect(shown).toBe(typed ? 'page' : 'table');
      stop();
    }
  },
);

test('a host without a name can finish typing it before their gathering’s table is opened', async () => {
  const profile = { name: '', avatar: 0, ring: '#3DE0B0' };
  const gathering = { nuvraCode: 'ABCDEFGH', nuvraName: 'Eid', guests: [], myGuestId: null };
  const { table, sent, start } = await attended({ profile, gathering, createNow: true });
  const stop = await start();
  // One letter already makes a name, so a check for an empty name alone would open the table here.
  // Opening waits for the player's own `create`.
  table.editForm({ name: 'S', changedHere: true });
  await jest.advanceTimersByTimeAsync(10);
  expect(sent('POST /api/nuvra/ABCDEFGH/games')).toHaveLength(0);
  void table.create();
  await jest.advanceTimersByTimeAsync(10);
  expect(sent('POST /api/nuvra/ABCDEFGH/games')).toHaveLength(1);
  stop();
});

describe('seating the player without a tap', () => {
  const link = { initialCode: CODE, joinNow: true };

  test('a guest of a gathering who sits down without a connection is seated once there is one', async () => {
    const gathering = { nuvraCode: 'ABCDEFGH', nuvraName: 'Eid', guests: [], myGuestId: null };
    const { table, ports, service, start } = await attended({
      initialCode: CODE,
      gathering,
      sitNow: true,
    });
    const { [READ]: seated } = service.answers;
    const sit = jest.fn().mockRejectedValue(new InvitationError('network'));
    ports.sit = sit;
    delete service.answers[READ];
    const stop = await start();
    await jest.advanceTimersByTimeAsync(5_000);
    // In five seconds offline `sit` is not called again; the next try waits until reading works
    // and tells whether the first one got through.
    expect(sit).toHaveBeenCalledTimes(1);
    expect(table.snapshot()).toMatchObject({ room: null, seatStatus: 'away' });

    service.answers[READ] = refusal('unauthorized');
    sit.mockImplementation(async (_gathering, _code, { playerId }) => {
      service.answers[READ] = seated!;
      return viewOf({ selfId: playerId });
    });
    await jest.advanceTimersByTimeAsync(5_000);
    expect(table.snapshot()).toMatchObject({ room: { code: CODE }, problem: null });
    stop();
  });

  test('a player without an account who types a table’s code without a connection is seated once there is one', async () => {
    const { table, ports, service, start } = await attended(link);
    ports.headers = async () => ({});
    delete service.answers[JOIN];
    delete service.answers[READ];
    const stop = await start();
    await jest.advanceTimersByTimeAsync(5_000);
    expect(table.snapshot()).toMatchObject({ room: null, seatStatus: 'away' });

    // The lost request did not take a seat, so reading is refused until `JOIN` gets through and
    // puts the seated view in its place.
    service.answers[READ] = refusal('unauthorized');
    service.answers[JOIN] = ({ body }) => {
      const seated = viewOf({ selfId: body.playerId });
      service.answers[READ] = [200, seated];
      return [200, seated];
    };
    await jest.advanceTimersByTimeAsync(5_000);
    expect(table.snapshot()).toMatchObject({ room: { code: CODE }, problem: null });
    stop();
  });

  test('a player who leaves is not seated again', async () => {
    const { table, service, keep, sent, start } = await attended(link);
    keep();
    const lobby = viewOf({ phase: 'lobby', trix: undefined, lobby: { leave: true } });
    service.answers[READ] = [200, lobby];
    const stop = await start();
    expect(table.snapshot().room).toMatchObject({ phase: 'lobby' });
    // The service already counts the player as gone. For leaving, that refusal is as good as
    // success, and `joinNow` in the link must not undo it.
    service.answers[ACT] = refusal('unauthorized', { reason: 'left' });
    await Promise.all([table.leave(), jest.advanceTimersByTimeAsync(10)]);
    expect(table.snapshot()).toMatchObject({ room: null, session: null, notice: 'left' });
    expect(sent(JOIN)).toEqual([]);
    stop();
  });

  test('a player whose saved seat is gone gets a new one', async () => {
    const { service, keep, sent, start } = await attended(link);
    keep();
    // No reason is given here, unlike after a removal or after leaving, so the seat counts as lost
    // and `joinNow` takes a new one.
    service.answers[READ] = refusal('unauthorized');
    const stop = await start();
    expect(sent(JOIN)).toHaveLength(1);
    stop();
  });

  test('a seat from before the sign-in is offered before a new one is taken', async () => {
    const { table, storage, sent, start } = await attended(link, EMAIL);
    // Written straight into storage, as if from before the sign-in. The session has an account
    // now, so the app asks before it takes the seat over, and joining waits for the answer.
    storage.entries.set(`room.v2.room.${CODE}`, JSON.stringify(roomSession()));
    const stop = await start();
    expect(table.snapshot().legacySeat).not.toBeNull();
    expect(sent(JOIN)).toEqual([]);
    table.declineLegacy();
    await jest.advanceTimersByTimeAsync(10);
    expect(sent(JOIN)).toHaveLength(1);
    stop();
  });

  test('a table against the computer that has expired is replaced by a new one', async () => {
    const { table, service, sent, start } = await attended({ solo: true });
    service.answers[CREATE] = ({ body: { playerId } }) => {
      const view = viewOf({ selfId: playerId, hostId: playerId });
      service.answers[READ] = [200, view];
      return [200, view];
    };
    const stop = await start();
    expect(table.snapshot().room).not.toBeNull();
    table.setVisible(false);
    service.answers[READ] = refusal('expired');
    // Coming back to the screen starts a new look within 10 ms. The expired table cannot be taken
    // up, so the solo screen asks for a second one.
    table.setVisible(true);
    await jest.advanceTimersByTimeAsync(10);
    expect(sent(CREATE)).toHaveLength(2);
    stop();
  });
});
