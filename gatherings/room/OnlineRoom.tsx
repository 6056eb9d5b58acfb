/*
 * Shows the meeting room of an online gathering: who is there, what is being said, and the way to
 * the games. A `RoomVisit` owns the data and publishes it; the component renders its view,
 * members, feed and problem, and passes back visibility, touches and messages. Members are
 * memoised tiles that share one clock value, so an answer without news costs little drawing. Much
 * of the layout serves to keep the buttons below from moving under a finger, through reserved
 * heights and a tap guard.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { connection } from '@/account/gatherings/connection';
import { wallClock } from '@/contracts/clocks';
import type { Locale } from '@/contracts/locales';
import type { OnlineRoomMember, RoomPresence } from '@/contracts/online-room';
import { zoneLabel } from '@/contracts/zones';
import { gameNames } from '@/gatherings/copy/game-names';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { fillOne, joinParts } from '@/gatherings/copy/words';
import { GuestFace, guestRings } from '@/gatherings/kit/GuestFace';
import { LongList } from '@/gatherings/kit/LongList';
import { useNow } from '@/gatherings/kit/use-now';
import { deviceZone } from '@/gatherings/rules/time';
import { Action, ArtIcon, ErrorLine, Heading, Note, Panel, ui } from '@/packages/ui/kit';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { gameIconName } from '@/packages/ui/pictures';
import { BackAction } from '@/packages/ui/QuietAction';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { watchForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { onTouch } from '@/platform/touches';

import { RoomVisit } from './room-visit';
import { RoomTalk } from './RoomTalk';

/**
 * Eight full rows, as a tile takes a quarter of the width. Larger rooms are still drawn
 * completely: the test finds all 60 tiles within the first second.
 */
const DRAWN_AT_ONCE = 32;

/**
 * Typed by `RoomPresence`, so a new presence needs a colour here. `onTheWay` also colours the
 * status text of a tile.
 */
const dots: Record<RoomPresence, string> = {
  here: palette.mint,
  onTheWay: hues.saffron,
  notYet: '#5A5F8C',
};

type OnlineRoomProps = {
  code: string;
  lang: Locale;
  onOpenTables: () => void;
  onLeave: () => void;
  /** Called when the gathering has been deleted. */
  onGone: () => void;
};

/** The room in which the guests of an online gathering meet. */
export function OnlineRoom({ code, lang, onOpenTables, onLeave, onGone }: OnlineRoomProps) {
  // The initialiser runs for the first render of a mount, so the visit survives later renders and
  // keeps the `code` and `onGone` it was given then. For another gathering the component has to be
  // mounted anew, for example with a different `key`.
  const [room] = useState(() => new RoomVisit(code, deviceZone(), connection, onGone));
  useEffect(() => {
    const stopWatching = watchForeground((active) => room.setVisible(active));
    const stopListening = onTouch(() => room.noteTouch());
    // The listeners go first, so that no touch or change of visibility reaches a visit that has
    // been left.
    return () => {
      stopWatching();
      stopListening();
      room.leave();
    };
  }, [room]);
  const { view, members, feed, problem } = useObservable(room);
  // Measured by `onLayout` and read just by the tap guard, whose string changes with the height;
  // it doesn't influence the layout itself.
  const [membersHeight, setMembersHeight] = useState(0);
  // New guests push the buttons below down, and the page scrolls to the message about a problem:
  // both may happen just before a tap.
  useTapGuard('harm', `${membersHeight} ${problem}`);
  // One value for all tiles. `MemberTile` compares it, so it has to stay equal within a minute; a
  // value that changed every second would redraw the whole room each time.
  const now = useNow();
  const words = onlineRoomCopy[lang];
  // Includes the user, and members at a table too as long as their presence is `here`.
  const here = members.filter(({ presence }) => presence === 'here').length;
  // Only the host opens tables: while no member sits at one, a guest would probably find none there.
  const hasTables = members.some(
    ({ guestId, isHost, game }) => game || (isHost && guestId === view?.meGuestId),
  );
  // Filled in two passes: with 2 of 3 members here, the inner call puts 2 for `n` and the outer
  // one 3 for `total`.
  const count = fillOne(fillOne(words.hereCount, 'n', here), 'total', members.length);

  return (
    <View style={ui.stack}>
      <BackAction lang={lang} onPress={onLeave}>
        {words.backToInvite}
      </BackAction>
      <View style={[ui.row, lineStyle(lang)]}>
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {words.roomTitle}
          </Heading>
        </View>
        <Text style={styles.badge}>{words.roomOpenBadge}</Text>
      </View>
      <Panel dense>
        <View style={[styles.head, lineStyle(lang)]}>
          <Text style={styles.count}>{count}</Text>
          <Text style={styles.small}>{words.localTimeTitle}</Text>
        </View>
        <View
          onLayout={({ nativeEvent }) => setMembersHeight(nativeEvent.layout.height)}
          style={[styles.members, lineStyle(lang)]}
        >
          <LongList first={DRAWN_AT_ONCE}>
            {members.map((member) => (
              <MemberTile
                isMe={member.guestId === view?.meGuestId}
                key={member.guestId}
                lang={lang}
                member={member}
                now={now}
              />
            ))}
          </LongList>
        </View>
      </Panel>
      <RoomTalk feed={feed} lang={lang} onSay={(message) => void room.say(message)} view={view} />
      <Note lang={lang}>{words.freeTextLater}</Note>
      <ErrorLine lang={lang}>{problem ? words[problem] : ''}</ErrorLine>
      <Action icon="ui-cards" lang={lang} onPress={onOpenTables} secondary={!hasTables}>
        {words.openTables}
      </Action>
    </View>
  );
}

