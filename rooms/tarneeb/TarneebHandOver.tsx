/*
 * Shows the result of a hand in a panel over the felt, with a button that asks for the next deal.
 * settledHand first reduces the two possible sources, the log and the view, to one set of lines
 * and points, and the component draws only from that set. A null in the set leaves out its part of
 * the panel. The player's own result line and the talk of the computer players are added
 * separately.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import type { TarneebView } from '@/contracts/table/tarneeb';
import { GameButton } from '@/games/kit/ui';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { formatSigned } from '@/packages/ui/numbers';
import { fonts } from '@/packages/ui/palette';
import { fill, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { botAt } from '@/rooms/room-view/computer-players';
import { recordCopy } from '@/rooms/score-sheets/copy';
import {
  tarneebBidLine,
  tarneebSaid,
  tarneebTitle,
  tarneebTricksLine,
  tricksWord,
} from '@/rooms/score-sheets/lines';
import { TableTalkLine } from '@/rooms/score-sheets/TableTalkLine';
import { PIP, suitNames } from '@/table/cards/names';
import type { TableGeometry } from '@/table/geometry';
import { TABLE, withDirectionMark } from '@/table/look';
import type { TalkChannel } from '@/table/talk/channel';
import { HAND_OVER_TALK } from '@/table/talk/situations';

import type { TarneebAction } from './felt-controls';
import { resultLinesOf, type TarneebTable } from './table';

/**
 * The geometry is cut down to the felt, the only area the panel has to cover.
 */
type TarneebHandOverProps = {
  table: TarneebTable;
  geometry: Pick<TableGeometry, 'felt'>;
  channel: TalkChannel;
  busy: boolean;
  onAction: TarneebAction;
};

/** The panel over the felt that tells how a hand ended. Any player can deal the next one. */
export function TarneebHandOver(props: TarneebHandOverProps) {
  const { table, geometry, channel, busy, onAction } = props;
  const { room, view, words, lang, rtl, own, other, names, faces } = table;
  const { title, bidLine, tricksLine, bidder, delta } = settledHand(table);
  // Gold means that nobody bid. Otherwise the bidder's pair, the seat modulo 2, decides: seat 0
  // with a delta of [-16, 2] reads -16 and gives coral, while a positive value gives mint.
  const accent =
    bidder === null ? TABLE.gold : (delta?.[bidder % 2] ?? 0) > 0 ? TABLE.mint : TABLE.coral;
  // Only the line of the player's own seat is told. If there is none, the story is left out.
  const story = resultLinesOf(table).find(({ seat }) => seat === view.selfSeat);
  // The player's own pair comes first, whichever number it has. The pair is then used as the index
  // into delta.
  const points = [
    { key: 'us', label: words.us, pair: own },
    { key: 'them', label: words.them, pair: other },
  ];

  // The button stands outside the ScrollView, so a long result scrolls while the button stays in
  // view. The points need a bidder as well as a delta, since a hand that all passed can carry a
  // delta of zeros. The space for talk is kept if at least one seat has a bot, even before
  // anything is said.
  return (
    <View style={[styles.place, { top: geometry.felt.top, height: geometry.felt.height }]}>
      <LiveRegion
        arriving
        style={[styles.panel, { borderColor: accent }]}
        testID="tarneeb-hand-over"
      >
        <ScrollView contentContainerStyle={styles.content} style={styles.scroll}>
          <View style={[styles.accent, { backgroundColor: accent }]} />
          <Text role="heading" style={styles.title}>
            {withDirectionMark(title, rtl)}
          </Text>
          {bidLine && (
            <View style={styles.box}>
              <Text style={styles.line} testID="tarneeb-result-bid">
                {withDirectionMark(bidLine, rtl)}
              </Text>
            </View>
          )}
          {tricksLine && (
            <Text style={styles.line} testID="tarneeb-result-tricks">
              {withDirectionMark(tricksLine, rtl)}
            </Text>
          )}
          {delta && bidder !== null && (
            <View style={[styles.points, lineStyle(rtl)]} testID="tarneeb-result-points">
              {points.map(({ key, label, pair }) => (
                <View key={key} style={styles.tile}>
                  <Text style={styles.tileLabel}>{withDirectionMark(label, rtl)}</Text>
                  <Text
                    style={[styles.tilePoints, delta[pair] < 0 && styles.lost]}
                    testID={`tarneeb-result-${key}-points`}
                  >
                    {formatSigned(delta[pair])}
                  </Text>
                </View>
              ))}
            </View>
          )}
          {story && (
            <Text style={[styles.story, textStyle(rtl)]} testID="tarneeb-result-story">
              {withDirectionMark(`${story.text} · ${story.fact}`, rtl)}
            </Text>
          )}
          {names.some((_, seat) => botAt(room, seat)) && (
            <View style={styles.reaction} testID="tarneeb-result-reaction-slot">
              <TableTalkLine
                channel={channel}
                faceOf={(seat) => faces[seat]}
                kinds={HAND_OVER_TALK}
                lang={lang}
                nameOf={(seat) => names[seat]}
                testID="tarneeb-result-reaction"
              />
            </View>
          )}
        </ScrollView>
        <GameButton
          disabled={busy}
          onPress={() => onAction('tarneeb-next')}
          testID="tarneeb-next-hand"
        >
          {words.nextHand}
        </GameButton>
      </LiveRegion>
    </View>
  );
}

