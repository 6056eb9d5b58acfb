export const MAX_NAME = 24;
export const MAX_TEAM_NAME = 40;

/** Invisible characters, some of which would change the direction of the text around them. */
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

/**
 * Cleans a team's name like `cleanName`, and also limits its length in UTF-16 units, as stored game
 * results do.
 */
export function cleanTeamName(typed: unknown): string | null {
  const name = cleanName(typed, MAX_TEAM_NAME);
  return name !== null && name.length <= MAX_TEAM_NAME ? name : null;
}

/**
 * Whether the names of a stored sheet differ. Typed names are compared more strictly; doing so here
 * would make some older sheets unreadable.
 */
export const areDistinctNames = (names: readonly string[]): boolean =>
  new Set(names.map((name) => name.toLocaleLowerCase('en-US'))).size === names.length;
