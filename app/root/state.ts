import type { ScreenName } from '@/app/screens';
import type { Locale } from '@/contracts/locales';
import type { RoomGame } from '@/contracts/table/games';
import type { Situation } from '@/games/library/tile';
import { VOTE_START, type VoteState } from '@/games/vote/state';
import type { GatheringScoreContext, GatheringTableContext } from '@/gatherings/context';

export type TimedMode = 'yesno' | 'charades' | 'banned';
export type PartyMode = 'proverb' | 'number';

/** The one screen that shows, and what the next one opens with. There is no history of screens. */
export type RootState = VoteState & {
  screen: ScreenName;
  /** Where a table or the score book returns to. */
  returnScreen: ScreenName;
  /** Grows with every move that the player hears. */
  taps: number;

  tableContext: GatheringTableContext | null;
  tableGame: RoomGame | null;
  roomCodeToOpen: string | null;
  soloTable: boolean;
  joinNow: boolean;

  /** The gathering that the hub joins, or opens again, when it shows next. */
  autoJoin: string | null;
  openCode: string | null;
  /** An invitation that found no line: the hub opens it as soon as there is one. */
  waitingCode: string | null;
  hubBusy: boolean;
  scoreContext: GatheringScoreContext | null;

  /** Where the player wanted to go while a game was running. */
  leaveTarget: ScreenName | null;
  comingSoonGame: string | null;
  /** Shows for a moment above the screen. */
  appNotice: Readonly<Record<Locale, string>> | null;
  gateVisible: boolean;

  failedScreen: ScreenName | null;
  boundaryResets: number;

  /** One more for each press of the back key that the screen answers itself. */
  sheddingBackRequest: number;
  createBackRequest: number;
  scoreBackRequest: number;

  situation: Situation;
  challengeCode: string | null;
  timedMode: TimedMode;
  partyMode: PartyMode;
  partyDuel: boolean;
  memoryDuel: boolean;
};

export const INITIAL: RootState = {
  screen: 'home',
  returnScreen: 'games',
  taps: 0,
  tableContext: null,
  tableGame: null,
  roomCodeToOpen: null,
  soloTable: false,
  joinNow: false,
  autoJoin: null,
  openCode: null,
  waitingCode: null,
  hubBusy: false,
  scoreContext: null,
  leaveTarget: null,
  comingSoonGame: null,
  appNotice: null,
  gateVisible: false,
  failedScreen: null,
  boundaryResets: 0,
  sheddingBackRequest: 0,
  createBackRequest: 0,
  scoreBackRequest: 0,
  situation: 'table',
  challengeCode: null,
  timedMode: 'yesno',
  partyMode: 'proverb',
  partyDuel: false,
  memoryDuel: false,
  ...VOTE_START,
};
