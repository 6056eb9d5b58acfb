/*
 * Shows the outcome of a round or of the whole match on a card over the felt, with scores and the
 * buttons that lead on. The phase decides most of it: a finished match adds the verdict, any
 * earned XP and the winners' faces, while a finished round just names who went out. A match
 * without a target drops the totals and the texts about it. The card measures its own height, and
 * the faces appear only if they fit above it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { RoomView } from '@/contracts/table/view';
import { GameButton } from '@/games/kit/ui';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { shownInRow } from '@/packages/ui/names';
import { fonts } from '@/packages/ui/palette';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { CrownedFace } from '@/rooms/score-sheets/CrownedFace';
import { Face } from '@/rooms/score-sheets/Face';
import type { TableGeometry } from '@/table/geometry';
import { TABLE, withDirectionMark } from '@/table/look';
import type { LabelledAction } from '@/table/menu/chrome';

import type { ColorResult } from './result';
import { fillSigned } from './say';
import { type ColorPieceProps, nameIn } from './table-props';

/**
 * The result arrives ready-made; the card works out no points. `host` decides who may start
 * another match, and `back` is used only after a finished match.
 */
type ResultCardProps = ColorPieceProps & {
  result: ColorResult;
  host: boolean;
  xpEarned: RoomView['xpEarned'];
  geometry: TableGeometry;
  /** Pressing it only opens the question whether to leave. */
  leave?: LabelledAction;
  back?: LabelledAction;
};

/**
 * Also part of `BELOW_EDGE`: with faces of 54 that is 27 + 4 - 14 = 17. A crowned card then has 14
 * + 17 = 31 of padding on top, half a face plus 4, whatever the normal padding is.
 */
const PADDING = 14;
/** The size of the winners' faces, whose middle stands on the card's upper edge. */
const FACE = 54;
/** How much higher the card becomes, so that its texts begin below the faces. */
const BELOW_EDGE = FACE / 2 + 4 - PADDING;
/** The height of half a face with its crown. */
const ABOVE_EDGE = FACE / 2 + 21;

/**
 * The keys are the verdicts of a result. The colours serve the border and the verdict line of a
 * finished match; after a mere round the border is mint.
 */
const VERDICTS = { won: TABLE.mint, lost: TABLE.coral, tie: TABLE.gold };

/** How the round or the match ended, and what comes next. */
export function ResultCard(props: ResultCardProps) {
  const { result, view, players, words, lang, rtl, xpEarned, geometry, host } = props;
  const { felt } = geometry;
  const { verdict } = result;
  const { target } = view.rules;
  // False between rounds, when the match goes on and the card offers the next round.
  const finished = view.phase === 'finished';
  const paired = view.mode === 'pairs';
  /** The height of the card without the winners' faces. */
  const [height, setHeight] = useState(0);
  // In a low window, the crowns would lie under the bar above the table.
  const fits = height + BELOW_EDGE + ABOVE_EDGE <= felt.height + 2 * felt.top;
  // Faces and card are centred together on the felt, so the space above it counts twice. With a
  // felt of height 300 at top 40 there is 380: a card of 300 needs 300 + 17 + 48 = 365 and gets
  // its crowns, one of 320 needs 385 and does not. `height` leaves out the extra padding of a
  // crowned card; if it were counted, showing the faces could make them no longer fit, and the
  // card would flip back and forth.
  const crowned = finished && fits;
  // Has the same keys as `VERDICTS`. In pairs the wording speaks to both partners; a tie reads the
  // same in either mode.
  const verdictText = {
    tie: words.tie,
    won: paired ? words.youWonPair : words.youWon,
    lost: paired ? words.youLostPair : words.youLost,
  };
  // Tells how to read the points below, as in some games the lower score wins.
  const note = result.lowerWins ? words.penaltiesNote : words.awardNote;
  // Adds the second part only in a match with a target. The `target ?? 0` further down therefore
  // never shows a 0: without a target that text is thrown away.
  const withTarget = (text: string, more: string) => (target === null ? text : `${text} · ${more}`);
  return (
    <View style={[styles.frame, { top: felt.top, height: felt.height }]}>
      {crowned && (
        <View style={[styles.winners, lineStyle(rtl)]}>
          {result.winners
            .flatMap((side) => seatsOf(view, side))
            .map((seat) => (
              <CrownedFace id={players[seat]?.avatarId} key={seat} size={FACE} />
            ))}
        </View>
      )}
      <LiveRegion
        arriving
        onLayout={({ nativeEvent: { layout } }) =>
          setHeight(layout.height - (crowned ? BELOW_EDGE : 0))
        }
        style={[
          styles.card,
          { borderColor: finished ? VERDICTS[verdict] : TABLE.mint },
          crowned && styles.crowned,
        ]}
      >
        <Text style={styles.muted}>
          {withDirectionMark(
            withTarget(
              finished ? words.matchOver : words.roundOver,
              fillSigned(words.roundN, { n: view.roundNumber }),
            ),
            rtl,
          )}
        </Text>
        <Text role="heading" style={styles.headline}>
          {withDirectionMark(headline(props), rtl)}
        </Text>
        {finished && (
          <>
            {xpEarned && (
              <View style={styles.xp}>
                <XpEarned lang={lang} result={xpEarned} />
              </View>
            )}
            <Text style={[styles.verdict, { color: VERDICTS[verdict] }]}>
              {withDirectionMark(verdictText[verdict], rtl)}
            </Text>
          </>
        )}
        <Scores {...props} />
        <Text style={styles.muted}>
          {withDirectionMark(withTarget(note, fillSigned(words.toTarget, { n: target ?? 0 })), rtl)}
        </Text>
        {finished && !host && (
          <Text style={styles.muted}>{withDirectionMark(words.waitAgain, rtl)}</Text>
        )}
        <ResultActions {...props} />
      </LiveRegion>
    </View>
  );
}

