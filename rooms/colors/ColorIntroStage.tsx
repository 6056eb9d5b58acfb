/*
 * Plays the opening of a game from a single clock: the pile appears, backs are dealt to the
 * players, the first card is turned over, and a light and an arrow show who begins and which way
 * play goes. Each piece has paths, lists of a time and a value, for its position, opacity and
 * turn, and none keeps state of its own. The phase starts come from `timing`, and `placesOf` gives
 * the pieces the same positions as the live felt. What is dealt to whom comes from `opening`, so
 * later moves do not change it.
 */
import { StyleSheet, View } from 'react-native';

import type { ColorCard, ColorCardsView } from '@/contracts/table/color-cards';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { moveTimes, type Path } from '@/rooms/intro/clock';
import { Piece } from '@/rooms/intro/Piece';
import { stagePlaces } from '@/rooms/intro/stage-places';
import type { IntroTiming } from '@/rooms/intro/use-table-intro';
import type { Point, TableGeometry } from '@/table/geometry';
import { glowStyle, TABLE } from '@/table/look';

import { ColorCardBack } from './ColorCardBack';
import { ColorCardView } from './ColorCardView';
import { colorFeltSpots } from './layout';
import { colorPlaceOf } from './sides';

/** The state of the table that the intro shows, even if players move meanwhile. */
export type ColorOpening = { top: ColorCard; turn: number; direction: 1 | -1 };

type StageProps = {
  timing: IntroTiming;
  opening: ColorOpening;
  view: ColorCardsView;
  geometry: TableGeometry;
};

const BACK = { w: 30, h: 42 };
const DOT = 18;
const ARROW = 80;

/**
 * A path from 0 to 1 that serves as the progress of a move. `scalePath` turns it into a distance
 * and keeps the times: `between(100, 300)` scaled by 50 goes from 0 at 100 to 50 at 300. Scaling
 * one path for both x and y keeps a piece on a straight line.
 */
const between = (from: number, to: number): Path => [
  [from, 0],
  [to, 1],
];
const scalePath = (path: Path, factor: number): Path =>
  path.map(([time, value]) => [time, value * factor]);

/** What the intro plays on the felt: the deal, the first card, and who begins. */
export function ColorIntroStage(props: StageProps) {
  return (
    <View aria-hidden style={styles.stage}>
      <Deck {...props} />
      <Deal {...props} />
      <OpenCard {...props} />
      <Lead {...props} />
    </View>
  );
}

function placesOf({ geometry, view }: StageProps) {
  const { card, pile, discard, below } = colorFeltSpots(geometry.box);
  const { center, face } = stagePlaces(geometry);
  // Pieces are placed by their middle, while the felt plan gives the left and top edges.
  const middle = ({ left, top }: typeof pile): Point => ({
    x: left + card.w / 2,
    y: top + card.h / 2,
  });
  // Seats are turned so that the table is seen from the player's own seat; the pieces must go
  // through this and not use seat numbers as places.
  const placeOf = (seat: number) => colorPlaceOf(seat, view.round.selfSeat, view.playerCount);
  return {
    card,
    below,
    center,
    placeOf,
    pile: middle(pile),
    discard: middle(discard),
    faceOf: (seat: number) => face(placeOf(seat)),
  };
}

/**
 * Turns of the pile in degrees, 50 ms apart. The shaking lasts 200 ms and ends as the first card
 * leaves. With reduced motion the times stay but each turn is 0.
 */
const WOBBLE = [0, -6, 5, -3, 0];

function Deck(props: StageProps) {
  const { clock, starts, reduced } = props.timing;
  const { card, pile } = placesOf(props);
  return (
    <Piece
      {...card}
      at={pile}
      clock={clock}
      opacity={between(starts.seats! + 300, starts.seats! + 600)}
      rotate={WOBBLE.map((turn, at) => [starts.deal! + 50 * at, reduced ? 0 : turn])}
    >
      <ColorCardBack {...card} />
    </Piece>
  );
}

