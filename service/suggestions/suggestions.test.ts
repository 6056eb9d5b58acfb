/*
 * Drives the suggestions endpoint through a test service whose clock the test moves by hand. The
 * steps share one service, so their order matters: the ideas accepted so far count towards the
 * hourly limit.
 */
import { randomUUID } from 'node:crypto';

import { startService } from '@/service/test-service';

const idea = (title = 'Coffee cups') => ({
  requestId: randomUUID(),
  title,
  rules: 'Find the sugar lump under one of the cups.',
  audiences: ['family'],
  locale: 'en',
});

test('a suggestion arrives once, and no address sends more than thirty an hour', async () => {
  const clock = { now: Date.now() };
  const { ask } = await startService({ now: () => clock.now });
  const send = async (body: object) => {
    const answer = await ask('/api/suggestions', { method: 'POST', body: JSON.stringify(body) });
    return [answer.status, await answer.json()];
  };
  const first = idea();
  const receipt = [200, { id: first.requestId, status: 'pending' }];
  for (let time = 0; time < 6; time += 1) expect(await send(first)).toEqual(receipt);
  // Outer spaces and an empty credit don't make this another suggestion.
  expect(await send({ ...first, title: ' Coffee cups ', credit: '' })).toEqual(receipt);
  expect(await send({ ...first, title: 'Tea cups' })).toEqual([409, { error: 'request_conflict' }]);
  expect(await send({ ...idea(), rules: 'short' })).toEqual([400, { error: 'invalid' }]);

  // Together with the first idea, these 29 make thirty.
  for (let sent = 1; sent < 30; sent += 1) await send(idea(`Game ${sent}`));
  const late = idea('One more');
  expect(await send(late)).toEqual([429, { error: 'rate_limited' }]);
  // Even at the limit, a repeat still gets its receipt.
  expect(await send(first)).toEqual(receipt);
  // The refused idea can use its id again.
  clock.now += 3_600_000;
  expect(await send(late)).toEqual([200, { id: late.requestId, status: 'pending' }]);
});
