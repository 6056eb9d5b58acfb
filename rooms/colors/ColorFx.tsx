/*
 * Turns one moment of the game into a short effect over the table: a text that pops up, a burst of
 * light behind it, or card backs that fly to a player. `ColorFx` works out the positions from the
 * table geometry and picks the parts by the kind of the moment. For each kind exactly one part
 * receives `onDone`, so the end is reported once even when two parts are shown together. The parts
 * are placed absolutely and let touches through to the table below.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import type { CardColor } from '@/contracts/table/color-cards';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { formatSigned } from '@/packages/ui/numbers';
import { fonts } from '@/packages/ui/palette';
import { fillPlain } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { stagePlaces } from '@/rooms/intro/stage-places';
import {
  type CardSize,
  FACE_TOP,
  type Point,
  type TableGeometry,
  type TableSide,
} from '@/table/geometry';
import { NIGHT, ON_CORAL, TABLE } from '@/table/look';
import type { MotionFrame } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { ColorCardBack } from './ColorCardBack';
import type { ColorWords } from './copy';
import type { FxMoment } from './fx';
import type { ColorFeltPlan } from './layout';
import { COLOR_TONES } from './tones';

type ColorFxProps = {
  moment: FxMoment;
  g: TableGeometry;
  spots: ColorFeltPlan;
  placeOf: (seat: number) => TableSide;
  selfSeat: number;
  words: ColorWords['fx'] & Pick<ColorWords, 'one'>;
  colorName: (color: CardColor) => string;
  reduced: boolean;
  /** Called once when the effect has ended, but not if it is removed before. */
  onDone: () => void;
};

/** Shows for a moment what a move has done. */
export function ColorFx({
  moment,
  g,
  spots,
  placeOf,
  selfSeat,
  words,
  colorName,
  reduced,
  onDone,
}: ColorFxProps) {
  const { card, discard, pile, row, below } = spots;
  const ends = { reduced, onDone };
  // The spots hold only a left and a top edge, so the middle is found with the card size that the
  // pile and the discard share.
  const middleOf = ({ left, top }: typeof pile) => ({ x: left + card.w / 2, y: top + card.h / 2 });
  const overSeat = (seat: number) => {
    const place = placeOf(seat);
    const { x } = stagePlaces(g).face(place);
    // Keeps a text over a side seat near the screen. The lower limit, 70, is half the width of a
    // normal text: a face at x = 40 gets a text centred at 70, whose box starts at 0. The upper
    // limit lets the middle go at most 30 beyond the right edge of the box.
    const last = g.box.left + g.box.width + 30;
    return { x: Math.min(last, Math.max(70, x)), y: g.seats[place].top + FACE_TOP - 8 };
  };
  const overDiscard = { x: middleOf(discard).x, y: row.top - 6 };

  switch (moment.kind) {
    case 'skip':
      return (
        <Pop {...ends} at={overSeat(moment.target)} text={`⊘ ${words.skip}`} tone={TABLE.coral} />
      );
    case 'reverse':
      return (
        <Pop
          {...ends}
          at={{ x: g.center.x, y: below + 10 }}
          text={words.reverse}
          tone={TABLE.mint}
        />
      );
    case 'one':
      return (
        <Pop
          {...ends}
          at={overSeat(moment.seat)}
          big
          length={1300}
          text={words.one}
          tone={TABLE.coral}
        />
      );
    case 'caught':
      return (
        <Pop
          {...ends}
          at={overSeat(moment.target)}
          length={1300}
          text={`${words.caught} ${formatSigned(2)}`}
          tone={TABLE.gold}
        />
      );
    case 'stack':
      return (
        <Pop {...ends} at={overDiscard} big text={formatSigned(moment.total)} tone={TABLE.coral} />
      );
    // The text and the burst take the tone of the chosen colour. With reduced motion the burst is
    // left out and the text alone tells the colour.
    case 'wild': {
      const tone = COLOR_TONES[moment.color].from;
      const text = fillPlain(words.wild, { color: colorName(moment.color) });
      // `Burst` gets no `onDone`: it ends after 650 ms, while the text stays for 1200 ms and
      // reports the end for both. If both reported, the end would come twice.
      return (
        <>
          {!reduced && <Burst at={middleOf(discard)} color={tone} size={card.h} />}
          <Pop {...ends} at={overDiscard} length={1200} text={text} tone={tone} />
        </>
      );
    }
    case 'draw': {
      // A flight is nothing but motion, so with reduced motion nothing is drawn, but the end must
      // still be reported or the moment would stay in the caller's list.
      if (reduced) return <Done onDone={onDone} />;
      // The player's own cards fly to a point 20 below the lower edge of the table, towards the
      // hand; those of others go to the player's face.
      const to =
        moment.seat === selfSeat
          ? { x: g.center.x, y: g.height + 20 }
          : stagePlaces(g).face(placeOf(moment.seat));
      return (
        <DrawFlight
          card={{ w: Math.round(0.7 * card.w), h: Math.round(0.7 * card.h) }}
          count={moment.count}
          from={middleOf(pile)}
          onDone={onDone}
          to={to}
        />
      );
    }
  }
}

