import type { RefusalCode } from '@/contracts/refusals';

export type WebAccountFailureKind =
  | 'invalid'
  | 'weakPassword'
  | 'emailTaken'
  | 'googleConflict'
  | 'googleTaken'
  | 'passwordRequired'
  | 'googleUnverified'
  | 'wrongCredentials'
  /**
   * There were too many tries to sign in or up: for up to a quarter of an hour, even the right
   * password is refused.
   */
  | 'tooManyTries'
  | 'network'
  /** This device could not store the sign-in, which the service may have accepted. */
  | 'storage';

/** Why a call of the web account's client failed. */
export class WebAccountFailure extends Error {
  constructor(readonly kind: WebAccountFailureKind) {
    super(`web-account:${kind}`);
    this.name = 'WebAccountFailure';
  }
}

const REFUSALS: Record<string, WebAccountFailureKind> = {
  '409 email_taken': 'emailTaken',
  '409 google_conflict': 'googleConflict',
  '409 google_other': 'googleConflict',
  '409 google_taken': 'googleTaken',
  '409 password_required': 'passwordRequired',
  '403 email_unverified': 'googleUnverified',
  '429 rate_limited': 'tooManyTries',
} satisfies { [refusal: `${number} ${RefusalCode}`]: WebAccountFailureKind };

/**
 * Returns what a refusal means to the user. An unknown one counts as "network": all the user can do
 * is to try again later.
 */
export function refusalKind(status: number, code: string): WebAccountFailureKind {
  if (status === 401) return 'wrongCredentials';
  if (status === 400) return 'invalid';
  return REFUSALS[`${status} ${code}`] ?? 'network';
}

/**
 * Rethrows a `WebAccountFailure`. Any other error, such as that of a broken store, counts as
 * "network": all the user can do is to try again later.
 */
export function throwAsNetworkFailure(error: unknown): never {
  throw error instanceof WebAccountFailure ? error : new WebAccountFailure('network');
}
