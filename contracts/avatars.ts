import { avatarNameKey, knownAvatarName, normalizeAvatarName } from './avatar-names';

/**
 * Records and requests name a face by an id from 1 to 42, the device's own profile by an index from
 * 0 to 41. A value out of range is converted to the first face.
 */
export const AVATAR_COUNT = 42;

export const MASCULINE_FACES: readonly number[] = [
  2, 4, 8, 12, 18, 20, 22, 24, 26, 28, 30, 32, 34, 36, 37, 40, 42,
];
export const FEMININE_FACES: readonly number[] = [
  1, 7, 9, 13, 19, 25, 27, 29, 31, 33, 35, 38, 39, 41,
];

/** Young people with short hair or a cap, who may be men or women. */
export const NEUTRAL_FACES: readonly number[] = [5, 6, 10, 14, 16];

export const ALL_FACES: readonly number[] = Array.from(
  { length: AVATAR_COUNT },
  (_, index) => index + 1,
);

/** The faces with a headscarf, a keffiyeh or a fez. */
const COVERED_FACES = [1, 9, 18, 24, 25, 29, 35, 39, 40];
const isBare = (face: number) => !COVERED_FACES.includes(face);

const FACES = {
  masculine: MASCULINE_FACES,
  feminine: FEMININE_FACES,
  masculineAnywhere: MASCULINE_FACES.filter(isBare),
  feminineAnywhere: FEMININE_FACES.filter(isBare),
  unrestricted: ALL_FACES,
};

const within = (value: unknown, from: number, to: number): value is number =>
  Number.isInteger(value) && (value as number) >= from && (value as number) <= to;

export function avatarIdFromIndex(index: unknown): number {
  return within(index, 0, AVATAR_COUNT - 1) ? index + 1 : 1;
}

export function avatarIndexFromId(id: unknown): number {
  return within(id, 1, AVATAR_COUNT) ? id - 1 : 0;
}

type Wishes = {
  /** The face that the user picked. */
  chosenAvatarId?: number;
  /** The face to use if the name does not tell whether its bearer is a man or a woman. */
  fallbackAvatarId?: number;
};

/**
 * Suggests a face for a typed name. Unless one of the wishes decides, all known spellings of a name
 * get the same face.
 */
export function suggestAvatar(
  name: string,
  { chosenAvatarId, fallbackAvatarId }: Wishes = {},
): number {
  if (within(chosenAvatarId, 1, AVATAR_COUNT)) return chosenAvatarId;

  const presentation = knownAvatarName(name)?.presentation ?? 'unrestricted';
  if (presentation === 'unrestricted' && within(fallbackAvatarId, 1, AVATAR_COUNT)) {
    return fallbackAvatarId;
  }
  const faces = FACES[presentation];
  return faces[hash(avatarNameKey(name)) % faces.length]!;
}

/**
 * Suggests a face for a user who has none yet. If the name does not tell whether they are a man or a
 * woman, the face suits both.
 */
export function suggestFace(name: string): number {
  // Only the first letter counts, so that the face does not change with each letter that is typed.
  const initial = normalizeAvatarName(name).slice(0, 1);
  const fallbackAvatarId = NEUTRAL_FACES[hash(initial) % NEUTRAL_FACES.length];
  return suggestAvatar(name, { fallbackAvatarId });
}

/**
 * Returns the suggested face or, if it is taken, the next free one of the same kind: two guests of
 * one name must not look alike.
 */
export function freeFace(suggested: number, taken: readonly number[]): number {
  const kind = [MASCULINE_FACES, FEMININE_FACES, NEUTRAL_FACES].find((faces) =>
    faces.includes(suggested),
  );
  const alike = (kind ?? ALL_FACES).filter((face) => isBare(face) || !isBare(suggested));
  const place = alike.indexOf(suggested);
  const order = [...alike.slice(place), ...alike.slice(0, place)];
  return order.find((face) => !taken.includes(face)) ?? suggested;
}

/**
 * 32-bit FNV-1a over code points, which spreads Arabic names over the faces as evenly as Latin
 * ones.
 */
function hash(text: string): number {
  let value = 2166136261;
  for (const character of text) {
    value = Math.imul(value ^ character.codePointAt(0)!, 16777619) >>> 0;
  }
  return value;
}
