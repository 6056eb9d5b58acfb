type Rounds = { phase: string; round?: number; rounds?: number; deadline?: number };

/**
 * Whether the last round has been scored: the game then counts, even if the players leave before the
 * final scores. `deadline` is 0 for an online turn that was passed over: its player may still come
 * back and play it.
 */
export const isLastScored = ({ phase, round = 0, rounds, deadline }: Rounds): boolean =>
  phase === 'finished' ||
  (round + 1 === rounds && (phase === 'result' || phase === 'reveal') && deadline !== 0);
