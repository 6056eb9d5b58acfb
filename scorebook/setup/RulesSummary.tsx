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
  if (!game || !mode || !rules) return null;
  return (
    <SheetCard testID="rules-summary">
      <View style={[styles.head, rowOf(lang)]}>
        <Image source={icons['ui-lock']} style={styles.lock} />
        <View style={styles.title}>
          <SheetTitle lang={lang} size={17}>
            {copy.stepRules}
          </SheetTitle>
        </View>
        <SheetChip
          label={copy.change}
          lang={lang}
          onPress={() => onChange(applyActions(setup, { type: 'GO', step: 'rules' }))}
          testID="rules-change"
        />
      </View>
      <SheetText lang={lang} size={14}>
        {rulesLines(game, mode, rules, lang).join(' · ')}
      </SheetText>
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: 8 },
  lock: { width: 28, height: 28 },
  title: { flex: 1 },
});
