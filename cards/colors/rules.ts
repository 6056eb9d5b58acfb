/*
 * Holds the fixed values of the game and its two ready-made rule sets, and turns unknown input
 * into a checked `ColorRules` record. `decodeColorRules` demands the listed keys, checks each
 * value and then the one forbidden combination. It returns a new frozen record, so rounds can
 * share it without copying.
 */
import { assertInput, exactRecord, oneOf, wholeNumber } from '@/cards/kernel';
import type { ColorRules } from '@/contracts/table/color-cards';

import { deepFreeze } from './freeze';

export const COLOR_CARDS_GAME_ID = 'color-cards';
export const COLOR_CARDS_NAME = deepFreeze({ ar: 'فرفيسا', latin: 'Farvisa' });

export const COLOR_RULESET_ID = 'lumora-colors@1';

export const COLOR_TARGET_MIN = 50;
export const COLOR_TARGET_MAX = 2000;

/** How many cards a player must draw when caught without having called the last card. */
export const COLOR_CALL_PENALTY = 2;

/**
 * `satisfies` rejects a key that `ColorRules` lacks, but does not notice a missing one.
 */
export const COLOR_RULE_KEYS = [
  'stacking',
  'challenge',
  'drawUntilPlayable',
  'jumpIn',
  'sevenZero',
  'lastCardCall',
  'scoring',
  'target',
] as const satisfies readonly (keyof ColorRules)[];

export const COLOR_DEFAULT_RULES: ColorRules = deepFreeze({
  stacking: true,
  challenge: false,
  drawUntilPlayable: false,
  jumpIn: false,
  sevenZero: false,
  lastCardCall: true,
  scoring: 'penalties',
  target: null,
});

export const COLOR_CLASSIC_RULES: ColorRules = deepFreeze({
  stacking: false,
  challenge: true,
  drawUntilPlayable: false,
  jumpIn: false,
  sevenZero: false,
  lastCardCall: true,
  scoring: 'award',
  target: 500,
});

const onOrOff = (value: unknown): boolean => oneOf(value, [true, false]);

export function decodeColorRules(value: unknown): ColorRules {
  const rules = exactRecord(value, COLOR_RULE_KEYS);
  // Null means no target; otherwise both limits, 50 and 2000, are allowed.
  const target = rules.target;
  const decoded: ColorRules = {
    stacking: onOrOff(rules.stacking),
    challenge: onOrOff(rules.challenge),
    drawUntilPlayable: onOrOff(rules.drawUntilPlayable),
    jumpIn: onOrOff(rules.jumpIn),
    sevenZero: onOrOff(rules.sevenZero),
    lastCardCall: onOrOff(rules.lastCardCall),
    scoring: oneOf(rules.scoring, ['penalties', 'award']),
    target: target === null ? null : wholeNumber(target, COLOR_TARGET_MIN, COLOR_TARGET_MAX),
  };
  // With both on, a wild draw four would have to join the stack and await a challenge. Both
  // ready-made sets turn on just one.
  assertInput(!(decoded.stacking && decoded.challenge));
  return deepFreeze(decoded);
}
