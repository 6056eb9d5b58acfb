/*
 * Turns one `IntroFrame` and the table's geometry into pieces that appear, move and fade over the
 * felt. `IntroStage` works out the places once and hands them, with the frame, to the scenes, so a
 * card's landing spot, the light on it and the crown above it agree. A scene adds fixed delays to
 * the step starts in `frame.starts`, builds paths in milliseconds and gives them to `Piece`. The
 * scenes keep no state and don't call each other: their order on screen comes from these times
 * alone, so a changed delay in one can break the handover to another.
 */
import { StyleSheet, View } from 'react-native';

import { SEATS } from '@/contracts/table/seat';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { CardFace } from '@/table/cards/CardFace';
import { cardSize } from '@/table/cards/metrics';
import { placeOf, type Point, type TableGeometry } from '@/table/geometry';
import { TABLE } from '@/table/look';
import { Crown } from '@/table/seat/Crown';

import { moveTimes, type Path } from './clock';
import { introCopy } from './copy';
import { CROWN_FLIES, CROWN_RISES, type IntroFrame } from './frame';
import { Piece } from './Piece';
import { firstBidder, searchOrder, seatRole } from './seats';
import { type StagePlaces, stagePlaces } from './stage-places';
import { ThemeBack } from './ThemeBack';

/**
 * Spread into `Piece` and `ThemeBack` as their `w` and `h`; the searching light is also sized from
 * it.
 */
const BACK = { w: 30, h: 42 };
const SEVEN = cardSize('table');
const CROWN = 34;
const DOT = 18;

/**
 * Returns a seat's place in the order of appearance: turn order, starting with the player's own
 * seat.
 */
const revealIndex = (seat: number, me: number): number => (seat - me + 4) % 4;

type StageProps = { frame: IntroFrame; geometry: TableGeometry };
/**
 * The scenes assert with `!` the steps they need, so a scene may be mounted only when
 * `frame.starts` has those steps.
 */
type SceneProps = { frame: IntroFrame; places: StagePlaces };

/** What an intro plays on the felt: who sits where, the deal, and who begins. */
export function IntroStage({ frame, geometry }: StageProps) {
  const scene = { frame, places: stagePlaces(geometry) };
  return (
    <View aria-hidden style={styles.stage}>
      <SeatTags {...scene} />
      {frame.starts.dealer !== null && <Deck {...scene} start={frame.starts.dealer} />}
      <Deal {...scene} />
      {frame.found !== null && <Search {...scene} found={frame.found} />}
      {frame.starts.dealer !== null && <LeadDot {...scene} />}
    </View>
  );
}

function SeatTags({ frame, places }: SceneProps) {
  const { clock, starts, me, partners, lang } = frame;
  // The tags make room for the search if there is one, else for the dealer's deck, else for the
  // deal.
  const gone = starts.seven ?? starts.dealer ?? starts.deal!;
  return SEATS.filter((seat) => partners || seat === me).map((seat) => {
    const place = placeOf(seat, me);
    const role = seatRole(seat, me, partners);
    // The player's own tag and the next seat's come together, the other two 260 ms apart. With
    // `me` = 1, seats 1 and 2 start at 320 ms, seat 3 at 580 and seat 0 at 840. Without partners
    // only the player's own tag is shown.
    const start = starts.seats! + 320 + 260 * Math.max(0, revealIndex(seat, me) - 1);
    // The point at `gone - 1` holds the tag at full opacity. Without it, the value would sink
    // slowly all the way from `start + 220`, as paths change evenly between points.
    const opacity: Path = [
      [start, 0],
      [start + 220, 1],
      [gone - 1, 1],
      [gone + 250, 0],
    ];
    const word = introCopy[lang][role === 'me' ? 'you' : role];
    return (
      <Piece
        at={{ x: places.face(place).x, y: places.tagTop(place) + 11 }}
        clock={clock}
        h={22}
        key={seat}
        opacity={opacity}
        w={100}
      >
        <View style={[styles.tag, role === 'rival' && styles.rival]}>
          <Text
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            numberOfLines={1}
            style={[styles.tagText, role === 'rival' && styles.rivalText]}
          >
            {word}
          </Text>
        </View>
      </Piece>
    );
  });
}

function Deck({ frame, places, start }: SceneProps & { start: number }) {
  const { clock, starts, lengthOf, me, owner, reduced } = frame;
  const { x, y } = places.deck(placeOf(owner, me));
  // The end of the deal step. The deck begins to fade 300 ms before it and is gone 100 ms before
  // it.
  const dealt = starts.deal! + lengthOf('deal');
  const opacity: Path = [
    [start, 0],
    [start + 250, 1],
    [dealt - 300, 1],
    [dealt - 100, 0],
  ];
  // Only the shrinking goes through `moveTimes`; the fade keeps its length with reduced motion.
  const [from, to] = moveTimes(start, start + 300, reduced);
  const scale: Path = [
    [from, 1.5],
    [to, 1],
  ];
  // Three backs, each shifted 2 points further up and to the left, look like a pile. The last one
  // is drawn above the others, so it alone carries the glow.
  return [0, 2, 4].map((rise) => (
    <Piece
      at={{ x: x - rise, y: y - rise }}
      clock={clock}
      key={rise}
      {...BACK}
      opacity={opacity}
      scale={scale}
    >
      <View style={rise === 4 && styles.top}>
        <ThemeBack {...BACK} />
      </View>
    </Piece>
  ));
}