function Done({ onDone }: { onDone: () => void }) {
  // The effect runs on mount and not again when `onDone` changes, yet the effect event calls the
  // latest `onDone`. Calling it while rendering instead would update the parent in the middle of a
  // render.
  const done = useEffectEvent(onDone);
  useEffect(() => done(), []);
  return null;
}

/**
 * What the text needs to be drawn and to report its end; without `big` and `length` it is a normal
 * text of 1100 ms.
 */
type PopProps = {
  /** Roughly where the middle of the text appears. */
  at: Point;
  text: string;
  tone: string;
  big?: boolean;
  length?: number;
  reduced: boolean;
  onDone: () => void;
};

/**
 * Used with reduced motion: no scale and no `y`, so the text fades in and out in place.
 */
const fading: MotionFrame[] = [
  { at: 0, opacity: 0 },
  { at: 0.12 },
  { at: 0.75 },
  { at: 1, opacity: 0 },
];
/**
 * The text overshoots to 1.18 of its size and then settles, while it rises at an even speed: `y`
 * is 6 - 20 * `at` in each frame, for example 3.6 at 0.12 and -9 at 0.75. A frame that is moved or
 * added needs a `y` from the same line, or the rise will jerk.
 */
const popping: MotionFrame[] = [
  { at: 0, opacity: 0, scale: 0.4, y: 6 },
  { at: 0.12, scale: 0.92, y: 3.6 },
  { at: 0.18, scale: 1.18, y: 2.4 },
  { at: 0.3, y: 0 },
  { at: 0.75, y: -9 },
  { at: 1, opacity: 0, y: -14 },
];

function Pop({ at, text, tone, big = false, length = 1100, reduced, onDone }: PopProps) {
  const run = useRun({ duration: length }, onDone);
  // A fixed box lets the text be centred on `at` without measuring it; the pill inside takes the
  // width of its text. A longer text is cut to one line.
  const width = big ? 180 : 140;
  return (
    <Moving
      by={run}
      frames={reduced ? fading : popping}
      style={[styles.pop, { left: at.x - width / 2, top: at.y - (big ? 26 : 18), width }]}
    >
      <View
        style={[
          styles.pill,
          {
            paddingHorizontal: big ? 16 : 12,
            backgroundColor: tone,
            boxShadow: `0 0 18px ${tone}`,
          },
        ]}
      >
        <Text
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={1}
          style={[
            styles.word,
            { fontSize: big ? 24 : 16, lineHeight: big ? 36 : 26 },
            tone === TABLE.coral ? ON_CORAL : { color: NIGHT },
          ]}
        >
          {text}
        </Text>
      </View>
    </Moving>
  );
}

