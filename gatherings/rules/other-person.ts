import { knownAvatarName, normalizeAvatarName } from '@/contracts/avatar-names';

/** The words of one person's name. */
type Words = string[];

/**
 * "Father of", "mother of" and "servant of" make another name of the one that follows. The Arabic
 * "and" may be written before them as one word.
 */
const BEGINNINGS = /(^|[^\p{L}]و?)(abo?u|umm?|omm?|abd(?:[aeu]l)?|ابو|ام|عبد) (?=\p{L})/gu;

/** What stands between the names of several people. The Arabic "and" is part of the next word. */
const AND = /[,،&+/]| (?:and|with|und|mit|en|met|et|avec|مع) | و ?(?=\p{L}{2})/u;

const peopleIn = (name: string): Words[] =>
  // "Huda's mom" is not Huda.
  normalizeAvatarName(name.replace(/['\u2019]s /gi, 's '))
    .replace(BEGINNINGS, '$1$2_')
    .split(AND)
    .map((person): Words => person.match(/[\p{L}_]+/gu) ?? [])
    .filter((words) => words.length > 0);

/** Whether the words are the same or, in any script, spellings of the same known name. */
function isSameWord(one: string, other: string): boolean {
  if (one === other) return true;
  const key = knownAvatarName(one)?.key;
  // Of an unknown name after "father of", the key holds only the first letter.
  return key !== undefined && !/ .$/u.test(key) && key === knownAvatarName(other)?.key;
}

/** Whether a letter is missing, added or wrong, or two have changed places, but not the first one. */
function isOneLetterOff(one: string, other: string): boolean {
  let same = 0;
  while (same < one.length && one[same] === other[same]) same += 1;
  const [a, b] = [one.slice(same), other.slice(same)];
  const isSwapped = a[0] === b[1] && a[1] === b[0] && a.slice(2) === b.slice(2);
  const isOff = a.slice(1) === b.slice(1) || a === b.slice(1) || a.slice(1) === b || isSwapped;
  return same > 0 && isOff;
}

const vowelsOf = (word: string): string => word.replace(/[^aeiouyاويهة]/g, '');

function isCorrected(one: string, other: string, isFirstName: boolean): boolean {
  if (one.length === 1 || other.length === 1) return one[0] === other[0];
  // Lina and Lana are two people, and so are Samer and Samera.
  if (isFirstName && vowelsOf(one) !== vowelsOf(other)) return false;
  const known = [one, other].filter((word) => knownAvatarName(word)).length;
  // Samer and Samir are two people, and so may Toto and Tito be.
  return isOneLetterOff(one, other) && (known === 1 || (known === 0 && !isFirstName));
}

function isSamePerson(one: Words, other: Words): boolean {
  if (one.length === other.length) {
    return one.every((word, place) => {
      const then = other[place]!;
      return isSameWord(word, then) || isCorrected(word, then, place === 0);
    });
  }
  const [short, long] = one.length < other.length ? [one, other] : [other, one];
  const isIn = (word: string) => long.some((then) => isSameWord(word, then));
  return isSameWord(short[0]!, long[0]!) && short.every(isIn);
}

/** Counts the people that a reply's name tells of; at least one. */
export const countNamed = (name: string): number => Math.max(1, peopleIn(name).length);

/** Whether both texts, each of which may name several people, name the same person. */
export const isNamedInBoth = (one: string, other: string): boolean =>
  peopleIn(one).some((person) => peopleIn(other).some((then) => isSamePerson(person, then)));

/**
 * Whether the name that was typed over that of a reply is another person's, and not the
 * same name corrected, completed or joined by company. In doubt it is: the user is then asked,
 * while a mistake in the other direction would replace the first person's reply.
 */
export function isOtherPerson(saved: string, typed: string): boolean {
  if (normalizeAvatarName(saved) === normalizeAvatarName(typed)) return false;
  const [owner] = peopleIn(saved);
  return !owner || !peopleIn(typed).some((person) => isSamePerson(owner, person));
}

/** Whether both are the name of the same person, or of the same number of people. */
export const isSameName = (one: string, other: string): boolean =>
  countNamed(one) === countNamed(other) && !isOtherPerson(one, other);
