import { DEFAULT_PACK_ID, type Level } from '@/games/packs/question-pack';

import type { QuestionFault } from './custom-questions';
import type { VoteMode, VoteRound } from './rules';

/**
 * The state of the voting game. It is kept while other screens are open, so that the players need
 * not enter their names again.
 */
export type VoteState = {
  voteGame: VoteMode;
  /** Whether the group plays on one phone ('local'); null until it has chosen. */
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
