/**
 * Why the service refuses a request: the `error` in its answer. Older apps rely on these codes, so
 * none may be renamed.
 */
export type RefusalCode =
  | 'already_started'
  | 'already_voted'
  | 'attendance_conflict'
  | 'balanced_teams_required'
  | 'claim_required'
  | 'closed'
  | 'email_taken'
  | 'email_unverified'
  | 'expired'
  | 'forbidden'
  | 'game_over'
  /** Sent by older services in place of `email_taken` and `google_taken`. */
  | 'google_conflict'
  | 'google_other'
  | 'google_taken'
  | 'host_cannot_guess'
  | 'host_only'
  | 'invalid'
  | 'invalid_choice'
  | 'invalid_question'
  | 'limit'
  | 'name_taken'
  | 'not_allowed'
  | 'not_coming'
  | 'not_found'
  | 'not_invited'
  | 'not_online'
  | 'not_open'
  | 'not_your_turn'
  | 'password_required'
  /** Sent by a separate account service that has no levels. */
  | 'progression_unavailable'
  | 'rate_limited'
  | 'recovery_limit'
  | 'referee_only'
  | 'request_conflict'
  | 'room_full'
  | 'rsvp_closed'
  | 'seat_claimed'
  | 'seat_conflict'
  | 'seat_declined'
  | 'seat_recovered'
  | 'seat_taken'
  | 'signup_required'
  | 'stale_revision'
  | 'stale_round'
  | 'taken'
  | 'team_full'
  | 'too_early'
  | 'unauthenticated'
  | 'unauthorized'
  | 'unavailable'
  | 'update_required'
  | 'wrong_phase';

/**
 * Returns the reason that the service gives, or "" without one. A newer service may give reasons
 * that this app does not know.
 */
export function refusalCode(body: unknown): RefusalCode | '' {
  const { error } = (body ?? {}) as { error?: unknown };
  return typeof error === 'string' ? (error as RefusalCode) : '';
}

/**
 * Why an action has failed. The reasons `identity_changed`, `not_shared` and `storage` come from
 * the app itself, never from the service.
 */
export type FailureCode = RefusalCode | 'identity_changed' | 'not_shared' | 'storage';

export const failure = (code: FailureCode): Error => new Error(code);

/** Whether an action has failed for one of these reasons. */
export const failedWith = (error: unknown, ...codes: readonly FailureCode[]): boolean =>
  error instanceof Error && codes.some((code) => code === error.message);
