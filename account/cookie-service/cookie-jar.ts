/** The cookies of one service, as the `cookie` header sends them back: "name=value; name=value". */
type Jar = string;

function cookiePair(text: string): [name: string, value: string] | null {
  const [, name = '', value = ''] = /^([^=]+)=(.*)$/s.exec(text.split(';', 1)[0]!) ?? [];
  return name.trim() && value.trim() ? [name.trim(), value.trim()] : null;
}

/**
 * Returns the jar with an answer's cookies added or replaced. Single cookies are never removed:
 * signing out empties the whole jar.
 */
export function mergeCookies(jar: Jar, values: string[]): Jar {
  const pairs = [...jar.split('; '), ...values].map(cookiePair).filter((pair) => pair !== null);
  return Array.from(new Map(pairs), ([name, value]) => `${name}=${value}`).join('; ');
}

/**
 * Returns the Set-Cookie texts of an answer. When they arrive as one header, a comma separates two
 * cookies only if a new name follows it, because dates contain commas too.
 */
export function setCookieValues(headers: Headers): string[] {
  const values = headers.getSetCookie?.() ?? [headers.get('set-cookie') ?? ''];
  return values
    .flatMap((value) => value.split(/,(?=[^=;,]{1,62}=)/))
    .map((value) => value.trim())
    .filter((value) => value !== '');
}
