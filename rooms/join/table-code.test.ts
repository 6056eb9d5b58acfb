/*
 * Checks in two tables which texts yield a code and what each status of the service means for the
 * player. The transport is passed in as an argument, so no request leaves the test.
 */
import { WEB_HOSTS } from '@/contracts/web-hosts';

import { checkTableCode, readTableCode } from './table-code';

const ORIGIN = 'https://play.lumora.test';
const [HOST] = WEB_HOSTS;

// A code has twelve characters from 0 to 9 and A to F. Separators and invisible direction marks
// are dropped, Arabic and Persian digits become Latin ones, and the letter O counts as zero: `O1b2
// c3d4 e5fo` gives `01B2C3D4E5F0`. Eleven or thirteen characters, or a G, are invalid.
test.each([
  ['a1b2 c3d4 e5f6', 'A1B2C3D4E5F6'],
  [' A1B2-C3D4.e5·f6 ', 'A1B2C3D4E5F6'],
  ['\u200FA١B٢ C۳D۴ E5F6\u2069', 'A1B2C3D4E5F6'],
  ['O1b2 c3d4 e5fo', '01B2C3D4E5F0'],
  [`https://${HOST}/en/game/a1b2c3d4e5f6`, 'A1B2C3D4E5F6'],
  [`${HOST}/game/a1b2c3d4e5f6`, 'A1B2C3D4E5F6'],
  [`${ORIGIN}/ar/game/A1B2C3D4E5F6`, 'A1B2C3D4E5F6'],
  [`${HOST}/en/game/A1B2C3D4E5F6?fbclid=1`, 'A1B2C3D4E5F6'],
  [`Lina, come play with us on Lumora: ${ORIGIN}/en/game/A1B2C3D4E5F6`, 'A1B2C3D4E5F6'],
  ['\u200F \u2066', 'empty'],
  ['A1B2C3D4E5F', 'invalid'],
  ['A1B2C3D4E5F67', 'invalid'],
  ['G1B2C3D4E5F6', 'invalid'],
  [`https://${HOST}/en/s/ABCD2345`, 'invalid'],
  ['https://elsewhere.test/game/A1B2C3D4E5F6', 'invalid'],
])('%j reads as %s', (typed, expected) => {
  const reading = readTableCode(typed, ORIGIN);
  expect(reading.ok ? reading.code : reading.reason).toBe(expected);
});

// 500 is in neither list of known statuses and therefore counts as `offline`.
test.each([
  [200, 'open'],
  [401, 'open'],
  [403, 'open'],
  [404, 'not_found'],
  [410, 'expired'],
  [429, 'busy'],
  [500, 'offline'],
])('an answer of %i means %s', async (status, expected) => {
  const transport = jest.fn(async () => ({ ok: status === 200, status, text: async () => '{}' }));
  // The origin ends in a slash here, and the expected address shows that it is not doubled.
  expect(await checkTableCode(`${ORIGIN}/`, 'A1B2C3D4E5F6', transport)).toBe(expected);
  expect(transport).toHaveBeenCalledWith(
    `${ORIGIN}/api/play/rooms/A1B2C3D4E5F6`,
    expect.objectContaining({ headers: expect.objectContaining({ accept: 'application/json' }) }),
  );
});

test('no answer means that the table cannot be reached', async () => {
  // A rejected request has to become a status, since the page does not catch errors of this call.
  const transport = async () => Promise.reject(new TypeError('offline'));
  expect(await checkTableCode(ORIGIN, 'A1B2C3D4E5F6', transport)).toBe('offline');
});
