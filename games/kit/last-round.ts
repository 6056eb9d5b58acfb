type Rounds = { phase: string; round?: number; rounds?: number };

/**
 * Whether the last round has been scored: the game then counts, even if the players leave before the
 * final scores.
 */
export const isLastScored = ({ phase, round = 0, rounds }: Rounds): boolean =>
  phase === 'finished' || (phase === 'result' && round + 1 === rounds);
