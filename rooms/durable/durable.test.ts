/*
 * Tests which service a request goes to, how answers are matched with requests, how an admission
 * is fetched, and how an online table behaves on top of these. Nothing reaches a network:
 * `mockConnect` stands in for the code that opens a connection, and `mockJoin` for the client
 * library below it. Most table tests stop at `mockConnect` and look at the options it was given,
 * such as the signal. The last one lets the real connecting code run once, down to `mockJoin`.
 */
import type { Transport } from '@/account/request';
import { serviceClock } from '@/account/service-clock';
import { flushPromises } from '@/account/test-service';
import type { RoomView } from '@/contracts/table/view';
import { OnlineTable } from '@/rooms/online-table/online-table';
import { READ, testTable, viewOf } from '@/rooms/online-table/test-table';
import { CODE } from '@/rooms/seat/test-sessions';

import { requestRoomAdmission } from './admission';
import { usesDurableRoom } from './config';
import { createRequestKernel } from './request-kernel';

/**
 * It rejects each time, because the test that gets this far looks only at the arguments of the
 * call. Jest moves `jest.mock` above the imports and lets its factory use outer variables only if
 * their names start with `mock`.
 */
const mockJoin = jest.fn(async (_game: string, _options: object): Promise<never> => {
  throw new Error('The rooms service is asked');
});
jest.mock('@colyseus/sdk', () => ({
  Client: class {
    joinOrCreate = mockJoin;
  },
}));

/**
 * The answer has no `connection`. That is enough for the request that opens one, which returns
 * `firstView`, but a second read over the same connection would call `connection.request` and
 * break.
 */
const mockConnect = jest.fn(async (_: { signal: AbortSignal; onDisconnected: () => void }) => ({
  firstView: viewOf(),
}));
jest.mock('./load', () => ({
  loadDurableRooms: async () => ({ connectDurableRoom: mockConnect }),
}));

/**
 * A bare revision is enough here, since the kernel reads no other field of a view.
 */
const view = (revision: number) => ({ revision }) as RoomView;

// With `grants`, reading and playing go to the rooms service while a POST stays at the web
// service. Without `grants`, a POST goes to the rooms service, unless it is for a gathering.
test.each([
  [null, 'GET', false, false],
  [{ grants: true }, 'GET', false, true],
  [{ grants: true }, 'PATCH', false, true],
  [{ grants: true }, 'POST', false, false],
  [{}, 'POST', false, true],
  [{}, 'POST', true, false],
])(
  'with the settings %p, a %s request (for a gathering: %p) goes to the rooms service: %p',
  (config, method, night, is) => {
    const httpUrl = 'https://rooms.lumora.test';
    // `config &&` hands null on as it is, for the row that has no settings.
    expect(usesDurableRoom(config && { httpUrl, ...config }, method, night)).toBe(is);
  },
);

describe('answers that arrive late or twice', () => {
  // The timers must be fake before a request is made, because the kernel starts its timeout at
  // once.
  beforeEach(() => void jest.useFakeTimers());
  afterEach(() => void jest.useRealTimers());

  test('an old view completes its request, but is not shown', async () => {
    const applied: number[] = [];
    const book = createRequestKernel(({ revision }) => applied.push(revision));
    const asked = book.request('request-1', 15_000);
    // Revision 9 is shown. The 7 is then dropped, and so is the 7 in the receipt, although that
    // one still completes the request. The last 9 is shown again, because only a lower revision is
    // turned away, so `applied` ends as [9, 9].
    book.push(view(9));
    book.push(view(7));
    book.receipt({ commandId: 'request-1', view: view(7) });
    book.push(view(9));
    expect(await asked).toEqual(view(7));
    expect([applied, book.currentRevision()]).toEqual([[9, 9], 9]);
  });

  test('every request ends exactly once', async () => {
    const book = createRequestKernel(jest.fn());
    const late = book.request('request-1', 15_000);
    // The second request with an id that is still waiting is refused by itself. The first one
    // keeps its place and its timer, and so can still time out below.
    await expect(book.request('request-1', 15_000)).rejects.toThrow('duplicate_command');
    jest.advanceTimersByTime(15_000);
    await expect(late).rejects.toThrow('unavailable');
    // The timeout has removed the request, so this receipt matches nothing. Even its view is
    // ignored, and the revision stays at its initial -1.
    book.receipt({ commandId: 'request-1', view: view(1) });
    expect(book.currentRevision()).toBe(-1);

    // A receipt without a view is a refusal. Its message becomes the error, and `room_error` fills
    // in when there is no message.
    const refused = ['request-2', 'request-3'].map((id) => book.request(id, 15_000));
    book.receipt({ commandId: 'request-2', message: 'not_your_turn' });
    book.receipt({ commandId: 'request-3' });
    await expect(refused[0]).rejects.toThrow('not_your_turn');
    await expect(refused[1]).rejects.toThrow('room_error');

    const waiting = ['request-4', 'request-5'].map((id) => book.request(id, 15_000));
    book.fail(new Error('unavailable'));
    for (const command of waiting) await expect(command).rejects.toThrow('unavailable');
  });
});

