export {
  actorPlayer,
  actorReferee,
  actorServer,
  commandFingerprint,
  parseCardCommand,
  validateCardCommand,
} from './command';
export type {
  CardActor,
  CardCommand,
  CommandPolicy,
  JudgedCommand,
  RefusedCommand,
} from './command';
export {
  bytesToHex,
  canonicalChecksum,
  DIGEST_DOMAINS,
  sha256Bytes,
  sha256Hex,
  utf8Bytes,
} from './digest';
export { CardCoreError, type CardCoreErrorCode } from './error';
export { applyCardEvent, type CardEvent } from './event';
export {
  cardId,
  commandId,
  deckId,
  eventId,
  eventSequence,
  eventTime,
  gameId,
  hex64,
  playerId,
  refereeId,
  revision,
  rulesetId,
  seatIndex,
  zoneId,
} from './identifiers';
export { canonicalStringify, isJsonValue, isPlainRecord, type JsonValue } from './json';
export { exactList, exactRecord, assertInput, oneOf, readOrFail, wholeNumber } from './checks';
export { createCardEventLog, replayCardEventLog, replayCardEvents } from './replay';
export type { CardEventLog, ReplayCodecs, ReplayOptions } from './replay';
export { createResumeEnvelope, type ResumeEnvelope } from './resume';
export { createPrng, SHUFFLE_ALGORITHM, shuffleDeterministically } from './shuffle';
export type { SeededPrng, ShuffleAudit, ShuffleRequest } from './shuffle';
export {
  createCardSnapshot,
  restoreCardSnapshot,
  serializeCanonicalSnapshot,
  serializeCanonicalState,
} from './snapshot';
export type { CardSnapshot } from './snapshot';
export {
  assertCardStateIntegrity,
  createCardCoreState,
  DEFAULT_COMMAND_RECEIPT_LIMIT,
} from './state';
export type {
  CardCoreState,
  CardDeck,
  CardPlayer,
  CardZone,
  CommandReceipt,
  DeckCard,
} from './state';
export { authorizeViewer, projectCardState } from './view';
export type { CardPrincipal, CardStateView, CardViewer, CardZoneView } from './view';
