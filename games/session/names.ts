import { MAX_NAME, withoutStrayMarks } from '@/contracts/names';

/**
 * Whether the names differ in more than upper and lower case. The phone's language plays no part,
 * so that a saved game stays valid when it changes.
 */
export function areDistinct(names: readonly string[]): boolean {
  return new Set(names.map((name) => name.toLowerCase())).size === names.length;
}

/**
 * Returns the names of a new game without the spaces around them, or fails with "players" if they
 * are not valid.
 */
export function checkNames(names: readonly string[], min: number, max: number): string[] {
  const players = names.map((name) => name.trim());
  const fit = players.every((name) => name !== '' && name.length <= MAX_NAME);
  if (players.length < min || players.length > max || !fit || !areDistinct(players)) {
    throw new Error('players');
  }
  return players;
}

const inCharacters = (name: string) => name.length;
/** Counts an emoji such as 😀 as one, although it takes two characters in a string. */
export const countSymbols = (name: string) => Array.from(name).length;

/**
 * Returns a typed name in the form in which it is saved, or null if it is not valid. Saved names are
 * checked again when a game is read, so a name that was once valid must stay so.
 */
export function playerName(typed: string, lengthOf = inCharacters): string | null {
  const isUnseen = /^[\p{Cf}\s]*$/u.test(typed);
  if (isUnseen || withoutStrayMarks(typed) !== typed) return null;
  const name = typed.normalize('NFKC').trim().replace(/\s+/g, ' ');
  return lengthOf(name) <= MAX_NAME ? name : null;
}
