/** The maximum length of a player's name. */
export const MAX_NAME = 24;

/**
 * Returns a text with spaces in place of tabs, line breaks and other control characters. Pasted
 * names may contain them, and the user cannot see why such a name is refused.
 */
export const withoutControls = (text: string): string => text.replace(/\p{Cc}+/gu, ' ');

/**
 * Invisible marks that no name needs. Some would turn around the text beside the name. The joiners
 * are not among them: emoji such as 👩‍🍳 and Persian names are written with them.
 */
const STRAY_MARKS = /[\p{Bidi_Control}\u00AD\u200B\u2060-\u2064\uFEFF]/gu;

/** Returns a text without control characters and other marks that a field of one line hides. */
export const withoutStrayMarks = (text: string): string =>
  withoutControls(text).replace(STRAY_MARKS, '');

/** Returns typed or pasted text as a field of one line takes it; empty if nothing of it is seen. */
export function removeUnseen(typed: string): string {
  const text = withoutStrayMarks(typed);
  return text.trim() !== '' && nameKey(text) === '' ? '' : text;
}

/**
 * Returns the form in which names are compared: two players at a table must differ in more than
 * letter case, invisible characters or the width of a gap. The names themselves stay as they were
 * typed; emoji and Persian need their joiners.
 */
export const nameKey = (name: string): string =>
  name
    .normalize('NFKC')
    .replace(/\p{Default_Ignorable_Code_Point}/gu, '')
    .replace(/\s+/g, ' ')
    .trim()
    .toLowerCase();

export const isSameSpelling = (one: string, other: string): boolean =>
  nameKey(one) === nameKey(other);

/**
 * Matches what is drawn as one sign: a letter with its marks, a flag, a family emoji joined from
 * several faces.
 */
const SIGN = /\p{RI}{2}|.(?:[\p{M}\p{EMod}\u{E0020}-\u{E007F}]|\u200D.)*/gsu;

/**
 * Shortens a name that is too long, if possible without splitting an emoji or separating a letter
 * from its marks. Older apps shorten players' names in this way, also in the middle of a word.
 */
export function cutLetters(name: string, longest = MAX_NAME): string {
  const whole = name.trim();
  let end = 0;
  for (const [sign] of whole.matchAll(SIGN)) {
    if (end + sign.length > longest) break;
    end += sign.length;
  }
  return whole.slice(0, end || longest).trim();
}

/** Matches the last word, and what stands between it and the one before. */
const LAST_WORD = /[\s&+,،]+\S*$/;

/** Shortens a name that is too long after a word, unless hardly anything would be left of it. */
export function cutName(name: string, longest = MAX_NAME): string {
  const whole = name.trim();
  if (whole.length <= longest) return whole;
  // The letter after the cut tells whether the last word is whole.
  const end = whole.slice(0, longest + 1).search(LAST_WORD);
  return end >= longest / 2 ? whole.slice(0, end) : cutLetters(whole, longest);
}

/** Returns a long name as apps shorten it: newer ones after a word, older ones also within it. */
export const shortFormsOf = (name: string): string[] => [cutName(name), cutLetters(name)];

/** A guest whose `name` is the one that they play under. */
export type AsPlayer<Guest> = Guest & {
  /** The name that the guest gave in the reply. Other guests may have the same one. */
  reply: string;
};

/**
 * Gives the guests player names that are short enough and all different: the second "Lina" in the
 * list becomes "Lina 2".
 */
export function asPlayers<Guest extends { name: string }>(
  guests: readonly Guest[],
): AsPlayer<Guest>[] {
  /**
   * All names given so far, each with the highest number that was added to it; 1 if there is none.
   */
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

/** Returns a player's name without the number that `asPlayers` may have added to it. */
export const withoutNumber = (name: string): string => name.replace(/ \d+$/, '');