/**
 * A back flies for 320 ms and the next leaves 110 ms after it, so up to three are in the air at
 * once.
 */
const FLIGHT_MS = 320;
const NEXT_MS = 110;
const MOST_BACKS = 4;

type DrawFlightProps = {
  from: Point;
  to: Point;
  count: number;
  card: CardSize;
  onDone: () => void;
};

/** Shows cards that fly from the pile to the player who drew them. */
function DrawFlight({ from, to, count, card, onDone }: DrawFlightProps) {
  // Six drawn cards show four backs, and a count of 0 would still show one, so the duration below
  // is never shorter than one flight.
  const backs = Math.max(1, Math.min(MOST_BACKS, count));
  // Ends exactly when the last back lands: four backs take 320 + 110 * 3 = 650 ms. All backs share
  // this one run, so `onDone` is called once and not for each card.
  const duration = FLIGHT_MS + NEXT_MS * (backs - 1);
  const run = useRun({ duration }, onDone);
  return Array.from({ length: backs }, (_, index) => {
    const start = NEXT_MS * index;
    // Converts a time in milliseconds into a frame of the shared run. `way` is the part of the
    // flight done, held between 0 and 1 so that a back waits at the pile before its start and
    // stays at the goal after its end. The second back starts at 110, so at 270 it is half way,
    // with scale 0.775 and a turn of 5 degrees.
    const frame = (time: number, opacity: number): MotionFrame => {
      const way = Math.min(1, Math.max(0, (time - start) / FLIGHT_MS));
      return {
        at: time / duration,
        opacity,
        x: way * (to.x - from.x),
        y: way * (to.y - from.y),
        scale: 1 - 0.45 * way,
        rotate: way * (index % 2 ? 10 : -10),
      };
    };
    // A back is invisible until its start, appears within 1 ms and fades during its last 60 ms.
    // For the first back the frames at 0 and `start` fall together, and for the last those at
    // `end` and `duration`.
    const end = start + FLIGHT_MS;
    return (
      <Moving
        by={run}
        frames={[
          frame(0, 0),
          frame(start, 0),
          frame(start + 1, 1),
          frame(end - 60, 1),
          frame(end, 0),
          frame(duration, 0),
        ]}
        key={index}
        style={[styles.back, { left: from.x - card.w / 2, top: from.y - card.h / 2 }]}
      >
        <ColorCardBack {...card} />
      </Moving>
    );
  });
}

/**
 * The scale grows evenly over the run: 0.76 is one fifth of the way from 0.4 to 2.2, so the middle
 * frame changes only the opacity.
 */
const bursting: MotionFrame[] = [
  { at: 0, opacity: 0, scale: 0.4 },
  { at: 0.2, opacity: 0.95, scale: 0.76 },
  { at: 1, opacity: 0, scale: 2.2 },
];

/**
 * A ring as large as `size` around `at`. The radius of half the size makes it a circle, and its
 * run has no callback.
 */
function Burst({ at, size, color }: { at: Point; size: number; color: string }) {
  const run = useRun({ duration: 650, curve: 'softOut' });
  return (
    <Moving
      by={run}
      frames={bursting}
      style={[
        styles.ring,
        { left: at.x - size / 2, top: at.y - size / 2, width: size, height: size },
        { borderRadius: size / 2, borderColor: color, boxShadow: `0 0 24px ${color}` },
      ]}
    />
  );
}

/**
 * `pointerEvents: 'none'` on the moving parts keeps an effect from blocking taps on the cards and
 * buttons under it.
 */
const styles = StyleSheet.create({
  pop: { position: 'absolute', alignItems: 'center', pointerEvents: 'none' },
  pill: { borderWidth: 2, borderColor: '#FFFFFFCC', borderRadius: 99 },
  word: { fontFamily: fonts.bold, textAlign: 'center' },
  back: { position: 'absolute', pointerEvents: 'none' },
  ring: { position: 'absolute', borderWidth: 6, pointerEvents: 'none' },
});
