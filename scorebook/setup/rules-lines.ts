/*
 * Puts the rules of a sheet into words: the options chosen for the game, preceded by the card
 * values in trix or by the target in the game `other`.
 */
import type { Locale } from '@/contracts/locales';
import type { SheetGame } from '@/contracts/results';
import { formatSigned } from '@/packages/ui/numbers';
import type { SheetMode } from '@/scorebook/engine/games';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import { ruleChoice, visibleRules } from '@/scorebook/engine/rule-choices';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

/** The rules of a game as lines of text. */
export function rulesLines(
  game: SheetGame,
  mode: SheetMode,
  rules: SheetRules,
  lang: Locale,
): string[] {
  const copy = scoreCopy[lang];
  // `values` is left out because `trixValues` writes those numbers itself. A rule whose value
  // matches no option adds no line, so baloot with a target of 200 gives an empty list.
  const chosen = visibleRules(game, mode)
    .filter(({ key }) => key !== 'values')
    .map((rule) => ruleChoice(rules, rule))
    .flatMap((option) => (option ? [copy.rules[option.copy]] : []));
  // Testing `rules.game` instead of `game` lets the compiler narrow the rules to the right fields.
  if (rules.game === 'trix') return [trixValues(rules, lang), ...chosen];
  return rules.game === 'other' ? [targetLine(rules.target, lang), ...chosen] : chosen;
}

type TrixRules = Extract<SheetRules, { game: 'trix' }>;

export const trixValues = ({ king, queen, diamond, trick }: TrixRules, lang: Locale): string =>
  fill(scoreCopy[lang].trixValues, {
    king: formatSigned(king),
    queen: formatSigned(queen),
    diamond: formatSigned(diamond),
    trick: formatSigned(trick),
  });

/**
 * Only null means no target; a target of 0 would be shown as a number.
 */
export function targetLine(target: number | null, lang: Locale): string {
  const copy = scoreCopy[lang];
  return target === null ? copy.noTarget : fill(copy.targetValue, { n: target });
}
