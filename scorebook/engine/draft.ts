import { hasKeys } from './checks';

const MAX_STEP = 40;
const MAX_FACTS = 16_384;

/** The answers about a round that is not recorded yet, and the step that its entry has reached. */
export type SheetDraft = { step: string; facts: object };

export function isDraft(value: unknown): value is SheetDraft {
  if (!hasKeys(value, ['step', 'facts'])) return false;
  const { step, facts } = value;
  const isStep = typeof step === 'string' && step !== '' && step.length <= MAX_STEP;
  return isStep && JSON.stringify(facts).length <= MAX_FACTS;
}
