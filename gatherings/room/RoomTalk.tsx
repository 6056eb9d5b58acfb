import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';

import type { Locale } from '@/contracts/locales';
import {
  type OnlineRoomEvent,
  type OnlineRoomMember,
  type OnlineRoomSay,
  type OnlineRoomView,
  ROOM_EMOJI,
  ROOM_PHRASES,
} from '@/contracts/online-room';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { GuestFace, guestRings } from '@/gatherings/kit/GuestFace';
import { Paragraph } from '@/packages/ui/kit';
import { clamp } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

const SHOWN_EVENTS = 8;
/** A user who has scrolled this close to the end, in pixels, sees the newest message. */
const NEAR_END = 24;

/**
 * Returns the height of the area for messages. It depends only on the window, so that no message
 * moves the buttons below, which the user may be tapping. In a low window, some of these buttons
 * are in sight as soon as the room opens.
 */
const feedHeight = (windowHeight: number): number => clamp(windowHeight - 650, 104, 240);

type RoomTalkProps = {
  lang: Locale;
  /** What was said last, the newest at the end. */
  feed: readonly OnlineRoomEvent[];
  /** Null until the room has answered. */
  view: OnlineRoomView | null;
  onSay: (message: OnlineRoomSay) => void;
};

/** What the guests in an online room say, and the buttons with which the user says something. */
export function RoomTalk({ lang, feed, view, onSay }: RoomTalkProps) {
  const words = onlineRoomCopy[lang];
  const { height } = useWindowDimensions();
  const area = useRef<ScrollView>(null);
  /**
   * The id of the first message in the area while the user has scrolled back: it stays, or what they
   * are reading would move. Null while they see the newest message.
   */
  const [first, setFirst] = useState<number | null>(null);
  const shown = first === null ? feed.slice(-SHOWN_EVENTS) : feed.filter(({ id }) => id >= first);
  const showNewest = () => {
    if (first === null) area.current?.scrollToEnd({ animated: false });
  };
  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const below = contentSize.height - layoutMeasurement.height - contentOffset.y;
    setFirst(below < NEAR_END ? null : (shown[0]?.id ?? null));
  };
  const say = (message: OnlineRoomSay) => {
    // The user also wants to see what they say themselves.
    setFirst(null);
    onSay(message);
  };
  // The content need not change its height: the oldest message goes when a new one comes.
  const showLatest = useEffectEvent(showNewest);
  useEffect(() => showLatest(), [feed, first]);
  return (
    <>
      <ScrollView
        contentContainerStyle={styles.feed}
        nestedScrollEnabled
        onContentSizeChange={showNewest}
        onScroll={follow}
        ref={area}
        style={[styles.feedArea, { height: feedHeight(height) }]}
      >
        <LiveRegion style={styles.messages}>
          {view && feed.length === 0 && <Paragraph lang={lang}>{words.emptyChat}</Paragraph>}
          {shown.map((message) => (
            <Bubble
              message={message}
              isMine={message.guestId === view?.meGuestId}
              key={message.id}
              lang={lang}
              sender={view?.members.find(({ guestId }) => guestId === message.guestId)}
            />
          ))}
        </LiveRegion>
      </ScrollView>
      <View aria-label={words.phrasesTitle} role="group" style={[styles.says, lineStyle(lang)]}>
        {ROOM_PHRASES.map((value) => (
          <Press
            key={value}
            onPress={() => say({ kind: 'phrase', value })}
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
            onPress={() => say({ kind: 'emoji', value })}
            role="button"
            style={({ pressed }) => [styles.emoji, pressed && styles.pressed]}
          >
            <Text style={styles.emojiText}>{value}</Text>
          </Press>
        ))}
      </View>
    </>
  );
}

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
      <View
        style={[
          styles.bubble,
          message.kind === 'emoji' && styles.emojiBubble,
          isMine && styles.mine,
        ]}
      >
        {sender && !isMine && <Text style={styles.sender}>{sender.name}</Text>}
        <Text style={[message.kind === 'emoji' ? styles.emojiText : styles.said, textStyle(lang)]}>
          {text}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  feedArea: { flexGrow: 0, borderRadius: 18, backgroundColor: palette.night },
  feed: { flexGrow: 1, justifyContent: 'flex-end', paddingHorizontal: 10, paddingVertical: 6 },
  messages: { gap: 6 },
  line: { alignItems: 'flex-end', gap: 8 },
  bubble: {
    maxWidth: '78%',
    paddingHorizontal: 14,
    paddingVertical: 5,
    borderRadius: 18,
    backgroundColor: palette.indigo,
  },
  emojiBubble: { paddingVertical: 0 },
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
