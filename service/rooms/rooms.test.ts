/*
 * Plays through a real rooms service in a process of its own, next to a web service that both the
 * tests and this process can reach. Players connect with the same client code as the app, by a
 * grant from the web service or by the key. Each view that arrives replaces the player's last one,
 * and the next action takes its round and revision from there, so the helpers wait until everybody
 * has seen a change before they go on. The tests cover play across both services, a killed
 * process, who may enter, and how the service starts.
 */
import { randomUUID } from 'node:crypto';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import type { RequestHeaders } from '@/account/request';
import type { WebAccountClient } from '@/account/web-account/client';
import type { RoomAction } from '@/contracts/table/action';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { requestRoomAdmission } from '@/rooms/durable/admission';
import { connectDurableRoom } from '@/rooms/durable/connect';
import { proofOf } from '@/service/secrets';
import { tapOf } from '@/service/tables/test-player';
import { PLAY, type Seat, seatAt } from '@/service/tables/test-table';
import { startService, waitUntil } from '@/service/test-service';

import { KEY, launchRooms, SECRET, startBoth } from './test-rooms';

let both: Awaited<ReturnType<typeof startBoth>>;
let service: typeof both.service;
/**
 * Connections that are still open. They are left after each test, and taking them out of the list
 * keeps the next test from leaving them again.
 */
const lines: { leave: () => Promise<void> }[] = [];

beforeAll(async () => {
  both = await startBoth();
  ({ service } = both);
});
afterEach(() => Promise.all(lines.splice(0).map((line) => line.leave())));
afterAll(() => both.stop());

/** Connects a player to the rooms service, with a grant from the web service or with the key. */
async function connect(
  seat: Seat,
  code: string | undefined,
  game: RoomGame,
  { account, key }: { account?: WebAccountClient; key?: string } = {},
) {
  const { playerId, token, name, avatarId } = seat;
  const { endpoint, httpUrl } = both;
  const lost = jest.fn();
  // Filled by the first view, which has to arrive before a test reads it.
  let view!: RoomView;
  const { connection } = await connectDurableRoom({
    config: key ? { httpUrl, authorization: key } : { httpUrl, grants: true },
    game,
    code,
    requestId: randomUUID(),
    locale: 'en' as const,
    identity: { playerId, token, name, avatarId },
    admission: () =>
      requestRoomAdmission({
        endpoint,
        code: code!,
        token,
        transport: fetch as never,
        isCurrent: () => true,
        headers: async (): Promise<RequestHeaders> =>
          account ? { authorization: `Bearer ${await account.accessToken()}` } : {},
      }),
    applyView: (next) => void (view = next),
    onOutage: () => undefined,
    onDisconnected: lost,
  });
  lines.push(connection);
  const act = (type: RoomAction['type'], more: Partial<RoomAction> = {}) => {
    // Taken from the last view that has arrived. `more` can replace them, which a test needs to
    // send the very same action again.
    const { round, revision } = view;
    return connection.request('PATCH', {
      requestId: randomUUID(),
      type,
      round,
      revision,
      ...more,
    });
  };
  return { act, connection, lost, view: () => view };
}
type Player = Awaited<ReturnType<typeof connect>>;

async function sitDown(game: RoomGame, names: string[]) {
  const seats = names.map((name) => seatAt(service, name));
  const { code } = await seats[0]!.open(game);
  // One after the other, so that the seats are taken in the order of the names. The first one has
  // opened the table and starts the game.
  for (const seat of seats.slice(1)) await seat.join(code);
  const players = await Promise.all(seats.map((seat) => connect(seat, code, game)));
  await everybodySees(players, await players[0]!.act('start'));
  return { code, seats, players };
}

/**
 * Compares with "at least", because a later change may already have arrived.
 */
const everybodySees = (players: Player[], { revision }: RoomView) =>
  waitUntil(() => players.every((player) => player.view().revision >= revision));

/** Moves for the players whose turn it is, this many times or until the game ends. */
async function play(players: Player[], moves = Infinity) {
  // Without a number of moves, only the end of the game stops the loop.
  for (let move = 0; move < moves && players[0]!.view().phase !== 'finished'; move += 1) {
    const onTurn = () => players.find((player) => tapOf(player.view(), Math.random));
    // After the last cards of a hand, there is a pause before the next turn.
    await waitUntil(() => onTurn() !== undefined || players[0]!.view().phase === 'finished');
    const next = onTurn();
    // Nobody is on turn although the wait is over, so the game has ended.
    if (!next) return;
    const { type, ...tap } = tapOf(next.view(), Math.random)!;
    // Without this wait, the next round could pick a player by a view from before the move.
    await everybodySees(players, await next.act(type, tap));
  }
}

