import { startService } from '../test-service';

const PASSWORD = 'a long password';

const result = (id: string) => ({
  id,
  game: 'trix',
  finishedAt: '2026-12-01T20:00:00.000Z',
  selfId: '00000000-0000-4000-8000-000000000001',
  players: [{ id: '00000000-0000-4000-8000-000000000001', name: 'Lina', avatarId: 3, score: 40 }],
});

test('an account follows its owner from phone to phone, and each phone leaves by itself', async () => {
  const { phone } = await startService();
  const first = phone();
  await first.signUp(' Lina@Example.com ', PASSWORD);
  await first.saveProfile({ name: 'Lina', avatarId: 7 });

  const second = phone();
  expect(await second.login('lina@example.com', PASSWORD)).toMatchObject({
    name: 'Lina',
    avatarId: 7,
  });
  await first.signOut();
  expect(await first.currentAccount()).toBeNull();
  expect(await second.currentAccount()).toMatchObject({ email: 'lina@example.com' });
});

test('what the service refuses reaches the user as what it is', async () => {
  const { phone } = await startService();
  await phone().signUp('lina@example.com', PASSWORD);
  await expect(phone().signUp('lina@example.com', PASSWORD)).rejects.toMatchObject({
    kind: 'emailTaken',
  });
  await expect(phone().login('lina@example.com', 'another password')).rejects.toMatchObject({
    kind: 'wrongCredentials',
  });
  await expect(phone().login('omar@example.com', PASSWORD)).rejects.toMatchObject({
    kind: 'wrongCredentials',
  });

  for (let attempt = 0; attempt < 9; attempt += 1) {
    await phone()
      .login('lina@example.com', 'a guess at it')
      .catch(() => undefined);
  }
  await expect(phone().login('lina@example.com', PASSWORD)).rejects.toMatchObject({
    kind: 'network',
  });
});

test('kept results belong to their account, each of them once, and go with it', async () => {
  const { phone, ask } = await startService();
  const lina = phone();
  await lina.signUp('lina@example.com', PASSWORD);
  const ids = ['0123456789AB', '0123456789AC'];
  for (const id of [...ids, ids[0]!]) expect(await lina.keepResult(result(id) as never)).toBe(true);
  expect(await lina.keptResults()).toHaveLength(2);

  const omar = phone();
  await omar.signUp('omar@example.com', PASSWORD);
  expect(await omar.keptResults()).toEqual([]);

  const token = await lina.accessToken();
  await lina.deleteAccount('lina@example.com', PASSWORD);
  const late = await ask('/api/account/history', { headers: { authorization: `Bearer ${token}` } });
  expect([late.status, await late.json()]).toEqual([401, { error: 'unauthenticated' }]);
  await phone().signUp('lina@example.com', PASSWORD);
});

test('Google opens its own accounts only', async () => {
  const { phone, google } = await startService();
  const token = await google({ sub: 'g1', email: 'Lina@Example.com' });
  const lina = phone();
  expect(await lina.signInWithGoogle(token)).toMatchObject({ email: 'lina@example.com' });
  expect(await lina.googleLink()).toEqual({ linked: true, canUnlink: false });
  await expect(lina.unlinkGoogle()).rejects.toMatchObject({ kind: 'passwordRequired' });

  const omar = phone();
  await omar.signUp('omar@example.com', PASSWORD);
  await expect(omar.linkGoogle(token)).rejects.toMatchObject({ kind: 'googleTaken' });
  const own = await google({ sub: 'g2', email: 'omar@example.com' });
  await expect(phone().signInWithGoogle(own)).rejects.toMatchObject({ kind: 'googleConflict' });
  expect(await omar.linkGoogle(own)).toEqual({ linked: true, canUnlink: true });
  expect(await phone().signInWithGoogle(own)).toMatchObject({ email: 'omar@example.com' });

  const refused: [string, string][] = [
    ['wrongCredentials', await google({ sub: 'g3', email: 'eve@example.com' }, 'another app')],
    ['wrongCredentials', `${token.slice(0, -4)}AAAA`],
    [
      'googleUnverified',
      await google({ sub: 'g4', email: 'eve@example.com', email_verified: false }),
    ],
  ];
  for (const [kind, bad] of refused) {
    await expect(phone().signInWithGoogle(bad)).rejects.toMatchObject({ kind });
  }
});

test('a body that is too large, too deep or not JSON costs nothing', async () => {
  const { ask } = await startService();
  const deep = `{"email":${'['.repeat(10_000)}${']'.repeat(10_000)}}`;
  for (const body of ['{', 'null', deep, JSON.stringify({ email: 'x'.repeat(300_000) })]) {
    const answer = await ask('/api/account/login', { method: 'POST', body });
    expect([answer.status, await answer.json()]).toEqual([400, { error: 'invalid' }]);
  }
});
