import { assertInput } from './checks';
import { sha256Hex } from './digest';
import { CardCoreError } from './error';
import {
  brandedString,
  commandId,
  gameId,
  playerId,
  refereeId,
  revision,
  rulesetId,
} from './identifiers';
import { canonicalStringify, isJsonValue, isPlainRecord, type JsonValue } from './json';
import type { AnyCardState } from './state';

export type CardActor =
  | { kind: 'player'; playerId: string }
  | { kind: 'referee'; refereeId: string }
  | { kind: 'server'; serverId: string };

export const actorPlayer = (id: string): CardActor => ({ kind: 'player', playerId: playerId(id) });

export const actorReferee = (id: string): CardActor => ({
  kind: 'referee',
  refereeId: refereeId(id),
});

export const actorServer = (id: string): CardActor => ({
  kind: 'server',
  serverId: brandedString(id, 128),
});

/**
 * A request to change a game. A command that is sent again with the same `commandId` is not applied
 * twice.
 */
export interface CardCommand {
  commandId: string;
  gameId: string;
  /** The revision that the sender saw. */
  expectedRevision: number;
  /** "server", or the id of the acting player or referee. */
  actorId: string;
  ruleset: string;
  type: string;
  payload: JsonValue;
}

/** Who may send a kind of command, and when. */
export interface CommandPolicy {
  actors: CardActor['kind'][];
  phases: string[];
  /** Whether only the player on turn may send it. */
  turn?: 'required';
}

export interface RefusedCommand {
  ok: false;
  error: CardCoreError;
}

export type JudgedCommand<Command extends CardCommand = CardCommand> =
  { ok: true; command: Command; fingerprint: string } | RefusedCommand;

// The last fingerprint computed. One move needs its command's fingerprint several times, and a
// digest is slow on a phone.
let latest = { text: '', fingerprint: '' };

/**
 * Returns a digest of the whole command: a repeated command has the same one, a changed command
 * another one.
 */
export function commandFingerprint(command: CardCommand): string {
  const { commandId, gameId, expectedRevision, actorId, ruleset, type, payload } = command;
  const fields = { commandId, gameId, expectedRevision, actorId, ruleset, type, payload };
  const text = canonicalStringify(fields);
  if (text !== latest.text) latest = { text, fingerprint: sha256Hex(text) };
  return latest.fingerprint;
}

export function parseCardCommand(raw: unknown): JudgedCommand {
  try {
    assertInput(isPlainRecord(raw) && isJsonValue(raw.payload));
    const command = {
      commandId: commandId(raw.commandId),
      gameId: gameId(raw.gameId),
      expectedRevision: revision(raw.expectedRevision),
      actorId: playerId(raw.actorId),
      ruleset: rulesetId(raw.ruleset),
      type: brandedString(raw.type, 64),
      payload: raw.payload,
    };
    return { ok: true, command, fingerprint: commandFingerprint(command) };
  } catch {
    return { ok: false, error: new CardCoreError('invalid_input') };
  }
}

function actsFor(actor: CardActor, command: CardCommand, state: AnyCardState): boolean {
  switch (actor.kind) {
    case 'server':
      return command.actorId === 'server';
    case 'referee':
      return command.actorId === actor.refereeId;
    case 'player':
      return (
        command.actorId === actor.playerId &&
        state.players.some((player) => {
          return player.playerId === actor.playerId && player.status === 'active';
        })
      );
  }
}

/**
 * Makes the checks that all games share, before a game checks its own rules. Their order decides
 * which error the sender gets.
 */
export function validateCardCommand<Command extends CardCommand>(
  state: AnyCardState,
  command: Command,
  actor: CardActor,
  policy: CommandPolicy,
): JudgedCommand<Command> {
  const refuse = (...reason: ConstructorParameters<typeof CardCoreError>): RefusedCommand => ({
    ok: false,
    error: new CardCoreError(...reason),
  });
  const { expectedRevision } = command;
  const { revision: currentRevision, currentSeat } = state;

  if (command.gameId !== state.gameId) return refuse('game_mismatch');
  if (command.ruleset !== state.ruleset) return refuse('ruleset_mismatch');
  if (!actsFor(actor, command, state)) return refuse('unauthorized');
  if (!policy.actors.includes(actor.kind)) return refuse('unauthorized');

  // Must come before the check of the revision: a repeated command still expects the old revision,
  // but its sender has to learn that it was applied.
  const fingerprint = commandFingerprint(command);
  const receipt = state.commandReceipts.find(({ commandId }) => commandId === command.commandId);
  if (receipt) {
    const { appliedRevision } = receipt;
    const repeated = receipt.fingerprint === fingerprint;
    return refuse(repeated ? 'duplicate_command' : 'request_conflict', { appliedRevision });
  }
  if (expectedRevision !== currentRevision) {
    return refuse('stale_revision', { expectedRevision, currentRevision });
  }
  if (!policy.phases.includes(state.phase)) return refuse('invalid_phase');
  if (policy.turn === 'required') {
    const player = state.players.find(({ seat }) => seat === currentSeat);
    if (actor.kind !== 'player' || player?.playerId !== actor.playerId) {
      return refuse('out_of_turn');
    }
  }
  return { ok: true, command, fingerprint };
}
