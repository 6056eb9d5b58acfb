/*
 * Offers the house rules of each game as fixed options and translates between an option and the
 * rules of a sheet. `visibleRules` picks the rules that apply to a game and mode, `ruleChoice`
 * finds the option that the current rules match, and `withOption` applies another. The chosen
 * option is not recorded anywhere here: it is worked out from the rule values each time, so the
 * patches serve both for setting and for recognising a choice.
 */
import type { SheetGame } from '@/contracts/results';
import type { ScoreWords } from '@/words/score/en';

import type { SheetMode } from './games';
import type { RulesOf, SheetRules } from './house-rules';

/**
 * Options and titles refer to texts by key, so an option whose text does not exist fails to
 * compile.
 */
type OptionText = keyof ScoreWords['rules'];

/**
 * In the table, `Game` ties each patch to the rules of one game. The default covers all games, so
 * that the functions below can take an option without knowing which game it belongs to. `popular`
 * is only a mark: nothing here applies such an option by itself.
 */
export type RuleOption<Game extends SheetGame = SheetGame> = {
  copy: OptionText;
  /** The rules that this option sets. */
  patch: Partial<RulesOf<Game>>;
  /** Marks the usual choice. */
  popular?: true;
};

export type HouseRule<Game extends SheetGame = SheetGame> = {
  key: keyof ScoreWords['ruleTitles'];
  /** The only mode in which the rule has a meaning; missing if it has one in all modes. */
  mode?: SheetMode;
  /**
   * The options of one rule set the same keys to different values, so at most one can match. A
   * patch may set several keys, and then all must agree: trix `values` is classic with `diamond`
   * −10 and `trick` −15, but with −10 for both, no option is chosen.
   */
  options: readonly RuleOption<Game>[];
};

/** The house rules that the players choose from fixed options. */
const HOUSE_RULES: { [Game in SheetGame]: readonly HouseRule<Game>[] } = {
  trix: [
    {
      key: 'values',
      options: [
        { copy: 'rule.trix.values.classic', patch: { diamond: -10, trick: -15 }, popular: true },
        { copy: 'rule.trix.values.swapped', patch: { diamond: -15, trick: -10 } },
      ],
    },
    {
      key: 'doubling',
      options: [
        { copy: 'rule.trix.doubling.on', patch: { doubling: true }, popular: true },
        { copy: 'rule.trix.doubling.off', patch: { doubling: false } },
      ],
    },
    {
      key: 'teamScoring',
      mode: 'teams',
      options: [
        { copy: 'rule.trix.teamScoring.sum', patch: { teamScoring: 'sum' }, popular: true },
        { copy: 'rule.trix.teamScoring.worstLoses', patch: { teamScoring: 'worstLoses' } },
      ],
    },
  ],
  tarneeb: [
    {
      key: 'target',
      options: [
        { copy: 'rule.tarneeb.target.31', patch: { target: 31 }, popular: true },
        { copy: 'rule.tarneeb.target.41', patch: { target: 41 } },
        { copy: 'rule.tarneeb.target.51', patch: { target: 51 } },
        { copy: 'rule.tarneeb.target.61', patch: { target: 61 } },
      ],
    },
    {
      key: 'scoreBidNotTricks',
      options: [
        { copy: 'rule.tarneeb.made.tricks', patch: { scoreBidNotTricks: false }, popular: true },
        { copy: 'rule.tarneeb.made.bid', patch: { scoreBidNotTricks: true } },
      ],
    },
    {
      key: 'defendersScoreOnMade',
      options: [
        {
          copy: 'rule.tarneeb.defenders.none',
          patch: { defendersScoreOnMade: false },
          popular: true,
        },
        { copy: 'rule.tarneeb.defenders.tricks', patch: { defendersScoreOnMade: true } },
      ],
    },
    {
      key: 'kaboutFailedDefendersDouble',
      options: [
        {
          copy: 'rule.tarneeb.kabout.double',
          patch: { kaboutFailedDefendersDouble: true },
          popular: true,
        },
        { copy: 'rule.tarneeb.kabout.single', patch: { kaboutFailedDefendersDouble: false } },
      ],
    },
    {
      key: 'allowNoTrump',
      options: [
        { copy: 'rule.tarneeb.noTrump.off', patch: { allowNoTrump: false }, popular: true },
        { copy: 'rule.tarneeb.noTrump.on', patch: { allowNoTrump: true } },
      ],
    },
  ],
  fortyone: [
    {
      key: 'target',
      options: [
        { copy: 'rule.fortyone.target.41', patch: { target: 41 }, popular: true },
        { copy: 'rule.fortyone.target.44', patch: { target: 44 } },
      ],
    },
    {
      key: 'doubleFromSeven',
      options: [
        { copy: 'rule.fortyone.double.on', patch: { doubleFromSeven: true }, popular: true },
        { copy: 'rule.fortyone.double.off', patch: { doubleFromSeven: false } },
      ],
    },
    {
      key: 'minimumBid',
      options: [
        { copy: 'rule.fortyone.minimumBid.1', patch: { minimumBid: 1 }, popular: true },
        { copy: 'rule.fortyone.minimumBid.2', patch: { minimumBid: 2 } },
      ],
    },
    {
      key: 'exactBid',
      options: [
        { copy: 'rule.fortyone.exact.off', patch: { exactBid: false }, popular: true },
        { copy: 'rule.fortyone.exact.on', patch: { exactBid: true } },
      ],
    },
  ],
  baloot: [
    {
      key: 'target',
      options: [{ copy: 'rule.baloot.target.152', patch: { target: 152 }, popular: true }],
    },
  ],
  uno: [
    {
      key: 'scoring',
      options: [
        {
          copy: 'rule.uno.scoring.winnerCollects',
          patch: { scoring: 'winnerCollects' },
          popular: true,
        },
        { copy: 'rule.uno.scoring.penalties', patch: { scoring: 'penalties' } },
      ],
    },
  ],
  other: [
    {
      key: 'lowerWins',
      options: [
        { copy: 'rule.other.higherWins', patch: { lowerWins: false }, popular: true },
        { copy: 'rule.other.lowerWins', patch: { lowerWins: true } },
      ],
    },
  ],
};

/**
 * Keeps the order of the table. Trix has three rules in teams, but two otherwise, because
 * `teamScoring` is left out. A hidden rule still has its value in the sheet's rules, as nothing is
 * removed from them here.
 */
export const visibleRules = (game: SheetGame, mode: SheetMode): readonly HouseRule[] =>
  HOUSE_RULES[game].filter((rule) => rule.mode === undefined || rule.mode === mode);

/** The option that is chosen, or null when the rules match none of them. */
export const ruleChoice = (rules: SheetRules, rule: HouseRule): RuleOption | null =>
  rule.options.find(({ patch }) =>
    Object.entries(patch).every(([key, value]) => rules[key as keyof SheetRules] === value),
  ) ?? null;

/**
 * Returns a new object in which the patch wins over the old values and all other rules stay as
 * they were. Choosing 41 in tarneeb, for example, changes `target` and leaves `allowNoTrump`
 * alone. The option must come from the same game as the rules: the cast hides a mismatch from the
 * compiler, and nothing checks it at run time.
 */
export const withOption = (rules: SheetRules, { patch }: RuleOption): SheetRules =>
  ({ ...rules, ...patch }) as SheetRules;
