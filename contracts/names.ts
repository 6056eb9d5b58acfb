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

/** What is drawn as one: a letter with its marks, a flag, a family joined of several faces. */
const SIGN = /\p{RI}{2}|.(?:[\p{M}\p{EMod}\u{E0020}-\u{E007F}]|\u200D.)*/gsu;

/** The beginning of a name that is too long, with nothing cut in half at its end. */
export function cutName(name: string, longest = MAX_NAME): string {
  const whole = name.trim();
  let end = 0;
  for (const [sign] of whole.matchAll(SIGN)) {
    if (end + sign.length > longest) break;
    end += sign.length;
  }
  return whole.slice(0, end || longest).trim();
}

/** A guest by the name that they play under. */
export type AsPlayer<Guest> = Guest & {
  /** The name in their reply, which others may have, too. */
  reply: string;
};

/** The guests of a gathering, in the order of their replies: no name is too long, and no two alike. */
export function asPlayers<Guest extends { name: string }>(
  guests: readonly Guest[],
): AsPlayer<Guest>[] {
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
    return { ...guest, name, reply: guest.name };
  });
}
