/*
 * Turns a state into a stored form with a checksum, and back again. The main facts of the state
 * are repeated beside it, so that restoring can compare them with the decoded state. Restoring
 * goes from the outer form to the ruleset, the decoded state and last the checksum, and returns a
 * state only if all of these agree.
 */
import { canonicalChecksum } from './digest';
import { CardCoreError } from './error';
import { canonicalStringify, isPlainRecord } from './json';
import { type AnyCardState, assertCardStateIntegrity } from './state';

/** A state as it is stored, with a checksum against damage. It is no protection against forgery. */
export interface CardSnapshot<State extends AnyCardState = AnyCardState> {
  schemaVersion: 1;
  checksumAlgorithm: 'fnv1a64-v1';
  checksum: string;
  gameId: string;
  ruleset: string;
  revision: number;
  lastSequence: number;
  state: State;
}

/**
 * The snapshot holds the given state itself, not a copy. Changing that state afterwards would
 * leave the checksum behind.
 */
export function createCardSnapshot<State extends AnyCardState>(state: State): CardSnapshot<State> {
  assertCardStateIntegrity(state);
  return {
    schemaVersion: 1,
    checksumAlgorithm: 'fnv1a64-v1',
    checksum: canonicalChecksum(state),
    gameId: state.gameId,
    ruleset: state.ruleset,
    revision: state.revision,
    lastSequence: state.lastSequence,
    state,
  };
}

export function restoreCardSnapshot<State extends AnyCardState>(
  snapshot: unknown,
  ruleset: string,
  decodeState: (value: unknown) => State,
): State {
  const corrupt = () => new CardCoreError('snapshot_corrupt');
  if (!isPlainRecord(snapshot)) throw corrupt();
  // Another number means a snapshot in a different format, while anything else, such as the text
  // '1', means damage.
  if (snapshot.schemaVersion !== 1) {
    throw typeof snapshot.schemaVersion === 'number'
      ? new CardCoreError('unsupported_schema')
      : corrupt();
  }
  if (
    snapshot.checksumAlgorithm !== 'fnv1a64-v1' ||
    typeof snapshot.checksum !== 'string' ||
    !/^[0-9a-f]{16}$/.test(snapshot.checksum) ||
    typeof snapshot.gameId !== 'string' ||
    typeof snapshot.ruleset !== 'string' ||
    typeof snapshot.revision !== 'number' ||
    typeof snapshot.lastSequence !== 'number'
  ) {
    throw corrupt();
  }
  // Comes before decoding, so a decoder never gets a state stored under another ruleset's name.
  if (snapshot.ruleset !== ruleset) throw new CardCoreError('ruleset_mismatch');

  let state: State;
  try {
    state = decodeState(snapshot.state);
  } catch {
    throw corrupt();
  }
  if (
    state.gameId !== snapshot.gameId ||
    state.ruleset !== snapshot.ruleset ||
    state.revision !== snapshot.revision ||
    state.lastSequence !== snapshot.lastSequence
  ) {
    throw corrupt();
  }
  assertCardStateIntegrity(state, 'snapshot_corrupt');
  // The checksum is taken of the decoded state, not of the stored value. A decoder that fills in
  // or drops a field therefore makes the snapshot count as corrupt.
  if (canonicalChecksum(state) !== snapshot.checksum) throw corrupt();
  return state;
}

export function serializeCanonicalState(state: AnyCardState): string {
  assertCardStateIntegrity(state);
  return canonicalStringify(state);
}

/**
 * Does not check the state or the checksum again, and throws only if the snapshot is not JSON.
 */
export function serializeCanonicalSnapshot(snapshot: CardSnapshot): string {
  return canonicalStringify(snapshot);
}
