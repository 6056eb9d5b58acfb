import { CardCoreError } from '@/cards/kernel';

export const SHEDDING_RULESET_NAME = 'lumora-shedding@1';
export const SHEDDING_RULESET_V2_NAME = 'lumora-shedding@2';
export const SHEDDING_RULESET_NAMES = [SHEDDING_RULESET_NAME, SHEDDING_RULESET_V2_NAME] as const;

export type SheddingRuleset = (typeof SHEDDING_RULESET_NAMES)[number];
export const SHEDDING_RULESET: SheddingRuleset = SHEDDING_RULESET_NAME;
export const SHEDDING_RULESET_V2: SheddingRuleset = SHEDDING_RULESET_V2_NAME;

/**
 * How many accepted commands a game may have before it ends. The rulesets differ in nothing else.
 */
export const SHEDDING_COMMAND_LIMITS: Record<SheddingRuleset, number> = {
  [SHEDDING_RULESET_NAME]: 200,
  [SHEDDING_RULESET_V2_NAME]: 800,
};

/** The limit at online tables, for screens that show it before the game is dealt. */
export const SHEDDING_COMMAND_LIMIT = SHEDDING_COMMAND_LIMITS[SHEDDING_RULESET_NAME];

export function isSheddingRuleset(value: unknown): value is SheddingRuleset {
  return SHEDDING_RULESET_NAMES.includes(value as SheddingRuleset);
}

export function sheddingCommandLimit(ruleset: string): number {
  if (!isSheddingRuleset(ruleset)) throw new CardCoreError('ruleset_mismatch');
  return SHEDDING_COMMAND_LIMITS[ruleset];
}
