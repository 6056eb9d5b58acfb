/*
 * Tests the session by itself, with ports that stand in for the service and the device. `setUp`
 * keeps one device whose state outlives the sessions, so calling `start` again acts as a restart
 * of the app. The ports write their calls to `steps`, and `seen` collects the statuses that a
 * listener observes. Several tests replace a port after the session was created, which works
 * because the session looks its ports up when it uses them.
 */
import { flushPromises, laterAnswer } from '@/account/test-service';

import {
  type AccountProjection,
  AccountSession,
  type AccountSessionPorts,
  type LogoutPhase,
} from './account-session';

const rima: AccountProjection = {
  principalId: '11111111-1111-4111-8111-1111111111AA',
  trust: 'verified',
  displayName: 'Rima',
};

/**
 * Sets up a device and a service, on which `start` creates another session, as after a restart of
 * the app. `steps` lists what the sessions have asked of them.
 */
function setUp(stored: LogoutPhase | null = null) {
  const steps: string[] = [];
  // `stored` is the saved logout phase, and `signedIn` is what the service would answer to a
  // refresh, null for nobody.
  const device = { stored, signedIn: null as unknown };
  const ports: AccountSessionPorts = {
    loadLogout: async () => device.stored,
    saveLogout: async (phase) => {
      steps.push(`save ${phase}`);
      device.stored = phase;
    },
    refresh: async () => {
      steps.push('refresh');
      return device.signedIn;
    },
    signIn: async (email, password) => {
      steps.push(`sign in ${email} ${password}`);
      device.signedIn = rima;
    },
    revoke: async () => {
      steps.push('revoke');
      device.signedIn = null;
    },
    clearLocal: async () => void steps.push('clear'),
  };
  const start = () => {
    // 100 milliseconds is the shortest limit allowed, which keeps the test of a silent service
    // quick.
    const session = new AccountSession(ports, 100);
    const seen: string[] = [session.snapshot().status];
    // This listener throws and is added first, so `seen` fills up only if the session goes on to
    // its other listeners after an error.
    session.subscribe(() => {
      throw new Error('a broken screen');
    });
    session.subscribe(() => void seen.push(session.snapshot().status));
    return { session, seen };
  };
  return { steps, device, ports, start, ...start() };
}

const unreachable = async () => {
  throw new Error('offline');
};

test('a user signs in, is still signed in after a restart, and logs out', async () => {
  const { session, seen, steps, start } = setUp();
  expect(await session.restore()).toEqual({ status: 'needs-login', account: null });
  expect(await session.signIn(' rima@x.org ', ' pass ')).toEqual({
    status: 'verified',
    account: rima,
  });
  // The address is trimmed but the password is not, hence the two spaces before `pass`. The
  // refresh afterwards is what brings the account.
  expect(steps).toEqual(['refresh', 'sign in rima@x.org  pass ', 'refresh']);
  expect((await start().session.restore()).account).toEqual(rima);

  steps.length = 0;
  await Promise.all([session.logout(), session.logout()]);
  // Two logouts at the same time share one run. Each phase is saved before its work starts, so a
  // restart in between knows where to go on.
  expect(steps).toEqual(['save revoke', 'revoke', 'save cleanup', 'clear', 'save null']);
  // Leaves out repeats of the same status in a row, as a listener may be told more than once.
  expect(seen.filter((status, index) => status !== seen[index - 1])).toEqual([
    'restoring',
    'needs-login',
    'restoring',
    'verified',
    'logout-pending',
    'logout-cleanup-pending',
    'needs-login',
  ]);
});

test.each([
  ['revoke', ['save revoke', 'revoke', 'save cleanup', 'clear', 'save null']],
  ['cleanup', ['clear', 'save null']],
] as const)(
  'a logout whose "%s" was interrupted by a restart is finished before anybody can sign in',
  async (phase, left) => {
    const { session, steps } = setUp(phase);
    // While a logout is pending, signing in is turned away without touching the service or the
    // device. The restore below is what finishes the logout.
    expect((await session.signIn('rima@x.org', 'pass')).status).toMatch(/^logout/);
    expect(steps).toEqual([]);
    expect((await session.restore()).status).toBe('needs-login');
    expect(steps).toEqual(left);
  },
);

