import type { Locale } from '@/contracts/locales';
import { type SetupAction, setupReducer } from '@/scorebook/engine/setup/reducer';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';

/** What every step of the setup works with. */
export type StepProps = {
  lang: Locale;
  setup: SheetSetupState;
  onChange: (setup: SheetSetupState) => void;
  /** Asks for the sheet. */
  onPlay: () => void;
  busy: boolean;
};

export const applyActions = (setup: SheetSetupState, ...actions: SetupAction[]): SheetSetupState =>
  actions.reduce(setupReducer, setup);
