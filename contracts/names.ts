/** As long as the name of a player may be. */
export const MAX_NAME = 24;

/**
 * What tells people apart who sit together: neither letter case nor what nobody can see. The names
 * themselves keep their joiners, which emoji and Persian need.
 */
export const nameKey = (name: string): string =>
  name
    .normalize('NFKC')
    .replace(/\p{Default_Ignorable_Code_Point}/gu, '')
    .trim()
    .toLowerCase();

export const sameName = (one: string, other: string): boolean => nameKey(one) === nameKey(other);

/** The beginning of a name that is too long, without half a character at its end. */
export const cutName = (name: string, longest = MAX_NAME): string =>
  name
    .trim()
    .slice(0, longest)
    .replace(/[\uD800-\uDBFF]$/, '')
    .trim();

/**
 * The guests of a gathering, in the order of their replies, by the names that they play under: none
 * too long, and no two alike.
 */
export function asPlayers<Guest extends { name: string }>(guests: readonly Guest[]): Guest[] {
  /** Every name, with the highest number that it has been given. */
  const taken = new Map<string, number>();
  return guests.map((guest) => {
    const own = cutName(guest.name);
    let name = own;
    let count = taken.get(nameKey(own)) ?? 1;
    while (taken.has(nameKey(name))) {
      count += 1;
      name = `${cutName(own, MAX_NAME - ` ${count}`.length)} ${count}`;
    }
    taken.set(nameKey(name), 1).set(nameKey(own), count);
    return { ...guest, name };
  });
}
