/*
 * Covers reading and writing the app's links. The strict parser takes a link alone, the shared one
 * finds it inside the text of a chat, and the challenge parser also takes a bare code. Letter case
 * in codes is forgiven on reading but not on writing, so the same code appears here in both forms.
 */
import { challengeLink, parseChallengeCode, parseDeepLink, parseSharedLink } from './links';
import { webHost, WEB_HOSTS } from './web-hosts';

const ORIGIN = 'https://play.lumora.test';
const CODE = '0A1B2C3D4E5F';
const code = CODE.toLowerCase();
/**
 * Eight times five characters plus three make 43, the exact length that a host token must have.
 */
const TOKEN = 'aB3_-'.repeat(8) + 'xyz';
const [HOST] = WEB_HOSTS;

test.each([
  [`https://${HOST}/en/s/abcd2345`, { kind: 'invite', code: 'ABCD2345' }],
  [`https://${HOST}/s/ABCD2345/`, { kind: 'invite', code: 'ABCD2345' }],
  [` ${ORIGIN}/h/${TOKEN} `, { kind: 'host', token: TOKEN }],
  [`lumora://ar/game/${code}?from=x#y`, { kind: 'game', code: CODE }],
  [`lumora-preview://challenge/${code}`, { kind: 'challenge', code: CODE }],
  [`${ORIGIN}/de/play/${CODE}`, { kind: 'challenge', code: CODE }],
  [`${ORIGIN}/challenge/${CODE}`, null],
  [`${ORIGIN}/s/ABCD2340`, null],
  [`${ORIGIN}/s/ABCD234`, null],
  [`${ORIGIN}/h/${TOKEN}x`, null],
  [`${ORIGIN}/en`, null],
  [`${ORIGIN}/s`, null],
  [`${ORIGIN}/en/s/ABCD2345/more`, null],
  [`${ORIGIN}/s/ABCD2345?utm=1`, null],
  [`https://me@${HOST}/s/ABCD2345`, null],
  [`https://elsewhere.test/s/ABCD2345`, null],
  [`http://${HOST}/s/ABCD2345`, null],
  ['not a link', null],
])('the link %s leads to %j', (link, target) =>
  expect(parseDeepLink(link, ORIGIN)).toEqual(target),
);

/**
 * The spread makes one entry of each character. "/_" leaves a slash at the end once the underscore
 * is cut, and the empty part after it is ignored.
 */
const MARKS = [...'_-*~.,:;!?)]"\'«»”…،؛؟\u200e\u200f\u2069\ufeff', '._', '_.', '__', '*_', '/_'];

test.each([
  [`${ORIGIN}/s/ABCD2345`, { kind: 'invite', code: 'ABCD2345' }],
  [`${HOST}/fr/s/ABCD2345`, { kind: 'invite', code: 'ABCD2345' }],
  [`${ORIGIN}/h/${TOKEN}`, { kind: 'host', token: TOKEN }],
  // A token may itself end in such a mark.
  ...['-', '_', '__'].map((end): [string, object] => {
    // Drops as many characters in front as it adds at the end, so the token keeps its 43.
    const token = TOKEN.slice(end.length) + end;
    return [`https://${HOST}/h/${token}`, { kind: 'host', token }];
  }),
  [`${ORIGIN}/ar/game/${CODE}`, { kind: 'game', code: CODE }],
  [`${ORIGIN}/de/play/${code}`, { kind: 'challenge', code: CODE }],
])('the link %s also opens with the marks that stand beside it in a chat', (link, target) => {
  expect(parseSharedLink(link, ORIGIN)).toEqual(target);
  for (const mark of MARKS) {
    // Browsers encode the mark, phones do not.
    for (const text of [link + mark, encodeURI(link + mark), `${mark}${link}${mark} …`]) {
      // The text is part of the comparison so that a failure shows which variant broke.
      expect([text, parseSharedLink(text, ORIGIN)]).toEqual([text, target]);
    }
  }
});

test('links with plain HTTP only open the app for a service on the home network', () => {
  const invite = { kind: 'invite', code: 'ABCD2345' };
  for (const host of ['localhost', '127.0.0.1', '10.1.2.3', '192.168.1.4', '172.16.0.9']) {
    expect(parseDeepLink(`http://${host}:8787/s/ABCD2345`, `http://${host}:8787`)).toEqual(invite);
  }
  // Each host is its own origin here, so only the rule for plain HTTP can refuse it: 172.32 lies
  // just outside the private range that ends at 172.31, and the other is a name that merely starts
  // like an address.
  for (const host of ['172.32.0.9', '10.example.test']) {
    expect(parseDeepLink(`http://${host}/s/ABCD2345`, `http://${host}`)).toBeNull();
  }
});

test.each([
  [`  ${code} `, CODE],
  ['٠a١b۲c۳d4e5f', CODE],
  ['Oa1b 2c3d-4e5f', CODE],
  [`${ORIGIN}/en/play/${code}`, CODE],
  [`https://${HOST}/ar/play/${code}/?from=chat#top`, CODE],
  [`http://localhost:8787/de/play/${CODE}`, CODE],
  [`lumora-preview://challenge/${code}`, CODE],
  [code.slice(1), null],
  [`${code.slice(1)}g`, null],
  [`${ORIGIN}/play/${CODE}`, null],
  [`${ORIGIN}/EN/play/${CODE}`, null],
  [`${ORIGIN}/en/Play/${CODE}`, null],
  [`${ORIGIN}/en/game/${CODE}`, null],
  [`${ORIGIN}/en/play/${CODE}/more`, null],
  [`http://${HOST}/en/play/${CODE}`, null],
  [`https://elsewhere.test/en/play/${CODE}`, null],
  [`https://me:secret@${HOST}/en/play/${CODE}`, null],
  [`lumora-preview://me@challenge/${CODE}`, null],
  [`lumora-preview://play/${CODE}`, null],
  [`lumora://challenge/${CODE}`, null],
  ['', null],
])('the code of the challenge in %j is %s', (text, found) => {
  // The text is tried as a bare code first, where a typed O becomes 0, and then as a link.
  // Localhost passes although the origin is another host, because plain HTTP skips that
  // comparison.
  expect(parseChallengeCode(text, ORIGIN)).toBe(found);
});

test('a link to a challenge needs a safe origin and a valid code', () => {
  expect(challengeLink(`${ORIGIN}/some/path?x=1`, 'nl', CODE)).toBe(`${ORIGIN}/nl/play/${CODE}`);
  expect(challengeLink('http://127.0.0.1:8787', 'ar', CODE)).toMatch(/^http:/);
  for (const origin of ['http://play.lumora.test', 'https://me@play.lumora.test']) {
    expect(() => challengeLink(origin, 'en', CODE)).toThrow('invalid_link');
  }
  // Here the code is not put into capitals first, so the schema itself throws; the next case fails
  // in the URL constructor. Neither gives "invalid_link".
  expect(() => challengeLink(ORIGIN, 'en', code)).toThrow();
  expect(() => challengeLink('nowhere', 'en', CODE)).toThrow();
});

test('links name the address of a family’s own service, with its port', () => {
  expect(webHost('http://lumora.test:8787')).toBe('lumora.test:8787');
  expect(webHost(ORIGIN)).toBe('play.lumora.test');
});
