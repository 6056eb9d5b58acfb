/*
 * Checks what the hub does when a gathering is opened from an invitation code or link, and what
 * stays behind when that fails. The tests start a hub with mocked requests through `startHub`,
 * mount it, call `join`, and then read `hub.snapshot()`, the screen in `frame` and the number of
 * requests. A failure that is only temporary leaves the invitation waiting, and `retryInvitation`,
 * called by hand here, sends it again. A final refusal, a success or a turn to something else ends
 * the waiting.
 */
import { InvitationError } from '@/account/invitation-error';
import { flushPromises } from '@/account/test-service';
import { evening } from '@/gatherings/test-gatherings';

import type { GatheringsHub } from './hub';
import { code, codes, deleted, later, other, plan, refusal, startHub } from './test-hub';

test('a link that cannot be opened is reported on home, not on the page of an earlier invitation', async () => {
  const { hub, client, frame } = startHub();
  hub.mount(null);
  // This join succeeds and leads to the page of OTHER222, so the check for 'home' below shows that
  // the failing link really leaves that page.
  await hub.join('OTHER222');
  client.join.mockRejectedValueOnce(new InvitationError('invalid'));
  await hub.join('https://lumora.test/s/57FLW5', true);
  expect(frame.screen).toBe('home');
  expect(hub.snapshot().problem).toBe('notFound');
});

test.each([
  ['notFound', refusal(404), 'THIRD222'],
  ['network', new InvitationError('network'), 'THIRD222'],
  ['sessionExpired', refusal(401), null],
  ['notFound', new InvitationError('invalid'), 'THIRD222'],
] as const)(
  'an invitation that cannot be opened is reported as "%s"',
  async (problem, error, fallbackCode) => {
    const join = jest.fn().mockRejectedValue(error);
    const { hub } = startHub({ join });
    hub.mount(null);
    await flushPromises();
    expect(await hub.join('https://elsewhere.test/s/third222')).toBe(false);
    // The code is taken from the link and put in capitals: 'third222' becomes 'THIRD222'. It is
    // offered again as `fallbackCode` except after the end of the session.
    expect(hub.snapshot()).toMatchObject({ problem, fallbackCode, joining: true });
    // An ended session also empties the list; the other failures leave its two gatherings alone.
    expect(codes(hub)).toHaveLength(problem === 'sessionExpired' ? 0 : 2);
  },
);

