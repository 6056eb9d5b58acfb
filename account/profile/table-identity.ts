import { avatarIdFromIndex, avatarIndexFromId } from '@/contracts/avatars';

import type { DeviceProfile } from './device-profile';

/** Who sits at a table: a name, and a face counted from 1. */
export type TableIdentity = { name: string; avatarId: number };

/** The player's usual name and face, unless this table already knows them by others. */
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
 * What a table teaches the profile, or null for nothing. A player who has a name keeps it unless
 * they changed it at the table (`force`).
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

/** Where a table's face stands in the carousel of avatars, and the way back. */
export const carouselValue = avatarIndexFromId;
export const pickedAvatarId = avatarIdFromIndex;
/** The picture to draw on a seat. */
export const seatFace = avatarIndexFromId;
