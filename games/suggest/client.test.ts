/*
 * Tests `SuggestionClient` against a store in memory and a fake transport, with no network. The
 * main promise under test is that one suggestion yields one request id, whatever fails: the
 * answer, the disk or the running app. A restart is played by making a second client on the same
 * store, since the store is all that survives.
 */
import { MemoryStore } from '@/platform/memory-store';

import { SuggestionClient } from './client';
import type { SuggestionDraft } from './suggestion';

/**
 * The spaces are deliberate: the first test expects a trimmed title and an empty credit in the
 * pending request.
 */
const draft: SuggestionDraft = {
  title: ' سبع حجار ',
  rules: 'فريقان وطابة وسبع حجار فوق بعض.',
  audiences: ['kids', 'family'],
  credit: ' ',
};

/**
 * Gives a well-formed id only for a single digit, as `n` fills the last place of the first group.
 */
const uuid = (n: number) => `a000000${n}-0000-4000-8000-000000000000`;

/**
 * Each call has its own list of requests and its own id counter; only a store that is passed in is
 * shared.
 */
function phone(store = new MemoryStore()) {
  const sent: { requestId: string; locale: string; title: string; credit: string }[] = [];
  const service = {
    answer: (requestId: string): [status: number, body: unknown] => [
      200,
      { id: requestId, status: 'pending', position: 4 },
    ],
  };
  let ids = 0;
  const client = new SuggestionClient({
    store,
    api: 'https://lumora.test',
    uuid: () => uuid((ids += 1)),
    transport: async (_, { body }) => {
      const request = JSON.parse(body!);
      // Recorded before the answer is chosen, so failed attempts are counted too.
      sent.push(request);
      const [status, answer] = service.answer(request.requestId);
      return { ok: status < 300, status, text: async () => JSON.stringify(answer) };
    },
  });
  return { store, client, sent, service };
}

test('repeated attempts send the same suggestion, even after a change of language', async () => {
  const { store, client, sent, service } = phone();
  await client.load();
  await client.save(draft);
  const { answer } = service;
  // The last reply has status 200 but the id of another request, so it must not count as a
  // confirmation.
  const failures: [[number, unknown], string][] = [
    [[500, {}], 'network'],
    [[429, {}], 'rate_limited'],
    [[409, {}], 'request_conflict'],
    [[200, { id: uuid(9), status: 'pending' }], 'network'],
  ];
  for (const [reply, code] of failures) {
    service.answer = () => reply;
    await expect(client.send('ar')).rejects.toThrow(code);
  }
  // The pending request must not change while its delivery is uncertain.
  await expect(client.save(draft)).rejects.toThrow('pending');

  const later = phone(store);
  service.answer = answer;
  expect((await later.client.load()).pending).toMatchObject({ title: 'سبع حجار', credit: '' });
  expect(await later.client.send('de')).toMatchObject({ saved: true });
  // Four failed attempts and one success make five requests, but all have the same body. The
  // language stays 'ar' because it was stored with the request.
  const bodies = new Set([...sent, ...later.sent].map((request) => JSON.stringify(request)));
  expect(bodies.size).toBe(1);
  expect(later.sent[0].locale).toBe('ar');

  const reopened = phone(store);
  expect((await reopened.client.load()).receipt).toEqual({ id: uuid(1), status: 'pending' });
  // With a stored receipt, `send` posts nothing.
  await reopened.client.send('ar');
  expect(reopened.sent).toEqual([]);
  await reopened.client.reset();
  expect(reopened.client.state.pending).toBeNull();
});

test('a suggestion that is unfinished or cannot be stored is not sent', async () => {
  const { store, client, sent } = phone();
  // `save` accepts an unfinished draft; the one-letter name is refused only by `send`.
  await client.save({ ...draft, title: ' x ' });
  await expect(client.send('ar')).rejects.toThrow('invalid');
  await client.save(draft);
  store.failure = new Error('The disk is full');
  await expect(client.send('ar')).rejects.toThrow('storage');
  expect(sent).toEqual([]);
  // The state changes only after a successful write, so the failed attempt leaves nothing pending.
  expect(client.state.pending).toBeNull();
});

test('a receipt is reported as unsaved until the device has stored it', async () => {
  const { store, client, sent, service } = phone();
  await client.save(draft);
  const { answer } = service;
  // The disk fails only once the request has arrived, so the request is stored but its receipt is
  // not.
  service.answer = (id) => {
    store.failure = new Error('The disk is full');
    return answer(id);
  };
  expect((await client.send('ar')).saved).toBe(false);
  expect((await client.send('ar')).saved).toBe(false);
  store.failure = null;
  expect((await client.send('ar')).saved).toBe(true);
  // The second and third calls only try to store the receipt again.
  expect(sent).toHaveLength(1);
});

test.each([
  ['no JSON', '{'],
  ['a receipt without a suggestion', { receipt: { id: uuid(1), status: 'pending' } }],
  ['the same audience twice', { draft: { ...draft, audiences: ['kids', 'kids'] } }],
  ['no audience', { draft: { ...draft, audiences: [] } }],
  ['a title that is too long', { draft: { ...draft, title: 'x'.repeat(61) } }],
])('a stored record is refused: %s', async (_, change) => {
  const { store, client } = phone();
  const record = { draft, pending: null, receipt: null };
  const text = typeof change === 'string' ? change : JSON.stringify({ ...record, ...change });
  store.entries.set('suggestion.v1', text);
  await expect(client.load()).rejects.toThrow('storage');
  // Loading must leave a record that it cannot read as it was.
  expect(store.entries.get('suggestion.v1')).toBe(text);
});
