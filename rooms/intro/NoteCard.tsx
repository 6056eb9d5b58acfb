import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { hues } from '@/packages/ui/palette';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import type { TableGeometry } from '@/table/geometry';
import { Moving, useRun } from '@/table/motion/Moving';
import { BAR_ROW } from '@/table/play-layout';

import { followPaths, type IntroClock, type Path } from './clock';

/**
 * Where the middle of the bar's title lies in trix, measured from the upper edge of the table below
 * it; hence negative.
 */
const BAR_TITLE = -(BAR_ROW.strip + BAR_ROW.gap + BAR_ROW.pad + BAR_ROW.title / 2 + 4);

/** The way of a note: it comes in, stays and leaves. */
export type Passage = {
  clock: IntroClock;
  /** Returns the path of a value that is `during` while the note stays. */
  path: (before: number, during: number, after: number) => Path;
};

type Stay = { total: number; leave: number; reduced: boolean };
const ENTER = 200;

/** Lets a note come in, stay and leave. `total` is the time for all three, in milliseconds. */
export function usePassage({ total, leave, reduced }: Stay): Passage {
  const [startsAt] = useState(Date.now);
  const by = useRun({ duration: total, startsAt });
  const [arrives, leaves] = reduced ? [1, total - 1] : [ENTER, total - leave];
  return {
    clock: { by, length: total },
    path: (before, during, after) => [
      ...softly([0, before], [arrives, during]),
      ...softly([leaves, during], [total, after]),
    ],
  };
}

/** Returns a path between two points that starts and ends slowly. */
const softly = ([start, from]: Path[number], [end, to]: Path[number]): Path =>
  [0, 0.25, 0.5, 0.75, 1].map((share) => [
    start + (end - start) * share,
    from + (to - from) * share ** 2 * (3 - 2 * share),
  ]);

type NoteCardProps = PropsWithChildren<{
  geometry: TableGeometry;
  passage: Passage;
  reduced: boolean;
  /** What a screen reader says, in place of the texts on the card. */
  label: string;
  border: string;
  padding: number;
  gap?: number;
  scale: [before: number, after: number];
  rise?: number;
  /**
   * Lets the card leave towards the bar, moving `across` points sideways. Without it, the card
   * fades where it is.
   */
  intoBar?: { across: number };
}>;

/** A card over the middle of the felt. */
export function NoteCard({
  geometry: { height, box, center },
  passage: { clock, path },
  reduced,
  label,
  border,
  padding,
  gap = 4,
  scale: [before, after],
  rise = 0,
  intoBar,
  children,
}: NoteCardProps) {
  const bottom = box.top + box.height;
  // The layout centres the card by itself. If the card is too tall for the space between the seats,
  // this space grows upwards: the card then covers the seat above it, not the player's own seat.
  const space = { left: box.left, width: box.width, bottom: height - bottom };
  const motion = {
    x: path(0, 0, intoBar?.across ?? 0),
    y: path(rise, 0, intoBar ? BAR_TITLE - center.y : 0),
    scale: path(before, 1, after),
  };
  return (
    <>
      <View style={[styles.space, space, { minHeight: 2 * (bottom - center.y) }]}>
        <Moving
          {...followPaths(clock, { opacity: path(0, 1, 0), ...(!reduced && motion) })}
          accessible
          aria-label={label}
          style={[styles.card, { padding, gap, borderColor: border }]}
        >
          {children}
        </Moving>
      </View>
      <VisuallyHidden arriving>{label}</VisuallyHidden>
    </>
  );
}

const styles = StyleSheet.create({
  // Has no `zIndex`, so that a question which the table draws later lies above the note: the time
  // to answer it is already running.
  space: { position: 'absolute', justifyContent: 'center', pointerEvents: 'none' },
  card: {
    borderWidth: 1.5,
    borderRadius: 18,
    backgroundColor: hues.midnight,
    boxShadow: '0 6px 18px #00000088',
  },
});