test('a logout that fails halfway says so, and continues from there at the next attempt', async () => {
  const { session, steps, ports, device, start } = setUp();
  await session.signIn('rima@x.org', 'pass');
  const { revoke, clearLocal } = ports;
  ports.revoke = unreachable;
  ports.clearLocal = unreachable;

  const logout = session.logout();
  // Read before the logout is awaited: the account must vanish from the screen at once, not after
  // the service has answered.
  expect(session.snapshot()).toEqual({ status: 'logout-pending', account: null });
  expect((await logout).status).toBe('logout-pending');
  expect(device.stored).toBe('revoke');

  ports.revoke = revoke;
  // Now the revoke succeeds and the clearing still fails, so the saved phase has moved on from
  // "revoke" to "cleanup".
  expect((await session.restore()).status).toBe('logout-cleanup-pending');
  expect(device.stored).toBe('cleanup');

  ports.clearLocal = clearLocal;
  steps.length = 0;
  expect((await start().session.restore()).status).toBe('needs-login');
  // The new session does not revoke a second time, because the saved phase says that this part is
  // done.
  expect(steps).toEqual(['clear', 'save null']);
});

test('after a logout, the answers to an earlier restore and sign-in are ignored', async () => {
  const { session, seen, ports } = setUp();
  const answer = laterAnswer();
  ports.refresh = async () => {
    await answer.answer();
    return rima;
  };
  const waiting = [session.restore(), session.signIn('rima@x.org', 'pass')];
  // Gives the restore and the sign-in time to get under way before the logout overtakes them.
  await flushPromises();
  const logout = session.logout();
  answer.give([200]);
  await Promise.all([...waiting, logout]);
  // Both earlier calls do receive the account in the end, but it belongs to a time before the
  // logout and must not be shown.
  expect(seen).not.toContain('verified');
  expect(session.snapshot().status).toBe('needs-login');
});

// An answer has to match the expected shape exactly: an extra field or another `trust` makes it
// unusable. Undefined is not the same as null, which would mean that nobody is signed in.
test.each<[string, Partial<AccountSessionPorts>]>([
  ['does not answer in time', { refresh: () => new Promise(() => undefined) }],
  ['cannot be reached', { refresh: unreachable }],
  ['sends an unexpected field', { refresh: async () => ({ ...rima, email: 'rima@x.org' }) }],
  ['sends an unverified account', { refresh: async () => ({ ...rima, trust: 'claimed' }) }],
  ['sends no account', { refresh: async () => undefined }],
  ['is not asked, because the store cannot be read,', { loadLogout: unreachable }],
])('a service that %s counts as unavailable until the next attempt', async (_case, broken) => {
  const { session, ports, device } = setUp();
  // Copied before the broken port goes in, so that the second half of the test can put the working
  // ones back.
  const working = { ...ports };
  Object.assign(ports, broken);
  expect(await session.restore()).toEqual({ status: 'unavailable', account: null });
  Object.assign(ports, working);
  device.signedIn = rima;
  expect((await session.restore()).status).toBe('verified');
});

// The rows are a domain without a dot, a domain starting with a dot, an empty password, a password
// of 129 characters, and an address of 315 + 6 = 321 characters.
test.each([
  ['rima@x', 'pass'],
  ['rima@.org', 'pass'],
  ['rima@x.org', ''],
  ['rima@x.org', 'x'.repeat(129)],
  [`${'r'.repeat(315)}@x.org`, 'pass'],
])('a sign-in as %s with the password "%s" is not sent', async (email, password) => {
  const { session, steps } = setUp();
  expect((await session.signIn(email, password)).status).toBe('unavailable');
  // Not even a refresh is sent for input that is refused.
  expect(steps).toEqual([]);
});

test('the time limit must be a whole number from 100 to 10000 milliseconds', () => {
  const { ports } = setUp();
  // The first two lie just outside the range and the others are not whole numbers. The next line
  // shows that both ends of the range are allowed.
  for (const ms of [99, 10_001, 2.5, NaN]) expect(() => new AccountSession(ports, ms)).toThrow();
  for (const ms of [100, 10_000]) expect(() => new AccountSession(ports, ms)).not.toThrow();
});