const NOW = 1_777_665_600_000;
const HOUR = 3_600_000;

// The limits are tested from both sides: a grant of 4096 characters passes and one of 4097 fails,
// and an expiry of `NOW + 1` passes while `NOW` itself counts as expired.
test.each([
  [
    'of the greatest length is accepted',
    200,
    { grant: 'x'.repeat(4096), expiresAt: NOW + 1, more: 1 },
    null,
  ],
  ['that is too long fails', 200, { grant: 'x'.repeat(4097), expiresAt: NOW + 1 }, 'unavailable'],
  ['that has just expired fails', 200, { grant: 'x', expiresAt: NOW }, 'unavailable'],
  ['without a grant fails', 200, { grant: '', expiresAt: NOW + 1 }, 'unavailable'],
  ['that the service refuses fails', 403, { error: 'unauthorized' }, 'unauthorized'],
  ['that can’t be read fails', 500, 'oops', 'unavailable'],
])('an admission %s', async (_, status, body, failure) => {
  // `JSON.stringify` makes 'oops' a quoted string, so that body is valid JSON, but not an object
  // that could name an error.
  const transport = jest.fn(async () => new Response(JSON.stringify(body), { status }));
  const asked = requestRoomAdmission({
    endpoint: 'https://lumora.test',
    code: 'A/B',
    token: 'secret',
    transport,
    headers: async () => ({ 'x-client': 'native' }),
    isCurrent: () => true,
    now: () => NOW,
  });
  // The extra field `more` in the first row must not get through, so the keys are compared
  // exactly.
  if (failure) await expect(asked).rejects.toThrow(failure);
  else expect(Object.keys(await asked)).toEqual(['grant', 'expiresAt']);
  // The slash in the code is escaped, or it would split the path. The request is checked in the
  // failing rows too.
  expect(transport).toHaveBeenCalledWith(
    'https://lumora.test/api/play/rooms/A%2FB/admission',
    expect.objectContaining({
      headers: expect.objectContaining({ 'x-client': 'native', 'x-player-token': 'secret' }),
    }),
  );
});

test('an admission is not used if the user has signed out meanwhile', async () => {
  let current = true;
  const asked = requestRoomAdmission({
    endpoint: 'https://lumora.test',
    code: 'A',
    token: 'secret',
    now: () => NOW,
    headers: async () => ({}),
    isCurrent: () => current,
    transport: async () => {
      // The user changes while the request is under way. The answer itself is valid, so the
      // refusal has to come from a check made after it has arrived.
      current = false;
      return new Response(JSON.stringify({ grant: 'x', expiresAt: NOW + 1 }));
    },
  });
  await expect(asked).rejects.toThrow('identity_changed');
});

