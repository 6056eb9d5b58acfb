/*
 * Runs RoomAccountSeat against a service with prepared answers and checks what it sends, returns
 * and refuses. Two rules run through the tests: an answer that arrives after invalidate() is
 * dropped, and a new token is sent only after the device has saved it.
 */
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';

import { RoomAccountSeat, roomIdentityResult } from './account-seat';
import { CODE } from './test-sessions';

const SESSION = 'GET /api/account/session';
const SEAT = `GET /api/play/rooms/${CODE}/account`;
const TAKE = `POST /api/play/rooms/${CODE}/account`;
const recovery = { requestId: 'r1', token: 't2' };

/**
 * Returns the service as well, because its list of calls shows whether a request went out.
 */
function client(answers: TestService['answers'], session = { authorization: 'Bearer rima' }) {
  const service = new TestService(answers);
  const headers = async () => session;
  const { transport } = service;
  const seats = new RoomAccountSeat({ endpoint: 'https://lumora.test', headers, transport });
  return { service, seats };
}

test.each<[unknown, number, string | null | Error]>([
  [{ email: 'Rima@X.org', name: 'Rima' }, 200, 'rima@x.org'],
  [{ error: 'unauthenticated' }, 401, null],
  [{ email: '' }, 200, new Error('unavailable')],
  [{}, 503, new Error('unavailable')],
  [{ error: 'rate_limited' }, 429, new Error('rate_limited')],
])('who is signed in: %j', async (body, status, account) => {
  const { seats, service } = client({ [SESSION]: [status, body] });
  const asked = seats.account();
  if (account instanceof Error) await expect(asked).rejects.toThrow(account.message);
  else expect(await asked).toBe(account);
  expect(service.calls[0]!.headers.authorization).toBe('Bearer rima');
});

test('a phone without a session does not ask who is signed in', async () => {
  const { seats, service } = client({}, {} as never);
  expect(await seats.account()).toBeNull();
  expect(service.calls).toEqual([]);
});

test('looking up the account’s seat returns null if there is none', async () => {
  const seat = { playerId: 'p1', name: 'ريما', avatarId: 7 };
  const lookup = (body: unknown) => client({ [SEAT]: [200, body] }).seats.lookup(CODE);
  expect(await lookup({ seat })).toEqual(seat);
  expect(await lookup({ seat: null })).toBeNull();
  // None of these fits the schema of the reply: the seat is missing, there is no object, or the
  // avatar number is not whole.
  for (const reply of [{}, null, '"seat"', { seat: { ...seat, avatarId: 2.5 } }]) {
    await expect(lookup(reply)).rejects.toThrow('unavailable');
  }
});

test('an answer for somebody who is no longer signed in is dropped', async () => {
  const { answer, give } = laterAnswer();
  const { seats, service } = client({ [TAKE]: answer });
  const claim = seats.claim(CODE, 't1');
  // Lets the request go out, so that invalidate() falls between the sending and the answer.
  await flushPromises();
  expect(service.calls[0]!.body).toEqual({ action: 'claim', token: 't1' });
  seats.invalidate();
  give([200, { code: CODE }]);
  await expect(claim).rejects.toThrow('identity_changed');
  // A new request takes its own guard, so the earlier invalidate() does not affect it.
  expect(await seats.claim(CODE, 't1')).toEqual({ code: CODE });

  // One invalidate() has made the revision 1, so a result asked for at 1 passes and one asked for
  // at 0 fails.
  const revision = () => seats.revision;
  expect(await roomIdentityResult(1, revision, Promise.resolve('room'))).toBe('room');
  await expect(roomIdentityResult(0, revision, Promise.resolve())).rejects.toThrow(
    'identity_changed',
  );
});

describe('taking a seat over', () => {
  const refused = jest.fn(async () => undefined);
  afterEach(() => refused.mockClear());

  test('sends the new token only once it is saved', async () => {
    const { seats, service } = client({ [TAKE]: [200, { code: CODE }] });
    // recover awaits the save outside its try block, so a failure there neither sends the token
    // nor calls refused.
    const unkept = () => Promise.reject(new Error('storage'));
    await expect(seats.recover(CODE, recovery, unkept, refused)).rejects.toThrow('storage');
    expect(service.calls).toEqual([]);

    // Checks inside the callback, at the moment of saving, that nothing has been sent yet.
    const kept = async () => expect(service.calls).toEqual([]);
    expect(await seats.recover(CODE, recovery, kept, refused)).toEqual({ code: CODE });
    expect(service.calls[0]!.body).toEqual({ action: 'recover', ...recovery });
    expect(refused).not.toHaveBeenCalled();
  });

  // After "seat_conflict" the saved token is left alone; in all three rows the caller still gets
  // the error.
  test.each([
    ['recovery_limit', [['recovery_limit']]],
    ['seat_recovered', [['seat_recovered']]],
    ['seat_conflict', []],
  ])('after a refusal with "%s", calls `refused` with %j', async (error, calls) => {
    const { seats } = client({ [TAKE]: [409, { error }] });
    const recovered = seats.recover(CODE, recovery, async () => undefined, refused);
    await expect(recovered).rejects.toThrow(error);
    expect(refused.mock.calls).toEqual(calls);
  });

  test('stops if another user signs in while the token is being saved', async () => {
    const { seats, service } = client({ [TAKE]: [200, {}] });
    // The user changes while before runs, so the check right after it stops recover ahead of the
    // request.
    const recovered = seats.recover(CODE, recovery, async () => seats.invalidate(), refused);
    await expect(recovered).rejects.toThrow('identity_changed');
    expect(service.calls).toEqual([]);
  });
});
