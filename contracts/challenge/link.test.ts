/*
 * Checks both directions of a challenge link: reading a code from typed or pasted text, and
 * building a link from an origin, a language and a code. Reading answers null for what it does not
 * accept, whereas building throws.
 */
import { WEB_HOSTS } from '../web-hosts';
import { challengeLink, parseChallengeCode } from './link';

const ORIGIN = 'https://play.lumora.test';
const CODE = '0A1B2C3D4E5F';
const code = CODE.toLowerCase();

// Reading ignores the case of the code, but not that of the language or of "play". Plain http
// passes for localhost, not for a web host.
test.each([
  [`  ${code} `, CODE],
  [`${ORIGIN}/en/play/${code}`, CODE],
  [`https://${WEB_HOSTS[0]}/ar/play/${code}/?from=chat#top`, CODE],
  [`http://localhost:8787/de/play/${CODE}`, CODE],
  [`lumora-preview://challenge/${code}`, CODE],
  [code.slice(1), null],
  [`${code.slice(1)}g`, null],
  [`${ORIGIN}/play/${CODE}`, null],
  [`${ORIGIN}/EN/play/${CODE}`, null],
  [`${ORIGIN}/en/Play/${CODE}`, null],
  [`${ORIGIN}/en/game/${CODE}`, null],
  [`${ORIGIN}/en/play/${CODE}/more`, null],
  [`http://${WEB_HOSTS[0]}/en/play/${CODE}`, null],
  [`https://elsewhere.test/en/play/${CODE}`, null],
  [`https://me:secret@${WEB_HOSTS[0]}/en/play/${CODE}`, null],
  [`lumora-preview://me@challenge/${CODE}`, null],
  [`lumora-preview://play/${CODE}`, null],
  [`lumora://challenge/${CODE}`, null],
  ['', null],
])('the challenge in %j is %s', (text, found) => {
  expect(parseChallengeCode(text, ORIGIN)).toBe(found);
});

test('a link is made only for an origin that friends can trust', () => {
  // Only the origin is kept; its path and query are dropped.
  expect(challengeLink(`${ORIGIN}/some/path?x=1`, 'nl', CODE)).toBe(`${ORIGIN}/nl/play/${CODE}`);
  expect(challengeLink('http://127.0.0.1:8787', 'ar', CODE)).toMatch(/^http:/);
  for (const origin of ['http://play.lumora.test', 'https://me@play.lumora.test']) {
    expect(() => challengeLink(origin, 'en', CODE)).toThrow('invalid_link');
  }
  // Building does not convert the code to upper case, as reading does, so a lower-case one throws.
  expect(() => challengeLink(ORIGIN, 'en', code)).toThrow();
  expect(() => challengeLink('nowhere', 'en', CODE)).toThrow();
});
