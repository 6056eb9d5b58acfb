import { avatarIdFromIndex, avatarIndexFromId } from '@/contracts/avatars';

import type { DeviceProfile } from './device-profile';

/** A player's name and the number of their face, counted from 1. */
export type TableIdentity = { name: string; avatarId: number };

/**
 * Returns the name and face by which a table or its gathering already knows the player (`saved`),
 * or else the player's usual ones.
 */
export function tableIdentity(
  profile: DeviceProfile,
  saved?: { name?: string; avatarId?: number | null },
): TableIdentity {
  return {
    name: saved?.name || profile.name,
    avatarId: saved?.avatarId ?? avatarIdFromIndex(profile.avatar),
  };
}

export function asksForIdentity({ name }: { name: string }): boolean {
  return !name.trim();
}

/**
 * Returns what the profile should take over from a table, or null for nothing. A player who has a
 * name keeps it, unless they changed it at the table (`force`).
 */
export function profileAfterTable(
  profile: DeviceProfile,
  identity: TableIdentity,
  force: boolean,
): Pick<DeviceProfile, 'name' | 'avatar'> | null {
  if (!force && profile.name.trim()) return null;
  const next = { name: identity.name.trim(), avatar: avatarIndexFromId(identity.avatarId) };
  return next.name === profile.name && next.avatar === profile.avatar ? null : next;
}

/** Convert the number of a face to its position in `AvatarCarousel`, and back. */
export const carouselValue = avatarIndexFromId;
export const pickedAvatarId = avatarIdFromIndex;
/** Converts the number of a face to the index of the picture that is drawn on a seat. */
export const seatFace = avatarIndexFromId;
