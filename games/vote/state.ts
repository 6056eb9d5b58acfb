import { DEFAULT_PACK_ID, type Level } from '@/games/packs/question-pack';

import type { QuestionFault } from './custom-questions';
import type { VoteMode, VoteRound } from './rules';

/** The vote game as the group left it: it finds its names and choices again on the next visit. */
export type VoteState = {
  voteGame: VoteMode;
  /** How the group plays; null until it has said so. */
  votePlayChoice: 'local' | null;
  votePack: string;
  voteLevel: Level;
  voteNames: string[];
  voteSetupError: boolean;
  customDraft: string;
  customSecondDraft: string;
  customError: QuestionFault | null;
  voteRound: VoteRound | null;
};

export const VOTE_START: VoteState = {
  voteGame: 'who',
  votePlayChoice: null,
  votePack: DEFAULT_PACK_ID,
  voteLevel: 1,
  voteNames: ['', '', ''],
  voteSetupError: false,
  customDraft: '',
  customSecondDraft: '',
  customError: null,
  voteRound: null,
};

export type ChangeVote = (change: Partial<VoteState>) => void;
