export { applySheddingEvent } from './apply';
export { decodeSheddingCommand, type SheddingCommand, validateSheddingCommand } from './command';
export {
  createSheddingDeck,
  isLegalPlay,
  SHEDDING_ACTIONS,
  SHEDDING_CATEGORIES,
  SHEDDING_DECK_ID,
  SHEDDING_DECK_SIZE,
} from './deck';
export type { SheddingAction, SheddingCardIdentity, SheddingCategory } from './deck';
export { decodeSheddingState } from './decode-state';
export {
  createSheddingEventLog,
  createSheddingResumeEnvelope,
  createSheddingSnapshot,
  executeSheddingCommand,
  projectFullSheddingServerView,
  projectSheddingForViewer,
  projectSheddingState,
  replaySheddingEventLog,
  replaySheddingEvents,
  restoreSheddingSnapshot,
  sheddingReplayCodecs,
  sheddingRuleset,
} from './engine';
export type { SheddingExecution, SheddingView, ViewerAccess } from './engine';
export { decideSheddingEvent, decodeSheddingEvent } from './event';
export type { EventStamp, SheddingEvent } from './event';
export { createSheddingPublicEvent, decodeSheddingPublicEvent } from './public-event';
export type { SheddingPublicEvent } from './public-event';
export {
  isSheddingRuleset,
  SHEDDING_COMMAND_LIMIT,
  SHEDDING_COMMAND_LIMITS,
  SHEDDING_RULESET,
  SHEDDING_RULESET_NAME,
  SHEDDING_RULESET_NAMES,
  SHEDDING_RULESET_V2,
  SHEDDING_RULESET_V2_NAME,
  sheddingCommandLimit,
} from './rulesets';
export type { SheddingRuleset } from './rulesets';
export { createSheddingGame, SHEDDING_HAND_SIZE, type SheddingGameSetup } from './setup';
export {
  advanceSeat,
  canDraw,
  cardIdentity,
  discardZone,
  drawZone,
  fewestCardWinners,
  handCounts,
  handZone,
  hasLegalPlay,
  nonLeftPlayers,
  playerAtSeat,
} from './state';
export type { SheddingOutcome, SheddingPublicState, SheddingState } from './state';
