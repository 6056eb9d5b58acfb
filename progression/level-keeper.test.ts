/*
 * Tests `LevelKeeper` together with the real `ProgressionHttp` client, whose transport is a test
 * service with prepared answers. An answer goes from the service through the client into the
 * keeper, and the tests read the outcome from `snapshot()`. Many of them replace answers between
 * calls or hold one back with `laterAnswer`, because the order in which requests start and finish
 * is what they are about.
 */
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import type { ProgressionBoard } from '@/contracts/progression';

import { ProgressionHttp } from './client';
import { LevelKeeper } from './level-keeper';
import { profileOf } from './test-profile';

const profile = profileOf();
/**
 * Differs from `profile` in one field, so a test can tell which of the two answers reached the
 * snapshot.
 */
const hidden = { ...profile, weeklyBoardOptOut: true };
const board: ProgressionBoard = {
  weekStartsAt: '2026-06-29T00:00:00.000Z',
  weekEndsAt: '2026-07-06T00:00:00.000Z',
  optedOut: false,
  entries: [],
};

const PROFILE = 'GET /api/account/progression';
const WEEKLY = `${PROFILE}/weekly`;
const OPT_OUT = 'PATCH /api/account/progression';

/**
 * By default, profile and board both load. The given answers are spread last and replace the
 * defaults, and a test can still change `service.answers` later for the requests that follow.
 */
function signedIn(answers: TestService['answers'] = {}) {
  const service = new TestService({
    [PROFILE]: [200, profile],
    [WEEKLY]: [200, board],
    ...answers,
  });
  const { transport } = service;
  const client = new ProgressionHttp({
    endpoint: 'https://x.org',
    headers: async () => ({}),
    transport,
  });
  return { service, client, progress: new LevelKeeper(client) };
}

// The last column lists only what differs from an empty snapshot. A failed board therefore still
// leaves the loaded profile, while a profile answer with missing fields counts as an error despite
// its status of 200.
test.each([
  ['everything', {}, { state: 'ready', profile, board }],
  [
    'a refusal because the user is not signed in',
    { [PROFILE]: [401, { error: 'unauthenticated' }] },
    { state: 'signIn' },
  ],
  [
    'no levels',
    { [PROFILE]: [503, { error: 'progression_unavailable' }] },
    { state: 'unavailable' },
  ],
  ['a fault', { [PROFILE]: [500, {}] }, { state: 'error' }],
  ['nonsense', { [PROFILE]: [200, { level: 3 }] }, { state: 'error' }],
  ['no board', { [WEEKLY]: [500, {}] }, { state: 'error', profile }],
] as const)('the service answers with %s', async (_, answers, found) => {
  const { progress } = signedIn(answers as unknown as TestService['answers']);
  await progress.start();
  expect(progress.snapshot()).toEqual({ profile: null, board: null, saving: false, ...found });
});

// The keeper has no client here, so both calls must finish without throwing and without leaving
// `saving` on.
test('a build without levels stays "unavailable", whatever the player taps', async () => {
  const progress = new LevelKeeper(null);
  await progress.retry();
  await progress.setOptOut(true);
  expect(progress.snapshot()).toMatchObject({ state: 'unavailable', saving: false });
});

test('loaded data stays until there is newer data, and late answers are ignored', async () => {
  const { service, progress } = signedIn();
  await progress.start();
  const { answer, give } = laterAnswer();
  service.answers[PROFILE] = answer;
  const slow = progress.load();
  // Lets the slow request reach the service and take the held answer before the next line replaces
  // it.
  await flushPromises();
  service.answers[PROFILE] = [401, { error: 'unauthenticated' }];
  await progress.retry();
  expect(progress.snapshot()).toMatchObject({ state: 'signIn', profile, board });
  // This answer belongs to the load that the retry has overtaken. Its profile differs from the one
  // on the page, so the check below would notice if it were used.
  give([200, hidden]);
  await slow;
  expect(progress.snapshot().profile).toEqual(profile);
});

test('a retry with nothing on the screen shows that it is loading', async () => {
  const { service, progress } = signedIn({ [PROFILE]: [500, {}] });
  await progress.start();
  service.answers[PROFILE] = [200, profile];
  const retry = progress.retry();
  // Read before the retry is awaited: the state has to change at once, not when the answer
  // arrives.
  expect(progress.snapshot().state).toBe('loading');
  await retry;
  expect(progress.snapshot().state).toBe('ready');
});

test('the next user sees nothing of the previous one', async () => {
  const { answer, give } = laterAnswer();
  const { service, client, progress } = signedIn();
  await progress.start();
  service.answers[OPT_OUT] = answer;
  const saving = progress.setOptOut(true);
  await flushPromises();

  // The user changes while the previous user's request is still open. The snapshot has to be empty
  // as soon as `start` is called, including `saving`, and the late answer to the old request must
  // not bring anything back.
  client.invalidate();
  service.answers[PROFILE] = [401, { error: 'unauthenticated' }];
  const next = progress.start();
  expect(progress.snapshot()).toEqual({
    state: 'loading',
    profile: null,
    board: null,
    saving: false,
  });
  give([200, {}]);
  await Promise.all([saving, next]);
  expect(progress.snapshot()).toMatchObject({ state: 'signIn', profile: null, saving: false });
});

test.each([
  ['without a refresh', false],
  ['during a refresh', true],
])(
  'after hiding from the board %s, the page shows what the service has stored',
  async (_, pulled) => {
    const { service, progress } = signedIn();
    await progress.start();
    const { answer, give } = laterAnswer();
    service.answers[OPT_OUT] = answer;
    const saving = progress.setOptOut(true);
    // The first change is still being saved, so this one is dropped; the count of requests at the
    // end confirms it. Until the answer arrives, the page keeps the old profile.
    await progress.setOptOut(false);
    expect(progress.snapshot()).toMatchObject({ saving: true, profile });
    if (pulled) await progress.load();
    // The answer to the change is an empty object, so the new profile can only come from reading
    // it again after the save.
    service.answers[PROFILE] = [200, hidden];
    give([200, {}]);
    await saving;
    expect(progress.snapshot()).toMatchObject({ state: 'ready', saving: false, profile: hidden });
    expect(service.calls.filter(({ to }) => to === OPT_OUT)).toHaveLength(1);
  },
);

// The refresh starts before the failed change and ends after it with a good profile. That success
// must not wipe out the error, or the player would believe that they are hidden.
test('a player who could not be hidden sees an error, even if a refresh is under way', async () => {
  const { service, progress } = signedIn({ [OPT_OUT]: [500, {}] });
  await progress.start();
  const { answer, give } = laterAnswer();
  service.answers[PROFILE] = answer;
  const pulled = progress.load();
  await progress.setOptOut(true);
  give([200, profile]);
  await pulled;
  expect(progress.snapshot()).toMatchObject({ state: 'error', saving: false, profile });
});
