/*
 * Joins the rules editor to the setup and offers the button that starts the game. Edited rules go
 * into the setup at once, without waiting for that button.
 */
import { SheetButton } from '@/games/kit/notebook';
import { checkStep } from '@/scorebook/engine/setup/check-step';
import { scoreCopy } from '@/words/score/score-copy';

import { RulesEditor } from './RulesEditor';
import { applyActions, type StepProps } from './step-props';

const BEFORE = ['players', 'teams', 'seats'] as const;

export function RulesStep({ lang, setup, onChange, onPlay, busy }: StepProps) {
  const { game, mode, rules } = setup;
  if (!game || !mode || !rules) return null;
  // The earlier steps are checked again on each render, and one failing check is enough to disable
  // the button.
  const isReady = BEFORE.every((step) => checkStep(setup, step).ok);
  return (
    <>
      <RulesEditor
        game={game}
        lang={lang}
        mode={mode}
        onRules={(next) => onChange(applyActions(setup, { type: 'SET_RULES', rules: next }))}
        rules={rules}
      />
      <SheetButton
        disabled={busy || !isReady}
        label={scoreCopy[lang].play}
        lang={lang}
        onPress={onPlay}
        testID="setup-play"
      />
    </>
  );
}
