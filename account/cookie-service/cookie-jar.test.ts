/*
 * Checks how the cookies of an answer are merged into the stored text, and how they are read from
 * one joined header or from several.
 */
import { mergeCookies, setCookieValues } from './cookie-jar';

// In the last row nothing changes: a cookie with an empty value, without an equals sign or with an
// empty name is skipped.
test.each([
  ['', ['a=1; Path=/; HttpOnly'], 'a=1'],
  ['a=1; b=2', ['b=x=y; Secure'], 'a=1; b=x=y'],
  ['a=1; b=2', ['a = 3 ', 'c=4'], 'a=3; b=2; c=4'],
  ['a=1', ['a=; Max-Age=0', 'nothing', '=4'], 'a=1'],
])('the stored cookies "%s" become, after an answer that sets %j, "%s"', (jar, values, merged) => {
  expect(mergeCookies(jar, values)).toBe(merged);
});

test('several cookies are read separately, even if they arrive in one header', () => {
  const first = 'a=1; Expires=Wed, 09 Jun 2030 10:18:14 GMT';
  // Without `getSetCookie`, the fallback splits the text. The comma after "Wed" stays, because
  // another comma comes before the next equals sign.
  const joined = { get: () => `${first}, b=2; Path=/` } as unknown as Headers;
  expect(setCookieValues(joined)).toEqual([first, 'b=2; Path=/']);

  const listed = new Headers();
  listed.append('set-cookie', first);
  listed.append('set-cookie', 'b=2');
  expect(setCookieValues(listed)).toEqual([first, 'b=2']);
  expect(setCookieValues(new Headers())).toEqual([]);
});
