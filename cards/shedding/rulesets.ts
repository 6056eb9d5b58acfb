import { CardCoreError } from '@/cards/kernel';

export const SHEDDING_RULESET_NAME = 'lumora-shedding@1';
export const SHEDDING_RULESET_V2_NAME = 'lumora-shedding@2';
export const SHEDDING_RULESET_NAMES = [SHEDDING_RULESET_NAME, SHEDDING_RULESET_V2_NAME] as const;

/** What states and events carry. */
export type SheddingRuleset = (typeof SHEDDING_RULESET_NAMES)[number];
export const SHEDDING_RULESET: SheddingRuleset = SHEDDING_RULESET_NAME;
export const SHEDDING_RULESET_V2: SheddingRuleset = SHEDDING_RULESET_V2_NAME;

/** The accepted commands after which a game ends: the one thing in which the rulesets differ. */
export const SHEDDING_COMMAND_LIMITS: Record<SheddingRuleset, number> = {
  [SHEDDING_RULESET_NAME]: 200,
  [SHEDDING_RULESET_V2_NAME]: 800,
};

/** For screens that know no game yet. */
export const SHEDDING_COMMAND_LIMIT = SHEDDING_COMMAND_LIMITS[SHEDDING_RULESET_NAME];

export function isSheddingRuleset(value: unknown): value is SheddingRuleset {
  return SHEDDING_RULESET_NAMES.includes(value as SheddingRuleset);
}

export function sheddingCommandLimit(ruleset: string): number {
  if (!isSheddingRuleset(ruleset)) throw new CardCoreError('ruleset_mismatch');
  return SHEDDING_COMMAND_LIMITS[ruleset];
}
