/*
 * Rebuilds a game's state from a stored snapshot and the events after it. A log is first matched
 * with its snapshot, then the snapshot is restored, and each event is decoded, checked against the
 * state so far and applied. The state that comes out of one event is what the next is checked
 * against, so the events must come in order. At the end the result can be compared with an
 * expected revision and checksum.
 */
import { canonicalChecksum } from './digest';
import { CardCoreError } from './error';
import type { CardEvent } from './event';
import { isPlainRecord } from './json';
import { restoreCardSnapshot } from './snapshot';
import type { AnyCardState } from './state';

/** The events that follow the state whose `lastSequence` is `fromSequence`, without a gap. */
export interface CardEventLog<Event extends CardEvent = CardEvent> {
  schemaVersion: 1;
  gameId: string;
  ruleset: string;
  fromSequence: number;
  toSequence: number;
  events: Event[];
}

/** How a game reads its stored states and events. */
export interface ReplayCodecs<State extends AnyCardState, Event extends CardEvent> {
  decodeState: (value: unknown) => State;
  decodeEvent: (value: unknown) => Event;
}

/**
 * The revision and the checksum that the last state of a replay must have. A missing one is not
 * checked.
 */
export interface ReplayOptions {
  revision?: number;
  checksum?: string;
}

/**
 * An event must have the sequence just after the one before it: from 4, the first must be 5. The
 * log holds the caller's own list, not a copy, so adding to that list later would make
 * `toSequence` wrong.
 */
export function createCardEventLog<Event extends CardEvent>(
  gameId: string,
  ruleset: string,
  fromSequence: number,
  events: Event[],
): CardEventLog<Event> {
  let toSequence = fromSequence;
  for (const event of events) {
    toSequence += 1;
    if (event.gameId !== gameId || event.ruleset !== ruleset || event.sequence !== toSequence) {
      throw new CardCoreError('event_corrupt');
    }
  }
  return { schemaVersion: 1, gameId, ruleset, fromSequence, toSequence, events };
}

export function replayCardEvents<State extends AnyCardState, Event extends CardEvent>(
  snapshot: unknown,
  events: readonly unknown[],
  ruleset: string,
  { decodeState, decodeEvent }: ReplayCodecs<State, Event>,
  apply: (state: State, event: Event) => State,
  expected: ReplayOptions = {},
): State {
  let state = restoreCardSnapshot(snapshot, ruleset, decodeState);
  for (const value of events) {
    // Events are decoded one at a time, so a damaged event is noticed only after those before it
    // have been applied.
    let event: Event;
    try {
      event = decodeEvent(value);
    } catch {
      throw new CardCoreError('event_corrupt');
    }
    // These checks are made here too because `apply` comes from the caller and need not make them
    // itself.
    if (event.gameId !== state.gameId) throw new CardCoreError('game_mismatch');
    if (event.ruleset !== ruleset) throw new CardCoreError('ruleset_mismatch');
    if (event.sequence !== state.lastSequence + 1) throw new CardCoreError('sequence_mismatch');
    if (event.revision !== state.revision + 1) throw new CardCoreError('revision_mismatch');
    state = apply(state, event);
  }

  const { revision, checksum } = expected;
  if (revision !== undefined && revision !== state.revision) {
    throw new CardCoreError('replay_mismatch', {
      expectedRevision: revision,
      actualRevision: state.revision,
    });
  }
  // The checksum is computed only if one is expected, since it covers the whole state.
  if (checksum !== undefined && checksum !== canonicalChecksum(state)) {
    throw new CardCoreError('replay_mismatch');
  }
  return state;
}

export function replayCardEventLog<State extends AnyCardState, Event extends CardEvent>(
  snapshot: unknown,
  log: unknown,
  ruleset: string,
  codecs: ReplayCodecs<State, Event>,
  apply: (state: State, event: Event) => State,
  expected: ReplayOptions = {},
): State {
  // The count must fit the range: a log from 4 with three events must end at 7. The entries
  // themselves are still unread here, and `replayCardEvents` checks them one by one.
  if (
    !isPlainRecord(log) ||
    log.schemaVersion !== 1 ||
    typeof log.gameId !== 'string' ||
    log.ruleset !== ruleset ||
    typeof log.fromSequence !== 'number' ||
    !Array.isArray(log.events) ||
    log.toSequence !== log.fromSequence + log.events.length ||
    !isPlainRecord(snapshot) ||
    snapshot.gameId !== log.gameId ||
    snapshot.lastSequence !== log.fromSequence
  ) {
    throw new CardCoreError('event_corrupt');
  }
  return replayCardEvents(snapshot, log.events, ruleset, codecs, apply, expected);
}