/** Deals two rounds of cards from the deck to the seats. */
function Deal({ frame, places }: SceneProps) {
  const { clock, starts, lengthOf, found, me, owner, reduced } = frame;
  // A found time exists only when the 7 of hearts is searched for, so it also tells the two deals
  // apart: from the middle starting with the player's own seat, or from the dealer's deck starting
  // with the first bidder.
  const trix = found !== null;
  const first = trix ? me : firstBidder(owner);
  const deck = trix ? places.center : places.deck(placeOf(owner, me));
  // Eight cards share the step, less 250 ms. A deal of 1850 ms gives a gap of 200: the cards leave
  // 120, 320 and so on up to 1520 ms after the step starts. The minimum of 1 keeps the times
  // rising when the step is very short.
  const gap = Math.max(1, (lengthOf('deal') - 250) / 8);
  const hand = starts.hand!;

  return [0, 1].flatMap((round) =>
    SEATS.map((position) => {
      const seat = (first + position) % 4;
      const start = starts.deal! + 120 + (4 * round + position) * gap;
      // A flight lasts 2.2 gaps, so up to three cards are in the air at once.
      const [leaves, lands] = moveTimes(start, start + 2.2 * gap, reduced);
      const spot = places.spot(placeOf(seat, me));
      // Paths for `x` and `y` are offsets from the deck, where the piece is placed, so they begin
      // at 0. The second card of a seat ends 4 points to the right of the first and 4 higher,
      // which leaves both visible.
      const way = (to: number): Path => [
        [leaves, 0],
        [lands, to],
      ];
      // In trix, the upper card of the player who begins as king turns over and shows the 7 of
      // hearts.
      const turns = trix && round === 1 && seat === owner;
      // The turning card vanishes at `found`, when `Search` shows the face in its place; the
      // others fade with the hand step. A frame holds one value per time, so a sudden change needs
      // two points a millisecond apart.
      const out: Path = turns
        ? [
            [found, 1],
            [found + 1, 0],
          ]
        : [
            [hand, 1],
            [hand + Math.max(1, 0.6 * lengthOf('hand')), 0],
          ];
      // First half of the turn: the back narrows to nothing in the 160 ms before `found`, and
      // `Search` then widens the face from nothing. With reduced motion, the single point keeps
      // the full width throughout.
      const fold: Path =
        turns && !reduced
          ? [
              [found - 160, 1],
              [found, 0],
            ]
          : [[start, 1]];
      // The tilt is worked out from seat and round, not drawn at random, so a new render leaves
      // the cards as they lie. It stays between -5 and 5: seat 3 in the second round gives 26 % 11
      // - 5 = -1.
      return (
        <Piece
          at={deck}
          clock={clock}
          key={`${round}${position}`}
          opacity={[[start, 0], [start + 1, 1], ...out]}
          rotate={[[start, ((seat * 7 + round * 5) % 11) - 5]]}
          scaleX={fold}
          x={way(spot.x + 4 * round - deck.x)}
          y={way(spot.y - 4 * round - deck.y)}
          {...BACK}
        >
          <ThemeBack {...BACK} />
        </Piece>
      );
    }),
  );
}

/** A light goes round until it finds the 7 of hearts, whose holder gets the crown. */
function Search({ frame, places, found }: SceneProps & { found: number }) {
  const { clock, starts, me, owner, reduced } = frame;
  const hand = starts.hand!;
  // Four equal visits fill the time up to `found`. If the step starts at 4000 and the card is
  // found at 6000, a visit takes 500 ms and the lights start at 4000, 4500, 5000 and 5500.
  const slot = (found - starts.seven!) / 4;
  const place = placeOf(owner, me);
  const spot = places.spot(place);
  // Shared by the holder's light and the open 7, so that both leave together when the hand step
  // starts.
  const out: Path = [
    [hand, 1],
    [hand + 200, 0],
  ];
  // Second half of the turn that `Deal` begins. It has to start exactly at `found`, where the back
  // has no width left.
  const turn = moveTimes(found, found + 180, reduced);
  // The card grows only after it has turned, so the two scales don't overlap.
  const grow = moveTimes(found + 180, found + 420, reduced);

  return (
    <>
      {searchOrder(owner).map((seat, index) => {
        const start = starts.seven! + index * slot;
        // The light fades in the last fifth of its visit and is out just when the next one starts.
        // The holder's light skips this and stays until the hand step.
        const leaves: Path = [
          [start + 0.8 * slot, 1],
          [start + slot, 0],
        ];
        return (
          <Piece
            at={places.spot(placeOf(seat, me))}
            clock={clock}
            h={BACK.h + 16}
            key={seat}
            opacity={[[start, 0], [start + 0.25 * slot, 1], ...(seat === owner ? out : leaves)]}
            w={BACK.w + 16}
          >
            <View style={[styles.light, seat === owner && styles.kingsLight]} />
          </Piece>
        );
      })}
      <Piece
        at={spot}
        clock={clock}
        h={SEVEN.h}
        opacity={[[found, 0], [found + 1, 1], ...out]}
        scale={[
          [grow[0], 1],
          [grow[1], 1.15],
        ]}
        scaleX={[
          [turn[0], 0],
          [turn[1], 1],
        ]}
        w={SEVEN.w}
      >
        <CardFace rank={7} ring={TABLE.gold} size="table" suit="hearts" />
      </Piece>
      <FlyingCrown
        from={{ x: spot.x, y: spot.y - SEVEN.h / 2 - 30 }}
        rises={found + CROWN_RISES}
        to={{ x: places.face(place).x, y: places.crownTop(place) }}
        clock={clock}
        reduced={reduced}
      />
    </>
  );
}

