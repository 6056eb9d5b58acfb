import type { Guest } from '@/contracts/guest';
import type { NewTableOptions } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';

/** What the screen of an online table gets when a gathering opens it. */
export type GatheringTableContext = NewTableOptions & {
  nuvraCode: string;
  nuvraName: string;
  /** The host's secret; only on the device on which the gathering was created. */
  hostToken?: string;
  guests: Guest[];
  myGuestId: string | null;
  game?: RoomGame;
  roomCode?: string;
  createNow?: boolean;
  sit?: boolean;
  /**
   * Whether computer players may take empty chairs; missing if the gathering does not decide it.
   */
  computer?: boolean;
};

/** What the score book gets when it is opened from a gathering. */
export type GatheringScoreContext = {
  code: string;
  guests: { name: string; avatarId: number }[];
};
