/*
 * Drives the client with fake timers, fake sockets and mocked reads, so that minutes of polling,
 * pings and retries pass at once and at exact times. `setUp` builds a client together with
 * everything it talks to, and `goLive` brings it to an open connection. The tests then send
 * frames, let time pass, and look at the reads, the tickets asked for and the reported statuses.
 */
import type { ConnectionSocket } from './live-connection';
import { RoomRealtimeClient } from './room-realtime-client';

const CODE = '0A1B2C3D4E5F';

/**
 * Closing just sets a flag and does not call `onclose`, and nothing opens by itself: a test has to
 * call `onopen`.
 */
class FakeSocket implements ConnectionSocket {
  onopen: ConnectionSocket['onopen'] = null;
  onmessage: ConnectionSocket['onmessage'] = null;
  onclose: ConnectionSocket['onclose'] = null;
  onerror: ConnectionSocket['onerror'] = null;
  sent: string[] = [];
  closed = false;

  constructor(readonly protocols: string[]) {}

  send(text: string) {
    this.sent.push(text);
  }

  close() {
    this.closed = true;
  }
}

/**
 * Advances by no time at all, which still lets settled promises run their follow-ups.
 */
const flush = () => jest.advanceTimersByTimeAsync(0);

function setUp({ lease = 3_600_000 } = {}) {
  const sockets: FakeSocket[] = [];
  const statuses: string[] = [];
  // Tests change this object to decide which revision the next read returns.
  const table = { revision: 5 };
  const resync = jest.fn(async (_signal: AbortSignal) => table.revision);
  const fetchTicket = jest.fn(async (_signal: AbortSignal): Promise<unknown> => {
    return {
      enabled: true,
      url: 'wss://web.example/live',
      ticket: 'abc',
      leaseUntil: Date.now() + lease,
    };
  });
  const client = new RoomRealtimeClient({
    code: CODE,
    fetchTicket,
    resync,
    // A fixed value keeps chance out of the delays, so the tests can expect exact times.
    random: () => 0,
    createSocket: (_url, protocols) => {
      sockets.push(new FakeSocket(protocols));
      return sockets.at(-1)!;
    },
    onStatus: (status) => statuses.push(status),
  });
  // Strings are passed on as they are, so that a test can send broken JSON. A closed connection
  // has no `onmessage`, and the frame is then lost.
  const hear = (frame: unknown) =>
    sockets
      .at(-1)!
      .onmessage?.({ data: typeof frame === 'string' ? frame : JSON.stringify(frame) });
  // The first flush lets the ticket arrive, without which there is no socket to open. The mocks
  // are cleared last, so a test counts from the open connection on.
  const goLive = async () => {
    client.start();
    await flush();
    sockets.at(-1)!.onopen!();
    await flush();
    resync.mockClear();
    fetchTicket.mockClear();
  };
  return { client, sockets, statuses, table, resync, fetchTicket, hear, goLive };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('reads the table when the connection opens and when it reports a newer revision', async () => {
  const { client, sockets, statuses, table, resync, hear, goLive } = setUp();
  await goLive();
  expect(sockets[0]!.protocols).toEqual(['lumora-room-v1', 'ticket.abc']);
  expect(statuses.at(-1)).toBe('live');

  const notice = { type: 'revision', code: CODE, revision: 6 };
  // Revision 5 has already been read, `more` is an unknown key, -2 is below the minimum of -1, 6.5
  // is not whole, and the next code is another table's. The padded notice is longer than 256
  // characters, and the last one is not JSON.
  for (const ignored of [
    { ...notice, revision: 5 },
    { ...notice, more: 1 },
    { ...notice, revision: -2 },
    { ...notice, revision: 6.5 },
    { ...notice, code: 'FFFFFFFFFFFF' },
    JSON.stringify(notice) + ' '.repeat(256),
    'not json',
  ]) {
    hear(ignored);
  }
  expect(resync).not.toHaveBeenCalled();

  // Reports that arrive during a read lead to one more read if they are newer than its result.
  hear(notice);
  // Three reports make two reads: one for the first report and one for those that came meanwhile.
  // The table does not get to revision 8 here, yet no third read follows at once.
  hear({ ...notice, revision: 7 });
  hear({ ...notice, revision: 8 });
  table.revision = 6;
  await flush();
  expect(resync).toHaveBeenCalledTimes(2);
  client.stop();
});

test('polls often without a connection and seldom with one', async () => {
  const { client, resync, fetchTicket } = setUp();
  fetchTicket.mockResolvedValue({ enabled: false });
  client.start();
  // The four reads are the one at the start and three more within about six seconds.
  await jest.advanceTimersByTimeAsync(6_100);
  expect(resync).toHaveBeenCalledTimes(4);
  expect(fetchTicket).toHaveBeenCalledTimes(1);
  client.stop();

  const live = setUp();
  await live.goLive();
  await jest.advanceTimersByTimeAsync(2_100);
  live.resync.mockClear();
  // This ends 11.9 seconds after the opening, and the next step passes the twelfth second, when
  // the read is due.
  await jest.advanceTimersByTimeAsync(9_800);
  expect(live.resync).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(200);
  expect(live.resync).toHaveBeenCalledTimes(1);
  live.client.stop();
});

test('a connection that does not answer a ping, or outlives its lease, is replaced', async () => {
  const silent = setUp();
  await silent.goLive();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(silent.sockets[0]!.sent).toEqual(['{"type":"ping"}']);
  silent.hear({ type: 'pong' });
  // The pong at 20 seconds plans the next ping for 40, whose answer is due by 45. That is 25
  // seconds from here, so the connection is still open after 24.9.
  await jest.advanceTimersByTimeAsync(24_900);
  expect(silent.sockets[0]!.closed).toBe(false);
  await jest.advanceTimersByTimeAsync(100);
  expect(silent.sockets[0]!.closed).toBe(true);
  expect(silent.statuses.at(-1)).toBe('fallback');
  await jest.advanceTimersByTimeAsync(1_000);
  expect(silent.sockets).toHaveLength(2);
  silent.client.stop();

  // A lease of 500 ms less the margin of 1000 is negative, so the shortest lease of 100 ms
  // applies.
  const short = setUp({ lease: 500 });
  await short.goLive();
  await jest.advanceTimersByTimeAsync(99);
  expect(short.sockets[0]!.closed).toBe(false);
  await jest.advanceTimersByTimeAsync(1);
  expect(short.sockets[0]!.closed).toBe(true);
  short.client.stop();
});

test('waits longer after each failed connection, and is offline only if the table cannot be read either', async () => {
  // The lease is over as soon as the ticket arrives, so the gaps between the tries are the waits
  // alone, without the ten seconds that a connection has for opening.
  const { client, fetchTicket, resync, statuses } = setUp({ lease: 0 });
  const tries: number[] = [];
  const ask = fetchTicket.getMockImplementation()!;
  fetchTicket.mockImplementation((signal) => {
    tries.push(Date.now());
    return ask(signal);
  });
  client.start();
  // The waits add up to 91 seconds, so the eighth try just fits in.
  await jest.advanceTimersByTimeAsync(92_000);
  // Index `i` of the shortened list belongs to the try before, so each difference is the gap
  // between two neighbours.
  const waits = tries.slice(1).map((at, i) => (at - tries[i]!) / 1_000);
  expect(waits).toEqual([1, 2, 4, 8, 16, 30, 30]);
  expect(statuses).not.toContain('offline');
  resync.mockRejectedValue(new TypeError('Network request failed'));
  await jest.advanceTimersByTimeAsync(2_000);
  expect(statuses.at(-1)).toBe('offline');
  client.stop();
});

test('a pause cancels what is under way, and the next start asks again', async () => {
  const { client, resync, fetchTicket, statuses } = setUp();
  let finish = (_revision: number) => {};
  // Keeps the first read pending until the test calls `finish`.
  resync.mockImplementationOnce(() => new Promise((resolve) => (finish = resolve)));
  client.start();
  client.setActive(false);
  expect(resync.mock.calls[0]![0].aborted).toBe(true);
  statuses.length = 0;
  // The result comes after the pause and must not lead to a status any more.
  finish(9);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(statuses).toEqual([]);

  client.setActive(true);
  await flush();
  expect([resync, fetchTicket].map(({ mock }) => mock.calls.length)).toEqual([2, 2]);
  client.stop();
  // After `stop`, becoming active again must not bring the client back: the count of reads stays
  // at two.
  client.setActive(true);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(resync).toHaveBeenCalledTimes(2);
});

test('on Android, a connection that is closed before it opens is closed once it does', async () => {
  const { client, sockets } = setUp();
  client.start();
  await flush();
  client.stop();
  const [socket] = sockets;
  // `stop` has already set the flag. Resetting it shows that the late opening closes the socket a
  // second time.
  socket!.closed = false;
  socket!.onopen?.();
  expect(socket!.closed).toBe(true);
});

test('a table that is gone ends the client', async () => {
  const { client, resync, fetchTicket, statuses } = setUp();
  fetchTicket.mockRejectedValue(new Error('not_found'));
  client.start();
  // A minute would be enough for many polls, so the single read shows that polling has ended, too.
  await jest.advanceTimersByTimeAsync(60_000);
  expect(statuses.at(-1)).toBe('terminal');
  expect(resync).toHaveBeenCalledTimes(1);
});