/**
 * Partners sit two seats apart: side 0 has seats 0 and 2, side 1 has seats 1 and 3. Outside pairs,
 * a side's number is its seat number.
 */
const seatsOf = ({ mode }: ColorCardsView, side: number) =>
  mode === 'pairs' ? [side, side + 2] : [side];

/** The names of everybody who plays for a side. */
function sideNames({ view, players, lang }: ColorPieceProps, side: number): string {
  // In pairs side 1 gives the names of seats 1 and 3; otherwise the row holds a single name.
  return shownInRow(seatsOf(view, side).map(nameIn(players)), lang);
}

function headline(props: ResultCardProps): string {
  const { view, words, players, result } = props;
  // Comes first, so a stalled game says so even if it also ended the match.
  if (result.stalled) return words.stalled;
  if (view.phase !== 'finished') {
    return fillSigned(words.wentOut, { player: nameIn(players)(result.finisher ?? 0) });
  }
  // Counts sides, not players: two partners who win are one winner and both are named. Any number
  // of winners other than one reads as a tie.
  return result.winners.length === 1
    ? fillSigned(words.winner, { player: sideNames(props, result.winners[0]) })
    : words.tie;
}

function Scores(props: ResultCardProps) {
  const { result, view, players, words, rtl } = props;
  // Governs the heading and the cells of the rows alike; if they differed, the columns would no
  // longer line up.
  const withTotals = view.rules.target !== null;
  // The heading row begins with an empty stretching cell in place of the names, which pushes its
  // fixed-width cells over the numbers below.
  return (
    <View style={styles.scores}>
      <View style={[styles.row, styles.heads, lineStyle(rtl)]}>
        <View style={styles.rest} />
        <Text numberOfLines={2} style={[styles.cell, styles.head]}>
          {words.points}
        </Text>
        {withTotals && (
          <Text numberOfLines={2} style={[styles.cell, styles.head]}>
            {words.totals}
          </Text>
        )}
      </View>
      {result.sides.map((side, at) => {
        // The player's own side is known by its place in the list, not by its number, so
        // `result.sides` has to begin with it. The mint colour and the word for "us" depend on
        // this.
        const own = at === 0;
        const paired = view.mode === 'pairs';
        // Without marks around it, a single name runs in its own direction: only its end is cut off.
        const names = paired ? sideNames(props, side) : nameIn(players)(side);
        // Points and totals are looked up by side and not by row. With sides in the order 2, 0, 1,
        // the first row reads `points[2]`. A side without an entry shows 0.
        return (
          <View
            key={side}
            style={[styles.row, lineStyle(rtl), result.winners.includes(side) && styles.winner]}
          >
            {!paired && (
              <Face id={players[side]?.avatarId} ring={own ? TABLE.mint : '#FFFFFF33'} size={26} />
            )}
            <Text
              {...(paired ? undefined : nameFit)}
              style={[
                styles.rest,
                styles.name,
                { textAlign: rtl ? 'right' : 'left', color: own ? TABLE.mint : TABLE.cream },
              ]}
            >
              {paired ? withDirectionMark(`${own ? words.us : words.them} · ${names}`, rtl) : names}
            </Text>
            <Text style={[styles.cell, styles.number]}>{result.points[side] ?? 0}</Text>
            {withTotals && (
              <Text style={[styles.cell, styles.number, styles.total]}>
                {result.totals[side] ?? 0}
              </Text>
            )}
          </View>
        );
      })}
    </View>
  );
}

