/** The cookies of one service, as it wants them back: "name=value; name=value". */
type Jar = string;

function cookiePair(text: string): [name: string, value: string] | null {
  const [, name = '', value = ''] = /^([^=]+)=(.*)$/s.exec(text.split(';', 1)[0]!) ?? [];
  return name.trim() && value.trim() ? [name.trim(), value.trim()] : null;
}

/** The jar after an answer that set cookies. A jar only grows: signing out throws all of it away. */
export function mergeCookies(jar: Jar, values: string[]): Jar {
  const pairs = [...jar.split('; '), ...values].map(cookiePair).filter((pair) => pair !== null);
  return Array.from(new Map(pairs), ([name, value]) => `${name}=${value}`).join('; ');
}

/**
 * The Set-Cookie texts of an answer. Where they arrive as one header, a comma parts two cookies only
 * when a new name follows: dates have commas too.
 */
export function setCookieValues(headers: Headers): string[] {
  const values = headers.getSetCookie?.() ?? [headers.get('set-cookie') ?? ''];
  return values
    .flatMap((value) => value.split(/,(?=[^=;,]{1,62}=)/))
    .map((value) => value.trim())
    .filter((value) => value !== '');
}