test.each([
  ['xo', ['Lina', 'Omar']],
  ['tarneeb', ['Lina', 'Omar', 'Salma', 'Yousef']],
] as const)('a whole game of %s, each on their own phone', async (game, names) => {
  const { code, seats, players } = await sitDown(game, [...names]);
  await play(players);
  await waitUntil(() => players.every((player) => player.view().phase === 'finished'));
  // Asks the web service, which must hold the same last revision as the phones at the rooms
  // service.
  const { phase, revision } = await seats[0]!.look(code);
  expect({ phase, revision }).toEqual({
    phase: 'finished',
    revision: players[0]!.view().revision,
  });
});

test('changes at the web service reach the players at the rooms service at once', async () => {
  const account = service.phone();
  await account.signUp('omar@example.com', 'a long password');
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar', account)];
  const { code } = await lina.open('xo');
  const host = await connect(lina, code, 'xo');
  // Omar joins at the web service, while only Lina is connected to the rooms service. She does
  // nothing, so her view can only change if the news is sent on to her.
  await omar.join(code);
  await waitUntil(() => host.view().players.length === 2);

  const claim = { action: 'claim', token: omar.token };
  await omar.send('POST', `${PLAY}/${code}/account`, claim);
  // The levels appear once Omar's seat belongs to his account, which only the web service has been
  // told.
  await waitUntil(() => host.view().playerLevels !== undefined);
  const checkIn = { roomCode: code, token: omar.token, deviceId: randomUUID() };
  await omar.send('POST', '/api/account/progression/check-in', checkIn);
  const guest = await connect(omar, code, 'xo', { account });
  await everybodySees([host, guest], await host.act('start'));
  await play([host, guest]);
  // Only the web service knows what an account has earned.
  expect(guest.view().xpEarned?.amount).toBeGreaterThan(0);
  expect(host.view().xpEarned).toBeUndefined();

  const requestId = randomUUID();
  // The recovery names a new token. Omar's connection was made with the old one, so it has to end,
  // while Lina's stays.
  const recovery = { action: 'recover', requestId, token: randomUUID() + randomUUID() };
  await omar.send('POST', `${PLAY}/${code}/account`, recovery);
  await waitUntil(() => guest.lost.mock.calls.length > 0);
  expect(host.lost).not.toHaveBeenCalled();
});

test('a phone with an older app can play along through the web service', async () => {
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open('xo');
  await omar.join(code);
  const host = await connect(lina, code, 'xo');
  await host.act('start');
  let view = await omar.look(code);
  // Omar looks and acts only at the web service. If he has no move, it must be Lina's turn, and
  // she moves through the rooms service.
  while (view.phase !== 'finished') {
    const own = tapOf(view, Math.random);
    const { revision } = own
      ? await omar.act(code, own.type, own)
      : await host.act('move', tapOf(host.view(), Math.random)!);
    // Lina's next move is chosen from her own view, so it has to include this change first.
    await waitUntil(() => host.view().revision >= revision);
    view = await omar.look(code);
  }
  expect(host.view().phase).toBe('finished');
});

test('no confirmed move is lost if the rooms service is killed', async () => {
  const names = ['Lina', 'Omar', 'Salma', 'Yousef'];
  // No clock runs in this game, so the restart may take long.
  const { code, seats, players } = await sitDown('ludo', names);
  await play(players, 20);
  const { revision, table } = players[0]!.view();
  // The place is kept instead of the player, because each one gets a new connection after the
  // restart, in the same order.
  const index = players.findIndex((player) => tapOf(player.view(), Math.random));
  const { type, ...tap } = tapOf(players[index]!.view(), Math.random)!;
  // The request ID, the revision and the round are fixed here, so that each repetition is the same
  // request as the first.
  const action = { ...tap, requestId: randomUUID(), revision, round: players[0]!.view().round };
  // The process may be killed before it answers. A failure is therefore as good as an answer here.
  const answer = players[index]!.act(type, action).catch(() => null);
  both.kill();
  await answer;
  // Each phone has to learn of the break exactly once.
  await waitUntil(() => players.every((player) => player.lost.mock.calls.length === 1));

  await both.restart();
  const back = await Promise.all(seats.map((seat) => connect(seat, code, 'ludo')));
  // A player sees a change only after the web service has taken it, so the revision seen before
  // the kill must still be there.
  expect(back[0]!.view().revision).toBeGreaterThanOrEqual(revision);
  // The move may have counted before the service was killed. Sent again, it counts only once: ludo
  // would refuse to let a player do the same twice in a row. The revision does not tell, as it also
  // rises when a table goes on after a break.
  const moved = await back[index]!.act(type, action);
  // The table has changed, so the move has counted, either before the kill or now. Sending it once
  // more must leave the table as it is.
  expect(moved.table).not.toEqual(table);
  expect((await back[index]!.act(type, action)).table).toEqual(moved.table);
  await everybodySees(back, moved);
  await play(back, 20);
  // The repeated move and the 20 after it each raise the revision, which makes more than 20 in
  // all.
  expect(back[0]!.view().revision).toBeGreaterThan(revision + 20);
});

