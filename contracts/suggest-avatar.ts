import { avatarNameKey, knownAvatarName, normalizeAvatarName } from './avatar-names';
import { ALL_FACES, FEMININE_FACES, MASCULINE_FACES, NEUTRAL_FACES } from './avatars';

const FACES = {
  masculine: MASCULINE_FACES,
  feminine: FEMININE_FACES,
  unrestricted: ALL_FACES,
};

type Wishes = {
  /** The face that the user picked. */
  chosenAvatarId?: number;
  /** The face to use if the name does not tell whether its bearer is a man or a woman. */
  fallbackAvatarId?: number;
};

const isFace = (id: number | undefined): id is number => id !== undefined && ALL_FACES.includes(id);

/**
 * Suggests a face for a typed name. Unless one of the wishes decides, all known spellings of a name
 * get the same face.
 */
export function suggestAvatar(
  name: string,
  { chosenAvatarId, fallbackAvatarId }: Wishes = {},
): number {
  if (isFace(chosenAvatarId)) return chosenAvatarId;

  const presentation = knownAvatarName(name)?.presentation ?? 'unrestricted';
  if (presentation === 'unrestricted' && isFace(fallbackAvatarId)) {
    return fallbackAvatarId;
  }
  const faces = FACES[presentation];
  return faces[hash(avatarNameKey(name)) % faces.length]!;
}

/**
 * Returns a face for a name that does not tell whether its bearer is a man or a woman. Only the
 * first letter counts, so that the face does not change with each letter that is typed.
 */
export function neutralFace(name: string): number {
  const initial = normalizeAvatarName(name).slice(0, 1);
  return NEUTRAL_FACES[hash(initial) % NEUTRAL_FACES.length]!;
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
