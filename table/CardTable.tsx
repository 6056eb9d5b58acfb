import { type ComponentProps, type ReactNode, useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { tablePresentationScale } from '@/packages/ui/layout';
import { useReducedMotion } from '@/platform/motion';

import { Felt } from './felt/Felt';
import { type TrumpMark, Watermark } from './felt/Watermark';
import {
  FOUR_ROWS_HEIGHT,
  ONE_ROW_WIDTH,
  seatHeight,
  tableGeometry,
  type TableGeometry,
  type TableSide,
  trickSpot,
} from './geometry';
import type { LandingSlot } from './hand/landing';
import { LandingContext } from './landing-record';
import { STILL } from './motion/frames';
import { Moving, useRun } from './motion/Moving';
import { Bubble, type TableBubble, type TableTalk, TalkLayer } from './seat/bubbles';
import type { SeatModel } from './seat/seat-model';
import { SeatView } from './seat/SeatView';
import { ThemeAmbience } from './themes/ThemeAmbience';
import { useTableTheme } from './themes/ThemeProvider';
import type { TrickCard } from './trick/trick-motion';
import { trickSize } from './trick/trick-size';
import { TrickCards } from './trick/TrickCards';
import { useTrick } from './trick/use-trick';
import { WinLayer } from './win/WinLayer';

const PLACES = ['top', 'left', 'right', 'bottom'] as const;

type Layer = (geometry: TableGeometry) => ReactNode;

export type CardTableProps = {
  /** A side without a seat stays empty. */
  seats: Partial<Record<TableSide, SeatModel>>;
  /** In the order in which they were played. */
  cards?: readonly TrickCard[];
  /** How long a won trick stays on the felt before it flies to its winner. */
  trickStays?: number;
  /** If given, a frame marks where the player's own card will lie; screen readers say this text. */
  slot?: string;
  /** Draws what stands in the area that the seats leave free. */
  center?: (size: { width: number; height: number }) => ReactNode;
  /** The trump, printed faintly on the felt; without it the app's Arabic name stands there. */
  watermark?: TrumpMark | null;
  /** Without it the table measures its own width. */
  width?: number;
  /** Without it the table is as high as it needs to be. */
  height?: number;
  /** Makes the seats at the left and right narrower, so that the middle has more room. */
  narrowSides?: boolean;
  bubble?: TableBubble | null | ((geometry: TableGeometry) => TableBubble | null);
  talk?: TableTalk;
  rtl?: boolean;
  lang?: Locale;
  /** Layers drawn over the table. While there is an `intro`, the table's own effects pause. */
  intro?: Layer;
  over?: Layer;
  note?: Layer;
  /** How much room the note leaves free at the bottom of the area between the seats. */
  noteFloor?: number;
  /** Identifies the table: when it changes, the cards of the new table appear without flying in. */
  roomCode?: string;
  /**
   * Returns how a seat looks and moves while an intro shows the seats one by one; null if it is
   * shown as usual.
   */
  seatStyle?: (place: TableSide) => Pick<ComponentProps<typeof Moving>, 'by' | 'frames'> | null;
  /**
   * Returns where a card from the hand lands, or null for nowhere. If it is missing or returns
   * undefined, the card lands at the usual place of the player's own card, or nowhere with
   * `narrowSides`.
   */
  landingSlot?: (geometry: TableGeometry) => LandingSlot | null | undefined;
};

const NO_CARDS: readonly TrickCard[] = [];

/** The table with its seats, the cards on the felt and everything that flies between them. */
export function CardTable({
  seats,
  cards = NO_CARDS,
  trickStays = 0,
  slot,
  center,
  watermark,
  width: given,
  height,
  narrowSides = false,
  bubble = null,
  talk,
  rtl = false,
  lang = rtl ? 'ar' : 'en',
  intro,
  over,
  note,
  noteFloor = 0,
  roomCode: scope = '',
  seatStyle,
  landingSlot,
}: CardTableProps) {
  const theme = useTableTheme();
  const reduced = useReducedMotion();
  const still = useRun(null);
  const [measured, setMeasured] = useState<{ width?: number; top?: number; bottom?: number }>({});
  const measure = (key: keyof typeof measured, value: number) =>
    setMeasured((last) =>
      last[key] === Math.round(value) ? last : { ...last, [key]: Math.round(value) },
    );

  const width = given ?? measured.width ?? 340;
  const scale = tablePresentationScale(width, height);
  const { top = seatHeight('top', scale), bottom = seatHeight('bottom', scale) } = measured;
  const measures = { width, height, bottom, narrowSides };
  const geometry = tableGeometry({ ...measures, top });
  // Measured without the chips under the top seat, because `tight` decides where these stand.
  const free = tableGeometry({ ...measures, top: seatHeight('top', scale) }).box;
  const tight = free.width < ONE_ROW_WIDTH && free.height < FOUR_ROWS_HEIGHT;
  const size = trickSize(width, geometry);
  const trick = useTrick(scope, cards, {
    quiet: reduced || intro !== undefined,
    stays: trickStays,
  });

  const ownSpot = trickSpot('bottom', geometry, size);
  const ownSlot = narrowSides ? null : { ...ownSpot, ...size };
  const askedSlot = landingSlot?.(geometry);
  usePublishedSlot(askedSlot === undefined ? ownSlot : askedSlot);

  const { box, felt } = geometry;
  const around = { geometry, width, trickWidth: size.w, rtl, scope };
  return (
    <View
      onLayout={
        given === undefined
          ? ({ nativeEvent }) => measure('width', nativeEvent.layout.width)
          : undefined
      }
      style={[styles.table, { height: geometry.height }]}
    >
      <View aria-hidden style={[styles.felt, { top: felt.top }]}>
        <Felt h={felt.height} theme={theme} w={width} />
      </View>
      <ThemeAmbience height={geometry.height} id={theme.id} paused={intro !== undefined} />
      <Watermark
        felt={{ width, height: felt.height }}
        mark={watermark}
        middle={geometry.center.y}
      />

      {PLACES.map((place) => {
        const seat = seats[place];
        const row = place === 'top' || place === 'bottom' ? place : undefined;
        return (
          seat && (
            <Moving
              {...(seatStyle?.(place) ?? { by: still, frames: STILL })}
              key={place}
              onLayout={row && (({ nativeEvent }) => measure(row, nativeEvent.layout.height))}
              style={[styles.seat, geometry.seats[place]]}
            >
              <SeatView
                crowded={tight && seat.crowded && place === 'top'}
                narrow={narrowSides && !row}
                place={place}
                rtl={rtl}
                scale={geometry.presentationScale}
                seat={seat}
              />
            </Moving>
          )
        );
      })}
      {center && <View style={[styles.center, box]}>{center(box)}</View>}

      <TrickCards
        cards={cards}
        geometry={geometry}
        narrowSides={narrowSides}
        reduced={reduced}
        scope={scope}
        size={size}
        trick={trick}
      />
      <Bubble {...around} bubble={typeof bubble === 'function' ? bubble(geometry) : bubble} />
      {talk && <TalkLayer {...around} talk={talk} />}
      {trick.win && !reduced && (
        <WinLayer
          geometry={geometry}
          key={trick.win.key}
          lang={lang}
          narrowSides={narrowSides}
          onDone={trick.endWin}
          shout={intro === undefined}
          win={trick.win}
        />
      )}

      {intro?.(geometry)}
      {note?.(raiseFreeArea(noteFloor, geometry))}
      {/* `over` is drawn in front of the note, because it may hold a question that the player
          must answer in time. */}
      {over?.(geometry)}
      {slot !== undefined && (
        <View
          accessible
          aria-label={slot}
          role="img"
          style={[
            styles.slot,
            { left: ownSpot.left, top: ownSpot.top, width: size.w, height: size.h },
            { borderColor: `${theme.accent}99`, backgroundColor: `${theme.accent}10` },
          ]}
        />
      )}
    </View>
  );
}

/** Tells the hand of this screen where a played card lands. */
function usePublishedSlot(slot: LandingSlot | null): void {
  const record = useContext(LandingContext);
  useEffect(() => record?.place({ slot }));
  useEffect(() => () => record?.place({ slot: null }), [record]);
}

/** Returns the geometry with a free area that ends higher up, by the height of `floor`. */
function raiseFreeArea(floor: number, geometry: TableGeometry): TableGeometry {
  if (floor === 0) return geometry;
  const { box, center } = geometry;
  const end = box.top + box.height - floor;
  const top = Math.min(box.top, end);
  return {
    ...geometry,
    box: { ...box, top, height: end - top },
    center: { ...center, y: (top + end) / 2 },
  };
}

const styles = StyleSheet.create({
  table: { width: '100%' },
  felt: { position: 'absolute', left: 0, pointerEvents: 'none' },
  seat: { position: 'absolute', pointerEvents: 'box-none' },
  center: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  slot: {
    position: 'absolute',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderRadius: 8,
    pointerEvents: 'none',
  },
});