test('a phone with the key can open and join tables at the rooms service without a grant', async () => {
  const [lina, omar, eve] = ['Lina', 'Omar', 'Eve'].map((name) => seatAt(service, name));
  // Without a code, the rooms service opens a new table, and the host's first view tells its code.
  const host = await connect(lina!, undefined, 'xo', { key: KEY });
  const { code } = host.view();
  await expect(connect(eve!, code, 'xo', { key: 'a guess' })).rejects.toThrow('unauthorized');
  const guest = await connect(omar!, code, 'xo', { key: KEY });
  // Two players fill a table of xo, so even the right key does not let a third one in.
  await expect(connect(eve!, code, 'xo', { key: KEY })).rejects.toThrow('room_full');
  await everybodySees([host, guest], await host.act('start'));
  await play([host, guest]);
  expect((await omar!.look(code)).phase).toBe('finished');
});

test('a grant works once and for a minute, but phones are told hours, as their clocks may be wrong', async () => {
  const lina = seatAt(service, 'Lina');
  const { code } = await lina.open('xo');
  const admission = async () => {
    const headers = { 'x-player-token': lina.token };
    return (await service.ask(`${PLAY}/${code}/admission`, { headers })).json();
  };
  // Redeems a grant as a rooms service would, with the proof of the shared secret. The pass is
  // null if the grant is no longer good.
  const redeem = async ({ grant }: { grant: string }) => {
    const headers = { authorization: proofOf(SECRET) };
    const request = { method: 'POST', headers, body: JSON.stringify({ grant }) };
    return (await (await service.ask('/api/inner/admissions', request)).json()).pass;
  };
  // The first grant is used up below. The second stays unused, so only its age can be the reason
  // when it is refused.
  const [first, second] = [await admission(), await admission()];
  expect(first.expiresAt - Date.now()).toBeGreaterThan(5 * 60 * 60_000);
  expect(await redeem(first)).toEqual({ code, account: null });
  expect(await redeem(first)).toBeNull();
  // The clock stands exactly one minute later, which is already too late.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  expect(await redeem(second)).toBeNull();
  clock.mockRestore();
});

test('only a service with the secret can borrow tables, and others are not told that a table is gone', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const { code } = await seatAt(service, 'Lina').open('xo');
  // Sends the same as a borrowed table that has nothing yet: revision 0, and no phones seen.
  const borrow = (to: typeof service, authorization: string) =>
    to.ask(`/api/inner/tables/${code}`, {
      method: 'POST',
      headers: { authorization },
      body: JSON.stringify({ since: 0, seen: {} }),
    });
  expect((await borrow(service, proofOf(SECRET))).status).toBe(200);
  expect((await borrow(service, 'Bearer ')).status).toBe(503);
  expect((await borrow(service, 'Bearer a guess')).status).toBe(503);
  // Two requests were refused, but only one line was logged.
  expect(log).toHaveBeenCalledTimes(1);

  // This service has no secret, so it can neither lend a table nor give out a grant.
  const alone = await startService();
  const lina = seatAt(alone, 'Lina');
  const { code: own } = await lina.open('xo');
  const headers = { 'x-player-token': lina.token };
  const admission = await alone.ask(`${PLAY}/${own}/admission`, { headers });
  expect([admission.status, await admission.json()]).toEqual([503, { error: 'unavailable' }]);
  // The second one is the text that a missing value becomes inside a template. It must not pass as
  // the proof for a service without a secret.
  for (const secret of ['', 'undefined']) {
    expect((await borrow(alone, `Bearer ${secret}`)).status).toBe(503);
  }
  // The service without a secret has added a single line for all its refusals.
  expect(log).toHaveBeenCalledTimes(2);
  log.mockRestore();
});

/** Gives every name two addresses, as "localhost" has on most machines. */
const twoAddresses = `--import=data:text/javascript,${encodeURIComponent(`
  import dns from 'node:dns';
  dns.lookup = (name, options, found) => found(null, [
    { address: '127.0.0.1', family: 4 },
    { address: '::1', family: 6 },
  ]);`)}`;

