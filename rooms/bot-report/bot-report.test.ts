/*
 * Checks which computer players are offered for a report, and which outcome follows from each
 * answer of the service. The requests go to a mocked `transport`, which also shows what would have
 * been sent.
 */
import { colorTable, playerId, trixTable } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';

import { postBotReport, reportableBots } from './bot-report';

test('computer players of the card tables can be reported, but not by one of them', () => {
  // Players 1 and 3 become bots; the seats expected below are their places in `players`, not in
  // `bots`.
  const bots = [1, 3].map((player) => ({ id: playerId(player), level: 'normal' as const }));
  const room = { ...roomView.parse(trixTable), bots };
  expect(reportableBots(room)).toEqual([
    { seat: 1, name: 'زياد' },
    { seat: 3, name: 'سمير' },
  ]);
  expect(reportableBots({ ...room, selfId: playerId(1) })).toEqual([]);
  expect(reportableBots({ ...room, game: 'ludo' })).toEqual([]);
  expect(reportableBots({ ...roomView.parse(colorTable), bots: undefined })).toEqual([]);
});

const report = { endpoint: 'https://lumora.test', code: '0A1B2C3D4E5F', token: 'secret', seat: 1 };

// Status and body both count. Only an explicit `reported: false` means 'already', so '{}' is
// 'sent', while a 200 whose body is not JSON is 'failed'.
test.each([
  [200, '{"reported":true}', 'sent'],
  [200, '{}', 'sent'],
  [200, '{"reported":false}', 'already'],
  [200, '<html>', 'failed'],
  [404, '{}', 'none'],
  [500, '{}', 'failed'],
])('an answer of %i %s means %s', async (status, body, outcome) => {
  const transport = jest.fn(async () => ({ ok: status === 200, status, text: async () => body }));
  // The account's headers bring a player token too, to prove that the token of the seat replaces
  // it.
  const headers = async () => ({ authorization: 'account', 'x-player-token': 'another' });
  expect(await postBotReport({ ...report, headers, transport })).toBe(outcome);
  expect(transport).toHaveBeenCalledWith(
    'https://lumora.test/api/play/rooms/0A1B2C3D4E5F/bot-report',
    expect.objectContaining({
      body: '{"seat":1}',
      headers: expect.objectContaining({ authorization: 'account', 'x-player-token': 'secret' }),
    }),
  );
});

test('nothing is sent without a service, and a lost connection is a failure', async () => {
  // Rejects as `fetch` does without a connection; the caller must still get an outcome.
  const transport = jest.fn(async () => Promise.reject(new TypeError('offline')));
  expect(await postBotReport({ ...report, endpoint: '', transport })).toBe('failed');
  expect(transport).not.toHaveBeenCalled();
  expect(await postBotReport({ ...report, transport })).toBe('failed');
});
