import { Store } from './database';
import { PLAY, seatAt } from './tables/test-table';
import { startService } from './test-service';

test('a phone that loses its line in the middle of a request is no fault of the service', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const { ask } = await startService();
  const body = new ReadableStream({
    start: (stream) => stream.enqueue(new TextEncoder().encode('{"title":')),
    pull: (stream) => stream.error(new Error('ECONNRESET')),
  });
  const request = { method: 'POST', body, duplex: 'half' } as RequestInit;
  expect((await ask('/api/suggestions', request)).status).toBe(400);
  expect(log).not.toHaveBeenCalled();
});

test('a full disk is named in one line, and what is kept can still be read', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const store = new Store(':memory:');
  const service = await startService({ store });
  const { code } = await seatAt(service, 'Lina').open('xo');
  const { page_count: pages } = store.get<{ page_count: number }>('PRAGMA page_count')!;
  store.get(`PRAGMA max_page_count = ${pages}`);

  let status = 200;
  while (status === 200) ({ status } = await seatAt(service, 'Omar').open('xo'));
  expect(status).toBe(500);
  expect(log.mock.calls).toEqual([['The disk is full: nothing new can be kept.']]);
  expect((await service.ask(`${PLAY}/${code}`)).status).toBe(200);
});
