/**
 * Defines the one error that refusals and failed checks share, with a fixed English message for
 * each code. The keys of this table are also the type of the codes, so a code without a message
 * does not compile.
 */
const messages = {
  invalid_input: 'The request is malformed.',
  unsupported_schema: 'The data schema is not supported.',
  ruleset_mismatch: 'The ruleset version does not match.',
  game_mismatch: 'The game identifier does not match.',
  stale_revision: 'The command targets a stale revision.',
  future_revision: 'The client revision is ahead of the server state.',
  duplicate_command: 'The command was already applied.',
  request_conflict: 'The command identifier was reused with different data.',
  unauthorized: 'The actor is not authorized.',
  out_of_turn: 'The actor cannot act in the current turn.',
  invalid_phase: 'The command is not valid in the current phase.',
  sequence_mismatch: 'The event sequence is invalid.',
  revision_mismatch: 'The event revision is invalid.',
  snapshot_corrupt: 'The snapshot failed integrity validation.',
  event_corrupt: 'The event failed integrity validation.',
  replay_mismatch: 'The replay result does not match its source.',
  invalid_seed: 'The shuffle seed is invalid.',
};

export type CardCoreErrorCode = keyof typeof messages;

/** The error for refused commands and invalid data. `safeDetails` may be shown to anybody. */
export class CardCoreError extends Error {
  /**
   * Shown in place of "Error" when the error is printed, and unaffected by a bundler that shortens
   * class names.
   */
  override readonly name = 'CardCoreError';

  constructor(
    readonly code: CardCoreErrorCode,
    readonly safeDetails: Record<string, number> = {},
  ) {
    super(messages[code]);
  }

  /**
   * `JSON.stringify` calls this. Without it the message would be lost, since an error's own
   * message is not enumerable. The stack is left out, and `safeDetails` is sent under the name
   * `details`.
   */
  toJSON() {
    return { code: this.code, message: this.message, details: this.safeDetails };
  }
}
