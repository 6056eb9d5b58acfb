/*
 * Turns a request for a chair into one of four states and draws the message, the edge colour and
 * the available actions from it. Below that stands the list of players with their scores, with the
 * requested chair ringed in gold. The component only reads its props: the state moves on when the
 * parent passes a new `request`, `room` or `over`.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { alignOf, font, INK, rowOf } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetFace, SheetText } from '@/games/kit/notebook';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fill, nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { lobbyCopy } from '@/words/lobby';
import { roomCopy } from '@/words/room';

import { type LateRequest, whenSeatedText } from './late';

type LateWaitingProps = {
  room: RoomView;
  lang: Locale;
  request: LateRequest;
  /** Whether the table is over, so that no chair becomes free any more. */
  over: boolean;
  /**
   * Offered only once there is nothing left to wait for, that is when the request was declined or
   * the table is over.
   */
  onLeave: () => void;
};

/**
 * The keys must cover each value that `status` can take, including "over", which is worked out
 * below and is not part of the request.
 */
const edges = { pending: INK.gold, approved: INK.mint, declined: INK.coral, over: INK.coral };

/** What a newcomer sees after asking for a chair: the state of the request, and the scores. */
export function LateWaiting({ room, lang, request, over, onLeave }: LateWaitingProps) {
  // An index into both `room.players` and `room.scores`, so those lists must stay in seat order.
  const { seat } = request;
  // The end of the table overrides a pending or approved request, but not a refusal. With `over`
  // true, "approved" becomes "over", while "declined" stays "declined" and keeps its own message.
  const status = over && request.status !== 'declined' ? 'over' : request.status;
  // Decides between two exclusive parts: the requested chair while waiting, or the leave button
  // afterwards.
  const waits = status === 'pending' || status === 'approved';
  const words = lobbyCopy[lang];
  // Can be undefined if no player is at that index, so the name falls back to an empty string and
  // the face to id 1.
  const holder = room.players[seat];
  const bot = holder?.name ?? '';
  // All four texts are built on each render and one is picked by `status`, so filling in the
  // approved text must also work when there is no holder.
  const text = {
    pending: words.latePending,
    approved: fill(words.lateApproved, { bot, when: whenSeatedText(room.game, lang) }),
    declined: words.lateDeclined,
    over: roomCopy[lang].closed,
  }[status];

  // The status text sits in an urgent live region because it changes without any action by the
  // reader. A score that is missing for a player is shown as 0.
  return (
    <View style={styles.view} testID="late-waiting">
      <SheetCard edge={edges[status]}>
        <LiveRegion urgent>
          <Text
            style={[font.strong, alignOf(lang), styles.status]}
            testID={`late-status-${status}`}
          >
            {text}
          </Text>
        </LiveRegion>
        {waits && (
          <View style={[styles.row, rowOf(lang)]}>
            <SheetFace id={holder?.avatarId ?? 1} label="" size={40} />
            <SheetText lang={lang} tone="cream">
              {fill(words.lateChair, { name: bot })}
            </SheetText>
          </View>
        )}
      </SheetCard>
      <SheetText lang={lang}>{words.lateScores}</SheetText>
      {room.players.map(({ id, name, avatarId }, at) => (
        <View key={id} style={[styles.row, rowOf(lang)]}>
          <SheetFace id={avatarId} label="" ring={at === seat ? INK.gold : INK.cream} size={30} />
          <Text {...nameFit} style={[font.strong, nameStyle(lang), styles.name]}>
            {name}
          </Text>
          <Text style={[font.number, styles.score]}>{room.scores[at] ?? 0}</Text>
        </View>
      ))}
      {!waits && (
        <SheetButton
          kind="secondary"
          label={words.inviteDone}
          lang={lang}
          onPress={onLeave}
          testID="late-leave"
        />
      )}
    </View>
  );
}

/**
 * Scores are set left to right so that a minus sign stays in front of its number in a
 * right-to-left language.
 */
const styles = StyleSheet.create({
  view: { gap: 12 },
  status: { fontSize: 15, lineHeight: 25 },
  row: { alignItems: 'center', gap: 10 },
  name: { flex: 1, fontSize: 14, lineHeight: 23 },
  score: { fontSize: 15, lineHeight: 23, writingDirection: 'ltr' },
});