/** Deals two cards to each player, starting with the one who begins the game. */
function Deal(props: StageProps) {
  const { timing, opening, view } = props;
  const { clock, starts, lengthOf, reduced } = timing;
  const { pile, center, placeOf, faceOf } = placesOf(props);
  const { playerCount } = view;
  const cards = 2 * playerCount;
  // Shares the deal, less 250 ms, among the cards: eight cards in 1850 ms leave 200 ms apart. The
  // lower limit of 1 keeps the times rising when the phase is shorter than 250 ms.
  const interval = Math.max(1, (lengthOf('deal') - 250) / cards);
  // The `!` only quiets the compiler: a phase without a start would turn the times computed from
  // it into NaN.
  const hand = starts.hand!;
  return Array.from({ length: cards }, (_, index) => {
    // 0 for a player's first card and 1 for the second, which lands 4 to the right and 4 higher so
    // that both can be seen.
    const pass = Math.floor(index / playerCount);
    // Goes round the table by seat number: with four players and seat 2 to begin, the order is 2,
    // 3, 0, 1 and then the same again.
    const seat = (opening.turn + index) % playerCount;
    const start = starts.deal! + 200 + index * interval;
    const place = placeOf(seat);
    const face = faceOf(seat);
    // How far the card stops short of the face, as a part of the way from the face to the centre.
    const share = place === 'left' || place === 'right' ? 0.3 : 0.4;
    const way = between(...moveTimes(start, start + 2.4 * interval, reduced));
    // `x` and `y` are offsets from the pile, hence the subtraction of its position. The tilt is
    // computed from seat and pass, so it is the same at each render and stays between -5 and 5
    // degrees: seat 2 in the second pass gets 19 % 11 - 5 = 3. The limit of 1 ms keeps the fade
    // from ending at the moment it starts when the `hand` phase has no length.
    return (
      <Piece
        {...BACK}
        at={pile}
        clock={clock}
        key={index}
        opacity={[
          [start - 1, 0],
          [start, 1],
          [hand, 1],
          [hand + Math.max(1, 0.6 * lengthOf('hand')), 0],
        ]}
        rotate={[[start, ((seat * 7 + pass * 5) % 11) - 5]]}
        x={scalePath(way, face.x + share * (center.x - face.x) + 4 * pass - pile.x)}
        y={scalePath(way, face.y + share * (center.y - face.y) - 4 * pass - pile.y)}
      >
        <ColorCardBack {...BACK} />
      </Piece>
    );
  });
}

function OpenCard(props: StageProps) {
  const { clock, starts, lengthOf, reduced } = props.timing;
  const { card, pile, discard } = placesOf(props);
  const open = starts.open!;
  const hand = starts.hand!;
  // If the phase lasts 1000 ms, the back has reached the discard and is edge-on 300 ms after
  // `open`, and the face is fully turned at 480 ms.
  const turned = open + Math.round(0.3 * lengthOf('open'));
  const shown = turned + 180;
  const way = between(...moveTimes(open, turned, reduced));
  // Two pieces make one card turn over: the back narrows to nothing at `turned`, and from that
  // time the face widens at the same place. Both must use the same `turned`, or there would be a
  // gap or two cards at once. The face then grows to 1.08 and fades when the `hand` phase begins.
  return (
    <>
      <Piece
        {...card}
        at={pile}
        clock={clock}
        opacity={between(open - 1, open)}
        scaleX={[
          [turned - (reduced ? 1 : 160), 1],
          [turned, 0],
        ]}
        x={scalePath(way, discard.x - pile.x)}
        y={scalePath(way, discard.y - pile.y)}
      >
        <ColorCardBack {...card} />
      </Piece>
      <Piece
        {...card}
        at={discard}
        clock={clock}
        opacity={[
          [hand, 1],
          [hand + 200, 0],
        ]}
        scale={[
          [shown, 1],
          [moveTimes(shown, shown + 240, reduced)[1], 1.08],
        ]}
        scaleX={between(...moveTimes(turned, shown, reduced))}
      >
        <ColorCardView {...card} card={props.opening.top} glow />
      </Piece>
    </>
  );
}

/** Sends a light to the player who begins, and turns an arrow in the direction of play. */
function Lead(props: StageProps) {
  const { timing, opening } = props;
  const { clock, starts, reduced } = timing;
  const { discard, center, below, faceOf } = placesOf(props);
  const lead = starts.lead!;
  const hand = starts.hand!;
  const face = faceOf(opening.turn);
  // The light travels for 650 ms and then fades at the face for another 300 ms.
  const way = between(...moveTimes(lead, lead + 650, reduced));
  // One full turn within a second. A negative angle turns counterclockwise, so direction 1 gives
  // -360 degrees and agrees with the arrow ↺; the sign and the arrow must change together.
  const turn = between(...moveTimes(lead + 200, lead + 1200, reduced));
  return (
    <>
      <Piece
        at={discard}
        clock={clock}
        h={DOT}
        opacity={[
          [lead - 1, 0],
          [lead, 1],
          [lead + 650, 1],
          [lead + 950, 0],
        ]}
        w={DOT}
        x={scalePath(way, face.x - discard.x)}
        y={scalePath(way, face.y - discard.y)}
      >
        <View style={styles.dot} />
      </Piece>
      <Piece
        at={{ x: center.x, y: below + 20 }}
        clock={clock}
        h={40}
        opacity={[
          [lead + 200, 0],
          [lead + 400, 1],
          [hand, 1],
          [hand + 200, 0],
        ]}
        rotate={scalePath(turn, -360 * opening.direction)}
        w={ARROW}
      >
        <Text allowFontScaling={false} style={styles.arrow}>
          {opening.direction === 1 ? '↺' : '↻'}
        </Text>
      </Piece>
    </>
  );
}

/**
 * The stage covers its parent but takes no touches, so what lies under it can still be used.
 */
const styles = StyleSheet.create({
  stage: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    backgroundColor: TABLE.gold,
    boxShadow: `0 0 18px ${TABLE.gold}`,
  },
  arrow: {
    fontFamily: fonts.bold,
    fontSize: 34,
    lineHeight: 40,
    color: TABLE.mint,
    ...glowStyle(TABLE.mint, 12),
  },
});
