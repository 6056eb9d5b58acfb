import { memo, type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import type { Size } from '@/packages/ui/layout';

import type { CardSize } from './geometry';
import { LandingContext, LandingRecord } from './landing-record';
import { playLayout } from './play-layout';
import { ThemeRoom } from './themes/ThemeRoom';
import { useCaughtUp } from './use-caught-up';

type PlayScreenProps = {
  height: number;
  barHeight?: number;
  /**
   * Returns the least height of the hand's row, which may hold controls beside cards of this size.
   */
  minHand?: (card: CardSize) => number;
  bar: ReactNode;
  /** Prompts between the bar and the table. */
  dock?: ReactNode;
  table: (size: Size) => ReactNode;
  cue?: ReactNode;
  hand?: (card: CardSize) => ReactNode;
  /** Drawn over the table: `note` at its top, `overlay` across it, `notice` at its bottom. */
  note?: ReactNode;
  overlay?: ReactNode;
  notice?: ReactNode;
  /** Whether the screen shows only a result, without cue and hand. */
  resultOnly?: boolean;
};

/**
 * The width of the previous table screen. The next one starts with it, so that its table is drawn
 * at once and not only after the first measurement.
 */
let lastWidth = 0;

/**
 * One card-table screen from top to bottom: bar, dock, table, cue and hand, in front of the theme's
 * picture of a room.
 */
export function PlayScreen(props: PlayScreenProps) {
  return <Rows {...useCaughtUp(props)} />;
}

const Rows = memo(function Rows({
  height,
  barHeight,
  minHand,
  bar,
  dock,
  table,
  cue,
  hand,
  note,
  overlay,
  notice,
  resultOnly = false,
}: PlayScreenProps) {
  const [record] = useState(() => new LandingRecord());
  const [width, setWidth] = useState(() => lastWidth);
  const [measuredDock, setDock] = useState(0);

  const layout = playLayout({ width: width || 344, height, bar: barHeight, minHand });
  const { gap } = layout;
  const dockRow = dock && measuredDock > 0 ? measuredDock + gap : 0;
  const tableRow = resultOnly ? height - layout.bar - gap : layout.table;
  const tableHeight = tableRow - dockRow;

  const placeRow = (key: 'tableY' | 'handY') => (event: LayoutChangeEvent) =>
    record.place({ [key]: event.nativeEvent.layout.y });

  return (
    <LandingContext value={record}>
      <View
        onLayout={({ nativeEvent }) => {
          lastWidth = Math.round(nativeEvent.layout.width);
          setWidth(lastWidth);
        }}
        style={[styles.screen, { height, gap }]}
      >
        <ThemeRoom />
        <View style={[styles.row, { height: layout.bar }]}>{bar}</View>
        {dock && (
          <View onLayout={({ nativeEvent }) => setDock(Math.ceil(nativeEvent.layout.height))}>
            {dock}
          </View>
        )}
        <View onLayout={placeRow('tableY')} style={{ height: tableHeight }}>
          {width > 0 && table({ width, height: tableHeight })}
          {note && <View style={styles.note}>{note}</View>}
          {overlay && <View style={styles.overlay}>{overlay}</View>}
          {notice && <View style={styles.notice}>{notice}</View>}
        </View>
        {!resultOnly && (
          <>
            <View style={[styles.row, { height: layout.cue }]}>{cue}</View>
            <View onLayout={placeRow('handY')} style={[styles.hand, { height: layout.hand }]}>
              {hand?.(layout.card)}
            </View>
          </>
        )}
      </View>
    </LandingContext>
  );
});

const styles = StyleSheet.create({
  // In a browser, a mouse that misses a card would select the texts of the whole table.
  screen: { userSelect: 'none' },
  row: { justifyContent: 'center' },
  note: {
    position: 'absolute',
    top: 10,
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  overlay: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'box-none' },
  notice: {
    position: 'absolute',
    left: 8,
    right: 8,
    bottom: 6,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  // Keeps a card that is lifted out of the hand in front of the table.
  hand: { zIndex: 2 },
});
