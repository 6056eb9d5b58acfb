import { useEffect, useState } from 'react';

import { useRun } from '@/table/motion/Moving';

import type { IntroClock } from './clock';
import { fixedPoints } from './frame';
import { elapsedOf, endIntro, type IntroRun, openIntro } from './intro-runs';
import { introLength, type IntroRoom } from './timeline';

type Opening = {
  code: string | null;
  /** The intro that is playing; null when there is none. */
  run: IntroRun | null;
  /**
   * The time of the intro for which the table was last rendered, in milliseconds. The clock runs on
   * in between.
   */
  reached: number;
};

function opened(room: IntroRoom, reduced: boolean): Opening {
  const run = openIntro(room, reduced);
  return { code: room.code, run, reached: run ? elapsedOf(run) : 0 };
}

/**
 * Plays the intro of a table whose game has only just begun, or resumes one that is still running.
 */
export function useIntroRun(room: IntroRoom | null, reduced: boolean) {
  const [opening, setOpening] = useState<Opening>({ code: null, run: null, reached: 0 });
  if (room && room.code !== opening.code) setOpening(opened(room, reduced));
  const { code, run, reached } = opening;
  const length = run ? introLength(run.steps) : 0;
  const clock: IntroClock = { by: useRun(run && { duration: length, startsAt: run.at }), length };

  const finish = () => {
    if (code) endIntro(code);
    setOpening((last) => ({ ...last, run: null }));
  };

  useEffect(() => {
    if (!run || !code) return;
    const elapsed = elapsedOf(run);
    const timers = fixedPoints(run.steps)
      .filter((point) => point >= elapsed)
      .map((point) =>
        setTimeout(() => setOpening((last) => ({ ...last, reached: point })), point - elapsed),
      );
    const end = setTimeout(
      () => {
        endIntro(code);
        setOpening((last) => ({ ...last, run: null }));
      },
      introLength(run.steps) - elapsed,
    );
    return () => [...timers, end].forEach(clearTimeout);
  }, [code, run]);

  return { clock, run, reached, finish };
}
