import type { InvitationShareData, ResultShareData } from '@/contracts/share-data';

/** What the poster of a past evening shows. */
export type NightMemoryShareData = {
  kind: 'memory';
  name: string;
  startsAt: string;
  timezone?: string;
  faces: { name: string; avatarId: number }[];
  star: { name: string; avatarId: number; wins: number } | null;
  games: number;
};

export type ShareData = InvitationShareData | ResultShareData | NightMemoryShareData;
