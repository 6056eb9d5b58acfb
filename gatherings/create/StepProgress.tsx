/*
 * Shows how far the host has come, as a bar with one segment per entry of `CREATE_STEPS` and a
 * line of text below. The same `place` text labels the bar for screen readers and opens the
 * visible line.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fillOne } from '@/gatherings/copy/words';
import { Paragraph } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';

import { createStepsCopy } from './copy';
import { CREATE_STEPS, type CreateStep } from './draft';

type StepProgressProps = { lang: Locale; step: CreateStep };

export function StepProgress({ lang, step }: StepProgressProps) {
  // `steps` is indexed from 0 but steps count from 1, hence `step - 1` below; the texts must stay
  // in the order of `CREATE_STEPS`.
  const { stepOf, steps } = createStepsCopy[lang];
  const total = CREATE_STEPS.length;
  const place = fillOne(fillOne(stepOf, 'n', step), 'total', total);
  return (
    <View style={styles.block}>
      <View
        aria-label={place}
        aria-valuemax={total}
        aria-valuemin={1}
        aria-valuenow={step}
        role="progressbar"
        style={[styles.bar, lineStyle(lang)]}
      >
        {CREATE_STEPS.map((one) => (
          <View
            key={one}
            style={[styles.segment, one <= step && styles.done, one === step && styles.current]}
          />
        ))}
      </View>
      <Paragraph lang={lang}>{`${place} · ${steps[step - 1]}`}</Paragraph>
    </View>
  );
}

/**
 * Order matters in the segment's style list, where later entries win: on step 2, segment 1 is
 * `done`, segment 2 is `done` and then `current`, and segment 3 keeps the base colour.
 */
const styles = StyleSheet.create({
  block: { gap: 6 },
  bar: { gap: 6 },
  segment: { flex: 1, height: 6, borderRadius: 3, backgroundColor: palette.indigo },
  done: { backgroundColor: '#1F6E6A' },
  current: { backgroundColor: palette.mint },
});
