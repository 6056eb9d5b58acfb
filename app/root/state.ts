import type { ScreenName } from '@/app/screens';
import type { Locale } from '@/contracts/locales';
import type { RoomGame } from '@/contracts/table/games';
import type { Situation } from '@/games/library/tile';
import type { TimedMode } from '@/games/timed/rules';
import { VOTE_START, type VoteState } from '@/games/vote/state';
import type { GatheringScoreContext, GatheringTableContext } from '@/gatherings/context';

export type PartyMode = 'proverb' | 'number';

/** The screen that is shown, and what other screens open with. There is no history of screens. */
export type RootState = VoteState & {
  screen: ScreenName;
  /**
   * The screen to which a table or the score book returns, unless it was opened from a gathering.
   */
  returnScreen: ScreenName;
  /** Counts the moves that play the sound of a tap. */
  taps: number;

  tableContext: GatheringTableContext | null;
  tableGame: RoomGame | null;
  roomCodeToOpen: string | null;
  soloTable: boolean;
  joinNow: boolean;

  /**
   * What the hub opens when it is shown next: `autoJoin` is the code or link of a gathering to
   * join, `openCode` the code of one to open again.
   */
  autoJoin: string | null;
  openCode: string | null;
  /**
   * The code of an invitation that could not be read yet, for example without a connection. The hub
   * keeps trying to open it.
   */
  waitingCode: string | null;
  hubBusy: boolean;
  scoreContext: GatheringScoreContext | null;

  /**
   * The screen that the player wanted to open during a running game, while the app asks whether to
   * leave it.
   */
  leaveTarget: ScreenName | null;
  comingSoonGame: string | null;
  /** A message that appears above the screen for a moment. */
  appNotice: Readonly<Record<Locale, string>> | null;
  gateVisible: boolean;

  failedScreen: ScreenName | null;
  boundaryResets: number;

  /** These three count the presses of the back key that the screen handles itself. */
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

/**
 * The state without a table. It is set when the player leaves one, or the next game would open that
 * table again.
 */
export const NO_TABLE = { roomCodeToOpen: null, soloTable: false, joinNow: false } as const;

export type Navigate = (move: (state: RootState) => RootState) => void;

export const INITIAL: RootState = {
  ...NO_TABLE,
  screen: 'home',
  returnScreen: 'games',
  taps: 0,
  tableContext: null,
  tableGame: null,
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
