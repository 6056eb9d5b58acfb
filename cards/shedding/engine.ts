import {
  applyCardEvent,
  authorizeViewer,
  type CardActor,
  CardCoreError,
  type CardEventLog,
  type CardPrincipal,
  type CardSnapshot,
  type CardStateView,
  type CardViewer,
  createCardEventLog,
  createCardSnapshot,
  createResumeEnvelope,
  eventId,
  eventTime,
  exactRecord,
  isPlainRecord,
  projectCardState,
  type RefusedCommand,
  replayCardEventLog,
  replayCardEvents,
  type ReplayOptions,
  type ResumeEnvelope,
  restoreCardSnapshot,
} from '@/cards/kernel';

import { applySheddingEvent, reduceSheddingEvent } from './apply';
import { decodeSheddingCommand, validateSheddingCommand } from './command';
import { decodeSheddingState } from './decode-state';
import {
  decideSheddingEvent,
  decodeSheddingEvent,
  type EventStamp,
  type SheddingEvent,
} from './event';
import { createSheddingPublicEvent, type SheddingPublicEvent } from './public-event';
import { isSheddingRuleset, SHEDDING_RULESET, type SheddingRuleset } from './rulesets';
import type {
  SheddingPrivateState,
  SheddingPublicState,
  SheddingServerState,
  SheddingState,
} from './state';

/** The viewer whose view is asked for (`claim`), and who really asks for it (`principal`). */
export interface ViewerAccess {
  claim: CardViewer;
  principal: CardPrincipal;
}

export type SheddingExecution =
  | { ok: true; state: SheddingState; event: SheddingEvent; publicEvent: SheddingPublicEvent }
  | RefusedCommand;

export type SheddingView = CardStateView<
  SheddingPublicState,
  SheddingPrivateState,
  SheddingServerState
>;

function readStamp(value: unknown): EventStamp {
  const stamp = exactRecord(value, ['eventId', 'occurredAt']);
  return { eventId: eventId(stamp.eventId), occurredAt: eventTime(stamp.occurredAt) };
}

/**
 * Checks a command and applies it. Returns the new state, the event and what all players may see of
 * it, or the reason why the command is refused.
 */
export function executeSheddingCommand(
  state: SheddingState,
  rawCommand: unknown,
  actor: CardActor,
  rawStamp: unknown,
): SheddingExecution {
  try {
    const decoded = decodeSheddingCommand(rawCommand);
    if (!decoded.ok) return decoded;
    const stamp = readStamp(rawStamp);
    const judged = validateSheddingCommand(state, decoded.command, actor);
    if (!judged.ok) return judged;
    const event = decideSheddingEvent(state, judged.command, stamp);
    // The event was made from a command that has just been checked, so it does not need the checks
    // that `applySheddingEvent` makes for stored events.
    const next = applyCardEvent(state, event, reduceSheddingEvent);
    const publicEvent = createSheddingPublicEvent(state, event, next);
    return { ok: true, state: next, event, publicEvent };
  } catch (error) {
    const known = error instanceof CardCoreError;
    return { ok: false, error: known ? error : new CardCoreError('invalid_input') };
  }
}

export const projectSheddingState: (state: SheddingState, viewer: CardViewer) => SheddingView =
  projectCardState;

export function projectSheddingForViewer(
  state: SheddingState,
  { claim, principal }: ViewerAccess,
): { ok: true; view: SheddingView } | RefusedCommand {
  const authorized = authorizeViewer(state, claim, principal);
  return authorized.ok
    ? { ok: true, view: projectSheddingState(state, authorized.viewer) }
    : authorized;
}

/** Returns the whole game with its seed and all hands, which no player may see. */
export function projectFullSheddingServerView(
  state: SheddingState,
  serverId: string,
): Extract<SheddingView, { audience: 'server' }> {
  const principal: CardActor = { kind: 'server', serverId };
  const projected = projectSheddingForViewer(state, { claim: { kind: 'server' }, principal });
  if (!projected.ok || projected.view.audience !== 'server') {
    throw new CardCoreError('unauthorized');
  }
  return projected.view;
}

export function createSheddingResumeEnvelope(
  state: SheddingState,
  { claim, principal }: ViewerAccess,
  seenRevision: number,
  pendingCommandId?: string,
): ResumeEnvelope<SheddingPublicState, SheddingPrivateState, SheddingServerState> {
  const authorized = authorizeViewer(state, claim, principal);
  if (!authorized.ok) throw authorized.error;
  return createResumeEnvelope(state, authorized.viewer, seenRevision, pendingCommandId);
}

export const createSheddingSnapshot: (state: SheddingState) => CardSnapshot<SheddingState> =
  createCardSnapshot;

/**
 * Returns the ruleset that a snapshot names. For a snapshot of another game it returns one that
 * differs from the snapshot's, so that reading it fails with "ruleset_mismatch".
 */
function rulesetOf(snapshot: unknown): SheddingRuleset {
  return isPlainRecord(snapshot) && isSheddingRuleset(snapshot.ruleset)
    ? snapshot.ruleset
    : SHEDDING_RULESET;
}

export function restoreSheddingSnapshot(snapshot: unknown): SheddingState {
  return restoreCardSnapshot(snapshot, rulesetOf(snapshot), decodeSheddingState);
}

export function createSheddingEventLog(
  { gameId, ruleset, lastSequence }: SheddingState,
  events: SheddingEvent[],
): CardEventLog<SheddingEvent> {
  return createCardEventLog(gameId, ruleset, lastSequence, events);
}

export const sheddingReplayCodecs = {
  decodeState: decodeSheddingState,
  decodeEvent: decodeSheddingEvent,
};

export function replaySheddingEvents(
  snapshot: unknown,
  events: readonly unknown[],
  expected?: ReplayOptions,
): SheddingState {
  return replayCardEvents(
    snapshot,
    events,
    rulesetOf(snapshot),
    sheddingReplayCodecs,
    applySheddingEvent,
    expected,
  );
}

export function replaySheddingEventLog(
  snapshot: unknown,
  log: unknown,
  expected?: ReplayOptions,
): SheddingState {
  return replayCardEventLog(
    snapshot,
    log,
    rulesetOf(snapshot),
    sheddingReplayCodecs,
    applySheddingEvent,
    expected,
  );
}

/** The game's rules in one record. The functions accept both rulesets. */
export const sheddingRuleset = {
  ruleset: SHEDDING_RULESET,
  validate: validateSheddingCommand,
  apply: applySheddingEvent,
  project: projectSheddingState,
};
