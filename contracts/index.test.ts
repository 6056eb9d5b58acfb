/*
 * Guards the public surface of the index by comparing the names it has at run time with a list
 * kept by hand. An export in one of the modules changes nothing here until the index passes it on:
 * asPlayers and playersAmong, for example, are exported by their modules but not by the index.
 * Adding, renaming or removing a value in the index needs the same change in the list.
 */
import * as contracts from './index';

/** The names that the index exports. Written out, so that none is added or removed by mistake. */
const NAMES = `
  LOCALES DEFAULT_LOCALE RTL_LOCALES isLocale TEMPLATES GUEST_COLORS GUEST_STATUSES rsvpInput
  guestPublic createNuvraInput patchNuvraInput nuvraPublic isValidTimeZone BRING_ICONS
  BRING_APPEARANCES bringPhoto createBringInput bringItem bringList gatheringPlace directionsUrl
  coordinatesFromText SUGGESTION_AUDIENCES createSuggestionInput suggestionReceipt AVATAR_COUNT
  MASCULINE_FACES FEMININE_FACES avatarIdFromIndex avatarIndexFromId normalizeAvatarName
  avatarNameKey suggestAvatar placeSearchInput placeSearchSources placeCandidate placeSearchResult
  roomCode roomToken roomIdentity createRoomInput roomAction roomSheddingCard roomSheddingView
  roomPlayer roomBoardView roomDominoHand roomDominoMatch roomTableView roomPartyView
  roomTarneebView roomTrixView roomReservedChair roomSeating roomBotLevel roomBot roomBotTurn
  TABLE_SPEEDS TABLE_SPEED_MS TABLE_INTRO_MS roomTurnClock roomTrixLogEntry roomTrixDouble
  roomTarneebLogEntry roomTableSeats roomSeatRequest roomTakeableChair roomView roomPlayerLimits
  COLOR_CARD_COLORS COLOR_TARGET_RANGE roomColorRules roomColorTable roomColorCard roomColorEvent
  roomColorCardsView roomColorOutcome ROOM_GAMES_HEADER COLOR_CARDS_CAPABILITY ROOM_CLIENT_GAMES
  ROOM_GAME_CAPABILITIES roomClientGames roomGameAdmitted TABLE_THEME_IDS isTableThemeId
  SHEET_GAMES gameResultTable gameResultId gameResult gameHistoryIndex invitationShareData
  resultShareData tryResultShareData createChallengeInput challengeAction challengeView
  ChallengeSession parseChallengeCode challengeLink nuvraGame nuvraGames botReportInput
  botReportResult XP_SOURCES progressionBadge progressionProfile progressionBoard
  progressionPreference progressionCheckIn LOCAL_XP_GAME_MIN_SECONDS LOCAL_XP_GAMES
  progressionLocalGame progressionLocalGameResult PLACE_KINDS ROOM_OPENS_MINUTES
  DEFAULT_ROOM_OPENS_MINUTES roomOpensMinutes ROOM_PHRASES ROOM_EMOJI nuvraRoomSay ROOM_PRESENCE
  HERE_WINDOW_MS ON_THE_WAY_WINDOW_MS ROOM_EVENT_LIMIT nuvraRoomMember nuvraRoomEvent
  nuvraRoomView ROOM_REFUSALS ROOM_POLL_MS ROOM_POLL_MAX_MS RoomPoller roomOpensAt roomIsOpen
  mayEnterRoom presenceOf cleanTimeZone nextPollDelay wallClock sameClock cityZones zoneForCity
  zoneLabel
`;

test('the index exports exactly the expected names', () => {
  // Both sides are sorted because the list follows its own order, while the keys of a module are
  // alphabetical. Without trim, the line breaks at both ends of the template would add two empty
  // names. A name listed twice fails too, since a module has each key once. Types leave no key
  // behind, so this does not notice them.
  expect(Object.keys(contracts).sort()).toEqual(NAMES.trim().split(/\s+/).sort());
});