test('a rooms service waits for its web service, and says why it cannot start', async () => {
  const { endpoint, httpUrl } = both;
  // Starts a rooms service that is expected to fail, and returns its exit code and its error
  // output. The output is read only after the exit has been awaited, because the array is built
  // from left to right.
  const saidBy = async (settings: object) => {
    const rooms = launchRooms({ LUMORA_ORIGIN: endpoint, ...settings });
    let said = '';
    rooms.stderr!.on('data', (text) => (said += text));
    return [await new Promise((resolve) => rooms.on('exit', resolve)), said];
  };
  const { port } = new URL(httpUrl);
  // All six start at the same time. The results still come in the order of the settings, as the
  // expected list needs them.
  expect(
    await Promise.all(
      [
        { ROOMS_SECRET: 'another' },
        { PORT: port },
        { PORT: 'http' },
        { LUMORA_ORIGIN: 'lumora.example.com' },
        { REDIS: 'redis://localhost:1', NODE_OPTIONS: twoAddresses },
        { REDIS: endpoint.replace('http', 'redis') },
      ].map(saidBy),
    ),
  ).toEqual([
    [1, `Lumora’s rooms cannot start. ${endpoint} does not have the same ROOMS_SECRET.\n`],
    [1, `Lumora’s rooms cannot start. Port ${port} is in use.\n`],
    [1, 'Lumora’s rooms cannot start. PORT is no port: http\n'],
    [1, 'Lumora’s rooms cannot start. LUMORA_ORIGIN is no address: lumora.example.com\n'],
    [1, expect.stringMatching(/^Lumora’s rooms cannot start\. REDIS .*ECONNREFUSED.*\n$/)],
    [1, expect.stringMatching(/^Lumora’s rooms cannot start\. REDIS .*\n$/)],
  ]);

  // Gives the same answer to each request, which is enough for the rooms service to take it for a
  // web service that is ready.
  const web = createServer((_, answer) => answer.end('{"ok":true}'));
  const listen = (at: number) =>
    new Promise<number>((resolve) =>
      web.listen(at, () => resolve((web.address() as AddressInfo).port)),
    );
  // Listens once to find a free port, then closes again. The rooms service is started with an
  // address where nobody answers yet.
  const free = await listen(0);
  await new Promise((resolve) => web.close(resolve));
  const rooms = launchRooms({ LUMORA_ORIGIN: `http://localhost:${free}` });
  let said = '';
  rooms.stdout!.on('data', (text) => (said += text));
  // The web service appears only after the rooms service has said that it waits, so the start has
  // to succeed by a later attempt.
  await waitUntil(() => said.includes('wait for'));
  await listen(free);
  await waitUntil(() => said.includes('are at'));
  rooms.kill();
  web.close();
});

test('a phone that makes up addresses cannot open more tables than others', async () => {
  const open = async (headers: object) => {
    const { playerId, token, name, avatarId } = seatAt(service, 'Eve');
    // Built once for each table, outside the loop. A repeated request thus has the same ID and
    // does not open a second table.
    const body = { playerId, token, name, avatarId, requestId: randomUUID(), locale: 'en' };
    for (;;) {
      const answer = await fetch(`${both.httpUrl}/matchmake/joinOrCreate/xo`, {
        method: 'POST',
        headers: { authorization: `Bearer ${KEY}`, 'content-type': 'application/json', ...headers },
        body: JSON.stringify(body),
      });
      const refusal = answer.ok || (await answer.json()).error;
      // On a busy machine, a request may fail. Sent again, it does not count as another table.
      if (refusal !== 'unavailable') return refusal;
    }
  };
  const answers: unknown[] = [];
  // Goes in groups of seven, and 43 of them make exactly 301 requests. One more than 300 is
  // therefore asked for, and exactly one has to be refused.
  while (answers.length < 301) {
    const some = Array.from({ length: 7 }, (_, place) => {
      const table = answers.length + place;
      // Each request makes up another sender, but the last entry of the forwarded list stays the
      // same. That entry is the one that has to count.
      return open({
        'x-real-ip': `198.51.100.${table % 256}`,
        'x-forwarded-for': `10.0.0.${table % 256}, 192.0.2.7`,
      });
    });
    answers.push(...(await Promise.all(some)));
  }
  expect(answers.filter((answer) => answer !== true)).toEqual(['rate_limited']);
  // With another last entry, the sender is a different one and may open a table at once.
  expect(await open({ 'x-forwarded-for': '192.0.2.8' })).toBe(true);
});
