import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { httpFetch } from '@/platform/http';

import { localXp } from './local-xp';

const session = { email: 'rima@x.org', name: null, avatarId: null, token: 't'.repeat(43) };
const REPORT = 'POST /api/account/progression/local-game';
const LOGIN = 'POST /api/account/login';
const award = { amount: 20, capped: false };

const useService = ({ transport }: TestService) =>
  jest.mocked(httpFetch as unknown as typeof transport).mockImplementation(transport);

test('a game is reported only for the user who played it, never for the next one', async () => {
  const { answer, give } = laterAnswer();
  const service = new TestService({
    [LOGIN]: [200, session],
    'POST /api/account/logout': [200, {}],
    [REPORT]: [200, { recorded: true, ...award }],
  });
  useService(service);
  const reporter = localXp()!;
  expect(localXp()).toBe(reporter);
  expect(await reporter.report('xo', Date.now())).toBeNull();

  await mobileWebAccount().login('rima@x.org', 'correct horse');
  service.asked();
  expect(await reporter.report('xo', Date.now())).toEqual(award);
  expect(service.calls[0]).toMatchObject({
    to: REPORT,
    headers: { authorization: `Bearer ${session.token}` },
    body: { game: 'xo' },
  });

  service.answers[REPORT] = answer;
  const underWay = reporter.report('ludo', Date.now());
  await flushPromises();
  await mobileWebAccount().signOut();
  expect(await underWay).toBeNull();
  give([200, { recorded: true, ...award }]);
  await mobileWebAccount().login('sami@x.org', 'correct horse');
  service.asked();
  await reporter.flush();
  expect(service.asked()).toEqual([]);
});

test('a match that stays on the phone after its end earns XP for one account only', async () => {
  const service = new TestService({
    [LOGIN]: ({ body }) => [200, { ...session, email: body.email }],
    'POST /api/account/logout': [200, {}],
    [REPORT]: [200, { recorded: true, ...award }],
  });
  useService(service);
  const open = async (email: string) => {
    await mobileWebAccount().login(email, 'correct horse');
    const earned = await localXp()!.report('tawla', Date.now(), 'a finished match');
    await mobileWebAccount().signOut();
    return earned;
  };
  expect(await open('rima@x.org')).toEqual(award);
  expect(await open('sami@x.org')).toBeNull();
  expect(await open('rima@x.org')).toEqual(award);
});
