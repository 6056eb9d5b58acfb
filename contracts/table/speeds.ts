/** An action names a speed by its index in this list. */
export const TABLE_SPEEDS = ['fast', 'normal', 'relaxed'] as const;
export type TableSpeed = (typeof TABLE_SPEEDS)[number];

/**
 * How long a player has to play a card, or to make a call (a bid, a contract), before the computer
 * does it for them. Players who are alone with the computer have no time limit.
 */
export const TABLE_SPEED_MS: Record<TableSpeed, { card: number; call: number }> = {
  fast: { card: 8_000, call: 12_000 },
  normal: { card: 15_000, call: 20_000 },
  relaxed: { card: 30_000, call: 40_000 },
};

export const TABLE_INTRO_MS = 8_000;
