import type { Guest } from '@/contracts/guest';
import type { RoomGame } from '@/contracts/table/games';

/** What a gathering hands over when one of its tables is opened. */
export type GatheringTableContext = {
  nuvraCode: string;
  nuvraName: string;
  /** Only on a device that hosts the gathering. */
  hostToken?: string;
  guests: Guest[];
  myGuestId: string | null;
  game?: RoomGame;
  roomCode?: string;
  createNow?: boolean;
  sit?: boolean;
  /** Only where the gathering decides whether the computer may take empty chairs. */
  computer?: boolean;
  partners?: boolean;
};

/** What a gathering hands over when its guests open the score book. */
export type GatheringScoreContext = {
  code: string;
  guests: { name: string; avatarId: number }[];
};
