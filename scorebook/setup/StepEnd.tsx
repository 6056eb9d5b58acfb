import { SheetButton } from '@/games/kit/notebook';
import { nextSetupStep } from '@/scorebook/engine/setup/setup';
import { scoreCopy } from '@/words/score/score-copy';

import { RulesSummary } from './RulesSummary';
import { applyActions, type StepProps } from './step-props';

type StepEndProps = StepProps & {
  /** Nothing is missing in this step. */
  ready: boolean;
  /** Hears of every press; without it the button waits until the step is ready. */
  onTry?: () => void;
};

/** Goes on to the next step. The house rules are settled already: the last one starts the game. */
export function StepEnd({ ready, onTry, ...props }: StepEndProps) {
  const { lang, setup, onChange, onPlay, busy } = props;
  const copy = scoreCopy[lang];
  const next = nextSetupStep(setup);
  const isLast = next === 'rules';
  const goOn = () => {
    onTry?.();
    if (!ready || !next) return;
    if (isLast) onPlay();
    else onChange(applyActions(setup, { type: 'GO', step: next }));
  };
  return (
    <>
      {isLast && <RulesSummary lang={lang} onChange={onChange} setup={setup} />}
      <SheetButton
        disabled={busy || (!ready && !onTry)}
        label={isLast ? copy.play : copy.next}
        lang={lang}
        onPress={goOn}
        testID={isLast ? 'setup-play' : 'setup-next'}
      />
    </>
  );
}