/**
 * `memo` compares these props by identity, so `member` must stay the same object while nothing
 * about the member changes, although an answer from the server brings new ones; the list that
 * `RoomVisit` publishes has to see to that. A callback or object created during the room's render
 * would cancel the saving if it were added here.
 */
type MemberTileProps = { lang: Locale; member: OnlineRoomMember; isMe: boolean; now: number };

/** Drawn again only when the member, the minute or the language has changed. */
const MemberTile = memo(function MemberTile({ lang, member, isMe, now }: MemberTileProps) {
  const { name, avatarId, color, isHost, presence, timeZone, game } = member;
  const words = onlineRoomCopy[lang];
  // A member may have no time zone: the empty value is then passed on to `joinParts`, and the zone
  // line below is left out.
  const clock = timeZone && wallClock(now, lang, timeZone, false);
  // A game wins over the presence: a player who is on the way gets mint, not saffron. For `here`
  // and `notYet` without a game the result is false, which adds no colour, so that of
  // `styles.small` applies.
  const accent = game ? palette.mint : presence === 'onTheWay' && dots.onTheWay;
  return (
    <View
      needsOffscreenAlphaCompositing
      style={[styles.member, isHost && styles.host, presence === 'notYet' && styles.absent]}
    >
      <View>
        <GuestFace avatarId={avatarId} ring={guestRings[color]} size={48} />
        <View style={[styles.dot, { backgroundColor: dots[presence] }]} />
        {game && (
          <View style={styles.game}>
            <ArtIcon name={gameIconName(game)} size={22} />
          </View>
        )}
      </View>
      <Text {...nameFit} style={styles.name}>
        {isMe ? words.you : name}
      </Text>
      <Text style={[styles.small, styles.centred, accent && { color: accent }]}>
        {joinParts(game ? gameNames[lang][game] : words[presence], clock)}
      </Text>
      {timeZone && (
        <Text style={[styles.zone, styles.centred]}>{zoneLabel(timeZone, lang, now)}</Text>
      )}
      {isHost && <Text style={styles.hostTag}>{words.hostTag}</Text>}
    </View>
  );
});

/**
 * The 124 of an ordinary tile plus the 16 of the `hostTag` line. Those 124 hold a face of 48, a
 * name of 21, two status lines of 17 and a zone line of 15, together 118. Changing one of these
 * line heights or the size of the face may mean adjusting both numbers. They are minimum heights,
 * so longer or enlarged text can still make a tile grow.
 */
const HOST_HEIGHT = 140;

const styles = StyleSheet.create({
  rest: { flex: 1 },
  badge: {
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: hues.teal,
    fontFamily: fonts.label,
    fontSize: 12,
    lineHeight: 20,
    color: palette.mint,
  },
  head: { justifyContent: 'space-between', gap: 10 },
  count: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: palette.cream },
  small: { fontFamily: fonts.text, fontSize: 11, lineHeight: 17, color: palette.lavender },
  // As high as the host's tile, so that the buttons below stay in place when the first answer comes.
  members: { flexWrap: 'wrap', rowGap: 4, minHeight: HOST_HEIGHT },
  // High enough for two lines about the member and one for the time zone. The buttons below the
  // members then stay in place when a member enters or leaves the room.
  member: { width: '25%', minHeight: 124, alignItems: 'center', paddingHorizontal: 2 },
  host: { minHeight: HOST_HEIGHT },
  centred: { textAlign: 'center' },
  absent: { opacity: 0.55 },
  dot: {
    position: 'absolute',
    right: 1,
    bottom: 1,
    width: 13,
    height: 13,
    borderRadius: 7,
    borderWidth: 2,
    borderColor: palette.indigo,
  },
  game: { position: 'absolute', left: -6, bottom: -3 },
  name: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: palette.cream },
  zone: { fontFamily: fonts.text, fontSize: 10, lineHeight: 15, color: palette.faint },
  hostTag: { fontFamily: fonts.label, fontSize: 10, lineHeight: 16, color: palette.gold },
});