function ResultActions({ view, words, rtl, busy, onAction, host, leave, back }: ResultCardProps) {
  // After a round everybody gets the button for the next one. After the match the host gets the
  // button to play again, while the others get the leave button, if there is one. Both forward
  // buttons send the same `color-next` action.
  const finished = view.phase === 'finished';
  return (
    <View style={[styles.ways, lineStyle(rtl)]}>
      {finished && !host ? (
        leave && (
          <View style={styles.rest}>
            <GameButton fills disabled={busy} onPress={leave.onPress} secondary>
              {leave.label}
            </GameButton>
          </View>
        )
      ) : (
        <View style={styles.rest}>
          <GameButton fills disabled={busy} onPress={() => onAction('color-next')}>
            {finished ? words.again : words.nextRound}
          </GameButton>
        </View>
      )}
      {finished && back && (
        <View style={styles.rest}>
          <GameButton fills onPress={back.onPress} secondary>
            {back.label}
          </GameButton>
        </View>
      )}
    </View>
  );
}

/**
 * `box-none` lets touches beside the card reach what lies under the frame. The winners' negative
 * margin pulls the card up by half a face, and their `zIndex` keeps them above the card, which is
 * drawn after them. Rows carry a transparent border so that the winner's visible one shifts
 * nothing. The card's background appends two digits of opacity, so `TABLE.navy` has to be a
 * six-digit hex colour.
 */
const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    left: 12,
    right: 12,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  winners: { zIndex: 1, gap: 14, marginBottom: -FACE / 2 },
  crowned: { paddingTop: PADDING + BELOW_EDGE },
  card: {
    width: '100%',
    maxWidth: 380,
    gap: 4,
    padding: PADDING,
    borderWidth: 2,
    borderRadius: 24,
    backgroundColor: `${TABLE.navy}F5`,
    boxShadow: '0 12px 30px #00000088',
  },
  muted: {
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 19,
    color: TABLE.muted,
    textAlign: 'center',
  },
  headline: {
    fontFamily: fonts.bold,
    fontSize: 21,
    lineHeight: 31,
    color: TABLE.cream,
    textAlign: 'center',
  },
  verdict: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 26, textAlign: 'center' },
  /** Takes off the margins of `XpEarned`, as the card has gaps. */
  xp: { marginVertical: -6 },
  scores: { gap: 3 },
  row: {
    minHeight: 34,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 12,
  },
  heads: { minHeight: 0 },
  winner: { borderColor: TABLE.mint, backgroundColor: '#FFFFFF14' },
  rest: { flex: 1 },
  cell: { width: 56, textAlign: 'center' },
  head: { fontFamily: fonts.text, fontSize: 11, lineHeight: 18, color: TABLE.muted },
  name: { fontFamily: fonts.label, fontSize: 14, lineHeight: 22 },
  number: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 24, color: TABLE.cream },
  total: { color: TABLE.gold },
  ways: { gap: 8, marginTop: 6 },
});