describe('an invitation that got no answer', () => {
  const offline = new InvitationError('network');

  async function startWaiting(change = {}) {
    const join = jest.fn().mockRejectedValue(offline);
    const started = startHub({ join, ...change });
    started.hub.mount(null);
    await flushPromises();
    await started.hub.join('https://elsewhere.test/s/third222');
    // `mockClear` drops the recorded calls but keeps the rejection, so the tests count from zero
    // and a retry goes on failing until they set another answer.
    join.mockClear();
    return { ...started, join };
  }

  test('opens by itself once there is a connection, but not while a gathering is being created', async () => {
    const { hub, join, frame, client, busy } = await startWaiting();
    frame.onNavigate('gatherings');
    expect(hub.snapshot()).toMatchObject({ problem: 'network', fallbackCode: 'THIRD222' });
    client.list.mockRejectedValue(offline);
    await hub.refreshScreen();
    // Emptying the array in place keeps the one that the hub's mocks write to. The last check then
    // covers only the retries and moves from here on.
    busy.length = 0;
    await hub.retryInvitation();
    join.mockResolvedValue(other);
    // A user who is creating a gathering is not interrupted.
    frame.onNavigate('create');
    expect(hub.snapshot().problem).toBeNull();
    await hub.retryInvitation();
    // The retry before the move to 'create' made this one call; the retry on that screen sent
    // nothing, although `join` would have succeeded by then.
    expect(join).toHaveBeenCalledTimes(1);
    frame.onNavigate('home');
    await hub.retryInvitation();
    expect(frame.screen).toBe('invite');
    expect(hub.snapshot()).toMatchObject({ selected: other, problem: null });
    await hub.retryInvitation();
    // The second call opened the gathering. The retry after it finds nothing waiting and sends
    // none.
    expect(join).toHaveBeenCalledTimes(2);
    expect(busy).toEqual([]);
  });

  test.each<[string, (hub: GatheringsHub) => Promise<unknown>]>([
    ['another gathering', (hub) => hub.open(code)],
    ['another invitation', (hub) => hub.join('WRONG222')],
    ['a new gathering', (hub) => hub.create(plan)],
  ])('is given up when the user turns to %s, even if that fails', async (_what, turnTo) => {
    const failing = jest.fn().mockRejectedValue(refusal(404));
    const { hub, join } = await startWaiting({ get: failing, create: failing });
    const late = later<typeof other>();
    // The retry takes the answer that is held back; a later `join`, as in the case of 'WRONG222',
    // is refused with 404.
    join.mockReturnValueOnce(late.answer).mockRejectedValue(refusal(404));
    // Not awaited, so that the user turns elsewhere while this request is still under way. Its
    // answer arrives afterwards and must not open the page.
    const knock = hub.retryInvitation();
    await turnTo(hub);
    late.give(other);
    await knock;
    join.mockClear();
    await hub.retryInvitation();
    expect(join).not.toHaveBeenCalled();
    expect(hub.snapshot().selected).not.toBe(other);
  });

  test('is requested once at a time, and reported again after a visit to another screen', async () => {
    const { hub, join, frame } = await startWaiting();
    frame.onNavigate('create');
    frame.onNavigate('home');
    // Changing screens clears the message but not the waiting invitation, which the retries below
    // still send.
    expect(hub.snapshot().problem).toBeNull();
    await Promise.all([hub.retryInvitation(), hub.retryInvitation()]);
    expect(join).toHaveBeenCalledTimes(1);
    const told = { problem: 'network', fallbackCode: 'THIRD222', joining: true };
    expect(hub.snapshot()).toMatchObject(told);
    // A failed retry must release its hold on the request, or this later one would never be sent.
    await hub.retryInvitation();
    expect(join).toHaveBeenCalledTimes(2);
  });

  test('is requested only once a minute after too many requests', async () => {
    const { hub, join, frame } = await startWaiting();
    const told = { problem: 'limited', fallbackCode: 'THIRD222', joining: true };
    join.mockRejectedValue(refusal(429));
    await hub.join('THIRD222');
    expect(hub.snapshot()).toMatchObject(told);
    // Twelve turns of five seconds make the minute. The join above was request 1, so eleven turns
    // leave the count at 1 and the twelfth makes it 2; the next round goes from 2 to 3 in the same
    // way.
    for (const asked of [2, 3]) {
      // In the app, each turn comes after five seconds.
      for (let turn = 1; turn < 12; turn += 1) await hub.retryInvitation();
      expect(join).toHaveBeenCalledTimes(asked - 1);
      await hub.retryInvitation();
      expect(join).toHaveBeenCalledTimes(asked);
      expect(hub.snapshot()).toMatchObject(told);
    }
    join.mockResolvedValue(other);
    for (let turn = 1; turn <= 12; turn += 1) await hub.retryInvitation();
    expect(frame.screen).toBe('invite');
    expect(hub.snapshot()).toMatchObject({ selected: other, problem: null });
  });

  test('is not requested again once its gathering has been deleted', async () => {
    const { hub, join } = await startWaiting({ knows: async () => false });
    join.mockRejectedValue(deleted);
    // A deleted gathering is a final answer, unlike 'network' or 'limited', so this one retry ends
    // the waiting.
    await hub.retryInvitation();
    expect(hub.snapshot().problem).toBe('notFound');
    join.mockClear();
    await hub.retryInvitation();
    expect(join).not.toHaveBeenCalled();
  });
});

test.each([
  ['network', new InvitationError('network')],
  ['limited', refusal(429)],
] as const)(
  'the link of a gathering that was read before opens it as it was, with the problem "%s"',
  async (pageProblem, error) => {
    const { hub, client, frame } = startHub();
    hub.mount(null);
    await flushPromises();
    client.join.mockRejectedValue(error);
    // OTHER222 is already in the list that was read after mounting. The failure therefore goes to
    // `pageProblem` on the opened page, and no code is left waiting.
    await hub.join('https://lumora.test/s/other222', true);
    expect(frame.screen).toBe('invite');
    const opened = { selected: other, pageProblem, problem: null, waitingCode: null };
    expect(hub.snapshot()).toMatchObject(opened);
  },
);

test('the link to a deleted gathering is called wrong only on a phone where it never opened', async () => {
  const join = jest.fn().mockRejectedValue(deleted);
  // `knows` decides between the two messages: true for `code` gives the notice 'cancelled' and
  // forgets the gathering, false for OTHER222 gives 'notFound'.
  const { hub, client } = startHub({ join, knows: async (asked: string) => asked === code });
  hub.mount(null);
  await hub.join(code);
  expect(hub.snapshot()).toMatchObject({ problem: null, notice: 'cancelled' });
  expect(client.forget).toHaveBeenCalledWith(code);
  await hub.join('OTHER222');
  expect(hub.snapshot()).toMatchObject({ problem: 'notFound', notice: null });
});

test('the link to a deleted gathering names it from what the phone has kept', async () => {
  const join = jest.fn().mockRejectedValue(deleted);
  const { hub, client } = startHub({ join, knows: async () => true });
  // With an empty list, the name can only come from `keptPlan`.
  client.list.mockResolvedValue([]);
  client.keptPlan.mockResolvedValue(evening());
  hub.mount(null);
  await hub.join(code, true);
  expect(hub.snapshot().selected?.deleted?.name).toBe('Cards at ours');
  expect(codes(hub)).toEqual([code]);
  expect(client.forget).not.toHaveBeenCalled();
});
