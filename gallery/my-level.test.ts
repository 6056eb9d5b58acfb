/*
 * Checks which answers may set the level when requests overlap, fail or follow a change of
 * account. `service` holds back each answer, so a test decides when and in which order they
 * arrive.
 */
import { profileOf } from '@/progression/test-profile';

import { MyLevel } from './my-level';

const profile = (level: number) => profileOf({ level });

/** A service that answers each request only when the test calls its entry in `answers`. */
function service() {
  const answers: ((answer: unknown) => void)[] = [];
  const request = () => new Promise((resolve) => void answers.push(resolve));
  const mine = new MyLevel({ request });
  return { answers, mine, level: () => mine.snapshot().level };
}

test('an answer to an older request does not replace the level', async () => {
  const { answers, mine, level } = service();
  const reads = [mine.read(), mine.read()];
  // The second request is answered first. The late answer to the first one carries an outdated
  // number, so its level 2 is dropped.
  answers[1]!(profile(7));
  answers[0]!(profile(2));
  await Promise.all(reads);
  expect(level()).toBe(7);
});

test.each([
  ['a refusal', Promise.reject(new Error('unauthenticated'))],
  ['an incomplete profile', { ...profile(7), badges: [] }],
])('no level is shown after %s', async (_, answer) => {
  // A level is loaded first, so that the null at the end proves that the failed read cleared it.
  const { answers, mine, level } = service();
  const first = mine.read();
  answers[0]!(profile(7));
  await first;
  const second = mine.read();
  answers[1]!(answer);
  await second;
  expect(level()).toBeNull();
});

test('after a change of account, the level of the previous player is gone', async () => {
  const { answers, mine, level } = service();
  const first = mine.read();
  answers[0]!(profile(7));
  await first;
  mine.restart();
  // The request made by `restart` is still unanswered here; the level is cleared before it.
  expect(level()).toBeNull();
});
