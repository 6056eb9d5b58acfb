/*
 * Offers the possible target scores as a radio group and marks the default one as popular. The
 * choice lives in the draft of the parent: a press passes a copy with the new `target` to
 * `onChange`, and the mark moves once that draft comes back as a prop.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { INK, rowOf } from '@/games/kit/ink';
import { SheetCard, SheetText, SheetTitle } from '@/games/kit/notebook';
import { Press } from '@/packages/ui/Press';
import { fillPlain } from '@/packages/ui/text';
import { scoreCopy } from '@/words/score/score-copy';

import { dominoCopy } from './copy';
import type { DominoDraft } from './draft';
import { DOMINO_DEFAULT_TARGET, DOMINO_TARGETS } from './rules/match';

type TargetChoiceProps = {
  lang: Locale;
  draft: DominoDraft;
  /**
   * Receives the whole draft, so names, teams and seating survive a change of target.
   */
  onChange: (draft: DominoDraft) => void;
};

export function TargetChoice({ lang, draft, onChange }: TargetChoiceProps) {
  const { target: title, targetValue } = dominoCopy[lang];
  const { popular } = scoreCopy[lang];
  return (
    <SheetCard testID="domino-target">
      <SheetTitle lang={lang} size={18}>
        {title}
      </SheetTitle>
      <View role="radiogroup" style={[styles.targets, rowOf(lang)]}>
        {DOMINO_TARGETS.map((target) => {
          const value = fillPlain(targetValue, { n: target });
          // The badge stays on the default target even when another one is chosen. The label read
          // aloud includes it too, since an explicit label replaces the texts inside.
          const usual = target === DOMINO_DEFAULT_TARGET;
          // The checked style comes last in the list, so its mint border covers the gold one of
          // the popular target.
          const checked = target === draft.target;
          return (
            <Press
              key={target}
              aria-checked={checked}
              aria-label={usual ? `${value} · ${popular}` : value}
              onPress={() => onChange({ ...draft, target })}
              role="radio"
              style={[styles.target, usual && { borderColor: INK.gold }, checked && styles.checked]}
              testID={`domino-target-${target}`}
            >
              <SheetTitle center lang={lang} size={17}>
                {value}
              </SheetTitle>
              {usual && (
                <SheetText center lang={lang} size={11} tone={checked ? 'cream' : 'gold'}>
                  {popular}
                </SheetText>
              )}
            </Press>
          );
        })}
      </View>
    </SheetCard>
  );
}

/**
 * A basis of 40% puts two targets in a row, as a third would need 120%; growing then fills the
 * rest.
 */
const styles = StyleSheet.create({
  targets: { flexWrap: 'wrap', gap: 8 },
  target: {
    flexGrow: 1,
    flexBasis: '40%',
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: '#FFFFFF2E',
    backgroundColor: INK.navy,
  },
  checked: { borderColor: INK.mint, backgroundColor: INK.petrol },
});
