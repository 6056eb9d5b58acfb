import { COLOR_CLASSIC_RULES, COLOR_DEFAULT_RULES } from '@/cards/colors/rules';
import type { ColorRules, ColorTable } from '@/contracts/table/color-cards';

export const COLOR_DEFAULT_TABLE: ColorTable = {
  rules: COLOR_DEFAULT_RULES,
  partners: false,
  bots: 'normal',
};

/** The house rules that are either on or off, in the order in which they are listed. */
export const COLOR_FLAGS = [
  'stacking',
  'challenge',
  'drawUntilPlayable',
  'jumpIn',
  'sevenZero',
  'lastCardCall',
] as const;
export type ColorFlag = (typeof COLOR_FLAGS)[number];

/** The target scores that the host can choose from; null stands for a single round. */
export const COLOR_TARGETS = [null, 100, 250, 500] as const;

const PRESETS = { default: COLOR_DEFAULT_RULES, classic: COLOR_CLASSIC_RULES };
export type ColorPreset = keyof typeof PRESETS;

export type ColorTableChange =
  | { flag: ColorFlag; on: boolean }
  | Pick<ColorRules, 'scoring'>
  | Pick<ColorRules, 'target'>
  | { preset: ColorPreset }
  | Pick<ColorTable, 'partners'>
  | Pick<ColorTable, 'bots'>;

export function changeColorTable(table: ColorTable, change: ColorTableChange): ColorTable {
  const rules = { ...table.rules };
  if ('flag' in change) {
    const { flag, on } = change;
    rules[flag] = on;
    // The two rules exclude each other: a +4 can either be answered with another one or be
    // challenged.
    if (on && flag === 'stacking') rules.challenge = false;
    if (on && flag === 'challenge') rules.stacking = false;
    return { ...table, rules };
  }
  if ('preset' in change) return { ...table, rules: { ...PRESETS[change.preset] } };
  if ('scoring' in change || 'target' in change) {
    return { ...table, rules: { ...rules, ...change } };
  }
  return { ...table, rules, ...change };
}

/** Returns the preset with exactly these rules; null if there is none. */
export function presetOf(rules: ColorRules): ColorPreset | null {
  const keys = Object.keys(rules) as (keyof ColorRules)[];
  const matches = (preset: ColorPreset) => keys.every((key) => rules[key] === PRESETS[preset][key]);
  return matches('default') ? 'default' : matches('classic') ? 'classic' : null;
}

export const rulesOn = (rules: ColorRules): ColorFlag[] =>
  COLOR_FLAGS.filter((flag) => rules[flag]);

export function colorLobbyReady(seats: readonly (string | null)[], partners: boolean) {
  const seated = seats.filter((player) => player !== null).length;
  const missing = Math.max(0, (partners ? 4 : 2) - seated);
  return { seated, ready: missing === 0, missing };
}
