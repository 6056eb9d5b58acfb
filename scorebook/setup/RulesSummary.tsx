/*
 * Sums up the house rules in one line of text, its parts joined by a dot, so that "a" and "b" read
 * "a · b". The button beside it changes no rule; it only sends the setup to the rules step, where
 * the editing is done.
 */
import { Image, StyleSheet, View } from 'react-native';

import { rowOf } from '@/games/kit/ink';
import { SheetCard, SheetChip, SheetText, SheetTitle } from '@/games/kit/notebook';
import { icons } from '@/packages/ui/pictures';
import { scoreCopy } from '@/words/score/score-copy';

import { rulesLines } from './rules-lines';
import { applyActions, type StepProps } from './step-props';

type RulesSummaryProps = Pick<StepProps, 'lang' | 'setup' | 'onChange'>;

/** The house rules in short, with a button to change them. */
export function RulesSummary({ lang, setup, onChange }: RulesSummaryProps) {
  const copy = scoreCopy[lang];
  const { game, mode, rules } = setup;
  // The lines are built from the game, the mode and the rules together, so the card stays away
  // until all three are there.
  if (!game || !mode || !rules) return null;
  return (
    <SheetCard style={[styles.card, rowOf(lang)]} testID="rules-summary">
      <Image source={icons['ui-lock']} style={styles.lock} />
      <View style={styles.texts}>
        <SheetTitle lang={lang} size={17}>
          {copy.stepRules}
        </SheetTitle>
        <SheetText lang={lang}>{rulesLines(game, mode, rules, lang).join(' · ')}</SheetText>
      </View>
      <SheetChip
        label={copy.change}
        lang={lang}
        onPress={() => onChange(applyActions(setup, { type: 'GO', step: 'rules' }))}
        testID="rules-change"
      />
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 8, paddingVertical: 8 },
  lock: { width: 28, height: 28 },
  texts: { flex: 1 },
});
