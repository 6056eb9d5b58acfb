/*
 * Tests the reporter as the app connects it, with the real account code and a simulated service
 * behind the HTTP function. The tests share the module's single reporter, so their order matters.
 */
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { webOriginStore } from '@/account/web-origin';
import { httpFetch } from '@/platform/http';

import { localXp } from './local-xp';

const session = { email: 'rima@x.org', name: null, avatarId: null, token: 't'.repeat(43) };
const REPORT = 'POST /api/account/progression/local-game';
const award = { amount: 20, capped: false };

test('the e-mail addresses that older versions have kept are removed', async () => {
  const store = await webOriginStore();
  // The old value has to be stored before the first call of localXp() in this file, because the
  // cleanup runs only when the reporter is built.
  await store.set('local-xp.earners.v1', 'a finished match rima@x.org');
  localXp();
  await flushPromises();
  expect(await store.get('local-xp.earners.v1')).toBe('');
});

test('a game is reported only for the user who played it, never for the next one', async () => {
  const { answer, give } = laterAnswer();
  const service = new TestService({
    'POST /api/account/login': [200, session],
    'POST /api/account/logout': [200, {}],
    [REPORT]: [200, { recorded: true, ...award }],
  });
  jest
    .mocked(httpFetch as unknown as typeof service.transport)
    .mockImplementation(service.transport);
  const reporter = localXp()!;
  expect(localXp()).toBe(reporter);
  // Nobody is signed in yet, so the game is neither sent nor queued for whoever signs in later.
  expect(await reporter.report('xo', Date.now())).toBeNull();

  await mobileWebAccount().login('rima@x.org', 'correct horse');
  service.asked();
  expect(await reporter.report('xo', Date.now())).toEqual(award);
  expect(service.calls[0]).toMatchObject({
    to: REPORT,
    headers: { authorization: `Bearer ${session.token}` },
    body: { game: 'xo' },
  });

  // The answer is held back so that the user signs out while the report is still under way.
  service.answers[REPORT] = answer;
  const underWay = reporter.report('ludo', Date.now());
  await flushPromises();
  await mobileWebAccount().signOut();
  expect(await underWay).toBeNull();
  give([200, { recorded: true, ...award }]);
  await mobileWebAccount().login('sami@x.org', 'correct horse');
  service.asked();
  // The change of user has emptied the queue, so the flush for the second user has nothing to
  // send, although the first user's game was never confirmed to the caller.
  await reporter.flush();
  expect(service.asked()).toEqual([]);
});