/**
 * The common form of a finished hand, whether it came from the log or the view.
 */
type SettledHand = {
  title: string;
  /**
   * Null if nobody bid, and then the box around the line goes too.
   */
  bidLine: string | null;
  tricksLine: string | null;
  /**
   * A seat, not a pair. Seat 0 is a valid bidder, so compare with null and don't test for truth.
   */
  bidder: number | null;
  /**
   * The change in points for each pair, indexed by the pair's number and not by us and them.
   */
  delta: readonly number[] | null;
};

/**
 * Describes the hand that has just ended, from the log if there is one, otherwise from the view.
 */
function settledHand(table: TarneebTable): SettledHand {
  // last is the log's entry for the hand and comes first. The view's lastHand is only the
  // fallback, and with neither the hand is told as one that all passed.
  const { last, own, lang, names, view, words } = table;
  if (last) {
    return {
      title: tarneebTitle(last, own, lang),
      bidLine: last.bidder === null ? null : tarneebBidLine(last, names, lang),
      tricksLine: tarneebTricksLine(last, own, lang),
      bidder: last.bidder,
      delta: last.delta,
    };
  }
  const hand = view.lastHand;
  if (hand) return fromView(table, hand);
  return {
    title: words.allPassed,
    bidLine: null,
    tricksLine: null,
    bidder: null,
    delta: null,
  };
}

/**
 * Builds the lines from the view's short summary. For seat 0 with 13 tricks in hearts, not made,
 * the bid line reads "Bid: Salma · Kabout (13 tricks) · ♥ Hearts".
 */
function fromView(
  { own, other, lang, names, words }: TarneebTable,
  { seat, tricks, trump, taken, made, delta }: NonNullable<TarneebView['lastHand']>,
): SettledHand {
  // The title's key is put together from two answers: a missed bid by the player's own pair gives
  // missedUs. The copy therefore needs all four combinations.
  const copy = recordCopy[lang];
  return {
    title: copy[`${made ? 'made' : 'missed'}${seat % 2 === own ? 'Us' : 'Them'}`],
    bidLine: [
      fill(copy.bid, { name: names[seat] }),
      `${tarneebSaid(tricks, lang)} (${tricksWord(tricks, lang)})`,
      `${PIP[trump]} ${suitNames[lang][trump]}`,
    ].join(' · '),
    tricksLine: fill(words.takenLine, { us: taken[own], them: taken[other] }),
    bidder: seat,
    delta,
  };
}

/**
 * The panel may grow to the height of the felt and no further. The scroll area doesn't grow but
 * may shrink, so a short result gives a small panel and a long one leaves room for the button. The
 * reaction's minimum height stops the panel from jumping when a short line of talk arrives.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 18,
    right: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
  panel: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '100%',
    gap: 12,
    padding: 14,
    borderWidth: 1.5,
    borderRadius: 22,
    backgroundColor: '#12163FF5',
    boxShadow: '0 10px 30px #00000088',
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 12 },
  accent: { alignSelf: 'center', width: 44, height: 4, borderRadius: 2 },
  title: {
    fontFamily: fonts.bold,
    fontSize: 20,
    lineHeight: 31,
    color: TABLE.cream,
    textAlign: 'center',
  },
  box: {
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 13,
    backgroundColor: '#FFFFFF12',
  },
  line: {
    fontFamily: fonts.text,
    fontSize: 13,
    lineHeight: 21,
    color: TABLE.cream,
    textAlign: 'center',
  },
  points: { gap: 8 },
  tile: { flex: 1, alignItems: 'center', borderRadius: 13, backgroundColor: '#FFFFFF12' },
  tileLabel: { fontFamily: fonts.text, fontSize: 11, lineHeight: 19, color: TABLE.muted },
  tilePoints: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 30, color: TABLE.mint },
  lost: { color: TABLE.coralSoft },
  story: { fontFamily: fonts.text, fontSize: 12, lineHeight: 19, color: TABLE.muted },
  reaction: { minHeight: 36, justifyContent: 'center' },
});
