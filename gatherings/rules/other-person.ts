import { joinBeginnings, knownAvatarName, normalizeAvatarName } from '@/contracts/avatar-names';

/** The words of one person's name. "Father of" is one word with the name that follows. */
type Words = string[];

/** What stands between the names of several people. */
const AND = /[,،&+/]| (?:and|with|und|mit|en|met|et|avec|مع) /iu;

/**
 * Writes "&" for the Arabic "and", which is part of the next word. Of a name such as "Walid", the
 * same letter is the first one.
 */
const replaceWaw = (names: string): string =>
  names.replace(/ و\p{M}* ?(\p{L}[\p{L}\p{M}]+)/gu, (word, name) =>
    knownAvatarName(word) ? word : `&${name}`,
  );

/** Returns the words of a name; none if it consists of signs, such as emoji or strokes. */
const wordsOf = (name: string): Words =>
  // "Huda's mom" is not Huda.
  joinBeginnings(normalizeAvatarName(name.replace(/['\u2019]s /gi, 's '))).match(
    /[\p{L}\p{N}\u00A0]+/gu,
  ) ?? [];

/** Splits a text that may name several people into their names as they were typed. */
const splitNames = (text: string): string[] =>
  replaceWaw(joinBeginnings(text.normalize('NFC')))
    .split(AND)
    .map((name) => name.replace(/\s+/g, ' ').trim())
    .filter((name) => wordsOf(name).length > 0);

const peopleIn = (text: string): Words[] => splitNames(text).map(wordsOf);

/** Whether the words are the same or, in any script, spellings of the same known name. */
function isSameWord(one: string, other: string): boolean {
  if (one === other) return true;
  const key = knownAvatarName(one)?.key;
  // Of an unknown name after "father of", the key holds only the first letter.
  return key !== undefined && !/ .$/u.test(key) && key === knownAvatarName(other)?.key;
}

/**
 * Whether one may be the other with a typing mistake: a letter is missing, added or wrong, or two
 * have changed places, but not the first one. An initial may stand for the whole.
 */
function isCorrected(one: string, other: string): boolean {
  let same = 0;
  while (same < one.length && one[same] === other[same]) same += 1;
  const [a, b] = [one.slice(same), other.slice(same)];
  if (same === 1 && (a === '' || b === '')) return true;
  const isSwapped = a[0] === b[1] && a[1] === b[0] && a.slice(2) === b.slice(2);
  const isOff = a.slice(1) === b.slice(1) || a === b.slice(1) || a.slice(1) === b || isSwapped;
  // Samer and Samir are two names.
  return same > 0 && isOff && !(knownAvatarName(one) && knownAvatarName(other));
}

const numberIn = (words: Words) => words.find((word) => /\p{N}/u.test(word));

function isSamePerson([one, ...names]: Words, [other, ...others]: Words): boolean {
  // Rana may have a sister Rama, so first names are never taken for corrected ones.
  if (!isSameWord(one!, other!)) return false;
  // "Lina 2" is another Lina.
  if (numberIn(names) !== numberIn(others)) return false;
  if (names.length === others.length) {
    return names.every((name, place) => {
      const otherName = others[place]!;
      return isSameWord(name, otherName) || isCorrected(name, otherName);
    });
  }
  const [short, long] = names.length < others.length ? [names, others] : [others, names];
  return short.every((name) => long.some((longName) => isSameWord(name, longName)));
}

/** Counts the people that a reply's name tells of; at least one. */
export const countNamed = (name: string): number => Math.max(1, peopleIn(name).length);

/**
 * Returns the adults that a reply's name tells of for certain, as they were typed: of "Huda and the
 * kids", only "Huda".
 */
export const adultsNamed = (name: string): string[] =>
  splitNames(name).filter((one, place) => place === 0 || knownAvatarName(one));

/** Counts the adults that a reply's name tells of for certain; at least one. */
export const countAdultsNamed = (name: string): number => Math.max(1, adultsNamed(name).length);

/** Whether both texts, each of which may name several people, name the same person. */
export const isNamedInBoth = (one: string, other: string): boolean =>
  peopleIn(one).some((person) => peopleIn(other).some((second) => isSamePerson(person, second)));

/**
 * Whether the name that was typed over that of a reply is another person's, and not the same name
 * completed or joined by company. In doubt it is: the user is then asked, while a mistake in the other
 * direction would replace the first person's reply.
 */
export function isOtherPerson(saved: string, typed: string): boolean {
  if (normalizeAvatarName(saved) === normalizeAvatarName(typed)) return false;
  const [owner] = peopleIn(saved);
  return !owner || !peopleIn(typed).some((person) => isSamePerson(owner, person));
}

/**
 * Whether the name of a profile was corrected or completed in a reply, without company. Here a first
 * name may have a typing mistake, too: a wrong guess deletes nothing.
 */
export const isProfileCorrected = (profile: string, reply: string): boolean =>
  countNamed(profile) === countNamed(reply) &&
  (!isOtherPerson(profile, reply) ||
    isCorrected(normalizeAvatarName(profile), normalizeAvatarName(reply)));
