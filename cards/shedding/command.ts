/*
 * Turns an unknown value into a typed shedding command and judges whether it may be sent now.
 * `decodeSheddingCommand` looks only at the form of the value, whereas `validateSheddingCommand`
 * needs the state and the actor. Both answer with a `JudgedCommand`, so a refusal is returned and
 * not thrown.
 */
import {
  type CardActor,
  type CardCommand,
  CardCoreError,
  cardId,
  exactRecord,
  type JudgedCommand,
  oneOf,
  parseCardCommand,
  validateCardCommand,
} from '@/cards/kernel';

import { SHEDDING_RULESET_NAMES, type SheddingRuleset } from './rulesets';
import { canDraw, hasLegalPlay, isPlayable, type SheddingState } from './state';

export type EmptyPayload = Record<string, never>;

export type SheddingCommand = Omit<CardCommand, 'ruleset' | 'type' | 'payload'> & {
  ruleset: SheddingRuleset;
} & (
    | { type: 'play-card'; payload: { cardId: string } }
    | { type: 'draw-card' | 'pass-turn'; payload: EmptyPayload }
  );

type JudgedSheddingCommand = JudgedCommand<SheddingCommand>;

const refused = (): JudgedSheddingCommand => ({
  ok: false,
  error: new CardCoreError('invalid_input'),
});

export function decodeSheddingCommand(value: unknown): JudgedSheddingCommand {
  // The helpers below signal bad input by throwing, and the `catch` turns that into an ordinary
  // refusal.
  try {
    exactRecord(value, [
      'commandId',
      'gameId',
      'expectedRevision',
      'actorId',
      'ruleset',
      'type',
      'payload',
    ]);
    const parsed = parseCardCommand(value);
    if (!parsed.ok) return parsed;
    const { fingerprint } = parsed;
    const { type, payload } = parsed.command;
    const command = {
      ...parsed.command,
      ruleset: oneOf(parsed.command.ruleset, SHEDDING_RULESET_NAMES),
    };
    if (type === 'play-card') {
      const card = cardId(exactRecord(payload, ['cardId']).cardId);
      return { ok: true, command: { ...command, type, payload: { cardId: card } }, fingerprint };
    }
    // Drawing and passing carry no data, so the payload is checked against an empty list of
    // fields.
    exactRecord(payload, []);
    const other = oneOf(type, ['draw-card', 'pass-turn']);
    return { ok: true, command: { ...command, type: other, payload: {} }, fingerprint };
  } catch {
    return refused();
  }
}

/**
 * Checks whether a player may send this command now. Does not apply it, so it can be asked in
 * advance.
 */
export function validateSheddingCommand(
  state: SheddingState,
  command: SheddingCommand,
  actor: CardActor,
): JudgedSheddingCommand {
  const judged = validateCardCommand(state, command, actor, {
    actors: ['player'],
    phases: ['playing'],
    turn: 'required',
  });
  // The kernel's refusal keeps its own error. Only a command that breaks the game's rules gets the
  // general one from `refused`.
  if (!judged.ok) return judged;
  return allows(state, command) ? judged : refused();
}

/**
 * Uses the same conditions as `reduceSheddingEvent`, which throws when they do not hold, so both
 * have to change together.
 */
function allows(state: SheddingState, command: SheddingCommand): boolean {
  const { actorId } = command;
  switch (command.type) {
    case 'play-card':
      return isPlayable(state, actorId, command.payload.cardId);
    case 'draw-card':
      // A player may draw even while holding a playable card.
      return canDraw(state);
    case 'pass-turn':
      // Passing is the last resort: with a card to draw or a card to lay, it is refused.
      return !canDraw(state) && !hasLegalPlay(state, actorId);
  }
}
