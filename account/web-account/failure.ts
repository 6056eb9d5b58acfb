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
  /** Passwords were tried too often; the right one, too, is refused for a quarter of an hour. */
  | 'tooManyTries'
  | 'network'
  /** The sign-in was made, but this device could not keep it. */
  | 'storage';

/** The one way in which the web account fails. */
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

/** What a refusal means. Of one without a meaning here, the user can only try again later. */
export function refusalKind(status: number, code: string): WebAccountFailureKind {
  if (status === 401) return 'wrongCredentials';
  if (status === 400) return 'invalid';
  return REFUSALS[`${status} ${code}`] ?? 'network';
}

/**
 * Passes on what failed. A broken store is to the user what a lost connection is: something to try
 * again later.
 */
export function unreachable(error: unknown): never {
  throw error instanceof WebAccountFailure ? error : new WebAccountFailure('network');
}
