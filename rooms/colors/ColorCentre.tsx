/*
 * Lays out the middle of the table: the draw pile, a ring round the discard pile and the lines of
 * text that go with them. `ColorCentre` computes the positions once and hands them to `Pile` and
 * `CentreTexts`, so the three agree on where things are. The texts stand beside or below the
 * piles, and some are dropped when height is short, but the last move is still given to screen
 * readers. The only action sent from here is drawing a card.
 */
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE, type Size } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { shortenName } from '@/packages/ui/names';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, nameFit, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { useReducedMotion } from '@/platform/motion';
import { NIGHT, TABLE, withDirectionMark } from '@/table/look';

import { DirectionMark, StackDebt } from './centre-marks';
import { ColorCardBack } from './ColorCardBack';
import { ColorShape } from './ColorShape';
import { COLOR_RING, colorFeltSpots, type ColorFeltPlan, textsThatFit } from './layout';
import { colorCardName, eventText, fillSigned } from './say';
import { nextSeat } from './sides';
import { type ColorPieceProps, nameIn } from './table-props';
import { COLOR_TONES } from './tones';

/** The distance between the piles and the texts beside them. */
const ASIDE_GAP = 8;

type ColorCentreProps = ColorPieceProps & {
  size: Size;
  /** Whether the round has just ended, so that no player comes next. */
  ended: boolean;
};

/**
 * The two piles, and texts on the colour, the direction and the last move. `TopCard` is drawn over
 * them.
 */
export function ColorCentre({ size, ended, ...piece }: ColorCentreProps) {
  const { view, words } = piece;
  const { top, color } = view.round;
  // The origin is set to 0, 0 because everything here is positioned inside this view and not
  // relative to the whole table.
  const spots = colorFeltSpots({ ...size, left: 0, top: 0 });
  const { card, discard } = spots;
  // Uses the colour of the round and not that of the top card, since a wild card has none of its
  // own. The empty ring also carries the spoken label for both, because card faces are hidden from
  // screen readers.
  const tone = COLOR_TONES[color].from;
  const topName = fillSigned(words.top, { card: colorCardName(words, top) });
  return (
    <View style={styles.centre}>
      <Pile {...piece} spots={spots} />
      <View
        accessible
        aria-label={`${topName} · ${fillSigned(words.colorNow, { color: words.colors[color] })}`}
        role="img"
        style={[
          styles.ring,
          {
            left: discard.left - COLOR_RING,
            top: discard.top - COLOR_RING,
            width: card.w + 2 * COLOR_RING,
            height: card.h + 2 * COLOR_RING,
            borderRadius: Math.round(0.22 * card.w),
            borderColor: tone,
            boxShadow: `0 0 16px ${tone}AA`,
          },
        ]}
      />
      <CentreTexts {...piece} ended={ended} size={size} spots={spots} />
    </View>
  );
}

/**
 * Tapping the pile sends the same `color-draw` as the button above the hand. It always shows three
 * backs, whatever the count. They are painted from the deepest, at offset 6, to the top one at 0,
 * and the pressable area is 6 larger than a card to take in the lower ones.
 */
function Pile({ view, words, busy, onAction, spots }: ColorPieceProps & { spots: ColorFeltPlan }) {
  const { canDraw, drawCount } = view.round;
  const { card, pile } = spots;
  // The spoken label depends on `canDraw` alone, so it does not change for the moment in which a
  // move is being sent; only the light and the tap do.
  const enabled = canDraw && !busy;
  const count = words.pileCount(drawCount);
  return (
    <Press
      aria-disabled={!enabled}
      aria-label={canDraw ? `${words.draw} · ${count}` : count}
      disabled={!enabled}
      onPress={() => onAction('color-draw')}
      role="button"
      style={({ pressed }) => [
        styles.pile,
        pile,
        { width: card.w + 6, height: card.h + 6 },
        pressed && styles.pressedPile,
      ]}
      testID="color-pile"
    >
      {[6, 3, 0].map((offset) => (
        <View key={offset} style={[styles.pile, { left: offset, top: offset }]}>
          <ColorCardBack {...card} />
        </View>
      ))}
      {enabled && (
        <View
          style={[
            styles.light,
            { width: card.w + 8, height: card.h + 8, borderRadius: Math.round(0.18 * card.w) },
          ]}
        />
      )}
      <View style={[styles.countRow, { width: card.w }]}>
        <Text allowFontScaling={false} style={styles.count}>
          {drawCount}
        </Text>
      </View>
    </Press>
  );
}

type CentreTextsProps = ColorCentreProps & { spots: ColorFeltPlan };

