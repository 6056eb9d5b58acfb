/*
 * Draws the lobby of a room in two parts: the players, as teams or in a ring, and next to them the
 * code, the rules and the controls. Everything is worked out from `room` and `screen` on each
 * render, and nothing is stored here. The number of missing players feeds both the line that tells
 * about them and, through `canStart`, the start button, so the two agree. Domino with the
 * levantine rules is a special case throughout: it needs four players, shows them in pairs and has
 * its own rules text.
 */
import { StyleSheet, View } from 'react-native';

import { SHEDDING_COMMAND_LIMIT } from '@/cards/shedding/rulesets';
import type { Locale } from '@/contracts/locales';
import { asPlayers } from '@/contracts/names';
import { type RoomGame, roomPlayerLimits } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { speedRoomCopy } from '@/games/speed/room-copy';
import { Avatar } from '@/packages/ui/Avatar';
import { Action, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { formatProgress } from '@/packages/ui/numbers';
import { fonts, palette } from '@/packages/ui/palette';
import { ScrollRow } from '@/packages/ui/ScrollRow';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl, keepRanges, lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { pairLine } from '@/rooms/intro/caption-of';
import { codeStyle } from '@/rooms/lobby/code-style';
import { LobbyPeople } from '@/rooms/lobby/LobbyPeople';
import { remotePartyCopy } from '@/rooms/panels/party-copy';
import { quizMinimum } from '@/rooms/panels/quiz-copy';
import { tableMinimum } from '@/rooms/panels/table-words';
import { TeamLobby } from '@/rooms/panels/TeamLobby';
import { isHost } from '@/rooms/room-view/is-host';
import { offersLeaving } from '@/rooms/room-view/offers-leaving';
import { ownSeat } from '@/rooms/room-view/own-seat';
import type { RoomSession } from '@/rooms/seat/room-session';
import { remoteSheddingCopy, remoteSheddingRules } from '@/rooms/shedding/copy';
import { copy } from '@/words/app/copy';
import { lobbyCopy } from '@/words/lobby';
import { roomCopy } from '@/words/room';
import { teamCopy } from '@/words/team';

import { shareLink } from './share-link';
import { StartInView } from './StartInView';
import { isBusy, type TableScreen } from './table-screen';
import { WaitingRing } from './WaitingRing';

/**
 * The `Record` over `Locale` makes a language without a text a type error.
 */
const twoPlayers: Record<Locale, string> = {
  ar: 'لاعبين اتنين، كل واحد من تلفونه.',
  en: 'Two players, each on their own phone.',
  nl: 'Twee spelers, ieder op de eigen telefoon.',
  de: 'Zwei Personen, jede am eigenen Handy.',
  fr: 'Deux joueurs, chacun sur son téléphone.',
};

/**
 * The room's own rules win, and the session's count only while the room names none. A room without
 * `dominoRules` and a session with `levantine` give true; a room with another value gives false,
 * whatever the session holds.
 */
const isLevantine = (room: RoomView, session: RoomSession | null): boolean =>
  room.game === 'domino' && (room.dominoRules ?? session?.dominoRules) === 'levantine';

/** Returns how many can play and, for some games, the rules in short. */
function rulesOf(game: RoomGame, lang: Locale): string {
  // There is no `default` on purpose of type checking: under strict checks, a game added to
  // `RoomGame` without a case here fails to compile, since the function must return a string.
  switch (game) {
    case 'shedding': {
      const words = remoteSheddingCopy[lang];
      return `${words.minimum} ${remoteSheddingRules(words, SHEDDING_COMMAND_LIMIT)}`;
    }
    case 'speed':
      return speedRoomCopy[lang].rules;
    case 'xo':
    case 'memory':
      return twoPlayers[lang];
    case 'ludo':
    case 'domino':
      return tableMinimum(lang);
    case 'number':
    case 'proverb':
      return quizMinimum(lang);
    case 'chain':
    case 'yesno':
      return remotePartyCopy[lang].minimum;
    case 'banned':
    case 'charades':
      return teamCopy[lang].rules;
    case 'who':
    case 'two':
    case 'write':
    // Never shown for these three, which have a lobby of their own.
    case 'tarneeb':
    case 'trix':
    case 'color-cards':
      return roomCopy[lang].minimum;
  }
}

/** Returns how many more players the game needs; 0 or less if enough have joined. */
const missingPlayers = ({ players, game }: RoomView, levantine: boolean): number =>
  (levantine ? 4 : roomPlayerLimits(game).min) - players.length;

/** Whether the host can start the game with the players who have joined so far. */
function canStart(room: RoomView, levantine: boolean): boolean {
  const { players, teams } = room;
  // Having more players than the minimum does not block the start; the upper limit is not tested
  // here.
  if (missingPlayers(room, levantine) > 0) return false;
  // In a game with teams, exactly half of the players must be in team 0. With six players, three
  // in team 0 pass (3 × 2 = 6) and two do not (2 × 2 = 4). An odd number of players never passes,
  // because the doubled count is even. Rooms without `teams` skip this test.
  return !teams || teams.filter((team) => team === 0).length * 2 === players.length;
}

/** The waiting room of all games that have no card lobby (see `LobbyView`). */
export function WaitingRoom({ screen, room }: { screen: TableScreen; room: RoomView }) {
  const { state, table, opening } = screen;
  const { lang, gathering } = opening;
  const { session } = state;
  const words = roomCopy[lang];
  const busy = isBusy(state);
  const levantine = isLevantine(room, session);
  // Only with all four seated is it known who plays with whom. Until then the text says that four
  // are needed; from then on the full rules and the line about the pairs replace it.
  const complete = levantine && room.players.length === 4;
  // Can be negative: five players in a game for two or more give -3. That is why the line about
  // missing players tests for more than 0.
  const missing = missingPlayers(room, levantine);
  // Read from the room first, then from the session, and 1 if neither has it. Only `who` shows a
  // line for it, and only if it is not 1: level 2 gets `level2`, any other value `level3`.
  const level = room.questionLevel ?? session?.level ?? 1;
  const rules = levantine
    ? words[complete ? 'rulesLevantine' : 'levantineFour']
    : rulesOf(room.game, lang);
  // The message is passed as a function because it needs the address, which `shareLink` hands to
  // it; the title comes first and the address on a line of its own.
  const share = () => void shareLink(table, room.code, lang, (url) => `${words.title}\n${url}`);

  // The `LiveRegion` stays mounted while the line inside it comes and goes, since screen readers
  // announce a change within a region they already know. The start button is drawn for the host
  // alone, and stays disabled while an action is under way or `canStart` is false. Removing a
  // player is an action on the room, whereas leaving has its own method, `table.leave`.
  return (
    <SideBySide lang={lang}>
      <>
        {session?.solo && room.lobby?.bots && (
          <Paragraph accent lang={lang}>
            {lobbyCopy[lang].soloSetting}
          </Paragraph>
        )}
        {room.teams ? (
          <TeamLobby
            busy={busy}
            lang={lang}
            onSelect={(choice) => void table.act('team-select', { choice })}
            room={room}
          />
        ) : (
          <WaitingRing lang={lang} pairs={levantine} room={room} />
        )}
      </>
      <>
        <Text selectable style={styles.code} testID="room-code">
          {room.code}
        </Text>
        <Action disabled={busy} lang={lang} onPress={share} secondary>
          {words.share}
        </Action>
        <LiveRegion answer>
          {state.notice === 'copied' && (
            <Paragraph accent lang={lang}>
              {words.copied}
            </Paragraph>
          )}
        </LiveRegion>
        {gathering && gathering.guests.length > 0 && (
          <InvitedGuests guests={gathering.guests} lang={lang} />
        )}
        <Paragraph lang={lang}>{isRtl(lang) ? keepRanges(rules) : rules}</Paragraph>
        {complete && (
          <Paragraph accent lang={lang}>
            {pairLine(room, ownSeat(room), lang)}
          </Paragraph>
        )}
        {room.game === 'who' && level !== 1 && (
          <Paragraph lang={lang}>{copy[lang][level === 2 ? 'level2' : 'level3']}</Paragraph>
        )}
        {missing > 0 && (
          <Paragraph accent lang={lang}>
            {words.short(missing)}
          </Paragraph>
        )}
        {isHost(room) && (
          <StartInView ready={canStart(room, levantine)}>
            <Action
              disabled={busy || !canStart(room, levantine)}
              lang={lang}
              onPress={() => void table.act('start')}
            >
              {words.start}
            </Action>
          </StartInView>
        )}
        {offersLeaving(room) && (
          <LobbyPeople
            busy={busy}
            lang={lang}
            onLeave={() => void table.leave()}
            onRemove={(playerId) => void table.act('remove', { playerId })}
            room={room}
          />
        )}
      </>
    </SideBySide>
  );
}

/** More guests than this stand in one row, or the button that starts the game would be far down. */
const MOST_WRAPPED = 8;

/**
 * Derived from `TableScreen`, so it follows changes there. `NonNullable` takes away the case of no
 * gathering, which `WaitingRoom` rules out before it draws the guests.
 */
type Guests = NonNullable<TableScreen['opening']['gathering']>['guests'];

function InvitedGuests({ guests, lang }: { guests: Guests; lang: Locale }) {
  // Only guests with the status `coming` count, but the total includes all who were invited: three
  // coming out of five is shown as 3 of 5.
  const coming = guests.filter(({ status }) => status === 'coming').length;
  // Guests who are not coming stay in the list at half opacity. `needsOffscreenAlphaCompositing`
  // blends face and name as one picture, so that overlapping parts do not show through each other.
  const faces = asPlayers(guests).map(({ id, name, avatarId, status }) => (
    <View
      key={id}
      needsOffscreenAlphaCompositing
      style={[styles.guest, status !== 'coming' && styles.faded]}
    >
      <Avatar id={avatarId} size={44} />
      <Text {...nameFit} style={styles.name}>
        {name}
      </Text>
    </View>
  ));
  // Eight guests still wrap over several lines; the ninth turns the list into a single row that
  // scrolls.
  return (
    <View style={ui.stack}>
      <Paragraph
        lang={lang}
      >{`${roomCopy[lang].invited} ${formatProgress(lang, coming, guests.length)}`}</Paragraph>
      {guests.length > MOST_WRAPPED ? (
        <ScrollRow contentContainerStyle={styles.row} lang={lang}>
          {faces}
        </ScrollRow>
      ) : (
        <View style={[styles.guests, lineStyle(lang)]}>{faces}</View>
      )}
    </View>
  );
}

/**
 * In `code`, the spread comes first so that the values after it win over those of `codeStyle`.
 */
const styles = StyleSheet.create({
  code: {
    ...codeStyle,
    fontSize: 24,
    lineHeight: 36,
    letterSpacing: 3,
    color: palette.cream,
    textAlign: 'center',
  },
  guests: { flexWrap: 'wrap', gap: 12 },
  // The last face in sight is cut off on most phones, which shows that the row scrolls.
  row: { gap: 8 },
  guest: { width: 64, alignItems: 'center', gap: 4 },
  faded: { opacity: 0.5 },
  name: { fontFamily: fonts.text, fontSize: 11, lineHeight: 17, color: palette.lavender },
});
