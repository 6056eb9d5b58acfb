/*
 * Runs the opening animation of a colour-card table and hands the table what to draw meanwhile.
 * The view is reduced to the facts the shared intro code asks for, and that code answers with a
 * run and how far it has got. At the start of a run the top card, turn and direction are copied,
 * and stage and captions read them from that copy. The step reached then decides whether a caption
 * or the hand itself fills the place of the hand. Without a run, the hand is simply shown.
 */
import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { RoomView } from '@/contracts/table/view';
import { isRtl } from '@/packages/ui/text';
import { useReducedMotion } from '@/platform/motion';
import { Caption } from '@/rooms/intro/Caption';
import type { IntroCaption } from '@/rooms/intro/caption-of';
import { introCopy } from '@/rooms/intro/copy';
import type { IntroRun } from '@/rooms/intro/intro-runs';
import { SkipLayer } from '@/rooms/intro/SkipLayer';
import { type IntroRoom, introStarts, type IntroStepKind } from '@/rooms/intro/timeline';
import { useIntroRun } from '@/rooms/intro/use-intro-run';
import {
  handReveal,
  type IntroTiming,
  seatReveal,
  showHand,
  type TableIntro,
} from '@/rooms/intro/use-table-intro';
import { STILL } from '@/table/motion/frames';

import { ColorIntroStage, type ColorOpening } from './ColorIntroStage';
import { colorCardsCopy, colorCardsName } from './copy';
import { colorCardName, fillSigned } from './say';
import { rulesOn } from './settings';
import { nextSeat } from './sides';
import { nameIn } from './table-props';

type ColorIntro = Pick<TableIntro, 'playing' | 'hand' | 'layer' | 'seatStyle' | 'skip'>;

/**
 * Condenses the view for the shared intro code. `settled` adds up recorded rounds and earlier
 * matches: match 1 with an empty history gives 0, while match 2 with an empty history gives 1.
 * `trickDone` turns true at the first play or draw among the events.
 */
const introRoom = (code: string, view: ColorCardsView): IntroRoom => ({
  code,
  game: 'color-cards',
  phase: view.phase,
  owner: view.round.dealer,
  contract: null,
  settled: view.history.length + view.matchNumber - 1,
  trickDone: view.events.some(({ kind }) => kind === 'play' || kind === 'draw'),
  lastResult: null,
});

/**
 * Plays the intro to the first round at a table: who sits where, the deal, the first card, and who
 * begins.
 */
export function useColorIntro(room: RoomView, view: ColorCardsView, lang: Locale): ColorIntro {
  const reduced = useReducedMotion();
  const { clock, run, reached, finish } = useIntroRun(introRoom(room.code, view), reduced);
  // Another player may move before the intro is over: it keeps showing the state that it began
  // with.
  const [opened, setOpened] = useState<{ run: IntroRun; opening: ColorOpening } | null>(null);
  // State is set during render, so React renders again before it shows anything. Comparing the run
  // by identity ends the loop: the second pass finds its own run stored. A later run gets a fresh
  // copy in the same way.
  if (run && opened?.run !== run) {
    const { top, turn, direction } = view.round;
    setOpened({ run, opening: { top, turn, direction } });
  }
  if (!run || !opened) {
    return { playing: false, hand: showHand({ by: clock.by, frames: STILL }) };
  }

  const { opening } = opened;
  const starts = introStarts(run.steps);
  const timing: IntroTiming = {
    clock,
    starts,
    reduced,
    // A step that this run doesn't include lasts 0.
    lengthOf: (kind) => run.steps.find((step) => step.kind === kind)?.ms ?? 0,
  };
  // Takes the last step whose start has been reached, so the steps must be in order of time. With
  // starts at 0, 900 and 2000, a `reached` of 1000 gives the second step. Before any start it
  // falls back to the seats.
  const step = run.steps.findLast(({ kind }) => reached >= starts[kind]!)?.kind ?? 'seats';
  const caption = colorCaption(room, view, { lang, step, opening });
  return {
    playing: true,
    layer: (geometry) => (
      <ColorIntroStage geometry={geometry} opening={opening} timing={timing} view={view} />
    ),
    seatStyle: (place) => seatReveal(timing, place),
    hand:
      step === 'hand'
        ? showHand(handReveal(timing))
        : () => caption && <Caption {...caption} reduced={reduced} rtl={isRtl(lang)} />,
    skip: <SkipLayer lang={lang} onSkip={finish} />,
  };
}

type Telling = { lang: Locale; step: IntroStepKind; opening: ColorOpening };

/** Returns the text that takes the place of the hand during a step of the intro; null for none. */
function colorCaption(
  { players }: Pick<RoomView, 'players'>,
  view: ColorCardsView,
  { lang, step, opening }: Telling,
): IntroCaption | null {
  const words = colorCardsCopy[lang];
  const nameOf = nameIn(players);
  const { selfSeat } = view.round;
  switch (step) {
    case 'seats': {
      // With no rule switched on the joined list is empty, and the text for the basic game takes
      // its place.
      const rules = rulesOn(view.rules).map((flag) => words.flags[flag]);
      return {
        main: fillSigned(view.mode === 'pairs' ? words.titlePairs : words.title, {
          name: colorCardsName(lang),
        }),
        sub: fillSigned(words.intro.seats, {
          n: view.playerCount,
          rules: rules.join(' · ') || words.intro.basic,
        }),
      };
    }
    case 'deal':
      return { main: introCopy[lang].shuffle };
    case 'open':
      return {
        main: fillSigned(words.intro.openCard, { card: colorCardName(words, opening.top) }),
      };
    case 'lead': {
      const { turn, direction } = opening;
      // Uses the direction from the opening, so a reversal during the intro doesn't change who is
      // named as second.
      const then = nextSeat({ playerCount: view.playerCount, round: { direction } }, turn);
      return {
        main:
          turn === selfSeat
            ? words.intro.startsMine
            : fillSigned(words.intro.starts, { player: nameOf(turn) }),
        sub: fillSigned(words.intro.then, {
          player: then === selfSeat ? introCopy[lang].you : nameOf(then),
        }),
      };
    }
    // The `hand` step ends up here: the hand itself is on show then, so there is no caption.
    default:
      return null;
  }
}
