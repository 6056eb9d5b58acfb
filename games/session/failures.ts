const texts = {
  storage_in_use: 'inUse',
  storage_unavailable: 'unavailable',
  session_corrupt: 'corrupt',
  session_version: 'corrupt',
  history_save: 'historyFailed',
  invalid_roster: 'namesError',
  invalid_setup: 'namesError',
  session_limit: 'limit',
  round_limit: 'limit',
  stale_revision: 'stale',
} as const;

type FailureText = (typeof texts)[keyof typeof texts] | 'readFailed' | 'writeFailed';

/** Returns the key of the text that tells the players about a failure. */
export function failureText(code: string, loadFailed: boolean): FailureText {
  return texts[code as keyof typeof texts] ?? (loadFailed ? 'readFailed' : 'writeFailed');
}