function CentreTexts({ view, players, words, rtl, size, ended, spots }: CentreTextsProps) {
  const reduced = useReducedMotion();
  const nameOf = nameIn(players);
  const { color, direction, pendingDraw, turn } = view.round;
  const next = nameOf(nextSeat(view, turn));
  // Serves both the spoken label, which gets the full name, and the visible line, which gets the
  // shortened one. In a centre 280 wide, the limit for the latter is 280 / 14 = 20.
  const nextText = (player: string) => fillSigned(words.next, { player });
  // Where an Arabic line is too long, browsers cut off its left end, and with it the beginning of a
  // Latin name.
  const shortNext = shortenName(next, Math.floor(size.width / 14));
  // Before the first event there is nothing to tell, and the empty string keeps the plate from
  // being drawn.
  const last = view.events.at(-1);
  const told = last ? eventText(words, last, nameOf) : '';
  // Decides by height whether the colour line and the name of the next player are shown, and how
  // many lines the last move may take; 0 means that it has no visible place.
  const shown = textsThatFit(spots, size.height);
  // Built once but placed in one of two spots. With room for the name it has a line of its own;
  // otherwise the arrow alone joins the colour line, and the name remains in its label. If the
  // colour line is missing as well, nothing of it is drawn. At the end of a round it is false, as
  // nobody comes next.
  const way = !ended && (
    <View
      accessible
      aria-label={nextText(next)}
      role="img"
      style={[styles.direction, lineStyle(rtl)]}
    >
      <DirectionMark direction={direction} reduced={reduced} />
      {shown.next && (
        <Text
          {...nameLineFit}
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          style={[styles.next, { maxWidth: 0.6 * size.width }]}
        >
          {withDirectionMark(nextText(shortNext), rtl)}
        </Text>
      )}
    </View>
  );
  // Has to come after `styles.lines` in the style list, because it replaces one of the zero side
  // offsets there. With the row at 10 and 150 wide, the texts begin at 10 + 150 + 8 = 168, counted
  // from the right edge for a right-to-left language.
  const aside = {
    ...styles.aside,
    [rtl ? 'right' : 'left']: spots.row.left + spots.row.width + ASIDE_GAP,
  };
  // The live region is mounted even while there is no news, since screen readers announce changes
  // inside a region that they already know. Without a visible place the same text goes into a
  // hidden element. The number of cards owed is part of the colour line and disappears with it.
  return (
    <View style={[styles.lines, spots.beside ? aside : { top: spots.below }]}>
      {shown.color && (
        <View style={[styles.line, lineStyle(rtl)]}>
          <View style={[styles.chip, lineStyle(rtl), { borderColor: COLOR_TONES[color].from }]}>
            <ColorShape color={color} size={12} />
            <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.chipText}>
              {words.colors[color]}
            </Text>
          </View>
          {pendingDraw > 0 && <StackDebt n={pendingDraw} reduced={reduced} />}
          {!shown.next && way}
        </View>
      )}
      {shown.next && way}
      {shown.news > 0 ? (
        <LiveRegion style={styles.news}>
          {told !== '' && (
            <View style={styles.plate}>
              <Text
                {...nameFit}
                maxFontSizeMultiplier={FIXED_TEXT_SCALE}
                numberOfLines={shown.news}
                style={styles.told}
              >
                {withDirectionMark(told, rtl)}
              </Text>
            </View>
          )}
        </LiveRegion>
      ) : (
        <VisuallyHidden>{told}</VisuallyHidden>
      )}
    </View>
  );
}

/**
 * `box-none` on the centre lets taps that hit none of its parts through to what lies below.
 * `light` ignores touches so that it does not take them from the pile, and it reaches 4 beyond the
 * top card on every side, hence the extra 8 in its size.
 */
const styles = StyleSheet.create({
  centre: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  pile: { position: 'absolute' },
  pressedPile: { transform: [{ scale: 0.96 }] },
  light: {
    position: 'absolute',
    left: -4,
    top: -4,
    borderWidth: 2.5,
    borderColor: TABLE.mint,
    boxShadow: `0 0 14px ${TABLE.mint}`,
    pointerEvents: 'none',
  },
  countRow: { position: 'absolute', left: 0, bottom: 10, alignItems: 'center' },
  count: {
    minWidth: 26,
    paddingHorizontal: 6,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: `${NIGHT}E6`,
    fontFamily: fonts.bold,
    fontSize: 12,
    lineHeight: 20,
    color: TABLE.cream,
    textAlign: 'center',
  },
  ring: { position: 'absolute', borderWidth: 3 },
  lines: { position: 'absolute', left: 0, right: 0, alignItems: 'center', gap: 3 },
  aside: { top: 0, bottom: 0, justifyContent: 'center' },
  line: { alignItems: 'center', gap: 8 },
  chip: {
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 9,
    borderWidth: 1.5,
    borderRadius: 12,
    backgroundColor: `${NIGHT}CC`,
  },
  chipText: { fontFamily: fonts.label, fontSize: 12, lineHeight: 20, color: TABLE.cream },
  // A dark ground keeps the text readable on a tablecloth of any colour.
  direction: {
    maxWidth: '100%',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 9,
    borderRadius: 12,
    backgroundColor: `${NIGHT}CC`,
  },
  news: { maxWidth: '92%' },
  next: {
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 20,
    color: TABLE.muted,
  },
  plate: {
    // The dots of Arabic letters reach out of the line, but the texts around stay in their places.
    marginBottom: -2.5,
    paddingHorizontal: 9,
    paddingBottom: 2.5,
    borderRadius: 12,
    backgroundColor: `${NIGHT}CC`,
  },
  told: {
    fontFamily: fonts.text,
    fontSize: 11.5,
    lineHeight: 17,
    color: TABLE.cream,
    textAlign: 'center',
  },
});
