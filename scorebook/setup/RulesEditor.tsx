/*
 * Shows the house rules and answers each press with a complete new set of rules for `onRules`; the
 * rules themselves belong to the parent. The cards with options depend on the game and mode, and
 * an option is marked when `ruleChoice` returns that very object. The game 'other' also gets a
 * card for its target, which is typed on a number pad. The text on that pad is the only state kept
 * here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { SheetGame } from '@/contracts/results';
import { rowOf } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetChip, SheetText, SheetTitle } from '@/games/kit/notebook';
import type { SheetMode } from '@/scorebook/engine/games';
import { defaultRules, type RulesOf, type SheetRules } from '@/scorebook/engine/house-rules';
import { ruleChoice, visibleRules, withOption } from '@/scorebook/engine/rule-choices';
import { NumberPad } from '@/scorebook/number/NumberPad';
import { scoreCopy } from '@/words/score/score-copy';

import { targetLine, trixValues } from './rules-lines';

type RulesEditorProps = {
  lang: Locale;
  /**
   * Chooses the cards and the defaults to return to. The parts special to 'trix' and 'other' go by
   * `rules.game` instead, which also tells TypeScript which rules it has.
   */
  game: SheetGame;
  mode: SheetMode;
  rules: SheetRules;
  /**
   * Called with a complete new set of rules. The parent component decides whether they are valid.
   */
  onRules: (rules: SheetRules) => void;
  disabled?: boolean;
};

/** The house rules, a card for each. */
export function RulesEditor(props: RulesEditorProps) {
  const { lang, game, mode, rules, onRules, disabled = false } = props;
  const copy = scoreCopy[lang];
  // The text on the target's pad. It is kept here and not in `TargetCard` because the reset button
  // must close the pad too. An empty string is an open pad with nothing typed; only null closes
  // it.
  const [padText, setPadText] = useState<string | null>(null);

  return (
    <View style={styles.editor} testID="rules-editor">
      {rules.game === 'trix' && (
        <SheetText lang={lang} size={15} testID="rules-values" tone="cream">
          {trixValues(rules, lang)}
        </SheetText>
      )}
      {rules.game === 'other' && (
        <TargetCard
          disabled={disabled}
          lang={lang}
          onRules={onRules}
          padText={padText}
          rules={rules}
          setPadText={setPadText}
        />
      )}
      {visibleRules(game, mode).map((rule) => (
        <SheetCard key={rule.key} testID={`rule-${rule.key}`}>
          <SheetTitle lang={lang} size={17}>
            {copy.ruleTitles[rule.key]}
          </SheetTitle>
          <View role="radiogroup" style={[styles.options, rowOf(lang)]}>
            {rule.options.map((option) => (
              <SheetChip
                key={option.copy}
                disabled={disabled}
                label={copy.rules[option.copy] + (option.popular ? ` · ${copy.popular}` : '')}
                lang={lang}
                on={ruleChoice(rules, rule) === option}
                onPress={() => onRules(withOption(rules, option))}
                role="radio"
                testID={option.copy}
              />
            ))}
          </View>
        </SheetCard>
      ))}
      <SheetButton
        compact
        disabled={disabled}
        kind="quiet"
        label={copy.resetRules}
        lang={lang}
        onPress={() => {
          // Closes the pad first, otherwise it would go on showing a number typed before the
          // reset.
          setPadText(null);
          // The defaults depend on the game alone, not on the mode.
          onRules(defaultRules(game));
        }}
        testID="rules-reset"
      />
    </View>
  );
}

type TargetCardProps = Pick<RulesEditorProps, 'lang' | 'onRules' | 'disabled'> & {
  rules: RulesOf<'other'>;
  /** Null while the pad is closed. */
  padText: string | null;
  setPadText: (text: string | null) => void;
};

/**
 * Offers no target or a number. Pressing the second chip only opens the pad, so the first one
 * stays marked until a number is confirmed. The pad starts with the present target: 150 opens as
 * "150", null as an empty text.
 */
function TargetCard(props: TargetCardProps) {
  const { lang, rules, onRules, disabled, padText, setPadText } = props;
  const copy = scoreCopy[lang];
  const { target } = rules;
  // Closes the pad and stores the target, keeping the other rules as they are. The pad's result
  // goes through `value || null`, so confirming 0 means no target, while 150 is stored as 150.
  const setTarget = (next: number | null) => {
    setPadText(null);
    onRules({ ...rules, target: next });
  };
  return (
    <SheetCard testID="rule-target">
      <SheetTitle lang={lang} size={17}>
        {copy.target}
      </SheetTitle>
      <View role="radiogroup" style={[styles.options, rowOf(lang)]}>
        <SheetChip
          disabled={disabled}
          label={copy.noTarget}
          lang={lang}
          on={target === null}
          onPress={() => setTarget(null)}
          role="radio"
          testID="target-none"
        />
        <SheetChip
          disabled={disabled}
          label={target === null ? copy.target : targetLine(target, lang)}
          lang={lang}
          on={target !== null}
          onPress={() => setPadText(String(target ?? ''))}
          role="radio"
          testID="target-set"
        />
      </View>
      {padText !== null && (
        <NumberPad
          label={copy.target}
          lang={lang}
          onDone={(value) => setTarget(value || null)}
          // A target is never below zero.
          onText={(text) => setPadText(text.replace('-', ''))}
          testID="target-pad"
          text={padText}
        />
      )}
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 12 },
  options: { flexWrap: 'wrap', gap: 8 },
});
