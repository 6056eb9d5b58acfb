export { normalizeAvatarName, avatarNameKey } from './avatar-names';
export {
  AVATAR_COUNT,
  MASCULINE_FACES,
  FEMININE_FACES,
  avatarIdFromIndex,
  avatarIndexFromId,
  suggestAvatar,
} from './avatars';
export { botReportInput, botReportResult } from './bot-report';
export {
  BRING_ICONS,
  BRING_APPEARANCES,
  bringPhoto,
  createBringInput,
  bringItem,
  bringList,
} from './bring';
export { createChallengeInput, challengeAction, challengeView } from './challenge/records';
export { ChallengeSession } from './challenge/session';
export { isValidTimeZone, cleanTimeZone, wallClock, sameClock } from './clocks';
export {
  createNuvraInput,
  patchNuvraInput,
  nuvraPublic,
  PLACE_KINDS,
  ROOM_OPENS_MINUTES,
  DEFAULT_ROOM_OPENS_MINUTES,
  roomOpensMinutes,
} from './gathering';
export { nuvraGame, nuvraGames } from './gathering-tables';
export { GUEST_COLORS, GUEST_STATUSES, rsvpInput, guestPublic } from './guest';
export { parseChallengeCode, challengeLink } from './links';
export { LOCALES, DEFAULT_LOCALE, RTL_LOCALES, isLocale, TEMPLATES } from './locales';
export {
  ROOM_PHRASES,
  ROOM_EMOJI,
  nuvraRoomSay,
  ROOM_PRESENCE,
  HERE_WINDOW_MS,
  ON_THE_WAY_WINDOW_MS,
  ROOM_EVENT_LIMIT,
  nuvraRoomMember,
  nuvraRoomEvent,
  nuvraRoomView,
  ROOM_REFUSALS,
  roomOpensAt,
  roomIsOpen,
  mayEnterRoom,
  presenceOf,
} from './online-room';
export { gatheringPlace, directionsUrl, coordinatesFromText } from './place';
export {
  placeSearchInput,
  placeSearchSources,
  placeCandidate,
  placeSearchResult,
} from './place-search';
export {
  XP_SOURCES,
  progressionBadge,
  progressionProfile,
  progressionBoard,
  progressionPreference,
  progressionCheckIn,
  LOCAL_XP_GAME_MIN_SECONDS,
  LOCAL_XP_GAMES,
  progressionLocalGame,
  progressionLocalGameResult,
} from './progression';
export {
  SHEET_GAMES,
  gameResultTable,
  gameResultId,
  gameResult,
  gameHistoryIndex,
} from './results';
export { ROOM_POLL_MS, ROOM_POLL_MAX_MS, RoomPoller, nextPollDelay } from './room-poller';
export { invitationShareData, resultShareData, tryResultShareData } from './share-data';
export { SUGGESTION_AUDIENCES, createSuggestionInput, suggestionReceipt } from './suggestion';
export { roomAction } from './table/action';
export { roomBoardView, roomTableView } from './table/board';
export {
  ROOM_GAMES_HEADER,
  COLOR_CARDS_CAPABILITY,
  ROOM_CLIENT_GAMES,
  ROOM_GAME_CAPABILITIES,
  roomClientGames,
  roomGameAdmitted,
} from './table/capabilities';
export { roomReservedChair, roomSeating, roomTableSeats, roomTakeableChair } from './table/chairs';
export {
  COLOR_CARD_COLORS,
  COLOR_TARGET_RANGE,
  roomColorRules,
  roomColorTable,
  roomColorCard,
  roomColorEvent,
  roomColorCardsView,
  roomColorOutcome,
} from './table/color-cards';
export { createRoomInput, roomSeatRequest } from './table/create';
export { roomDominoHand, roomDominoMatch } from './table/domino';
export { roomPlayerLimits } from './table/games';
export { roomCode, roomToken, roomIdentity, roomPlayer } from './table/identity';
export { roomPartyView } from './table/party';
export { roomSheddingCard, roomSheddingView } from './table/shedding';
export { TABLE_SPEEDS, TABLE_SPEED_MS, TABLE_INTRO_MS } from './table/speeds';
export { roomTarneebView, roomTarneebLogEntry } from './table/tarneeb';
export { TABLE_THEME_IDS, isTableThemeId } from './table/themes';
export { roomTrixView, roomTrixLogEntry, roomTrixDouble } from './table/trix';
export { roomBotLevel, roomBot, roomBotTurn, roomTurnClock } from './table/turns';
export { roomView } from './table/view';
export { cityZones, zoneForCity, zoneLabel } from './zones';
