import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TrixContract } from '@/contracts/table/trix';
import type { RoomView } from '@/contracts/table/view';
import { isRtl } from '@/packages/ui/text';
import { useReducedMotion } from '@/platform/motion';
import type { CardTableProps } from '@/table/CardTable';
import type { TableGeometry, TableSide } from '@/table/geometry';
import { STILL } from '@/table/motion/frames';
import { Moving } from '@/table/motion/Moving';

import { Caption } from './Caption';
import { captionOf } from './caption-of';
import { followPaths, moveTimes } from './clock';
import { CROWN_FLIES, CROWN_RISES, introFrame, type IntroFrame } from './frame';
import { introRoomOf } from './intro-room';
import { IntroNote } from './IntroNote';
import { IntroStage } from './IntroStage';
import { ResultReel } from './ResultReel';
import { SkipLayer } from './SkipLayer';
import { introStarts, type IntroStepKind } from './timeline';
import { useIntroRun } from './use-intro-run';
import { useNotes } from './use-notes';

type Layer = (geometry: TableGeometry) => ReactNode;

export type TableIntro = {
  playing: boolean;
  /**
   * Whether the intro has come to a step, so that the table may show what the step reveals. Also
   * true if there is no intro or no such step.
   */
  reached: (kind: IntroStepKind, offset?: number) => boolean;
  /** False only until the intro has given the first king of trix the crown. */
  crowned: boolean;
  /**
   * Returns what stands in the place of the hand: `element`, or a text until the last step of the
   * intro.
   */
  hand: (element: ReactNode) => ReactNode;
  /** `layer`, `seatStyle` and `skip` are set only while the intro plays. */
  layer?: Layer;
  seatStyle?: CardTableProps['seatStyle'];
  skip?: ReactNode;
  /** The note on what happened between two contracts or deals, if there is one to show. */
  note?: Layer;
};

type Options = {
  /** What a contract of trix costs or brings, for the note that names it. */
  costOf?: (contract: TrixContract) => string;
};

/** The intro of an online trick table, and the notes between its contracts and deals. */
export function useTableIntro(room: RoomView, lang: Locale, { costOf }: Options = {}): TableIntro {
  const reduced = useReducedMotion();
  const state = introRoomOf(room);
  const { clock, run, reached: time, finish } = useIntroRun(state, reduced);
  const shown = useNotes(state, room.revision, run !== null);

  if (!run) {
    const hand = showHand({ by: clock.by, frames: STILL });
    const still = { playing: false, reached: () => true, crowned: true, hand };
    if (!shown) return still;
    const { note: it, serial } = shown;
    const note: Layer = (geometry) => {
      const props = { room, lang, reduced, geometry };
      return it.kind === 'result' ? (
        <ResultReel {...props} it={it} key={serial} />
      ) : (
        <IntroNote {...props} costOf={costOf} it={it} key={serial} />
      );
    };
    return { ...still, note };
  }

  const frame = introFrame(room, { clock, steps: run.steps, lang, reduced });
  const starts = introStarts(run.steps);
  const reached = (kind: IntroStepKind, offset = 0) => {
    const start = starts[kind];
    return start === null || time >= start + offset;
  };
  const { found } = frame;
  const step = run.steps.findLast(({ kind }) => reached(kind))?.kind ?? run.steps[0].kind;
  const caption = captionOf(room, lang, step, found !== null && time >= found);

  return {
    playing: true,
    reached,
    crowned: found === null || time >= found + CROWN_RISES + CROWN_FLIES,
    layer: (geometry) => <IntroStage frame={frame} geometry={geometry} />,
    seatStyle: (place) => seatReveal(frame, place),
    hand:
      step === 'hand'
        ? showHand(handReveal(frame))
        : () => caption && <Caption {...caption} reduced={reduced} rtl={isRtl(lang)} />,
    skip: <SkipLayer lang={lang} onSkip={finish} />,
  };
}

const REVEALED: TableSide[] = ['right', 'top', 'left'];

/** What `seatReveal` and `handReveal` go by. The intros of all card tables share them. */
export type IntroTiming = Pick<IntroFrame, 'clock' | 'starts' | 'lengthOf' | 'reduced'>;

/** Lets the other players appear one after the other; null for the player's own seat. */
export function seatReveal({ clock, starts, reduced }: IntroTiming, place: TableSide) {
  if (place === 'bottom') return null;
  const start = starts.seats! + 120 + 260 * REVEALED.indexOf(place);
  const [from, to] = moveTimes(start, start + 320, reduced);
  return followPaths(clock, {
    opacity: [
      [start, 0],
      [start + 280, 1],
    ],
    scale: [
      [from, 0.7],
      [to, 1],
    ],
  });
}

/**
 * Returns a function that shows the player's own hand, with the motion that it takes at the end of an
 * intro. Afterwards it stays in the same view: in another one it would be built anew, and vanish for
 * that time.
 */
export function showHand(motion: Pick<ComponentProps<typeof Moving>, 'by' | 'frames'>) {
  const show = (element: ReactNode) => (
    <Moving {...motion} style={styles.hand}>
      {element}
    </Moving>
  );
  return show;
}

/** Lets the player's own hand rise into its place. */
export function handReveal({ clock, starts, lengthOf, reduced }: IntroTiming) {
  const start = starts.hand!;
  const [from, to] = moveTimes(start, start + lengthOf('hand'), reduced);
  return followPaths(clock, {
    opacity: [
      [start, 0],
      [start + 250, 1],
    ],
    y: [
      [from, 50],
      [to, 0],
    ],
  });
}

const styles = StyleSheet.create({ hand: { flex: 1 } });
