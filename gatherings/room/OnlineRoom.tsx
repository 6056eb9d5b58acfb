import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { connection } from '@/account/gatherings/connection';
import { wallClock } from '@/contracts/clocks';
import type { Locale } from '@/contracts/locales';
import {
  type OnlineRoomEvent,
  type OnlineRoomMember,
  ROOM_EMOJI,
  ROOM_PHRASES,
  type RoomPresence,
} from '@/contracts/online-room';
import { zoneLabel } from '@/contracts/zones';
import { gameNames } from '@/gatherings/copy/game-names';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { fillOne, joinParts } from '@/gatherings/copy/words';
import { GuestFace, guestRings } from '@/gatherings/kit/GuestFace';
import { LongList } from '@/gatherings/kit/LongList';
import { useNow } from '@/gatherings/kit/use-now';
import { deviceZone } from '@/gatherings/rules/time';
import { Action, ArtIcon, ErrorLine, Heading, Note, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { gameIconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { BackAction } from '@/packages/ui/QuietAction';
import { isRtl, lineStyle, nameFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { watchForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';

import { RoomVisit } from './room-visit';

const SHOWN_EVENTS = 8;
const DRAWN_AT_ONCE = 32;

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
  const [room] = useState(() => new RoomVisit(code, deviceZone(), connection, onGone));
  useEffect(() => {
    const stopWatching = watchForeground((active) => room.setVisible(active));
    return () => {
      stopWatching();
      room.leave();
    };
  }, [room]);
  const { view, feed, problem } = useObservable(room);
  const now = useNow();
  const words = onlineRoomCopy[lang];
  const members = view?.members ?? [];
  const here = members.filter(({ presence }) => presence === 'here').length;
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
      <Panel>
        <View style={[styles.head, lineStyle(lang)]}>
          <Text style={styles.count}>{count}</Text>
          <Text style={styles.small}>{words.localTimeTitle}</Text>
        </View>
        <View style={[styles.members, lineStyle(lang)]}>
          {view && (
            <LongList first={DRAWN_AT_ONCE}>
              {members.map((member) => (
                <MemberTile
                  isMe={member.guestId === view.meGuestId}
                  key={member.guestId}
                  lang={lang}
                  member={member}
                  now={now}
                />
              ))}
            </LongList>
          )}
        </View>
      </Panel>
      <LiveRegion style={styles.feed}>
        {feed.length === 0 && <Paragraph lang={lang}>{words.emptyChat}</Paragraph>}
        {feed.slice(-SHOWN_EVENTS).map((message) => (
          <Bubble
            message={message}
            isMine={message.guestId === view?.meGuestId}
            key={message.id}
            lang={lang}
            sender={members.find(({ guestId }) => guestId === message.guestId)}
          />
        ))}
      </LiveRegion>
      <View aria-label={words.phrasesTitle} role="group" style={[styles.says, lineStyle(lang)]}>
        {ROOM_PHRASES.map((value) => (
          <Press
            key={value}
            onPress={() => void room.say({ kind: 'phrase', value })}
            role="button"
            style={({ pressed }) => [styles.phrase, pressed && styles.pressed]}
          >
            <Text style={styles.phraseText}>{words.phrases[value]}</Text>
          </Press>
        ))}
      </View>
      <View aria-label={words.reactTitle} role="group" style={[styles.says, lineStyle(lang)]}>
        {ROOM_EMOJI.map((value) => (
          <Press
            aria-label={words.emojiLabels[value]}
            key={value}
            onPress={() => void room.say({ kind: 'emoji', value })}
            role="button"
            style={({ pressed }) => [styles.emoji, pressed && styles.pressed]}
          >
            <Text style={styles.emojiText}>{value}</Text>
          </Press>
        ))}
      </View>
      <Note lang={lang}>{words.freeTextLater}</Note>
      <ErrorLine lang={lang}>{problem ? words[problem] : ''}</ErrorLine>
      <Action icon="ui-cards" lang={lang} onPress={onOpenTables}>
        {words.openTables}
      </Action>
    </View>
  );
}

type MemberTileProps = { lang: Locale; member: OnlineRoomMember; isMe: boolean; now: number };

/** Drawn again only when the member, the minute or the language has changed. */
const MemberTile = memo(function MemberTile({ lang, member, isMe, now }: MemberTileProps) {
  const { name, avatarId, color, isHost, presence, timeZone, game } = member;
  const words = onlineRoomCopy[lang];
  const clock = timeZone && wallClock(now, lang, timeZone, false);
  const accent = game ? palette.mint : presence === 'onTheWay' && dots.onTheWay;
  return (
    <View style={[styles.member, presence === 'notYet' && styles.absent]}>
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

type BubbleProps = {
  lang: Locale;
  message: OnlineRoomEvent;
  isMine: boolean;
  /**
   * Missing if the sender can no longer enter the room, for example after declining the invitation.
   */
  sender: OnlineRoomMember | undefined;
};

function Bubble({ lang, message, isMine, sender }: BubbleProps) {
  const { phrases } = onlineRoomCopy[lang];
  const phrase = ROOM_PHRASES.find((known) => known === message.value);
  const text = message.kind === 'emoji' ? message.value : phrase ? phrases[phrase] : '…';
  const mirrored = isMine !== isRtl(lang);
  return (
    <View style={[styles.line, { flexDirection: mirrored ? 'row-reverse' : 'row' }]}>
      {sender && <GuestFace avatarId={sender.avatarId} ring={guestRings[sender.color]} size={28} />}
      <View style={[styles.bubble, isMine && styles.mine]}>
        {sender && !isMine && <Text style={styles.sender}>{sender.name}</Text>}
        <Text style={[message.kind === 'emoji' ? styles.emojiText : styles.said, textStyle(lang)]}>
          {text}
        </Text>
      </View>
    </View>
  );
}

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
  members: { flexWrap: 'wrap', rowGap: 14 },
  member: { width: '25%', alignItems: 'center', paddingHorizontal: 2 },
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
  feed: { gap: 8 },
  line: { alignItems: 'flex-end', gap: 8 },
  bubble: {
    maxWidth: '78%',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 18,
    backgroundColor: palette.indigo,
  },
  mine: { backgroundColor: hues.teal },
  sender: { fontFamily: fonts.label, fontSize: 11, lineHeight: 18, color: palette.mint },
  said: { fontFamily: fonts.text, fontSize: 14, lineHeight: 23, color: palette.cream },
  says: { flexWrap: 'wrap', gap: 8 },
  phrase: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: palette.mint,
    backgroundColor: palette.navy,
  },
  phraseText: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: palette.cream },
  emoji: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: palette.navy,
  },
  emojiText: { fontSize: 24, lineHeight: 34, color: palette.cream },
  pressed: { opacity: 0.6 },
});
