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

/** A device and a service that outlive the session; `steps` is what they were told to do. */
function setUp(stored: LogoutPhase | null = null) {
  const steps: string[] = [];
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
    const session = new AccountSession(ports, 100);
    const seen: string[] = [session.snapshot().status];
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

test('signing in, coming back, and logging out', async () => {
  const { session, seen, steps, start } = setUp();
  expect(await session.restore()).toEqual({ status: 'needs-login', account: null });
  expect(await session.signIn(' rima@x.org ', ' pass ')).toEqual({
    status: 'verified',
    account: rima,
  });
  expect(steps).toEqual(['refresh', 'sign in rima@x.org  pass ', 'refresh']);
  expect((await start().session.restore()).account).toEqual(rima);

  steps.length = 0;
  await Promise.all([session.logout(), session.logout()]);
  expect(steps).toEqual(['save revoke', 'revoke', 'save cleanup', 'clear', 'save null']);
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
] as const)('a process that ended before its %s is done finishes it first', async (phase, left) => {
  const { session, steps } = setUp(phase);
  expect((await session.signIn('rima@x.org', 'pass')).status).toMatch(/^logout/);
  expect(steps).toEqual([]);
  expect((await session.restore()).status).toBe('needs-login');
  expect(steps).toEqual(left);
});

test('a logout that cannot go on says how far it came, and goes on from there', async () => {
  const { session, steps, ports, device, start } = setUp();
  await session.signIn('rima@x.org', 'pass');
  const { revoke, clearLocal } = ports;
  ports.revoke = unreachable;
  ports.clearLocal = unreachable;

  const logout = session.logout();
  expect(session.snapshot()).toEqual({ status: 'logout-pending', account: null });
  expect((await logout).status).toBe('logout-pending');
  expect(device.stored).toBe('revoke');

  ports.revoke = revoke;
  expect((await session.restore()).status).toBe('logout-cleanup-pending');
  expect(device.stored).toBe('cleanup');

  ports.clearLocal = clearLocal;
  steps.length = 0;
  expect((await start().session.restore()).status).toBe('needs-login');
  expect(steps).toEqual(['clear', 'save null']);
});

test('a logout silences the restore and the sign-in that still wait for the service', async () => {
  const { session, seen, ports } = setUp();
  const answer = laterAnswer();
  ports.refresh = async () => {
    await answer.answer();
    return rima;
  };
  const waiting = [session.restore(), session.signIn('rima@x.org', 'pass')];
  await flushPromises();
  const logout = session.logout();
  answer.give([200]);
  await Promise.all([...waiting, logout]);
  expect(seen).not.toContain('verified');
  expect(session.snapshot().status).toBe('needs-login');
});

test.each<[string, Partial<AccountSessionPorts>]>([
  ['does not answer in time', { refresh: () => new Promise(() => undefined) }],
  ['cannot be reached', { refresh: unreachable }],
  ['says too much', { refresh: async () => ({ ...rima, email: 'rima@x.org' }) }],
  ['trusts too little', { refresh: async () => ({ ...rima, trust: 'claimed' }) }],
  ['says nothing', { refresh: async () => undefined }],
  ['is not asked, as the device is locked', { loadLogout: unreachable }],
])('a service that %s is unavailable until the next try', async (_case, broken) => {
  const { session, ports, device } = setUp();
  const working = { ...ports };
  Object.assign(ports, broken);
  expect(await session.restore()).toEqual({ status: 'unavailable', account: null });
  Object.assign(ports, working);
  device.signedIn = rima;
  expect((await session.restore()).status).toBe('verified');
});

test.each([
  ['rima@x', 'pass'],
  ['rima@.org', 'pass'],
  ['rima@x.org', ''],
  ['rima@x.org', 'x'.repeat(129)],
  [`${'r'.repeat(315)}@x.org`, 'pass'],
])('%s with the password "%s" is not sent', async (email, password) => {
  const { session, steps } = setUp();
  expect((await session.signIn(email, password)).status).toBe('unavailable');
  expect(steps).toEqual([]);
});

test('a deadline is 100 to 10000 whole milliseconds', () => {
  const { ports } = setUp();
  for (const ms of [99, 10_001, 2.5, NaN]) expect(() => new AccountSession(ports, ms)).toThrow();
  for (const ms of [100, 10_000]) expect(() => new AccountSession(ports, ms)).not.toThrow();
});
