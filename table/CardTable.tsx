import { type ComponentProps, type ReactNode, useContext, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { tablePresentationScale } from '@/packages/ui/layout';
import { useReducedMotion } from '@/platform/motion';

import { Felt } from './felt/Felt';
import { type Mark, Watermark } from './felt/Watermark';
import {
  FOUR_ROWS,
  ONE_ROW,
  seatHeight,
  type Side,
  tableGeometry,
  type TableGeometry,
  trickSpot,
} from './geometry';
import type { LandingSlot } from './hand/landing';
import { LandingContext } from './landing-record';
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
  seats: Partial<Record<Side, SeatModel>>;
  /** In the order in which they were played. */
  cards?: readonly TrickCard[];
  /** How long a won trick lies there before its winner takes it. */
  trickStays?: number;
  /** Shows where the player's own card will lie; the text says so aloud. */
  slot?: string;
  /** Stands in the middle of the felt. */
  center?: (size: { width: number; height: number }) => ReactNode;
  /** The trump; without one the app's own word is in the cloth. */
  watermark?: Mark | null;
  /** Without it the table measures its own. */
  width?: number;
  /** Without it the table takes what it needs. */
  height?: number;
  /** Gives the middle more room. */
  narrowSides?: boolean;
  bubble?: TableBubble | null | ((geometry: TableGeometry) => TableBubble | null);
  talk?: TableTalk;
  rtl?: boolean;
  lang?: Locale;
  /** Layers over the table; while there is an intro, the table itself keeps still. */
  intro?: Layer;
  over?: Layer;
  note?: Layer;
  /** How much of the felt's foot the note leaves free. */
  noteFloor?: number;
  /** Another table starts without anything in flight. */
  roomCode?: string;
  /** Lets seats appear one by one; it may hold values that move. */
  seatStyle?: (place: Side) => ComponentProps<typeof Animated.View>['style'];
  /** Where a card from the hand lands, if not where the player's own card lies. */
  landingSlot?: (geometry: TableGeometry) => LandingSlot | null | undefined;
};

const NO_CARDS: readonly TrickCard[] = [];

/** The table with its four seats, the cards on the felt and all that flies between them. */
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
  // Without the marks of the seat at the top: where they stand depends on it.
  const free = tableGeometry({ ...measures, top: seatHeight('top', scale) }).box;
  const tight = free.width < ONE_ROW && free.height < FOUR_ROWS;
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
      <Watermark mark={watermark} middle={geometry.center.y} width={width} />

      {PLACES.map((place) => {
        const seat = seats[place];
        const row = place === 'top' || place === 'bottom' ? place : undefined;
        return (
          seat && (
            <Animated.View
              key={place}
              onLayout={row && (({ nativeEvent }) => measure(row, nativeEvent.layout.height))}
              style={[styles.seat, geometry.seats[place], seatStyle?.(place)]}
            >
              <SeatView
                crowded={tight && seat.crowded && place === 'top'}
                narrow={narrowSides && !row}
                place={place}
                rtl={rtl}
                scale={geometry.presentationScale}
                seat={seat}
              />
            </Animated.View>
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
      {note?.(raiseFelt(noteFloor, geometry))}
      {/* A question stands above the note: its clock runs. */}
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

/** The same table with a felt that ends higher up. */
function raiseFelt(floor: number, geometry: TableGeometry): TableGeometry {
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
