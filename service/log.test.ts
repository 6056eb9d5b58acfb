/*
 * Passes errors with SQLite codes to `logFault` under a clock set by hand, and checks that each
 * trouble gives one line per pause, without the error's message.
 */
import { logFault } from './log';

const MINUTE = 60_000;
let now = 0;
let log: jest.SpyInstance;
beforeEach(() => {
  // The log remembers its lines between tests, and two cases share one line. An hour's jump
  // exceeds the ten-minute pause.
  now += 60 * MINUTE;
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  log = jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

test.each([
  ['SQLITE_FULL', /^The disk is full.*$/],
  ['SQLITE_CORRUPT_INDEX', /^The data file is damaged.*$/],
  ['SQLITE_NOTADB', /^The data file is damaged.*$/],
  ['SQLITE_IOERR_WRITE', /^The disk fails.*$/],
  ['SQLITE_CONSTRAINT', /^lumora:service \/api\/nuvra Error SQLITE_CONSTRAINT\n/],
])('%s is logged now and then, not with each request', (code, line) => {
  // The stack repeats this message, so it must be cut from there too.
  const error = Object.assign(new Error('Lina, 06 1234 5678'), { code });
  for (let request = 0; request < 9; request += 1) {
    logFault('/api/nuvra', error);
    now += MINUTE;
  }
  expect(log.mock.calls).toEqual([[expect.stringMatching(line)]]);
  expect(String(log.mock.calls)).not.toContain('Lina');
  // The nine calls fall on minutes 0 to 8. This makes it minute 11, past the pause.
  now += 2 * MINUTE;
  logFault('/api/nuvra', error);
  expect(log).toHaveBeenCalledTimes(2);
});