test('in the background the app closes the connection, or its player would count as present', async () => {
  const { opening, ports, keep } = testTable();
  const rooms = { httpUrl: 'https://rooms.lumora.test', grants: true };
  const table = new OnlineTable(opening, { ...ports, rooms });
  keep();
  await table.findSeat();
  expect(table.snapshot().room).not.toBeNull();
  // This is the first call in the whole suite, as no test above opens a table. A test placed
  // earlier that does so would shift the index.
  const { signal } = mockConnect.mock.calls[0]![0];
  expect(signal.aborted).toBe(false);
  table.setVisible(false);
  expect(signal.aborted).toBe(true);
});

test('while the rooms service is away, phones that look for their table do not count as sitting there', async () => {
  const { opening, ports, service, keep } = testTable();
  const rooms = { httpUrl: 'https://rooms.lumora.test', grants: true };
  const table = new OnlineTable(opening, { ...ports, rooms });
  keep();
  // Only the first attempt to connect fails; the mock then goes back to its usual answer.
  mockConnect.mockRejectedValueOnce(new Error('unavailable'));
  await table.findSeat();
  expect(table.snapshot().seatStatus).toBe('away');
  const reads = service.calls.filter(({ to }) => to === READ);
  // The whole list is compared, so a single read without the header would appear as undefined and
  // fail the test.
  expect(reads.map(({ headers }) => headers['x-lumora-glance'])).toEqual(['1', '1']);
});

test('a host who loses the connection returns to the gathering’s table, not to the form for a new one', async () => {
  const gathering = { nuvraCode: 'ABCDEFGH', nuvraName: 'Eid', guests: [], myGuestId: null };
  const { opening, ports, service } = testTable({ gathering });
  const rooms = { httpUrl: 'https://rooms.lumora.test', grants: true };
  const table = new OnlineTable(opening, { ...ports, rooms });
  service.answers['POST /api/nuvra/ABCDEFGH/games'] = ({ body }) => {
    // The view takes `selfId` from the request, so that it belongs to the player who sent it.
    const firstView = viewOf({ selfId: body.playerId });
    // This answer stays in place, unlike a `Once` mock, so a connection opened after the loss gets
    // the same view.
    mockConnect.mockImplementation(async () => ({ firstView }));
    return [200, firstView];
  };
  await table.findSeat();
  await table.create();
  // The callback takes effect only while its connection is the current one. It then forgets that
  // connection and reports the loss to the table.
  mockConnect.mock.lastCall![0].onDisconnected();
  expect(table.snapshot()).toMatchObject({ seatStatus: 'away', room: null });
  table.retrySearch();
  await flushPromises();
  expect(table.snapshot()).toMatchObject({ seatStatus: 'known', room: { code: CODE } });
});

test.each([
  ['fast', 7],
  ['slow', -7],
])('a phone whose clock is hours %s opens its table at the rooms service', async (_, hours) => {
  const { opening, ports, service, keep } = testTable();
  const right = Date.now();
  // Only `Date.now` is shifted. `new Date(right)` below still gives the true time, which the phone
  // can learn from the `date` header alone.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(right + hours * HOUR);
  // Both rows share the mock, so without this the second could pass on the call of the first.
  mockJoin.mockClear();
  const transport: Transport = async (...request) => {
    const answer = (await service.transport(...request)) as Response;
    answer.headers.set('date', new Date(right).toUTCString());
    return answer;
  };
  // On a phone that is 7 hours fast, a grant valid for 6 hours looks as if it ran out an hour ago.
  // On one that is 7 hours slow, it seems to last 13 hours.
  service.answers[`${READ}/admission`] = [200, { grant: 'let me in', expiresAt: right + 6 * HOUR }];
  mockConnect.mockImplementationOnce(jest.requireActual('./connect').connectDurableRoom);
  const rooms = { httpUrl: 'https://rooms.lumora.test', grants: true };
  const table = new OnlineTable(opening, { ...ports, rooms, transport, now: Date.now });
  keep();
  await table.findSeat();
  // Joining fails in the mock, so the proof is that the client was asked with the grant at all.
  expect(mockJoin.mock.lastCall?.[1]).toMatchObject({ grant: 'let me in' });
  clock.mockRestore();
  // The service clock is shared, so it gets the true time again, after the spy on `Date.now` is
  // gone.
  serviceClock.adjust(new Date().toUTCString());
});
