import type { WebAccount, WebProfile } from '@/account/web-account/records';
import { AVATAR_COUNT } from '@/contracts/avatars';
import { cutName } from '@/contracts/names';

/** The colours of the ring that a player can choose to have around their face. */
export const PROFILE_FRAMES = [
  '#FF5A4E',
  '#3DE0B0',
  '#4F7BFF',
  '#E9A23B',
  '#B48CFF',
  '#FF3B6B',
] as const;

const NAME_LIMIT = 32;

/** The name and face of the person who uses this device, with or without an account. */
export type DeviceProfile = {
  name: string;
  /** The index of the avatar, 0 to 41. */
  avatar: number;
  ring: string;
  /**
   * E-mail, in lower case, of the web account that this profile belongs to; missing if it belongs
   * to none.
   */
  owner?: string;
  /**
   * The id of the reply to an invitation from which this profile has its name; missing once the
   * user has chosen another name or has signed in.
   */
  firstReply?: string;
};

export const DEFAULT_PROFILE: DeviceProfile = { name: '', avatar: 0, ring: PROFILE_FRAMES[0] };

/** What the device profile needs of the web account. */
export type AccountProfilePort = {
  load(): Promise<WebAccount | null>;
  /** Returns the account as this device remembers it, without asking the service. */
  recall(): Promise<WebAccount | null>;
  save(profile: WebProfile): Promise<unknown>;
  subscribe(listener: () => void): () => void;
};

/**
 * Cuts a name to the length that the device accepts: with a longer one, such as an account may
 * have, the stored profile could not be read again.
 */
export const fittingName = (name: string): string => cutName(name, NAME_LIMIT);

export function readDeviceProfile(text: string | null): DeviceProfile | null {
  let value: unknown;
  try {
    value = JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
  if (typeof value !== 'object' || value === null) return null;

  const { name, avatar, ring, owner, firstReply } = value as Record<string, unknown>;
  if (typeof name !== 'string' || name.length > NAME_LIMIT) return null;
  if (!Number.isInteger(avatar) || (avatar as number) < 0 || (avatar as number) >= AVATAR_COUNT) {
    return null;
  }
  if (!(PROFILE_FRAMES as readonly unknown[]).includes(ring)) return null;
  if (owner !== undefined && typeof owner !== 'string') return null;
  const profile = withOwner({ name, avatar: avatar as number, ring: ring as string }, owner);
  return typeof firstReply === 'string' ? { ...profile, firstReply } : profile;
}

export function withOwner(profile: DeviceProfile, owner: string | undefined): DeviceProfile {
  const { name, avatar, ring } = profile;
  return owner ? { name, avatar, ring, owner } : { name, avatar, ring };
}

/** Whether two profiles differ in their owner at most. */
export const looksSame = (one: DeviceProfile, other: DeviceProfile): boolean =>
  one.name === other.name && one.avatar === other.avatar && one.ring === other.ring;

export function restoreAccountProfile(
  account: WebAccount,
  ring: string,
  count: number,
): DeviceProfile {
  const { avatarId } = account;
  const known = Number.isInteger(avatarId) && avatarId! >= 1 && avatarId! <= count;
  return { name: fittingName(account.name ?? ''), avatar: known ? avatarId! - 1 : 0, ring };
}

/**
 * Returns the profile to use after signing in. If the account has one, that is used. If not, the
 * device's own profile is used and uploaded, unless it has no name or belongs to another account.
 */
export function syncAccountProfile(
  account: WebAccount,
  stored: DeviceProfile | null,
  ring: string,
  count: number,
): { profile: DeviceProfile; upload: boolean } {
  const owner = account.email.toLowerCase();
  const empty = account.name === null && account.avatarId === null;
  const own = stored !== null && (stored.owner === undefined || stored.owner === owner);
  if (empty && owner && own && stored.name.trim()) {
    return { profile: withOwner(stored, owner), upload: true };
  }
  return { profile: withOwner(restoreAccountProfile(account, ring, count), owner), upload: false };
}
