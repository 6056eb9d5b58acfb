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
