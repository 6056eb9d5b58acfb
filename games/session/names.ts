const MAX_NAME = 24;

/**
 * Names that differ only in their letter case are one name to the people at the table. Not by the
 * phone's own language: a game must read the same after that has changed.
 */
export function areDistinct(names: readonly string[]): boolean {
  return new Set(names.map((name) => name.toLowerCase())).size === names.length;
}

/** The names of a new game without the blanks around them. Anything unfit fails with "players". */
export function checkNames(names: readonly string[], min: number, max: number): string[] {
  const players = names.map((name) => name.trim());
  const fit = players.every((name) => name !== '' && name.length <= MAX_NAME);
  if (players.length < min || players.length > max || !fit || !areDistinct(players)) {
    throw new Error('players');
  }
  return players;
}

const inCharacters = (name: string) => name.length;
/** Some games count an emoji as one, where it is two characters. */
export const countSymbols = (name: string) => Array.from(name).length;

/** A typed name in the form in which it is saved, or null when it cannot be a name. */
export function playerName(typed: string, lengthOf = inCharacters): string | null {
  if (/[\p{Cc}\p{Cf}]/u.test(typed)) return null;
  const name = typed.normalize('NFKC').trim().replace(/\s+/g, ' ');
  return name !== '' && lengthOf(name) <= MAX_NAME ? name : null;
}
