export { decodeColorAction } from './action';
export type { ColorAction, ColorPlay } from './action';
export { applyColorAction } from './apply';
export { type ColorBotLevel, decideColorBot } from './computer-player';
export {
  CARD_COLORS,
  COLOR_DECK_SIZE,
  COLOR_DECK_VERSION,
  COLOR_HAND_SIZE,
  colorCardPoints,
  COLORED_ACTIONS,
  createColorCardDeck,
  decodeColorCard,
  shuffleColorCardDeck,
  WILD_ACTIONS,
} from './deck';
export type { ColorEvent } from './event';
export {
  applyColorMatchAction,
  COLOR_MATCH_ROUND_LIMIT,
  colorRoundPoints,
  createColorMatch,
  projectColorMatch,
  startNextColorRound,
} from './match';
export type {
  ColorMatchSetup,
  ColorMatchState,
  ColorMatchView,
  ColorRoundHistoryEntry,
} from './match';
export {
  createColorMatchSnapshot,
  decodeColorMatchState,
  restoreColorMatchSnapshot,
} from './match-snapshot';
export { createColorRound } from './round';
export type { ColorOutcome, ColorRoundSetup, ColorRoundState } from './round';
export {
  createColorRoundSnapshot,
  decodeColorRoundState,
  restoreColorRoundSnapshot,
} from './round-snapshot';
export {
  COLOR_CALL_PENALTY,
  COLOR_CARDS_GAME_ID,
  COLOR_CARDS_NAME,
  COLOR_CLASSIC_RULES,
  COLOR_DEFAULT_RULES,
  COLOR_RULE_KEYS,
  COLOR_RULESET_ID,
  COLOR_TARGET_MAX,
  COLOR_TARGET_MIN,
  decodeColorRules,
} from './rules';
export type { ColorSnapshot } from './snapshot';
export { colorSideCount, colorSideOf } from './table';
export type { ColorMode, PlayerCount } from './table';
export { colorTimeoutAction, projectColorRound } from './view';
export type { ColorRoundView } from './view';
