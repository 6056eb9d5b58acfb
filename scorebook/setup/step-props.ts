import type { Locale } from '@/contracts/locales';
import { type SetupAction, setupReducer } from '@/scorebook/engine/setup/reducer';
import type { SheetSetupState } from '@/scorebook/engine/setup/setup';

/** The props that every step of the setup gets. */
export type StepProps = {
  lang: Locale;
  setup: SheetSetupState;
  onChange: (setup: SheetSetupState) => void;
  /** Creates the sheet and starts the game. */
  onPlay: () => void;
  busy: boolean;
};

export const applyActions = (setup: SheetSetupState, ...actions: SetupAction[]): SheetSetupState =>
  actions.reduce(setupReducer, setup);
