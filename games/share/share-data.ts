/*
 * Defines what a memory poster needs and joins it with invitations and results in one union; a
 * memory has the `kind` 'memory'.
 */
import type { NightStar } from '@/contracts/night';
import type { InvitationShareData, ResultShareData } from '@/contracts/share-data';

/** What the poster of a past evening shows. */
export type NightMemoryShareData = {
  kind: 'memory';
  name: string;
  startsAt: string;
  timezone?: string;
  faces: { name: string; avatarId: number }[];
  star: NightStar | null;
  games: number;
};

export type ShareData = InvitationShareData | ResultShareData | NightMemoryShareData;
