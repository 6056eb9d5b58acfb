import { randomUUID } from 'node:crypto';

import { startService } from '../test-service';

const idea = (title = 'Coffee cups') => ({
  requestId: randomUUID(),
  title,
  rules: 'Find the sugar lump under one of the cups.',
  audiences: ['family'],
  locale: 'en',
});

test('a suggestion arrives once, and nobody sends more than five an hour', async () => {
  const clock = { now: Date.now() };
  const { ask } = await startService({ now: () => clock.now });
  const send = async (body: object) => {
    const answer = await ask('/api/suggestions', { method: 'POST', body: JSON.stringify(body) });
    return [answer.status, await answer.json()];
  };
  const first = idea();
  const receipt = [200, { id: first.requestId, status: 'pending' }];
  for (let time = 0; time < 6; time += 1) expect(await send(first)).toEqual(receipt);
  expect(await send({ ...first, title: ' Coffee cups ', credit: '' })).toEqual(receipt);
  expect(await send({ ...first, title: 'Tea cups' })).toEqual([409, { error: 'request_conflict' }]);
  expect(await send({ ...idea(), rules: 'short' })).toEqual([400, { error: 'invalid' }]);

  for (const title of ['Two', 'Three', 'Four', 'Five']) await send(idea(title));
  const sixth = idea('Six');
  expect(await send(sixth)).toEqual([429, { error: 'rate_limited' }]);
  expect(await send(first)).toEqual(receipt);
  clock.now += 3_600_000;
  expect(await send(sixth)).toEqual([200, { id: sixth.requestId, status: 'pending' }]);
});
