export const MAX_NAME = 24;
export const MAX_TEAM_NAME = 40;

/** Characters that are not seen and would turn the text around them. */
const UNSEEN = /[\p{Cc}\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069\uFEFF]/gu;

/** A typed name in the form in which it is kept, or null when it cannot be a name. */
export function cleanName(typed: unknown, longest = MAX_NAME): string | null {
  if (typeof typed !== 'string') return null;
  const name = typed
    .replace(UNSEEN, '')
    .normalize('NFKC')
    .replace(UNSEEN, '')
    .trim()
    .replace(/\s+/g, ' ');
  return name !== '' && Array.from(name).length <= longest ? name : null;
}

/** Results carry team names, and count their length in UTF-16 units. */
export function cleanTeamName(typed: unknown): string | null {
  const name = cleanName(typed, MAX_TEAM_NAME);
  return name !== null && name.length <= MAX_TEAM_NAME ? name : null;
}

/** For kept sheets: what is typed now is compared more strictly, and none of them may be lost by that. */
export const areDistinctNames = (names: readonly string[]): boolean =>
  new Set(names.map((name) => name.toLocaleLowerCase('en-US'))).size === names.length;
