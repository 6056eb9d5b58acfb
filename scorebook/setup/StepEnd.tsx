import { SheetButton } from '@/games/kit/notebook';
import { SideBySide } from '@/packages/ui/SideBySide';
import { nextSetupStep } from '@/scorebook/engine/setup/setup';
import { scoreCopy } from '@/words/score/score-copy';

import { RulesSummary } from './RulesSummary';
import { applyActions, type StepProps } from './step-props';

type StepEndProps = StepProps & {
  /** Whether nothing is missing in this step. */
  ready: boolean;
  /**
   * Called at every press, also when something is missing. Without it, the button is disabled until
   * the step is ready.
   */
  onTry?: () => void;
  /** Puts the button beside the rules in a wide window, instead of below them. */
  oneLine?: boolean;
};

/**
 * The button that goes on to the next step. The last step starts the game, since the rules already
 * have their defaults.
 */
export function StepEnd({ ready, onTry, oneLine = false, ...props }: StepEndProps) {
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
  const rules = isLast && <RulesSummary lang={lang} onChange={onChange} setup={setup} />;
  const button = (
    <SheetButton
      disabled={busy || (!ready && !onTry)}
      label={isLast ? copy.play : copy.next}
      lang={lang}
      onPress={goOn}
      testID={isLast ? 'setup-play' : 'setup-next'}
    />
  );
  return oneLine ? (
    <SideBySide gap={8} lang={lang}>
      {rules}
      {button}
    </SideBySide>
  ) : (
    <>
      {rules}
      {button}
    </>
  );
}