type FlyingCrownProps = Pick<IntroFrame, 'clock' | 'reduced'> & {
  /** `from` and `to` are positions of the middle of the crown's upper edge, before it is scaled. */
  from: Point;
  to: Point;
  /**
   * The time on the intro's clock when the crown is fully visible and sets off.
   */
  rises: number;
};

function FlyingCrown({ clock, reduced, from, to, rises }: FlyingCrownProps) {
  const lands = rises + CROWN_FLIES;
  const [start, end] = moveTimes(rises, lands, reduced);
  // Also used to turn the given upper edge into the middle that `Piece` expects: 34 * 0.72 =
  // 24.48, so the middle lies 12.24 points lower.
  const h = CROWN * 0.72;
  // Scale, `x` and `y` share these two times, so the crown reaches its final size just as it
  // arrives.
  const path = (before: number, after: number): Path => [
    [start, before],
    [end, after],
  ];
  // The crown fades in during the 120 ms before it sets off and disappears a millisecond after
  // `lands`, even when reduced motion has brought it to its place much earlier.
  return (
    <Piece
      at={{ x: from.x, y: from.y + h / 2 }}
      clock={clock}
      h={h}
      opacity={[
        [rises - 120, 0],
        [rises, 1],
        [lands, 1],
        [lands + 1, 0],
      ]}
      scale={path(1.4, 0.72)}
      w={CROWN}
      x={path(0, to.x - from.x)}
      y={path(0, to.y - from.y)}
    >
      <Crown size={CROWN} />
    </Piece>
  );
}

/** A light that goes from the dealer to the player who bids first. */
function LeadDot({ frame, places }: SceneProps) {
  const { clock, starts, me, owner, reduced } = frame;
  // `IntroStage` mounts the dot when there is a dealer step, so a frame with a dealer must also
  // have a lead step.
  const lead = starts.lead!;
  const deck = places.deck(placeOf(owner, me));
  const spot = places.spot(placeOf(firstBidder(owner), me));
  const [start, end] = moveTimes(lead, lead + 600, reduced);
  const way = (to: number): Path => [
    [start, 0],
    [end, to],
  ];
  // The dot stays visible for the full 600 ms with reduced motion too; it then simply waits at the
  // bidder's cards before it fades.
  return (
    <Piece
      at={deck}
      clock={clock}
      h={DOT}
      opacity={[
        [lead - 1, 0],
        [lead, 1],
        [lead + 600, 1],
        [lead + 900, 0],
      ]}
      w={DOT}
      x={way(spot.x - deck.x)}
      y={way(spot.y - deck.y)}
    >
      <View style={styles.dot} />
    </Piece>
  );
}

/**
 * The stage lets touches through to what lies below it.
 */
const styles = StyleSheet.create({
  stage: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  tag: {
    height: 22,
    justifyContent: 'center',
    paddingHorizontal: 9,
    borderWidth: 1,
    borderColor: TABLE.mint,
    borderRadius: 11,
    backgroundColor: '#0C2E36F2',
  },
  rival: { borderColor: TABLE.coral, backgroundColor: '#3A1220F2' },
  tagText: { fontFamily: fonts.label, fontSize: 11, lineHeight: 18, color: TABLE.mint },
  rivalText: { color: TABLE.coralSoft },
  top: { borderRadius: 4, boxShadow: `0 0 10px ${TABLE.gold}` },
  light: {
    width: '100%',
    height: '100%',
    borderWidth: 2.5,
    borderColor: TABLE.mint,
    borderRadius: 10,
    boxShadow: `0 0 12px ${TABLE.mint}`,
  },
  kingsLight: { borderColor: TABLE.gold, boxShadow: `0 0 14px ${TABLE.gold}` },
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    backgroundColor: TABLE.gold,
    boxShadow: `0 0 12px ${TABLE.gold}`,
  },
});
